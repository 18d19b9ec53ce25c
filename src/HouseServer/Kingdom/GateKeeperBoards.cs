/*
 * Builds the leaderboards for both gatekeepers from the damage that GateKeepers computes. Guilds
 * makes the ranked list of all guilds anew on each call, and both Answer and RankOf read from it,
 * so a rank on the guild's wall follows the same order as the board. The handlers leave the answer
 * empty for a season that IsKnown turns down.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Who has hurt a gatekeeper most.</summary>
static class GateKeeperBoards
{
    const int Around = 10;
    /// <summary>
    /// The name of the answer's field carries this number too.
    /// </summary>
    const int Top = 200;

    /// <summary>
    /// One handler serves both giants, because the season id alone tells which one is meant.
    /// </summary>
    [Answers("GetGateKeeperPlayerRecord")]
    [Answers("GetGateKeeper2PlayerRecord")]
    public static void PlayerRecord(Visit visit, Fields request)
    {
        var season = request.Number("seasonId");
        if (!IsKnown(season, visit.Now)) return;
        var score = GateKeepers.ScoreOf(visit, season);
        // Only a member of a guild has a guild file to look up; for others the damage is 0.
        visit.Answer["guildDamageDone"] =
            visit.Profile.Guild?.Hash is null ? 0 : GateKeepers.DamageOf(visit, AllGuilds.Own(visit), season);
        visit.Answer["seasonInfo"] = new
        {
            score.DamageDone,
            dailyRaidCounters = score.Raids.Select(day => new { date = day.Key, count = day.Value }),
        };
    }

    [Answers("GetGateKeeperLeaderboardEntries")]
    public static void First(Visit visit, Fields request) => Answer(visit, request.Number("seasonId"), "gateKeeper");

    [Answers("GetGateKeeper2LeaderboardEntries")]
    public static void Second(Visit visit, Fields request) => Answer(visit, request.Number("seasonId"), "gateKeeper2");

    /// <summary>The place of a guild among all guilds.</summary>
    public static int RankOf(Visit visit, StoredGuild guild, int season) =>
        Guilds(visit, season).FindIndex(entry => entry.Hash == guild.Guild.Hash) + 1;

    /// <summary>
    /// The boss is the prefix of the field names, such as gateKeeper2Top200Guild. Players without a
    /// guild get the top list only.
    /// </summary>
    static void Answer(Visit visit, int season, string boss)
    {
        if (!IsKnown(season, visit.Now)) return;
        var guilds = Guilds(visit, season);
        visit.Answer[$"{boss}Top200Guild"] = guilds.Take(Top);
        if (visit.Profile.Guild?.Hash is not { } own) return;
        var place = guilds.FindIndex(entry => entry.Hash == own);
        // A guild at index 50 sees 40 to 60. Near the top the number to skip is negative, which
        // skips nothing, so index 3 sees 0 to 20, still 21 entries.
        visit.Answer[$"{boss}ThisPlayerGuildNeighbors"] = guilds.Skip(place - Around).Take(2 * Around + 1);
        var guild = AllGuilds.Own(visit);
        // Members' damage isn't capped here, while the guild's total stops at the giant's full
        // health, so the entries may add up to more than the total. Equal damage is ordered by id
        // to keep ranks steady.
        visit.Answer[$"{boss}ThisPlayerWithinGuildAll"] = guild.Guild.MemberRanks.Keys
            .Select(member => (Id: member, Damage: GateKeepers.DamageOf(visit, guild, member, season, visit.Now)))
            .OrderByDescending(member => member.Damage).ThenBy(member => member.Id, StringComparer.Ordinal)
            .Select((member, place) => new BossLeaderboardEntryPlayer
            {
                PlayerId = member.Id,
                PlayerName = AllGuilds.NameOf(visit, member.Id),
                Avatar = member.Id == visit.Profile.PlayerId ? visit.Profile.Avatar
                    : visit.Rivals.Named(member.Id, visit.Now) is { } rival ? visit.Rivals.AvatarOf(rival) : "",
                DamageDone = member.Damage,
                MapId = JoinKingdomMap.MapId,
                Rank = place + 1,
            });
    }

    static List<BossLeaderboardEntryGuild> Guilds(Visit visit, int season)
    {
        var entries = AllGuilds.All(visit)
            .Select(file => new BossLeaderboardEntryGuild
            {
                Hash = file.Guild.Hash,
                GuildName = file.Guild.Name,
                Banner = file.Guild.Banner,
                DamageDone = GateKeepers.DamageOf(visit, file, season),
                MapId = JoinKingdomMap.MapId,
            })
            .OrderByDescending(guild => guild.DamageDone).ThenBy(guild => guild.Hash, StringComparer.Ordinal).ToList();
        // Ranks start at 1 and are not shared: with equal damage the hash decides.
        for (var place = 0; place < entries.Count; place++) entries[place].Rank = place + 1;
        return entries;
    }

    /// <summary>The client asks for season 0 when it knows none.</summary>
    static bool IsKnown(int season, long now) =>
        season > 0
        && SeasonCalendar.KindOf(season) is (EventType.GateKeeper1 or EventType.GateKeeper2) and var kind
        && season <= SeasonCalendar.Known(kind, now).Last().Id;
}
