/*
 * Builds framed windows, flags and banners on a Shape. Window takes two outlines from Arch, one
 * for the pane and a larger one for the frame, and lays stones between them point by point. Cloth
 * is a Sheet whose function maps u across and v down to a position, and the swallow tails come
 * from shortening the middle. The front is towards -z.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

/// <summary>Windows, banners and what else hangs on walls. A window is a lit pane behind a frame, not a hole.</summary>
public static class Openings
{
    /// <summary>
    /// Unit-sized outline that Banner stretches by its width. Its furthest corners lie 0.248 from
    /// the middle, just inside the ring's inner radius of 0.25.
    /// </summary>
    static readonly Vector2[] Mark =
    [
        new(-0.13f, -0.16f), new(0.13f, -0.16f), new(0.13f, 0.02f), new(0.19f, 0.16f), new(0.06f, 0.05f), new(0, 0.2f), new(-0.06f, 0.05f),
        new(-0.19f, 0.16f), new(-0.13f, 0.02f),
    ];

    /// <summary>
    /// Returns the outline counterclockwise from the bottom left corner: two floor points, then
    /// steps + 1 points over the arch from right to left. The top is at height for any point, as
    /// spring is lowered to match. Width 4 and height 6 give a spring of 4. Height must be at least
    /// half * (1 + point), and steps at least 1.
    /// </summary>
    public static Vector2[] Arch(float width, float height, int steps = 8, float point = 0)
    {
        var half = width / 2;
        var spring = height - half * (1 + point);
        List<Vector2> outline = [new(-half, 0), new(half, 0)];
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / steps);
            // The extra rise is 0 at the sides and full in the middle, which turns the half circle
            // into a pointed arch.
            outline.Add(new(cos * half, spring + sin * half * (1 + point * (1 - MathF.Abs(cos)))));
        }
        return [.. outline];
    }

    extension(Shape s)
    {
        public void Window(float x, float y, float z, float width, float height, Ink glass, Ink frame, int bars = 2)
        {
            using var _ = s.Move(x, y, z);
            var vary = s.Vary;
            var (outer, inner) = (Arch(width + 1.1f, height + 0.7f), Arch(width, height));
            s.Vary = 0.1f;
            // Both outlines have the same number of points, so equal indices belong together.
            // Starting at 1 skips the bottom edge, where the sill goes, and the modulo closes the
            // left side.
            for (var i = 1; i < outer.Length; i++)
            {
                var next = (i + 1) % outer.Length;
                Vector2 a = outer[i], b = outer[next], c = inner[next], d = inner[i];
                // Long straight sides are cut into stones of at least 2.2, so an edge of 7 gives
                // three. Short pieces of the arch stay whole.
                var parts = Math.Max(1, (int)(Vector2.Distance(a, b) / 2.2f));
                for (var part = 0; part < parts; part++)
                {
                    float from = (float)part / parts, to = (part + 1f) / parts;
                    s.With(frame).Board(
                        [Vector2.Lerp(d, c, from), Vector2.Lerp(a, b, from), Vector2.Lerp(a, b, to), Vector2.Lerp(d, c, to)],
                        0.9f, 0.08f, false);
                }
            }
            s.Vary = 0;
            // The pane lies behind the bars, which would otherwise sink into it.
            using (s.Move(0, 0, 0.12f)) s.With(glass).Board(inner, 0.05f, 0.01f, false);
            s.Ink = DarkIron;
            for (var i = 1; i < bars; i++)
                s.Box(width * ((float)i / bars - 0.5f), height / 2, 0, 0.16f, height - 0.1f, 0.2f, 0.04f, Sides.Back);
            // Crossbars stop 0.8 below the top: height 6 gives 1.5, 3 and 4.5, but height 3 just
            // 0.75 and 1.5.
            for (var at = height * 0.25f; at < height - 0.8f; at += height * 0.25f)
                s.Box(0, at, 0.02f, width, 0.13f, 0.18f, 0.04f, Sides.Back);
            s.With(frame).Box(0, -0.3f, -0.25f, width + 1.8f, 0.6f, 1.1f, 0.12f, Sides.Back);
            s.Vary = vary;
        }

        /// <summary>A flag in the owner's colours, for places without a roof.</summary>
        public void Flagstaff(float x, float z, float height = 13)
        {
            s.With(Timber.Times(0.85f)).Tube(new(x, 0, z), new(x, height, z), 0.26f, 0.16f, 7);
            s.With(Gold).Ball(x, height + 0.2f, z, 0.4f, 9, 6);
            s.With(Teal).Sheet(
                8, 3,
                (u, v) =>
                    new(
                        x - 0.1f - u * 7 * (1 - 0.24f * (1 - MathF.Abs(v * 2 - 1))),
                        height - 0.3f - v * 3.6f * (1 - 0.3f * u),
                        z + 0.8f * u * MathF.Sin(u * 6)));
        }

        /// <summary>Cloth with a swallow tail that hangs from a rod, with the owner's mark.</summary>
        public void Banner(float x, float top, float z, float width, float height, Ink cloth, Ink emblem)
        {
            using var _ = s.Move(x, top, z);
            s.With(Brass).Tube([new(-width / 2 - 0.35f, 0.08f, -0.05f), new(width / 2 + 0.35f, 0.08f, -0.05f)], [0.13f], 6);
            s.With(cloth).Sheet(8, 8, (u, v) =>
            {
                // At the hem the middle hangs 16 percent shorter than the corners: 4.2 against 5.
                // The extra v makes the cut fade towards the rod.
                var tail = v * height * (1 - 0.16f * (1 - MathF.Abs(u * 2 - 1)) * v);
                // Adding x to the wave gives banners side by side different folds.
                return new((u - 0.5f) * width, -tail, -0.12f - 0.16f * v * MathF.Sin(u * 9 + x));
            }, (u, v) => u is < 0.1f or > 0.9f || v > 0.93f ? Brass.Colour : cloth.Colour * (1 - 0.15f * v), -Vector3.UnitZ);
            using var __ = s.Move(0, -height * 0.42f, -0.42f);
            s.Ink = emblem;
            using (s.Turn(90, 0, 0))
            {
                s.Lathe(
                    [new(width * 0.25f, -0.05f), new(width * 0.31f, -0.05f), new(width * 0.31f, 0.05f), new(width * 0.25f, 0.05f)], 14, 40);
            }
            // Opened after the ring, whose radii already contain width and would be scaled twice.
            // Depth stays unscaled.
            using var ___ = s.Stretch(width, width, 1);
            s.Board(Mark, 0.12f, 0.03f, false);
        }
    }
}
