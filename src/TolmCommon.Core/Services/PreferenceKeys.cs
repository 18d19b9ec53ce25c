namespace TolmCommon.Core;

/// <summary>Keys of <see cref="Preferences"/> that several parts of the game use.</summary>
public static class PreferenceKeys
{
    public const string LastPlayerId = "playerProfileLastPlayerId", LastPlayerName = "playerProfileLastPlayerName";
}
