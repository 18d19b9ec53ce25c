/*
 * Thins out a shape by sliding a corner along an edge onto a neighbour, which removes the
 * triangles between the two and stretches the others over the gap. Apply runs passes in which
 * Remove picks the neighbours allowed, Slide tests and performs the move, and Finds and Loss judge
 * the look where corners have gone. The corners themselves stay as they are; only the index list,
 * which is the shape's own, and the lists derived from it change. Slide must keep these in step,
 * because later moves rely on them.
 */
using System.Numerics;

namespace Content.World.Shaping;

/// <summary>
/// Removes corners that make no visible difference: those in a flat face or on a straight edge whose light and colour equal what their
/// neighbours give. Walls keep corners only where shadows fall.
/// </summary>
public sealed class Simpler
{
    /// <summary>
    /// Cosines: faces count as one plane up to about 2.6 degrees apart, and a border as straight up
    /// to about 1.8 degrees.
    /// </summary>
    const float Flat = 0.999f, Straight = 0.9995f;

    readonly Corner[] corners;
    readonly List<int> indices;
    readonly List<int>[] trianglesOf;
    /// <summary>
    /// For a triangle, the removed corners that it now covers, or null. They are tested again at
    /// later moves, so that small errors can't add up.
    /// </summary>
    readonly List<int>?[] missing;
    readonly float tolerance;
    readonly List<(int Corner, int Triangle)> moved = [];

    Simpler(Shape shape, float tolerance)
    {
        this.tolerance = tolerance;
        corners = [.. shape.Corners];
        indices = shape.Indices;
        missing = new List<int>?[indices.Count / 3];
        trianglesOf = [.. corners.Select(_ => new List<int>())];
        for (var i = 0; i < indices.Count; i++) trianglesOf[indices[i]].Add(i / 3);
    }

    /// <param name="tolerance">How much the visible result may differ, as a share of its brightness.</param>
    public static void Apply(Shape shape, float tolerance)
    {
        shape.Weld();
        var simpler = new Simpler(shape, tolerance);
        // One removal can make room for another, so passes repeat until one removes nothing, at
        // most 8 times.
        for (var round = 0; round < 8 && simpler.Pass() > 0; round++) { }
        // Slide writes -1 into all three places of a triangle that vanishes, which is what this
        // condition looks for.
        shape.Keep(t => shape.Indices[t] >= 0);
    }

    int Pass()
    {
        var removed = 0;
        // A corner already removed has an empty list and is passed over here.
        for (var corner = 0; corner < corners.Length; corner++)
            if (trianglesOf[corner].Count > 1 && Remove(corner)) removed++;
        return removed;
    }

    bool Remove(int corner)
    {
        // a corner on the border of a face may only move along it, to one of its two neighbours there
        Span<int> edge = stackalloc int[2];
        var ends = 0;
        foreach (var triangle in trianglesOf[corner])
            for (var k = 0; k < 3; k++)
            {
                var other = indices[triangle * 3 + k];
                if (other == corner || edge[..ends].Contains(other) || !IsEdge(corner, other, triangle)) continue;
                // Where three or more borders meet, the corner is needed to hold them together.
                if (ends == 2) return false;
                edge[ends++] = other;
            }
        // One border alone ends here, and sliding its end would shorten it.
        if (ends == 1) return false;
        if (ends == 2)
        {
            // Both directions run from edge[1] towards edge[0], so a straight border gives a
            // product near 1.
            var a = Vector3.Normalize(corners[edge[0]].Position - corners[corner].Position);
            var b = Vector3.Normalize(corners[corner].Position - corners[edge[1]].Position);
            return Vector3.Dot(a, b) > Straight && (Slide(corner, edge[0]) || Slide(corner, edge[1]));
        }
        // A successful Slide empties the list that is being walked, so the loop must be left at
        // once.
        foreach (var triangle in trianglesOf[corner])
            for (var k = 0; k < 3; k++)
                if (indices[triangle * 3 + k] is var other && other != corner && Slide(corner, other)) return true;
        return false;
    }

