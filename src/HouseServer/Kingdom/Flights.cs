/*
 * Works out from the clock which neighbours have a raid party under way, so no party is stored
 * here. Time is cut for each sender into flights of one fixed pause, and chances keyed by place
 * and flight number keep the target the same during a flight. Now lays the journey over the bare
 * party from PartyOf, which InboundRaid also uses for its own parties.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The raid parties that neighbours send to each other. Only raids on friends do harm (<see cref="MapNews"/>).</summary>
sealed class Flights(Chance chance, Places places)
{
    const int SecondsAHex = 20;
    const int ShortestSeconds = 60;
    const int Targets = 5;
    const int ShortestPause = 20 * 60_000;
    const int LongestPause = 2 * ShortestPause;

    /// <summary>From the start until the party turns round.</summary>
    const int Duration = 5 * 60_000;

    /// <summary>
    /// For the index of each hold, the indexes of its five nearest others. Now also looks up
    /// neighbours by these indexes, so their list has to keep the order of places.Holds.
    /// </summary>
    readonly int[][] targets =
    [
        .. places.Holds.Select((hold, own) => Enumerable.Range(0, places.Holds.Count)
            .Where(place => place != own)
            .OrderBy(place => HexGrid.Distance(hold, places.Holds[place]))
            .Take(Targets).ToArray()),
    ];

    public static int Seconds(Int2 from, Int2 to) => Math.Max(ShortestSeconds, SecondsAHex * HexGrid.Distance(from, to));

    /// <summary>The parties that are in the air or at their targets.</summary>
    public IEnumerable<KingdomRaidParty> Now(Visit visit)
    {
        var neighbours = visit.Map.Neighbours.All(visit);
        foreach (var sender in neighbours)
        {
            var pause = ShortestPause + chance.For("flights", sender.Place).Next(LongestPause - ShortestPause);
            // The flight number seeds the target; gone is the milliseconds since this flight
            // began.
            var (flight, gone) = Math.DivRem(visit.Now + (long)sender.Place * ShortestPause, pause);
            var target = neighbours[chance.For("flight", sender.Place, flight).Pick(targets[sender.Place])];
            var seconds = Seconds(sender.Hex, target.Hex);
            // At 10 hexes the party arrives after 200 s, besieges until 300 s and is home after
            // 500 s. From 15 hexes on it turns as soon as it arrives.
            var (arrives, turns) = (seconds * 1000, Math.Max(Duration, seconds * 1000));
            if (gone >= turns + arrives) continue;
            var party = PartyOf(visit, sender, $"f-{sender.Place}-{flight}");
            party.TravelTime = seconds;
            // On the way home the departure is the moment of turning, because TravelTime covers
            // one way only.
            party.DepartTs = visit.Now - gone + (gone < turns ? 0 : turns);
            party.Status = gone < arrives ? RaidPartyStatus.attacking : gone < turns ? RaidPartyStatus.sieging : RaidPartyStatus.returning;
            party.Destination = new() { X = target.Hex.x, Y = target.Hex.y, DefenderId = target.Id };
            yield return party;
        }
    }

    /// <summary>The party of a neighbour, still without a journey.</summary>
    public static KingdomRaidParty PartyOf(Visit visit, Neighbour sender, string id)
    {
        var deck = visit.Rivals.PartyOf(sender.Rival).Cards.OfType<Card>().ToList();
        return new()
        {
            Id = id,
            MapId = JoinKingdomMap.MapId,
            Cards = deck.ConvertAll(card => card.CardId),
            HeroCards = [.. deck.Where(card => card.CardType == CardType.Hero).Select(card => card.CardId)],
            GuildHash = sender.Guild?.Hash ?? "",
            Origin = new()
            {
                AttackerId = sender.Id,
                AttackerName = visit.Rivals.NameOf(sender.Rival),
                AttackerAvatar = visit.Rivals.AvatarOf(sender.Rival),
                X = sender.Hex.x,
                Y = sender.Hex.y,
            },
        };
    }
}
