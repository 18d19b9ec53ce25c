/*
 * Builds the skittle gatekeeper out of turned profiles, tubes and eggs, and registers her parts,
 * lamps and glows on a Giant. Build makes the ground and then calls Figure, which draws body,
 * icicles and face on the body's own joint, and after that opens one part scope for each son and
 * each piece of armour. BreaksAt ties the pieces together: its percentages name the armour parts
 * and are also the keys of the glows that show when a piece is gone. Angles are in degrees about
 * the Y axis, with cosine giving X and sine giving Z, so 270 points along negative Z, towards the
 * player.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Giants;

/// <summary>
/// The second gatekeeper: a skittle as large as a house, held together by blue iron. Frost lives in her, and looks out where staves are
/// gone.
/// </summary>
static class MotherNinepin
{
    /// <summary>
    /// The head reaches down to 25.8 - 9.2 = 16.6, below the top of the belly at 19.6, so it sits
    /// sunk in the neck without a gap.
    /// </summary>
    const float HeadHeight = 25.8f, HeadRadius = 9.2f;

    /// <summary>Degrees from the right side over the back; the player sees what lies between 180 and 360.</summary>
    const float Front = 270, Stave = 15;

    /// <summary>
    /// Radius and height, from the foot up. Body cuts this profile by index for the broken staves,
    /// so adding or removing a point moves the edges of the holes.
    /// </summary>
    static readonly Vector2[] Belly =
    [
        new(8.2f, 0), new(10.2f, 0.7f), new(13, 4), new(14.2f, 8), new(13.6f, 12), new(11, 15.6f), new(8, 18), new(6.6f, 19.6f),
    ];

    static readonly Ink
        Wood = ((Ink)"#E2B880").Shiny(0.25f), Hollow = "#0C1A30", Plate = ((Ink)"#39559C").Shiny(0.55f),
            Trim = ((Ink)"#E8E4F4").Shiny(0.5f),
        Paint = "#3E6CB8", Blush = "#D9685E", Mail = ((Ink)"#9DB0CE").Shiny(0.6f), Frost = ((Ink)"#46B8FF").Glowing(2),
            Iris = ((Ink)"#1E86F0").Glowing(1.5f),
        Sclera = ((Ink)"#CFEFFF").Glowing(0.55f);

    [Giant("mother-ninepin", "land-ninepin-green")]
    public static void Build(Giant giant)
    {
        NinepinGreen.Build(giant.Place);
        Figure(giant);
    }

    public static void Figure(Giant giant)
    {
        var s = giant.Shape;
        Body(s);
        Wounds(giant);
        using (s.Move(0, HeadHeight)) Face(giant);
        foreach (var side in (int[])[-1, 1])
        {
            // The son is drawn at this same point in the giant's coordinates; baking subtracts the
            // pivot from the part, which leaves his foot at the part's origin.
            var pivot = new Vector3(side * 23.5f, 0, -3.5f);
            using (giant.Beside(side < 0 ? "left" : "right", pivot)) Son(s, pivot, side < 0 ? 2.35f : 2.05f);
            var (hoop, bonnet, shawl, brow) = BreaksAt(side);
            using (giant.Armour(hoop, new(side * 10, 7.6f, -10))) Hoop(s, side);
            using (giant.Armour(bonnet, new(side * 8, 31, -2))) Bonnet(s, side);
            using (giant.Armour(shawl, new(side * 9.5f, 17, -7))) Shawl(s, side);
            using (giant.Armour(brow, new(side * 4, HeadHeight + 3, -9))) Brow(s, side);
        }
    }

    /// <summary>
    /// The left half goes first, from 88 down to 50, then the right from 38 to 5. The hoop and
    /// bonnet numbers must differ from one another, or one entry in Wounds would replace another.
    /// </summary>
    static (int Hoop, int Bonnet, int Shawl, int Brow) BreaksAt(int side) => side < 0 ? (88, 76, 63, 50) : (38, 26, 14, 5);

    /// <summary>A barrel of staves, turned like a pin. Some are missing where the hoop was hammered on.</summary>
    static void Body(Shape s)
    {
        s.Vary = 0;
        // A dark core at 93 percent of the radius, so that one looks into a hollow through the
        // gaps and not out at the far side.
        s.With(Hollow).Lathe([.. Belly.Select(at => at with { X = at.X * 0.93f })], 24, 80);
        s.Vary = 0.13f;
        // Twenty-four staves of 15 degrees. Each is drawn 14 wide and starts half a degree late,
        // which leaves a seam of one degree between neighbours.
        for (var angle = 0f; angle < 360; angle += Stave)
        {
            if (IsMissing(angle + Stave / 2))
            {
                // A broken stave keeps a stump up to height 4 and its upper end from height 12.
                // The fourth point of the profile, at height 8, is left out, and that makes the
                // hole.
                s.With(Wood.Times(0.9f)).Lathe(Belly.AsSpan(0, 3), 2, 80, 0, angle + 0.5f, Stave - 1);
                s.Lathe(Belly.AsSpan(4), 2, 80, 0, angle + 0.5f, Stave - 1);
            }
            else s.With(Wood).Lathe(Belly, 2, 80, 0, angle + 0.5f, Stave - 1);
        }
        s.Vary = 0.05f;
        // painted rings, and the neckerchief
        s.With(Paint).Lathe([new(13.75f, 4.4f), new(14.1f, 5), new(14.45f, 6.2f), new(14.4f, 6.7f)], 36, 60);
        s.With(Paint).Lathe([new(13.85f, 11.5f), new(13.9f, 11.8f), new(13, 13), new(12.7f, 13.2f)], 36, 60);
        s.With(Paint.Times(1.15f)).Lathe([new(7, 17.6f), new(9.6f, 17), new(10.2f, 18), new(9, 19.8f), new(6.6f, 20.8f)], 28, 70, 0.03f);
        foreach (var (x, tip) in ((float, Vector3)[])[(-0.6f, new(-3.4f, 12.8f, -13.6f)), (0.8f, new(2.6f, 11.8f, -14))])
            s.Tube([new(x, 18.4f, -9.6f), Vector3.Lerp(new(x, 18, -10), tip, 0.5f) + new Vector3(0, 0.6f, -0.6f), tip], [1, 1.5f, 0.12f],
                7);
        s.With(Paint.Times(1.3f)).Egg(new(0, 18.2f, -10), new(1.9f, 1.5f, 1.3f), 0, 12, 7);
    }

    /// <summary>
    /// Expects the middle of a stave. Middles lie 7.5, 22.5, 37.5, 52.5 and so on from the front,
    /// so two staves on each side are missing. The range runs from 214 to 326 degrees and needs no
    /// wrapping at 360.
    /// </summary>
    static bool IsMissing(float angle) => MathF.Abs(angle - Front) is > 24 and < 56;

    static void Wounds(Giant giant)
    {
        var s = giant.Shape;
        foreach (var side in (int[])[-1, 1])
        {
            // icicles grow out of the gap
            s.Vary = 0.1f;
            for (var i = 0; i < 6; i++)
            {
                var angle = (Front + side * (27 + i * 5)) * MathF.PI / 180;
                // Radius 12.9 lies between the dark core, about 12.7 at this height, and the
                // outside of the staves, about 13.7. The roots hang just below the upper stumps,
                // which end at 12.
                var root = new Vector3(MathF.Cos(angle) * 12.9f, 11.4f - i % 2 * 0.4f, MathF.Sin(angle) * 12.9f);
                s.With(Frost).Tube([root, root - new Vector3(0, 2.2f + i % 3 * 1.2f, 0)], [0.5f, 0.04f], 5, false);
            }
            // These glows go into Wounds and not into giant.Glows, so that each is tied to the
            // armour over it: the belly to the hoop, the skull to the bonnet.
            var (belly, skull) = (new Glows(), new Glows());
            (giant.Wounds[BreaksAt(side).Hoop], giant.Wounds[BreaksAt(side).Bonnet]) = (belly, skull);
            belly.Halo(new(side * 8.6f, 8.2f, -12.6f), 6.4f, "#2C9CFF", 1.3f);
            // The small bright halo is 0.2 nearer to the player than the wide one, so it lies in
            // front as its core.
            belly.Halo(new(side * 8.6f, 8.2f, -12.8f), 2.8f, "#D0F0FF", 1.2f);
            skull.Halo(new(side * 4.4f, 35.4f, -2), 9, "#2890FF", 1.2f);
            skull.Halo(new(side * 4.4f, 35.4f, -2.4f), 4, "#D0F0FF", 1.1f);
            skull.Patch(new(side * 5.6f, 44, 1), new(6, 0, 0), new(side * 1.4f, 10, 0), GlowKind.Beam, "#4CB0FF", 0.5f);
            // With no halo given, this adds a lamp only. The lamp is not tied to the armour,
            // unlike the glows above.
            giant.Light(side * 9.4f, 8, -13.4f, "#3CA0FF", 60, 1.2f, 22);
        }
    }

    /// <summary>About the middle of the head. A cross grandmother, painted by somebody who was afraid of her.</summary>
    static void Face(Giant giant)
    {
        var s = giant.Shape;
        s.Vary = 0.04f;
        s.With(Wood.Times(1.06f)).Egg(default, new(HeadRadius, HeadRadius, HeadRadius * 0.95f), HeadRadius * 0.9f, 32, 18);
        // a crown of cracks under the bonnet
        s.Vary = 0;
        foreach (var side in (int[])[-1, 1])
            for (var i = 0; i < 4; i++)
            {
                var turn = side * (0.2f + i * 0.28f);
                // A point on the head from two angles in radians: up is the height above the
                // middle, aside the way round from the front. It repeats the 0.95 flattening of
                // the head and adds 0.05 to the radius, so that the cracks are not buried in the
                // wood.
                Vector3 At(float up, float aside) =>
                    new Vector3(MathF.Sin(turn + aside) * MathF.Cos(up), MathF.Sin(up),
                        -MathF.Cos(turn + aside) * MathF.Cos(up) * 0.95f) * (HeadRadius + 0.05f);
                s.With(Frost)
                    .Tube([At(1.5f, 0), At(1.2f, 0.1f), At(1, -0.06f), At(0.82f + i % 2 * 0.1f, 0.05f)], [0.34f, 0.28f, 0.2f, 0.03f], 4,
                        false);
            }
        foreach (var side in (int[])[-1, 1])
        {
            // The turn is nested in the move, so each eye turns about its own middle to follow the
            // curve of the head.
            using (s.Move(side * 3.7f, 0.6f, -7.75f))
            using (s.Turn(0, -side * 22, 0))
            {
                // From here each layer must reach further out than the last or it vanishes. The
                // fronts lie at -0.65 for the socket, -1 for the white, -1.22 for the iris, -1.38
                // for the pupil and -1.42 for the glint.
                s.With(Hollow).Egg(new(0, 0, 0.25f), new(2.9f, 2.75f, 0.9f), 0, 20, 8);
                s.With(Sclera).Egg(default, new(2.5f, 2.35f, 1), 0, 22, 9);
                s.With(Iris).Egg(new(-side * 0.45f, -0.25f, -0.72f), new(1.45f, 1.5f, 0.5f), 0, 18, 7);
                s.With("#06101E").Egg(new(-side * 0.5f, -0.25f, -1.08f), new(0.72f, 0.78f, 0.3f), 0, 12, 6);
                // The shift of 0.45 is not multiplied by side, so both glints fall on the same
                // side of their pupils, as from one light.
                s.With(((Ink)"#FFFFFF").Glowing(1.5f)).Egg(new(-side * 0.5f - 0.45f, 0.4f, -1.28f), new(0.28f, 0.28f, 0.14f), 0, 7, 5);
                // a heavy lid
                s.With(Wood.Times(0.86f)).Egg(new(0, 1.75f, 0.15f), new(3.15f, 1.75f, 1.5f), 0.6f, 18, 8);
            }
            s.With("#4A3A38").Tube(
                [new(side * 1.2f, 2.5f, -9.7f), new(side * 3.8f, 4.1f, -9.1f), new(side * 6.6f, 4.9f, -7)], [0.95f, 1.1f, 0.3f], 8);
            s.With(Blush).Egg(new(side * 5.5f, -2.9f, -6.7f), new(1.65f, 1.4f, 0.9f), 0, 14, 7);
            // Lamps and halos do not pass through the transforms of the shape, so the height of
            // the head has to be added here by hand.
            giant.Light(side * 3.9f, HeadHeight + 0.4f, -11.5f, "#3E9CFF", 64, 1.3f, 40, 6, 0.1f);
        }
        s.With(Wood.Times(1.12f)).Egg(new(0, -1.2f, -9.4f), new(1.5f, 1.25f, 1.4f), 0, 14, 8);
        s.With("#A83E48").Curve(new(-2.7f, -5.1f, -7.7f), new(0, -2.7f, -9.6f), new(2.7f, -5.1f, -7.7f), 0.52f, 0.42f, 9, 7);
        s.With("#5A1E28").Curve(new(-2.2f, -4.85f, -8.1f), new(0, -2.9f, -9.9f), new(2.2f, -4.85f, -8.1f), 0.14f, null, 9, 5);
    }

    /// <summary>All her nine sons stand up straight.</summary>
    static void Son(Shape s, Vector3 foot, float size)
    {
        // The son is modelled 6.5 high about his own foot. At sizes 2.35 and 2.05 the two stand
        // about 15.3 and 13.3 high.
        using var _ = s.Stand(foot.X, foot.Y, foot.Z, 0, size);
        s.Vary = 0.05f;
        s.With("#A9A4BC").Lathe(
            [
                new(1.1f, 0), new(1.6f, 0.9f), new(1.75f, 2), new(1.1f, 3.5f), new(0.74f, 4.2f), new(1.15f, 5.1f), new(1.05f, 5.9f),
                    new(0, 6.5f),
            ],
            16, 80);
        s.With("#B04A4E").Lathe([new(0.86f, 3.9f), new(0.98f, 4), new(0.94f, 4.4f), new(0.82f, 4.5f)], 16, 60);
        s.Vary = 0;
        foreach (var side in (int[])[-1, 1])
        {
            s.With(((Ink)"#7CD0FF").Glowing(1.8f)).Egg(new(side * 0.42f, 5.35f, -1), new(0.2f, 0.24f, 0.12f), 0, 8, 5);
            // The inner end is lower than the outer one, 5.62 against 5.86, which makes him frown.
            s.With("#4E4A5C").Tube(new(side * 0.16f, 5.62f, -1.06f), new(side * 0.72f, 5.86f, -0.84f), 0.1f, null, 5);
        }
    }

    static void Hoop(Shape s, int side)
    {
        // The left half covers 176 to 268 and the right 272 to 364, so they leave four degrees
        // open at the front. Angles beyond 360 simply go on round.
        var (from, sweep) = side < 0 ? (176, 92) : (272, 92);
        s.Vary = 0.04f;
        s.With(Plate).Lathe([new(14.3f, 4.6f), new(15, 5), new(15.3f, 8), new(14.9f, 11), new(14.2f, 11.5f)], 16, 50, 0, from, sweep);
        s.With(Trim);
        foreach (var y in (float[])[4.9f, 11.2f])
            s.Lathe([new(14.8f, y - 0.5f), new(15.45f, y - 0.35f), new(15.45f, y + 0.35f), new(14.7f, y + 0.5f)], 16, 50, 0, from, sweep);
        // the same zigzag as on her Sunday cloth
        Span<Vector3> path = stackalloc Vector3[11];
        // Even points are low and odd ones high. The path stays four degrees inside both ends of
        // the hoop, on the left from 180 to 264, and is drawn in the Trim ink set above.
        for (var i = 0; i < path.Length; i++)
        {
            var angle = (from + 4 + (sweep - 8) * i / 10f) * MathF.PI / 180;
            path[i] = new(MathF.Cos(angle) * 15.45f, i % 2 == 0 ? 6.6f : 9.4f, MathF.Sin(angle) * 15.45f);
        }
        s.Tube(path, [0.4f], 5);
        for (var i = 0; i < 4; i++)
        {
            var angle = (Front + side * (12 + i * 24)) * MathF.PI / 180;
            var (root, way) = (new Vector3(MathF.Cos(angle) * 15, 8, MathF.Sin(angle) * 15),
                new Vector3(MathF.Cos(angle), 0.1f, MathF.Sin(angle)));
            s.With(Steel).Tube([root, root + way * 2.9f], [0.85f, 0.04f], 6, false);
        }
    }

    /// <summary>A headscarf of iron, with its knot standing up like a horn.</summary>
    static void Bonnet(Shape s, int side)
    {
        // The left half ends at 222 and the right begins at 318, which leaves the face open
        // between them. Only the strip over the forehead reaches on to the middle at 270.
        var (from, sweep) = side < 0 ? (92, 130) : (318, 130);
        s.Vary = 0.04f;
        using (s.Move(0, HeadHeight))
        {
            s.With(Plate).Lathe(
                [new(9.3f, -5.4f), new(10.3f, -3), new(10.6f, 0.6f), new(9.6f, 5), new(6.8f, 8.6f), new(3, 10.4f), new(0.3f, 10.8f)],
                14, 60, 0, from, sweep);
            // over the forehead
            s.Lathe([new(9.3f, 5.4f), new(8.1f, 7.3f), new(5, 9.7f), new(0.3f, 10.8f)], 8, 60, 0, side < 0 ? 222 : 270, 48);
            // The edge next to the face is the end of the left sweep but the start of the right
            // one.
            var edge = (side < 0 ? 222 : 318) * MathF.PI / 180;
            Vector3 At(float radius, float y) => new(MathF.Cos(edge) * radius, y, MathF.Sin(edge) * radius);
            s.With(Trim).Tube(
                [At(9.4f, -5.2f), At(10.5f, -2.6f), At(10.7f, 1), At(10, 4.4f), new(side * 3.6f, 6.6f, -8.4f),
                    new(side * 0.3f, 7.1f, -8.9f)], [0.62f], 7);
            foreach (var (x, y, r) in ((float, float, float)[])[(8.7f, -1.4f, 0.75f), (9.4f, 3.2f, 0.65f)])
                s.With(Trim).Egg(new(side * x, y, -5.2f), new(r, r, r), 0, 9, 6);
            // the knot
            s.With(Plate.Times(1.1f)).Tube(
                [new(side * 1.4f, 9.2f, -4.6f), new(side * 5, 12.6f, -4.4f), new(side * 9.6f, 16.6f, -3.4f),
                    new(side * 11.6f, 20.4f, -2.6f)],
                [1.3f, 2.5f, 2, 0.06f], 10, false);
            s.With(Trim).Tube([new(side * 3.1f, 10.7f, -4.6f), new(side * 4, 11.6f, -4.6f)], [2.2f], 12);
            // The brooch sits in the middle, so one half alone draws it, and it breaks off with
            // the left bonnet.
            if (side < 0) s.With(Gold).Egg(new(0, 9.2f, -5.6f), new(1.9f, 1.8f, 1.5f), 0, 14, 8);
        }
    }

    /// <summary>A shawl of plates with small pins for a fringe.</summary>
    static void Shawl(Shape s, int side)
    {
        // Ends at 254 on the left and starts at 286 on the right, so that 32 degrees stay free in
        // front for the neckerchief.
        var (from, sweep) = side < 0 ? (150, 104) : (286, 104);
        s.Vary = 0.05f;
        for (var i = 0; i < 3; i++)
        {
            // Each row is 1.7 wider and 1.9 lower than the one before. A row hangs 2 below its own
            // height and the next rises 0.9 above its own, so they overlap like tiles.
            var (r, y) = (9.6f + i * 1.7f, 19.4f - i * 1.9f);
            s.With(Mail.Times(1 - i * 0.1f))
                .Lathe([new(r + 0.6f, y - 2), new(r + 1.5f, y - 1.8f), new(r + 0.7f, y), new(r - 1.4f, y + 0.9f)], 12, 50, 0, from, sweep);
            s.With(Trim).Lathe([new(r + 1.3f, y - 2.1f), new(r + 1.75f, y - 1.7f), new(r + 1.3f, y - 1.5f)], 12, 50, 0, from, sweep);
        }
        for (var i = 0; i < 7; i++)
        {
            var angle = (from + 6 + (sweep - 12) * i / 6f) * MathF.PI / 180;
            // A pin is 5.2 * 0.46, about 2.4 high, so its head reaches 13.6, just where the lowest
            // row ends.
            using (s.Stand(MathF.Cos(angle) * 14.2f, 11.2f, MathF.Sin(angle) * 14.2f, 0, 0.46f))
                s.With(Ivory).Lathe([new(0.6f, 0), new(1.05f, 1.3f), new(0.5f, 3.2f), new(0.66f, 4.4f), new(0, 5.2f)], 7, 80);
        }
    }

    /// <summary>One half of her spectacles, under a brow of iron.</summary>
    static void Brow(Shape s, int side)
    {
        s.Vary = 0.04f;
        using (s.Move(side * 3.9f, HeadHeight + 0.4f, -9.4f))
        using (s.Turn(0, -side * 20, 0))
        {
            // Sixteen steps round the lens and one more point that repeats the first, to close the
            // rim.
            Span<Vector3> rim = stackalloc Vector3[17];
            for (var i = 0; i < rim.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
                rim[i] = new(cos * 3.1f, sin * 2.9f, -0.3f);
            }
            s.With(Brass).Tube(rim, [0.42f], 6, false);
            using (s.Move(side * 0.5f, 3.5f, -0.4f))
            using (s.Turn(0, 0, side * 17))
            {
                s.With(Plate).Box(0, 0, 0, 7.6f, 1.9f, 2, 0.55f, Sides.Back);
                s.With(Trim).Box(0, -0.95f, -0.3f, 7.8f, 0.55f, 2, 0.22f, Sides.Back);
                for (var i = 0; i < 3; i++)
                    s.With(Steel)
                        .Tube([new((i - 1) * 2.3f, 0.7f, -0.6f), new((i - 1) * 2.7f + side * 0.5f, 2.9f, -1.4f)], [0.55f, 0.03f], 6, false);
            }
        }
    }
}