    /// <summary>
    /// Moves the corner onto a neighbour, if no triangle turns over and all corners removed so far are still reproduced well enough.
    /// </summary>
    bool Slide(int corner, int to)
    {
        var around = trianglesOf[corner];
        foreach (var triangle in around)
        {
            if (Has(triangle, to)) continue;
            var (a, b, c) = PlacesOf(After(triangle, corner, to));
            // The length of the cross product is twice the new area. Slivers, triangles that turn
            // over and those that tilt further than Flat allows are refused.
            var cross = Vector3.Cross(c - a, b - a);
            var area = Vector3.Dot(cross, FacingOf(triangle));
            if (area < 1e-4f || area < Flat * cross.Length()) return false;
        }
        moved.Clear();
        foreach (var triangle in around)
        {
            // The corner is looked up once for each triangle around it. On a crease it must
            // therefore be reproduced on both sides, since Finds accepts only triangles that face
            // like the old one.
            if (!Finds(corner, triangle, corner, to)) return false;
            foreach (var lost in missing[triangle] ?? [])
                if (!Finds(lost, triangle, corner, to)) return false;
        }

        // Up to here a refusal leaves the mesh untouched. All old lists are cleared before any is
        // filled, or entries just added would be lost again.
        foreach (var triangle in around) missing[triangle] = null;
        foreach (var (lost, triangle) in moved)
            if (missing[triangle]?.Contains(lost) != true) (missing[triangle] ??= []).Add(lost);
        foreach (var triangle in around)
        {
            var goes = Has(triangle, to);
            for (var k = 0; k < 3; k++)
            {
                ref var index = ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(indices)[triangle * 3 + k];
                if (goes)
                {
                    // The corner's own list is being walked, so it is left alone here and cleared
                    // after the loop.
                    if (index != corner) trianglesOf[index].Remove(triangle);
                    index = -1;
                }
                else if (index == corner) index = to;
            }
            if (!goes) trianglesOf[to].Add(triangle);
        }
        around.Clear();
        return true;
    }

    /// <summary>Finds the triangle that covers a removed corner after the move, and compares the light and colour there.</summary>
    bool Finds(int lost, int before, int corner, int to)
    {
        var at = corners[lost].Position;
        var facing = FacingOf(before);
        var (best, loss, where) = (float.MinValue, 0f, -1);
        foreach (var triangle in trianglesOf[corner])
        {
            if (Has(triangle, to) || Vector3.Dot(FacingOf(triangle), facing) < Flat) continue;
            var after = After(triangle, corner, to);
            var (a, b, c) = PlacesOf(after);
            var area = Vector3.Dot(Vector3.Cross(c - a, b - a), facing);
            // The weights of a, b and c at the lost corner are u, v and 1 - u - v. With a (0, 0),
            // b (1, 0), c (0, 1) and the corner at (0.25, 0.25) they are 0.5, 0.25 and 0.25, so
            // inside is 0.25. It is negative outside the triangle.
            var u = Vector3.Dot(Vector3.Cross(c - at, b - at), facing) / area;
            var v = Vector3.Dot(Vector3.Cross(a - at, c - at), facing) / area;
            var inside = MathF.Min(MathF.Min(u, v), 1 - u - v);
            if (inside <= best) continue;
            (best, where) = (inside, triangle);
            loss = Loss(corners[lost], corners[after.A], corners[after.B], corners[after.C], u, v);
        }
        if (where < 0 || best < -0.05f || loss > tolerance) return false;
        moved.Add((lost, where));
        return true;
    }

    (int A, int B, int C) After(int triangle, int corner, int to)
    {
        return (Moved(0), Moved(1), Moved(2));

        int Moved(int k) => indices[triangle * 3 + k] is var index && index == corner ? to : index;
    }

    (Vector3 A, Vector3 B, Vector3 C) PlacesOf((int A, int B, int C) triangle) =>
        (corners[triangle.A].Position, corners[triangle.B].Position, corners[triangle.C].Position);

    static float Loss(in Corner at, in Corner a, in Corner b, in Corner c, float u, float v)
    {
        // Light and colour are blended separately, then multiplied. A brightness of 1 that becomes
        // 0.9 in the same hue loses 0.1 / 1.04, about 0.096; the 0.04 keeps the division finite
        // for black corners.
        var w = 1 - u - v;
        var seen = (a.Light * u + b.Light * v + c.Light * w) * (a.Colour * u + b.Colour * v + c.Colour * w);
        var key = a.Key * u + b.Key * v + c.Key * w;
        var was = at.Light * at.Colour;
        return ((was - seen).Length() + 0.3f * at.Colour.Length() * MathF.Abs(at.Key - key)) / (was.Length() + 0.04f)
            + MathF.Abs(at.Glow - a.Glow);
    }

    bool IsEdge(int a, int b, int triangle)
    {
        var facing = FacingOf(triangle);
        foreach (var other in trianglesOf[a])
            if (other != triangle && Has(other, b)) return Vector3.Dot(FacingOf(other), facing) < Flat;
        // Without a second triangle, the edge is an open border.
        return true;
    }

    bool Has(int triangle, int corner) =>
        indices[triangle * 3] == corner || indices[triangle * 3 + 1] == corner || indices[triangle * 3 + 2] == corner;

    /// <summary>
    /// The factors have the same order as in Shape.Face, so the result points the way the normals
    /// do. A vanished triangle has no facing, as its indices are -1.
    /// </summary>
    Vector3 FacingOf(int triangle)
    {
        var a = corners[indices[triangle * 3]].Position;
        var b = corners[indices[triangle * 3 + 1]].Position;
        var c = corners[indices[triangle * 3 + 2]].Position;
        return Vector3.Normalize(Vector3.Cross(c - a, b - a));
    }
}
