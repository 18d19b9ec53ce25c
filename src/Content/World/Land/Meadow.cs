/*
 * Builds two models: the grassland with its trees and lamps, and the stone ring of a portal.
 * Grassland lays the ground in patches, hangs turf over the front edge, then plants and lights it.
 * Height is the one source for the shape of the ground, and the houses of the village stand on it
 * too, so a change there moves them all. The helpers draw into one Shape and some leave its Vary
 * changed, so the order of calls matters. The places of plants come from rolls in sequence: a roll
 * added early changes what follows.
 */
using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Land;

/// <summary>The grass around and behind a fortress, with trees and a portal.</summary>
static class Meadow
{
    static readonly Ink Grass = "#5C7F55", Path = "#A58A6C";

    [Land("land-meadow")]
    public static void Grassland(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0;
        Patch(s, Ground.Left, 0, -1.8f, 13, 42, 6);
        Patch(s, Site.Width, Ground.Right, -1.8f, 13, 42, 6);
        // The front and back patches meet at z 13, where Height is still 0. The seam is therefore
        // a straight line, and their different numbers of columns leave no gap.
        Patch(s, Ground.Left, Ground.Right, 13, 100, 150, 13);
        Turf(s, Ground.Left, 0);
        Turf(s, Site.Width, Ground.Right);
        // The ground before the site is cut into one part for each column, which the game can show
        // and hide. Disposing the scope sets the joint back to 0, so what is built after the loop
        // is there all the time.
        for (var column = 0; column < Site.Columns; column++)
            using (land.Part($"Turf {column}"))
            {
                // The last column ends at Site.Width, because Site.Left(13) would give 368 and
                // leave the ground up to 380 bare. Stair columns are narrower: column 3 runs from
                // 96 to 116.
                var (left, right) = (MathF.Max(0, Site.Left(column)), column == Site.Columns - 1 ? Site.Width : Site.Left(column + 1));
                Patch(s, left, right, -1.8f, 13, 4, 6);
                Turf(s, left, right);
            }
        s.Vary = 0.3f;
        for (var i = 0; i < 1500; i++)
        {
            float x = s.Roll(Ground.Left, Ground.Right), z = s.Roll(14, 40);
            Blade(s, x, Height(x, z), z, s.Roll(0.6f, 1.6f));
        }
        s.Vary = 0.06f;
        OldTree(s, 30, 30, 2.1f, "#5C7A4C");
        OldTree(s, -100, 15, 1.9f, "#A8683A");
        OldTree(s, Site.Width + 30, 18, 2.3f, "#A8683A");
        OldTree(s, Site.Width + 150, 17, 1.9f, "#5C7A4C");
        OldTree(s, 78, 30, 1.5f, "#6E8A4A");
        for (var i = 0; i < 74; i++)
        {
            float x = s.Roll(Ground.Left + 10, Ground.Right - 10), z = s.Roll(30, 72);
            // Draws the pines into groups, by up to 12 either way. Height is asked with the moved
            // x, so that they still stand on the ground.
            x += MathF.Sin(x * 0.06f) * 12;
            Pine(s, x, Height(x, z), z, s.Roll(11, 21), "#3F6458");
        }
        // lamps along the way to both portals
        foreach (var x in (float[])[-96, -12, Site.Width + 16, Site.Width + 100])
        {
            // 190 is the middle of the site, so the arms on both sides point towards it.
            Lamppost(s, x, 10, x < 190 ? 1 : -1);
            // This has to match the lantern, which Lamppost hangs 3 along the arm. No part is open
            // here, so these lamps light the turf of all columns, and haze above 0 adds a halo to
            // each.
            land.Light(x + (x < 190 ? 3 : -3), 11.4f, 9, "#FFB668", 130, 1, 52, 0.3f);
        }
        Fireflies(land);
        // A coarser stretch farther left. As it comes last, its rolls don't move anything planted
        // above.
        Patch(s, Ground.FarLeft, Ground.Left, -1.8f, 13, 14, 6);
        Patch(s, Ground.FarLeft, Ground.Left, 13, 100, 20, 13);
        Turf(s, Ground.FarLeft, Ground.Left);
        for (var i = 0; i < 9; i++)
        {
            float x = s.Roll(Ground.FarLeft, Ground.Left), z = s.Roll(30, 72);
            Pine(s, x, Height(x, z), z, s.Roll(11, 21), "#3F6458");
        }
    }

