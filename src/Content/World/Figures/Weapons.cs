/*
 * Draws a bow, an arrow, a plank shield, a gem and a chain onto a Shape, as extension methods.
 * Bow, PlankShield and Gem open transform scopes that last until they return, and draw in
 * coordinates of their own; Arrow and Chain work out their points directly in the caller's
 * coordinates. Gem relies on Between to turn the Y axis, about which a Lathe spins, onto the line
 * between its two ends.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

/// <summary>Weapons and tools, built from the hand that holds them.</summary>
static class Weapons
{
    extension(Shape s)
    {
        /// <summary>A bow held upright with its string towards the body.</summary>
        public void Bow(Vector3 grip, float size, Ink wood)
        {
            using var _ = s.Move(grip.X, grip.Y, grip.Z);
            using var __ = s.Stretch(size, size, size);
            foreach (var side in (int[])[-1, 1])
            {
                s.With(wood).Tube(
                    [
                        new(0, 0, -0.3f), new(0, side * 1.1f, -0.28f), new(0, side * 2, 0.1f), new(0, side * 2.5f, 0.62f),
                        new(0, side * 2.8f, 0.52f),
                    ],
                    [0.17f, 0.15f, 0.11f, 0.08f, 0.04f],
                    6);
                s.With(Cream).Tube([new(0, side * 2.52f, 0.6f), new(0, 0, 0.62f)], [0.035f], 4, false);
            }
            s.With(Leather).Tube(new(0, -0.4f, -0.3f), new(0, 0.4f, -0.3f), 0.21f, null, 7);
        }

        public void Arrow(Vector3 tail, Vector3 tip, Ink feathers)
        {
            var along = Vector3.Normalize(tip - tail);
            s.With("#B98A5A").Tube([tail, tip], [0.07f], 4, false);
            s.With(Steel).Tube([tip, tip + along * 0.1f, tip + along * 0.5f], [0.07f, 0.17f, 0.01f], 4, false);
            // The helper axis must not be parallel to the arrow, or the cross product shrinks to
            // zero and normalising it gives NaN. An arrow along (0, 0, 1) takes Y and gets (-1, 0,
            // 0).
            var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.8f ? Vector3.UnitY : Vector3.UnitZ));
            for (var i = 0; i < 3; i++)
            {
                var fin = Vector3.Transform(side, Quaternion.CreateFromAxisAngle(along, i * MathF.Tau / 3)) * 0.28f;
                s.With(i == 0 ? feathers : Cream).Sheet(1, 1, (u, v) => tail + along * (u * 0.7f + v * 0.2f * (1 - u)) + fin * v);
            }
        }

        /// <summary>A shield of planks and iron, held in front of the body.</summary>
        public void PlankShield(Vector3 at, float radius)
        {
            using var _ = s.Move(at.X, at.Y, at.Z);
            s.Vary = 0.12f;
            for (var i = 0; i < 6; i++)
            {
                float left = radius * (i - 3) / 3.1f, right = radius * (i - 2) / 3.1f - 0.04f;
                // Half heights on the circle: up belongs to the left edge of the plank and down to
                // the right one. At radius 3.1 the first plank runs from -3 to -2.04, with half
                // heights of about 0.78 and 2.33.
                float up = MathF.Sqrt(MathF.Max(0.02f, radius * radius - left * left)),
                    down = MathF.Sqrt(MathF.Max(0.02f, radius * radius - right * right));
                s.With("#A8763A").Board([new(left, -up), new(right, -down), new(right, down), new(left, up)], 0.24f, 0.05f);
            }
            s.Vary = 0.02f;
            using var __ = s.Turn(-90, 0, 0);
            s.With("#C79A4E").Lathe(
                [new(radius * 0.88f, -0.1f), new(radius * 1.02f, -0.06f), new(radius * 1.04f, 0.14f), new(radius * 0.9f, 0.22f)],
                22, 60);
            s.With(Brass).Lathe([new(radius * 0.36f, 0.1f), new(radius * 0.32f, 0.26f), new(radius * 0.16f, 0.42f), new(0, 0.47f)], 14, 60);
        }

        /// <summary>A cut gem with six flat faces from one end to the other.</summary>
        public void Gem(Vector3 from, Vector3 to, float fromWidth, float toWidth, Ink ink)
        {
            var along = to - from;
            var length = along.Length();
            var turn = Matrix4x4.CreateFromQuaternion(Between(Vector3.UnitY, along / length));
            // Row vectors: the turn comes first, about the origin, and only then the move to from.
            // The other order would swing the gem away from its place.
            using var _ = s.Place(turn * Matrix4x4.CreateTranslation(from));
            s.With(ink).Lathe(
                [
                    new(0, -fromWidth * 0.25f),
                    new(fromWidth, 0),
                    new(MathF.Max(fromWidth, toWidth) * 1.04f, length * 0.55f),
                    new(toWidth, length),
                    new(0, length + toWidth * 0.25f),
                ],
                6, 1);
        }

        public void Chain(Vector3 from, Vector3 to, int links, float size = 0.27f)
        {
            var along = Vector3.Normalize(to - from);
            var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
            // Six corners and a seventh point that repeats the first, which closes the link. It is
            // allocated outside the loop because stack memory is only given back on return.
            Span<Vector3> ring = stackalloc Vector3[7];
            for (var i = 0; i < links; i++)
            {
                // Links sit at the middle of equal steps: four of them at 0.125, 0.375, 0.625 and
                // 0.875 of the way.
                var at = Vector3.Lerp(from, to, (i + 0.5f) / links);
                var flat = i % 2 == 0 ? side : Vector3.Cross(along, side);
                for (var k = 0; k < 7; k++)
                {
                    var (sin, cos) = MathF.SinCos(k * MathF.Tau / 6);
                    ring[k] = at + (along * cos * 1.25f + flat * sin) * size;
                }
                s.With(Iron).Tube(ring, [size * 0.32f], 4, false);
            }
        }
    }

    static Quaternion Between(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to);
        // Both vectors must have length one. Parallel ones give no axis: the same direction needs
        // no turn, and the opposite one a half turn about X, which is square to the Y that Gem
        // passes. The clamp keeps rounding from pushing Acos into NaN.
        return axis.LengthSquared() < 1e-8f
            ? Vector3.Dot(from, to) > 0 ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI)
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)));
    }
}
