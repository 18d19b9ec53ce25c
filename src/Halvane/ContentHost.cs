/*
 * Serves the files below one folder over HTTP on localhost, from construction until Dispose. The
 * constructor settles the address, opens the listener and starts Listen in the background, which
 * gives each request to an Answer task of its own, so that a slow answer doesn't hold up the next.
 * Answer reads the whole file, lets Send change or refuse it, and writes the rest in blocks. Send
 * can therefore run on several threads at once.
 */
using System.Net;
using System.Net.Sockets;
using TolmCommon.Core;

namespace Halvane;

/// <summary>A web server for this machine alone, which hands out the files of a folder.</summary>
public sealed class ContentHost : IDisposable
{
    const int BlockSize = 1 << 14;

    readonly HttpListener listener = new();
    readonly string folder;
    readonly int kilobytesPerSecond;

    public ContentHost(string folder, int port = 0, int kilobytesPerSecond = 0)
    {
        (this.folder, this.kilobytesPerSecond) = (Path.GetFullPath(folder + "/"), kilobytesPerSecond);
        Address = $"http://localhost:{(port > 0 ? port : FreePort())}";
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        Task.Run(Listen);
    }

    public static string Packed => PackedContent.PathOf("AssetBundles/Android");

    public string Address { get; }

    /// <summary>May change what is sent for a file, or refuse it.</summary>
    public Func<string, byte[], byte[]?> Send { get; init; } = (_, content) => content;

    public void Dispose() => listener.Close();

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task Listen()
    {
        while (listener.IsListening)
        {
            try
            {
                var request = await listener.GetContextAsync();
                _ = Task.Run(() => Answer(request));
            }
            catch (Exception) when (!listener.IsListening)
            {
                // Dispose makes the pending wait for a request throw, and this turns it into a
                // quiet end.
                return;
            }
        }
    }

    async Task Answer(HttpListenerContext request)
    {
        var answer = request.Response;
        try
        {
            var file = Path.GetFullPath(folder + Uri.UnescapeDataString(request.Request.Url!.AbsolutePath));
            // The folder ends in a slash, so a sibling such as /packs2 isn't taken for /packs.
            var content = file.StartsWith(folder, StringComparison.Ordinal) && File.Exists(file)
                ? Send(Path.GetFileName(file), await File.ReadAllBytesAsync(file))
                : null;
            answer.StatusCode = content is null ? 404 : 200;
            answer.ContentLength64 = content?.Length ?? 0;
            // Refused content is null, which makes this comparison false: a 404 goes out without a
            // body.
            for (var at = 0; at < content?.Length; at += BlockSize)
            {
                await answer.OutputStream.WriteAsync(content.AsMemory(at, Math.Min(BlockSize, content.Length - at)));
                // Bytes divided by kilobytes a second give milliseconds: at 100, each block is
                // followed by 16384 / 100 = 163 ms.
                if (kilobytesPerSecond > 0) await Task.Delay(BlockSize / kilobytesPerSecond);
            }
            // disposing the answer would cut the connection, on which the next request may be under way already
            answer.Close();
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException)
        {
            // whoever asked has gone
            answer.Abort();
        }
    }
}
