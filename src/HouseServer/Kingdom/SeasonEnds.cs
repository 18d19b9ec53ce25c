/*
 * Pays out finished map seasons for one visitor. Settle walks the player's stored scores, first
 * those of the kingdom games and then those of both gatekeeper kinds, and hands each unpaid season
 * to Award with a rank read from its board. A flag in the stored score makes repeated calls
 * harmless. Ended chooses the seasons and also discards older scores as it goes.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Pays the prizes of the seasons on the map that are over.</summary>
static class SeasonEnds
{
    const int Remembered = 2;

    public static void Settle(Visit visit)
    {
        foreach (var season in Ended(visit, EventType.KingdomGames))
        {
            var record = visit.Score<KingdomGamesPlayerRecord>(season)!;
            if (record.VaultRewarded) continue;
            // The flag is stored before any prize is given, so a season that has been paid is
            // skipped on the next call.
            record.VaultRewarded = true;
            visit.KeepScore(season, record);
            Award(visit, season, KingdomGamesBoards.Players(visit, season).Find(entry => entry.PlayerId == visit.Profile.PlayerId)!.Rank);
            if (visit.Profile.Guild?.Hash is { } guild)
                Award(visit, season, KingdomGamesBoards.Guilds(visit, season).Find(entry => entry.Hash == guild)!.Rank, isForGuild: true);
        }
        foreach (var season in Ended(visit, EventType.GateKeeper1).Concat(Ended(visit, EventType.GateKeeper2)))
        {
            var score = visit.Score<GateKeeperScore>(season)!;
            if (score.Rewarded) continue;
            score.Rewarded = true;
            visit.KeepScore(season, score);
            // A score without damage, or a player without a guild, earns nothing, yet the season
            // still counts as settled.
            if (score.DamageDone > 0 && visit.Profile.Guild?.Hash is not null)
                Award(visit, season, GateKeeperBoards.RankOf(visit, AllGuilds.Own(visit), season));
        }
    }

    static void Award(Visit visit, int season, int rank, bool isForGuild = false)
    {
        // Ranks for which the season has no prize are passed over silently.
        if (SeasonRecords.PrizeFor(season, isForGuild, rank, visit.Profile.LeagueLevel) is not null)
            SeasonPrizes.Award(visit, season, rank, isForGuild: isForGuild);
    }

    /// <summary>The last ones stay, because their boards can still be seen.</summary>
    static IEnumerable<int> Ended(Visit visit, EventType kind)
    {
        var seasons = visit.SeasonsWithScore(kind);
        foreach (var old in seasons.SkipLast(Remembered)) visit.ForgetScore(old);
        return seasons.TakeLast(Remembered).Where(season => SeasonCalendar.IsOver(season, visit.Now)).ToList();
    }
}
