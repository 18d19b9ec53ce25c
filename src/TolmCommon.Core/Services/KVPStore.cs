namespace TolmCommon.Core;

/// <summary>Values that distant parts of the game share while it runs.</summary>
public sealed class KVPStore : Singleton<KVPStore>
{
    public const string KeySelectedAssetBundleVariant = "selectedAssetBundleVariant";
    public const string KeyInputBlockerRefCount = "inputBlockerRefCount";

    /// <summary>Keys of <see cref="Preferences"/>.</summary>
    public const string KeyPlayerProfileLastPlayerId = "playerProfileLastPlayerId",
        KeyPlayerProfileLastPlayerName = "playerProfileLastPlayerName";

    /// <summary>Key of the server's configuration.</summary>
    public const string KeyBulletinBoardMessage = "bulletinBoardMessage";

    readonly Dictionary<string, object?> kvps = [];

    public object? this[string key]
    {
        get => kvps.GetValueOrDefault(key);
        set => kvps[key] = value;
    }
}
