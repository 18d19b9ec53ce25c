/*
 * Builds the season data for the client from the calendar's ids and the designers' SeasonBook.
 * LightData lists the seasons near the present, and Find gives the full record of one of them;
 * both take ids and placements from SeasonCalendar.Known, so their hashes agree. The book holds
 * prizes for the lowest grade only, and PrizeAt raises them for a title or league. SeasonPrizes
 * gets its amounts through the same PrizeAt, so a vault pays what the client was shown.
 */
using System.Globalization;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Seasons as the client gets them, with the prizes of every title or league.</summary>
static class SeasonRecords
{
    /// <summary>
    /// A kind gives three entries while one of its seasons takes place and two otherwise, because
    /// Known leaves out the current one between seasons.
    /// </summary>
    public static IEnumerable<SeasonLightData> LightData(long now) =>
        from kind in SeasonCalendar.Kinds
        from season in SeasonCalendar.Known(kind, now)
        select new SeasonLightData
        {
            EventType = kind,
            Placement = season.Placement,
            SeasonId = season.Id,
            Hash = HashOf(season.Id, season.Placement),
        };

    /// <summary>Null for a season that is long over or far in the future.</summary>
    public static Season? Find(int id, long now)
    {
        // Searching the known seasons first means that a negative id ends as null here and never
        // reaches KindOf, which would throw. The tuple is a value type, so a miss gives its
        // default instead of null, and the test for Unknown catches that.
        var known = SeasonCalendar.Kinds.SelectMany(kind => SeasonCalendar.Known(kind, now)).FirstOrDefault(season => season.Id == id);
        if (known.Placement == SeasonPlacement.Unknown) return null;
        var (kind, competition) = (SeasonCalendar.KindOf(id), CompetitionOf(id));
        var isTour = kind == EventType.Tour;
        var avatar = AvatarOf(id);
        return new()
        {
            SeasonId = id,
            EventType = kind,
            SeasonPlacement = known.Placement,
            Hash = HashOf(id, known.Placement),
            Name = competition.Name,
            Description = competition.Description,
            SeasonStart = Written(SeasonCalendar.FirstDay(id)),
            SeasonEnd = Written(SeasonCalendar.LastDay(id)),
            InfoTextureName = competition.Picture,
            InfoAvatarIds = avatar is null ? [] : [avatar.Value],
            AvatarGrantBracketLimit = avatar is null ? 0 : 1,
            PrizeData = PrizesOf(id, isForGuilds: false),
            GuildPrizeData = isTour ? null : PrizesOf(id, isForGuilds: true),
        };

        // The invariant culture keeps the machine's locale from changing the calendar or digits.
        // The end is the last day of play, not the day after it.
        static string Written(DateTime day) => day.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }

    /// <summary>The avatar for the best player, or null.</summary>
    public static int? AvatarOf(int id) => Tables.Avatars.Find(CompetitionOf(id).Avatar)?.Id;

    /// <summary>Null for ranks that win nothing.</summary>
    public static RankGroupRewardConfig? PrizeFor(int id, bool isForGuilds, int rank, int grade) =>
        RanksOf(id, isForGuilds).Find(prize => rank <= prize.HighRank) is { } prize ? PrizeAt(id, prize, grade) : null;

    /// <summary>Tours pay by the player's title, the others by his league.</summary>
    static List<RankGroupRewardConfig> PrizesOf(int id, bool isForGuilds)
    {
        var grades = SeasonCalendar.KindOf(id) == EventType.Tour ? Tables.Titles.Count : Tables.Leagues.Count;
        // The ranks of grade 0 come first, then those of grade 1, and so on: 3 grades with 5 rank
        // groups give 15 entries.
        return [.. from grade in Enumerable.Range(0, grades) from prize in RanksOf(id, isForGuilds) select PrizeAt(id, prize, grade)];
    }

    /// <summary>Gatekeepers are fought by guilds, so their prizes are the same in both lists.</summary>
    static List<RankGroupRewardConfig> RanksOf(int id, bool isForGuilds)
    {
        var kind = SeasonCalendar.KindOf(id);
        // A kind without a list wins nothing. PrizeFor takes the first group whose HighRank
        // reaches the rank, so Ranks must be in ascending order of HighRank.
        return SeasonBook.Instance.Prizes
            .Find(list => list.Kind == kind && (list.IsForGuilds == isForGuilds || kind is EventType.GateKeeper1 or EventType.GateKeeper2))
            ?.Ranks ?? [];
    }

    /// <summary>
    /// Makes a new object because the book's entry is shared by all grades and requests and must
    /// keep its lowest amounts. Counts and currencies grow with the grade, while the spreads stay
    /// as they are.
    /// </summary>
    static RankGroupRewardConfig PrizeAt(int id, RankGroupRewardConfig lowest, int grade)
    {
        var kind = SeasonCalendar.KindOf(id);
        return new()
        {
            Title = kind == EventType.Tour ? grade : 0,
            League = kind == EventType.Tour ? 0 : grade,
            LowRank = lowest.LowRank,
            HighRank = lowest.HighRank,
            WithinGuildLowRank = 1,
            WithinGuildHighRank = GuildUtilities.MaxGuildMemberCount,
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
            Stone = More(lowest.Stone),
            PEP = More(lowest.PEP),
            UniqueCards = [.. lowest.UniqueCards.Select(card => new Card { CardId = SpecialCard(id), Count = More(card.Count) })],
        };

        // Each grade adds a quarter of the lowest amount, rounded down after multiplying: 10
        // becomes 12 at grade 1 (50 / 4) and 20 at grade 4. A single card stays single until grade
        // 4.
        int More(int amount) => amount * (4 + grade) / 4;
    }

    /// <summary>The card that only this season's gatekeeper gives.</summary>
    static int SpecialCard(int id)
    {
        // PrizeAt calls this once for each entry in UniqueCards, so prizes without such cards
        // never look up a gatekeeper. The card id in the book is ignored; just its count matters.
        var cards = Tuning.GateKeepers.Of(SeasonCalendar.KindOf(id)).CardRotation;
        return cards[SeasonCalendar.TurnOf(id) % cards.Length];
    }

    static Competition CompetitionOf(int id)
    {
        var kind = SeasonCalendar.KindOf(id);
        var competitions = SeasonBook.Instance.Competitions.FindAll(competition => competition.Kind == kind);
        // TurnOf counts seasons, not weeks. A kind held in odd weeks would otherwise always get
        // the second of two competitions; weeks 5 and 7 are turns 2 and 3, which pick the first
        // and then the second. Each kind needs at least one competition, since a remainder by zero
        // throws.
        return competitions[SeasonCalendar.TurnOf(id) % competitions.Count];
    }

    /// <summary>
    /// The client keeps seasons by placement, so the hash has to change when a season moves from one placement to another.
    /// </summary>
    static string HashOf(int id, SeasonPlacement placement) => $"{id}-{placement}-{CompetitionOf(id).Name}";
}
