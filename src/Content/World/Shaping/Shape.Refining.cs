using System.Numerics;
using Engine.Graphics;

namespace Content.World.Shaping;

public sealed partial class Shape
{
    /// <summary>Splits every edge that is longer than the limit, so that baked light has corners to be stored in.</summary>
    public void Subdivide(float longest)
    {
        var middles = new Dictionary<(int, int), int>();
        Subdivide((i, j) =>
        {
            var (p, q) = (Corners[i], Corners[j]);
            if (p.Backdrop || Vector3.DistanceSquared(p.Position, q.Position) <= longest * longest) return -1;
            var key = i < j ? (i, j) : (j, i);
            if (middles.TryGetValue(key, out var middle)) return middle;
            Corners.Add(p with
            {
                Position = (p.Position + q.Position) / 2,
                Normal = Vector3.Normalize(p.Normal + q.Normal),
                Colour = (p.Colour + q.Colour) / 2,
            });
            return middles[key] = Corners.Count - 1;
        });
    }

    /// <summary>
    /// Splits edges until none has a corner in its middle any more. Neighbouring triangles split a shared edge alike, so no cracks appear.
    /// </summary>
    /// <param name="middleOf">The corner that splits the edge between two others, or -1.</param>
    public void Subdivide(Func<int, int, int> middleOf)
    {
        for (var split = true; split;)
        {
            split = false;
            var old = Indices.ToArray();
            Indices.Clear();
            for (var t = 0; t < old.Length; t += 3)
            {
                int a = old[t], b = old[t + 1], c = old[t + 2];
                int ab = middleOf(a, b), bc = middleOf(b, c), ca = middleOf(c, a);
                split |= ab >= 0 || bc >= 0 || ca >= 0;
                Indices.AddRange((ab >= 0, bc >= 0, ca >= 0) switch
                {
                    (false, false, false) => [a, b, c],
                    (true, false, false) => [a, ab, c, ab, b, c],
                    (false, true, false) => [a, b, bc, a, bc, c],
                    (false, false, true) => [a, b, ca, ca, b, c],
                    (true, true, false) => [ab, b, bc, a, ab, bc, a, bc, c],
                    (false, true, true) => [bc, c, ca, a, b, bc, a, bc, ca],
                    (true, false, true) => [a, ab, ca, ab, b, c, ab, c, ca],
                    _ => [a, ab, ca, ab, b, bc, ca, bc, c, ab, bc, ca],
                });
            }
        }
    }

    /// <summary>Merges corners that are equal in everything.</summary>
    public void Weld()
    {
        var places = new Dictionary<(Vertex, float), int>();
        var welded = new int[Corners.Count];
        Array.Fill(welded, -1);
        List<Corner> kept = [];
        for (var i = 0; i < Indices.Count; i++)
        {
            var at = Indices[i];
            if (welded[at] < 0)
            {
                var place = (Corners[at].Pack(), Corners[at].Key);
                if (!places.TryGetValue(place, out welded[at]))
                {
                    places[place] = welded[at] = kept.Count;
                    kept.Add(Corners[at]);
                }
            }
            Indices[i] = welded[at];
        }
        Corners.Clear();
        Corners.AddRange(kept);
    }

    public void Keep(bool[] triangles) => Keep(t => triangles[t / 3]);

    /// <summary>Keeps only the triangles that pass.</summary>
    public void Keep(Func<int, bool> passes, int from = 0)
    {
        var kept = from;
        for (var t = from; t < Indices.Count; t += 3)
        {
            if (!passes(t)) continue;
            for (var k = 0; k < 3; k++) Indices[kept++] = Indices[t + k];
        }
        Indices.RemoveRange(kept, Indices.Count - kept);
    }
}
