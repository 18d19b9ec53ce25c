using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace HouseServer;

/// <summary>
/// When the competitions take place. Weeks begin on Monday, by the clock of the seasons. The id of a season follows from its week, and is
/// different for each kind of competition, because the client finds seasons by their id alone: each kind has a thousand ids, and when they
/// are used up, each gets the next thousand.
/// </summary>
static class SeasonCalendar
{
    const int IdsAtOnce = 1000;
    const int WeeksAround = 3;

    static readonly DateTime FirstMonday = new(2023, 12, 25);

    /// <summary>The first moment at which seasons are over. The clock of a machine may claim an earlier one.</summary>
    public static readonly long Begin = BackendManager.ToServerTimestamp(FirstMonday.AddDays(7 * (WeeksAround + 1)));

    /// <param name="EveryWeeks">A season begins every week, or in every second one.</param>
    /// <param name="FirstDay">Counted from Monday.</param>
    sealed record Rhythm(EventType Kind, int EveryWeeks, int Week, int FirstDay, int Days);

    static readonly Rhythm[] Rhythms =
    [
        new(EventType.Tour, 1, 0, 0, 7),
        new(EventType.KingdomGames, 2, 1, 0, 7),
        new(EventType.GateKeeper1, 2, 0, 4, 3),
        new(EventType.GateKeeper2, 2, 1, 4, 3),
    ];

    public static IEnumerable<EventType> Kinds => Rhythms.Select(rhythm => rhythm.Kind);

    static Rhythm RhythmOf(int id) =>
        id >= 0 ? Rhythms[id / IdsAtOnce % Rhythms.Length] : throw Refusal.BadData($"there is no season {id}");
    static int WeekOf(int id) => id / IdsAtOnce / Rhythms.Length * IdsAtOnce + id % IdsAtOnce;
    static int IdOf(int row, int week) => (week / IdsAtOnce * Rhythms.Length + row) * IdsAtOnce + week % IdsAtOnce;

    public static EventType KindOf(int id) => RhythmOf(id).Kind;

    /// <summary>Which one of its kind it is; competitions and prizes take turns by this number.</summary>
    public static int TurnOf(int id) => WeekOf(id) / RhythmOf(id).EveryWeeks;

    public static DateTime FirstDay(int id) => FirstMonday.AddDays(7 * WeekOf(id) + RhythmOf(id).FirstDay);
    public static DateTime LastDay(int id) => FirstDay(id).AddDays(RhythmOf(id).Days - 1);

    /// <summary>The share of the season's time that is over, from 0 to 1.</summary>
    public static double ShareGone(int id, long now) =>
        Math.Clamp((SeasonClock(now) - FirstDay(id)).TotalDays / RhythmOf(id).Days, 0, 1);

    public static bool IsOver(int id, long now) => ShareGone(id, now) >= 1;

    /// <summary>When the season ends, in the service's time.</summary>
    public static long EndOf(int id) => BackendManager.ToServerTimestamp(LastDay(id).AddDays(1) - SeasonDataComponent.ClockOffset);

    /// <summary>The id of the season that takes place now, or null.</summary>
    public static int? Current(EventType kind, long now) =>
        Known(kind, now).Where(season => season.Placement == SeasonPlacement.Current).Select(season => (int?)season.Id).FirstOrDefault();

    /// <summary>The season that takes place, or else the last one.</summary>
    public static int Latest(EventType kind, long now) => Known(kind, now).Last(season => season.Placement != SeasonPlacement.Next).Id;

    /// <summary>The last season that is over, the one that takes place, if there is one, and the next.</summary>
    public static IEnumerable<(SeasonPlacement Placement, int Id)> Known(EventType kind, long now)
    {
        var row = Array.FindIndex(Rhythms, rhythm => rhythm.Kind == kind);
        var week = (int)((SeasonClock(now) - FirstMonday).TotalDays / 7);
        var near = Enumerable.Range(week - WeeksAround, 2 * WeeksAround + 1)
            .Where(near => near % Rhythms[row].EveryWeeks == Rhythms[row].Week)
            .Select(near => IdOf(row, near)).ToList();
        yield return (SeasonPlacement.Previous, near.Last(id => IsOver(id, now)));
        foreach (var id in near.Where(id => !IsOver(id, now) && SeasonClock(now) >= FirstDay(id)))
            yield return (SeasonPlacement.Current, id);
        yield return (SeasonPlacement.Next, near.First(id => SeasonClock(now) < FirstDay(id)));
    }

    public static DateTime SeasonClock(long now) => BackendManager.ServerTimestampToDateTime(now) + SeasonDataComponent.ClockOffset;
}
