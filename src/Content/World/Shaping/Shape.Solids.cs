/*
 * Adds solid bodies to a Shape: boxes, stones, turned bodies and tubes. Drum and Egg only compute
 * a profile and hand it to Lathe, Ball goes through Egg, and Curve samples a path for Tube. Box,
 * Stone, Lathe and Tube do the real work: they call NewShade, add corners with normals, and join
 * them through Face by computed indices, so the order in which corners are added must match the
 * index sums.
 */
using System.Numerics;

namespace Content.World.Shaping;

/// <summary>
/// The bit number is axis * 2 + side, with side 1 towards plus; Box relies on this order. Back, 32,
/// is bit 5: axis 2 (z), plus side.
/// </summary>
[Flags]
public enum Sides { None = 0, Left = 1, Right = 2, Bottom = 4, Top = 8, Front = 16, Back = 32 }

public sealed partial class Shape
{
    /// <summary>
    /// Scales a segment count by Detail but doesn't bring it below 7; counts up to 7 stay as they
    /// are. At Detail 0.5, 16 becomes 8 and 10 becomes 7.
    /// </summary>
    int Coarser(int segments) => segments <= 7 ? segments : Math.Max(7, (int)MathF.Round(segments * Detail));

    public void Box(float x, float y, float z, float width, float height, float depth, float bevel = 0.12f, Sides hidden = Sides.None) =>
        Box(new(x, y, z), new(width, height, depth), bevel, hidden);

    /// <summary>A box with bevelled edges that are shaded round. Hidden sides aren't made.</summary>
    public void Box(Vector3 centre, Vector3 size, float bevel = 0.12f, Sides hidden = Sides.None)
    {
        NewShade();
        var half = size / 2;
        // Kept below half the smallest side, so the flat faces never shrink to nothing or turn
        // inside out.
        bevel = MathF.Min(bevel, 0.48f * MathF.Min(size.X, MathF.Min(size.Y, size.Z)));
        Span<int> corner = stackalloc int[24];
        for (var i = 0; i < 8; i++)
        {
            // Bits 0, 1 and 2 of i choose the sign of x, y and z: 5 gives (1, -1, 1).
            var sign = new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
            var outer = sign * half;
            var inner = sign * (half - new Vector3(bevel));
            // Each corner is added three times, once on every face it touches, with that face's
            // normal. Index i * 3 + axis finds the copy, and the bevels blend between copies,
            // which makes them look round.
            corner[i * 3] = Add(centre + inner with { X = outer.X }, new(sign.X, 0, 0));
            corner[i * 3 + 1] = Add(centre + inner with { Y = outer.Y }, new(0, sign.Y, 0));
            corner[i * 3 + 2] = Add(centre + inner with { Z = outer.Z }, new(0, 0, sign.Z));
        }
        for (var axis = 0; axis < 3; axis++)
        {
            int u = 1 << (axis + 1) % 3, v = 1 << (axis + 2) % 3, w = 1 << axis;
            for (var side = 0; side < 2; side++)
            {
                if (Hidden(axis, side)) continue;
                var at = side * w;
                Face(corner[at * 3 + axis], corner[(at | u) * 3 + axis], corner[(at | u | v) * 3 + axis], corner[(at | v) * 3 + axis]);
            }
            // the four edges that run along this axis
            int p = (axis + 1) % 3, q = (axis + 2) % 3;
            for (var edge = 0; edge < 4; edge++)
            {
                // A bevel needs both its faces. A box therefore ends one bevel short of a hidden
                // side: 2 deep with a bevel of 0.2 and no back, it is 1.8 deep.
                if (Hidden(p, edge & 1) || Hidden(q, edge >> 1)) continue;
                var at = (edge & 1) * (1 << p) + (edge >> 1) * (1 << q);
                Face(corner[at * 3 + p], corner[(at | w) * 3 + p], corner[(at | w) * 3 + q], corner[at * 3 + q]);
            }
        }
        // The small triangles at the tips need all three faces. A box with nothing hidden comes to
        // 12 + 24 + 8 = 44 triangles.
        for (var i = 0; i < 8; i++)
            if (!Hidden(0, i & 1) && !Hidden(1, i >> 1 & 1) && !Hidden(2, i >> 2))
                Face(corner[i * 3], corner[i * 3 + 1], corner[i * 3 + 2]);

        bool Hidden(int axis, int side) => ((int)hidden >> (axis * 2 + side) & 1) == 1;
    }

