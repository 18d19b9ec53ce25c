/*
 * Answers the client's questions about places on the map before it attacks: what lies at a hex,
 * which neighbours or outposts are good targets, and who a player is. Of builds the forecast for a
 * neighbour on top of ProfileOf, whose profile with the hold in it feeds the sums for turret
 * damage, medals and loot. The searches drop places that Targets.Obstacle rules out and those a
 * party is already heading for. Apart from filling the answer, the handlers here keep no state.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What an attack on the map would take and bring, by the same rules as its result.</summary>
static class Forecast
{
    const int Results = 5;

    /// <summary>The player rather flies so much farther than to somebody who is a level too strong for him.</summary>
    const int HexesALevel = 2;

    /// <summary>Farther than any way on the map.</summary>
    const int NotWorthIt = 1000;

    /// <summary>Only holds have an owner.</summary>
    [Answers("KingdomLocationQuery")]
    public static void LocationQuery(Visit visit, Fields request)
    {
        var (own, hex) = (visit.Hold().Position, request.Hex("x2", "y2"));
        visit.Answer["travelTime"] = Flights.Seconds(own, hex);
        if (hex == own) visit.Answer["kingdomPlayerProfile"] = visit.Profile;
        if (Outposts.At(visit, hex) is { } outpost) visit.Answer["victoryPoints"] = PointsOf(visit, outpost);
        // Without a neighbour the answer ends here, with the travel time and whatever the player's
        // own hold or an outpost has added.
        if (visit.NeighbourAt(hex) is not { } neighbour) return;
        var attack = Of(visit, neighbour);
        visit.Answer["kingdomPlayerProfile"] = attack.DefenderProfile!;
        visit.Answer["healthReduction"] = attack.HealthReduction;
        visit.Answer["fortressDamage"] = attack.FortressDamage;
        visit.Answer["medals"] = attack.Medals;
        visit.Answer["victoryPoints"] = attack.VictoryPoints!;
    }

    [Answers("SearchForNearbyOpponent")]
    public static void NearbyOpponents(Visit visit, Fields request)
    {
        var (own, touched, strength) = (visit.Hold().Position, visit.Touched(), FindOpponent.StrengthOf(visit.Profile));
        // The lowest sum comes first: 10 hexes away and 3 levels too strong makes 16, so a
        // neighbour of equal strength at 15 hexes goes before him. Weaker ones get no bonus. Those
        // not worth a raid sink to the end but may still fill up the five. The costly forecasts
        // are made after Take, for the chosen ones only.
        visit.Answer["results"] = visit.Map.Neighbours.All(visit)
            .Where(neighbour =>
                Targets.Obstacle(visit, neighbour, touched.GetValueOrDefault(neighbour.Hex, PlaceState.Untouched)) is null
                && !IsOnTheWayTo(visit, neighbour.Hex))
            .OrderBy(neighbour => HexGrid.Distance(own, neighbour.Hex)
                + HexesALevel * Math.Max(0, neighbour.Rival.Level - strength)
                + (CoreUtilities.IsWorthARaid(visit.Profile, neighbour.Rival.Level) ? 0 : NotWorthIt))
            .Take(Results)
            .Select(neighbour => Of(visit, neighbour)).ToList();
    }

    /// <summary>The client takes the hex (0, 0) for none.</summary>
    [Answers("SearchForNearbyOutpost")]
    public static void NearbyOutpost(Visit visit, Fields request)
    {
        var (own, touched) = (visit.Hold().Position, visit.Touched());
        // Only burning outposts are offered. If none is left, MinBy gives null and the answer
        // becomes (0, 0).
        var nearest = Outposts.All(visit)
            .Where(outpost =>
                outpost.Burns
                && Targets.Obstacle(visit, outpost, touched.GetValueOrDefault(outpost.Hex, PlaceState.Untouched)) is null
                && !IsOnTheWayTo(visit, outpost.Hex))
            .MinBy(outpost => HexGrid.Distance(own, outpost.Hex))?.Hex ?? Int2.zero;
        visit.Answer["result"] = new Hex(nearest.x, nearest.y);
    }

    [Answers("GetKingdomPlayerProfile")]
    public static void KingdomPlayerProfile(Visit visit, Fields request)
    {
        var id = request.Text("id");
        // The order matters: the player himself, then a neighbour, whose profile shows his hold on
        // this map, then any other rival. An unknown id leaves the answer without a profile.
        if (id == visit.Profile.PlayerId) visit.Answer["kingdomPlayerProfile"] = visit.Profile;
        else if (visit.Map.Neighbours.All(visit).Find(neighbour => neighbour.Id == id) is { } neighbour)
            visit.Answer["kingdomPlayerProfile"] = ProfileOf(visit, neighbour);
        else if (visit.Rivals.Named(id, visit.Now) is { } rival)
            visit.Answer["kingdomPlayerProfile"] = OtherPlayers.ProfileOf(visit, rival);
    }

    /// <summary>
    /// Adds guild and hold to the rival's profile, with wall health and shield as they are now for
    /// this player. Buildings are given relative to the hold: one at (11, 12) beside a hold at (10,
    /// 12) becomes (1, 0).
    /// </summary>
    public static PlayerProfile ProfileOf(Visit visit, Neighbour neighbour)
    {
        var (profile, state) = (visit.Rivals.Profile(neighbour.Rival, visit.Now), visit.StateOf(neighbour.Hex));
        profile.Guild = neighbour.Guild;
        profile.KingdomMap = new()
        {
            FortressInfo = new()
            {
                MapId = JoinKingdomMap.MapId,
                X = neighbour.Hex.x,
                Y = neighbour.Hex.y,
                FortressLevel = neighbour.Rival.Level,
                FortressHealth = Walls.HealthOf(neighbour, state, visit.Now),
                ShieldedUntilTs = Targets.ShieldedUntil(visit, neighbour, state),
                KingdomCardsPlaced =
                [
                    .. from building in visit.Map.Neighbours.BuildingsOf(neighbour)
                       let offset = building.Hex - neighbour.Hex
                       select new KingdomCardsPlaced { CardId = building.CardId, Hex = new(offset.x, offset.y) },
                ],
            },
        };
        return profile;
    }

    /// <summary>
    /// Assumes the best outcome, a victory with three stars, so medals and points are what the
    /// player can hope for.
    /// </summary>
    static SearchForKingdomOpponentResult Of(Visit visit, Neighbour neighbour)
    {
        var profile = ProfileOf(visit, neighbour);
        return new()
        {
            Id = neighbour.Id,
            DefenderProfile = profile,
            TravelTime = Flights.Seconds(visit.Hold().Position, neighbour.Hex),
            HealthReduction = CoreUtilities.GetTurretDamage(profile, visit.Now),
            FortressDamage = Walls.Damage(visit.Hold().FortressLevel, 1),
            Medals = CombatComplete.MedalsFor(visit.Profile, profile, won: true),
            VictoryPoints = PointsOf(visit, neighbour.Hex, 3, Loot(CurrencyType.Gold), Loot(CurrencyType.Crystals)),
        };

        // Takes what could be raided from this defender first and then applies the player's own
        // limits for the kingdom map.
        int Loot(CurrencyType currency)
        {
            CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(visit.Profile, profile, currency, true, out var amount, out _);
            return CoreUtilities.LimitRaidAmount(visit.Profile, currency, amount, isOnKingdomMap: true);
        }
    }

    /// <summary>
    /// Outposts bring no stars. Where the table has no loot for the type and level, gold and
    /// crystals count as 0.
    /// </summary>
    static int PointsOf(Visit visit, OutpostPlace outpost)
    {
        var loot = Tables.OutpostLoot.Find(outpost.Type, outpost.Level);
        return PointsOf(visit, outpost.Hex, 0, loot?.Gold ?? 0, loot?.Crystals ?? 0);
    }

    /// <summary>Points count only while there are games.</summary>
    static int PointsOf(Visit visit, Int2 hex, int stars, int gold, int crystals) =>
        KingdomGames.Running(visit) is null ? 0
        : VictoryPoints.For(stars, gold, crystals, HexGrid.Distance(visit.Hold().Position, hex)).Sum;

    /// <summary>
    /// Compares destinations only, whatever the party's status. Each party must have a destination.
    /// </summary>
    static bool IsOnTheWayTo(Visit visit, Int2 hex) =>
        visit.Parties().Exists(party => (party.Destination!.X, party.Destination.Y) == (hex.x, hex.y));
}
