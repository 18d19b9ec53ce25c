using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The raid parties that neighbours send to each other. They are only seen and change nothing.</summary>
sealed class Flights(Chance chance, Places places)
{
    const int SecondsAHex = 20;
    const int ShortestSeconds = 60;
    const int Targets = 5;
    const int ShortestPause = 20 * 60_000;
    const int LongestPause = 2 * ShortestPause;
    const int Duration = 5 * 60_000;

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
            var (flight, gone) = Math.DivRem(visit.Now + (long)sender.Place * ShortestPause, pause);
            if (gone >= Duration) continue;
            var target = neighbours[chance.For("flight", sender.Place, flight).Pick(targets[sender.Place])];
            var seconds = Seconds(sender.Hex, target.Hex);
            List<int> heroes =
            [
                .. visit.Rivals.PartyOf(sender.Rival).Cards.OfType<Card>()
                    .Where(card => card.CardType == CardType.Hero)
                    .Select(card => card.CardId),
            ];
            yield return new()
            {
                Id = $"f-{sender.Place}-{flight}",
                Status = gone < seconds * 1000 ? RaidPartyStatus.attacking : RaidPartyStatus.sieging,
                DepartTs = visit.Now - gone,
                TravelTime = seconds,
                MapId = JoinKingdomMap.MapId,
                Cards = heroes,
                HeroCards = heroes,
                GuildHash = sender.Guild?.Hash ?? "",
                Origin = new()
                {
                    AttackerId = sender.Id,
                    AttackerName = visit.Rivals.NameOf(sender.Rival),
                    AttackerAvatar = visit.Rivals.AvatarOf(sender.Rival),
                    X = sender.Hex.x,
                    Y = sender.Hex.y,
                },
                Destination = new() { X = target.Hex.x, Y = target.Hex.y, DefenderId = target.Id },
            };
        }
    }
}
