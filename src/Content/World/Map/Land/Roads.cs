/*
 * Works out a road network in the constructor and hands out the results. Sides between land hexes
 * become a graph of corners in ways, to which possible bridges are added. For pairs of nearby
 * towns, Find looks for the cheapest way through that graph. The sides it takes go into built,
 * where Price sees them and draws later ways along the same route. Smooth turns built into rounded
 * lines, and Lamps sets lanterns beside those. Each step reads what the earlier ones left, so
 * their order matters.
 */
using System.Numerics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>
/// Old ways from town to town. They run between the hexes, from corner to corner, so that no building ever stands on one, and cross narrow
/// water on bridges.
/// </summary>
sealed class Roads
{
    const float Town = 27, WidestWater = 13, NarrowestWater = 3.8f;

    readonly DrawnMap map;
    readonly Dictionary<Int2, List<Int2>> ways = [];
    /// <summary>
    /// Both hold pairs as Ordered gives them. A pair in bridges is only a possible bridge; it
    /// stands once it is in built, too.
    /// </summary>
    readonly HashSet<(Int2, Int2)> built = [], bridges = [];

    public Roads(DrawnMap map)
    {
        this.map = map;
        foreach (var hex in map.Hexes.Where(hex => !map.IsWater(hex)))
            for (var side = 0; side < 6; side++)
                if (!map.IsWater(hex.Next(side)))
                    Join(KeyOf(hex.Middle + Hexes.Corners[side]), KeyOf(hex.Middle + Hexes.Corners[(side + 1) % 6]));
        SpanNarrowWater();
        ConnectTowns();
        Lines = [.. Smooth()];
        Lanterns = [.. Lamps()];
        Bridges = [.. built.Where(bridges.Contains).Select(bridge => (PlaceOf(bridge.Item1), PlaceOf(bridge.Item2)))];
    }

    /// <summary>From crossing to crossing.</summary>
    public IReadOnlyList<Vector2[]> Lines { get; }

    /// <summary>Beside the ways, a few steps apart.</summary>
    public IReadOnlyList<Vector2> Lanterns { get; }

    public IReadOnlyList<(Vector2 From, Vector2 To)> Bridges { get; }

    void Join(Int2 a, Int2 b)
    {
        foreach (var (from, to) in ((Int2, Int2)[])[(a, b), (b, a)])
        {
            if (!ways.TryGetValue(from, out var next)) ways[from] = next = [];
            // A side between two land hexes comes up once from each, so repeats are dropped;
            // SpanNarrowWater relies on the count.
            if (!next.Contains(to)) next.Add(to);
        }
    }

    /// <summary>A bridge may stand between two corners of land if there is nothing but water between them.</summary>
    void SpanNarrowWater()
    {
        // Three sides meet at a corner, and a side is missing if either hex beside it is water, so
        // fewer than three links mean shore.
        var shore = ways.Keys.Where(corner => ways[corner].Count < 3).ToArray();
        foreach (var a in shore)
            foreach (var b in shore)
            {
                if (a.x >= b.x || b.x - a.x > WidestWater) continue;
                var (from, to) = (PlaceOf(a), PlaceOf(b));
                var length = Vector2.Distance(from, to);
                if (length is < NarrowestWater or > WidestWater) continue;
                // Looks at points between the two ends, which themselves touch land: a length of
                // 3.8 gives 4 parts, so points at 1/4, 1/2 and 3/4.
                var samples = (int)(length / 0.8f);
                if (!Enumerable.Range(1, samples - 1).All(i => map.IsWater(Hexes.At(Vector2.Lerp(from, to, (float)i / samples))))) continue;
                bridges.Add(Ordered(a, b));
            }
        foreach (var (a, b) in bridges) Join(a, b);
    }

