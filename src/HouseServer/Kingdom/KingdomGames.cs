/*
 * Counts the player's raids and defences in the season of the games. A raid is first turned into
 * VictoryPoints, then CountRaid adds them to the season's record, keeps it, and reports a changed
 * rank through MapLog. Ranks come from the boards in KingdomGamesBoards, which in turn use
 * PointsOf here to value the player's record. Without a season, or before the games are unlocked
 * for him, nothing is counted.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What a raid on the map is worth in the games.</summary>
sealed record VictoryPoints(int Stars, int Gold, int Crystals, int Travel)
{
    const int AStar = 10;
    const int GoldAPoint = 50;
    const int CrystalsAPoint = 10;
    const int HexesAPoint = 4;

    /// <summary>
    /// Whole-number division drops the remainder of each kind on its own. 2 stars, 120 gold, 35
    /// crystals and 9 hexes give 20 + 2 + 3 + 2 = 27 points.
    /// </summary>
    public static VictoryPoints For(int stars, int gold, int crystals, int hexes) =>
        new(stars * AStar, gold / GoldAPoint, crystals / CrystalsAPoint, hexes / HexesAPoint);

    public int Sum => Stars + Gold + Crystals + Travel;
}

/// <summary>Every second week all raids on the map count for the players and for their guilds.</summary>
static class KingdomGames
{
    const int ADefence = 5;

    /// <summary>The season in which the player takes part, or null.</summary>
    public static int? Running(Visit visit) =>
        visit.Profile.WorldGamesUnlocked ? SeasonCalendar.Current(EventType.KingdomGames, visit.Now) : null;

    /// <summary>Returns the points, or 0 while there are no games.</summary>
    public static int CountRaid(Visit visit, VictoryPoints points)
    {
        if (Running(visit) is not { } season) return 0;
        // The old rank has to be read before the points are added. It is null if he isn't on the
        // board yet, so his first entry counts as a change.
        var (record, before) = (RecordOf(visit, season), RankOf(visit, season));
        record.StarPoints += points.Stars;
        record.GoldPoints += points.Gold;
        record.CrystalPoints += points.Crystals;
        record.TravelPoints += points.Travel;
        record.Assaults++;
        // Must come before the second RankOf, because the board reads the kept score.
        visit.KeepScore(season, record);
        if (RankOf(visit, season) is { } rank && rank != before)
            MapLog.Write(visit, KingdomEventType.self_KingdomGamesRankIncrease, visit.Now, new() { NewRank = rank });
        return points.Sum;
    }

    public static void CountDefence(Visit visit, long at)
    {
        // Asks for the season at the time of the raid, not of the visit, so a defence that is
        // worked out later still counts where it belongs.
        if (!visit.Profile.WorldGamesUnlocked || SeasonCalendar.Current(EventType.KingdomGames, at) is not { } season) return;
        var record = RecordOf(visit, season);
        record.Defenses++;
        visit.KeepScore(season, record);
    }

    /// <summary>
    /// Defences are kept as a number and valued only here: 30, 4, 2 and 1 points with 3 defences
    /// make 37 + 15 = 52.
    /// </summary>
    public static int PointsOf(KingdomGamesPlayerRecord record) =>
        record.StarPoints + record.GoldPoints + record.CrystalPoints + record.TravelPoints + record.Defenses * ADefence;

    /// <summary>
    /// Builds and sorts the whole player board for one rank; null if he has no record for the
    /// season.
    /// </summary>
    static int? RankOf(Visit visit, int season) =>
        KingdomGamesBoards.Players(visit, season).Find(entry => entry.PlayerId == visit.Profile.PlayerId)?.Rank;

    /// <summary>
    /// A new record isn't stored by this; the caller has to pass it to KeepScore.
    /// </summary>
    static KingdomGamesPlayerRecord RecordOf(Visit visit, int season) =>
        visit.Score<KingdomGamesPlayerRecord>(season)
        ?? new() { PlayerId = visit.Profile.PlayerId, SeasonId = season, MapId = JoinKingdomMap.MapId };
}
