using System.Numerics;
using Content.World.Figures;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>The gatekeepers: figures five steps wide and four high.</summary>
static class Bosses
{
    [Thing("the-threshing-gate")]
    public static void ThreshingGate(Thing t)
    {
        Ink stone = "#7E68A0", dark = "#241A34", eye = ((Ink)"#E58CFF").Glowing(1.9f);
        var s = t.On(Part.Base);
        s.Vary = 0.12f;
        foreach (var side in (int[])[-1, 1])
        {
            s.With(dark).Box(side * 6.6f, 7, 1.2f, 4.4f, 14, 4, 0.05f, Sides.Bottom);
            for (var row = 0; row < 8; row++)
                for (var i = 0; i < 2; i++)
                {
                    s.With(stone).Box(
                        side * (6.6f + (i - 0.5f) * 2.3f + row % 2 * 0.2f),
                        0.95f + row * 1.75f, 0.4f, 2.2f, 1.7f, 4.6f, 0.22f, Sides.Back | Sides.Bottom);
                }
            s.With(stone.Times(1.15f)).Box(side * 6.6f, 14.3f, 0.4f, 5.6f, 1, 5.2f, 0.24f);
            // heavy eyelids
            using (s.Move(side * 6.4f, 10.2f, -2.2f))
            {
                s.With(dark).Egg(default, new(1.6f, 1.2f, 0.5f), 0, 14, 8);
                s.With(eye).Egg(new(-side * 0.2f, 0, -0.35f), new(1.05f, 0.85f, 0.3f), 0, 12, 7);
                s.With(dark).Egg(new(-side * 0.35f, 0, -0.62f), new(0.3f, 0.62f, 0.1f), 0, 8, 6);
                using (s.Move(0, 1.2f, -0.3f))
                    using (s.Turn(0, 0, side * 20)) s.With(stone.Times(0.75f)).Box(0, 0, 0, 3.8f, 0.9f, 1.2f, 0.25f);
            }
        }
        s.With(dark).Box(0, 6, 2.4f, 10, 12, 0.6f, 0.1f);
        s.With("#B04A62").Box(0, 0.35f, -0.6f, 8.4f, 0.7f, 6, 0.3f, Sides.Bottom);
        s.Vary = 0.05f;
        s.With(Slate).Box(0, 14.6f, 0.4f, 13, 1.1f, 5.6f, 0.2f);
        for (var i = 0; i < 3; i++)
            s.With(Slate.Times(0.9f + i * 0.12f)).Box(0, 15.5f + i * 0.95f, 0.8f + i * 0.4f, 12 - i * 1.6f, 0.9f, 4.8f - i, 0.2f);
        t.Pivots[(int)Part.Works] = new(0, 12.6f, 0);
        s = t.On(Part.Works);
        s.With(Timber).Box(0, 12.9f, -0.6f, 9.4f, 1.3f, 2.6f, 0.25f);
        for (var i = 0; i < 7; i++)
        {
            var x = (i - 3) * 1.3f;
            var length = 3.6f - MathF.Abs(i - 3) * 0.3f + i % 2 * 0.8f;
            s.With("#F6E9CC")
                .Tube([new(x, 12.6f, -0.9f), new(x, 12.6f - length * 0.6f, -1), new(x, 12.6f - length, -0.8f)], [0.66f, 0.5f, 0.02f], 7);
        }
        s = t.On(Part.Base);
        for (var i = 0; i < 6; i++)
        {
            var x = (i - 2.5f) * 1.5f;
            s.With("#F6E9CC").Tube([new(x, 0.6f, -1.6f), new(x, 2.4f + i % 2 * 0.7f, -1.5f)], [0.62f, 0.02f], 7, false);
        }
        // ears of wheat on both sides
        foreach (var side in (int[])[-1, 1])
            for (var i = 0; i < 3; i++)
            {
                var root = new Vector3(side * (9.6f + i * 0.7f), 0, -1 + i * 0.6f);
                var tip = root + new Vector3(side * (0.6f + i * 0.4f), 5 - i * 0.7f, 0);
                s.With(Gold.Shiny(0)).Curve(root, root + new Vector3(0, 2.5f, 0), tip, 0.1f, null, 5, 5);
                for (var k = 0; k < 6; k++)
                    s.Egg(tip + new Vector3((k % 2 - 0.5f) * 0.5f, k * 0.32f - 0.6f, -0.1f), new(0.22f, 0.34f, 0.2f), 0.2f, 6, 4);
            }
        t.Light(0, 5, -2.4f, "#FF7A5A", 70);
        t.Pivots[(int)Part.Chest] = new(0, 8, -2);
        t.Pivots[(int)Part.Muzzle] = new(0, 7, -2);
    }