    /// <summary>The nearest towns first. Those that are connected already seldom get another way.</summary>
    void ConnectTowns()
    {
        var towns = Towns();
        // Towns with the same number are connected. At first each has its own, so a and b in
        // wishes are indices into towns.
        var region = Enumerable.Range(0, towns.Count).ToArray();
        var wishes =
            from a in region
            from b in region
            where a < b
            let length = Vector2.Distance(PlaceOf(towns[a]), PlaceOf(towns[b]))
            where length < Town * 2.1f
            orderby length
            select (a, b);
        foreach (var (a, b) in wishes.ToArray())
        {
            var joins = region[a] != region[b];
            if (!joins && new Int2(a, b).Dice(5) > 0.14f) continue;
            // If no way is found, the regions stay apart, and a later pair may still join them.
            if (Find(towns[a], towns[b]) is not { } way) continue;
            for (var i = 1; i < way.Count; i++) built.Add(Ordered(way[i - 1], way[i]));
            var (from, to) = (region[b], region[a]);
            for (var i = 0; i < region.Length; i++)
                if (region[i] == from) region[i] = to;
        }
    }

    /// <summary>One for each part of the land, preferably where there is something to see.</summary>
    List<Int2> Towns()
    {
        Dictionary<(int, int), (Int2 Hex, float Luck)> best = [];
        foreach (var hex in map.Hexes)
        {
            if (map.Land(hex) is Terrain.Water or Terrain.Rock) continue;
            var luck = hex.Dice(3) + map.Thing(hex) switch
            {
                Growth.Lamp or Growth.Windmill or Growth.SunkenTower => 1,
                Growth.Trees or Growth.Pines => -1,
                _ => 0,
            };
            var cell = ((int)(hex.Middle.X / Town), (int)(hex.Middle.Y / Town));
            if (!best.TryGetValue(cell, out var known) || luck > known.Luck) best[cell] = (hex, luck);
        }
        return [.. best.Values.Select(town => KeyOf(town.Hex.Middle + Hexes.Corners[1])).Where(ways.ContainsKey)];
    }

    /// <summary>
    /// Searches by cost so far plus an estimate of the rest (A*). The way comes back with the goal
    /// first and both ends included; null means none was found before more than 2500 corners were
    /// reached.
    /// </summary>
    List<Int2>? Find(Int2 from, Int2 to)
    {
        const int farthest = 2500;
        Dictionary<Int2, (float Cost, Int2 Before)> reached = new() { [from] = (0, from) };
        PriorityQueue<Int2, float> open = new();
        open.Enqueue(from, 0);
        var goal = PlaceOf(to);
        while (open.TryDequeue(out var at, out _))
        {
            if (at == to)
            {
                List<Int2> way = [at];
                while (at != from) way.Add(at = reached[at].Before);
                return way;
            }
            if (reached.Count > farthest) return null;
            foreach (var next in ways[at])
            {
                var cost = reached[at].Cost + Price(at, next);
                if (reached.TryGetValue(next, out var known) && known.Cost <= cost) continue;
                reached[next] = (cost, at);
                // The factor 0.3 matches the cheapest price per unit: a built side costs 0.6 for
                // its 2 units, a built bridge 0.4 per unit. A larger one could overrate the rest,
                // and the first arrival might not be the cheapest.
                open.Enqueue(next, cost + Vector2.Distance(PlaceOf(next), goal) * 0.3f);
            }
        }
        return null;
    }

