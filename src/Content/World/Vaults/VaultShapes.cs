/*
 * Adds recurring pieces of vaults to a Shape that the caller owns, from plain walls to trimmings
 * such as locks and gems. The methods don't call each other and share nothing but the oak ink, so
 * they can be called in whatever order a vault needs. Across them x runs along the width, y
 * upwards, and the front lies towards negative z. Moves, turns and stretches are opened with
 * using, so each ends with its block or method and leaves the caller's placement as it was.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Vaults;

/// <summary>What several vaults have in common.</summary>
static class VaultShapes
{
    static readonly Ink Oak = "#A5673A";

    /// <summary>Four walls, open above: the front of boards.</summary>
    public static void Walls(Shape s, float w, float h, float d, Ink ink, int boards)
    {
        s.Ink = ink;
        // Boxes are placed by their centre, hence the half: with h = 3 and three boards the
        // centres lie at 0.5, 1.5 and 2.5. With no boards the front stays open.
        for (var i = 0; i < boards; i++) s.Box(0, (i + 0.5f) * h / boards, -d / 2 + 0.3f, w, h / boards, 0.6f, 0.14f);
        s.Box(0, h / 2, d / 2 - 0.3f, w, h, 0.6f, 0.1f);
        // Front and back are 0.6 thick, but the side walls are only 0.8 shorter than d, so each
        // end reaches 0.2 into its neighbour and no gap shows at the corners.
        foreach (var side in (int[])[-1, 1])
            s.Box(side * (w / 2 - 0.3f), h / 2, 0, 0.6f, h, d - 0.8f, 0.1f, Sides.Front | Sides.Back | Sides.Bottom);
    }

    /// <summary>What is seen of a lid once it stands open: padded cloth in a frame.</summary>
    public static void Lining(Shape s, float w, float h, float d, Ink cloth)
    {
        s.With(cloth).Box(0, h - 0.02f, 0, w - 1.4f, 0.5f, d - 1.4f, 0.24f, Sides.Top);
        foreach (var x in (float[])[-0.26f, 0, 0.26f])
            foreach (var z in (float[])[-0.2f, 0.2f]) s.With(Gold).Ball(x * w, h - 0.28f, z * d, 0.18f, 5, 3);
    }

    public static void Barrel(Shape s, float w, float d, float rise, Ink ink, float[] bands, Ink metal, int boards)
    {
        // Nine points make half an ellipse: i = 0 gives (d / 2, 0), i = 4 the top at (0, rise), i
        // = 8 gives (-d / 2, 0).
        Vector2[] arch = [.. Enumerable.Range(0, 9).Select(i => new Vector2(
            MathF.Cos(MathF.PI * i / 8) * d / 2, MathF.Sin(MathF.PI * i / 8) * rise))];
        // The arch is drawn across x and drawn out along z; the quarter turn lays its length along
        // the width. That is why the bands below are moved along z by their x.
        using var _ = s.Turn(0, 90, 0);
        s.With(ink.Times(1.08f)).Board(arch, w, 0.16f, crease: boards);
        // Stretched by 1.06 across the arch but not along it, so the metal stands out from the
        // wood and keeps its width.
        foreach (var x in bands)
            using (s.Move(0, 0, x)) using (s.Stretch(1.06f, 1.06f, 1)) s.With(metal).Board(arch, 1, 0.1f);
    }

    public static void Lock(Shape s, float x, float y, float z, float size, Ink metal, Ink hole)
    {
        using var _ = s.Move(x, y, z);
        // Depth isn't stretched, so a larger lock is no thicker.
        using var __ = s.Stretch(size, size, 1);
        s.With(metal).Board([new(-1, 0.9f), new(1, 0.9f), new(1.1f, -0.5f), new(0, -1.6f), new(-1.1f, -0.5f)], 0.5f, 0.14f);
        s.With(hole.Times(0.4f)).Ball(0, 0, -0.2f, 0.28f, 7, 4);
        s.Box(0, -0.45f, -0.28f, 0.24f, 0.7f, 0.1f, 0.02f);
    }

    public static void Gem(Shape s, float x, float y, float z, float size, Ink ink)
    {
        using var _ = s.Move(x, y, z);
        using (s.Turn(-90, 0, 0)) s.With(Gold).Lathe([new(size * 1.35f, 0), new(size * 1.2f, 0.3f), new(size * 0.8f, 0.35f)], 8, 30);
        using (s.Turn(-90, 0, 0))
            s.With(ink.Shiny(0.9f).Glowing(0.7f)).Lathe([new(size, 0.1f), new(size * 0.6f, size * 0.7f), new(0, size * 0.75f)], 7, 1);
    }

    /// <summary>
    /// The function gets 0 to 1 in equal steps, both ends included, and answers with the distance
    /// from the upright axis as X and the height as Y. Zero steps would divide by zero.
    /// </summary>
    public static void Ribs(Shape s, Func<float, Vector2> along, int steps)
    {
        // All four angles have a negative sine, so the ribs run over the front half only.
        foreach (var angle in (float[])[198, 234, 306, 342])
        {
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            s.With(Gold).Tube(
                [.. Enumerable.Range(0, steps + 1).Select(i => along((float)i / steps)).Select(at => new Vector3(
                    at.X * cos, at.Y, at.X * sin))],
                [0.24f], 5, false);
        }
    }

    public static void Wheel(Shape s, float x, float y, float z, float r)
    {
        using var _ = s.Move(x, y, z);
        // Each bar passes through the hub and makes two spokes, so four bars 45 degrees apart make
        // eight. They end at r - 0.2, inside the rim, which reaches from r - 0.55 to r.
        for (var i = 0; i < 4; i++)
            using (s.Turn(0, 0, i * 45 + 10))
                s.With(Oak.Times(1.1f)).Box(0, 0, 0, 0.42f, r * 2 - 0.4f, 0.34f, 0.06f, Sides.Back | Sides.Top | Sides.Bottom);
        using var __ = s.Turn(-90, 0, 0);
        s.With(Oak).Lathe([new(r, -0.3f), new(r, 0.3f), new(r - 0.55f, 0.3f), new(r - 0.55f, -0.3f)], 18, 40);
        s.With(Brass).Lathe([new(0.75f, 0), new(0.7f, 0.5f), new(0, 0.7f)], 9, 40);
    }
}
