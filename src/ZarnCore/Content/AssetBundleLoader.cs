using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Adds the files of a packed folder to the register of assets by their names, and removes them again.</summary>
public sealed class AssetBundleLoader : IGameComponent
{
    readonly Dictionary<string, string[]> loaded = [];

    public static AssetBundleLoader Instance { get; private set; } = null!;

    public void Create()
    {
        EventManager.Instance.AddListener<UnloadAssetBundle>(this, OnUnload);
        Instance = this;
    }

    public void Destroy() => Instance = null!;

    public bool IsBundleLoaded(string bundle) => loaded.ContainsKey(bundle);

    public void Load(string bundle)
    {
        if (IsBundleLoaded(bundle)) return;
        var files = PackedContent.In(bundle).ToArray();
        loaded[bundle] = [.. files.Select(file => Path.GetFileNameWithoutExtension(file.Name))];
        foreach (var (file, name) in files.Zip(loaded[bundle])) BundleAssetRegister.Instance![name] = new TextAsset(name, file.Read());
    }

    void OnUnload(object? sender, EventArgs arguments)
    {
        var unwanted = (UnloadAssetBundle)sender!;
        if (!loaded.Remove(unwanted.BundleName, out var assets)) return;
        foreach (var name in assets) BundleAssetRegister.Instance?.RemoveKey(name);
        unwanted.OnUnload?.Invoke();
    }
}
