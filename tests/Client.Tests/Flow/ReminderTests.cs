using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Client.Tests.Flow;

/// <summary>The program that waits while nobody plays, with a notification service of the test's own on a private bus.</summary>
public sealed class ReminderTests : IDisposable
{
    const string Desktop = "org.freedesktop.Notifications", Place = "/org/freedesktop/Notifications";
    const uint Number = 7;

    readonly string folder = Directory.CreateTempSubdirectory("halvane-test-").FullName;

    [Fact]
    public async Task APressedReminderStartsTheGame()
    {
        using var daemon = Process.Start(
            new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--nopidfile", "--print-address=1"])
            {
                RedirectStandardOutput = true,
            })!;
        try
        {
            var address = (await daemon.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken))!;
            using var bus = new DBusConnection(address);
            await bus.ConnectAsync();
            var desktop = new NotificationService();
            bus.AddMethodHandler(desktop);
            await bus.RequestNameAsync(Desktop, RequestNameOptions.None);
            Plan((1, "The trunk is open", 2020), (4, "Not yet", 2120));

            using var waiting = StartWaiting(address);
            await Until(() => desktop.Shown.Count > 0, "The notification");
            Press(bus);
            Assert.True(waiting.WaitForExit(10_000));
            Assert.Equal(["The trunk is open"], desktop.Shown);
            await Until(() => File.Exists(LogOfGame) && File.ReadAllText(LogOfGame).Contains("reminder 1"), "The game");
        }
        finally
        {
            daemon.Kill();
            EndGames();
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static string Halvane => Path.Combine(AppContext.BaseDirectory, "Halvane.dll");

    string LogOfGame => Path.Combine(folder, "log.txt");

    void Plan(params ReadOnlySpan<(int Id, string Title, int Year)> reminders)
    {
        var lines = new List<string>();
        foreach (var (id, title, year) in reminders)
            lines.Add($$"""{"Id":{{id}},"Due":"{{year}}-01-01T00:00:00Z","Title":"{{title}}","Text":""}""");
        var plan = $$"""{"Game":{{int.MaxValue}},"Reminders":[{{string.Join(',', lines)}}]}""";
        File.WriteAllText(Path.Combine(folder, "reminders.json"), plan);
    }

    static void Press(DBusConnection bus)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteSignalHeader(null, Place, Desktop, "ActionInvoked", "us");
        writer.WriteUInt32(Number);
        writer.WriteString("default");
        bus.TrySendMessage(writer.CreateMessage());
    }

    static async Task Until(Func<bool> reached, string what)
    {
        for (var tries = 0; !reached(); tries++)
        {
            Assert.True(tries < 300, $"{what} didn't come");
            await Task.Delay(100, TestContext.Current.CancellationToken);
        }
    }

    /// <summary>The game needs a screen, which it doesn't get here.</summary>
    Process StartWaiting(string bus)
    {
        var start = new ProcessStartInfo("dotnet", [Halvane, "--remind", folder]);
        start.Environment["DBUS_SESSION_BUS_ADDRESS"] = bus;
        start.Environment.Remove("DISPLAY");
        start.Environment.Remove("WAYLAND_DISPLAY");
        return Process.Start(start)!;
    }

    /// <summary>Those that were started with this test's data.</summary>
    void EndGames()
    {
        foreach (var process in Process.GetProcessesByName("dotnet"))
        {
            using (process)
                if (File.Exists($"/proc/{process.Id}/cmdline") && File.ReadAllText($"/proc/{process.Id}/cmdline").Contains(folder))
                {
                    process.Kill();
                    process.WaitForExit();
                }
        }
    }

    sealed class NotificationService : IPathMethodHandler
    {
        public List<string> Shown { get; } = [];

        public string Path => Place;
        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext call)
        {
            var body = call.Request.GetBodyReader();
            body.ReadString();
            body.ReadUInt32();
            body.ReadString();
            Shown.Add(body.ReadString());
            using var answer = call.CreateReplyWriter("u");
            answer.WriteUInt32(Number);
            call.Reply(answer.CreateMessage());
            return ValueTask.CompletedTask;
        }
    }
}
