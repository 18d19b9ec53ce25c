/*
 * Keeps one JSON record for a player and season in the table season_score, through extension
 * methods on Visit. The event column is always derived from the season's id, so reading, writing
 * and deleting address the same row.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the player has achieved in the seasons of the kingdom map.</summary>
static class SeasonScores
{
    /// <summary>
    /// Null when the player has no record. T must fit the type that was given to KeepScore, as the
    /// row doesn't name it.
    /// </summary>
    public static T? Score<T>(this Visit visit, int season) where T : class =>
        visit.Database.Value<string>(
            "SELECT record FROM season_score WHERE player = ?1 AND event = ?2 AND season = ?3",
            visit.Player.Id, (int)SeasonCalendar.KindOf(season), season) is { } record
            ? ModelJson.Read<T>(record)
            : null;

    /// <summary>
    /// Replaces the whole record and merges nothing, so pass it complete.
    /// </summary>
    public static void KeepScore(this Visit visit, int season, object record) =>
        visit.Database.Execute(
            "INSERT OR REPLACE INTO season_score(player, event, season, record) VALUES(?1, ?2, ?3, ?4)",
            visit.Player.Id, (int)SeasonCalendar.KindOf(season), season, ModelJson.Write(record));

    /// <summary>The seasons of a kind in which the player has taken part, oldest first.</summary>
    public static List<int> SeasonsWithScore(this Visit visit, EventType kind) =>
        visit.Database.Rows(
            "SELECT season FROM season_score WHERE player = ?1 AND event = ?2 ORDER BY season",
            row => row.GetInt32(0),
            visit.Player.Id, (int)kind);

    /// <summary>
    /// Does nothing if there is no record.
    /// </summary>
    public static void ForgetScore(this Visit visit, int season) =>
        visit.Database.Execute(
            "DELETE FROM season_score WHERE player = ?1 AND event = ?2 AND season = ?3",
            visit.Player.Id, (int)SeasonCalendar.KindOf(season), season);
}
