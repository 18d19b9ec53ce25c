/*
 * Works out what others have done since the last look and writes it to the map log. GoOn is the
 * way in: it does nothing within the same hour, moves the mark MapNewsUntil forward, and then
 * tells of neighbours. Leaders and friends follow only when the player's local day has changed.
 * The marks and the last known leaders are kept in the visit's notes, and a raid on a friend also
 * changes the stored state of his place.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// What others do on the map, as far as it concerns the player or everybody. It is looked for once an hour, when neighbours change, and
/// only for somebody who has been on the map since he signed in.
/// </summary>
static class MapNews
{
    const long Hour = 3_600_000;
    const long LongestMemory = 7 * 24 * Hour;

    /// <summary>Nobody lives between two holds that are so near, and their lands touch when both have grown.</summary>
    const int NextDoor = 9;

    /// <summary>
    /// The start of the hour after the last look: a mark of 7,300,000 lies in hour 2, so the next
    /// look is due at 10,800,000. Until he has seen the map, nothing is due.
    /// </summary>
    public static long NextDue(Notes notes) => notes.HasSeenMap ? (notes.MapNewsUntil / Hour + 1) * Hour : long.MaxValue;

    public static void GoOn(Visit visit)
    {
        var (notes, from) = (visit.Notes, visit.Notes.MapNewsUntil);
        // Hours are compared by number, not by time passed, so a look at 9:59 can be followed by
        // one at 10:00.
        if (from / Hour == visit.Now / Hour) return;
        // Moved before the returns below, so that the time is used up even when there is nothing
        // to tell.
        notes.MapNewsUntil = visit.Now;
        // A mark of 0 means that no look has been made yet, so this one just sets the mark and
        // tells no old news.
        if (from == 0 || visit.Profile.KingdomMap?.FortressInfo is not { } hold) return;
        // The latest of three times: the last look, the founding of his hold, and a week ago. A
        // player who was away for a month hears of the last 7 days.
        TellOfNeighbours(visit, hold, Math.Max(Math.Max(from, hold.PlacementDate), visit.Now - LongestMemory));
        // enough of these for a day
        if (visit.LocalDay(from) == visit.LocalDay(visit.Now)) return;
        TellOfLeaders(visit);
        TellOfFriends(visit);
    }

    /// <summary>Somebody has moved in next door, or has built something there.</summary>
    static void TellOfNeighbours(Visit visit, FortressInfo hold, long from)
    {
        var map = visit.Map.Neighbours;
        foreach (var neighbour in map.All(visit).Where(one => HexGrid.Distance(one.Hex, hold.Position) <= NextDoor))
        {
            var told = new KingdomEventTicker { PlayerId = neighbour.Id, PlayerName = visit.Rivals.NameOf(neighbour.Rival) };
            // Somebody who moved in after the last look gets this one event. The continue keeps
            // his buildings from being told as well.
            if (map.MovedInAt(neighbour.Place, visit.Now) is var since && since > from)
            {
                (told.X, told.Y) = (neighbour.Hex.x, neighbour.Hex.y);
                MapLog.Write(visit, KingdomEventType.self_PlayerBoundaryInBoundary, since, told);
                continue;
            }
            // The same neighbour with his rival as he was at the full hour of the last look, so
            // that both lists come from the same calculation and differ only by what has grown.
            var before = map.BuildingsOf(neighbour with { Rival = visit.Rivals.At(neighbour.Rival.Number, from / Hour * Hour) }).ToList();
            var now = map.BuildingsOf(neighbour).ToList();
            if (now.Count <= before.Count) continue;
            // Hex and card are compared together. If several buildings are new, the last one
            // stands for all of them, so a neighbour causes one event at most.
            var (hex, card) = now.Except(before).Last();
            (told.X, told.Y, told.CardId) = (hex.x, hex.y, card);
            // Rounded down to the full hour, while moving in is told with its own time.
            MapLog.Write(visit, KingdomEventType.self_PlayerCardInBoundary, visit.Now / Hour * Hour, told);
        }
    }

    /// <summary>While there are games, their boards say who is best.</summary>
    static void TellOfLeaders(Visit visit)
    {
        if (KingdomGames.Running(visit) is not { } season) return;
        // Both lists come sorted by Ranked, so the first entry is the leader.
        var (player, guild) = (KingdomGamesBoards.Players(visit, season)[0], KingdomGamesBoards.Guilds(visit, season)[0]);
        if (player.PlayerId != visit.Notes.BestOfMap)
        {
            // A leader who isn't among the neighbours is the player himself, whose own hold is
            // then the place.
            var home = visit.Map.Neighbours.All(visit).Find(neighbour => neighbour.Id == player.PlayerId)?.Hex ?? visit.Hold().Position;
            MapLog.Write(visit, KingdomEventType.map_NewTopPlayer, visit.Now, new()
            {
                PlayerId = player.PlayerId, PlayerName = player.PlayerName, X = home.x, Y = home.y,
            });
        }
        // Compared with the guild noted last time; both names are noted below, so a leader who
        // stays isn't told again.
        if (guild.Hash != visit.Notes.BestGuild)
            MapLog.Write(visit, KingdomEventType.map_NewTopGuild, visit.Now, new() { GuildName = guild.GuildName });
        (visit.Notes.BestOfMap, visit.Notes.BestGuild) = (player.PlayerId, guild.Hash);
    }

    /// <summary>A party circles over the hold of somebody from the player's guild. His walls suffer, and maybe a building.</summary>
    static void TellOfFriends(Visit visit)
    {
        if (visit.Profile.Guild?.Hash is not { } guild) return;
        var all = visit.Map.Neighbours.All(visit);
        var friends = all.FindAll(neighbour => neighbour.Guild?.Hash == guild).ToDictionary(friend => friend.Id);
        if (friends.Count == 0) return;
        // Takes the first party that besieges a member of his guild and doesn't itself belong to
        // that guild.
        var party = visit.Map.Flights.Now(visit).FirstOrDefault(party =>
            party.Status == RaidPartyStatus.sieging && party.GuildHash != guild && friends.ContainsKey(party.Destination!.DefenderId!));
        if (party is null) return;

        var (friend, raider) = (friends[party.Destination!.DefenderId!], all.Find(one => one.Id == party.Origin!.AttackerId)!);
        var dice = visit.Roll("raid on a friend");
        // The raider wins by his share of both levels: with 20 against 30, a draw below 20 out of
        // 50, or 40 percent. A win brings at least one star, a defeat none.
        var stars = dice.Next(raider.Rival.Level + friend.Rival.Level) < raider.Rival.Level ? dice.Between(1, Constants.CombatStars) : 0;
        var (state, full) = (visit.StateOf(friend.Hex), Walls.FullHealth(friend.Rival.Level));
        // Starts from the health that the walls have now, not from the damage noted earlier. With
        // 1000 full, 800 left and 300 new, the damage becomes 200 + 300 = 500.
        var damage = full - Walls.HealthOf(friend, state, visit.Now)
            + Walls.Damage(raider.Rival.Level, stars / (double)Constants.CombatStars);
        // Only a raid with all stars breaks a building, and it is the first in the list, the one
        // MapPicture draws as broken. If there is none, CardId is 0 and the raid counts against
        // the hold.
        var broken = stars == Constants.CombatStars ? visit.Map.Neighbours.BuildingsOf(friend).FirstOrDefault() : default;
        // Damage is capped at full health, and At is set to now because the damage was worked out
        // for this moment. An earlier defeat stays noted if no building breaks.
        visit.Touch(friend.Hex, state with
        {
            Damage = Math.Min(full, damage),
            At = visit.Now,
            Defeated = broken.CardId == 0 ? state.Defeated : visit.Now,
        });
        var (kind, place) = broken.CardId == 0
            ? (KingdomEventType.guild_DefenseBattleReportTeammateFortress, friend.Hex)
            : (KingdomEventType.guild_DefenseBattleReportTeammateCard, broken.Hex);
        MapLog.Write(visit, kind, visit.Now, new()
        {
            AttackerId = raider.Id,
            AttackerName = party.Origin!.AttackerName,
            DefenderPlayerName = visit.Rivals.NameOf(friend.Rival),
            CardId = broken.CardId,
            X = place.x,
            Y = place.y,
            BattleResults = stars > 0 ? KingdomBattleResults.attackerWin : KingdomBattleResults.defenderWin,
        });
    }
}
