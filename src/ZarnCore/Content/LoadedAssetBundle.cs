using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>A bundle that somebody has asked for. Its files can be found in any case; loading makes them ready.</summary>
public sealed class LoadedAssetBundle(string path)
{
    readonly ContentFile[] files = [.. ContentFile.AllIn(path)];

    /// <summary>Files that are neither pictures nor models nor sounds, by their bare names.</summary>
    public Dictionary<string, TextAsset> Assets { get; } = [];

    public void Register(BundleAssetRegister register)
    {
        foreach (var file in files.Where(file => Shelves.Of(file.Name) is null))
        {
            var asset = new TextAsset(Path.GetFileNameWithoutExtension(file.Name), file.Read);
            register[asset.Name] = Assets[asset.Name] = asset;
        }
    }

    /// <summary>Reads all others on another thread. If one is damaged, whoever needs it gets the error.</summary>
    public void Prepare() => Task.Run(() =>
    {
        foreach (var file in files) Shelves.Of(file.Name)?.Prepare(file);
    });

    public void Forget() => Shelves.Forget(files.Select(file => file.Name));
}
