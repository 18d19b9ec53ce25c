/*
 * Builds the scenery of a raiders' camp into a LandPiece, around a gap left for the house. Build
 * is the way in: it lays the ground first, then calls the other methods, which add solid forms to
 * land.Shape and lights, lamps and glows to the land itself. Ground gives the height of whatever
 * stands behind the flat strip, and Turf its colour when Ground.Lay asks. The shape's Vary stays
 * as it was last set, so Palisade, Tent, Campfire and Lookout set it before they draw.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Places;

/// <summary>A clearing with tents, a palisade, and everybody else's belongings. The house stands between x 32 and 200.</summary>
static class MaraudersCamp
{
    public const float Left = -110, Right = 342;

    static readonly Ink Red = "#A8382E", Log = "#7A5434", Hide = "#B08A5E";
    /// <summary>
    /// Flat from z -2 to 15, so Height is 0 there. Tents and campfires stand at fixed heights and
    /// would sink into the slope if moved further back.
    /// </summary>
    static readonly PlaceGround Ground = new(Left, Right, -2, 15, 12, Turf);

    [Land("land-marauders-camp")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Ground.Lay(s, "#8A7058", "#8A7256");
        Palisade(s);
        foreach (var (x, z, size, cloth) in ((float, float, float, Ink)[])
        [
            (-24, 9, 1.1f, Red), (-58, 10, 1.35f, Hide), (-88, 8, 1, Red), (226, 10, 1.15f, Hide), (286, 9, 1.4f, Red), (318, 11, 1, Hide),
        ])
        {
            Tent(s, x, z, size, cloth);
        }
        Campfire(land, 4, 6.5f, 1.25f);
        Campfire(land, -74, 3, 0.9f);
        Campfire(land, 256, 5, 1.15f);
        Lookout(land, 302, 8);
        Lookout(land, -40, 20);
        Plunder(s);
        Forest(land);
    }

    static Vector3 Turf(float x, float z)
    {
        // In front of z 12 the share of brown swings between 0.1 and 0.9 along x, which gives worn
        // and green patches in turn; further back it stays at 0.1.
        var trodden = z < 12 ? 0.5f + 0.4f * MathF.Sin(x * 0.13f) : 0.1f;
        return Vector3.Lerp(((Ink)"#4C6B45").Colour, ((Ink)"#6E5A40").Colour, trodden) * (0.9f + 0.15f * MathF.Sin(x * 0.6f + z));
    }

    static void Palisade(Shape s)
    {
        s.Vary = 0.16f;
        for (var x = Left; x < Right; x += 2.7f)
        {
            if (x is > 20 and < 212 || s.Random.Next(14) == 0) continue;
            var (high, lean) = (s.Roll(9.5f, 12.5f), s.Roll(-0.3f, 0.3f));
            s.With(Log).Tube([new(x, -0.5f, 16), new(x + lean, high, 16), new(x + lean, high + 2.6f, 16)], [1.25f, 1.15f, 0.05f], 7, false);
        }
        // The ropes stay below the shortest stake, which is 9.5 high, and run in front of the row
        // at z 16. Like the stakes they break off on either side of the house.
        foreach (var (from, to) in ((float, float)[])[(Left, 18), (213, Right)])
            foreach (var y in (float[])[4, 8.4f]) s.With(Rope).Tube(new(from, y, 14.8f), new(to, y, 14.8f), 0.32f, null, 5);
    }

    static void Tent(Shape s, float x, float z, float size, Ink cloth)
    {
        using var _ = s.Stand(x, -0.2f, z, 14, size);
        s.Vary = 0.05f;
        // Eight strips of 45 degrees close the circle, by turns in the cloth and in a paler shade
        // of it.
        for (var i = 0; i < 8; i++)
            s.With(i % 2 == 0 ? cloth : cloth.Towards(Cream, 0.55f)).Lathe(
                [new(8.6f, 0), new(6.2f, 5), new(2.9f, 10.5f), new(0.5f, 15.6f)], 2, 60, 0, i * 45, 45);
        s.With("#2A1A18").Board([new(-2.3f, 0), new(2.3f, 0), new(0, 7.4f)], 0.4f, 0.05f, false);
        // The dark opening tilts by 24 degrees to follow the lowest cloth, which draws in 2.4 over
        // a height of 5, about 26 degrees.
        using (s.Move(0, 0, -7.9f))
        using (s.Turn(24, 0, 0)) s.With("#2A1A18").Board([new(-2.2f, 0), new(2.2f, 0), new(0, 7)], 0.5f, 0.05f, false);
        // A step of 2.1 radians is about a third of a turn. The poles start inside at 14 and come
        // out at the top, where the cloth ends at 15.6.
        for (var i = 0; i < 3; i++)
            s.With(Log).Tube(new(0, 14, 0), new(MathF.Cos(i * 2.1f) * 1.6f, 18.4f, MathF.Sin(i * 2.1f) * 1.6f), 0.24f, null, 5);
    }

    static void Campfire(LandPiece land, float x, float z, float size)
    {
        var s = land.Shape;
        using (s.Stand(x, 0, z, 0, size))
        {
            s.Vary = 0.15f;
            for (var i = 0; i < 9; i++)
                s.With(Stone).Egg(new(MathF.Cos(i * 0.7f) * 3, 0.3f, MathF.Sin(i * 0.7f) * 2.4f), new(0.9f, 0.8f, 0.8f), 0.4f, 7, 5);
            for (var i = 0; i < 4; i++)
                s.With(Log.Times(0.6f))
                    .Tube(new(MathF.Cos(i * 1.6f) * 2, 0.3f, MathF.Sin(i * 1.6f) * 1.6f), new(0, 2.2f, 0), 0.4f, null, 6);
            s.Fire(0, 0.6f, 0, 5, 5);
        }
        // The frame is closed by now, so the light takes land coordinates and is scaled by hand:
        // size 1.25 puts it at a height of 6.25.
        land.Light(x, 5 * size, z - 1.5f, "#FF7E30", 300 * size, 1.8f, 60, 0.42f);
    }

    static void Lookout(LandPiece land, float x, float z)
    {
        var s = land.Shape;
        // The lookout at z 20 is behind the flat strip and needs the height of the slope, about
        // 0.5 at x -40. The one at z 8 gets 0.
        using (s.Stand(x, Ground.Height(x, z), z, 8))
        {
            s.Vary = 0.1f;
            foreach (var side in (int[])[-1, 1])
                foreach (var depth in (int[])[-1, 1])
                    s.With(Log).Tube(new(side * 4.6f, -0.5f, depth * 3), new(side * 3.4f, 22, depth * 2.6f), 0.62f, 0.5f, 7);
            foreach (var (y, flip) in ((float, int)[])[(4, 1), (12, -1)])
                s.With(Log.Times(0.85f)).Tube(new(-4.3f * flip, y, -3.2f), new(4 * flip, y + 7, -3), 0.34f, null, 6);
            for (var i = 0; i < 6; i++) s.With(Log.Times(1.1f)).Box((i - 2.5f) * 1.75f, 20, 0, 1.7f, 0.7f, 8, 0.14f);
            for (var i = 0; i < 5; i++) s.With(Log).Box((i - 2) * 2, 22, -3.8f, 0.7f, 3.6f, 0.5f, 0.14f);
            s.With(Hide).Lathe([new(7.4f, 27.4f), new(3.6f, 30.4f), new(0, 34)], 6, 30);
            s.Flag(0, 33.4f, 0, 6, 7, 4, Red, x);
        }
        land.Light(x, 25, z - 4, "#FFA040", 130, 1, 40, 0.3f);
        land.Lamps.Add(s.WallLamp(x - 3, 17, z - 3.4f, -1, 60));
    }

    static void Plunder(Shape s)
    {
        foreach (var (x, z) in ((float, float)[])[(-8, 11), (212, 11), (270, 8), (-100, 5)])
        {
            s.Chest(x, z, 5, 12);
            s.Sack(x + 6, z + 0.6f, 1.3f);
            s.Barrel(x - 6, z + 1, 1.3f);
            s.Crate(x + 11, z + 0.4f, 3.4f, 20);
            s.Coins(x + 1, z - 2.4f, 6, 1.4f, 14);
        }
        foreach (var x in (float[])[14, 217, 240])
        {
            s.With(Log).Tube(new(x, -0.4f, 12.6f), new(x, 11, 12.6f), 0.42f, null, 6);
            s.Skull(x, 11, 12.4f, 1.9f);
        }
    }

    static void Forest(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 120; i++)
        {
            // x and z are rolled first because the height depends on both. Their ranges stay
            // within what Ground.Lay covers, which is 60 beyond either end and back to z 110.
            float x = s.Roll(Left - 40, Right + 40), z = s.Roll(24, 95);
            Meadow.Pine(s, x, Ground.Height(x, z), z, s.Roll(14, 26), i % 3 == 0 ? "#3A5A48" : "#2E4C44");
        }
        for (var i = 0; i < 26; i++)
            land.Glows.Patch(
                new(s.Roll(Left, Right), s.Roll(5, 18), s.Roll(20, 80)), new(s.Roll(24, 50), 0, 0), new(0, s.Roll(5, 9), 0), GlowKind.Halo,
                "#C77A50", s.Roll(0.03f, 0.08f));
        for (var i = 0; i < 70; i++)
            land.Glows.Halo(new(s.Roll(Left, Right), s.Roll(2, 34), s.Roll(-2, 18)), s.Roll(0.3f, 0.6f), "#FF9A48", s.Roll(0.8f, 1.8f));
    }
}