    /// <summary>A ring of old stones. The whirl inside is an effect.</summary>
    [Land("portal")]
    public static void Portal(LandPiece land)
    {
        const int stones = 13;
        const float radius = 9.2f;
        var s = land.Shape;
        Ink stone = "#76707F", rune = ((Ink)"#C58BFF").Glowing(2.6f);
        s.Vary = 0.12f;
        s.With(stone).Drum(0, -0.3f, 0, radius * 0.95f, radius * 0.9f, 0.9f, 0.2f, 18);
        s.With(stone.Times(1.1f)).Drum(0, 0.5f, 0, radius * 0.74f, radius * 0.7f, 0.7f, 0.2f, 16);
        // The scopes nest: up to the centre of the ring, round it, then out to the stone. The half
        // step puts a joint at the very bottom and, as 13 is odd, a stone at the very top: for i 6
        // the angle is 6.5 * 360 / 13 = 180.
        for (var i = 0; i < stones; i++)
            using (s.Move(0, radius + 0.6f))
            using (s.Turn(0, 0, (i + 0.5f) * 360f / stones))
            using (s.Move(0, -radius * 1.04f))
            {
                s.Vary = 0.14f;
                s.With(stone).Box(0, 0, 0, MathF.Tau * radius / stones, radius * s.Roll(0.25f, 0.31f), 2.5f, 0.3f);
                s.Vary = 0;
                // The face of the stone is at z -1.25, so a rune at -1.3 stands out from it. The
                // second stroke below has no ink of its own and goes on with this one.
                s.With(rune).Tube(new(0, 0.65f, -1.3f), new(0, -0.65f, -1.3f), 0.1f, null, 5);
                var side = i % 2 == 0 ? 0.5f : -0.5f;
                s.Tube(new(0, 0.1f, -1.3f), new(side, 0.55f, -1.3f), 0.1f, null, 5);
            }
        // the edge of a trunk or a fence behind the door would show through the whirl
        s.With(((Ink)"#2A1C66").Glowing(0.7f)).Egg(new(0, radius + 0.6f, 1), new(radius * 0.96f, radius * 0.96f, 0.3f), 0, 26, 12);
        s.Vary = 0.06f;
        // Added directly and not through Light, so it gets no halo.
        land.Lamps.Add(Baking.Lamp.Of(0, radius, -3, "#A86BFF", 420, 2.5f, 50));
    }

    /// <summary>The height of the ground: flat where people walk, hilly behind.</summary>
    public static float Height(float x, float z)
    {
        // Up to z 14 this is 0. At z 39 it is 0.5, which gives a quarter of the hill, and from z
        // 64 on the hill has its full height, between -1.4 and 11.4. Squaring it lets the slope
        // begin without a crease.
        var away = Math.Clamp((z - 14) / 50, 0, 1);
        return away * away * (5 + 4 * MathF.Sin(x * 0.031f + 0.6f) + 2.4f * MathF.Sin(x * 0.083f + z * 0.05f));
    }

    static void Patch(Shape s, float left, float right, float front, float back, int columns, int rows)
    {
        s.Sheet(columns, rows, (u, v) => At(u, v), (u, v) =>
        {
            var at = At(u, v);
            // The path is strongest near z 5.2, winding by the wave, and fades to both sides: 3.2
            // away from its middle, road is down to 0.37.
            var road = MathF.Exp(-MathF.Pow((at.Z - 5.2f - 0.6f * Ground.Wave(at.X * 0.2f)) / 3.2f, 2));
            return Vector3.Lerp(Grass.Colour * (0.85f + 0.25f * Ground.Wave(at.X * 0.2f, at.Z * 0.1f)), Path.Colour, road * 0.85f);
        }, Vector3.UnitY);

        Vector3 At(float u, float v)
        {
            // Rows are closer together at the front: half of them lie in the first 35% of the
            // depth.
            float x = float.Lerp(left, right, u), z = float.Lerp(front, back, v * (0.4f + 0.6f * v));
            return new(x, Height(x, z) - (z < 13 ? 0.3f : 0.06f), z);
        }
    }