    /// <summary>A stone of only 10 triangles: a front face and four sloping rims that recede by the depth.</summary>
    public void Stone(float left, float bottom, float right, float top, float z, float depth = 0.35f, float bevel = 0.22f)
    {
        NewShade();
        bevel = MathF.Min(bevel, 0.4f * MathF.Min(right - left, top - bottom));
        Span<int> corner = stackalloc int[8];
        for (var i = 0; i < 4; i++)
        {
            // Runs round from bottom left through bottom right and top right to top left, so that
            // i and i + 1 are neighbours.
            var (x, y) = (i is 1 or 2 ? 1 : -1, i >= 2 ? 1 : -1);
            var outer = new Vector3(x > 0 ? right : left, y > 0 ? top : bottom, z + depth);
            corner[i] = Add(outer + new Vector3(-x * bevel, -y * bevel, -depth), -Vector3.UnitZ);
            corner[i + 4] = Add(outer, new(x, y, -0.55f));
        }
        Face(corner[0], corner[1], corner[2], corner[3]);
        for (var i = 0; i < 4; i++) Face(corner[i], corner[(i + 1) % 4], corner[(i + 1) % 4 + 4], corner[i + 4]);
    }

    /// <summary>
    /// Turns a profile of (radius, height) about the y axis. Bends sharper than the crease angle (in degrees) get a hard edge.
    /// </summary>
    public void Lathe(
        ReadOnlySpan<Vector2> profile, int segments = 16, float crease = 50, float wobble = 0, float from = 0, float sweep = 360)
    {
        // The profile's direction decides which way the surface faces: outward is to the right of
        // travel, so an outer wall must run upwards.
        NewShade();
        segments = Coarser(segments);
        List<(Vector2 Point, Vector2 Normal)> rows = [];
        var limit = MathF.Cos(crease * MathF.PI / 180);
        for (var i = 0; i < profile.Length; i++)
        {
            Vector2? before = i > 0 ? Outward(profile[i - 1], profile[i]) : null;
            Vector2? after = i + 1 < profile.Length ? Outward(profile[i], profile[i + 1]) : null;
            // A sharp bend puts the point in twice, once with each normal, which makes a hard
            // edge. With a crease of 50 a right angle is split, as 0 < 0.64; otherwise the two
            // normals are averaged.
            if (before is { } b && after is { } a && Vector2.Dot(a, b) < limit) rows.AddRange([(profile[i], b), (profile[i], a)]);
            else rows.Add((profile[i], Vector2.Normalize((before ?? default) + (after ?? default))));
        }
        var start = Corners.Count;
        // One column more than there are segments: the last closes a full turn on the first, or
        // ends a partial sweep, which stays open at its sides.
        for (var s = 0; s <= segments; s++)
        {
            var angle = (from + sweep * s / segments) * MathF.PI / 180;
            var (sin, cos) = MathF.SinCos(angle);
            // Angles are multiplied by whole numbers, so the wobble meets itself after a full
            // turn. It changes the radius by at most its own share and leaves the normals alone.
            var push = wobble == 0 ? 1 : 1 + wobble * MathF.Sin(angle * 3 + seed) * MathF.Cos(angle * 2 + 1.3f);
            foreach (var (point, normal) in rows)
                Add(new(point.X * push * cos, point.Y, point.X * push * sin), new(normal.X * cos, normal.Y, normal.X * sin));
        }
        for (var s = 0; s < segments; s++)
            for (var row = 0; row + 1 < rows.Count; row++)
            {
                // Skips the empty strip between the two copies of a hard-edged point.
                if (rows[row].Point == rows[row + 1].Point) continue;
                int a = start + s * rows.Count + row, b = a + rows.Count;
                Face(a, b, b + 1, a + 1);
            }

        static Vector2 Outward(Vector2 a, Vector2 b)
        {
            var along = b - a;
            // Equal points have no direction; a fixed one avoids NaN.
            return along == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(new(along.Y, -along.X));
        }
    }

    /// <summary>An upright cylinder or truncated cone with rounded rims.</summary>
    public void Drum(
        float x, float y, float z, float bottomRadius, float topRadius, float height, float bevel = 0.12f, int segments = 14,
        bool openBottom = false)
    {
        using var _ = Move(x, y, z);
        // Leaves at least a tenth of the height between the two bevels.
        bevel = MathF.Min(bevel, height * 0.45f);
        var inTop = MathF.Max(0, topRadius - bevel);
        Span<Vector2> profile = openBottom
            ? [new(bottomRadius, 0), new(topRadius, height - bevel), new(inTop, height), new(0, height)]
            : [
                new(0, 0),
                new(MathF.Max(0, bottomRadius - bevel), 0),
                new(bottomRadius, bevel),
                new(topRadius, height - bevel),
                new(inTop, height),
                new(0, height),
            ];
        // At 62 degrees the 45 degree bends of a straight drum's bevels are shaded smoothly.
        Lathe(profile, segments, 62);
    }

