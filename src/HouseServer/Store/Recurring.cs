namespace HouseServer;

/// <summary>Something that is there always, or for some days at regular intervals, or at certain moments.</summary>
public abstract class Recurring
{
    public const long Day = 86_400_000;
    const long Always = 253_402_300_799_000;

    /// <summary>How many days it lasts; 0 for always.</summary>
    public int Days { get; set; }

    public int Every { get; set; } = 1;
    public int From { get; set; }

    /// <summary>What has an occasion comes to each player at his own time, and may come again after so many days.</summary>
    public Occasion? When { get; set; }

    /// <summary>When the current or last time began and when it ends, in milliseconds.</summary>
    public (long Begin, long End) TimeAt(long now)
    {
        if (Days == 0) return (0, Always);
        var round = Every * Day;
        var begin = (now - From * Day) / round * round + From * Day;
        return (begin, begin + Days * Day);
    }

    /// <param name="last">When it came to this player the last time.</param>
    internal bool MayCome(long now, long? last, string point, Fields known) =>
        When?.Fits(point, known) == true && !(now < last + Every * Day);
}
