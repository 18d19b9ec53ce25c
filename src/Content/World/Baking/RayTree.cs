/*
 * Answers ray queries against a shape whose triangles are copied once, in the constructor, into a
 * tree of boxes. Growing fills the lists, which then become arrays that are only read. Find and
 * IsBlocked both go through Walk, which descends from box to box, nearest first, and hands groups
 * of triangles to Try. Find narrows its hit until nothing nearer is left, while IsBlocked stops at
 * the first triangle that casts a shadow. Later changes to the shape need a new tree.
 */
using System.Numerics;
using System.Runtime.Intrinsics;
using Content.World.Shaping;

namespace Content.World.Baking;

/// <summary>Finds the triangle that a ray hits. Boxes and triangles are tried eight at a time.</summary>
public sealed partial class RayTree
{
    /// <summary>
    /// A box leaves at most seven others waiting while one is tried, so thirteen levels of boxes
    /// need 91 places. Six of those levels may be uneven; the seven halved ones below are enough
    /// for 8^8 triangles, about 16.7 million, under one box at depth 6.
    /// </summary>
    const int MostWaiting = 92;

    readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, int Index, bool Glows)
    {
        public Vector3 Min => Vector3.Min(A, Vector3.Min(B, C));
        public Vector3 Max => Vector3.Max(A, Vector3.Max(B, C));
        public Vector3 Middle => (A + B + C) / 3;
    }

    readonly record struct Boxes(Eight Min, Eight Max);

    /// <param name="Shades">Which of them stop the light of lamps, a bit for each.</param>
    readonly record struct Triangles(Eight A, Eight Ab, Eight Ac, uint Shades);

    /// <summary>
    /// U is the weight of the second corner and V that of the third; the first has 1 - U - V.
    /// Distance counts in lengths of the ray's direction, so it is a true distance only if that is
    /// normalized.
    /// </summary>
    public readonly record struct Hit(int Triangle, float U, float V, float Distance);

    /// <summary>
    /// Stays empty for a shape of eight triangles or fewer, which form a single group without a
    /// box.
    /// </summary>
    readonly Boxes[] boxes;
    readonly Triangles[] triangles;

    /// <summary>What is in each box: more boxes, or the complement of its triangles.</summary>
    readonly int[] contents;

    /// <summary>The numbers that the triangles have in the shape.</summary>
    readonly int[] numbers;

    public RayTree(Shape scene)
    {
        var all = new Triangle[scene.Indices.Count / 3];
        for (var i = 0; i < all.Length; i++)
        {
            Corner a = scene.Corners[scene.Indices[i * 3]],
                b = scene.Corners[scene.Indices[i * 3 + 1]],
                c = scene.Corners[scene.Indices[i * 3 + 2]];
            // Only the first corner decides whether the triangle glows, and a glow of exactly 1.5
            // still casts a shadow.
            all[i] = new(a.Position, b.Position, c.Position, i, a.Glow > 1.5f);
        }
        var growing = new Growing();
        if (all.Length > 0) growing.Add(all, 0);
        (boxes, triangles, contents, numbers) = ([.. growing.Boxes], [.. growing.Triangles], [.. growing.Contents], [.. growing.Numbers]);
    }

    /// <summary>Finds the nearest hit.</summary>
    public bool Find(Vector3 from, Vector3 along, float reach, out Hit hit) => Walk(from, along, reach, false, out hit);

    /// <summary>
    /// Whether anything stands between a point and a lamp. Glowing triangles don't count, so that a lamp shines through its own flame.
    /// </summary>
    public bool IsBlocked(Vector3 from, Vector3 along, float reach) => Walk(from, along, reach, true, out _);

    /// <summary>
    /// Keeps its state on its own stack, so many threads can cast rays through one tree at once.
    /// After a miss, hit has triangle -1 and the full reach as its distance.
    /// </summary>
    bool Walk(Vector3 from, Vector3 along, float reach, bool shadow, out Hit hit)
    {
        hit = new(-1, 0, 0, reach);
        if (triangles.Length == 0) return false;
        var (start, ray) = (Eight.Of(from), Eight.Of(along));
        // The tiny addend turns a zero component into 1e12 instead of infinity, which would give
        // NaN for a start exactly on the side of a box.
        var inverse = Eight.Of(Vector3.One / (along + new Vector3(1e-12f)));
        Span<(int Content, float Distance)> waiting = stackalloc (int, float)[MostWaiting];
        Span<float> distances = stackalloc float[Eight.Count];
        var content = boxes.Length > 0 ? 0 : ~0;
        for (var top = 0; ;)
        {
            var nearest = float.PositiveInfinity;
            if (content < 0)
            {
                if (Try(~content, start, ray, shadow, ref hit) && shadow) return true;
            }
            else
            {
                ref readonly var box = ref boxes[content];
                // Distances to the two planes of each axis. The ray is inside from the last entry
                // to the first exit: 2 to 5 in x and 3 to 4 in y make 3 to 4.
                var (a, b) = ((box.Min - start) * inverse, (box.Max - start) * inverse);
                var (near, far) = (Eight.Min(a, b), Eight.Max(a, b));
                var enter = Vector256.MaxNative(Vector256.MaxNative(near.X, near.Y), Vector256.MaxNative(near.Z, Vector256<float>.Zero));
                // Capping the exit at the hit so far closes boxes that begin behind it.
                var leave = Vector256.MinNative(
                    Vector256.MinNative(far.X, far.Y), Vector256.MinNative(far.Z, Vector256.Create(hit.Distance)));
                enter.CopyTo(distances);
                // the nearest is tried next: after a hit there, the others can often be skipped
                var first = content * Eight.Count;
                for (var open = Vector256.LessThanOrEqual(enter, leave).ExtractMostSignificantBits(); open != 0; open &= open - 1)
                {
                    var i = BitOperations.TrailingZeroCount(open);
                    var (other, distance) = (contents[first + i], distances[i]);
                    // The nearer one becomes content and the other waits. For distances 5, 3, 7,
                    // the 5 is taken first, then 3 replaces it and 5 waits, then 7 waits. The old
                    // content comes out with infinity and is dropped.
                    if (distance < nearest) (other, distance, content, nearest) = (content, nearest, other, distance);
                    if (distance < float.PositiveInfinity) waiting[top++] = (other, distance);
                }
            }
            // After a group, or a box with nothing open, nearest is infinite and the next one is
            // fetched. Those that waited while a nearer hit was found are skipped.
            while (nearest >= hit.Distance)
            {
                if (top == 0) return hit.Triangle >= 0;
                (content, nearest) = waiting[--top];
            }
        }
    }

    /// <summary>
    /// Solves for the point where the ray meets each triangle's plane, as weights u and v of its
    /// edges. The result only matters for shadows; otherwise a hit is passed on through the
    /// parameter.
    /// </summary>
    bool Try(int group, in Eight start, in Eight ray, bool shadow, ref Hit hit)
    {
        ref readonly var all = ref triangles[group];
        var p = Eight.Cross(ray, all.Ac);
        var determinant = Eight.Dot(all.Ab, p);
        // May be infinite for a ray along the plane; the test of the determinant below sorts that
        // out. Its absolute value is tested, so backs are hit too.
        var scale = Vector256<float>.One / determinant;
        var s = start - all.A;
        var u = Eight.Dot(s, p) * scale;
        var q = Eight.Cross(s, all.Ab);
        var v = Eight.Dot(ray, q) * scale;
        var distance = Eight.Dot(all.Ac, q) * scale;
        var isHit = Vector256.GreaterThanOrEqual(Vector256.Abs(determinant), Vector256.Create(1e-9f))
            & Vector256.GreaterThanOrEqual(Vector256.MinNative(u, v), Vector256<float>.Zero)
            & Vector256.LessThanOrEqual(u + v, Vector256<float>.One)
            & Vector256.GreaterThan(distance, Vector256.Create(1e-4f))
            & Vector256.LessThan(distance, Vector256.Create(hit.Distance));
        var hits = isHit.ExtractMostSignificantBits();
        if (shadow) return (hits & all.Shades) != 0;
        // The mask was made with the old distance, so each hit is compared again: of 5, 3 and 4,
        // the 5 is taken, then the 3, and the 4 is passed over.
        for (; hits != 0; hits &= hits - 1)
        {
            var i = BitOperations.TrailingZeroCount(hits);
            if (distance[i] < hit.Distance) hit = new(numbers[group * Eight.Count + i], u[i], v[i], distance[i]);
        }
        return false;
    }
}
