using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Once a day at most, a neighbour's party comes for the player's hold while he plays.</summary>
static class InboundRaid
{
    const int FlightSeconds = 300;
    const int EarliestMinute = 8;
    const int LatestMinute = 25;
    const long Minute = 60_000;

    public static long NextDue(Notes notes) =>
        notes.InboundRaid is { } party ? RaidParties.ArrivalOf(party) : notes.NextInboundRaid is > 0 and var next ? next : long.MaxValue;

    /// <summary>Decides at sign-in when the party of the day will set out.</summary>
    public static void Expect(Visit visit)
    {
        var today = visit.LocalDay(visit.Now).DayNumber;
        if (visit.Profile.KingdomMap?.FortressInfo is null || visit.Notes.LastInboundRaidDay == today) return;
        visit.Notes.NextInboundRaid = visit.Now + visit.Roll("inbound raid").Between(EarliestMinute, LatestMinute) * Minute;
    }

    public static void GoOn(Visit visit)
    {
        var (notes, profile) = (visit.Notes, visit.Profile);
        if (NextDue(notes) > visit.Now || new StoredBattles(visit.Database).IsFighting(visit.Player.Id, visit.Now)) return;
        if (notes.InboundRaid is { } party)
        {
            visit.Push("AttackedWhileOnline", Arrive(visit, party));
            notes.HasLostInRaid = true;
            var map = profile.KingdomMap!;
            if (map.FortressInfo!.Position != AssaultFortress.TargetOf(party)) visit.Push("KingdomMapLeave", new { });
            else visit.Push("KingdomMapSync", new { map.FortressInfo, cardHealth = map.CardHealth ?? [] });
            return;
        }
        notes.NextInboundRaid = 0;
        notes.LastInboundRaidDay = visit.LocalDay(visit.Now).DayNumber;
        if (profile.ShieldedUntilTs > visit.Now) return;
        var raider = RaidsWhileAway.RaiderOnMap(visit, visit.Roll("raider"));
        notes.InboundRaid = party = PartyOf(visit, raider);
        visit.Push("KingdomMapRaidPartySync", new { raidParty = party });
        MapLog.Write(visit, KingdomEventType.self_RaidPartyInboundToFortress, visit.Now, new()
        {
            AttackerId = raider.Id,
            AttackerName = party.Origin!.AttackerName,
            RaidPartyId = party.Id,
            X = visit.Hold().X,
            Y = visit.Hold().Y,
        });
    }

    /// <summary>The raid happens at its own time, even if the player has left meanwhile.</summary>
    public static BattleSummary Arrive(Visit visit, KingdomRaidParty party)
    {
        visit.Notes.InboundRaid = null;
        var at = RaidParties.ArrivalOf(party);
        var raider = visit.Map.Neighbours.All(visit).Find(neighbour => neighbour.Id == party.Origin!.AttackerId);
        var summary = RaidsWhileAway.Suffer(
            visit, visit.Roll("inbound"), at, raider ?? RaidsWhileAway.RaiderOnMap(visit, visit.Roll("raider")));
        RaidParties.TurnRound(party, at);
        visit.Push("KingdomMapRaidPartySync", new { raidParty = party });
        return summary;
    }

    static KingdomRaidParty PartyOf(Visit visit, Neighbour raider)
    {
        var party = Flights.PartyOf(visit, raider, $"i-{++visit.Notes.Records}");
        (party.DepartTs, party.TravelTime) = (visit.Now, FlightSeconds);
        party.Destination = new() { X = visit.Hold().X, Y = visit.Hold().Y, DefenderId = visit.Profile.PlayerId };
        return party;
    }
}
