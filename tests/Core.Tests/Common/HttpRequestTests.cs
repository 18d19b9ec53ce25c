/*
 * Checks that HttpRequest breaks off an answer longer than mostBytes, with a local TcpListener as
 * the server that SendForever keeps writing to.
 */
using System.Net;
using System.Net.Sockets;
using TolmCommon.Core;

namespace Core.Tests.Common;

public class HttpRequestTests
{
    [Fact]
    public async Task AnAnswerThatNeverEndsIsAnErrorBeforeItFillsTheMemory()
    {
        const int most = 1 << 20;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var sending = SendForever(server);
        using var request = HttpRequest.Get($"http://{server.LocalEndpoint}/", mostBytes: most);

        await request.Done.WaitAsync(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken);
        Assert.Contains($"{most}", request.Error);
        Assert.InRange(request.DownloadedBytes, 0, most);
        // This ends only when the request has closed the connection, which makes the endless write
        // fail.
        await sending;
    }

    static async Task SendForever(TcpListener server)
    {
        using var client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        // No length is announced, so the request can notice the excess only by counting what
        // arrives.
        await stream.WriteAsync("HTTP/1.1 200 OK\r\n\r\n"u8.ToArray());
        try
        {
            while (true) await stream.WriteAsync(new byte[1 << 16]);
        }
        catch (IOException)
        {
            // the other side has heard enough
        }
    }
}
