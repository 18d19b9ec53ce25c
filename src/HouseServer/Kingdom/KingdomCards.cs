/*
 * Handles the buildings around the player's hold: placing, moving, removing, repairing,
 * harvesting, and their defeat by raiders. Requests name hexes of the map, while the profile
 * stores each building as an offset from the hold, so OffsetOf and HexOf translate between the
 * two. A harvester keeps an amount and a start time, and Bank turns the time since then into
 * stock. Bank has to run before anything that changes the rate or takes from the stock, and after
 * a change of LastDefeatedTs, from which it derives the new start. Stock of a removed building
 * waits in the visit's notes under its card id.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The buildings that the player places around his hold.</summary>
static class KingdomCards
{
    [Answers("PlaceKingdomCard", ProfileShape.Core)]
    public static void Place(Visit visit, Fields request)
    {
        var (hold, hex) = (visit.Hold(), request.Hex("x", "y"));
        if (visit.Profile.GetPlayerCard(request.Number("cardId")) is not { CardType: CardType.Kingdom } card)
            throw Refusal.BadData("no building of his");
        // The new card is counted together with those already placed, so the limit is checked
        // against the total after placing. Placed cards that the profile no longer holds drop out
        // through OfType.
        var cards = hold.KingdomCardsPlaced.Select(placed => visit.Profile.GetPlayerCard(placed.CardId)).OfType<Card>().Append(card);
        var points = Tables.PlayerLevels[visit.Profile.Level].MaxKingdomCardPoints;
        if (HoldCheck.PointsOf([.. cards], CardType.Kingdom) > points) throw Refusal.TooLate($"he has only {points} points for buildings");
        RequireRoomAt(visit, hex);
        // The checks above throw before anything is changed. This matters because TakeStock
        // deletes the stored harvest as it reads it, and a refusal after that would lose it.
        hold.KingdomCardsPlaced.Add(new()
        {
            CardId = card.CardId,
            Hex = OffsetOf(hold, hex),
            Harvester = Tables.MapBuildings[card.CardId].IsHarvester
                ? new() { CardId = card.CardId, StartTime = visit.Now, LocalStorage = TakeStock(visit, card.CardId) }
                : null,
        });
    }

    [Answers("MoveKingdomCard", ProfileShape.Core)]
    public static void Move(Visit visit, Fields request)
    {
        var (placed, hex) = (FindStanding(visit, request.Hex("xOld", "yOld")), request.Hex("xNew", "yNew"));
        // The building is still in the list at its old place while the room is checked, so a move
        // onto the hex where it stands is refused too.
        RequireRoomAt(visit, hex);
        placed.Hex = OffsetOf(visit.Hold(), hex);
    }

    [Answers("RemoveKingdomCard", ProfileShape.Core)]
    public static void Remove(Visit visit, Fields request)
    {
        // Only a standing building passes, so a broken one can't be removed and placed afresh to
        // skip the wait or the stone.
        var placed = FindStanding(visit, request.Hex("x", "y"));
        visit.Hold().KingdomCardsPlaced.Remove(placed);
        PutAway(visit, placed);
    }

    /// <summary>The building that a raider comes to first, if any stands.</summary>
    public static KingdomCardsPlaced? NearestTo(Visit visit, Neighbour raider, long at) =>
        CoreUtilities.GetKingdomCardsStanding(visit.Profile, at).MinBy(placed => HexGrid.Distance(HexOf(visit.Hold(), placed), raider.Hex));

    /// <summary>Raiders break a building if they have won.</summary>
    public static void Suffer(Visit visit, KingdomCardsPlaced building, Neighbour raider, KingdomBattleResults result, long at)
    {
        // Taken up front for the log entry, which is written whether the raider wins or loses.
        var hex = HexOf(visit.Hold(), building);
        if (result == KingdomBattleResults.attackerWin)
        {
            // Set before Bank, which reads it to start the harvester again only when the building
            // stands.
            building.LastDefeatedTs = at;
            Bank(visit, building);
        }
        MapLog.Write(visit, KingdomEventType.self_DefenseBattleReportCard, at, new()
        {
            AttackerId = raider.Id,
            AttackerName = visit.Rivals.NameOf(raider.Rival),
            CardId = building.CardId,
            X = hex.x,
            Y = hex.y,
            BattleResults = result,
        });
    }

    /// <summary>Whoever doesn't want to wait has it put up again for stone.</summary>
    [Answers("RepairKingdomCard", ProfileShape.Core)]
    public static void Repair(Visit visit, Fields request)
    {
        var placed = Find(visit, request.Hex("x", "y"));
        // What is left of the wait. At zero or below the building stands already, so the request
        // ends without a charge and without an error.
        var left = TimeSpan.FromMilliseconds(Tuning.Kingdom.StandsAgainTs(placed.LastDefeatedTs) - visit.Now);
        if (left <= TimeSpan.Zero) return;
        visit.Charge(CurrencyType.Stone, KingdomTuning.StoneToRebuild(left), request.Costs(), $"repair of building {placed.CardId}");
        // Cleared after the charge and before Bank, so that the harvester's start is no longer put
        // off to the end of the wait.
        placed.LastDefeatedTs = 0;
        Bank(visit, placed);
    }

    [Answers("CollectFromKingdomMapHarvester", ProfileShape.Core)]
    public static void Collect(Visit visit, Fields request)
    {
        // Find is used here and not FindStanding, so the stock of a broken building can be
        // collected as well.
        var placed = Find(visit, request.Hex("x", "y"));
        if (placed.Harvester is not { } harvester) throw Refusal.BadData("nothing grows there");
        var currency = CoreUtilities.GetKingdomHarvesterInfo(visit.Profile, harvester).Currency;
        // Brings LocalStorage up to this moment; without it the amount below would miss what has
        // grown since the last banking.
        Bank(visit, placed);
        // Only what fits is taken. With 500 in the building and room for 300, he earns 300 and 200
        // stay for the next time.
        var taken = Math.Min(harvester.LocalStorage, CoreUtilities.GetFreeCapacity(visit.Profile, currency));
        visit.Earn(currency, taken, $"building {placed.CardId}");
        harvester.LocalStorage -= taken;
        // A visit to an empty harvester, or with full stores, doesn't count for missions.
        if (taken > 0) visit.Count(MissionPlusRequirementType.CollectFromHarvester, target: placed.CardId);
    }

    /// <summary>Stores what was produced so far, before the card's level changes and with it the rate.</summary>
    public static void BankAll(Visit visit, int cardId)
    {
        // The same card may stand in several places, so the search goes on after a match. A
        // profile without placed cards gives null, read here as an empty list.
        foreach (var placed in CoreUtilities.GetKingdomCardsPlaced(visit.Profile) ?? [])
            if (placed.CardId == cardId) Bank(visit, placed);
    }

    /// <summary>What the building holds stays in it until it is placed again.</summary>
    public static void PutAway(Visit visit, KingdomCardsPlaced placed)
    {
        if (placed.Harvester is not { } harvester) return;
        Bank(visit, placed);
        // Added to what is already stored for this card id: 120 from one building and 80 from
        // another of the same card make 200, which the next one placed receives whole.
        visit.Notes.StoredHarvests[placed.CardId] = visit.Notes.StoredHarvests.GetValueOrDefault(placed.CardId) + harvester.LocalStorage;
    }

    /// <summary>On the player's own land, on dry ground, and not beside anybody's hold.</summary>
    public static bool HasRoomAt(Visit visit, Int2 hex)
    {
        var hold = visit.Hold();
        // The conditions run from the player's own land to the neighbours. A neighbour's buildings
        // are compared only when the hex is exactly 2 away from his hold: nearer is refused
        // anyway, and farther is accepted without a look at them.
        return Land.Of(hold.Position, visit.Profile.Level).Contains(hex)
            && HexGrid.Distance(hold.Position, hex) > 1
            && !hold.KingdomCardsPlaced.Exists(placed => OffsetOf(hold, hex) == placed.Hex)
            && Outposts.At(visit, hex) is null
            && visit.Map.Neighbours.All(visit).TrueForAll(neighbour =>
                HexGrid.Distance(neighbour.Hex, hex) is var distance && distance > 1
                && (distance > 2 || visit.Map.Neighbours.BuildingsOf(neighbour).All(building => building.Hex != hex)));
    }

    static void RequireRoomAt(Visit visit, Int2 hex)
    {
        if (!HasRoomAt(visit, hex)) throw new Refusal("KINGDOMMAP_CANNOT_PLACE_CARD_SOMETHING_HERE", $"no room at {hex}");
    }

    static KingdomCardsPlaced Find(Visit visit, Int2 hex) =>
        visit.Hold().KingdomCardsPlaced.Find(placed => placed.Hex == OffsetOf(visit.Hold(), hex))
        ?? throw new Refusal("KINGDOMMAP_NO_CARD_ON_HEX", $"no building at {hex}");

    /// <summary>One that is broken can't be carried away, which would repair it.</summary>
    static KingdomCardsPlaced FindStanding(Visit visit, Int2 hex) =>
        Find(visit, hex) is var placed && CoreUtilities.IsStanding(placed, visit.Now)
            ? placed
            : throw Refusal.TooLate($"the building at {hex} is broken");

    /// <summary>
    /// The reverse of OffsetOf. For a hold at (10, 7), a building at (12, 6) is stored as (2, -1),
    /// and adding the hold's position gives (12, 6) again.
    /// </summary>
    public static Int2 HexOf(FortressInfo hold, KingdomCardsPlaced placed) => hold.Position + new Int2(placed.Hex!.X, placed.Hex.Y);
    static Hex OffsetOf(FortressInfo hold, Int2 hex) => new(hex.x - hold.X, hex.y - hold.Y);

    /// <summary>From now on, or as soon as the building stands again, it goes on with what it has.</summary>
    static void Bank(Visit visit, KingdomCardsPlaced placed)
    {
        if (placed.Harvester is not { } harvester) return;
        // The start lies in the future while a building is broken, so the time is held at 0 and
        // nothing is produced meanwhile.
        var running = TimeSpan.FromMilliseconds(Math.Max(0, visit.Now - harvester.StartTime));
        // The result replaces the stock and isn't added to it. The start must move on right after,
        // or the same time would be counted again.
        harvester.LocalStorage = CoreUtilities.GetCurrencyCountInKingdomHarvester(visit.Profile, harvester, running);
        // The later of the two times. If it is 600 now and the building stands again at 900,
        // production starts at 900.
        harvester.StartTime = Math.Max(visit.Now, Tuning.Kingdom.StandsAgainTs(placed.LastDefeatedTs));
    }

    /// <summary>
    /// Reading removes the entry, so a stored harvest goes into one new building and can't be
    /// handed out twice.
    /// </summary>
    static int TakeStock(Visit visit, int cardId) => visit.Notes.StoredHarvests.Remove(cardId, out var stock) ? stock : 0;
}
