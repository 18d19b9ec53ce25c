using System.Diagnostics;

namespace Engine.Desktop.Drawing;

/// <summary>Detects that the machine can't draw fast enough.</summary>
sealed class Pace
{
    const int Frames = 45;
    const double LongestFrame = 0.045;

    long last = Stopwatch.GetTimestamp();
    int slow;

    /// <summary>
    /// Call it once a frame. Returns true when nearly all recent frames took too long; a single slow one, as while loading, doesn't count.
    /// </summary>
    public bool IsTooSlow()
    {
        var now = Stopwatch.GetTimestamp();
        slow = Stopwatch.GetElapsedTime(last, now).TotalSeconds > LongestFrame ? slow + 1 : Math.Max(0, slow - 4);
        last = now;
        return slow >= Frames;
    }
}
