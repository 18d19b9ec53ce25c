/*
 * Times the loading of asset bundles, counts downloads and failures, and records the results as
 * analytics or timing events. The constructor subscribes the handlers in the name of the owner
 * that is passed in; this class has no method to unsubscribe them. Start and end arrive as
 * separate events, joined by a clock in TimingManager that goes by the category or step name.
 * OnDownloaded keeps the totals that the other handlers read to tell whether the network was used.
 */
using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using Step = TolmCommon.Client.AssetBundles.AssetBundlePreLoadEvent.EventType;

namespace ZarnClient;

/// <summary>Measures how long content takes to load, and counts what came over the network.</summary>
sealed class ContentTimes
{
    /// <summary>
    /// Counted for each different error, not for all errors together.
    /// </summary>
    const int TimesToTellAnError = 3;

    readonly Dictionary<string, int> errors = [];
    /// <summary>
    /// The value of Downloads when the latest category began; the difference at its end is that
    /// category's share.
    /// </summary>
    int startedWithDownloads;

    public ContentTimes(object owner)
    {
        var bus = EventManager.Instance;
        bus.AddListener<AssetBundleCategoryLoadStarted>(owner, OnCategoryStarted);
        bus.AddListener<AssetBundleCategoryLoadCompleted>(owner, OnCategoryCompleted);
        bus.AddListener<AssetBundlePreLoadEvent>(owner, OnStep);
        bus.AddListener<AssetBundleFinishDownloadFromWebOperationEvent>(owner, OnDownloaded);
        bus.AddListener<OnLoadedAssetBundleError>(owner, OnError);
    }

    public int Downloads { get; private set; }
    public long Bytes { get; private set; }
    public int Failures { get; private set; }

    /// <summary>The player leaves the game before its first start is through.</summary>
    public void TellUnfinished() => DeltaDNAManager.RecordEvent(new AnalyticsEvent("incompleteAssetsInstall").With(
        ("duration", TimingManager.Instance?.ElapsedTime($"{Step.PreLoad}").TotalSeconds ?? 0),
        ("bundleCount", AssetBundleLoader.Instance.LoadedBundlesCount), ("bundleTotal", AssetBundleLoader.Instance.Manifest.BundleCount),
        ("connection", SystemInfoReporter.Reachability), ("downloadCount", Downloads), ("errorCount", Failures)));

    /// <summary>
    /// The snapshot is taken before the clock starts, and the clock's name must be the one
    /// OnCategoryCompleted stops.
    /// </summary>
    void OnCategoryStarted(AssetBundleCategoryLoadStarted load)
    {
        startedWithDownloads = Downloads;
        TimingManager.Instance?.CreateEventAndStart(load.Category);
    }

    /// <summary>Loads that needed no download would only tell how fast the disk is.</summary>
    void OnCategoryCompleted(AssetBundleCategoryLoadCompleted load)
    {
        var category = load.Category;
        // The clock is stopped before the early return, so it does not run on for categories that
        // are not told. If Downloads was 4 at the start and is 7 now, downloadCount is 3.
        var seconds = TimingManager.Instance?.Stop(category).TotalSeconds ?? 0;
        if (category == "preload" || Downloads == startedWithDownloads) return;
        DeltaDNAManager.RecordEvent(new AnalyticsEvent("assetBundleCategoryLoadCompleted").With(
            ("paramName", category), ("duration", seconds), ("downloadCount", Downloads - startedWithDownloads)));
    }

    void OnStep(AssetBundlePreLoadEvent step)
    {
        // The same event type marks both ends of a step: not completed starts the clock, completed
        // stops it. TellUnfinished reads the clock that this line starts for PreLoad.
        if (!step.Completed)
        {
            TimingManager.Instance?.CreateEventAndStart($"{step.Type}");
            return;
        }
        var seconds = TimingManager.Instance?.Stop($"{step.Type}").TotalSeconds ?? 0;
        // Looks at all downloads so far, not just those of this step. With Downloads at 2, PreLoad
        // is told as "PreLoadWithDownloads"; the versions manifest has a fixed name without an
        // ending.
        var way = Downloads > 0 ? "WithDownloads" : "WithoutDownloads";
        EventManager.Instance.SendEvent(new TimingEvent(step.Type switch
        {
            Step.PreLoadLoadVersionsManifest => "PreLoadVersionsManifest",
            var type => type + way,
        }, seconds));
    }

    void OnDownloaded(AssetBundleFinishDownloadFromWebOperationEvent download)
    {
        // An operation that brought no bytes is not a download but may still be a failure, and one
        // that broke off after some bytes counts as both.
        if (download.DownloadedBytes > 0) Downloads++;
        Bytes += download.DownloadedBytes;
        if (download.ErrorMessage != "") Failures++;
    }

    void OnError(OnLoadedAssetBundleError error)
    {
        // Two errors are the same only if bundle, text and both flags agree. The fourth and later
        // ones are counted but no longer recorded.
        var key = $"{error.AssetBundleName}:{error.Error}:{error.IsNetworkError}:{error.IsHttpError}";
        errors[key] = errors.GetValueOrDefault(key) + 1;
        if (errors[key] <= TimesToTellAnError)
            DeltaDNAManager.RecordEvent(new AnalyticsEvent("onLoadedBundleError").With("errorName", key));
    }
}
