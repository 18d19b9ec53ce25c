/*
 * Builds the scenery of one place into a LandPiece: geometry goes into land.Shape, while lamps,
 * lights and glows go to the piece itself. Build lays the soil first, then calls one helper for
 * each group, from paving and walls out to trees, houses and mist. Negative x is the green side
 * and positive x the violet one, and several helpers choose their colours by that sign. Smaller z
 * is nearer the viewer. Vary and the ink stay set on the shared Shape between calls, so what one
 * helper leaves behind reaches the next.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Outside;
using Content.World.Places;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Giants;

/// <summary>
/// Where the first gatekeeper stands: a paved yard in the old border wall, with green land to the left of it and violet heath to the right.
/// </summary>
static class ThreshingYard
{
    /// <summary>
    /// The near edge in z. Soil, paving rows and grass start from it, but the ring of light,
    /// braziers and walls have fixed places, so moving it alone pulls them apart.
    /// </summary>
    const float Front = -19;

    static readonly Ink Grass = "#5C7F55", Heath = "#7E659C", Wall = "#5E5C74", Flag = "#8E8698";

    /// <summary>
    /// Ground colours this soil by position, and Soil.Height later sets pines, houses and crystals
    /// on its surface.
    /// </summary>
    static readonly PlaceGround Soil = new(-170, 130, Front, 14, 9, Ground);

    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Soil.Lay(s, "#5E5A74", Flag.Times(0.95f));
        Yard(s);
        foreach (var side in (int[])[-1, 1])
        {
            Rampart(land, side);
            Brazier(land, side * 26.5f, -1.5f);
            foreach (var (x, z) in ((float, float)[])[(45, 3), (88, 5)])
            {
                Meadow.Lamppost(s, side * x, z, -side);
                // The light hangs 3 units nearer the middle than its post, at 42 for the post at
                // 45.
                land.Light(side * (x - 3), 11.4f, z - 1, "#FFB05A", 170, 1, 42, 0.32f);
            }
        }
        Growth(land);
        Neighbours(land);
        Mist(land);
    }

    static Vector3 Ground(float x, float z)
    {
        // Blends from grass at x = -8 to heath at x = 8 where the sine is zero; the sine moves
        // that border up to 3 units either way along z.
        var heath = Math.Clamp((x + 3 * MathF.Sin(z * 0.3f)) / 16 + 0.5f, 0, 1);
        // Brightness wanders between 0.65 and 1.05, so that neither colour lies flat.
        var patches = 0.85f + 0.2f * MathF.Sin(x * 0.4f + z) * MathF.Sin(x * 0.17f - z * 0.3f);
        return Vector3.Lerp(Grass.Colour, Heath.Colour, heath) * patches;
    }

    /// <summary>Flagstones in half rings about the mouth; between two of them runs a line of spirit light.</summary>
    static void Yard(Shape s)
    {
        s.Vary = 0.16f;
        for (var row = 0; row < 9; row++)
        {
            // Nine straight rows from z = -16.6 to z = 5, each second one shifted by 1.6 so that
            // the joints don't line up.
            var z = Front + 2.4f + row * 2.7f;
            for (var x = -36f + row % 2 * 1.6f; x < 36; x += 3.5f)
                if (MathF.Abs(x) < 35 - s.Roll(0, 7))
                    s.With(Flag.Times(s.Roll(0.7f, 1))).Box(x, -0.1f, z, 3.3f, 0.5f, 2.5f, 0.16f, Sides.Back | Sides.Bottom);
        }
        s.Vary = 0;
        Ink rune = ((Ink)"#9A3CFF").Glowing(2.2f);
        for (var i = 0; i < 30; i++)
        {
            // Angles run from half a turn to a full turn, where the sine is negative, so the arc
            // bulges towards the viewer, from z = -3 to about z = -16.
            var angle = MathF.PI * (1 + (i + 0.5f) / 30);
            // Each dash covers 0.08 of a spacing of about 0.105 radians. Leaving out each fourth
            // one makes groups of three with a wider gap.
            if (i % 4 != 3) s.With(rune).Tube([OnRing(angle - 0.04f), OnRing(angle + 0.04f)], [0.13f], 4, false);
        }

        static Vector3 OnRing(float turn) => new(MathF.Cos(turn) * 19, 0.24f, -3 + MathF.Sin(turn) * 13);
    }

    /// <summary>
    /// Five sections of 13 units run outwards from x = 17 to x = 82, which leaves an opening 34
    /// wide between the two sides. Each section stands 0.8 further back than the one before.
    /// </summary>
    static void Rampart(LandPiece land, int side)
    {
        var s = land.Shape;
        for (var i = 0; i < 5; i++)
        {
            // The wall gets lower outwards, with even sections raised by 1.4: 14.9, 11.8, 11.5,
            // 8.4 and 8.1.
            float left = 17 + i * 13, high = 13.5f - i * 1.7f + (i % 2 == 0 ? 1.4f : 0);
            // Mirrored by hand so that from stays below to on the left as well; the first section
            // there is -30 to -17. The loop over the battlements relies on that order.
            var (from, to) = side > 0 ? (left, left + 13) : (-left - 13, -left);
            s.Masonry(from, -0.5f, to, high, 9 + i * 0.8f, Wall, 2.7f);
            s.Vary = 0.12f;
            for (var x = from + 1.5f; x < to - 0.5f; x += 3.6f)
                if (s.Random.Next(5) > 0)
                    s.With(Wall.Times(1.1f)).Box(x, high + 0.8f, 9.6f + i * 0.8f, 2.2f, 2.2f, 2.4f, 0.25f, Sides.Back | Sides.Bottom);
            s.With(Wall.Times(0.9f)).Box((from + to) / 2, high - 0.2f, 9.2f + i * 0.8f, 13, 0.7f, 3, 0.2f, Sides.Back);
            s.Vary = 0.06f;
            // WallLamp draws the lamp and returns its light, which has to be added to the piece
            // here.
            if (i is 0 or 2) land.Lamps.Add(s.WallLamp(side * (left + 7), high - 3.2f, 8.4f + i * 0.8f, -side, 90));
            if (i is 1 or 3) s.Flag(side * (left + 4.5f), high, 10 + i * 0.8f, 9, 6.4f, 3.6f, side < 0 ? Teal : "#7A4CC8", i);
        }
        s.Ivy(new(side * 27, 0, 8.3f), 10, 3, 70, side < 0 ? "#4E7A4A" : "#7A5A9A");
    }

    /// <summary>Violet fire in an old bowl.</summary>
    static void Brazier(LandPiece land, float x, float z)
    {
        var s = land.Shape;
        s.Vary = 0.1f;
        s.With(Flag.Times(0.8f)).Box(x, 0.8f, z, 4.4f, 1.6f, 4, 0.3f, Sides.Bottom | Sides.Back);
        s.Box(x, 2.6f, z, 2.6f, 2.2f, 2.6f, 0.25f, Sides.Back);
        using (s.Move(x, 3.7f, z))
            s.With(Brass).Lathe([new(0.8f, 0), new(1.6f, 0.5f), new(2.5f, 1.8f), new(2.6f, 2.1f), new(2.2f, 2.1f), new(0, 1.6f)], 14, 50);
        s.Vary = 0;
        foreach (var (dx, high, wide) in ((float, float, float)[])[(-1, 3.2f, 0.8f), (0.1f, 5, 1.05f), (1.1f, 3.5f, 0.8f)])
        {
            s.With(((Ink)"#7A22F0").Glowing(1.9f)).Tube([new(x + dx, 5.3f, z), new(x + dx * 1.2f, 5.3f + high * 0.3f, z),
                new(x + dx * 0.7f, 5.3f + high * 0.66f, z), new(x + dx * 0.9f, 5.3f + high, z)], [wide * 0.6f, wide, wide * 0.5f, 0.02f], 7,
                    false);
            // A paler core in front of each flame, 0.6 of its height: for the middle flame it ends
            // at 8.3 and the violet at 10.3.
            s.With(((Ink)"#D58CFF").Glowing(2.4f))
                .Tube([new(x + dx, 5.3f, z - 0.6f), new(x + dx * 1.1f, 5.3f + high * 0.25f, z - 0.6f),
                    new(x + dx * 0.8f, 5.3f + high * 0.6f, z - 0.5f)], [wide * 0.35f, wide * 0.5f, 0.02f], 6, false);
        }
        s.Vary = 0.06f;
        land.Light(x, 7.4f, z - 1, "#8A3CFF", 130, 1.2f, 40, 0.34f);
    }

    static void Growth(LandPiece land)
    {
        var s = land.Shape;
        Meadow.OldTree(s, -66, 17, 1.7f, "#A8683A");
        Meadow.OldTree(s, 70, 17, 1.6f, "#6E4E98");
        for (var i = 0; i < 70; i++)
        {
            float x = s.Roll(-130, 130), z = s.Roll(26, 90);
            // The middle stays free of pines, so that the view through the opening is clear; fewer
            // than 70 are planted.
            if (MathF.Abs(x) > 14) Meadow.Pine(s, x, Soil.Height(x, z), z, s.Roll(10, 19), x < 0 ? "#3F6458" : "#54497E");
        }
        // wheat grows where it has been fed
        s.Vary = 0.12f;
        for (var i = 0; i < 90; i++)
        {
            // Alternates between -1 and 1, which gives each side 45 stalks.
            var side = i % 2 * 2 - 1;
            Vector3 root = new(side * s.Roll(17, 34), 0, s.Roll(2, 8)),
                tip = root + new Vector3(side * s.Roll(-0.2f, 1.2f), s.Roll(3, 5.4f), 0);
            s.With(Straw).Tube([root, Vector3.Lerp(root, tip, 0.6f) + new Vector3(0, 0.3f, 0), tip], [0.09f], 3, false);
            // The ear starts 0.3 below the tip, so it overlaps the stalk and no gap shows.
            s.With(Gold.Shiny(0).Times(0.9f))
                .Tube([tip - new Vector3(0, 0.3f, 0), tip + new Vector3(side * 0.1f, 0.5f, 0), tip + new Vector3(side * 0.3f, 1.4f, 0)],
                    [0.1f, 0.3f, 0.04f], 5, false);
        }
        s.Vary = 0.3f;
        for (var i = 0; i < 900; i++)
        {
            float x = s.Roll(-90, 90), z = s.Roll(Front + 2, 12), high = s.Roll(0.5f, 1.5f), lean = s.Roll(-0.5f, 0.5f) * high;
            // Keeps blades off the paving and the wheat nearest to it. Only blades beyond 29 on
            // either side remain of the 900 tries.
            if (MathF.Abs(x) < 29) continue;
            // The blade takes the soil's colour at its own spot, so the grass follows the border
            // between green and violet.
            s.With(new Ink(Ground(x, z)).Times(s.Roll(0.9f, 1.6f)))
                .Triangle(new(x - 0.17f, -0.1f, z), new(x + 0.17f, -0.1f, z), new(x + lean, high, z - 0.1f),
                    Vector3.Normalize(new(lean * 0.3f, 0.6f, -0.8f)));
        }
        s.Vary = 0.06f;
    }

    /// <summary>On the left people live; on the right only stones and crystals keep watch.</summary>
    static void Neighbours(LandPiece land)
    {
        var s = land.Shape;
        var kind = 0;
        foreach (var (x, z, turn) in ((float, float, float)[])[(-47, 40, 16), (-63, 47, -8), (-40, 62, 22)])
        {
            // Sunk by half a unit, so that no gap shows below the walls where the ground slopes.
            using (s.Stand(x, Soil.Height(x, z) - 0.5f, z, turn, 1.15f)) Village.House(s, kind++);
            land.Light(x, Soil.Height(x, z) + 4, z - 8, "#FFB05A", 60, 1, 30, 0.26f);
        }
        Ink crystal = ((Ink)"#8A48E8").Shiny(0.6f).Glowing(0.8f);
        foreach (var (x, z, size) in ((float, float, float)[])[(38, 5, 1.1f), (31.5f, 6.4f, 0.7f), (58, 30, 2.2f)])
        {
            s.CrystalGroup(x, Soil.Height(x, z) - 0.2f, z, size, crystal);
            // Height and strength of the light grow with the crystals: a size of 2.2 gives 5.28
            // above the ground and 132.
            land.Light(x, Soil.Height(x, z) + 2.4f * size, z - 3, "#8A3CFF", 60 * size, 1, 26, 0.26f);
        }
        s.Vary = 0.1f;
        for (var i = 0; i < 6; i++)
        {
            // Sines of the index scatter the stones without rolls: z stays within 33 to 47 and the
            // height within 6 to 12.
            float x = 40 + i * 7.5f, z = 40 + 7 * MathF.Sin(i * 2.1f), high = 9 + 3 * MathF.Sin(i * 1.7f);
            using (s.Stand(x, Soil.Height(x, z) - 0.5f, z, i * 40))
            using (s.Turn(0, 0, 7 * MathF.Sin(i * 3f)))
                s.With("#6A6284").Box(0, high / 2, 0, 3.4f, high, 2.4f, 0.6f);
        }
        s.Vary = 0.06f;
    }

    static void Mist(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 30; i++)
        {
            var x = s.Roll(-110, 110);
            // Wide upright patches behind the wall, tinted by the side they hang on.
            land.Glows.Patch(new(x, s.Roll(6, 20), s.Roll(22, 90)), new(s.Roll(24, 50), 0, 0), new(0, s.Roll(5, 10), 0), GlowKind.Halo,
                x < 0 ? "#C79AA0" : "#A07AE0", s.Roll(0.03f, 0.09f));
        }
        // Small sparks around the yard itself; each third one is warm, 24 of the 70.
        for (var i = 0; i < 70; i++)
            land.Glows.Halo(new(s.Roll(-60, 60), s.Roll(1, 26), s.Roll(-8, 14)), s.Roll(0.3f, 0.7f), i % 3 == 0 ? "#FFC070" : "#C58BFF",
                s.Roll(0.6f, 1.6f));
    }
}
