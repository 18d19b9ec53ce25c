/*
 * Builds a snowy street in three pieces: Build makes the near ground with cottages, lanterns and
 * trees, Peaks the mountains and the curtains of light far behind, Snowfall the flakes. Ground
 * gives the height wherever something stands on the slope, and Turf its colour when Ground.Lay
 * asks. Solid forms go to land.Shape, lights and glows to the land. Snowfall lays out its flakes
 * by Fall, so that the pattern repeats after exactly that shift.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Shaping;
using static Content.World.Campaign.SnowHouses;
using static Content.World.Shaping.Palette;

namespace Content.World.Places;

/// <summary>A street of the Eiderdown that somebody has cleared as far as the lamps, under northern lights.</summary>
static class SnowStreet
{
    /// <summary>Snow falls this far until the same flakes begin anew, and the wind takes them along.</summary>
    public static readonly Vector2 Fall = new(34, -190);

    public const float Left = -150, Right = Site.Width + 150;

    static readonly Ink Cold = "#B4C8EC", Log = "#8A5A3C";
    static readonly PlaceGround Ground = new(Left, Right, -2, 15, 9, Turf);

    [Land("land-snow-street")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Ground.Lay(s, "#6C6670", "#D4DEF0");
        Icicles(s);
        foreach (var (x, size) in ((float, float)[])[(-118, 1.2f), (-66, 1), (428, 1.1f), (486, 1.3f)]) Cottage(land, x, 30, size);
        foreach (var (x, size) in ((float, float)[])[(-20, 0.9f), (60, 0.8f), (150, 0.85f), (238, 0.8f), (330, 0.9f)]) Cottage(
            land, x, 74, size);
        foreach (var x in (float[])[-132, -92, -50, -14, 394, 430, 470, 512]) Lantern(land, x, 9);
        s.Vary = 0.03f;
        for (var i = 0; i < 34; i++)
        {
            var x = s.Roll(Left, Right);
            if (x is > -6 and < Site.Width + 6) continue;
            var size = s.Roll(2, 5);
            Drift(s, new(x, -0.2f, s.Roll(11, 15)), new(size * 1.5f, size * 0.7f, size));
        }
        for (var i = 0; i < 120; i++)
        {
            float x = s.Roll(Left - 40, Right + 40), z = s.Roll(22, 100);
            // No tree stands close behind the house; from z 60 on the whole width is open to them.
            // A dropped place isn't rolled again, so fewer than 120 may grow.
            if (z < 60 && x is > 0 and < Site.Width) continue;
            Fir(s, x, Ground.Height(x, z), z, s.Roll(12, 26));
        }
        for (var i = 0; i < 22; i++)
            land.Glows.Patch(
                new(s.Roll(Left, Right), s.Roll(4, 16), s.Roll(24, 80)), new(s.Roll(24, 50), 0, 0), new(0, s.Roll(5, 9), 0), GlowKind.Halo,
                "#6FB0D0", s.Roll(0.04f, 0.09f));
    }

    /// <summary>Mountains, and above them what the whole village stays up for.</summary>
    [Land("land-snow-peaks", Far = true)]
    public static void Peaks(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0.1f;
        foreach (var (x, z, wide, high) in ((float, float, float, float)[])
        [
            (-330, 300, 150, 120), (-190, 260, 110, 84), (-60, 290, 120, 100), (60, 250, 90, 62), (170, 300, 140, 118), (300, 260, 100, 76),
            (410, 290, 130, 108), (540, 260, 110, 86), (690, 300, 150, 124),
        ])
        {
            Mountain(s, x, z, wide, high * 1.3f);
        }
        foreach (var (from, to, low, rise, ink, strength) in ((float, float, float, float, Ink, float)[])
            [(-420, 420, 128, 120, "#48F0A8", 0.2f), (60, 820, 150, 100, "#50E8C8", 0.16f), (-260, 640, 196, 130, "#8A58E0", 0.1f)])
            for (var i = 0; i < 60; i++)
            {
                var t = i / 59f;
                var (x, y) = (float.Lerp(from, to, t), low + 22 * MathF.Sin(t * 7 + low) + 8 * MathF.Sin(t * 19));
                var high = rise * s.Roll(0.5f, 1);
                // Fades the curtain in and out over the first and last fifth of its length: t 0.1
                // gives half, the two ends nothing.
                var bright = strength * s.Roll(0.5f, 1.5f) * MathF.Min(1, MathF.Min(t, 1 - t) * 5);
                // The two vectors are half sizes, so the strip stands on y and is 32 wide. Strips
                // are at most about 15.3 apart and overlap, which leaves no gaps in the curtain.
                // The hem below meets them at y, upside down.
                land.Glows.Patch(
                    new(x, y + high / 2, 360), new(16, 0, 0), new(0, high / 2, 0), GlowKind.Beam, ink,
                    bright);
                // the hem is soft
                land.Glows.Patch(new(x, y - 7, 360), new(16, 0, 0), new(0, -7, 0), GlowKind.Beam, ink, bright);
            }
    }

    /// <summary>Ridges run down from its top; snow lies wherever it isn't too steep.</summary>
    static void Mountain(Shape s, float x, float z, float wide, float high)
    {
        const int parts = 13, rows = 4;
        // The points are rolled once and kept, because neighbouring faces share them; rolling them
        // for each face would tear the surface open.
        var places = new Vector3[rows + 1, parts];
        for (var row = 0; row <= rows; row++)
            for (var part = 0; part < parts; part++)
            {
                var (sin, cos) = MathF.SinCos((part + 0.4f * (row % 2)) * MathF.Tau / parts);
                var t = 1 - (float)row / rows;
                // Even parts reach out to 1.1 and odd ones to 0.78, which makes ridges and
                // gullies. In the top row t is 0, so its 13 points fall together in the peak.
                var far = wide * t * (part % 2 == 0 ? 1.1f : 0.78f) * s.Roll(0.85f, 1.15f);
                places[row, part] = new(
                    x + cos * far, -16 + high * MathF.Pow(1 - t, 1.15f) * (row is 0 or rows ? 1 : s.Roll(0.86f, 1.16f)),
                        z + sin * far * 0.5f);
            }
        for (var row = 0; row < rows; row++)
            for (var part = 0; part < parts; part++)
            {
                var next = (part + 1) % parts;
                Face(places[row, part], places[row, next], places[row + 1, next]);
                Face(places[row, part], places[row + 1, next], places[row + 1, part]);
            }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var normal = Vector3.Cross(c - a, b - a);
            // Below the peak, the second triangle of each pair has two corners in the same point
            // and no area. Without this return its normal would come from dividing by zero.
            if (normal.LengthSquared() < 1e-3f) return;
            normal = Vector3.Normalize(normal.Y < 0 ? -normal : normal);
            // Height and flatness add up: a face at half of high with normal.Y 0.5 gets 0.75 + 0.5
            // - 0.35 = 0.9, nearly all snow, while one at height 0 gets only 0.15.
            var snow = Math.Clamp((a.Y + b.Y + c.Y) / 3 / high * 1.5f + normal.Y - 0.35f, 0, 1);
            s.With(((Ink)"#6E86B4").Towards("#DCE8FC", snow)).Triangle(a, b, c, normal);
        }
    }

    /// <summary>Everything twice, one above the other, so that nobody sees where it begins anew.</summary>
    [Land("land-snowfall")]
    public static void Snowfall(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 240; i++)
        {
            Vector3 at = new(s.Roll(Left - 40, Right + 20), s.Roll(0, -Fall.Y), s.Roll(-26, 60));
            var size = s.Roll(0.22f, 0.5f);
            // Copy 1 lies 34 to the left of copy 0 and 190 above it. Once everything has moved by
            // Fall, it stands exactly where copy 0 began, so the jump back isn't seen. Place and
            // size are rolled outside this loop because both copies must be alike.
            foreach (var copy in (int[])[0, 1])
                land.Glows.Patch(
                    at - new Vector3(Fall, 0) * copy, new(size, 0, 0), new(0, size, 0), GlowKind.Spot, "#DCEBFF", 0.7f);
        }
    }

    static Vector3 Turf(float x, float z)
    {
        var trodden = z < 12 ? 0.35f + 0.25f * MathF.Sin(x * 0.13f) : 0;
        return Vector3.Lerp(Cold.Colour, ((Ink)"#7E92BC").Colour, trodden) * (0.94f + 0.08f * MathF.Sin(x * 0.6f + z));
    }

    /// <summary>Snow hangs over the edge of the street, and drips when somebody cooks.</summary>
    static void Icicles(Shape s)
    {
        s.Vary = 0.05f;
        // The step is rolled anew each time, so the gaps vary from 1.2 to 3.4. At z -2.9 the
        // icicles hang clear of the edging, whose front is at -2.5.
        for (var x = Left; x < Right; x += s.Roll(1.2f, 3.4f))
        {
            var (length, thick) = (s.Roll(1, 5.4f), s.Roll(0.3f, 0.62f));
            s.With(((Ink)"#BFE0F4").Shiny(0.6f).Glowing(0.05f))
                .Tube([new(x, -0.4f, -2.9f), new(x, -1.2f - length * 0.4f, -2.9f), new(x, -1.2f - length, -2.9f)],
                    [thick, thick * 0.8f, 0.03f], 5);
        }
        for (var x = Left; x < Right; x += s.Roll(5, 12)) Drift(s, new(x, -0.5f, -2.2f), new(s.Roll(4, 8), 0.9f, 1.2f));
    }

    static void Cottage(LandPiece land, float x, float z, float size)
    {
        var s = land.Shape;
        var y = Ground.Height(x, z);
        s.Vary = 0.08f;
        using (s.Stand(x, y - 0.6f, z, 0, size))
        {
            s.With(Log).Box(0, 7, 0, 24, 14, 16, 0.3f, Sides.Bottom | Sides.Back);
            for (var i = 0; i < 5; i++) s.With(Log.Times(0.8f)).Box(0, 2.4f + i * 2.6f, -8.1f, 24.6f, 0.4f, 0.4f, 0.06f);
            foreach (var side in (int[])[-1, 1])
            {
                // Frame, glass and bars lie 0.1 apart towards the viewer, in front of the wall at
                // -8; in one plane they would flicker through each other.
                s.With(Timber.Times(0.7f)).Pane(side * 6 - 2.5f, 4.5f, side * 6 + 2.5f, 10.5f, -8.4f);
                s.With(LitPane).Pane(side * 6 - 2, 5, side * 6 + 2, 10, -8.5f);
                s.With(Timber.Times(0.7f)).Box(side * 6, 7.5f, -8.6f, 0.4f, 5, 0.2f, 0.04f);
                s.Box(side * 6, 7.5f, -8.6f, 4, 0.4f, 0.2f, 0.04f);
            }
            s.With(Timber).Box(0, 4, -8.3f, 3.6f, 8, 0.6f, 0.2f);
            Blanket(s, new(0, 13.6f, 0), 13.6f, 9.6f, 8, 9, far: false);
            s.With(Stone).Box(7, 22, 2, 3, 8, 3, 0.3f, Sides.Bottom);
            Drift(s, new(7, 26, 2), new(2, 0.8f, 2));
        }
        land.Light(x, y + 7 * size, z - 12 * size, "#FFA850", 150, 1.4f, 44, 0.3f);
        // Smoke starts above the chimney at x 7 and bends away with the square of i, growing wider
        // and fainter: before scaling, the last puff is at x 24.5 and height 54, with strength
        // 0.06. The frame is closed, so size is applied by hand.
        for (var i = 0; i < 6; i++)
            land.Glows.Halo(
                new(x + (7 + i * i * 0.7f) * size, y + (29 + i * 5) * size, z + 2), (3 + i * 1.4f) * size, "#9FB8DC", 0.16f - i * 0.02f);
    }

    static void Lantern(LandPiece land, float x, float z)
    {
        var s = land.Shape;
        s.Vary = 0.06f;
        s.With(Log.Times(0.7f))
            .Tube([new(x, -0.4f, z), new(x, 14, z), new(x + 1.6f, 16, z - 0.6f), new(x + 4, 15.4f, z - 1)], [0.6f, 0.5f, 0.4f, 0.3f], 7);
        s.With(LampGlass).Box(x + 4, 12.8f, z - 1, 2, 2.8f, 2, 0.3f);
        using (s.Move(x + 4, 14.2f, z - 1)) s.With(DarkIron).Lathe([new(1.8f, 0), new(0, 1.4f)], 6, 40);
        Drift(s, new(x + 1.4f, 16.2f, z - 0.5f), new(1.8f, 0.7f, 0.9f));
        Drift(s, new(x, -0.2f, z), new(2.6f, 1.1f, 2));
        land.Light(x + 4, 12.8f, z - 2.4f, "#FFB155", 170, 0.9f, 50, 0.42f);
    }

    static void Fir(Shape s, float x, float y, float z, float height)
    {
        // The tree is built about 10 high, as the snow of the top tier ends at 7.05 + 3, so height
        // / 10 scales it to the height asked for.
        using var _ = s.Stand(x, y, z, s.Roll(0, 360), height / 10);
        s.With("#5A4032").Drum(0, -0.4f, 0, 0.55f, 0.4f, 2.4f, 0.05f, 6, true);
        for (var i = 0; i < 4; i++)
        {
            var (r, low) = (2.9f - i * 0.62f, 1.2f + i * 1.95f);
            s.With(((Ink)"#2C5C64").Times(0.82f + i * 0.1f))
                .Lathe([new(r * 0.5f, low + 0.35f), new(r, low), new(r * 0.5f, low + 1.3f)], 8, 45);
            // The snow reaches 3 above low while the next tier begins only 1.95 higher, so each
            // tip but the topmost is hidden in the branches above.
            s.With(Snow.Times(0.9f)).Lathe([new(r * 0.92f, low + 0.18f), new(r * 0.6f, low + 1.2f), new(0.04f, low + 3)], 8, 60);
        }
    }
}
