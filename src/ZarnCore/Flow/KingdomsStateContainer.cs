namespace ZarnCore;

public static class KingdomsStateContainer
{
    /// <summary>The player is in the kingdom map's part of the game, battles there included.</summary>
    public static bool IsInKingdoms { get; set; }
}
