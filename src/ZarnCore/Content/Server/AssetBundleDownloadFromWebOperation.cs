/*
 * Downloads one bundle in the background, checks it and stores it in the device cache. The
 * constructor starts the transfer, which waits for a free slot, requests the file, compares it
 * with the announced version and only then stores it. Callers poll for the end and then read the
 * error, since failures end up there as text.
 */
using System.IO.Hashing;
using System.Security.Cryptography;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Fetches a bundle into the cache. Only what is exactly as announced gets there.</summary>
public sealed class AssetBundleDownloadFromWebOperation : IDisposable
{
    const int MostAtOnce = 6;

    static readonly SemaphoreSlim Gate = new(MostAtOnce);
    static readonly int[] SlowAfterSeconds = [5, 10, 15, 20];

    readonly CancellationTokenSource stop = new();
    readonly DateTime startTime = Clock.UtcNow;
    readonly BundleVersion version;
    readonly Task transfer;
    HttpRequest? request;
    int timesSlow;

    public AssetBundleDownloadFromWebOperation(string bundle, BundleVersion version, string address)
    {
        (AssetBundleName, this.version, SourceURL) = (bundle, version, address);
        // Comes last, because the task reads the name, version and address at once on another
        // thread.
        transfer = Outside.Await(Task.Run(Fetch));
    }

    public string AssetBundleName { get; }
    public string SourceURL { get; }
    public bool IsDone => transfer.IsCompleted;

    /// <summary>Why it failed, or empty.</summary>
    public string Error { get; private set; } = "";

    public bool IsNetworkError => request?.IsNetworkError ?? false;
    public bool IsHttpError => request?.IsHttpError ?? false;
    public long DownloadedBytes => request?.DownloadedBytes ?? 0;
    public int Size => version.size;

    /// <summary>Notes in the trail when it takes long.</summary>
    public void Watch()
    {
        // Time spent waiting for a slot counts too. Each call notes at most one step: a first call
        // after 12 seconds notes 5, the second 10, and the next has to wait until 15.
        if (timesSlow == SlowAfterSeconds.Length || (Clock.UtcNow - startTime).TotalSeconds < SlowAfterSeconds[timesSlow]) return;
        Breadcrumbs.Add($"ABDFWOSlow {SlowAfterSeconds[timesSlow++]},{DownloadedBytes},{Size},{AssetBundleName}");
    }

    public void Dispose()
    {
        // Cancel before disposing: a request that is created in between then sees the cancelled
        // token and is disposed by the transfer itself.
        stop.Cancel();
        request?.Dispose();
    }

    public override string ToString() =>
        $"{AssetBundleName} from {SourceURL}: {DownloadedBytes} of {Size} bytes since {startTime:HH:mm:ss}, done: {IsDone}, error: {Error}";

    async Task Fetch()
    {
        try
        {
            await Gate.WaitAsync(stop.Token);
            try
            {
                request = HttpRequest.Get(SourceURL, mostBytes: version.size);
                if (stop.IsCancellationRequested) request.Dispose();
                await request.Done;
            }
            finally
            {
                // Reached only if a slot was taken, so a cancelled wait gives none back. Checking
                // and storing happen outside the slot.
                Gate.Release();
            }
            Error = request.Error != "" ? request.Error : FaultOf(request.Data);
            if (Error == "") DeviceCache.Store(DeviceCache.PathOf(AssetBundleName, version), request.Data);
        }
        catch (OperationCanceledException)
        {
            Error = "Cancelled";
        }
        catch (Exception failure)
        {
            Error = failure.Message;
            Log.Exception(failure, $"Storing {AssetBundleName}");
        }
    }

    /// <summary>
    /// The announced hash must be 32 lowercase hex digits, the first 16 bytes of the SHA-256.
    /// </summary>
    string FaultOf(byte[] content) =>
        content.Length != version.size ? $"{content.Length} of {version.size} bytes came"
        : Crc32.HashToUInt32(content) != (uint)version.crc || Convert.ToHexStringLower(SHA256.HashData(content), 0, 16) != version.hash
            ? $"{AssetBundleName} is not a valid asset bundle."
        : "";
}
