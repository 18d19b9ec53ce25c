using System.Globalization;
using System.Text.Json;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// Knows which build of each bundle to use. The list comes with the program, and a newer one is fetched in two steps: while the game starts
/// it only asks for the number of the newest list, and if that is higher, it starts once more and fetches it.
/// </summary>
public sealed class AssetBundleDependenciesManifest
{
    /// <summary>Preference: 1 if the next start has to fetch the list.</summary>
    public const string KeyHasNewer = "PlayerPrefKeyHasNewerManifestMeta";

    readonly VersionsManifest shipped;
    VersionsManifest data;
    PatientRequest? list, number;

    public AssetBundleDependenciesManifest()
    {
        var text = PackedContent.ReadText($"AssetBundles/Android/manifest/{AssetBundleHelper.Variant}manifest.json");
        data = shipped = VersionsManifest.Parse(text);
        var cached = PersistentDataStore.Instance?.Read(PersistentDataFilename, VersionsManifest.Parse);
        var isFromPackage = !Required || Address.StartsWith("local://", StringComparison.Ordinal);
        if (cached is not null && !isFromPackage && cached.version >= shipped.version) data = cached;
        else if (cached?.version != shipped.version) PersistentDataStore.Instance?.Write(PersistentDataFilename, text);
    }

    /// <summary>Programs that don't know their commit can't compare it, and use what lies beside them.</summary>
    public static bool Required => Versioning.Instance.IsVersionStamped;

    /// <summary>Each character occurs only once in the name.</summary>
    public static string PersistentDataFilename
    {
        get
        {
            var project = Versioning.Instance.BuildManifest.projectId;
            var name = "assetBundleVersionsManifest" + (project == "" ? "LocalProjectId" : project);
            return string.Concat(name.Where(letter => !"/.- ".Contains(letter)).Distinct());
        }
    }

    public bool LoadComplete => list is null or { IsOver: true };
    public bool MetaLoadComplete => LoadComplete && number is null or { IsOver: true };
    public int ManifestVersionChangelist => data.version;
    public int BundleCount => data.versions.SelectMany(version => version.assetbundles.Keys).Distinct().Count();
    public bool IsShipped => data.version == shipped.version;
    public int ManifestMetaVersionChangelist { get; private set; }
    public bool HasNewer => ManifestVersionChangelist < ManifestMetaVersionChangelist;

    static string Address => ConfigIniDataFacade.Instance.GetStringValue("assetBundleServerManifestURL");

    public void RequestLoadDependenciesManifest()
    {
        var file = $"{Address}/{AssetBundleHelper.Variant}manifest";
        if (Required && Preferences.GetInt(KeyHasNewer) == 1) list = new("Manifest", file + ".json", Take);
        else if (Required) number = new("Manifest Meta", file + "Meta.json", TakeNumber);
        Register();
    }

    public void Update()
    {
        list?.Update();
        number?.Update();
    }

    public void End()
    {
        list?.End();
        number?.End();
    }

    public BundleVersion? GetBundleMetadata(string bundle)
    {
        _ = int.TryParse(Versioning.Instance.BuildManifest.scmCommitId, CultureInfo.InvariantCulture, out var program);
        return data.Find(bundle, program, Versioning.Instance.AppVersion);
    }

    /// <summary>Where a bundle lies beside the program, if exactly this build of it came with that.</summary>
    public string? PackedPath(string bundle, BundleVersion version)
    {
        var packed = shipped.versions.Select(entry => entry.assetbundles.GetValueOrDefault(bundle))
            .FirstOrDefault(own => own?.hash == version.hash);
        var isUsed = !Required
            || ConfigIniDataFacade.Instance.GetBoolValue("appBundlePackAssetBundle", new[] { version.category, bundle });
        return packed is not null && isUsed
            ? PackedContent.PathOf($"AssetBundles/Android/{packed.buildcl}/{AssetBundleHelper.Variant}/{bundle}")
            : null;
    }

    void Take(string text)
    {
        data = VersionsManifest.Parse(text);
        Breadcrumbs.Add($"cache assets manifest {PersistentDataFilename}, version:{data.version}");
        PersistentDataStore.Instance?.Write(PersistentDataFilename, text);
        Register();
    }

    void TakeNumber(string text)
    {
        using var meta = JsonDocument.Parse(text);
        ManifestMetaVersionChangelist = meta.RootElement.GetProperty("version").GetInt32();
    }

    void Register() => EventManager.Instance.SendEvent(new RegisterAssetBundlesDependenciesManifestVersion(data.version));
}
