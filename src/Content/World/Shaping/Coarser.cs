using System.Numerics;

namespace Content.World.Shaping;

/// <summary>
/// Makes the version of a shape for the far view: corners that lie close together move to one place, and become one if their normals agree.
/// Triangles that collapse are removed, above all the bevels.
/// </summary>
public static class Coarser
{
    readonly record struct Place(int X, int Y, int Z);

    public static Shape Of(Shape shape, float grain)
    {
        var result = new Shape { Detail = shape.Detail };
        var places = new Dictionary<Place, (Vector3 Sum, int Count)>();
        var clusters = new Dictionary<(Place, int Facing, int Kind), int>();
        var clusterOf = new int[shape.Corners.Count];
        List<(Place Place, Corner Sum, int Count)> sums = [];
        foreach (var i in shape.Indices.Distinct())
        {
            var corner = shape.Corners[i];
            var place = PlaceOf(corner.Position / grain);
            var there = places.GetValueOrDefault(place);
            places[place] = (there.Sum + corner.Position, there.Count + 1);
            var key = (place, Facing(corner.Normal), corner.Joint * 256 + (int)(corner.Glow * 8));
            if (!clusters.TryGetValue(key, out clusterOf[i]))
            {
                clusters[key] = clusterOf[i] = sums.Count;
                sums.Add((place, new() { Joint = corner.Joint, Glow = corner.Glow, Gloss = corner.Gloss }, 0));
            }
            var (_, sum, count) = sums[clusterOf[i]];
            sum.Normal += corner.Normal;
            sum.Colour += corner.Colour;
            sum.Light += corner.Light;
            sum.Key += corner.Key;
            sums[clusterOf[i]] = (place, sum, count + 1);
        }
        foreach (var (place, sum, count) in sums)
            result.Corners.Add(sum with
            {
                Position = places[place].Sum / places[place].Count,
                Normal = Vector3.Normalize(sum.Normal),
                Colour = sum.Colour / count,
                Light = sum.Light / count,
                Key = sum.Key / count,
            });
        var seen = new HashSet<(int, int, int)>();
        for (var t = 0; t < shape.Indices.Count; t += 3)
        {
            int a = clusterOf[shape.Indices[t]], b = clusterOf[shape.Indices[t + 1]], c = clusterOf[shape.Indices[t + 2]];
            var (pa, pb, pc) = (result.Corners[a].Position, result.Corners[b].Position, result.Corners[c].Position);
            // thin ones stay: without them one would see through the edges
            if (pa == pb || pb == pc || pc == pa || !seen.Add((a, b, c))) continue;
            var facing = shape.Corners[shape.Indices[t]].Normal + shape.Corners[shape.Indices[t + 1]].Normal
                + shape.Corners[shape.Indices[t + 2]].Normal;
            var isTurnedOver = Vector3.Dot(Vector3.Cross(pc - pa, pb - pa), facing) < 0;
            result.Indices.AddRange(isTurnedOver ? [a, c, b] : [a, b, c]);
        }
        return result;
    }

    static Place PlaceOf(Vector3 at) => new((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z));

    /// <summary>One of six directions. A box keeps its edges; a ball becomes a rounded die.</summary>
    static int Facing(Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        return axis * 2 + (normal[axis] > 0 ? 1 : 0);
    }
}
