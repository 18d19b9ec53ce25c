/*
 * Answers requests for the player's record in the games and for the boards of players and guilds.
 * Players and Guilds collect one entry for each participant, and Ranked sorts them and gives out
 * the ranks on which Near and the callers rely. The player's points come from his kept record,
 * while those of the rivals are computed from chance, level and the share of the season that has
 * gone. KingdomGames and MapNews use the same lists to find ranks and leaders.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The boards of the games: the players who live on the map, and all guilds.</summary>
static class KingdomGamesBoards
{
    const int Around = 20;
    const int Top = 200;
    const int LeastPointsALevel = 40;
    const int MostPointsALevel = 160;

    [Answers("GetKingdomGamesPlayerRecord")]
    public static void PlayerRecord(Visit visit, Fields request)
    {
        // Without a season in the request, the latest one is shown. If he has no record for it,
        // the answer simply lacks seasonInfo.
        var season = request.Has("seasonId") ? request.Number("seasonId") : Shown(visit);
        if (visit.Score<KingdomGamesPlayerRecord>(season) is { } record) visit.Answer["seasonInfo"] = record;
    }

    /// <summary>The list that the client wants is the one whose flag is set.</summary>
    [Answers("GetKingdomGamesLeaderbaordEntries")]
    public static void Entries(Visit visit, Fields request)
    {
        var season = Shown(visit);
        // The flags for players are looked at first and win over those for guilds. A request with
        // no flag set ends in the guild branch and gets the guilds near his own.
        if (Wants("thisPlayerIndividual") || Wants("top200Individual"))
        {
            var players = Players(visit, season);
            var own = players.Find(entry => entry.PlayerId == visit.Profile.PlayerId);
            if (own is not null) visit.Answer["kingdomGamesThisPlayerEntry"] = own;
            if (Wants("top200Individual")) visit.Answer["kingdomGamesTop200Individual"] = players.Take(Top);
            else visit.Answer["kingdomGamesThisPlayerNeighbors"] = Near(players, own);
        }
        else
        {
            var guilds = Guilds(visit, season);
            // Without a guild the hash is null, no own entry is sent, and Near starts from the
            // top.
            var own = guilds.Find(entry => entry.Hash == visit.Profile.Guild?.Hash);
            if (own is not null) visit.Answer["kingdomGamesThisPlayerGuild"] = own;
            if (Wants("top200Guild")) visit.Answer["kingdomGamesTop200Guild"] = guilds.Take(Top);
            else visit.Answer["kingdomGamesThisPlayerGuildNeighbors"] = Near(guilds, own);
        }

        // A flag that is missing counts as not set.
        bool Wants(string flag) => request.Has(flag) && request.Flag(flag);
    }

    /// <summary>The player is among them as soon as he has won a point.</summary>
    public static List<KingdomMapLeaderboardEntry> Players(Visit visit, int season)
    {
        // ConvertAll makes a new list, so adding the player below doesn't touch the list of
        // neighbours.
        var entries = visit.Map.Neighbours.All(visit).ConvertAll(neighbour => new KingdomMapLeaderboardEntry
        {
            PlayerId = neighbour.Id,
            PlayerName = visit.Rivals.NameOf(neighbour.Rival),
            Avatar = visit.Rivals.AvatarOf(neighbour.Rival),
            Guild = neighbour.Guild?.Hash,
            GuildName = neighbour.Guild?.Name,
            VictoryPoints = PointsOf(visit, neighbour.Rival, season),
        });
        if (visit.Score<KingdomGamesPlayerRecord>(season) is { } own)
        {
            entries.Add(new()
            {
                PlayerId = visit.Profile.PlayerId,
                PlayerName = visit.Profile.PlayerName,
                Avatar = visit.Profile.Avatar,
                Guild = visit.Profile.Guild?.Hash,
                GuildName = visit.Profile.Guild?.Name,
                VictoryPoints = KingdomGames.PointsOf(own),
            });
        }
        return Ranked(entries);
    }

    /// <summary>A guild has the points of all its members.</summary>
    public static List<KingdomMapLeaderboardEntry> Guilds(Visit visit, int season)
    {
        // His own points are read once, outside the loop, since his guild's sum needs the record
        // and not a computed score.
        var own = visit.Score<KingdomGamesPlayerRecord>(season) is { } record ? KingdomGames.PointsOf(record) : 0;
        // A member who is neither the player nor a known rival adds 0 to the sum.
        return Ranked([.. AllGuilds.All(visit).Select(file => new KingdomMapLeaderboardEntry
        {
            Hash = file.Guild.Hash,
            GuildName = file.Guild.Name,
            GuildBanner = file.Guild.Banner,
            VictoryPoints = file.Guild.MemberRanks.Keys.Sum(member =>
                member == visit.Profile.PlayerId ? own
                : visit.Rivals.Named(member, visit.Now) is { } rival ? PointsOf(visit, rival, season) : 0),
        })]);
    }

    /// <summary>
    /// Latest and not Current, which KingdomGames uses to decide whether raids count; the boards
    /// don't depend on games running now.
    /// </summary>
    static int Shown(Visit visit) => SeasonCalendar.Latest(EventType.KingdomGames, visit.Now);

    static int PointsOf(Visit visit, Rival rival, int season)
    {
        // The draws are keyed by rival and season. The order of the two calls on the dice matters:
        // swapping them would change the scores.
        var dice = visit.Chance.For("games", rival.Number, season);
        var final = dice.Between(LeastPointsALevel, MostPointsALevel) * rival.Level;
        // The final score is scaled by the share gone, raised to a power from 0.7 up to 1.4. A
        // rival of level 10 who drew 100 ends at 1000; halfway, a power of 1 gives him 500, a
        // smaller one more and a larger one less. So rivals overtake each other during the season.
        return (int)(final * Math.Pow(SeasonCalendar.ShareGone(season, visit.Now), 0.7 + 0.7 * dice.Share()));
    }

    static List<KingdomMapLeaderboardEntry> Ranked(List<KingdomMapLeaderboardEntry> entries)
    {
        // Equal points are ordered by id, or by hash for guilds, which have no player id. This
        // keeps ranks steady between calls; equal scores still get different ranks.
        var ranked = entries.OrderByDescending(entry => entry.VictoryPoints)
            .ThenBy(entry => entry.PlayerId ?? entry.Hash, StringComparer.Ordinal).ToList();
        for (var place = 0; place < ranked.Count; place++) (ranked[place].Rank, ranked[place].MapId) = (place + 1, JoinKingdomMap.MapId);
        return ranked;
    }

    /// <summary>
    /// Rank 50 skips 29 and takes 41, which gives ranks 30 to 70. For rank 5 the number to skip is
    /// negative, so nothing is skipped and the first 41 are returned, as they are without an own
    /// entry.
    /// </summary>
    static IEnumerable<KingdomMapLeaderboardEntry> Near(List<KingdomMapLeaderboardEntry> all, KingdomMapLeaderboardEntry? own) =>
        all.Skip((own?.Rank ?? 1) - 1 - Around).Take(2 * Around + 1);
}
