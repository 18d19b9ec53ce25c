/*
 * Checks small services by what they do: limiting crash reports, sending diagnostics over HTTP,
 * answering web requests, recognising secret taps, writing colours and keeping breadcrumbs. Time
 * passes through Clock and frames through Frames, so the limiter and the request queue are stepped
 * by hand. The diagnostics test uses a real listener on a local port from FreePort, with a second
 * thread that answers one request.
 */
using System.Net;
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Core;

namespace Core.Tests.Common;

public class ServiceTests : CoreTest
{
    [Fact]
    public void ABurstOfCrashReportsSilencesThemForAWhile()
    {
        var limiter = new HockeyAppRateLimiter(5, 2);
        // Five reports 0.7 seconds apart span 2.8 seconds from first to last, more than the
        // limiter's 2, so nothing is silenced.
        Report(5, 0.7);
        Assert.False(limiter.Hit());

        // These five span only 0.8 seconds. The silence they start still holds 14 seconds after it
        // is noticed and is over after 16.
        Report(5, 0.2);
        Assert.True(limiter.Hit());
        Clock.MoveOn(TimeSpan.FromSeconds(14));
        Assert.True(limiter.Hit());
        Clock.MoveOn(TimeSpan.FromSeconds(2));
        Assert.False(limiter.Hit());

        void Report(int count, double apart)
        {
            for (var i = 0; i < count; i++)
            {
                limiter.Log();
                Clock.MoveOn(TimeSpan.FromSeconds(apart));
            }
        }
    }

    [Fact]
    public void DiagnosticsLeaveTheMachineOnlyToAnAddressThatASettingNames()
    {
        using var chat = new HttpListener();
        var address = $"http://localhost:{FreePort()}/services/";
        chat.Prefixes.Add(address);
        chat.Start();
        string? received = null;
        new Thread(Answer).Start();

        // No address is set yet, so the text reaches the file and the listener hears nothing.
        SlackMessageReporter.Send("#debugstate", "StateInfo", "kept here");
        Assert.Contains("kept here", File.ReadAllText(SlackMessageReporter.FilePath));
        Assert.Null(received);

        Preferences.SetString(SlackMessageReporter.AddressKey, address);
        // The quotes show that the text is escaped in the JSON body and comes back unchanged.
        SlackMessageReporter.Send("#debugstate", "StateInfo", "sent \"out\"");
        SpinWait.SpinUntil(() => received is not null, TimeSpan.FromSeconds(30));
        using var body = JsonDocument.Parse(received!);
        Assert.Equal(["text", "channel", "username", "icon_emoji"], body.RootElement.EnumerateObject().Select(member => member.Name));
        Assert.Equal("sent \"out\"", body.RootElement.GetProperty("text").GetString());

        // Nothing listens on this fresh port. The complaint can arrive after Send has returned,
        // hence the wait.
        Preferences.SetString(SlackMessageReporter.AddressKey, $"http://localhost:{FreePort()}/services/");
        SlackMessageReporter.Send("#debugstate", "StateInfo", "nobody there");
        SpinWait.SpinUntil(() => Complaints.Count > 0, TimeSpan.FromSeconds(30));
        Assert.Single(Complaints, line => line.StartsWith("SlackMessageReporter:Send:") && line.EndsWith(" -vozorizi -zuv"));
        ExpectError("SlackMessageReporter:Send:");

        // Plain http was accepted for localhost above but is refused for another host, with the
        // complaint there as soon as Send returns.
        Preferences.SetString(SlackMessageReporter.AddressKey, "http://chat.example/services/token");
        SlackMessageReporter.Send("#debugstate", "StateInfo", "readable on the way");
        Assert.EndsWith("is no address that begins with https -vozorizi -zuv", Complaints[^1]);

        void Answer()
        {
            // GetContext blocks until a request comes, and it is called once.
            var context = chat.GetContext();
            using var reader = new StreamReader(context.Request.InputStream);
            received = reader.ReadToEnd();
            context.Response.Close();
        }
    }

    [Fact]
    public void WhoFailsWithHisAnswerHoldsUpNobodyBehindHim()
    {
        ConfigIniDataFacade.Instance.OnLoadSet("");
        var server = GameComponentFactory.Instance.CreateComponent<WWWRequestComponent>();
        var heard = 0;
        server.RequestText("nowhere", [], null, (_, _) => throw new InvalidOperationException());
        server.RequestText("nowhere", [], null, (_, _) => heard++);
        // The first callback's exception comes out through Frames. The second answer must still
        // arrive in the following frames, exactly once, with no request left pending.
        Assert.Throws<InvalidOperationException>(() => Frames());
        Frames(3);
        Assert.Equal((1, false), (heard, server.RequestsPending));
        GameComponentFactory.Instance.DestroyComponent(server);
    }

    static int FreePort()
    {
        // Port 0 lets the system pick an unused port; disposing the probe on return gives it up
        // again.
        using var probe = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    /// <summary>
    /// A wrong tap drops the progress made: after 2, 4, 1 the 3 spoils the row, and the full
    /// sequence that follows counts. In the last case the second 2 comes where 4 is due and isn't
    /// taken as a new beginning, so nothing opens.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2, 4, 1, 1, 2 }, 1)]
    [InlineData(new[] { 2, 4, 1, 3, 2, 4, 1, 1, 2 }, 1)]
    [InlineData(new[] { 2, 2, 4, 1, 1, 2 }, 0)]
    public void SecretTapsMustComeInOrder(int[] taps, int expected)
    {
        var opened = 0;
        var cheats = GameComponentFactory.Instance.CreateComponent<CheatActivationTapRegisterComponent>();
        cheats.Register("StateInfo", [2, 4, 1, 1, 2], () => opened++);
        foreach (var fingers in taps) cheats.OnMultiTap(fingers);
        Assert.Equal(expected, opened);
        GameComponentFactory.Instance.DestroyComponent(cheats);
    }

    [Fact]
    public void ColoursKeepTheirText()
    {
        for (var value = 0; value < 256; value++)
            Assert.Equal($"{value:X2}00FF{value:X2}", new FluidColor($"{value:x2}00ff{value:x2}").ToHex());
    }

    [Fact]
    public void OnlyTheLatestStepsAreRemembered()
    {
        for (var i = 0; i < 300; i++) Breadcrumbs.Add($"step {i}");
        // This equals the latest step and must add no line, which is why step 298 still stands
        // right before step 299.
        Breadcrumbs.AddNoRepeat("step 299");
        var lines = BreadcrumbStore.Instance.TakeLast(1000).Split('\n');
        Assert.InRange(lines.Length, 112, 127);
        Assert.EndsWith(": step 299", lines[^1]);
        Assert.EndsWith("step 298", lines[^2]);
    }
}