    /// <summary>Ways follow those that exist, bend around rock and woods, and keep away from the shore.</summary>
    float Price(Int2 a, Int2 b)
    {
        var (from, to) = (PlaceOf(a), PlaceOf(b));
        // Must come before the test for built, or a used bridge would cost 0.6 whatever its
        // length. One 10 long costs 26 at first and 4 once built.
        if (bridges.Contains(Ordered(a, b))) return (built.Contains(Ordered(a, b)) ? 0.4f : 2.6f) * Vector2.Distance(from, to);
        if (built.Contains(Ordered(a, b))) return 0.6f;
        var middle = (from + to) / 2;
        var across = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X));
        var price = 1.2f + 2.6f * Waves.At(middle, 22, 40);
        foreach (var side in (int[])[-1, 1])
        {
            // One unit off the middle lies in the hex on that side. Rock on one and trees on the
            // other add 14.9 together.
            var hex = Hexes.At(middle + across * side);
            price += map.Land(hex) == Terrain.Rock ? 14 : map.Thing(hex) is Growth.Trees or Growth.Pines ? 0.9f : 0;
            price += 0.5f * Enumerable.Range(0, 6).Count(next => map.IsWater(hex.Next(next)));
        }
        return price;
    }

    /// <summary>
    /// Each line runs between corners where the number of ways is not two: crossings and dead ends.
    /// Bridges are left out, so a way can end at the shore, and done keeps a line from coming again
    /// from its other end.
    /// </summary>
    IEnumerable<Vector2[]> Smooth()
    {
        var net = built.Except(bridges)
            .SelectMany(way => new[] { way, (way.Item2, way.Item1) })
            .ToLookup(way => way.Item1, way => way.Item2);
        HashSet<(Int2, Int2)> done = [];
        foreach (var ends in net.Where(corner => corner.Count() != 2))
            foreach (var first in ends)
            {
                if (!done.Add(Ordered(ends.Key, first))) continue;
                List<Vector2> line = [PlaceOf(ends.Key)];
                var (before, at) = (ends.Key, first);
                while (true)
                {
                    line.Add(PlaceOf(at));
                    if (net[at].Count() != 2) break;
                    var next = net[at].First(corner => corner != before);
                    if (!done.Add(Ordered(at, next))) break;
                    (before, at) = (at, next);
                }
                for (var round = 0; round < 3; round++) line = Rounder(line);
                yield return [.. line];
            }
    }

    /// <summary>
    /// Cuts corners with points at a quarter and three quarters of each stretch, which doubles the
    /// number of points: 2 become 16 after three rounds. Both ends stay, so that lines still meet
    /// at crossings.
    /// </summary>
    static List<Vector2> Rounder(List<Vector2> line)
    {
        List<Vector2> result = [line[0]];
        for (var i = 0; i + 1 < line.Count; i++)
        {
            result.Add(Vector2.Lerp(line[i], line[i + 1], 0.25f));
            result.Add(Vector2.Lerp(line[i], line[i + 1], 0.75f));
        }
        result.Add(line[^1]);
        return result;
    }

    IEnumerable<Vector2> Lamps()
    {
        const float besideWay = 0.62f, apart = 4.5f;
        List<Vector2> placed = [];
        foreach (var line in Lines)
        {
            var (walked, next, side) = (0f, 2.2f, 1);
            for (var i = 1; i < line.Length; i++)
            {
                walked += Vector2.Distance(line[i - 1], line[i]);
                if (walked < next) continue;
                // Distance and side move on before the check for neighbours, so a lamp that is
                // dropped still uses up its turn.
                next = walked + 6.5f + 3 * Hexes.At(line[i]).Dice(8);
                side = -side;
                var along = Vector2.Normalize(line[i] - line[i - 1]);
                var at = line[i] + new Vector2(-along.Y, along.X) * side * besideWay;
                if (placed.Exists(other => Vector2.Distance(other, at) < apart)) continue;
                placed.Add(at);
                yield return at;
            }
        }
    }

    /// <summary>Corners lie on columns one unit apart, and on half rows.</summary>
    static Int2 KeyOf(Vector2 place) => new((int)MathF.Round(place.X), (int)MathF.Round(place.Y / (Hexes.Row / 2)));

    static Vector2 PlaceOf(Int2 key) => new(key.x, key.y * (Hexes.Row / 2));
    /// <summary>
    /// Gives a side one form for both directions, by x and then by y: (5, 2) and (3, 9) become (3,
    /// 9), (5, 2).
    /// </summary>
    static (Int2, Int2) Ordered(Int2 a, Int2 b) => (a.x, a.y).CompareTo((b.x, b.y)) < 0 ? (a, b) : (b, a);
}
