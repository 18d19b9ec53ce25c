namespace TolmCommon.Core;

/// <summary>The only source of the time of day. Pilots and tests move it on.</summary>
public static class Clock
{
    static TimeSpan moved;

    public static DateTime UtcNow => TimeProvider.System.GetUtcNow().UtcDateTime + moved;

    /// <summary>The time on the player's wall.</summary>
    public static DateTime Now => UtcNow.ToLocalTime();

    public static void MoveOn(TimeSpan by) => moved += by;
}
