using System.Text;

namespace TolmCommon.Core;

/// <summary>
/// A request over the network, or the reading of a file if the address names one: <c>local://NAME</c> in the packed content,
/// <c>file://PATH</c> or a plain path. Callers check in each frame whether it is done. Errors are reported by <see cref="Error"/>, not
/// thrown.
/// </summary>
public sealed class HttpRequest : IDisposable
{
    const int SilenceSeconds = 30, SmallAnswer = 1 << 24;

    static readonly Dictionary<string, string> NoHeaders = [];
    static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource stop = new();
    readonly int timeoutSeconds, mostBytes;
    readonly Task transfer;
    long downloadedBytes, expectedBytes;

    HttpRequest(
        string address, HttpContent? body, int timeoutSeconds, int mostBytes, IReadOnlyDictionary<string, string>? headers = null)
    {
        Address = address;
        (this.timeoutSeconds, this.mostBytes) = (timeoutSeconds, mostBytes);
        if (timeoutSeconds > 0) stop.CancelAfter(TimeSpan.FromSeconds(timeoutSeconds));
        transfer = FileOf(address) is { } path ? ReadFile(path) : Outside.Await(Task.Run(() => Transfer(body, headers ?? NoHeaders)));
    }

    public string Address { get; }
    public bool IsDone => transfer.IsCompleted;

    /// <summary>Why the request failed, or empty.</summary>
    public string Error { get; private set; } = "";

    /// <summary>No answer was received.</summary>
    public bool IsNetworkError { get; private set; }

    /// <summary>The answer reports an error.</summary>
    public bool IsHttpError => ResponseCode >= 400;

    public long ResponseCode { get; private set; }
    public long DownloadedBytes => Interlocked.Read(ref downloadedBytes);

    public byte[] Data { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Data);

    /// <summary>
    /// A timeout of 0 means that the request may take any time, as long as something still arrives. A longer answer than expected is an
    /// error, before it fills the memory.
    /// </summary>
    public static HttpRequest Get(string address, int timeoutSeconds = 0, int mostBytes = SmallAnswer) =>
        new(address, null, timeoutSeconds, mostBytes);

    public static HttpRequest PostJson(
        string address, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string>? headers = null) =>
        new(
            address, new ByteArrayContent(body) { Headers = { ContentType = new("application/json") } }, timeoutSeconds, SmallAnswer,
            headers);

    /// <summary>Ends when the request is done. It never fails.</summary>
    public Task Done => transfer;

    public void Dispose() => stop.Cancel();

    static string? FileOf(string address)
    {
        if (address.StartsWith("local://", StringComparison.Ordinal)) return PackedContent.PathOf(address["local://".Length..]);
        if (address.StartsWith("file://", StringComparison.Ordinal)) return address["file://".Length..];
        return address.Contains("://") ? null : address;
    }

    Task ReadFile(string path)
    {
        try
        {
            Data = File.ReadAllBytes(path);
            ResponseCode = 200;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Fail(failure.Message);
        }
        return Task.CompletedTask;
    }

    async Task Transfer(HttpContent? body, IReadOnlyDictionary<string, string> headers)
    {
        try
        {
            using var request = new HttpRequestMessage(body is null ? HttpMethod.Get : HttpMethod.Post, Address) { Content = body };
            foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
            ListenOn();
            using var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop.Token);
            Data = await Receive(answer.Content);
            ResponseCode = (long)answer.StatusCode;
            if (IsHttpError) Error = $"HTTP/{answer.Version} {ResponseCode} {answer.ReasonPhrase}";
        }
        catch (Exception failure)
        {
            Fail(failure is OperationCanceledException ? "Request timeout" : failure.Message);
        }
    }

    async Task<byte[]> Receive(HttpContent content)
    {
        Interlocked.Exchange(ref expectedBytes, content.Headers.ContentLength ?? 0);
        await using var from = await content.ReadAsStreamAsync(stop.Token);
        using var received = new MemoryStream();
        var block = new byte[1 << 16];
        for (int count; (count = await from.ReadAsync(block, stop.Token)) > 0; ListenOn())
        {
            if (received.Length + count > mostBytes) throw new InvalidDataException($"more than {mostBytes} bytes came");
            received.Write(block, 0, count);
            Interlocked.Add(ref downloadedBytes, count);
        }
        return received.ToArray();
    }

    void ListenOn()
    {
        if (timeoutSeconds == 0) stop.CancelAfter(TimeSpan.FromSeconds(SilenceSeconds));
    }

    void Fail(string error)
    {
        IsNetworkError = true;
        Error = error;
    }
}
