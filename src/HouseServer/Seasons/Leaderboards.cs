/*
 * Answers requests for seasons and leaderboards. Leaderboard sends the type either to World, for a
 * league or all players, or to Group, for the player's tour group; Guilds ranks the guilds by
 * itself. Each list is accompanied by the player's own entry if there is one, so that the client
 * can show his place even when the list was cut. Entries are made by the two EntryOf methods, and
 * World has them numbered by Ranked.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The leaderboards of the player's group, his league and all players, and that of guilds.</summary>
static class Leaderboards
{
    /// <summary>
    /// Limits the lists of guilds and of World; the group's list is sent whole.
    /// </summary>
    const int Shown = 100;

    /// <summary>Also names the current seasons, because others may have begun since the player signed in.</summary>
    [Answers("GetSeasonInfo", ProfileShape.Core)]
    public static void SeasonInfo(Visit visit, Fields request)
    {
        visit.Answer["seasonLightData"] = SeasonRecords.LightData(visit.Now);
        // Seasons that aren't found are null, and OfType drops them.
        visit.Answer["seasons"] = request.Objects("lightData")
            .Select(season => SeasonRecords.Find(season.Number("seasonId"), visit.Now)).OfType<Season>().ToList();
    }

    [Answers("GetLeaderboardEntries")]
    public static void Leaderboard(Visit visit, Fields request)
    {
        var type = (LeaderboardType)request.Number("leaderboardType");
        // A null league means no filter; types other than these two get the group.
        if (type is LeaderboardType.League or LeaderboardType.Top)
            World(visit, type == LeaderboardType.League ? visit.Profile.LeagueLevel : null);
        else Group(visit);
    }

    /// <summary>Guilds are ordered by the sum of their members' medals.</summary>
    [Answers("GetGuildLeaderboardEntries")]
    public static void Guilds(Visit visit, Fields request)
    {
        // The hash settles ties, so that guilds with equal medals keep their order from one
        // request to the next.
        var guilds = AllGuilds.All(visit)
            .Select(file => AllGuilds.Describe(visit, file, withMembers: false))
            .OrderByDescending(guild => guild.GuildMedals)
            .ThenBy(guild => guild.Hash, StringComparer.Ordinal);
        // All guilds are numbered before the list is cut, so a guild in place 140 still gets rank
        // 140 in its own entry.
        List<GuildLeaderboardEntry> entries =
        [
            .. guilds.Select((guild, place) => new GuildLeaderboardEntry
            {
                Hash = guild.Hash,
                GuildName = guild.Name,
                Banner = guild.Banner,
                Medals = guild.GuildMedals,
                MemberCount = guild.MemberCount,
                Rank = place + 1,
            }),
        ];
        visit.Answer["entries"] = entries.Take(Shown);
        if (entries.Find(guild => guild.Hash == visit.Profile.Guild?.Hash) is { } own) visit.Answer["thisGuildEntry"] = own;
    }

    /// <summary>
    /// Rank and title stay unset here; Ranked fills them in. A profile without stats counts as 0
    /// wins.
    /// </summary>
    public static LeaderboardEntry EntryOf(PlayerProfile profile) => new()
    {
        PlayerId = profile.PlayerId,
        PlayerName = profile.PlayerName,
        Avatar = profile.Avatar,
        LeagueLevel = profile.LeagueLevel,
        Medals = profile.Medals,
        AttackWins = profile.Stats?.RaidsWon ?? 0,
        DefenseWins = profile.Stats?.DefenseWon ?? 0,
        Guild = profile.Guild?.Hash,
        GuildName = profile.Guild?.Name,
        GuildBanner = profile.Guild?.Banner,
    };

    public static LeaderboardEntry EntryOf(Visit visit, Rival rival)
    {
        var (guild, deeds) = (AllGuilds.GuildOf(visit, rival), visit.Rivals.StatsOf(rival));
        return new()
        {
            PlayerId = rival.Id,
            PlayerName = visit.Rivals.NameOf(rival),
            Avatar = visit.Rivals.AvatarOf(rival),
            LeagueLevel = rival.LeagueLevel,
            Medals = rival.Medals,
            AttackWins = deeds.RaidsWon ?? 0,
            DefenseWins = deeds.DefenseWon ?? 0,
            Guild = guild?.Hash,
            GuildName = guild?.Name,
            GuildBanner = guild?.Banner,
        };
    }

    /// <summary>
    /// Numbers the entries from 1 and changes the objects passed in, which World relies on. Equal
    /// medals don't share a rank: with 50, 70 and 70, the two with 70 get 1 and 2 by the order of
    /// their ids, and 50 gets 3.
    /// </summary>
    public static List<LeaderboardEntry> Ranked(IEnumerable<LeaderboardEntry> entries, int? title)
    {
        var ranked = entries.OrderByDescending(entry => entry.Medals).ThenBy(entry => entry.PlayerId, StringComparer.Ordinal).ToList();
        for (var i = 0; i < ranked.Count; i++) (ranked[i].Rank, ranked[i].Title) = (i + 1, title);
        return ranked;
    }

    static void Group(Visit visit)
    {
        var entries = TourGroup.Entries(visit);
        visit.Answer["entries"] = entries;
        if (entries.Find(entry => entry.PlayerId == visit.Profile.PlayerId) is { } own) visit.Answer["thisPlayerEntry"] = own;
    }

    /// <summary>The best players of a league or of all, and the player himself.</summary>
    static void World(Visit visit, int? league)
    {
        // FindAll keeps the order of ByMedals, and the cut to the first hundred below needs the
        // best to come first.
        var others = visit.Rivals.ByMedals(visit.Now).FindAll(rival => league is null || rival.LeagueLevel == league);
        var own = EntryOf(visit.Profile);
        // The player is ranked among the hundred best others, and the 101 entries are then cut to
        // 100. Ranked works at once, so own.Rank is set when this line is done.
        visit.Answer["entries"] = Ranked(others.Take(Shown).Select(rival => EntryOf(visit, rival)).Append(own), null).Take(Shown);
        visit.Answer["totalEntriesCount"] = others.Count + 1;
        // Rank 101 only says that he is behind those hundred. His place is then counted among all
        // others: if 250 have more medals, he gets 251, and those with as many as he has don't
        // count.
        if (own.Rank > Shown) own.Rank = others.Count(rival => rival.Medals > own.Medals) + 1;
        visit.Answer["thisPlayerEntry"] = own;
    }
}