    [Thing("mother-ninepin")]
    public static void MotherNinepin(Thing t)
    {
        Ink wood = ((Ink)"#EBD8B4").Shiny(0.25f), scarf = "#3F7AC4", stripe = "#2E5E9A";
        t.Pivots[(int)Part.Works] = new(0, 0.5f, 0);
        var s = t.On(Part.Works);
        s.With(wood).Lathe([new(3.4f, 0), new(4.4f, 0.6f), new(5.4f, 3.2f), new(5.2f, 5.8f), new(3.9f, 8), new(2.9f, 9.2f)], 24, 80);
        s.With(stripe).Lathe([new(5.3f, 2.5f), new(5.5f, 2.7f), new(5.56f, 3.6f), new(5.46f, 3.9f)], 24, 60);
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
            using (s.Move(cos * 5.56f, 3.2f, sin * 5.56f)) s.With(Cream).Ball(0, 0, 0, 0.32f, 7, 5);
        }
        s.With(scarf).Lathe([new(2.8f, 8.4f), new(3.9f, 8.5f), new(4, 9.1f), new(2.9f, 9.8f)], 20, 70, 0.02f);
        s.Tube([new(0, 8.8f, -3.7f), new(1.3f, 7.6f, -4.6f), new(1.7f, 6.4f, -4.9f)], [0.7f, 0.9f, 0.1f], 8);
        s.Tube([new(0, 8.8f, -3.7f), new(-0.9f, 7.6f, -4.6f), new(-1, 6.6f, -4.8f)], [0.6f, 0.7f, 0.1f], 8);
        using (s.Move(0, 11.6f))
        {
            s.With(wood.Times(1.05f)).Egg(default, new(3.1f, 3, 2.9f), 2.6f, 24, 14);
            s.With(scarf).Lathe([new(2.4f, -2.2f), new(3.3f, -1), new(3.45f, 0.4f), new(3.1f, 1.7f)], 20, 70, 0, 318, 264);
            s.Lathe([new(3.2f, 1.3f), new(2.7f, 2.3f), new(1.5f, 3.1f), new(0, 3.3f)], 20, 70);
            foreach (var side in (int[])[-1, 1])
            {
                s.With("#FFFFFF").Egg(new(side * 1.1f, 0.3f, -2.55f), new(0.62f, 0.6f, 0.3f), 0, 12, 7);
                s.With(((Ink)"#3AA0E8").Glowing(0.8f)).Egg(new(side * 1, 0.26f, -2.8f), new(0.34f, 0.36f, 0.14f), 0, 10, 6);
                s.With("#141828").Egg(new(side * 0.98f, 0.26f, -2.93f), new(0.15f, 0.18f, 0.06f), 0, 7, 4);
                using (s.Move(side * 1.15f, 1.15f, -2.6f))
                    using (s.Turn(0, side * 12, side * 24)) s.With("#4A3A34").Tube(new(-0.8f, 0, 0), new(0.8f, 0, 0), 0.22f, null, 6);
                s.With("#E58A7A").Egg(new(side * 1.75f, -0.7f, -2.25f), new(0.5f, 0.36f, 0.16f), 0, 9, 5);
            }
            s.With("#B04A4E").Curve(new(-0.8f, -1.35f, -2.5f), new(0, -0.6f, -2.95f), new(0.8f, -1.35f, -2.5f), 0.16f, null, 7, 5);
        }
        // a crack
        s.With("#B89A70").Tube([new(3.2f, 7, -3.2f), new(3.6f, 6.2f, -3.5f), new(3.2f, 5.7f, -3.9f), new(3.7f, 4.9f, -3.9f)], [0.1f], 4);
        s = t.On(Part.Base);
        foreach (var (x, z, size) in ((float, float, float)[])
        [
            (-7.8f, -0.5f, 1),
            (7.8f, -0.5f, 1),
            (-9.6f, 1.2f, 0.8f),
            (9.6f, 1.2f, 0.8f),
        ])
        {
            using (s.Stand(x, 0, z, 0, size))
            {
                s.With(wood).Lathe(
                    [
                        new(0.8f, 0), new(1.2f, 1.6f), new(1.1f, 2.7f), new(0.55f, 4), new(0.6f, 4.6f), new(0.8f, 5.3f), new(0.55f, 6),
                        new(0, 6.2f),
                    ],
                    14, 80);
                s.With("#D2544A").Lathe([new(0.62f, 3.9f), new(0.72f, 4), new(0.7f, 4.3f), new(0.62f, 4.4f)], 14, 60);
                foreach (var side in (int[])[-1, 1]) s.With("#241A1E").Ball(side * 0.26f, 5.3f, -0.72f, 0.1f, 6, 4);
            }
        }
        t.Pivots[(int)Part.Chest] = new(0, 7, -3);
        t.Pivots[(int)Part.Muzzle] = new(0, 12, -3);
    }

    [Thing("tooth-spire")]
    public static void ToothSpire(Thing t)
    {
        t.Aims = true;
        Ink tooth = "#EADBB6";
        var s = t.On(Part.Base);
        s.With(tooth).Tube(
            [new(0, -0.3f, 0.3f), new(0.1f, 3, 0.2f), new(0.3f, 6.4f, 0.3f), new(0.9f, 9.4f, 0.7f)],
            [2.1f, 1.75f, 1.05f, 0.05f], 14, false);
        foreach (var y in (float[])[1.2f, 2.2f])
            s.With(tooth.Times(0.7f)).Tube([new(-1.5f, y, -1), new(0, y - 0.2f, -1.75f), new(1.4f, y, -1.1f)], [0.1f], 4);
        s.With("#2A1C2E").Egg(new(0.2f, 5.1f, -1), new(0.85f, 1, 0.5f), 0.9f, 12, 7);
        t.Pivots[(int)Part.Turn] = t.Pivots[(int)Part.Tilt] = t.Pivots[(int)Part.Works] = new(0.2f, 5, -0.4f);
        t.Pivots[(int)Part.Muzzle] = new(0.2f, 5, -2.8f);
        t.Pivots[(int)Part.Chest] = new(0, 4.5f, -1);
        s = t.On(Part.Tilt);
        s.With(Timber).Tube(new(0.2f, 5, 0.4f), new(0.2f, 5, -2.2f), 0.28f, null, 7);
        s.With(Brass).Curve(new(-1.4f, 5, -1.2f), new(0.2f, 5, -2.8f), new(1.8f, 5, -1.2f), 0.18f, null, 7, 6);
        s.With(Steel).Tube([new(0.2f, 5, -2.2f), new(0.2f, 5, -2.5f), new(0.2f, 5, -3.5f)], [0.3f, 0.5f, 0.01f], 4, false);
    }
}
