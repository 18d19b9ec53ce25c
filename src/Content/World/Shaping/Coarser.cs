using System.Numerics;

namespace Content.World.Shaping;

/// <summary>The same shape for the far view: corners that lie close together and look the same way become one, and what collapses goes.</summary>
public static class Coarser
{
    public static Shape Of(Shape shape, float grain)
    {
        var result = new Shape { Detail = shape.Detail };
        var cells = new Dictionary<(int, int, int, int, int), int>();
        var cellOf = new int[shape.Corners.Count];
        List<(Corner Sum, int Count)> sums = [];
        foreach (var i in shape.Indices.Distinct())
        {
            var corner = shape.Corners[i];
            var at = corner.Position / grain;
            var key = ((int)MathF.Round(at.X), (int)MathF.Round(at.Y), (int)MathF.Round(at.Z), Facing(corner.Normal), corner.Joint * 256 + (int)(corner.Glow * 8));
            if (!cells.TryGetValue(key, out cellOf[i]))
            {
                cells[key] = cellOf[i] = sums.Count;
                sums.Add((new() { Joint = corner.Joint, Glow = corner.Glow, Gloss = corner.Gloss }, 0));
            }
            var (sum, count) = sums[cellOf[i]];
            sum.Position += corner.Position;
            sum.Normal += corner.Normal;
            sum.Colour += corner.Colour;
            sum.Light += corner.Light;
            sum.Key += corner.Key;
            sums[cellOf[i]] = (sum, count + 1);
        }
        foreach (var (sum, count) in sums)
            result.Corners.Add(sum with
            {
                Position = sum.Position / count,
                Normal = Vector3.Normalize(sum.Normal),
                Colour = sum.Colour / count,
                Light = sum.Light / count,
                Key = sum.Key / count,
            });
        var seen = new HashSet<(int, int, int)>();
        for (var t = 0; t < shape.Indices.Count; t += 3)
        {
            int a = cellOf[shape.Indices[t]], b = cellOf[shape.Indices[t + 1]], c = cellOf[shape.Indices[t + 2]];
            var (pa, pb, pc) = (result.Corners[a].Position, result.Corners[b].Position, result.Corners[c].Position);
            var area = Vector3.Cross(pc - pa, pb - pa).Length();
            if (area < grain * grain * 0.05f || !seen.Add((a, b, c))) continue;
            result.Indices.AddRange([a, b, c]);
        }
        return result;
    }

    /// <summary>One of six sides: a box keeps its edges, a ball becomes a rounded die.</summary>
    static int Facing(Vector3 normal)
    {
        var size = Vector3.Abs(normal);
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        return axis * 2 + (normal[axis] > 0 ? 1 : 0);
    }
}
