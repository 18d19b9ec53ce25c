/*
 * Runs the waiting process: one loop reads the plan file, shows what is due through the desktop's
 * notification service, and sleeps until the next due time, a press or the next look. The game and
 * this process talk through files in one folder: the plan with the game's process id, and a note
 * naming the pressed reminder. A lock file there admits one watcher at a time. A press ends the
 * loop, either by leaving the note for a running game or by starting the program anew.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>
/// Waits without a window until a reminder is due, and shows it. A press on it starts the game. Ends when nothing is left to do, at the
/// latest after a week.
/// </summary>
public static class ReminderWatch
{
    internal const string PlanName = "reminders.json", PressedName = "reminder-pressed.txt";

    /// <summary>Computers sleep, so the clock is read often.</summary>
    static readonly TimeSpan Look = TimeSpan.FromSeconds(15), Longest = TimeSpan.FromDays(7), Soonest = TimeSpan.FromSeconds(0.1);

    public static async Task Run(string folder)
    {
        // Held until this method returns, so a second watcher on the same folder leaves at once.
        using var alone = Lock(folder);
        if (alone is null) return;
        // the game's terminal may be closed
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = true);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => signal.Cancel = true);

        var (file, end) = (Path.Combine(folder, PlanName), Clock.UtcNow + Longest);
        await using var desktop = await Notifier.Connect();
        if (desktop is null) return;
        while (Clock.UtcNow < end)
        {
            var plan = Read(file);
            if (desktop.TakePressed() is { } pressed)
            {
                Open(folder, plan.Game, pressed);
                return;
            }
            // FindAll returns a new list, so the plan may shrink inside the loop. Saving after
            // each one keeps a later watcher from showing it again.
            foreach (var due in plan.Reminders.FindAll(reminder => reminder.Due <= Clock.UtcNow))
            {
                if (!await desktop.Show(due)) return;
                plan.Reminders.Remove(due);
                StoredFile.Write(file, JsonSerializer.Serialize(plan));
            }
            if (plan.Reminders.Count == 0 && !desktop.IsShowing) return;
            // A reminder due in 4 seconds gives a wait of 4, one due in 2 hours gives 15. One that
            // came due since the check above gives a negative span, which is no valid wait, so it
            // becomes 0.1.
            var next = plan.Reminders.Select(reminder => reminder.Due - Clock.UtcNow).Append(Look).Min();
            await desktop.Wait(next > Soonest ? next : Soonest);
        }
    }

    internal static ReminderPlan Read(string file)
    {
        try
        {
            if (File.Exists(file)) return JsonSerializer.Deserialize<ReminderPlan>(File.ReadAllText(file))!;
        }
        catch (Exception failure) when (failure is JsonException or IOException)
        {
            Log.Warning($"The reminders can't be read: {failure.Message}");
        }
        return new(0, []);
    }

    /// <summary>Starts this program once more, on its own.</summary>
    internal static void Start(params ReadOnlySpan<string> words)
    {
        var program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program)
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        };
        // Under the dotnet host the process path is the host itself, which needs the program's
        // assembly as its first argument.
        if (Path.GetFileNameWithoutExtension(program) == "dotnet") start.ArgumentList.Add(Environment.GetCommandLineArgs()[0]);
        foreach (var word in words) start.ArgumentList.Add(word);
        Process.Start(start)?.Dispose();
    }

    static void Open(string folder, int game, int reminder)
    {
        if (IsRunning(game)) File.WriteAllText(Path.Combine(folder, PressedName), $"{reminder}");
        else Start("--data", folder, "--clicked", $"{reminder}");
    }

    static bool IsRunning(int process)
    {
        try
        {
            using var found = Process.GetProcessById(process);
            using var own = Process.GetCurrentProcess();
            // The system may have given the id to another program since, so the names must match
            // too.
            return found.ProcessName == own.ProcessName;
        }
        catch (Exception failure) when (failure is ArgumentException or InvalidOperationException)
        {
            return false;
        }
    }

    static FileStream? Lock(string folder)
    {
        try
        {
            return new(Path.Combine(folder, "reminders.lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
