using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Moves the player's hold to another place, together with what he has built around it.</summary>
static class MoveFortress
{
    const int Elbowroom = 3;
    const long Minute = 60_000;

    [Answers("HexInfo")]
    public static void HexInfo(Visit visit, Fields request) =>
        visit.Answer["validFortressLocation"] = HasRoomAt(visit, request.Hex("x", "y"));

    [Answers("MoveFortress", ProfileShape.Core)]
    public static void Move(Visit visit, Fields request)
    {
        var hex = request.Hex("x", "y");
        var rests = visit.Hold().PlacementDate + Tuning.Kingdom.FortressMoveCooldownMinutes * Minute > visit.Now;
        if (rests || !HasRoomAt(visit, hex)) throw new Refusal("KINGDOMMAP_NOT_VALID_SPOT_FOR_FORTRESS", $"no room at {hex}");
        var price = Tuning.Kingdom.StoneToMoveInto(Land.At(hex));
        visit.Charge(CurrencyType.Stone, price, request.Costs(), $"move to {hex}");
        Settle(visit, hex);
    }

    /// <summary>Parties that are out will come home to the new place. Buildings without ground there go back into the collection.</summary>
    public static void Settle(Visit visit, Int2 hex)
    {
        var (hold, left) = (visit.Hold(), visit.Hold().Position);
        LeaveCamps(visit, hex);
        (hold.X, hold.Y, hold.PlacementDate) = (hex.x, hex.y, visit.Now);
        foreach (var party in visit.Parties()) (party.Origin!.X, party.Origin.Y) = (hex.x, hex.y);
        var buildings = hold.KingdomCardsPlaced;
        hold.KingdomCardsPlaced = [];
        foreach (var placed in buildings)
        {
            var moved = HexGrid.Moved(left + new Int2(placed.Hex!.X, placed.Hex.Y), left, hex);
            placed.Hex = new(moved.x - hex.x, moved.y - hex.y);
            if (KingdomCards.HasRoomAt(visit, moved)) hold.KingdomCardsPlaced.Add(placed);
            else KingdomCards.PutAway(visit, placed);
        }
    }

    /// <summary>
    /// The camps near the old place go, except those that a party is about to raid. Where the hold needs the camp's place, the party turns
    /// round.
    /// </summary>
    static void LeaveCamps(Visit visit, Int2 hex)
    {
        var camps = Outposts.AtHome(visit).ToDictionary(camp => camp.Hex, camp => camp.Level);
        visit.Notes.CampsLeft = [];
        foreach (var party in visit.Parties().Where(party => party.Status != RaidPartyStatus.returning))
        {
            var target = AssaultFortress.TargetOf(party);
            if (!camps.TryGetValue(target, out var level)) continue;
            if (HexGrid.Distance(target, hex) > Elbowroom) visit.Notes.CampsLeft[party.Id!] = level;
            else RaidParties.TurnRound(party, visit.Now);
        }
    }

    static bool HasRoomAt(Visit visit, Int2 hex) =>
        hex != visit.Hold().Position
        && Land.HasRoomForHold(hex)
        && Targets.IsOpen(visit, hex)
        && visit.Map.Neighbours.All(visit).TrueForAll(neighbour => HexGrid.Distance(neighbour.Hex, hex) > Elbowroom)
        && visit.Map.Places.Outposts.All(outpost => HexGrid.Distance(outpost.Hex, hex) > Elbowroom);
}
