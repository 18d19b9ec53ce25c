using System.Numerics;
using Content.World.Figures;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>The gatekeepers: figures five steps wide and four high.</summary>
static class Bosses
{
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
