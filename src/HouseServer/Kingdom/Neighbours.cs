using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A computed player with a hold on the map.</summary>
sealed record Neighbour(int Place, Int2 Hex, Rival Rival, Guild? Guild)
{
    public string Id => Rival.Id;
}

/// <summary>
/// Who lives in the holds of the kingdom map. Each land has players of certain levels. A player stays in a place for some months and grows
/// meanwhile; then another one moves in.
/// </summary>
sealed class Neighbours(Chance chance, Rivals rivals, Places places)
{
    const long Hour = 3_600_000;
    const long Stay = 75 * 24 * Hour;
    const int Draws = 64;
    const int HoursInDay = 24;
    const int HoursOfShield = 3;

    static readonly (int Least, int Most)[] Levels = [(5, 11), (9, 14), (12, 17), (15, 20)];

    List<Neighbour> all = [];
    long knownAt;

    public static (int Least, int Most) LevelsIn(int land) => Levels[land - 1];

    /// <summary>They change at full hours.</summary>
    public List<Neighbour> All(Visit visit)
    {
        if (visit.Now / Hour == knownAt) return all;
        knownAt = visit.Now / Hour;
        return all =
        [
            .. from place in Enumerable.Range(0, places.Holds.Count)
               let rival = OwnerOf(place, knownAt * Hour)
               select new Neighbour(place, places.Holds[place], rival, AllGuilds.GuildOf(visit, rival)),
        ];
    }

    /// <summary>Some hours of each day he can't be attacked. The time lies in the past while he can.</summary>
    public long ShieldedUntil(Neighbour neighbour, long now)
    {
        var begins = chance.For("map shield", neighbour.Place).Next(HoursInDay);
        return ((now / Hour - begins) / HoursInDay * HoursInDay + begins + HoursOfShield) * Hour;
    }

    /// <summary>The buildings that he has placed on his land, by their hexes.</summary>
    public IEnumerable<(Int2 Hex, int CardId)> BuildingsOf(Neighbour neighbour)
    {
        var dice = chance.For("map buildings", neighbour.Place, neighbour.Rival.Number);
        var free = Land.Of(neighbour.Hex, neighbour.Rival.Level).Where(hex => HexGrid.Distance(hex, neighbour.Hex) == 2).ToList();
        for (var built = 0; built < neighbour.Rival.Level / 2 && free.Count > 0; built++)
        {
            var hex = dice.Pick(free);
            free.Remove(hex);
            yield return (hex, dice.Pick(Tables.MapBuildings.Rows).Id);
        }
    }

    /// <summary>When the one who lives there now has come.</summary>
    public long MovedInAt(int place, long now)
    {
        var moved = (long)chance.For("moving day", place).Next((int)(Stay / Hour)) * Hour;
        return (now - moved) / Stay * Stay + moved;
    }

    /// <summary>Each place has players of its own to choose from, so that nobody lives in two.</summary>
    Rival OwnerOf(int place, long now)
    {
        var (least, most) = LevelsIn(Land.At(places.Holds[place]));
        var since = MovedInAt(place, now);
        var dice = chance.For("map owner", place, since / Hour);
        var (best, leastWrong) = (0, int.MaxValue);
        for (var draw = 0; draw < Draws && leastWrong > 0; draw++)
        {
            var number = place + places.Holds.Count * dice.Next(Rivals.Population / places.Holds.Count);
            var (first, last) = (rivals.At(number, since), rivals.At(number, since + Stay));
            var wrong = Math.Max(0, least - first.Level) + Math.Max(0, last.Level - most) + most * (last.Generation - first.Generation);
            if (wrong < leastWrong) (best, leastWrong) = (number, wrong);
        }
        return rivals.At(best, now);
    }
}
