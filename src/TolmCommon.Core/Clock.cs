namespace TolmCommon.Core;

/// <summary>The only source of the time of day. Pilots and tests move it on.</summary>
public static class Clock
{
    static TimeSpan moved;

    public static DateTime UtcNow => TimeProvider.System.GetUtcNow().UtcDateTime + moved;

    public static void MoveOn(TimeSpan by) => moved += by;
}
