/*
 * Builds the six houses of the Noon Well and the wheel that turns at the last of them. Each public
 * method takes a MapPiece, adds solids to p.Shape and puts light in through p.Light, p.Pool and
 * p.Glows. With sets an ink that stays in force until the next With, and a using block ends the
 * move or turn it opened, so the order of statements matters. Houses face -Z, and variant 1 is the
 * dark state, in which people and lights are left out. Die serves DoubleSix, Bucket serves
 * WhereTheRopeEnds, and that house makes the slot that Wheel fills.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>Who lives in the Noon Well.</summary>
static class DeepHouses
{
    /// <summary>
    /// The axle, the slot and the hub of the wheel share this height, so they move together when it
    /// changes. It must stay a const, because Wheel passes it to its attribute and attribute
    /// arguments have to be compile-time constants.
    /// </summary>
    const float WheelHeight = 25;

    static readonly Ink Stone = "#7E8CA0", Clay = "#C8A888", China = "#F2EEE6", Blue = "#3E68B8";

    /// <summary>The upper door is nailed shut. An arrow shows where everybody goes in.</summary>
    [MapPiece("campaign-deep-1", Sleeps = true)]
    public static void TheOtherDoor(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#5E7078");
        s.With("#5E7C7E").Lathe([new(9.6f, 0), new(9.4f, 3), new(8, 7.4f), new(5.6f, 9.6f), new(0, 10.2f)], p.Far ? 9 : 16, 60, 0.05f);
        // the round door, and the passage behind it
        using (s.Move(0, 4.6f, -9.2f))
        {
            // Fourteen stones sit on a circle of radius 4.9, each turned by its own angle before
            // it is moved out, so one face looks at the centre. The half step puts the first at
            // about 12.9 degrees. Neighbours are about 2.18 apart and 2 long, which leaves a thin
            // joint.
            for (var i = 0; i < 14; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 14);
                using (s.Place(Shape.Rotation(0, 0, (i + 0.5f) * 360 / 14f) * Matrix4x4.CreateTranslation(cos * 4.9f, sin * 4.9f, 0)))
                    s.With(Clay.Times(s.Roll(0.85f, 1.15f))).Box(0, 0, 0, 1.7f, 2, 2, 0.2f);
            }
            // Shut, the hole is closed by six upright planks cut to a circle of radius 4.2, since
            // 17.6 is about 4.2 squared. The plank at x = -3.3 is 2 * sqrt(17.6 - 10.89), about
            // 5.2 high, and the one at -0.66 about 8.3. Planks beyond 4.2 would take the root of a
            // negative number and get NaN for a height.
            if (IsDark(p))
                for (var i = 0; i < 6; i++)
                    s.With(Timber.Towards("#39435E", 0.45f).Times(s.Roll(0.8f, 1)))
                        .Box(-3.3f + i * 1.32f, 0, 0.2f, 1.3f, 2 * MathF.Sqrt(17.6f - MathF.Pow(-3.3f + i * 1.32f, 2)), 0.5f, 0.1f);
            else
            {
                // The turn by -90 degrees lays the profile down so that its height runs toward -Z.
                // Negative heights therefore lie inside the passage: this disc is at z 0.8 to 1,
                // and the brighter, smaller one at 0.6 to 0.7 is in front of it and not hidden.
                using (s.Place(Shape.Rotation(-90, 0, 0)))
                    s.With(((Ink)"#FFB45A").Glowing(1.1f)).Lathe([new(4.4f, -1), new(3, -0.9f), new(0, -0.8f)], 14, 80);
                using (s.Place(Shape.Rotation(-90, 0, 0)))
                    s.With(((Ink)"#FFE0A0").Glowing(1.5f)).Lathe([new(2.3f, -0.7f), new(0, -0.6f)], 12, 80);
                Somebody(s, 1.6f, -4, -0.8f, "#B5533A", Straw);
            }
        }
        if (!IsDark(p)) p.Light(0, 5, -13, "#FFB155", 130, 1, 34, 9, 24);
        foreach (var side in (int[])[-1, 1]) s.With(DarkIron.Times(1.3f)).Box(side * 1.4f, 0.7f, -11.4f, 0.35f, 0.35f, 5, 0.05f);
        for (var i = 0; i < 4; i++) s.With(Timber).Box(0, 0.55f, -13.4f + i * 1.3f, 4, 0.25f, 0.6f, 0.05f);
        // and the house that it belongs to
        using (s.Move(0, 9.6f, 0.6f))
        {
            s.With("#D8C6AE").Box(0, 2.6f, 0, 8.6f, 5.4f, 6, 0.2f, Sides.Bottom);
            s.HipRoof(new(0, 5.2f, 0), 5.8f, 4.2f, 2.2f, 4.8f, "#C8553E", p.Far ? 2 : 5, 0.5f, p.Far ? 0 : 2.1f);
            s.With("#3F8C86").Box(0, 2, -3.1f, 2.6f, 4, 0.4f, 0.1f);
            // The two boards cross the door with opposite tilts. Rotation comes first in the
            // product, so each tilts about its own middle; the other way round it would swing
            // about the house's origin.
            foreach (var (y, turn) in ((float, float)[])[(1.2f, 9), (2.9f, -12)])
                using (s.Place(Shape.Rotation(0, 0, turn) * Matrix4x4.CreateTranslation(0, y, -3.6f)))
                    s.With(Timber.Times(1.4f)).Box(0, 0, 0, 5, 0.8f, 0.3f, 0.08f);
            foreach (var side in (int[])[-1, 1]) Window(p, side * 2.9f, 1.6f, -3.05f, 1.2f, 1.8f);
        }
        using (s.Move(7.6f, 0, -6.6f))
        {
            s.With(Timber.Times(0.8f)).Tube(new(0, 0, 0.4f), new(0, 11.4f, 0.4f), 0.34f, null, 5);
            // The arrow is drawn with its tip at x = -4.6 and then turned by 42 degrees, which
            // brings the tip to about (-3.4, -3.1). From its post on the right it so points down
            // and left, at the round door.
            using (s.Place(Shape.Rotation(0, 0, 42) * Matrix4x4.CreateTranslation(0, 9.4f, 0)))
                s.With(IsDark(p) ? "#8A7A4A" : ((Ink)"#FFCB3C").Glowing(0.35f)).Board(
                    [new(3.2f, 1), new(-1.4f, 1), new(-1.4f, 2.3f), new(-4.6f, 0), new(-1.4f, -2.3f), new(-1.4f, -1), new(3.2f, -1)], 0.5f);
        }
        Lamp(p, -8.6f, 4.6f, -6.4f);
    }

    /// <summary>It holds four hundred cups, and a bedroom.</summary>
    [MapPiece("campaign-deep-2", Sleeps = true)]
    public static void TeaWithGrandmother(MapPiece p)
    {
        var (s, sides) = (p.Shape, p.Far ? 10 : 22);
        Yard(p, "#6A6E80");
        using (s.Move(0, 0.6f, 0.6f))
        {
            s.With(China).Lathe(
                [new(4.6f, 0), new(5, 0.8f), new(7.4f, 3.4f), new(8.2f, 7), new(7.2f, 10.6f), new(4.6f, 12.8f), new(4.4f, 13.4f)],
                sides, 60);
            // The stripes are separate shells that must be a little wider than the pot at the same
            // height, or the china hides them. At height 3.7 the pot's radius is about 7.47 and
            // the stripe's 7.62; at 4.6 it is 7.67 against 7.9. Change the pot's profile and these
            // have to follow.
            s.With(Blue).Lathe([new(7.62f, 3.7f), new(7.9f, 4.6f)], sides, 60);
            s.Lathe([new(7.32f, 10.4f), new(6.7f, 11.3f)], sides, 60);
            s.With(China.Times(1.02f)).Lathe([new(5, 13.2f), new(4.6f, 14.2f), new(2.4f, 15.8f), new(0, 16.4f)], sides, 60);
            s.With(Blue).Lathe([new(5.1f, 13.1f), new(5.05f, 13.7f)], sides, 60);
            s.With(Gold).Ball(0, 17.3f, 0, 1.3f, 8, 6);
            // Each point of the path has its own radius in the second list, four and four here and
            // five and five for the handle below, so a point added to one list needs a partner in
            // the other.
            s.With(China).Tube(
                [new(6.6f, 4, -0.4f), new(10, 5.4f, -0.8f), new(11.2f, 9, -1), new(13.4f, 12, -1.2f)], [2.3f, 1.7f, 1.2f, 1], 8, false);
            s.With(Blue).Tube(new(13.1f, 11.5f, -1.2f), new(13.6f, 12.3f, -1.2f), 1.15f, 1.2f, 8);
            s.With(China).Tube(
                [new(-6.6f, 10.6f, 0), new(-10.6f, 11.6f, -0.4f), new(-12, 8, -0.6f), new(-10.4f, 4.6f, -0.4f), new(-7, 4, 0)],
                [0.9f, 0.95f, 1, 0.95f, 0.9f], 7, false);
            // flowers, as on all good china
            foreach (var (x, y) in ((float, float)[])[(-4.7f, 8.4f), (4.8f, 8)])
                using (s.Move(x, y, -MathF.Sqrt(MathF.Max(0, 66 - x * x)) + 0.1f))
                {
                    // Five petals stand 1.257 radians apart, a fifth of a turn. The flower's z
                    // comes from a circle of radius sqrt(66), about 8.12: at x = -4.7 it is -6.53,
                    // roughly 0.3 before the china at that height. Max keeps the root from going
                    // negative for a flower set wider than 8.12.
                    for (var i = 0; i < 5; i++)
                        s.With(Blue).Ball(MathF.Cos(i * 1.257f) * 0.95f, MathF.Sin(i * 1.257f) * 0.95f, 0, 0.55f, 5, 3);
                    s.With(Gold).Ball(0, 0, -0.3f, 0.5f, 5, 3);
                }
        }
        // These coordinates are outside the pot's Move, so its offset of 0.6 is already added: the
        // spout ends at (13.4, 12.6, -0.6) and the steam starts just above. Smoke tests for the
        // dark variant itself.
        Smoke(p, 13.6f, 14.4f, -0.8f, "#D8E0F0", 1.4f);
        // the way in, and Grandmother
        using (s.Move(0, 1, -7.6f))
        {
            s.With(Timber).Board(
                [new(-3, 0), new(3, 0), new(3, 4), new(2, 6), new(0, 6.9f), new(-2, 6), new(-3, 4)], 0.9f, 0.1f, false);
            // The inner panel is smaller but deeper than the frame, 1.1 against 0.9, so its face
            // stands before the frame's and is not buried in it.
            s.With(IsDark(p) ? Timber.Towards("#39435E", 0.5f) : ((Ink)"#FFB45A").Glowing(1.2f)).Board(
                [new(-2.3f, 0.2f), new(2.3f, 0.2f), new(2.3f, 4), new(1.5f, 5.4f), new(0, 6), new(-1.5f, 5.4f), new(-2.3f, 4)], 1.1f, 0.1f,
                false);
            if (!IsDark(p)) Somebody(s, 0, 0.2f, -1.3f, "#4A4458", "#8C8CA0");
        }
        // At this height the pot's wall is at about z = -6.9, so the pane hangs some 0.4 in front
        // of the curve and does not sink into it.
        Window(p, 0, 10, -7.35f, 1.8f, 1.8f);
        if (!IsDark(p)) p.Light(0, 5, -11, "#FFB155", 110, 1, 32, 7, 24);
        // two cups are out
        foreach (var (x, z) in ((float, float)[])[(-6.4f, -8), (6.6f, -8.4f)])
            using (s.Move(x, 0.6f, z))
            {
                s.With(Blue).Lathe([new(2.5f, 0.3f), new(0, 0.2f)], 10, 60);
                // The profile climbs the outside, crosses the rim at 2.4 and comes back down to
                // 1.9 inside, which gives the cup a thick wall. The tea's edge, at radius 1.5,
                // ends within that wall, so no gap shows around it.
                s.With(China).Lathe([new(0.8f, 0.3f), new(1.6f, 1.2f), new(1.8f, 2.4f), new(1.6f, 2.4f), new(1.4f, 1.9f)], 10, 60);
                s.With("#A8582C").Lathe([new(1.5f, 2), new(0, 2.05f)], 8, 60);
            }
    }

    /// <summary>Everything in it can be seen, and everybody is very polite about that.</summary>
    [MapPiece("campaign-deep-3", Sleeps = true)]
    public static void NoStonesPlease(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#667688");
        // The frame swaps one colour for another, while both kinds of glass go through Lit, which
        // makes them glow or pulls them toward the shut colour. Everything drawn with them below
        // follows the variant without a test of its own.
        Ink frame = IsDark(p) ? "#5A6E84" : "#E8F4F4", glass = Lit(p, "#5AD0DC", 0.62f), bright = Lit(p, "#A6F2EC", 0.95f);
        s.With("#8C98A8").Box(0, 1, -2, 16, 1.4f, 15, 0.2f, Sides.Bottom);
        // the back wall shines; the front is only a frame
        s.With(glass).Pane(-7.4f, 1.7f, 7.4f, 10, 4.6f);
        // Bright panes fill every second field of a four by two grid, at (0,0), (1,1), (2,0) and
        // (3,1). They lie at z 4.5, a little before the glass at 4.6, since two faces in one plane
        // would fight for the same pixels.
        for (var i = 0; i < 4; i++)
            for (var k = 0; k < 2; k++)
                if ((i + k) % 2 == 0) s.With(bright).Pane(-7.2f + i * 3.7f, 1.9f + k * 4, -3.9f + i * 3.7f, 5.6f + k * 4, 4.5f);
        foreach (var side in (int[])[-1, 1])
        {
            // The last argument is the direction the pane faces. With -side both walls face into
            // the house: the right one, at x = 7.5, looks toward -X.
            s.With(glass).Quad(
                new(side * 7.5f, 1.7f, -5), new(side * 7.5f, 1.7f, 4.6f), new(side * 7.5f, 10, 4.6f), new(side * 7.5f, 10, -5),
                new(-side, 0, 0));
            foreach (var z in (float[])[-5, 4.6f]) s.With(frame).Box(side * 7.5f, 5.8f, z, 0.7f, 8.6f, 0.7f, 0.1f);
        }
        foreach (var z in (float[])[-5, 4.6f]) s.With(frame).Box(0, 10.1f, z, 15.8f, 0.8f, 0.8f, 0.1f);
        // a gable of panes, one of them with a star in it
        for (var i = 0; i < 5; i++)
        {
            // Panes are 2.9 wide on a pitch of 3.12, which leaves 0.22 for the bars. Pane 3 runs
            // from 1.56 to 4.46, so its middle is at 3, where the star below is placed; move one
            // and the other must follow.
            float x0 = -7.8f + i * 3.12f, x1 = x0 + 2.9f;
            s.With(i == 3 ? bright : glass).Quad(
                new(x0, 10.3f, -5.4f), new(x1, 10.3f, -5.4f), new(x1 * 0.94f, 16.6f, 0), new(x0 * 0.94f, 16.6f, 0), new(0, 0.6f, -0.7f));
            s.With(frame).Tube(new(x0, 10.4f, -5.6f), new(x0 * 0.94f, 16.8f, -0.1f), 0.26f, null, 4);
        }
        // The loop gives each pane a bar on its left edge, so the right end of the gable needs
        // this sixth one. The two crossbars after it keep the frame's ink.
        s.With(frame).Tube(new(7.8f, 10.4f, -5.6f), new(7.4f, 16.8f, -0.1f), 0.26f, null, 4);
        s.Tube(new(-7.8f, 13.4f, -2.95f), new(7.8f, 13.4f, -2.95f), 0.22f, null, 4);
        s.Tube(new(-7.6f, 16.9f, 0), new(7.6f, 16.9f, 0), 0.4f, null, 5);
        // The gable leans back 5.4 over a rise of 6.3, close to 41 degrees, so this tilt lays the
        // star parallel to the glass. Its eight rays are one thin box turned in steps of 45
        // degrees about the star's middle.
        using (s.Place(Shape.Rotation(41, 0, 0) * Matrix4x4.CreateTranslation(3, 12.2f, -4.4f)))
            for (var i = 0; i < 8; i++)
                using (s.Turn(0, 0, i * 45)) s.With("#20384C").Box(0, 0.9f, 0, 0.2f, 1.9f, 0.1f, 0.02f);
        // he takes his bath at six
        using (s.Move(2.6f, 1.3f, -6.2f))
        {
            s.With(Cream).Lathe([new(2.2f, 0.4f), new(3.3f, 1.2f), new(3.5f, 3.2f), new(3.2f, 3.3f), new(3, 2.8f)], 12, 50);
            s.With("#FFFFFF").Lathe([new(3.1f, 3), new(0, 3.3f)], 10, 60);
            // In the dark the tub and its foam remain, and the bather goes. The loose bubbles take
            // the white set for the foam, so a With placed between them would recolour them.
            if (!IsDark(p))
            {
                foreach (var (x, z) in ((float, float)[])[(-1.6f, -1.2f), (1.2f, -1.6f), (0, -0.4f)]) s.Ball(x, 3.4f, z, 0.8f, 6, 4);
                s.With(Skin).Ball(0, 5, 0.4f, 1.15f, 8, 6);
                s.With("#E0526E").Lathe([new(1.25f, 5.4f), new(0.8f, 6.3f), new(0, 6.6f)], 8, 60);
            }
        }
        using (s.Move(-4.4f, 1.7f, 0.6f))
        {
            s.With("#B5533A").Lathe([new(1, 0), new(1.5f, 2)], 7, 50);
            s.With("#4FA860").Egg(new(0, 4, 0), new(1.9f, 2.2f, 1.6f), 1.6f, 7, 5);
        }
        if (!IsDark(p))
        {
            p.Light(0, 6, -6, "#8CF0EC", 90, 1.2f, 34, 12);
            p.Pool(0, -7, 12, "#58D8D8", 0.5f);
        }
        // what it says on the sign is the name of the house
        using (s.Move(-8.8f, 0, -7.4f))
        {
            s.With(Timber.Times(0.8f)).Tube(new(0, 0, 0.4f), new(0, 6, 0.4f), 0.3f, null, 5);
            using (s.Place(Shape.Rotation(-90, 0, 0) * Matrix4x4.CreateTranslation(0, 7, 0)))
            {
                s.With("#D2382E").Lathe([new(2.7f, 0), new(2.5f, 0.4f), new(2, 0.45f)], 14, 40);
                s.With(Cream).Lathe([new(2.05f, 0.35f), new(0, 0.4f)], 14, 40);
            }
            // The parts of the sign are stacked toward the viewer: the disc ends at z = -0.4, the
            // stone reaches -1.5 and the bar's face is at -1.6. Pull the bar back and the stone
            // pokes through it.
            s.With("#5A5A6A").Ball(0, 7, -0.5f, 1, 6, 4);
            using (s.Place(Shape.Rotation(0, 0, 45) * Matrix4x4.CreateTranslation(0, 7, -1.5f)))
                s.With("#D2382E").Box(0, 0, 0, 0.6f, 4.4f, 0.2f, 0.04f);
        }
        Lamp(p, 8.8f, 4.6f, -7);
    }

    /// <summary>The builder held the plan as he had been handed it.</summary>
    [MapPiece("campaign-deep-4", Sleeps = true)]
    public static void DownstairsIsUp(MapPiece p)
    {
        // Heights are those of a house on its head. The ridge is the lowest point, the eaves are
        // above it, and top is where the ground floor would meet the garden.
        const float eaves = 12, top = 22.6f, ridge = 3.4f;
        var s = p.Shape;
        Yard(p, "#5E6878");
        using (s.Move(0, 0, 0.8f))
            s.With("#E6D2B4").Board(
                [new(0, ridge + 1), new(6.2f, eaves), new(6.2f, top), new(-6.2f, top), new(-6.2f, eaves)], 6.4f, 0.2f, false);
        // the roof keeps the ground dry
        foreach (var side in (int[])[-1, 1])
        {
            Vector3 low = new(0, ridge, 0), high = new(side * 8.2f, eaves + 1.5f, 0);
            // Both sides get the same positive angle, because side * high.X is 8.2 either way:
            // atan2(10.1, 8.2) is about 51 degrees. The sign is put back in the rotation below,
            // which mirrors the left slope.
            var slope = MathF.Atan2(high.Y - low.Y, side * high.X) * 180 / MathF.PI;
            // Six strips are centred at 1/12, 3/12 and so on along a slope about 13 long. That is
            // 2.17 from one to the next, and with a width of 2.3 they overlap slightly and leave
            // no slit.
            for (var i = 0; i < 6; i++)
                using (s.Place(Shape.Rotation(0, 0, side * slope) * Matrix4x4.CreateTranslation(Vector3.Lerp(low, high, (i + 0.5f) / 6))))
                    s.With(((Ink)"#E0713E").Times(s.Roll(0.85f, 1.15f))).Box(0, 0, 0, 2.3f, 1.2f, 9.6f, 0.2f);
        }
        // The chimney hangs from 7.8 down to 1.4, and its wider cap is therefore at the lower end.
        s.With("#9A5A52").Box(4.4f, 4.6f, 0, 1.9f, 6.4f, 1.9f, 0.15f);
        s.With("#B87468").Box(4.4f, 1.6f, 0, 2.5f, 0.9f, 2.5f, 0.15f);
        // door and windows, with their sills on top
        using (s.Move(-2.4f, top - 5.4f, -2.5f))
        {
            s.With("#3F8C86").Box(0, 2.6f, 0, 3, 5.2f, 0.5f, 0.1f);
            s.With(Brass).Ball(0.9f, 2.8f, -0.5f, 0.32f, 5, 4);
        }
        foreach (var (x, y) in ((float, float)[])[(2.7f, top - 5.6f), (-2.6f, eaves - 0.8f), (2.4f, eaves - 0.8f)])
        {
            // The window starts at y and is 3 high, so the board at y + 3.5 lies above it, where
            // an upright house would have it below.
            Window(p, x, y, -2.5f, 2.4f, 3);
            s.With(Timber.Times(1.4f)).Box(x, y + 3.5f, -2.9f, 3.4f, 0.5f, 1.1f, 0.1f);
        }
        if (!IsDark(p)) p.Light(0, 14, -7, "#FFB155", 90, 1, 40, 7, 24);
        // the front garden
        s.With("#5EA862").Box(0, top + 0.4f, 0.6f, 14.4f, 0.9f, 8, 0.3f);
        foreach (var (x, ink) in ((float, Ink)[])[(-6, "#E8B030"), (-4.6f, "#E0526E"), (4.6f, "#E8B030"), (6, "#E0526E")])
        {
            s.With("#4E7A54").Tube(new(x, top, -2), new(x, top + 3, -2), 0.16f, null, 4);
            s.With(ink.Glowing(0.2f)).Ball(x, top + 3.2f, -2, 0.7f, 6, 4);
        }
        // The one thing here that stands the right way up. The lawn's surface is at top + 0.85, so
        // the feet are just in the grass.
        if (!IsDark(p)) Somebody(s, 1, top + 0.8f, -1, "#7C4A86", Straw);
        // props, and a ladder to the garden gate
        foreach (var side in (int[])[-1, 1])
            s.With(Timber).Tube(new(side * 8.4f, 0.4f, -2), new(side * 6.4f, eaves + 2, 0), 0.55f, null, 5);
        foreach (var x in (float[])[-9.6f, -7.8f])
            s.With(Timber.Times(1.3f)).Tube(new(x - 1, 0.5f, -6), new(x + 1.4f, top + 1.4f, -2.4f), 0.24f, null, 4);
        // Rungs follow the same line as the two rails, whose middle goes from x = -9.7 to -7.3
        // while y and z run between the rails' ends. Those numbers are repeated here, so a change
        // to the rails has to be made twice. With t from 0.07 to 0.91, no rung sits at the very
        // end, and all of them use the rails' ink.
        for (var i = 0; i < 9; i++)
        {
            var t = (i + 0.7f) / 9.6f;
            s.Box(-9.7f + 2.4f * t, float.Lerp(0.5f, top + 1.4f, t), float.Lerp(-6, -2.4f, t), 2, 0.3f, 0.3f, 0.04f);
        }
        // smoke falls here, out of politeness
        if (!IsDark(p))
            for (var i = 0; i < 5; i++)
                p.Glows.Halo(new(4.6f + i * i * 0.4f, 1.4f, -1.4f - i * 0.6f), 1.2f + i * 0.5f, "#B8C4D8", 0.26f - i * 0.03f);
        Lamp(p, 8, 4.4f, -7.6f);
    }

    /// <summary>Two dice that fell here in one throw. Nobody has dared to pick them up since.</summary>
    [MapPiece("campaign-deep-5", Sleeps = true)]
    public static void DoubleSix(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#5E6072");
        using (s.Stand(-1, 0.6f, 0.6f, 0)) Die(p, 13, "#F0E6D6", open: true);
        // The lower die stands at 0.6 and is 13 high, so 13.6 is its upper face. If its size
        // changes, this height and the pennant's must change as well.
        using (s.Place(Shape.Rotation(0, 16, 5) * Matrix4x4.CreateTranslation(0.6f, 13.6f, 1))) Die(p, 9, "#D23C46", open: false);
        s.Pennant(1, 22, 1, 3.6f, 4.4f, 2.4f, "#FFCB3C");
        // a heap of what was lost today
        for (var i = 0; i < 12; i++)
        {
            // Coins are laid in a spiral: each is 2.4 radians further on, and sqrt(i) spreads them
            // evenly over the ground. The first lies in the middle at height 2.04 and the last,
            // 1.66 out, at 0.72, which makes a cone.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            s.With(Gold).Lathe([new(0.8f, 0), new(0.8f, 0.3f), new(0, 0.35f)], 7, 40);
            using (s.Move(7.6f + cos * 0.5f * MathF.Sqrt(i), 0.6f + (12 - i) * 0.12f, -5 + sin * 0.5f * MathF.Sqrt(i)))
                s.With(Gold).Lathe([new(0.9f, 0), new(0.9f, 0.35f), new(0, 0.4f)], 7, 40);
        }
        Lamp(p, -9, 4.6f, -6.4f);
    }

    /// <summary>A die with a six in front and on top. Its pips are windows.</summary>
    static void Die(MapPiece p, float size, Ink ink, bool open)
    {
        // The die rests on y = 0 and is centred on x and z, so callers place it by the middle of
        // its base. Pips scale with size, while the door has fixed measures.
        var (s, half) = (p.Shape, size / 2);
        s.With(ink.Shiny(0.25f)).Box(0, half, 0, size, size, size, size * 0.1f);
        foreach (var side in (int[])[-1, 1])
            for (var i = 0; i < 3; i++)
            {
                var (x, y) = (side * size * 0.25f, half + (i - 1) * size * 0.29f);
                // The door is 4.6 high and the lowest pips of a die of 13 sit at 2.73, so they
                // give way to it. This leaves the pass altogether, so the pips on top that belong
                // to it are skipped too.
                if (open && i == 0) continue;
                using (s.Place(Shape.Rotation(-90, 0, 0) * Matrix4x4.CreateTranslation(x, y, -half - 0.02f)))
                {
                    // The dark bowl ends 0.12 off the face and the lit disc starts at 0.14, so the
                    // light is not covered. The disc is narrower, 1.17 against 1.53 on a die of
                    // 13, and a dark ring stays around it.
                    s.With("#3A3448").Lathe([new(size * 0.118f, 0), new(size * 0.11f, 0.1f), new(0, 0.12f)], 10, 80);
                    s.With(Lit(p, "#FFC058", 2)).Lathe([new(size * 0.09f, 0.14f), new(0, 0.18f)], 10, 80);
                }
                using (s.Move(x, size + 0.02f, (i - 1) * size * 0.29f))
                    s.With(Lit(p, "#FFC058", 1.2f)).Lathe([new(size * 0.1f, 0), new(0, 0.1f)], 10, 80);
            }
        if (!open) return;
        using (s.Move(0, 0, -half - 0.1f))
        {
            s.With("#3A3448").Board(
                [new(-3.4f, 0), new(3.4f, 0), new(3.4f, 3.4f), new(2, 4.6f), new(-2, 4.6f), new(-3.4f, 3.4f)], 0.5f, 0.1f, false);
            s.With(IsDark(p) ? Timber.Towards("#39435E", 0.5f) : ((Ink)"#FF9A48").Glowing(1.3f)).Pane(-2.8f, 0.1f, 2.8f, 3.4f, -0.4f);
            // Leaves before the people and also before the light at the end of the method; the
            // using block still closes its move.
            if (IsDark(p)) return;
            Somebody(s, -1.2f, 0.1f, -1, "#2B6A4A", "#20242E");
            Somebody(s, 1.5f, 0.1f, -1, Cream, "#D23C46");
        }
        p.Light(0, 4, -half - 4, "#FFA850", 130, 1, 34, 7, 24);
    }

    /// <summary>All the ropes from above end at this wheel. What people lost up there is sorted, and goes back up.</summary>
    [MapPiece("campaign-deep-6", Sleeps = true)]
    public static void WhereTheRopeEnds(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#66748A", 15);
        // Rooms are 7 wide and 7 apart, so neighbours share the walls at -4.5 and 2.5. Room
        // handles the dark variant itself.
        for (var column = 0; column < 3; column++)
            Room(p, -8 + column * 7, 1, 7, 7, -4.4f, 2, column == 1 ? "#FF9A48" : "#FFC062", "#CFAA7C", Stone);
        s.HipRoof(new(-1, 8.6f, -0.8f), 12.6f, 6, 8, 5, "#3E7C88", p.Far ? 2 : 5, 0.4f, p.Far ? 0 : 2.2f);
        // two towers carry the axle
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Stone.Times(1.05f)).Box(-1 + side * 7.6f, 13, 3, 4, 26, 4.4f, 0.3f, Sides.Bottom);
            s.HipRoof(new(-1 + side * 7.6f, 26, 3), 3, 3, 0.4f, 5, "#3E7C88", p.Far ? 2 : 4, 0.3f, p.Far ? 0 : 2);
            foreach (var y in (float[])[13, 18.4f]) Window(p, -1 + side * 7.6f, y, 0.75f, 1.5f, 2.4f);
        }
        s.With(DarkIron).Tube(new(-8, WheelHeight, 2), new(6, WheelHeight, 2), 0.7f, null, 6);
        // The name has to match the MapPiece name on Wheel. The slot is at x = -1, the middle
        // between the towers and of the axle.
        p.Slots.Add(new("campaign-deep-wheel", new(-1, WheelHeight, 0)));
        // ropes to everybody who has a winch, and what hangs on them just now
        foreach (var (x, z, bucket) in ((float, float, float)[])
        [
            (-11.4f, 2, 40), (-9.6f, 4, 58), (9.6f, 2, 34), (11.6f, 4, 50), (13.4f, 1, 22),
        ])
        {
            // The third number of each entry is the height at which the bucket hangs; the rope
            // itself runs on to 150, far above it.
            s.With(Rope.Times(1.1f)).Tube(new(x, 3, z), new(x, 150, z), 0.24f, null, 4);
            Bucket(p, x, bucket, z, 1.5f);
        }
        foreach (var (x, z) in ((float, float)[])[(11, -6.4f), (13.6f, -4)]) Bucket(p, x, 0.6f, z, 1.6f);
        // lost above, found below: a hat and a spoon, larger than life
        using (s.Move(-1, 13.4f, -2.4f))
        using (s.Turn(0, 0, 9))
        {
            s.With("#7C4A86").Lathe(
                [new(4.4f, 0), new(4.2f, 0.5f), new(2.5f, 0.8f), new(2.3f, 3.8f), new(1.4f, 4.3f), new(0, 4.3f)], 12, 50);
            s.With(Gold).Lathe([new(2.55f, 0.9f), new(2.5f, 1.9f)], 12, 50);
        }
        // The spoon leans about its foot, since it is turned while the foot is still at the
        // origin. Its bowl takes the steel of the handle.
        using (s.Place(Shape.Rotation(0, 0, 24) * Matrix4x4.CreateTranslation(-13.4f, 1, -6.4f)))
        {
            s.With(Steel.Times(1.3f)).Tube(new(0, 0, 0), new(0, 8.6f, 0), 0.5f, 0.36f, 6);
            s.Egg(new(0, 10.6f, 0), new(1.7f, 2.5f, 0.5f), 2.4f, 10, 6);
        }
        foreach (var side in (int[])[-1, 1]) Lamp(p, side * 4.4f - 1, 4.6f, -10.6f, 1.2f, 22);
        if (!IsDark(p))
            foreach (var (x, coat) in ((float, Ink)[])[(-9, Teal), (0.6f, "#C85A3A"), (6.6f, Cream)])
                Somebody(s, x, 1.4f, -2.4f, coat, Steel.Shiny(0));
    }

    /// <summary>
    /// Draws one bucket with its bottom at the given point, and size scales it all. The profile
    /// folds in over the rim and closes at 1.9, so the bucket looks filled to just below its edge.
    /// The handle is drawn in the iron of the hoop.
    /// </summary>
    static void Bucket(MapPiece p, float x, float y, float z, float size)
    {
        var s = p.Shape;
        using var _ = s.Stand(x, y, z, 0, size);
        s.With(Timber.Times(1.2f)).Lathe([new(1, 0), new(1.45f, 2.4f), new(1.2f, 2.4f), new(1.1f, 1.9f), new(0, 1.9f)], 9, 40);
        s.With(DarkIron.Times(1.2f)).Lathe([new(1.18f, 0.6f), new(1.24f, 0.95f)], 9, 40);
        s.Curve(new(-1.35f, 2.3f, 0), new(0, 6, 0), new(1.35f, 2.3f, 0), 0.14f, null, 6, 4);
    }

    /// <summary>Eight buckets go round. Four are on their way up.</summary>
    [MapPiece("campaign-deep-wheel", Sleeps = true, Axle = WheelHeight)]
    public static void Wheel(MapPiece p)
    {
        var s = p.Shape;
        using var _ = s.Move(0, WheelHeight, 0);
        // Each rim is 24 straight pieces. The last one runs from step 23 to 24, which is a full
        // turn, so the ring closes.
        foreach (var radius in (float[])[9.6f, 5])
            for (var i = 0; i < 24; i++)
                s.With(Timber.Times(radius > 6 ? 1.25f : 1)).Tube(At(i, radius), At(i + 1, radius), 0.5f, null, 5);
        // There are eight spokes, one for every third step, or 45 degrees. The buckets are moved
        // out to 11.4 but not turned, so they are all drawn upright.
        for (var i = 0; i < 8; i++)
        {
            s.With(Timber.Times(1.1f)).Tube(At(i * 3, 0.6f), At(i * 3, 9.6f), 0.42f, null, 5);
            var at = At(i * 3, 11.4f);
            s.With(i % 2 == 0 ? "#D2492E" : "#E8B030").Box(at.X, at.Y, -0.4f, 2.5f, 2.5f, 2.2f, 0.3f);
            if (IsDark(p)) continue;
            s.With(LampGlass).Ball(At(i * 3 + 1.5f, 9.6f).X, At(i * 3 + 1.5f, 9.6f).Y, -0.8f, 0.6f, 6, 4);
            // Glows take no notice of the shape's Move, so the point is carried through s.Local by
            // hand. For i = 0 that gives about (8.9, 28.7, -1); without it the halos would circle
            // the ground and not the hub.
            p.Glows.Halo(Vector3.Transform(At(i * 3 + 1.5f, 9.6f) - Vector3.UnitZ, s.Local), 3, "#FFB155", 0.4f);
        }
        s.With(Brass).Ball(0, 0, -0.8f, 1.5f, 8, 5);

        // Gives a point on a circle around the hub, counted in 24 steps to the turn from +X. Steps
        // may be fractions: 1.5 is 22.5 degrees, halfway between two spokes, where the lamps hang.
        static Vector3 At(float step, float radius)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / 24);
            return new(cos * radius, sin * radius, 0);
        }
    }
}
