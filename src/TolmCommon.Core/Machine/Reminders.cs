namespace TolmCommon.Core;

/// <summary>What the player is told at some time while he doesn't play. The id tells what about.</summary>
public sealed record Reminder(int Id, DateTime Due, string Title, string Text);

/// <summary>Keeps the reminders of this machine. This class itself shows none.</summary>
public class Reminders
{
    public static Reminders Current { get; set; } = new();

    /// <summary>Replaces all that were planned before.</summary>
    public virtual void Plan(IReadOnlyList<Reminder> reminders) { }

    /// <summary>Those that fell due and that nobody could show.</summary>
    public virtual IReadOnlyList<Reminder> TakeMissed() => [];

    /// <summary>The id of the reminder that has brought the player here.</summary>
    public virtual int? TakePressed() => null;
}
