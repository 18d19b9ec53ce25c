using System.Diagnostics;

namespace Engine.Desktop.Drawing;

/// <summary>Notices when this machine can't keep up.</summary>
sealed class Pace
{
    const int Frames = 45;
    const double LongestFrame = 0.045;

    long last = Stopwatch.GetTimestamp();
    int slow;

    /// <summary>To be called once a frame; true when nearly all of the last frames took too long. A single hitch, as of loading, doesn't count.</summary>
    public bool IsTooSlow()
    {
        var now = Stopwatch.GetTimestamp();
        slow = Stopwatch.GetElapsedTime(last, now).TotalSeconds > LongestFrame ? slow + 1 : Math.Max(0, slow - 4);
        last = now;
        return slow >= Frames;
    }
}
