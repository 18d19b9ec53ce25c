using System.Text.Json;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Which bundles there are, to which load category each belongs, and what is in it. The bundle "loading" brings it.</summary>
public sealed class AssetBundleBuildConfig
{
    /// <summary>The names are the keys of the JSON.</summary>
    sealed record Bundle(string name, string category, string[] glob);

    sealed record Root(Bundle[] bundles);

    readonly Dictionary<string, Bundle> bundles = [];
    readonly Dictionary<string, string> places = new(StringComparer.OrdinalIgnoreCase);

    public AssetBundleBuildConfig()
    {
        foreach (var part in (string[])["", "Scenes", "Kingdoms"])
        {
            var root = JsonSerializer.Deserialize<Root>(PackedContent.Read($"lists/AssetBundleBuildConfig{part}.json"))!;
            foreach (var bundle in root.bundles)
            {
                bundles[bundle.name] = bundle;
                foreach (var file in bundle.glob)
                {
                    places.TryAdd(file, bundle.name);
                    places.TryAdd(Path.GetFileNameWithoutExtension(file), bundle.name);
                }
            }
        }
    }

    /// <summary>The load category of a bundle, or empty if there is no such bundle.</summary>
    public string Category(string bundle) => bundles.GetValueOrDefault(bundle)?.category ?? "";

    public IEnumerable<string> In(string category) => from bundle in bundles.Values where bundle.category == category select bundle.name;

    public IEnumerable<string> FilesOf(string bundle) => bundles[bundle].glob;

    /// <summary>The first bundle with a file of that full or bare name.</summary>
    public string? FindContainingBundle(string asset) => places.GetValueOrDefault(asset);
}
