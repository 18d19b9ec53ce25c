using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Measures how far the downloads of a load have come, and notices when they stand still.</summary>
public sealed class AssetBundleDownloadProgressTracker
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(12);

    /// <summary>Whoever sends less in that time might as well send nothing.</summary>
    const int LeastBytes = 1 << 13;

    DateTime lastProgression;
    long reached;
    string context = "";

    /// <summary>How many bytes the current load has to download. Without downloads it is 0.</summary>
    public long PendingDownloadSize { get; private set; }

    public long CurrentDownloadSize { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float BundleLoadingProgress => PendingDownloadSize > 0 ? (float)CurrentDownloadSize / PendingDownloadSize : 0;

    public bool IsHalted { get; private set; }

    /// <param name="loads">What is loaded, as reports tell it.</param>
    public void Begin(long bytes, string loads) =>
        (PendingDownloadSize, CurrentDownloadSize, reached, context, lastProgression) = (bytes, 0, 0, loads, Clock.UtcNow);

    /// <param name="missing">The bytes of all bundles that aren't there yet, including those under way.</param>
    public void Update(long missing, IEnumerable<AssetBundleDownloadFromWebOperation> underWay)
    {
        CurrentDownloadSize = PendingDownloadSize - missing + underWay.Sum(download => Math.Min(download.DownloadedBytes, download.Size));
        // what comes again after a failure is no progress either
        if (CurrentDownloadSize >= reached + LeastBytes) (reached, lastProgression) = (CurrentDownloadSize, Clock.UtcNow);
        Tell(Clock.UtcNow - lastProgression >= Patience);
    }

    public void End()
    {
        PendingDownloadSize = 0;
        Tell(false);
    }

    void Tell(bool halted)
    {
        if (IsHalted == halted) return;
        IsHalted = halted;
        EventManager.Instance.SendEvent(new AssetBundleDownloadProgressHalted(halted, context));
    }
}
