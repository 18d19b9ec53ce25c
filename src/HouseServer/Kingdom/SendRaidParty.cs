/*
 * Handles the requests that steer a raid party: sending it, buying its arrival, the free first
 * hurry and calling it back. A journey is stored as a status, a departure time and a travel time,
 * so these methods move a party by rewriting those values, and RaidParties later derives from them
 * what is due. Send checks cards and target before it charges or creates anything; the other
 * requests look up an existing party with Find. Each handler ends by passing the party to
 * AnswerWith or Tell, which also update the profile.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Sends parties over the map, hurries them and calls them back.</summary>
static class SendRaidParty
{
    /// <summary>The price falls with time. Two seconds are ignored, so that it can't change while the request is on its way.</summary>
    const int SecondsOfGrace = 2;

    /// <summary>
    /// Refusals come before side effects: cards first, then the target, then the stone for a
    /// gatekeeper. Only after that is a record number used up for the party's id.
    /// </summary>
    [Answers("SendRaidParty", ProfileShape.Core)]
    public static void Send(Visit visit, Fields request)
    {
        var (profile, hold, hex) = (visit.Profile, visit.Hold(), request.Hex("x", "y"));
        var cards = UpdateRaidParty.PartyOf(profile, request).Cards.OfType<Card>().ToList();
        RequireReady(visit, cards);
        var (neighbour, outpost) = (visit.NeighbourAt(hex), Outposts.At(visit, hex));
        // A neighbour's hold takes precedence over an outpost on the same hex, and a hex with
        // neither is refused as not attackable.
        var obstacle = neighbour is not null ? Targets.Obstacle(visit, neighbour, visit.StateOf(hex))
            : outpost is not null ? Targets.Obstacle(visit, outpost, visit.StateOf(hex))
            : Targets.NotAttackable;
        if (obstacle is not null) throw new Refusal(obstacle, $"nothing to attack at {hex}");
        var keeper = outpost is null ? null : GateKeepers.KindOf(outpost.Type);
        if (keeper is not null) PayForGateKeeper(visit, keeper.Value, request);

        var party = new KingdomRaidParty
        {
            Id = $"r-{++visit.Notes.Records}",
            Cards = cards.ConvertAll(card => card.CardId),
            HeroCards = [.. cards.Where(card => card.CardType == CardType.Hero).Select(card => card.CardId)],
            // A battle against a gatekeeper begins as soon as the client has this answer.
            Status = keeper is null ? RaidPartyStatus.attacking : RaidPartyStatus.sieging,
            DepartTs = visit.Now,
            TravelTime = keeper is null ? Flights.Seconds(hold.Position, hex) : 0,
            MapId = hold.MapId,
            GuildHash = profile.Guild?.Hash ?? "",
            Origin = new()
            {
                AttackerId = profile.PlayerId,
                AttackerName = profile.PlayerName,
                AttackerAvatar = profile.Avatar,
                X = hold.X,
                Y = hold.Y,
            },
            Destination = new() { X = hex.x, Y = hex.y, DefenderId = neighbour?.Id ?? "" },
        };
        visit.AnswerWith(party);
    }

    /// <summary>The party arrives at once, for crowns: at its target, or at home.</summary>
    [Answers("BuyKingdomToken", ProfileShape.Core)]
    public static void BuyArrival(Visit visit, Fields request)
    {
        // A party that is neither flying out nor returning costs nothing here and is answered
        // unchanged.
        var party = Find(visit, request.Text("raidParty"));
        if (party.Status is RaidPartyStatus.attacking or RaidPartyStatus.returning)
        {
            // Parts of a second are dropped and the result can't fall below zero. With 125.7
            // seconds left, 123 are charged; at 2 crowns a minute that makes 4.1, rounded up to 5.
            var seconds = Math.Max(0, (RaidParties.ArrivalOf(party) - visit.Now) / 1000 - SecondsOfGrace);
            var price = (int)Math.Ceiling(seconds * Tuning.Kingdom.CrownsPerMinuteToArriveNow / 60.0);
            // The client's figure is only an upper limit. If the price has fallen meanwhile, the
            // lower one is paid.
            if (price > request.Number("expectedCost")) throw new Refusal("HANDLED_COST_MISMATCH", $"arriving now costs {price} crowns");
            visit.Pay(CurrencyType.Crowns, price, $"arrival of {party.Id}");
            if (party.Status == RaidPartyStatus.returning) party.Status = RaidPartyStatus.home;
            else Arrive(visit, party);
        }
        visit.AnswerWith(party);
    }

    /// <summary>A lesson spares the player his first wait.</summary>
    [Answers("SpeedUpRaidParty", ProfileShape.Core)]
    public static void SpeedUp(Visit visit, Fields request)
    {
        var party = Find(visit, request.Text("raidPartyId"));
        // A refused request leaves the flag alone, so the free hurry is used up only by a party
        // that is really flying out.
        if (visit.Notes.HasHurriedParty || party.Status != RaidPartyStatus.attacking)
            throw Refusal.TooLate("only the first party is hurried");
        visit.Notes.HasHurriedParty = true;
        Arrive(visit, party);
        visit.Tell(party);
    }

    /// <summary>In the air it turns round where it is, and needs as long for the way back.</summary>
    [Answers("ReturnRaidParty")]
    public static void Return(Visit visit, Fields request)
    {
        var party = Find(visit, request.Text("raidPartyId"));
        // The departure is set back by the time that was still missing, so the way home takes as
        // long as the party has flown. Leaving at 0 for a flight of 600 seconds and called back at
        // 200, it gets departure -200 and is home at 400.
        if (party.Status == RaidPartyStatus.attacking) RaidParties.TurnRound(party, visit.Now - (RaidParties.ArrivalOf(party) - visit.Now));
        else if (party.Status == RaidPartyStatus.sieging) RaidParties.TurnRound(party, visit.Now);
        visit.AnswerWith(party);
    }

    public static KingdomRaidParty Find(Visit visit, string id) =>
        visit.Profile.GetKingdomRaidParty(id) ?? throw new Refusal("KINGDOMMAP_RAIDPARTY_NOT_FOUND", $"no party {id}");

    static void PayForGateKeeper(Visit visit, EventType keeper, Fields request)
    {
        // Without an open season this throws before any stone is taken, and the raid is counted
        // only once the charge has gone through.
        var season = GateKeepers.OpenSeason(visit, keeper) ?? throw new Refusal(Targets.NotAttackable, $"{keeper} can't be raided now");
        visit.Charge(CurrencyType.Stone, GateKeepers.Price(visit, season), request.Costs(), $"raid on {keeper}");
        GateKeepers.CountRaid(visit, season);
    }

    /// <summary>
    /// Sets the departure back by the whole travel time, so that ArrivalOf gives the present moment
    /// and the party's waiting time before the target starts now.
    /// </summary>
    static void Arrive(Visit visit, KingdomRaidParty party) =>
        (party.Status, party.DepartTs) = (RaidPartyStatus.sieging, visit.Now - party.TravelTime * 1000);

    /// <summary>A card can only be in one party, and tired heroes stay at home.</summary>
    static void RequireReady(Visit visit, List<Card> cards)
    {
        if (visit.Parties().Count >= Tuning.Kingdom.RaidPartyCount) throw Refusal.TooLate("all parties are out");
        if (!cards.Exists(card => card.CardType == CardType.Hero)) throw Refusal.BadData("a party needs a hero");
        // Turns the percentage into a fraction to match the health value, so 50 becomes 0.5. A
        // hero with exactly that much may go.
        var needed = Tuning.Kingdom.HealthPercentToRaid / 100f;
        foreach (var card in cards)
        {
            if (visit.Parties().Exists(party => party.Cards.Contains(card.CardId)))
                throw Refusal.TooLate($"card {card.CardId} is on its way");
            if (card.CardType == CardType.Hero && HealHeroes.HealthOf(visit, card).CurrentHealthPercentage < needed)
                throw Refusal.TooLate($"hero {card.CardId} is too tired");
        }
    }
}
