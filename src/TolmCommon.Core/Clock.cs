namespace TolmCommon.Core;

/// <summary>The only source of the date and time. Pilots and tests can move it forward.</summary>
public static class Clock
{
    static TimeSpan moved;
    static DateTime? stoppedAt;

    public static DateTime UtcNow => (stoppedAt ?? TimeProvider.System.GetUtcNow().UtcDateTime) + moved;

    /// <summary>The time in the player's time zone.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static void MoveOn(TimeSpan by) => moved += by;

    /// <summary>Stops the clock. From then on only <see cref="MoveOn"/> changes the time, for runs that have to be repeatable.</summary>
    public static void StopAt(DateTime moment) => (stoppedAt, moved) = (moment, TimeSpan.Zero);
}