    /// <summary>Turf that hangs over the front edge, with single blades of grass.</summary>
    static void Turf(Shape s, float left, float right)
    {
        s.Vary = 0.1f;
        // The tufts are 4.6 wide but only 3.4 apart, so they overlap and hide the edge of the
        // patch.
        for (var x = left; x < right; x += 3.4f)
        {
            s.With(Grass.Times(0.82f))
                .Egg(new(x + 1.7f, -0.4f + 0.15f * Ground.Wave(x), -1.5f), new(2.3f, 0.6f, 1), s.Roll(0.7f, 1.6f), 8, 5);
        }
        s.Vary = 0.3f;
        // The number of blades follows the width: 84 for a column 32 wide.
        for (var i = 0; i < (right - left) * 2.6f; i++) Blade(s, s.Roll(left, right), 0, -1.9f + s.Roll(-0.5f, 1.4f), s.Roll(0.6f, 1.7f));
        // Callers that need another value have to set it again after Turf.
        s.Vary = 0.06f;
    }

    static void Blade(Shape s, float x, float y, float z, float height)
    {
        var lean = s.Roll(-0.5f, 0.5f) * height;
        s.With(Grass.Times(s.Roll(0.85f, 1.5f)))
            .Triangle(
                new(x - 0.17f, y - 0.1f, z), new(x + 0.17f, y - 0.1f, z),
                new(x + lean, y + height, z - 0.1f),
                Vector3.Normalize(new(lean * 0.3f, 0.6f, -0.8f)));
    }

    internal static void Pine(Shape s, float x, float y, float z, float height, Ink ink)
    {
        // The tiers end at about 10.3, hence the tenth. The tilt is inside the stand, so a pine
        // leans from its foot.
        using var _ = s.Stand(x, y, z, s.Roll(0, 360), height / 10);
        using var __ = s.Turn(s.Roll(-3, 3), 0, s.Roll(-3, 3));
        s.With("#5A4032").Drum(0, -0.4f, 0, 0.55f, 0.4f, 2.4f, 0.05f, 6, true);
        for (var i = 0; i < 5; i++)
        {
            var (r, low) = (2.9f - i * 0.52f, 1.2f + i * 1.62f);
            s.With(ink.Times(0.82f + i * 0.1f))
                .Lathe([new(r * 0.5f, low + 0.35f), new(r, low), new(r * 0.42f, low + 1.7f), new(0.04f, low + 2.6f)], 8, 45, 0.06f);
        }
    }

