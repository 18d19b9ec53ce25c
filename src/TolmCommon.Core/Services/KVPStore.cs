namespace TolmCommon.Core;

/// <summary>Values that distant parts of the game share while it runs, also after a soft reset.</summary>
[Offered]
public sealed class KVPStore : Singleton<KVPStore>
{
    readonly Dictionary<string, object?> kvps = [];

    /// <summary>Null for a key that nobody has set.</summary>
    public object? this[string key]
    {
        get => kvps.GetValueOrDefault(key);
        set => kvps[key] = value;
    }
}