    /// <summary>An ellipsoid whose lower half may have another height, for heads, loaves and boulders.</summary>
    public void Egg(Vector3 centre, Vector3 radius, float lowerHeight = 0, int segments = 14, int rings = 8, float power = 1)
    {
        // The scale supplies the x and z radii, so the profile's radius runs from 0 to 1 while its
        // heights are already real.
        using var _ = Place(Matrix4x4.CreateScale(radius.X, 1, radius.Z) * Matrix4x4.CreateTranslation(centre));
        if (lowerHeight == 0) lowerHeight = radius.Y;
        // The shift by 3 lowers the limit for rings from 7 to 4: at Detail 0.5, 8 rings become 4.
        rings = Coarser(rings + 3) - 3;
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rings);
            // Starts at the bottom, where cos is 1. Rounding can put sin just below 0, and Pow
            // would then give NaN for a fractional power. A power above 1 slims the ends, one
            // below 1 fills them out.
            profile[i] = new(MathF.Pow(MathF.Max(0, sin), power), -cos * (cos > 0 ? lowerHeight : radius.Y));
        }
        Lathe(profile, segments, 100);
    }

    public void Ball(float x, float y, float z, float radius, int segments = 12, int rings = 7) =>
        Egg(new(x, y, z), new(radius), 0, segments, rings);

    public void Tube(Vector3 from, Vector3 to, float radius, float? endRadius = null, int segments = 8) =>
        Tube([from, to], [radius, endRadius ?? radius], segments);

    /// <summary>A round tube through points with a radius for each, with rounded ends: a rope, horn, branch or limb.</summary>
    public void Tube(ReadOnlySpan<Vector3> path, ReadOnlySpan<float> radii, int segments = 8, bool capped = true)
    {
        // The path needs at least two points, and neighbours must differ, or the directions can't
        // be normalised.
        NewShade();
        segments = Coarser(segments);
        var start = Corners.Count;
        var side = Vector3.Zero;
        for (var i = 0; i < path.Length; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            // The first ring picks a side across the path, using x where the path is nearly
            // vertical and y would give almost nothing. Later rings straighten the previous side
            // against the new direction, which keeps the tube from twisting.
            side = Vector3.Normalize(side == Vector3.Zero
                ? Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY)
                : side - along * Vector3.Dot(side, along));
            var up = Vector3.Cross(along, side);
            // A list shorter than the path repeats its last radius.
            var radius = radii[Math.Min(i, radii.Length - 1)];
            for (var s = 0; s <= segments; s++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * s / segments);
                var normal = side * cos + up * sin;
                Add(path[i] + normal * radius, normal);
            }
        }
        var row = segments + 1;
        for (var i = 0; i + 1 < path.Length; i++)
            for (var s = 0; s < segments; s++)
            {
                var a = start + i * row + s;
                Face(a, a + 1, a + 1 + row, a + row);
            }
        if (!capped) return;
        Cap(path[0], Vector3.Normalize(path[0] - path[1]), radii[0], start);
        Cap(
            path[^1],
            Vector3.Normalize(path[^1] - path[^2]),
            radii[Math.Min(path.Length, radii.Length) - 1],
            start + (path.Length - 1) * row);

        // The tip stands out by half a radius and shares the ring's corners, so normals turn from
        // sideways to outward and the low cone looks round.
        void Cap(Vector3 centre, Vector3 outward, float radius, int ring)
        {
            var tip = Add(centre + outward * radius * 0.5f, outward);
            for (var s = 0; s < segments; s++) Face(tip, ring + s, ring + s + 1);
        }
    }

    /// <summary>A bent rod. It curves towards the middle point without reaching it.</summary>
    public void Curve(Vector3 from, Vector3 towards, Vector3 to, float radius, float? endRadius = null, int steps = 7, int segments = 7)
    {
        Span<Vector3> path = stackalloc Vector3[steps + 1];
        Span<float> radii = stackalloc float[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var t = (float)i / steps;
            // Two nested blends give a quadratic curve. From (0, 0, 0) towards (2, 4, 0) to (4, 0,
            // 0), the middle is (2, 2, 0), half the height of the point aimed at. Steps must be at
            // least 1.
            path[i] = Vector3.Lerp(Vector3.Lerp(from, towards, t), Vector3.Lerp(towards, to, t), t);
            radii[i] = float.Lerp(radius, endRadius ?? radius, t);
        }
        Tube(path, radii, segments);
    }
}
