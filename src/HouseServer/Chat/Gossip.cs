/*
 * Gathers the facts that a Conversation can pick its topics from: recent battles, running seasons,
 * the time of day and week, the map around the player and the wall of a guild. Of collects what
 * concerns the player himself; OfMap and OfGuild start from it and add what is seen in their
 * place. A fact carries a key, by which the conversation knows what has been told, and a span of
 * time that must contain the moment of the talk.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What has really happened lately, for those who talk about it.</summary>
static class Gossip
{
    const long Hour = 3_600_000, Day = 24 * Hour;
    const int RecentBattles = 5, LargeGift = 40, Sight = 12;

    /// <summary>
    /// Hours of the player's own day; the last one is excluded.
    /// </summary>
    static readonly (string Topic, int From, int Until)[] TimesOfDay = [("morning", 6, 9), ("evening", 18, 22), ("night", 0, 4)];

    /// <summary>News of the last day until now.</summary>
    public static List<Fact> Of(Visit visit)
    {
        List<Fact> news = [.. Battles(visit), .. Seasons(visit)];
        // Talks can be dated back by up to a day, so yesterday's hours are needed too. On a
        // Tuesday at 15:00 this goes through Monday and Tuesday.
        for (var midnight = Midnight(visit, visit.Now - Day); midnight <= visit.Now; midnight += Day)
        {
            var date = visit.LocalDay(midnight);
            foreach (var (topic, from, until) in TimesOfDay)
                news.Add(new(topic, $"{topic} {date}", midnight + from * Hour, midnight + until * Hour));
            if (date.DayOfWeek == DayOfWeek.Monday) news.Add(new("monday", $"monday {date}", midnight + 7 * Hour, midnight + 20 * Hour));
            if (date.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday)
                news.Add(new("weekend", $"weekend {date}", midnight + 9 * Hour, midnight + 18 * Hour));
        }
        return news;
    }

    /// <summary>What one sees from a hold on the kingdom map.</summary>
    public static List<Fact> OfMap(Visit visit)
    {
        var (news, today) = (Of(visit), visit.LocalDay(visit.Now));
        if (visit.Profile.KingdomMap is not { FortressInfo: { } home } map) return news;
        // A fact ends before its Until, so the 1 added to now keeps it true for a talk at this
        // very moment.
        if (map.RaidParties?.Count > 0)
            news.Add(new("party", $"party {today}", visit.Now - Hour / 4, visit.Now + 1, ("name", visit.Profile.PlayerName ?? "")));
        // With nobody in sight, DefaultIfEmpty leaves one blank rival, and his level of 0 skips
        // the fact below.
        var tallest = visit.Map.Neighbours.All(visit).Where(neighbour => HexGrid.Distance(neighbour.Hex, home.Position) < Sight)
            .Select(neighbour => neighbour.Rival).DefaultIfEmpty().MaxBy(rival => rival.Level);
        if (tallest.Level > 0)
        {
            // The key has no date, so the same rival is not brought up anew with each day, but
            // another who overtakes him is.
            news.Add(new(
                "tallest", $"tallest {tallest.Id}", visit.Now - Day, visit.Now + 1,
                ("other", Conversation.FirstNameOf(visit, tallest)), ("level", $"{tallest.Level}")));
        }
        return news;
    }

    /// <summary>What the members of a guild know at that time, such as who has given something to their vault.</summary>
    public static List<Fact> OfGuild(Visit visit, StoredGuild file, long at)
    {
        // A player who isn't in this guild is no subject for its members, so his own news is left
        // out.
        var news = file.Guild.MemberRanks.ContainsKey(visit.Profile.PlayerId!) ? Of(visit) : [];
        if (WeeklyGuildVault.Missing(visit, file.Guild, at) is var (tier, points))
            news.Add(new("chest", $"chest {visit.LocalDay(at)}", at, at + Hour, ("tier", $"{tier}"), ("points", $"{points}")));
        foreach (var text in GuildWall.Since(visit.Database, file.Guild.Hash!, at - Day / 2, at))
        {
            var told = GuildWallMessage.ParseGuildMessage(text);
            if (told?.CustomData is GuildWallMessageGuildVaultDonationMade gift && gift.PointsDonated >= LargeGift)
                Add("gift", gift.PlayerName, ("points", $"{gift.PointsDonated}"));
            else if (told?.CustomData is GuildWallMessagePlayerJoined newcomer) Add("newcomer", newcomer.PlayerName);

            // The time in the key keeps two gifts by the same member apart.
            void Add(string topic, string? name, params ReadOnlySpan<(string, string)> more) => news.Add(new(
                topic, $"{topic} {name} {told.CreatedTs}", told.CreatedTs, at + Hour, [("name", (name ?? "").Split(' ')[0]), .. more]));
        }
        return news;
    }

    static IEnumerable<Fact> Battles(Visit visit)
    {
        var (book, own) = (new StoredBattles(visit.Database), visit.Profile.PlayerName ?? "");
        foreach (var isDefence in (bool[])[false, true])
        {
            foreach (var battle in book.Summaries(visit.Player.Id, RecentBattles, isDefence))
            {
                var other = isDefence ? battle.Attacker : battle.Defender;
                // Battles against anybody whose id doesn't begin with "n-", or who has no name,
                // are passed over.
                if (other?.PlayerId?.StartsWith("n-", StringComparison.Ordinal) != true || other.PlayerName is not { } name) continue;
                if (battle.Victor == BattleSummary.Tie) continue;
                var isWon = battle.Victor == visit.Profile.PlayerId;
                var topic = isDefence ? isWon ? "held" : "fell" : isWon ? "raid-won" : "raid-lost";
                // The stars are the attacker's, also where the player has defended.
                yield return new(
                    topic, $"battle {battle.Id}", battle.CompletedTs, battle.CompletedTs + Day,
                    ("name", own), ("other", name.Split(' ')[0]), ("stars", Count(battle.AttackerStars, "star")));
            }
        }
    }

    static IEnumerable<Fact> Seasons(Visit visit)
    {
        foreach (var (kind, topic) in ((EventType, string)[])[
            (EventType.GateKeeper1, "gate"), (EventType.GateKeeper2, "ninepin"), (EventType.KingdomGames, "games")])
        {
            // The day in the key lets a season that goes on be news again tomorrow.
            if (SeasonCalendar.Current(kind, visit.Now) is { } season)
                yield return new(topic, $"{topic} {visit.LocalDay(visit.Now)}", visit.Now - Hour, SeasonCalendar.EndOf(season));
        }
        if (TourGroup.Entries(visit).FirstOrDefault() is not { PlayerName: { } leader } || visit.Notes.Tour is not { } tour) yield break;
        var end = SeasonCalendar.EndOf(tour.Season);
        // A day that has begun counts in full: 2 days and 5 hours left give "three days", the last
        // 5 hours "a day".
        yield return new(
            "tour", $"tour {visit.LocalDay(visit.Now)}", visit.Now - Hour, end,
            ("name", leader.Split(' ')[0]), ("days", Count((int)((end - visit.Now) / Day) + 1, "day")));
    }

    /// <summary>
    /// Local midnight lies earlier in server time by the offset: at +2 it is 22:00 of the day
    /// before.
    /// </summary>
    static long Midnight(Visit visit, long at) =>
        BackendManager.ToServerTimestamp(visit.LocalDay(at).ToDateTime(TimeOnly.MinValue).AddHours(-visit.Profile.UtcOffset));

    /// <summary>
    /// Words are used from 1 to 3, so 0 gives "0 stars".
    /// </summary>
    static string Count(int number, string thing) => number switch
    {
        1 => $"a {thing}",
        2 => $"two {thing}s",
        3 => $"three {thing}s",
        _ => $"{number} {thing}s",
    };
}
