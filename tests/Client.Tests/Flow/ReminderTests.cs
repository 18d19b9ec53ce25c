/*
 * Follows one reminder from the plan on disk to the start of the game, across real processes. The
 * test starts a bus, puts its NotificationService on it, writes the plan and runs the program with
 * --remind. The service answers the notification and presses it at once, upon which the game has
 * to start and write the reminder's id to the log in the test's folder.
 */
using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Client.Tests.Flow;

/// <summary>The program that waits while nobody plays, with a notification service of the test's own on a private bus.</summary>
public sealed class ReminderTests : IDisposable
{
    const string Desktop = "org.freedesktop.Notifications", Place = "/org/freedesktop/Notifications";
    /// <summary>
    /// The service's reply and its signal must carry the same number, as this is how a caller knows
    /// which of its notifications was pressed.
    /// </summary>
    const uint Number = 7;

    /// <summary>On a busy machine, programs need long to start.</summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(3);

    /// <summary>
    /// It holds the plan and the log, and its unique name also marks the processes that belong to
    /// this test.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("halvane-test-").FullName;

    [Fact]
    public async Task APressedReminderStartsTheGame()
    {
        // The daemon prints its address to standard output, where the test reads it. Without
        // --nofork it would go to the background as another process, which Kill wouldn't reach.
        using var daemon = Process.Start(
            new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--nopidfile", "--print-address=1"])
            {
                RedirectStandardOutput = true, RedirectStandardError = true,
            })!;
        try
        {
            var address = (await daemon.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken))!;
            using var bus = new DBusConnection(address);
            await bus.ConnectAsync();
            var desktop = new NotificationService(bus);
            // The handler and the name have to be there before the waiting program starts, or its
            // call would find nobody.
            bus.AddMethodHandler(desktop);
            await bus.RequestNameAsync(Desktop, RequestNameOptions.None);
            // One reminder is long due, the other far off. Only the first may be shown, and the
            // program has to exit after the press though the second is still open.
            Plan((1, "The trunk is open", 2020), (4, "Not yet", 2120));

            using var waiting = StartWaiting(address);
            var end = TestContext.Current.CancellationToken;
            await waiting.WaitForExitAsync(end).WaitAsync(LongestWait, end);
            Assert.Equal(["The trunk is open"], desktop.Shown);
            // The game is started by the program, not by the test, so the log is the only sign of
            // it. The file may be missing or incomplete at first and is read again every 100 ms.
            for (var begun = Stopwatch.StartNew(); !File.Exists(LogOfGame) || !File.ReadAllText(LogOfGame).Contains("reminder 1");)
            {
                Assert.True(begun.Elapsed < LongestWait, "The game didn't come");
                await Task.Delay(100, end);
            }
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

    /// <summary>
    /// Titles are put into the JSON without escaping, so they mustn't contain quotes or
    /// backslashes.
    /// </summary>
    void Plan(params ReadOnlySpan<(int Id, string Title, int Year)> reminders)
    {
        var lines = new List<string>();
        foreach (var (id, title, year) in reminders)
            lines.Add($$"""{"Id":{{id}},"Due":"{{year}}-01-01T00:00:00Z","Title":"{{title}}","Text":""}""");
        var plan = $$"""{"Game":{{int.MaxValue}},"Reminders":[{{string.Join(',', lines)}}]}""";
        File.WriteAllText(Path.Combine(folder, "reminders.json"), plan);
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
        // The folder's name in the command line tells this test's processes from other dotnet
        // programs. One that has already gone has no entry under /proc and is passed over.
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

    /// <summary>The player presses each notification as soon as he sees it.</summary>
    sealed class NotificationService(DBusConnection bus) : IPathMethodHandler
    {
        public List<string> Shown { get; } = [];

        public string Path => Place;
        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext call)
        {
            // Values can only be read in order, so application name, replaced id and icon are read
            // to get to the title.
            var body = call.Request.GetBodyReader();
            body.ReadString();
            body.ReadUInt32();
            body.ReadString();
            Shown.Add(body.ReadString());
            using var answer = call.CreateReplyWriter("u");
            answer.WriteUInt32(Number);
            call.Reply(answer.CreateMessage());
            // The press follows the reply, so that the caller can already know the number when the
            // signal arrives.
            Press();
            return ValueTask.CompletedTask;
        }

        void Press()
        {
            using var signal = bus.GetMessageWriter();
            // Without a destination the signal goes to whoever listens. "default" is the action
            // for a click on the notification itself.
            signal.WriteSignalHeader(null, Place, Desktop, "ActionInvoked", "us");
            signal.WriteUInt32(Number);
            signal.WriteString("default");
            bus.TrySendMessage(signal.CreateMessage());
        }
    }
}
