/*
 * Builds the wild hexes and single landmarks: woods, meadows, rocks, water, a windmill, lamps.
 * Pieces that scatter things ask Spot for each place, which spreads them over the hex and turns
 * the pattern with the variant. Spot and many sizes and tints draw random numbers from the shape,
 * so adding or reordering a draw can change what follows in the same piece. Where a far version
 * differs, it has fewer sides or fewer things, or is empty.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>What grows and lies about on a hex where nobody has built.</summary>
static class Growths
{
    /// <summary>
    /// Trees picks from a whole list, Copse takes entries 0 to 2 by index, and Meadow wraps with %
    /// 4, so Green needs at least four.
    /// </summary>
    static readonly Ink[] Green = ["#5E8450", "#6E8E4C", "#4E7A54", "#58805A"], Yellow = ["#A8683A", "#B87E40", "#8E8A48", "#9A5A3C"];

    /// <summary>The last three are autumn's. Nothing here is turned: the player never sees a back, so none is made.</summary>
    [MapPiece("map-trees", Variants = 7)]
    public static void Trees(MapPiece p)
    {
        var count = p.Far ? 6 : 7;
        for (var i = 0; i < count; i++)
        {
            var (x, z) = Spot(p, i, count);
            var leaves = p.Variant < 4 ? Green : Yellow;
            // Trees 1 and 4 become pines in variants 2 and 3, so the special tint of tree 4 shows
            // only in variants 0, 4 and 6.
            if (i % 3 == 1 && p.Variant is 2 or 3) p.Shape.Pine(x, z, p.Shape.Roll(1.2f, 1.6f), "#3F6E5C", p.Far);
            else
                p.Shape.RoundTree(
                    x, z, p.Shape.Roll(1.15f, 1.85f), i == 4 && p.Variant % 2 == 0 ? "#8E8A48" : leaves[p.Shape.Random.Next(leaves.Length)],
                    p.Far);
        }
    }

    [MapPiece("map-copse", Variants = 4)]
    public static void Copse(MapPiece p)
    {
        // The clump's centre is one place out of a pattern of six, about 4.9 from the middle
        // before the random shift. Three trees stand around it, 2.1 radians apart, close to a
        // third of a turn.
        var (x, z) = Spot(p, 2, 6);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f + p.Variant);
            p.Shape.RoundTree(x + cos * 2.3f, z + sin * 2, p.Shape.Roll(0.9f, 1.6f), p.Variant == 3 ? Yellow[i] : Green[i], p.Far);
        }
    }

    /// <summary>A few bushes in a corner, and flowers. From far away nobody misses them.</summary>
    [MapPiece("map-meadow", Variants = 6)]
    public static void Meadow(MapPiece p)
    {
        if (p.Far) return;
        var s = p.Shape;
        var (x, z) = Spot(p, p.Variant, 6);
        for (var i = 0; i < 3; i++)
        {
            var size = s.Roll(0.7f, 1.5f);
            using (s.Stand(x + s.Roll(-2.2f, 2.2f), 0, z + s.Roll(-1.6f, 1.6f), s.Roll(0, 90), size))
                if (i == 2) s.With("#9A94A0").Lathe([new(0.8f, -0.1f), new(0.7f, 0.5f), new(0, 0.8f)], 5, 20);
                else s.With(Green[(i + p.Variant) % 4].Times(s.Roll(0.9f, 1.1f))).Egg(new(0, 0.5f, 0), new(1.1f, 0.9f, 1), 0.5f, 6, 3);
        }
        Ink flower = (p.Variant % 3) switch { 0 => "#F1DFC0", 1 => "#C9A0E0", _ => "#F0B860" };
        // The flowers lie opposite the bushes, since x and z are negated. Their distance grows
        // with the square root of i, up to 0.7 * 3.87 = 2.7, which keeps them evenly dense.
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var at = new Vector3(-x * 0.7f + cos * 0.7f * MathF.Sqrt(i), s.Roll(0.25f, 0.45f), -z * 0.7f + sin * 0.7f * MathF.Sqrt(i));
            s.With(flower.Glowing(0.15f)).Quad(
                at + new Vector3(-0.22f, 0, 0), at + new Vector3(0, 0, -0.22f), at + new Vector3(0.22f, 0, 0),
                at + new Vector3(0, 0, 0.22f), Vector3.UnitY);
        }
    }

    /// <summary>Cushions of heather between pale stones.</summary>
    [MapPiece("map-heath", Variants = 6)]
    public static void Heath(MapPiece p)
    {
        var s = p.Shape;
        if (p.Far) return;
        var (mx, mz) = Spot(p, p.Variant, 6);
        // Variant 0 makes five cushions and ends before i reaches 5. Variants 1 to 5 make six to
        // ten things, the sixth being the one boulder.
        for (var i = 0; i < 5 + p.Variant; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var (x, z) = (mx * 0.6f + cos * 1.7f * MathF.Sqrt(i), mz * 0.6f + sin * 1.5f * MathF.Sqrt(i));
            if (i == 5) s.Boulder(x, 0, z, s.Roll(0.7f, 1.4f), 1.5f, "#BDB6C2", 5);
            else
                s.With(((Ink)(i % 3 == 0 ? "#6F948E" : i % 2 == 0 ? "#A586BE" : "#B892B8")).Times(s.Roll(0.9f, 1.15f))).Egg(
                    new(x, 0.3f, z), new(s.Roll(1.1f, 1.7f), 0.75f, 1.3f), 0.3f, 6, 3);
        }
    }

    [MapPiece("map-pines", Variants = 3)]
    public static void Pines(MapPiece p)
    {
        for (var i = 0; i < 8; i++)
        {
            var (x, z) = Spot(p, i, 8);
            p.Shape.Pine(x, z, p.Shape.Roll(0.9f, 1.5f), "#3F6A66", p.Far);
        }
    }

    [MapPiece("map-rocks", Variants = 3)]
    public static void Rocks(MapPiece p)
    {
        for (var i = 0; i < 4; i++)
        {
            var (x, z) = Spot(p, i, 4);
            // Pulled in to 0.7 of the distance, so the last rock stands about 5.0 from the centre
            // instead of 7.1, before the random shift.
            p.Shape.Boulder(x * 0.7f, 0, z * 0.7f, p.Shape.Roll(1.2f, 2.6f), p.Shape.Roll(1.4f, 3.6f), "#8A8492", 5);
        }
    }

    [MapPiece("map-sheep", Variants = 2)]
    public static void Sheep(MapPiece p)
    {
        var s = p.Shape;
        for (var i = 0; i < 5; i++)
        {
            var (x, z) = Spot(p, i, 5);
            using (s.Stand(x, 0, z, s.Roll(0, 360), 0.9f))
            {
                s.With(Cream).Egg(new(0, 1.2f, 0), new(1.2f, 0.9f, 0.85f), 0.7f, 6, 4);
                s.With("#3E3844").Ball(1.15f, 1.5f, 0, 0.45f, 5, 4);
            }
        }
    }

    [MapPiece("map-windmill")]
    public static void Windmill(MapPiece p)
    {
        var s = p.Shape;
        s.With("#CDBB9E").Lathe([new(3.4f, 0), new(3, 0.8f), new(2.1f, 8.6f), new(2.5f, 8.9f), new(2.4f, 9.6f)], 9, 50);
        s.With("#7C3F4C").Lathe([new(2.8f, 9.4f), new(1.5f, 11.4f), new(0, 12.6f)], 9, 60);
        s.LitPane(0, 4, -2.75f, 1, 1.5f);
        s.LitPane(0, 0.6f, -3.3f, 1.4f, 2.2f);
        // The turns nest inside the move, so the sails swing around the hub at 9.6 and not around
        // the foot of the mill. The lowest spar, at 204 degrees, ends about 3.4 above the ground.
        using (s.Move(0, 9.6f, -3))
            for (var i = 0; i < 4; i++)
                using (s.Turn(0, 0, i * 90 + 24))
                {
                    s.With(Timber).Box(0, 3.4f, 0, 0.3f, 6.8f, 0.3f, 0.05f);
                    s.With(Cream).Box(0.85f, 4.3f, 0.05f, 1.5f, 4.6f, 0.14f, 0.04f);
                }
        p.Light(0, 3, -5, "#FFB155", 30, 0.6f, 20, 4, 9);
    }

    /// <summary>What the Lamp Coast is called after: nobody remembers who fills them.</summary>
    [MapPiece("map-lamp", Variants = 2)]
    public static void GreatLamp(MapPiece p)
    {
        var s = p.Shape;
        s.With("#8A8496").Lathe([new(4.4f, -0.2f), new(3.8f, 0.8f), new(0, 1)], 7, 30);
        s.With("#D6CCC6").Lathe([new(2.3f, 0.8f), new(1.7f, 8.2f), new(2.5f, 8.9f), new(2.5f, 9.5f), new(0, 9.6f)], p.Far ? 6 : 9, 30);
        s.With(((Ink)"#8C4E58").Times(1.1f)).Lathe([new(2.02f, 4), new(1.9f, 5.8f)], p.Far ? 6 : 9, 30);
        s.With(LampGlass).Lathe([new(1.3f, 9.5f), new(1.4f, 12)], 6, 30);
        s.With("#5A4A66").Lathe([new(2.2f, 11.9f), new(1, 13.4f), new(0, 14.6f)], p.Far ? 6 : 9, 50);
        p.Light(0, 10.8f, 0, "#FFC070", 130, 1, 36, 11, 21);
    }

    /// <summary>On their way home.</summary>
    [MapPiece("map-gulls", Variants = 2)]
    public static void Gulls(MapPiece p)
    {
        var s = p.Shape;
        s.Vary = 0;
        foreach (var (x, y, z) in ((float, float, float)[])[(0, 40, 0), (-7, 42, 5), (-13, 40, -2), (6, 43, 7), (-4, 38, -9)])
            foreach (var side in (int[])[-1, 1])
            {
                // A wing is two triangles, body to bend and bend to tip, mirrored across z by
                // side. The tip lies 1.6 back in x, so the birds fly towards positive x.
                Vector3 at = new(x, y, z), bend = at + new Vector3(-0.6f, 1.1f, side * 1.9f), tip = at + new Vector3(-1.6f, 0.5f, side * 4);
                s.With("#F4F0EA").Triangle(at + new Vector3(0.9f, 0, 0), at - new Vector3(0.9f, 0, 0), bend, Vector3.UnitY);
                s.With("#D8D6E0").Triangle(bend, at - new Vector3(0.5f, 0, 0) + new Vector3(0, 0.6f, side * 1.2f), tip, Vector3.UnitY);
            }
    }

    [MapPiece("map-boat", Variants = 3)]
    public static void Boat(MapPiece p)
    {
        var s = p.Shape;
        using var _ = s.Stand(0, -2.7f, 0, 24 - p.Variant * 40);
        // u runs along the hull, v from one rim over the keel to the other. The width falls to 0
        // where along is -1 or 1, which closes both ends; amidships the keel is at -0.3 and the
        // rim at 1.2.
        s.With(Timber).Sheet(6, 2, (u, v) =>
        {
            var (along, side) = (u * 2 - 1, v * 2 - 1);
            return new(along * 4, 1.5f * MathF.Abs(side) + 0.8f * along * along - 0.3f, side * 1.6f * (1 - MathF.Pow(MathF.Abs(along), 3)));
        });
        s.Tube(new(0.4f, 0, 0), new(0.4f, 7, 0), 0.2f, null, 4);
        s.With(p.Variant == 1 ? "#B5533A" : Cream).Sheet(
            3, 3, (u, v) => new(0.6f - u * 3.4f * (1 - v * 0.8f), 1.6f + v * 5.2f, 0.9f * u * (1 - v)));
        s.With(LampGlass).Box(3.2f, 2.4f, 0, 0.7f, 0.9f, 0.7f, 0.15f);
        // Stand lowers the boat by 2.7, and the light takes the same off by hand, so both numbers
        // must change together.
        p.Light(3.2f, 2.4f - 2.7f, 0, "#FFB155", 40, 0.7f, 20, 5, 11);
    }

    [MapPiece("map-hay", Variants = 2)]
    public static void Hay(MapPiece p)
    {
        for (var i = 0; i < 5; i++)
        {
            var (x, z) = Spot(p, i, 5);
            using (p.Shape.Move(x, 0, z)) p.Shape.With("#D2B268").Lathe([new(1.2f, -0.1f), new(1.3f, 0.9f), new(0, 2.6f)], 6, 60);
        }
    }

    [MapPiece("map-reeds", Variants = 3)]
    public static void Reeds(MapPiece p)
    {
        var s = p.Shape;
        s.With(((Ink)"#3E8A92").Shiny(0.3f)).Lathe([new(5.2f, 0.06f), new(0, 0.1f)], 8, 30, 0.2f);
        // Spot gets the same count as the loop: the first 6 of a pattern of 18 would stay within
        // about 4.2 of the centre, while 6 of 6 reach 7.3.
        for (var i = 0; i < (p.Far ? 6 : 18); i++)
        {
            var (x, z) = Spot(p, i, p.Far ? 6 : 18);
            s.With(((Ink)"#7FA088").Times(s.Roll(0.8f, 1.2f))).Tube(
                [new(x, 0, z), new(x + s.Roll(-0.5f, 0.5f), s.Roll(2, 3.6f), z)], [0.3f, 0.02f], 3, false);
        }
    }

    [MapPiece("map-sunken-tower", Variants = 2)]
    public static void SunkenTower(MapPiece p)
    {
        var s = p.Shape;
        s.With(((Ink)"#3E8A92").Shiny(0.3f)).Lathe([new(7.4f, 0.06f), new(0, 0.1f)], 9, 30, 0.2f);
        // The water is made before the turn and stays level, while everything after it leans. The
        // foot starts at -1 so that no gap opens: at 12 degrees its raised edge is still about 0.3
        // under the ground.
        using var _ = s.Turn(0, 0, p.Variant == 0 ? 9 : -12);
        s.With("#8F96A2").Lathe(
            [new(3.1f, -1), new(2.7f, 7.4f), new(3.3f, 8), new(3.3f, 9.4f), new(2.2f, 9.4f), new(2.2f, 7)], p.Far ? 6 : 9, 30);
        s.LitPane(0, 4, -2.95f, 1, 1.8f, 0, ((Ink)"#6FD3FF").Glowing(1.4f));
    }

    [MapPiece("map-lantern", Variants = 2)]
    public static void Lantern(MapPiece p)
    {
        var s = p.Shape;
        var arm = p.Variant == 0 ? 1.4f : -1.4f;
        if (!p.Far)
            s.With(Timber.Times(0.75f)).Tube(
                [new(0, -0.2f, 0), new(0, 4.6f, 0), new(arm / 2, 5.3f, 0), new(arm, 5, 0)], [0.24f, 0.2f, 0.16f, 0.12f], 4, false);
        s.With(LampGlass).Box(arm, 4, 0, 0.95f, 1.2f, 0.95f, 0.2f);
        p.Light(arm, 4, 0, "#FFB155", 30, 0.6f, 20, 5.5f);
    }

    /// <summary>
    /// Places things like the seeds of a sunflower: each is turned by the golden angle, 2.39996
    /// radians, from the last, and the square root gives each the same share of ground. With a
    /// count of 7 the distances run from 2.0 to 7.3. Keep i below count, or things leave the circle
    /// of 7.6; both axes then shift by up to 0.8, at the cost of two draws a call.
    /// </summary>
    static (float X, float Z) Spot(MapPiece p, int i, int count)
    {
        var r = 7.6f * MathF.Sqrt((i + 0.5f) / count);
        var (sin, cos) = MathF.SinCos(i * 2.39996f + p.Variant * 1.3f);
        return (cos * r + p.Shape.Roll(-0.8f, 0.8f), sin * r + p.Shape.Roll(-0.8f, 0.8f));
    }
}
