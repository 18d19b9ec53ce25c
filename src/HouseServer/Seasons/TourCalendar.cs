/*
 * Derives the weekly tour from the date and describes it to the client with texts and prizes from
 * TourBook. A tour's id is the number of whole weeks since FirstMonday, so nothing has to be
 * stored: IdAt turns a time into an id and FirstDay turns the id back into a date. LightData and
 * Find share the offsets in Known, so Find accepts just the ids that LightData lists.
 */
using System.Globalization;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace HouseServer;

/// <summary>The weekly tours. Each lasts from Monday to Sunday, and its number follows from the date.</summary>
static class TourCalendar
{
    /// <summary>The beginning of tour 0.</summary>
    static readonly DateTime FirstMonday = new(2023, 12, 25);

    /// <summary>
    /// As there is one tour a week, an offset in weeks is also an offset in ids.
    /// </summary>
    static readonly (SeasonPlacement Placement, int Weeks)[] Known =
    [
        (SeasonPlacement.Current, 0),
        (SeasonPlacement.Previous, -1),
        (SeasonPlacement.Next, 1),
    ];

    /// <summary>
    /// The fraction is cut off, so the id holds for the whole week: 14 days after FirstMonday gives
    /// 2, and so do 20.9 days (2.98).
    /// </summary>
    public static int IdAt(long now) => (int)((SeasonClock(now) - FirstMonday).TotalDays / 7);

    /// <summary>The share of the tour's week that is over, from 0 to 1.</summary>
    public static double ShareGone(int id, long now) => Math.Clamp((SeasonClock(now) - FirstDay(id)).TotalDays / 7, 0, 1);

    public static IEnumerable<SeasonLightData> LightData(long now) =>
        from known in Known
        let id = IdAt(now) + known.Weeks
        select new SeasonLightData
        {
            EventType = EventType.Tour,
            Placement = known.Placement,
            SeasonId = id,
            Hash = HashOf(id, known.Placement),
        };

    /// <summary>Null for a tour that is long over or far in the future.</summary>
    public static Season? Find(int id, long now)
    {
        // A miss gives the default tuple, not null, and the next line recognises it by its
        // placement.
        var known = Array.Find(Known, known => IdAt(now) + known.Weeks == id);
        if (known.Placement == SeasonPlacement.Unknown) return null;
        var (book, avatars) = (TourBook.Instance, AvatarDataFacade.Instance);
        // The tours take turns by remainder: with 5 tours, id 12 gets the one at index 2. AvatarOf
        // and HashOf use the same remainder, so change all of them together.
        var tour = book.Tours[id % book.Tours.Count];
        return new()
        {
            SeasonId = id,
            EventType = EventType.Tour,
            SeasonPlacement = known.Placement,
            Hash = HashOf(id, known.Placement),
            Name = tour.Name,
            Description = tour.Description,
            SeasonStart = Written(FirstDay(id)),
            SeasonEnd = Written(FirstDay(id).AddDays(6)),
            InfoTextureName = tour.Picture,
            InfoAvatarIds = [AvatarOf(id)],
            AvatarGrantBracketLimit = 1,
            PrizeData = [.. Enumerable.Range(0, WeeklyTourDataFacade.Instance.Count)
                .SelectMany(title => book.Prizes.Select(prize => PrizeFor(prize, title)))],
        };

        static string Written(DateTime day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    public static int AvatarOf(int id)
    {
        var (avatars, tours) = (AvatarDataFacade.Instance, TourBook.Instance.Tours);
        // The book names the avatar, and the facade leads from the name to an index and from there
        // to the id.
        return avatars.GetAvatarId(avatars.GetIndex(tours[id % tours.Count].Avatar));
    }

    /// <summary>
    /// Takes the first group whose HighRank reaches the rank, so the book must list groups in
    /// ascending order. First throws if the rank lies beyond the last group.
    /// </summary>
    public static RankGroupRewardConfig PrizeFor(int rank, int title) =>
        PrizeFor(TourBook.Instance.Prizes.First(prize => rank <= prize.HighRank), title);

    /// <summary>
    /// Fills a new object, since the book's entry is the shared base for every title.
    /// </summary>
    static RankGroupRewardConfig PrizeFor(RankGroupRewardConfig lowest, int title)
    {
        return new()
        {
            Title = title,
            LowRank = lowest.LowRank,
            HighRank = lowest.HighRank,
            CommonCardCount = More(lowest.CommonCardCount),
            CommonCardSpread = lowest.CommonCardSpread,
            RareCardCount = More(lowest.RareCardCount),
            RareCardSpread = lowest.RareCardSpread,
            EpicCardCount = More(lowest.EpicCardCount),
            EpicCardSpread = lowest.EpicCardSpread,
            LegendaryCardCount = More(lowest.LegendaryCardCount),
            LegendaryCardSpread = lowest.LegendaryCardSpread,
            Gold = More(lowest.Gold),
            Crowns = More(lowest.Crowns),
            PEP = More(lowest.PEP),
        };

        // Each title adds a quarter, rounded down: 10 becomes 12 at title 1 and 15 at title 2.
        int More(int amount) => amount * (4 + title) / 4;
    }

    /// <summary>
    /// The client keeps seasons by placement, so the hash has to change when a season moves from one placement to another.
    /// </summary>
    static string HashOf(int id, SeasonPlacement placement) =>
        $"{id}-{placement}-{TourBook.Instance.Tours[id % TourBook.Instance.Tours.Count].Name}";

    static DateTime FirstDay(int id) => FirstMonday.AddDays(7 * id);
    /// <summary>
    /// The offset moves the server's time to the clock of the seasons, so weeks change at midnight
    /// on that clock.
    /// </summary>
    static DateTime SeasonClock(long now) => BackendManager.ServerTimestampToDateTime(now) + SeasonDataComponent.ClockOffset;
}
