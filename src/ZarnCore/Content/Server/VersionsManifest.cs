using System.Text.Json;
using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>One build of a bundle. The names are the keys of the JSON.</summary>
public sealed record BundleVersion(int buildcl, int appdepend, long crc, int size, string category, string hash);

public sealed record VersionsEntry(int cl, Dictionary<string, BundleVersion> assetbundles, string engineVersion = "");

/// <summary>All builds of all bundles, the oldest first.</summary>
public sealed record VersionsManifest(int version, VersionsEntry[] versions)
{
    const int HashLength = 32, LargestBundle = 1 << 26;

    static readonly JsonSerializerOptions Strict = new()
    {
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    /// <summary>Names and hashes become names of files, and sizes have to fit into the memory, so strange ones aren't accepted.</summary>
    public static VersionsManifest Parse(string text)
    {
        var manifest = JsonSerializer.Deserialize<VersionsManifest>(text, Strict) ?? throw new JsonException("there is nothing in it");
        foreach (var (name, bundle) in manifest.versions.SelectMany(entry => entry.assetbundles))
            if (name != Path.GetFileName(name) || bundle.hash.Length != HashLength || !bundle.hash.All(char.IsAsciiHexDigitLower))
                throw new JsonException($"{name} has no proper name or hash");
            else if (bundle.size is <= 0 or > LargestBundle) throw new JsonException($"{name} can't have {bundle.size} bytes");
        return manifest;
    }

    /// <summary>The newest build that a program of this age can use.</summary>
    /// <param name="program">The number of the commit that the program was built from.</param>
    /// <param name="engine">Its version. Content for a later one is passed over.</param>
    public BundleVersion? Find(string bundle, int program, string engine)
    {
        BundleVersion? best = null;
        foreach (var entry in versions)
        {
            if (!entry.assetbundles.TryGetValue(bundle, out var found) || IsLater(entry.engineVersion, engine)) continue;
            if (found.appdepend != 0 && found.buildcl > program) break;
            best = found;
        }
        return best;
    }

    static bool IsLater(string version, string than) =>
        Versioning.ParseEngineVersionMajorMinor(version, out var major, out var minor)
        && Versioning.ParseEngineVersionMajorMinor(than, out var ownMajor, out var ownMinor)
        && (major, minor).CompareTo((ownMajor, ownMinor)) > 0;
}
