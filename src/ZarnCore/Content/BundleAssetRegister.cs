using System.Text;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A file of the content that is neither a picture nor a scene. It is read whenever somebody asks for its content.</summary>
public sealed class TextAsset(string name, Func<byte[]> read)
{
    public string Name => name;
    public byte[] Bytes => read();
    public string Text => Encoding.UTF8.GetString(Bytes);
}

/// <summary>All loaded assets by their names; upper and lower case don't matter.</summary>
public sealed class BundleAssetRegister : IGameComponent
{
    const int MissesWorthALine = 4;

    readonly Dictionary<string, object> assets = new(StringComparer.OrdinalIgnoreCase);
    int logErrorCount;

    public static BundleAssetRegister? Instance { get; private set; }

    public object? this[string name]
    {
        get
        {
            if (assets.TryGetValue(name, out var asset)) return asset;
            if (logErrorCount++ < MissesWorthALine) Log.Error($"BundleAssetRegister: get: Asset not in register: {name}");
            return null;
        }
        set => assets[name] = value!;
    }

    public void Create() => Instance = this;

    public void Destroy()
    {
        Instance = null;
        assets.Clear();
    }

    public bool ContainsKey(string name) => assets.ContainsKey(name);
    public bool RemoveKey(string name) => assets.Remove(name);
}
