using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Measures how far the downloads of a load have come, and notices when they stand still.</summary>
public sealed class AssetBundleDownloadProgressTracker
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(12);

    DateTime lastProgression;
    string context = "";

    /// <summary>How many bytes the current load has to download. Without downloads it is 0.</summary>
    public long PendingDownloadSize { get; private set; }

    public long CurrentDownloadSize { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float BundleLoadingProgress => PendingDownloadSize > 0 ? (float)CurrentDownloadSize / PendingDownloadSize : 0;

    public bool IsHalted { get; private set; }

    /// <param name="loads">What is loaded, as reports tell it.</param>
    public void Begin(long bytes, string loads) =>
        (PendingDownloadSize, CurrentDownloadSize, context, lastProgression) = (bytes, 0, loads, Clock.UtcNow);

    /// <param name="missing">The bytes of all bundles that aren't there yet, including those under way.</param>
    public void Update(long missing, IEnumerable<AssetBundleDownloadFromWebOperation> underWay)
    {
        var size = PendingDownloadSize - missing + underWay.Sum(download => Math.Min(download.DownloadedBytes, download.Size));
        if (size != CurrentDownloadSize) (CurrentDownloadSize, lastProgression) = (size, Clock.UtcNow);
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
