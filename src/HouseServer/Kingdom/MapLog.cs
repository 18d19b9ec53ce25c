using System.Text.Json;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// What has happened around the player's hold. The client forgets it when it starts anew, so it gets the last events again when the player
/// comes onto the map.
/// </summary>
static class MapLog
{
    const int Kept = 100;
    const int ToldAgain = 20;

    public static void Write(Visit visit, KingdomEventType kind, long at, KingdomEventTicker ticker)
    {
        visit.Database.Execute(
            "INSERT INTO map_event(player, at, kind, data) VALUES(?1, ?2, ?3, ?4)",
            visit.Player.Id, at, $"{kind}", ModelJson.Write(ticker));
        visit.Database.Execute(
            "DELETE FROM map_event WHERE player = ?1 AND id <= (SELECT max(id) FROM map_event WHERE player = ?1) - ?2",
            visit.Player.Id, Kept);
        if (visit.Notes.HasSeenMap) Tell(visit, $"{kind}", at, ticker);
    }

    public static void TellAgain(Visit visit)
    {
        if (visit.Notes.HasSeenMap) return;
        MapNews.GoOn(visit);
        visit.Notes.HasSeenMap = true;
        var events = visit.Database.Rows(
            "SELECT kind, at, data FROM map_event WHERE player = ?1 ORDER BY at DESC, id DESC LIMIT ?2",
            row => (Kind: row.GetString(0), At: row.GetInt64(1), Data: JsonElement.Parse(row.GetString(2))),
            visit.Player.Id, ToldAgain);
        foreach (var (kind, at, data) in events.AsEnumerable().Reverse()) Tell(visit, kind, at, data);
    }

    static void Tell(Visit visit, string kind, long at, object data) =>
        visit.Push("KingdomMapTicker", new { data, createdTs = at, eventType = kind });
}
