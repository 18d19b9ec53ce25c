/*
 * Builds the scenery around the second gatekeeper in one pass that starts at Build and goes once
 * through the other methods. The x axis carries the theme: negative x is the warm side with ivy
 * and lit paper lamps, positive x is frozen, and a strip round x = 0 is kept free of wall, grass
 * and pines for the figure. The steps draw into the one Shape of the land, whose Vary stays as the
 * last step left it, so a step that needs its own value sets it first. Lights and glows go to the
 * land and follow the coordinates of the shapes they belong to.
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
/// Where the second gatekeeper stands: the skittle alley of an inn on the moor. The inn still has its lamps lit; beyond her, all is frozen.
/// </summary>
static class NinepinGreen
{
    /// <summary>
    /// Turf, Wall and Frost measure from these edges, but the alley, the ring and the lamps have
    /// fixed coordinates, so moving an edge does not move those. The front rail of the alley
    /// reaches z = -17.2, which leaves little room before Front.
    /// </summary>
    const float Left = -170, Right = 130, Front = -19, Back = 14;

    /// <summary>
    /// Static fields are set in the order they are written, so Lawn and Rime are still unset here.
    /// That is why Turf is handed over as a method: it may only be called once the inks below
    /// exist.
    /// </summary>
    static readonly PlaceGround Green = new(Left, Right, Front, Back, 11, Turf);

    static readonly Ink Lawn = "#4F7F5A", Rime = "#9DB9D6", Plank = "#A87C50", Edging = "#7E86A4",
        Ice = ((Ink)"#6CC4F4").Shiny(0.8f).Glowing(0.5f);

    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Green.Lay(s, "#4E5878", Edging);
        Alley(s);
        Sons(land);
        Wall(land);
        Inn(land);
        Lamps(land);
        Frost(land);
        Mist(land);
    }

    /// <summary>Mown in stripes, until the rime begins.</summary>
    static Vector3 Turf(float x, float z)
    {
        // The ramp is 22 wide and centred on x = 10: with the sine at 0, x = -1 gives 0, x = 10
        // gives 0.5 and x = 21 gives 1. The sine shifts it by up to 4 either way, so that the
        // frost has a wavy edge.
        var frozen = Math.Clamp((x + 4 * MathF.Sin(z * 0.35f) - 10) / 22 + 0.5f, 0, 1);
        // On the green the sine's sign picks one of two shades and flips about every 7 units of x,
        // which makes the mown stripes. Beyond Back the shade drifts smoothly between 0.83 and
        // 1.07, as nobody mows there.
        var stripe = z > Back ? 0.95f + 0.12f * MathF.Sin(x * 0.3f + z * 0.2f) : MathF.Sin(x * 0.45f) > 0 ? 1.1f : 0.88f;
        return Vector3.Lerp(Lawn.Colour, Rime.Colour, frozen) * stripe;
    }

    /// <summary>Worn planks lead to her, with brass marks to bowl from, and a round of stone under her.</summary>
    static void Alley(Shape s)
    {
        s.Vary = 0.14f;
        // Odd rows start 5 further right, so that the joints are staggered. A plank is 10.2 long
        // on a step of 10.4 and 2.4 deep on a step of 2.5, which leaves narrow gaps between them.
        for (var row = 0; row < 5; row++)
            for (var x = -64f + row % 2 * 5; x < -18; x += 10.4f)
                s.With(Plank.Times(s.Roll(0.75f, 1.05f)))
                    .Box(x + 5, -0.05f, -15.2f + row * 2.5f, 10.2f, 0.5f, 2.4f, 0.12f, Sides.Back | Sides.Bottom);
        s.Vary = 0.05f;
        // The rails touch the outer planks: the first row ends at z = -16.4 and the last at -4,
        // just where a rail 0.8 deep begins.
        foreach (var z in (float[])[-16.8f, -3.6f])
            s.With(Timber.Times(0.7f)).Box(-41, 0.3f, z, 47, 1, 0.8f, 0.2f, Sides.Back | Sides.Bottom);
        foreach (var x in (float[])[-56, -44, -32])
            for (var i = 0; i < 3; i++)
                s.With(Gold).Board([new(x, -11), new(x + 1, -10), new(x, -9), new(x - 1, -10)], 0.1f, 0.02f, false);
        s.Vary = 0.1f;
        // Three ellipses round z = -2, not circles: each ring is wider in x than in z. Every other
        // ring is shifted by half a stone, so that the joints don't line up.
        for (var ring = 0; ring < 3; ring++)
            for (var i = 0; i < 26; i++)
            {
                var (sin, cos) = MathF.SinCos((i + ring % 2 * 0.5f) * MathF.Tau / 26);
                using (s.Stand(cos * (9 + ring * 4.3f), -0.1f, -2 + sin * (7 + ring * 3.6f), -i * 360f / 26))
                    s.With(Edging.Times(s.Roll(0.8f, 1.05f))).Box(0, 0, 0, 4, 0.6f, 1.2f + ring * 1.05f, 0.16f, Sides.Bottom);
            }
        // Vary goes to 0 before the glowing arc and stays there until Sons sets its own.
        s.Vary = 0;
        Ink rune = ((Ink)"#3C9CFF").Glowing(2.2f);
        for (var i = 0; i < 34; i++)
        {
            // Runs from half a turn to a full turn, where the sine is negative, so the arc lies
            // only on the front half of the ring. The half step keeps the dashes clear of both
            // ends.
            var angle = MathF.PI * (1 + (i + 0.5f) / 34);
            // Leaves out every fourth dash, which breaks the arc into groups of three.
            if (i % 4 != 3) s.With(rune).Tube([OnRing(angle - 0.035f), OnRing(angle + 0.035f)], [0.13f], 4, false);
        }

        static Vector3 OnRing(float turn) => new(MathF.Cos(turn) * 20.5f, 0.32f, -2 + MathF.Sin(turn) * 14.5f);
    }

    /// <summary>Seven of the nine have stood here for longer than the inn. The other two stay close to her.</summary>
    static void Sons(LandPiece land)
    {
        var s = land.Shape;
        // Position, size and lean. The sign of x also decides the dressing: ivy on the warm side,
        // paler stone and a cap of rime on the cold one.
        foreach (var (x, z, size, lean) in ((float, float, float, float)[])
        [
            (-37, 6.5f, 2.5f, -2), (-50, 8.5f, 2.1f, 3), (-69, 7, 2.3f, -3), (36, 6.5f, 2.6f, 3), (49, 8, 2.2f, -4), (63, 7, 2.4f, 2),
                (80, 8, 2, 12),
        ])
        {
            s.Vary = 0.06f;
            var stone = ((Ink)"#8B88A6").Times(x < 0 ? 1 : 1.12f);
            // Everything inside is drawn at the son's own scale: the profile is 6.6 high, so a
            // size of 2.5 makes him 16.5.
            using (s.Stand(x, -0.3f, z, 0, size))
            using (s.Turn(0, 0, lean))
            {
                s.With(stone).Lathe(
                    [
                        new(1.3f, 0), new(1.7f, 0.9f), new(1.85f, 2.1f), new(1.2f, 3.6f), new(0.86f, 4.3f), new(1.25f, 5.2f), new(1.1f, 6),
                            new(0, 6.6f),
                    ],
                    11, 34, 0.05f);
                s.With(stone.Times(0.7f)).Lathe([new(0.98f, 4), new(1.1f, 4.15f), new(1.04f, 4.5f)], 11, 50);
                foreach (var side in (int[])[-1, 1])
                    s.With("#231F38").Egg(new(side * 0.45f, 5.45f, -1.08f), new(0.2f, 0.26f, 0.12f), 0, 8, 5);
                if (x > 0) s.With(Rime).Egg(new(0, 6.1f, 0), new(1.1f, 0.7f, 1.1f), 0.1f, 10, 6);
            }
            // Outside the scaled block, so the place is in land coordinates and has to allow for
            // the size itself: at 2.5 the ivy stands 3.9 in front of him.
            if (x < 0) s.Ivy(new(x, 0, z - 2.6f * size * 0.6f), 5, 2, 22, "#4E7A4A");
        }
    }

    static void Wall(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0.16f;
        for (var x = Left + 4; x < Right - 4; x += 4.2f)
        {
            // The opening behind her. It also means that the test for rime further down only ever
            // meets stones from x = 20 on.
            if (x is > -20 and < 20) continue;
            // About one column in nine loses 2.2, more than a whole course, so the top looks
            // broken.
            var high = 5.2f + MathF.Sin(x * 0.21f) * 0.7f - (s.Random.Next(9) == 0 ? 2.2f : 0);
            Ink stone = x < 0 ? "#6F7187" : "#7F8CAC";
            // The remainder shifts the courses by 0, 1.7, 1.4 and 1.1, so that the joints don't
            // stack. A height of 5.2 takes four courses, a broken one of 3 takes two.
            for (var y = 0f; y < high; y += 1.7f)
                s.With(stone).Box(x + y % 2, y + 0.8f, 12, 4.1f, 1.66f, 2.4f, 0.4f, Sides.Back | Sides.Bottom);
            s.With(stone.Times(1.1f)).Box(x + 0.5f, high + 0.6f, 12, 1.6f, 1.9f, 2.6f, 0.4f, Sides.Back | Sides.Bottom);
            if (x > 6) s.With(Rime).Box(x + 0.5f, high + 1.7f, 12, 2.4f, 0.5f, 2.7f, 0.22f, Sides.Back | Sides.Bottom);
        }
    }

    static void Inn(LandPiece land)
    {
        var s = land.Shape;
        foreach (var (x, z, size, turn, kind) in ((float, float, float, float, int)[])
        [
            (-60, 24, 2.3f, 8, 0), (-88, 27, 1.9f, -6, 1), (-36, 38, 1.5f, 14, 2), (-122, 34, 1.7f, 10, 3), (62, 44, 1.5f, -16, 5),
        ])
        {
            using (s.Stand(x, Green.Height(x, z) - 0.6f, z, turn, size)) Village.House(s, kind);
            // The house is sunk by 0.6 to hide its foot on uneven ground; the light is measured
            // from the ground itself and stands 7 in front, rising with the size.
            land.Light(x, Green.Height(x, z) + 4 * size, z - 7, "#FFB05A", 110, 1.2f, 38, 0.2f);
        }
        // what the guests left when she came
        s.Vary = 0.06f;
        s.Table(-78, 3, 9, 3.4f, 3.6f);
        foreach (var (x, y) in ((float, float)[])[(-80, 3.4f), (-76.4f, 3.4f)]) s.Mug(x, y, 2.4f, 1.3f);
        s.Barrel(-86, 4, 1.5f);
        s.Barrel(-90, 6, 1.3f);
        // The radius is also the height of the centre, so that the ball rests on y = 0. Its brass
        // band is a very short tube, 2 per cent wider than the ball.
        foreach (var (x, z, r) in ((float, float, float)[])[(-26.5f, -13.4f, 1.7f), (29, -9, 2.2f), (-70, -12, 1.5f), (42, -13, 1.6f)])
        {
            s.With("#5E5A76").Ball(x, r, z, r, 16, 10);
            s.With(Brass).Tube([new(x - 0.1f, r, z), new(x + 0.1f, r, z)], [r * 1.02f], 16);
        }
        Meadow.OldTree(s, -104, 17, 1.5f, "#8C5A34");
        for (var i = 0; i < 60; i++)
        {
            float x = s.Roll(-150, 130), z = s.Roll(40, 95);
            // Trees that would stand within 12 of the middle are dropped and not rolled again, so
            // fewer than 60 may grow and the view behind her stays open.
            if (MathF.Abs(x) > 12) Meadow.Pine(s, x, Green.Height(x, z), z, s.Roll(9, 18), x < 8 ? "#35605A" : "#7E9CBC");
        }
    }

    /// <summary>Paper lamps on a rope from post to post; behind her it hangs torn.</summary>
    static void Lamps(LandPiece land)
    {
        var s = land.Shape;
        // the inn's light reaches as far as her face
        land.Light(-27, 16, -15, "#FFB268", 420, 3, 62, haze: 0);
        // The rope runs between neighbours. The post at -30 is also named in the loop and in the
        // torn end below, so all three must change together.
        float[] posts = [-112, -84, -56, -30, 32, 58];
        s.Vary = 0.05f;
        foreach (var x in posts)
        {
            s.With(Timber.Times(0.75f)).Tube(new(x, -0.4f, 9.6f), new(x + 0.3f, 19, 9.6f), 0.62f, 0.46f, 8);
            s.With(Gold).Ball(x + 0.3f, 19.4f, 9.6f, 0.8f, 10, 7);
        }
        for (var i = 0; i + 1 < posts.Length; i++)
        {
            // No rope crosses the middle, from -30 to 32.
            if (posts[i] == -30) continue;
            var (from, to) = (new Vector3(posts[i] + 0.3f, 18.6f, 9.4f), new Vector3(posts[i + 1] + 0.3f, 18.6f, 9.4f));
            // The sag is 0 at both posts and deepest half way, 14 * 0.5 * 0.5 = 3.5, so the rope
            // drops from 18.6 to 15.1.
            Vector3 On(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 14 * t * (1 - t), 0);
            s.With(Rope)
                .Tube([On(0), On(0.125f), On(0.25f), On(0.375f), On(0.5f), On(0.625f), On(0.75f), On(0.875f), On(1)], [0.14f], 4, false);
            for (var k = 1; k < 8; k++)
            {
                var at = On(k / 8f);
                if (k % 2 == 1)
                {
                    Ink cloth = (k + i) % 3 == 0 ? Gold.Shiny(0) : (k + i) % 3 == 1 ? "#4E86C8" : Cream;
                    using (s.Move(at.X, at.Y, at.Z)) s.With(cloth).Board([new(-1.2f, 0), new(1.2f, 0), new(0, -2.6f)], 0.12f, 0.03f, false);
                    continue;
                }
                // Odd places have taken their pennant by now; the even ones get a lamp only on the
                // warm side.
                if (posts[i] > 0) continue;
                s.Vary = 0;
                s.With(((Ink)"#FFB452").Glowing(2.6f)).Egg(at - new Vector3(0, 1.4f, 0), new(1.05f, 1.25f, 1.05f), 0, 12, 8);
                s.Vary = 0.05f;
                // Only the middle lamp of a span throws real light. The other two make do with a
                // halo.
                if (k == 4) land.Light(at.X, at.Y - 1.6f, at.Z - 2.4f, "#FFB05A", 190, 1.2f, 44, 0.3f);
                else land.Glows.Halo(at - new Vector3(0, 1.4f, 1), 4.4f, "#FFA848", 0.3f);
            }
        }
        // the torn end
        s.With(Rope).Tube([new(-29.7f, 18.6f, 9.4f), new(-27.4f, 15, 9), new(-26.8f, 9, 9.2f)], [0.14f], 4, false);
        foreach (var (x, side) in ((float, float)[])[(-46, 1), (45, -1)])
        {
            Meadow.Lamppost(s, x, 3, side);
            land.Light(x + side * 3, 11.4f, 2, x < 0 ? "#FFB05A" : "#7CC4FF", 150, 1, 42, 0.3f);
        }
    }

    static void Frost(LandPiece land)
    {
        var s = land.Shape;
        foreach (var (x, z, size) in ((float, float, float)[])[(28.5f, 4.5f, 0.95f), (42, 2.4f, 1.25f), (56, 4, 0.8f), (72, 1, 1.4f),
            (70, 34, 2.4f), (98, 6, 1.6f)])
        {
            s.CrystalGroup(x, Green.Height(x, z) - 0.2f, z, size, Ice);
            land.Light(x, Green.Height(x, z) + 2.6f * size, z - 3, "#3CA0FF", 70 * size, 1, 28, 0.24f);
        }
        // a tree that she has looked at
        s.Vary = 0.05f;
        // Root, bend, end and thickness. The last two twigs start on the curves of the second and
        // third rows, so moving one of those branches means moving its twig.
        foreach (var (root, towards, to, thick) in ((Vector3, Vector3, Vector3, float)[])
        [
            (new(88, -0.5f, 16), new(86, 12, 16), new(90, 20, 16), 2.2f), (new(88, 11, 16), new(82, 17, 16), new(75, 24, 15), 1.1f),
            (new(89, 14, 16), new(96, 20, 16), new(101, 27, 15), 1.2f), (new(89.5f, 19, 16), new(87, 25, 16), new(89, 32, 16), 1.1f),
            (new(79, 20, 15.6f), new(75, 19, 15), new(69, 21, 15), 0.6f), (new(96, 21, 16), new(101, 20, 16), new(106, 22, 15), 0.6f),
        ])
        {
            s.With("#7E8CB4").Curve(root, towards, to, thick, thick * 0.16f, 9, 8);
            for (var i = 1; i < 5; i++)
            {
                // Finds the point on the curve by blending the two legs and then the results, at a
                // fifth to four fifths of the way. The trunk is too thick for icicles.
                var at = Vector3.Lerp(Vector3.Lerp(root, towards, i / 5f), Vector3.Lerp(towards, to, i / 5f), i / 5f);
                if (thick < 2) s.With(Ice).Tube([at, at - new Vector3(0, 1.6f + i % 3, 0)], [0.34f, 0.03f], 5, false);
            }
        }
        s.Vary = 0.2f;
        for (var i = 0; i < 300; i++)
        {
            float x = s.Roll(Left, Right), z = s.Roll(Front + 2, 11);
            // Keeps blades off the planks and out of the stone ring. A rejected place is not
            // rolled again.
            if (x is > -66 and < -16 && z < -2 || x is > -21 and < 21) continue;
            Ink blade = x < 12 ? "#5E9460" : "#C8DCF0";
            s.With(blade).Tube([new(x, -0.2f, z), new(x + s.Roll(-0.4f, 0.4f), s.Roll(0.7f, 1.7f), z)], [0.16f, 0.01f], 3, false);
        }
        s.Vary = 0.06f;
    }

    static void Mist(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 30; i++)
        {
            // Rolled ahead of the patch because its colour depends on the side.
            var x = s.Roll(-140, 110);
            land.Glows.Patch(
                new(x, s.Roll(6, 20), s.Roll(22, 90)), new(s.Roll(24, 50), 0, 0), new(0, s.Roll(5, 10), 0), GlowKind.Halo,
                x < 0 ? "#C7A08A" : "#6CB0E8", s.Roll(0.03f, 0.09f));
        }
        for (var i = 0; i < 90; i++)
            land.Glows.Halo(
                new(s.Roll(-110, 90), s.Roll(1, 28), s.Roll(-8, 14)), s.Roll(0.3f, 0.7f), i % 3 == 0 ? "#FFC070" : "#A8DCFF",
                    s.Roll(0.6f, 1.6f));
    }
}
