/*
 * Runs the daily raid on the player's hold as a small state machine kept in the notes. Expect
 * plans a departure, GoOn sends the party out with SetOut once that time has come, and a later
 * GoOn settles the raid when the siege is over. NextDue tells when the next of these steps is due.
 * Settle ends the raid and sends the party home, and Tell adds the messages for a player who is
 * online.
 */
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Once a day at most, a neighbour's party comes for the player's hold while he plays.</summary>
static class InboundRaid
{
    /// <summary>
    /// The same for every raider, however far away he lives.
    /// </summary>
    const int FlightSeconds = 300;
    const int EarliestMinute = 8;
    const int LatestMinute = 25;
    const long Minute = 60_000;

    /// <summary>One party of so many comes for a building, if there is one.</summary>
    const int PartiesABuilding = 3;

    /// <summary>
    /// A party under way counts before a planned one. A plan of 0 means none, and then nothing ever
    /// falls due.
    /// </summary>
    public static long NextDue(Notes notes) =>
        notes.InboundRaid is { } party ? RaidParties.ArrivalOf(party) : notes.NextInboundRaid is > 0 and var next ? next : long.MaxValue;

    /// <summary>The party that has reached the hold, if there is one.</summary>
    public static KingdomRaidParty? Due(Visit visit) => NextDue(visit.Notes) <= visit.Now ? visit.Notes.InboundRaid : null;

    /// <summary>Decides at sign-in when the party of the day will set out.</summary>
    public static void Expect(Visit visit)
    {
        var today = visit.LocalDay(visit.Now).DayNumber;
        // The day is marked only when the party sets out, so signing in again before that draws a
        // new time.
        if (visit.Profile.KingdomMap?.FortressInfo is null || visit.Notes.LastInboundRaidDay == today) return;
        visit.Notes.NextInboundRaid = visit.Now + visit.Roll("inbound raid").Between(EarliestMinute, LatestMinute) * Minute;
    }

    [Answers("MapGoesOn")]
    public static void GoOn(Visit visit, Fields request)
    {
        GoOn(visit);
        if (MapNews.NextDue(visit.Notes) <= visit.Now) MapNews.GoOn(visit);
    }

    public static void GoOn(Visit visit)
    {
        // During a battle the step is put off, not lost: it stays due, and a later call takes it.
        if (NextDue(visit.Notes) > visit.Now || new StoredBattles(visit.Database).IsFighting(visit.Player.Id, visit.Now)) return;
        if (visit.Notes.InboundRaid is null) SetOut(visit);
        else if (visit.Map.Siege.IsOver(visit, out var raid)) Tell(visit, visit.Notes.InboundRaid, raid);
    }

    /// <summary>The raid happens at its own time, even if the player has left meanwhile, and always comes out the same.</summary>
    public static ComingRaid Arrive(Visit visit, KingdomRaidParty party)
    {
        var at = RaidParties.ArrivalOf(party);
        // Seeded with player and arrival time, so repeated calls give the same raid. The same dice
        // choose a substitute if the raider is no longer among the neighbours.
        var dice = visit.Chance.For("inbound", visit.Player.Id, at);
        var raider = visit.Map.Neighbours.All(visit).Find(neighbour => neighbour.Id == party.Origin!.AttackerId);
        return Raiders.With(visit, dice, at, raider ?? Raiders.OnMap(visit, dice)) with { Target = AssaultFortress.TargetOf(party) };
    }

    public static BattleSummary? Settle(Visit visit, KingdomRaidParty party, SufferedRaid? raid)
    {
        visit.Notes.InboundRaid = null;
        // The way home counts from the arrival, even if the raid is settled much later.
        RaidParties.TurnRound(party, RaidParties.ArrivalOf(party));
        visit.Push("KingdomMapRaidPartySync", new { raidParty = party });
        return raid?.Settle(visit);
    }

    static void SetOut(Visit visit)
    {
        var (notes, profile) = (visit.Notes, visit.Profile);
        // Plan and day are written before the shield is checked, so a shielded player has used up
        // his raid for today.
        notes.NextInboundRaid = 0;
        notes.LastInboundRaidDay = visit.LocalDay(visit.Now).DayNumber;
        if (profile.ShieldedUntilTs > visit.Now) return;
        var dice = visit.Roll("raider");
        var raider = Raiders.OnMap(visit, dice);
        // One time in three a building is the target. If there is none, the party goes for the
        // hold.
        var building = dice.Next(PartiesABuilding) == 0 ? KingdomCards.NearestTo(visit, raider, visit.Now) : null;
        var target = building is null ? visit.Hold().Position : KingdomCards.HexOf(visit.Hold(), building);
        var party = notes.InboundRaid = PartyOf(visit, raider, target);
        visit.Push("KingdomMapRaidPartySync", new { raidParty = party });
        var kind = building is null ? KingdomEventType.self_RaidPartyInboundToFortress : KingdomEventType.self_RaidPartyInboundToCard;
        MapLog.Write(visit, kind, visit.Now, new()
        {
            AttackerId = raider.Id,
            AttackerName = party.Origin!.AttackerName,
            RaidPartyId = party.Id,
            CardId = building?.CardId ?? 0,
            X = target.x,
            Y = target.y,
        });
    }

    static void Tell(Visit visit, KingdomRaidParty party, SufferedRaid? raid)
    {
        // Remembered before Settle, which may change the position. If the hold has moved, the
        // client must leave the map; otherwise it gets the new health.
        var place = visit.Hold().Position;
        if (Settle(visit, party, raid) is not { } summary) return;
        visit.Push("AttackedWhileOnline", summary);
        visit.Notes.HasLostInRaid = true;
        var map = visit.Profile.KingdomMap!;
        if (map.FortressInfo!.Position != place) visit.Push("KingdomMapLeave", new { });
        else visit.Push("KingdomMapSync", new { map.FortressInfo, cardHealth = map.CardHealth ?? [] });
    }

    static KingdomRaidParty PartyOf(Visit visit, Neighbour raider, Int2 target)
    {
        // The counter goes up first, so each party gets a new number. The prefix keeps these ids
        // apart from those of Flights, which begin with f.
        var party = Flights.PartyOf(visit, raider, $"i-{++visit.Notes.Records}");
        (party.DepartTs, party.TravelTime) = (visit.Now, FlightSeconds);
        party.Destination = new() { X = target.x, Y = target.y, DefenderId = visit.Profile.PlayerId };
        return party;
    }
}
