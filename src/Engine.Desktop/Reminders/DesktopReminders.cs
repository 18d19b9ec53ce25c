using System.Globalization;
using System.Text.Json;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>What the game leaves for the program that waits while nobody plays.</summary>
sealed record ReminderPlan(int Game, List<Reminder> Reminders);

/// <summary>
/// Desktops show notifications, but keep no schedule. So the game writes it into a file, and starts itself once more without a window to
/// wait for it (<see cref="ReminderWatch"/>).
/// </summary>
/// <param name="pressed">The reminder that has started the game.</param>
public sealed class DesktopReminders(string folder, int? pressed) : Reminders
{
    readonly string plan = Path.Combine(folder, ReminderWatch.PlanName), note = Path.Combine(folder, ReminderWatch.PressedName);

    public override void Plan(IReadOnlyList<Reminder> reminders)
    {
        try
        {
            StoredFile.Write(plan, JsonSerializer.Serialize(new ReminderPlan(Environment.ProcessId, [.. reminders])));
            if (reminders.Count > 0 && OperatingSystem.IsLinux()) ReminderWatch.Start("--remind", folder);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            Log.Warning($"Nobody will remind the player: {failure.Message}");
        }
    }

    public override IReadOnlyList<Reminder> TakeMissed() => ReminderWatch.Read(plan).Reminders.FindAll(left => left.Due < Clock.UtcNow);

    /// <summary>A game that was only put aside finds a note instead.</summary>
    public override int? TakePressed()
    {
        var found = pressed;
        pressed = null;
        if (File.Exists(note))
        {
            if (int.TryParse(File.ReadAllText(note), CultureInfo.InvariantCulture, out var id)) found = id;
            File.Delete(note);
        }
        return found;
    }
}