    /// <summary>A twisted trunk with crowns of overlapping spheres and single leaves.</summary>
    internal static void OldTree(Shape s, float x, float z, float size, Ink leaves)
    {
        using var _ = s.Stand(x, Height(x, z), z, 0, size);
        s.With("#5E4334").Tube(
            [new(0, -1, 0), new(0, 1, 0), new(0.5f, 5, 0.2f), new(-0.2f, 9, 0), new(0.6f, 13, 0)],
            [2.3f, 1.7f, 1.25f, 1.05f, 0.7f],
            9);
        foreach (var side in (int[])[-1, 1])
            s.Tube([new(side * 0.4f, 0.8f, -0.4f), new(side * 2, 0.1f, -0.8f), new(side * 3.4f, -0.8f, -1)], [0.9f, 0.6f, 0.2f], 7);
        s.Tube([new(0.2f, 8, 0), new(-2.6f, 11, -0.4f), new(-5.4f, 12.6f, -0.6f)], [0.8f, 0.6f, 0.35f], 6);
        s.Tube([new(0, 9.4f, 0), new(3.2f, 12, 0.4f), new(5.8f, 13.2f, 0.2f)], [0.75f, 0.55f, 0.3f], 6);
        (Vector3 At, float R)[] crowns =
        [
            (new(-5.6f, 14, -0.4f), 3.6f), (new(-2.2f, 17.2f, 0.6f), 4.2f), (new(2.2f, 18, 0), 4.1f), (new(6, 14.8f, 0.4f), 3.7f),
            (new(0.4f, 14.4f, -1.4f), 4), (new(3.4f, 12.6f, -1.6f), 2.9f), (new(-3.4f, 12.2f, -1.5f), 2.7f),
        ];
        s.Vary = 0.1f;
        // Dark spheres, a little smaller than the crowns, fill the gaps between the leaves.
        foreach (var (at, r) in crowns) s.With(leaves.Times(0.62f)).Egg(at, new(r * 0.93f, r * 0.8f, r * 0.93f), r * 0.55f, 11, 7);
        foreach (var (crown, r) in crowns)
            for (var i = 0; i < 80; i++)
            {
                // Directions run from somewhat below the middle of a crown to its top. The
                // negative z keeps the leaves on the side that faces the front.
                float angle = s.Roll(0, MathF.Tau), up = s.Roll(-0.5f, 1), flat = MathF.Sqrt(1 - up * up);
                var outward = new Vector3(MathF.Cos(angle) * flat, up, -MathF.Abs(MathF.Sin(angle)) * flat);
                var at = crown + outward * new Vector3(r, up > 0 ? r * 0.86f : r * 0.6f, r) * s.Roll(0.95f, 1.06f);
                // Drops leaves that would be buried in another crown. A leaf is at least 0.86 *
                // 0.95 = 0.817 radii from the centre of its own crown, so a limit above that would
                // strip the tops.
                if (crowns.Any(other => Vector3.Distance(at, other.At) < other.R * 0.8f)) continue;
                var wide = s.Roll(0.7f, 1.15f);
                // For a leaf that points straight up the cross product is zero and can't be
                // normalized. Its x is never negative here, so the small addition can't cancel it.
                var side = Vector3.Normalize(Vector3.Cross(outward, Vector3.UnitY) + new Vector3(0.01f, 0, 0));
                var fall = Vector3.Normalize(Vector3.Cross(side, outward));
                // Leaves hang: the long end of the quad has to point down.
                if (fall.Y > 0) fall = -fall;
                s.With(leaves.Times(s.Roll(0.75f, 1.35f)).Towards("#E8A24A", s.Random.Next(7) == 0 ? 0.35f : 0))
                    .Quad(
                        at - fall * wide * 0.7f, at + side * wide * 0.62f,
                        at + fall * wide * 1.25f + outward * wide * 0.55f,
                        at - side * wide * 0.62f,
                        Vector3.Normalize(outward + new Vector3(s.Roll(-0.3f, 0.3f), 0.15f, s.Roll(-0.3f, 0.3f))));
            }
        s.Vary = 0.06f;
    }

    internal static void Lamppost(Shape s, float x, float z, float side)
    {
        s.With(Palette.Timber.Times(0.8f)).Tube(
            [new(x, -0.4f, z), new(x, 12.4f, z), new(x + side * 1.4f, 14.4f, z), new(x + side * 3, 14, z)],
            [0.42f, 0.34f, 0.28f, 0.22f], 7);
        s.With("#76707F").Egg(new(x, 0.1f, z), new(1.2f, 0.9f, 1), 0.2f, 9, 5);
        Props.Lights.Lantern(s, x + side * 3, 10.4f, z, 1.5f, 0.9f);
    }

    /// <summary>Small lights in the grass, and mist in the valley behind.</summary>
    static void Fireflies(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 90; i++)
        {
            land.Glows.Halo(
                new(s.Roll(Ground.Left + 100, Ground.Right - 100), s.Roll(1, 18), s.Roll(-2, 20)),
                s.Roll(0.4f, 0.75f),
                "#DDF27A",
                s.Roll(0.7f, 2));
        }
        for (var i = 0; i < 36; i++)
        {
            // Glows all go into one mesh for the whole model, so the mist doesn't depend on which
            // parts are shown.
            land.Glows.Patch(
                new(s.Roll(Ground.Left, Ground.Right), s.Roll(4, 17), s.Roll(74, 122)),
                new(s.Roll(30, 70), 0, 0),
                new(0, s.Roll(6, 13), 0),
                GlowKind.Halo,
                "#8FB6CC",
                s.Roll(0.03f, 0.075f));
        }
    }
}
