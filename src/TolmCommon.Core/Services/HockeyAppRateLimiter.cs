namespace TolmCommon.Core;

/// <summary>Limits the number of crash reports within a period. When it is exceeded, no reports are sent for a while.</summary>
public sealed class HockeyAppRateLimiter(int size, float period)
{
    const int CooldownDurationSeconds = 15;

    readonly FixedSizedQueue<DateTime> handleExceptionHistory = new(size);
    DateTime cooldown = DateTime.MinValue;

    /// <summary>Whether a report must be dropped now.</summary>
    public bool Hit()
    {
        var now = Clock.UtcNow;
        if (now < cooldown) return true;
        if (handleExceptionHistory.Count < handleExceptionHistory.Size) return false;
        if ((now - handleExceptionHistory.Peek()).TotalSeconds >= period) return false;
        cooldown = now.AddSeconds(CooldownDurationSeconds);
        return true;
    }

    /// <summary>A report was sent now.</summary>
    public void Log() => handleExceptionHistory.Enqueue(Clock.UtcNow);
}
