namespace TolmCommon.Core;

/// <summary>The only source of the time of day. Pilots and tests move it on.</summary>
public static class Clock
{
    static TimeSpan moved;
    static DateTime? stoppedAt;

    public static DateTime UtcNow => (stoppedAt ?? TimeProvider.System.GetUtcNow().UtcDateTime) + moved;

    /// <summary>The time on the player's wall.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static void MoveOn(TimeSpan by) => moved += by;

    /// <summary>From here on time passes by <see cref="MoveOn"/> alone, for runs that have to come out the same.</summary>
    public static void StopAt(DateTime moment) => (stoppedAt, moved) = (moment, TimeSpan.Zero);
}
