/*
 * Turns a bundle's name into a path on this machine, looking at packed content first and then at
 * the cache, and starts a download when both lack it. Callers poll: Find returns null until the
 * bundle has arrived. Update has to run regularly, as it watches the downloads, drops finished
 * ones and sends the events. It doesn't repeat a failed download; a later Find starts the next
 * one.
 */
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Finds bundles beside the program or in the cache, and fetches the others.</summary>
public sealed class AssetBundleManager(AssetBundleDependenciesManifest manifest)
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    readonly Dictionary<string, AssetBundleDownloadFromWebOperation> downloads = [];
    /// <summary>
    /// Holds back new attempts. After a failure at 12:00:00, Find returns null without a download
    /// until 12:00:02, and the first call from then on starts one.
    /// </summary>
    readonly Dictionary<string, (DateTime Until, string Error)> failures = [];

    public IReadOnlyCollection<AssetBundleDownloadFromWebOperation> Downloads => downloads.Values;

    /// <summary>Where the bundle is on this machine. If it isn't there yet, it is fetched; so ask again.</summary>
    public string? Find(string bundle)
    {
        if (IsHere(bundle, out var version, out var path)) return path;
        if (downloads.ContainsKey(bundle) || failures.TryGetValue(bundle, out var failure) && Clock.UtcNow < failure.Until) return null;
        var server = ConfigIniDataFacade.Instance.GetStringValue("assetBundleServerSourceURL");
        downloads[bundle] = new(bundle, version, $"{server}/{version.buildcl}/{AssetBundleHelper.Variant}/{Uri.EscapeDataString(bundle)}");
        return null;
    }

    /// <summary>How many bytes have to come over the network for a bundle.</summary>
    public int MissingBytes(string bundle) => IsHere(bundle, out var version, out _) ? 0 : version.size;

    public void Update()
    {
        // Goes through a copy, because a listener to the events below may call Find, which adds to
        // the dictionary.
        foreach (var download in downloads.Values.ToArray())
        {
            download.Watch();
            if (!download.IsDone) continue;
            downloads.Remove(download.AssetBundleName);
            // The pause is noted before the last event goes out, so a listener that asks again at
            // once doesn't restart the download.
            if (download.Error != "") Fail(download);
            EventManager.Instance.SendEvent(new AssetBundleFinishDownloadFromWebOperationEvent(
                download.AssetBundleName, download.Error, download.DownloadedBytes));
        }
    }

    public void End()
    {
        foreach (var download in downloads.Values) download.Dispose();
        downloads.Clear();
    }

    void Fail(AssetBundleDownloadFromWebOperation download)
    {
        var (name, error) = (download.AssetBundleName, download.Error);
        failures[name] = (Clock.UtcNow + Pause, error);
        Breadcrumbs.AddNoRepeat($"OLABHErr: {name}, {download.IsNetworkError}, {download.IsHttpError}, {error}");
        EventManager.Instance.SendEvent(new OnLoadedAssetBundleError(name, error, download.IsNetworkError, download.IsHttpError));
    }

    /// <summary>
    /// Sets the version even when it returns false, since Find needs it for the address and
    /// MissingBytes for the size.
    /// </summary>
    bool IsHere(string bundle, out BundleVersion version, out string path)
    {
        version = manifest.GetBundleMetadata(bundle)
            ?? throw new FileNotFoundException($"No list of content has the bundle {bundle}");
        if (manifest.PackedPath(bundle, version) is { } packed)
        {
            path = packed;
            return true;
        }
        path = DeviceCache.PathOf(bundle, version);
        // Has also renews the file's time, so even asking for MissingBytes counts as a use of the
        // bundle.
        return DeviceCache.Has(path, version);
    }
}
