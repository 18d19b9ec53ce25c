/*
 * Adds geometry to a hero for the id and the number named in the attribute. A method picks a bone
 * with On, takes the place of a held thing from Grip or Pivots, and draws on the shape it gets.
 * The hero's own method in Heroes has to have run first: GorrimsNails, for one, hangs on a pivot
 * that GorrimMillward sets. Many numbers repeat positions from those methods, so a change there
 * must be followed here. Sails, Medal and Star are shared between looks. Up is +y, the front is
 * -z, and an ink given by With stays until the next With.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

/// <summary>What heroes bring home from their first and their greatest adventures. Each piece changes the outline.</summary>
static class HeroLooks
{
    /// <summary>
    /// The curve of the quill passes through the bun, which MardaQuill centres at y 7.1 (5.25 +
    /// 1.85). If the bun moves, these points have to move too.
    /// </summary>
    [Look<Figure>("marda-quill", 2)]
    public static void MardasQuill(Figure f)
    {
        // the quill she signed her first peace with holds the bun
        Heroes.Feather(f.On(Bone.Head), new(0.7f, 6.7f, -0.2f), new(-1.4f, 8.3f, -0.1f), new(-2.7f, 10.2f, 0.2f), "#FFF6E4", 0.75f);
        Medal(f, new(-0.55f, 3.25f, -1.06f), "#D2504E");
    }

    [Look<Figure>("marda-quill", 3)]
    public static void MardasSunrise(Figure f)
    {
        // the old door has become a rising sun
        var s = f.On(Bone.HandL);
        // The same offset from the grip as the shield's in MardaQuill, so that the rays share its
        // centre.
        var at = f.Grip(Bone.HandL) + new Vector3(0.3f, 0.35f, -0.8f);
        for (var i = 0; i < 9; i++)
        {
            // Nine rays, 27 degrees apart, from -18 to 198 as counted from +x. A board points up
            // by itself, hence the turn by up - 90: ray 4 has up = 90 and is not turned.
            var up = i * 27 - 18f;
            // Max holds the two rays below the horizon at 0.75, where the sine is negative. The
            // middle ray gets 1.25, so its tip stands 3.3 from the centre.
            var length = 0.75f + 0.5f * MathF.Max(0, MathF.Sin(up * MathF.PI / 180));
            using (s.Move(at.X, at.Y, at.Z))
            using (s.Turn(0, 0, up - 90))
                s.With(i % 2 == 0 ? Gold : ((Ink)"#F08A3C").Shiny(0.4f)).Board(
                    [new(-0.42f, 1.95f), new(0.42f, 1.95f), new(0, 2.05f + length)], 0.2f, 0.06f);
        }
        Heroes.Feather(f.On(Bone.Head), new(-0.7f, 6.7f, -0.1f), new(1.2f, 8.2f, 0), new(2.3f, 9.7f, 0.3f), "#F0795A", 0.62f);
    }

    [Look<Figure>("gorrim-millward", 2)]
    public static void GorrimsNails(Figure f)
    {
        // the nails have found their way out of the barrel
        var s = f.On(Bone.Swing);
        var top = f.Pivots[(int)Bone.Swing];
        // Two rings of five nails, at heights counted from the barrel's top. The second is turned
        // by half a step, 36 degrees, so that its nails stand between those of the first.
        foreach (var (y, turn) in ((float, int)[])[(-0.5f, 0), (-1.25f, 1)])
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos((i + turn * 0.5f) * MathF.Tau / 5);
                // The 1.1 and 0.25 repeat the barrel's offset in GorrimMillward. Its wall has a
                // radius of about 0.71 to 0.73 at these heights, so a start at 0.7 hides the blunt
                // end just inside.
                var from = new Vector3(top.X + sin * 0.7f, top.Y - 1.1f + y, top.Z - 0.25f + cos * 0.7f);
                s.With(Steel).Tube([from, from + new Vector3(sin, 0, cos) * 0.75f], [0.22f, 0.01f], 4, false);
            }
        // a little mill on the millpan
        s = f.On(Bone.Head);
        s.With(Timber).Tube(new(0, 6.9f, -0.1f), new(0, 8.3f, -0.1f), 0.14f, null, 6);
        Sails(s, new(0, 8.3f, -0.32f), 1.65f, 20, "#EBD3A4", "#C8443E");
    }

    [Look<Figure>("gorrim-millward", 3)]
    public static void GorrimsMill(Figure f)
    {
        // he carries the whole mill now
        Sails(f.On(Bone.Body), new(0, 4.3f, 1.75f), 5.6f, 45, "#D8B88A", "#A83C34");
        Medal(f, new(0.75f, 2.9f, -1.42f), "#3F8FB8");
    }

    /// <summary>
    /// Four arms round a hub. The sizes follow from length, so the same code serves the toy on the
    /// pan and the mill on the back; turn is the first arm's angle in degrees.
    /// </summary>
    static void Sails(Shape s, Vector3 hub, float length, float turn, Ink cloth, Ink edge)
    {
        var wide = length * 0.3f;
        // Holds until the method ends, so the golden ball after the loop is placed from the hub as
        // well.
        using var _ = s.Move(hub.X, hub.Y, hub.Z);
        for (var i = 0; i < 4; i++)
            using (s.Turn(0, 0, turn + i * 90))
            {
                s.With(Timber).Tube([new(0, 0, 0), new(0, length, 0)], [length * 0.035f + 0.03f], 5);
                // The cloth hangs on one side of the arm, from u = 0 at the spar to wide, and
                // covers 0.26 to 0.96 of the length. A length of 5.6 gives cloth 1.68 wide, from
                // 1.46 to 5.38. The last term slants the free edge forward.
                s.With(cloth).Sheet(
                    2,
                    3,
                    (u, v) => new(u * wide, length * (0.26f + 0.7f * v), -0.05f - 0.12f * wide * u),
                    (u, v) => u > 0.9f || v > 0.9f ? edge.Colour : cloth.Colour);
            }
        s.With(Gold).Ball(0, 0, -0.1f, length * 0.05f + 0.16f, 8, 5);
    }

    [Look<Figure>("tobin-ashgrove", 2)]
    public static void TobinsBoiler(Figure f)
    {
        // it keeps his tea warm, and sometimes more
        Ink copper = ((Ink)"#4E8A88").Shiny(0.5f);
        var s = f.On(Bone.Body);
        // In a profile x is the radius and y the height above the foot, so the boiler stands from
        // 1.9 to 4.35.
        s.With(copper).Lathe(
            new(0.1f, 1.9f, 1.75f), [new(0, 0), new(0.85f, 0.15f), new(0.95f, 0.5f), new(0.95f, 1.9f), new(0.7f, 2.3f), new(0, 2.45f)], 12);
        // The pipe starts 0.5 from the boiler's axis, well inside the wall at 0.95, which hides
        // the joint.
        s.With(copper).Tube(
            [new(0.6f, 3.2f, 1.8f), new(2.2f, 3.6f, 1.6f), new(2.75f, 4.6f, 1.4f), new(2.8f, 7.9f, 1.3f)], [0.4f, 0.42f, 0.4f, 0.42f], 9);
        foreach (var y in (float[])[4.9f, 6.9f]) s.With(Brass).Lathe(
            new(2.78f, y, 1.35f), [new(0.42f, -0.18f), new(0.58f, 0), new(0.42f, 0.18f)], 10);
        // Thinner than the pipe, so it stands in the mouth and shows in the gap between 7.9 and
        // the cap's rim at 8.4.
        s.With(Ember).Lathe(new(2.8f, 7.9f, 1.3f), [new(0.34f, 0), new(0.34f, 0.55f), new(0, 0.55f)], 8);
        s.With(copper.Times(0.8f)).Lathe(new(2.8f, 8.4f, 1.3f), [new(0, 0.1f), new(0.95f, 0), new(0.9f, 0.14f), new(0, 0.95f)], 10);
    }

    [Look<Figure>("tobin-ashgrove", 3)]
    public static void TobinsRockets(Figure f)
    {
        var s = f.On(Bone.Body);
        // Each rocket is moved to its foot first and then turned, so it leans about the end of its
        // stick. A positive lean goes towards -x.
        foreach (var (x, lean, up, ink) in ((float, float, float, Ink)[])[
            (-0.5f, 10, 0.9f, "#D2403E"), (-1, 30, 0.35f, "#3C8FC0"), (-1.3f, 52, -0.3f, "#D2403E")
        ])
            using (s.Move(x, 3 + up, 1.6f))
            using (s.Turn(0, 0, lean))
            {
                s.With(Cream).Tube([new(0, 0, 0), new(0, 2.2f, 0)], [0.09f], 4, false);
                // A drum is given by its foot and height, so this one runs from 2 to 3.7. The
                // stick ends inside it at 2.2 and the nose starts at 3.65, which leaves no gaps.
                s.With(ink).Drum(0, 2, 0, 0.42f, 0.42f, 1.7f, 0.05f, 9);
                s.With(Cream).Drum(0, 2.7f, 0, 0.46f, 0.46f, 0.35f, 0.03f, 9);
                s.With(Gold).Lathe([new(0.64f, 3.65f), new(0, 4.8f)], 9, 60);
            }
        Medal(f, new(-0.5f, 3.15f, -1.06f), "#F2C040");
    }

    [Look<Figure>("isolde-fenn", 2)]
    public static void IsoldesOwl(Figure f)
    {
        // it sees where she aims, and has opinions
        Ink down = "#E9D8B8", wing = "#9A6A42";
        var s = f.On(Bone.Head);
        using var _ = s.Stand(0, 6.55f, -0.25f, 0, 1.2f);
        s.With(wing).Egg(new(0, 0.85f, 0), new(0.72f, 0.95f, 0.62f), 0, 11, 7);
        s.With(down).Egg(new(0, 0.7f, -0.28f), new(0.5f, 0.66f, 0.42f), 0, 9, 5);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(wing.Times(1.2f)).Tube([new(side * 0.35f, 1.5f, -0.1f), new(side * 0.68f, 2.25f, -0.05f)], [0.28f, 0.01f], 5, false);
            s.With(wing.Times(0.75f)).Egg(new(side * 0.7f, 0.75f, 0.05f), new(0.2f, 0.72f, 0.45f), 0, 7, 5);
            s.With(((Ink)"#FFD45A").Glowing(0.7f)).Egg(new(side * 0.28f, 1.3f, -0.52f), new(0.26f, 0.28f, 0.12f), 0, 9, 4);
            // The pupil's front lies at -0.69 and the bright eye's at -0.64; with less offset it
            // would sink into the eye.
            s.With("#20161A").Egg(new(side * 0.27f, 1.3f, -0.63f), new(0.12f, 0.15f, 0.06f), 0, 6, 4);
        }
        s.With("#F08A3C").Tube([new(0, 1.18f, -0.55f), new(0, 0.95f, -0.8f)], [0.13f, 0.01f], 5, false);
    }

    [Look<Figure>("isolde-fenn", 3)]
    public static void IsoldesStag(Figure f)
    {
        // the stag of the fen gave her its antlers
        var s = f.On(Bone.Head);
        foreach (var side in (int[])[-1, 1])
        {
            s.With("#F0E0BE").Tube(
                [new(side * 0.8f, 6.2f, -0.5f), new(side * 1.5f, 7, -0.5f), new(side * 2.2f, 7.9f, -0.45f), new(side * 2.1f, 9.3f, -0.4f)],
                [0.24f, 0.22f, 0.17f, 0.02f],
                6);
            // This prong and the next keep the antler's ink. Both start on the line of the main
            // beam, so their feet are buried in it.
            s.Tube([new(side * 1.35f, 6.85f, -0.5f), new(side * 1.1f, 8.1f, -0.6f)], [0.17f, 0.02f], 5, false);
            s.Tube([new(side * 2.1f, 7.75f, -0.45f), new(side * 3.1f, 8.5f, -0.5f)], [0.16f, 0.02f], 5, false);
            s.With(Gold).Ball(side * 0.85f, 6.25f, -0.52f, 0.34f, 8, 5);
        }
        // leaves round the shoulders
        s = f.On(Bone.Body);
        // The extra 18 degrees put a gap, not a leaf, straight in front. The order matters: turn
        // round the body, step out by 0.85, then tilt the leaf where it is.
        for (var i = 0; i < 10; i++)
            using (s.Turn(0, i * 36 + 18, 0))
            using (s.Move(0, 3.75f, -0.85f))
            using (s.Turn(48, 0, 0))
                s.With(((Ink)"#8FB84A").Times(0.85f + i % 2 * 0.3f)).Board(
                    [new(0, 0.2f), new(0.42f, -0.4f), new(0, -1.25f), new(-0.42f, -0.4f)], 0.1f, 0.03f);
    }

    [Look<Figure>("brannoch-oxgate", 2)]
    public static void BrannochsBanner(Figure f)
    {
        var s = f.On(Bone.HandR);
        var top = f.Grip(Bone.HandR) + new Vector3(0, 4.7f, 0);
        Ink cloth = "#2F7F9A";
        // u runs out from the pole and v runs down. The cloth is 3.3 long at its upper and lower
        // edges but 2.2 at v = 0.5, which cuts the swallowtail. The ripple is 0 at u = 0, so the
        // cloth stays on the pole.
        s.With(cloth).Sheet(
            8,
            4,
            (u, v) => top + new Vector3(
                -u * (3.3f - 1.1f * (1 - MathF.Abs(v * 2 - 1))), -v * (2.3f - 0.5f * u) - 0.25f * u, 0.18f * MathF.Sin(u * 7)),
            (_, v) => v is < 0.2f or > 0.8f ? Gold.Colour : cloth.Colour);
        s.With(Gold).Ball(top.X - 1.1f, top.Y - 1.2f, top.Z, 0.42f, 8, 5);
    }

    [Look<Figure>("brannoch-oxgate", 3)]
    public static void BrannochsYoke(Figure f)
    {
        // the yoke of the ox that he carried home, with its bells
        var s = f.On(Bone.Body);
        s.With("#9A6234").Tube(
            [new(-3.5f, 4.75f, 0.7f), new(-2.7f, 4.35f, 0.8f), new(0, 4.5f, 1.3f), new(2.7f, 4.35f, 0.8f), new(3.5f, 4.75f, 0.7f)],
            [0.26f, 0.4f, 0.42f, 0.4f, 0.26f],
            8);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Gold).Ball(side * 3.55f, 4.8f, 0.7f, 0.4f, 8, 5);
            s.With(Leather).Tube([new(side * 2.95f, 4.4f, 0.75f), new(side * 2.95f, 3.5f, 0.7f)], [0.1f], 4, false);
            // The crown reaches 3.6 (2.2 + 1.4), so the strap that ends at 3.5 goes into it. The
            // clapper, centred at 2.15, shows below the rim.
            s.With(Gold).Lathe(
                new(side * 2.95f, 2.2f, 0.7f), [new(0.78f, 0), new(0.82f, 0.14f), new(0.5f, 0.6f), new(0.44f, 1.1f), new(0, 1.4f)], 11);
            s.With(DarkIron).Ball(side * 2.95f, 2.15f, 0.7f, 0.24f, 7, 4);
        }
        // and its horns grew, too
        s = f.On(Bone.Head);
        // These are sleeves over the horns from BrannochOxgate. Those end at 7.67 (5.62 + 2.05),
        // where the gold has a radius of about 0.24 and swallows the old tips.
        foreach (var side in (int[])[-1, 1])
            s.With(Gold).Tube(
                [new(side * 2.62f, 7.05f, -0.1f), new(side * 2.68f, 7.75f, -0.1f), new(side * 2.3f, 8.8f, -0.1f)],
                [0.27f, 0.24f, 0.02f],
                7);
    }

    [Look<Figure>("yewl-marrow", 2)]
    public static void YewlsQuilt(Figure f)
    {
        // who walks in his sleep does well to have his bed with him
        var s = f.On(Bone.Body);
        Ink quilt = "#D8963A";
        using var _ = s.Move(0, 4.3f, 1.5f);
        s.With(quilt).Tube([new(-3.1f, 0, 0), new(-2.9f, 0, 0), new(2.9f, 0, 0), new(3.1f, 0, 0)], [0.85f, 1.05f, 1.05f, 0.85f], 12);
        // The strap's 1.13 clears the roll's 1.05. At the ends the radius shrinks as the pieces
        // reach further out, to 3.1, 3.2 and 3.3, so each ring stays in sight round the next.
        foreach (var side in (int[])[-1, 1])
        {
            s.With("#8A3A3A").Tube([new(side * 2.1f, 0, 0), new(side * 2.45f, 0, 0)], [1.13f], 12);
            s.With("#F0E0C4").Tube([new(side * 3, 0, 0), new(side * 3.2f, 0, 0)], [0.66f], 10);
            s.With("#B84A3C").Tube([new(side * 3.1f, 0, 0), new(side * 3.3f, 0, 0)], [0.34f], 8);
        }
    }

    [Look<Figure>("yewl-marrow", 3)]
    public static void YewlsMoon(Figure f)
    {
        // it came down to listen, and stayed
        var s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        Ink moon = ((Ink)"#FFCF5E").Glowing(0.45f);
        // One closed outline: nine points along the outer arc from -140 to 140 degrees, then nine
        // back along the inner arc from 120 to -120. The second arc has to run in reverse, or the
        // outline would cross itself.
        Span<Vector2> crescent = stackalloc Vector2[18];
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((-140 + i * 35) * MathF.PI / 180);
            crescent[i] = new(cos * 1.6f, sin * 1.6f);
            (sin, cos) = MathF.SinCos((120 - i * 30) * MathF.PI / 180);
            // The smaller radius and the shift of -0.55 open the crescent towards -x. Its horns
            // come almost to a point: the outer arc ends at (-1.23, 1.03) and the inner one starts
            // at (-1.13, 1.00).
            crescent[9 + i] = new(cos * 1.15f - 0.55f, sin * 1.15f);
        }
        using (s.Move(grip.X + 0.1f, grip.Y + 6.6f, grip.Z))
        using (s.Turn(0, 0, 20))
            s.With(moon).Board(crescent, 0.36f, 0.1f);
        Star(s, new(grip.X - 0.6f, grip.Y + 6.6f, grip.Z), 0.6f, moon);
        s = f.On(Bone.Body);
        // y is the top of the candle: the drum fills 5.2 to y, and the flame's lower end touches
        // y. The foot sinks into the roll of YewlsQuilt, whose top is at 5.35.
        foreach (var (x, y) in ((float, float)[])[(-2.7f, 6.1f), (2.7f, 6.3f)])
        {
            s.With(Wax).Drum(x, 5.2f, 1.4f, 0.32f, 0.3f, y - 5.2f, 0.04f, 7);
            s.With(FlameHeart).Egg(new(x, y + 0.5f, 1.4f), new(0.24f, 0.5f, 0.24f), 0.16f, 6, 5);
        }
    }

    [Look<Figure>("corvane-threadle", 2)]
    public static void CorvanesNeedle(Figure f)
    {
        // he mends what he has torn, and wears the needle as a hatpin
        var s = f.On(Bone.Head);
        Vector3 eye = new(-2.9f, 9, -0.1f), tip = new(2.4f, 6, -0.5f);
        var along = Vector3.Normalize(eye - tip);
        s.With(Steel).Tube([tip, Vector3.Lerp(tip, eye, 0.25f), eye], [0.01f, 0.22f, 0.26f], 6);
        Span<Vector3> ring = stackalloc Vector3[10];
        for (var i = 0; i < ring.Length; i++)
        {
            // Ten points in steps of a ninth of a turn put the last on the first and close the
            // loop. It starts at the needle's blunt end, and its centre is 0.8 further along,
            // where the thread begins.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            ring[i] = eye + along * (0.8f - cos * 0.85f) + new Vector3(-along.Y, along.X, 0) * sin * 0.45f;
        }
        s.Tube(ring, [0.17f], 5, false);
        s.With("#E0485A").Tube(
            [eye + along * 0.8f, eye + new Vector3(-1.5f, 0, 0), eye + new Vector3(-1, -1.5f, 0.1f), eye + new Vector3(-1.7f, -3, 0)],
            [0.16f, 0.16f, 0.16f, 0.08f],
            5);
    }

    [Look<Figure>("corvane-threadle", 3)]
    public static void CorvanesCollar(Figure f)
    {
        Ink lining = "#B23A62";
        // u goes round the neck and v outwards. The angle reaches 1.95 radians, about 112 degrees,
        // to each side of the back and leaves the front open. Five half waves of the sine scallop
        // the rim, while v = 0 stays level at 3.7.
        f.On(Bone.Body).With(lining).Sheet(10, 3, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos((u - 0.5f) * 3.9f);
            var r = 1 + v * 1.15f;
            return new(sin * r * 1.12f, 3.7f + v * (1.7f + 0.5f * MathF.Abs(MathF.Sin(u * MathF.PI * 5))), cos * r * 0.9f + 0.1f);
        }, (_, v) => v > 0.8f ? Gold.Colour : lining.Colour);
        f.Cloak("#7A2E54", 3.3f, 2.3f, 0.9f);
        using var _ = f.On(Bone.Head).Move(0, 5.95f);
        Heroes.Feather(f.Shape, new(1.15f, 0.5f, -0.4f), new(2.4f, 1.3f, -0.1f), new(4.4f, 1.4f, 0.4f), "#F2A030", 0.6f);
        Heroes.Feather(f.Shape, new(1.05f, 0.5f, -0.3f), new(1.1f, 2.4f, 0), new(1.4f, 4.6f, 0.4f), "#E0485A", 0.6f);
    }

    [Look<Figure>("hedda-stormkite", 2)]
    public static void HeddasTails(Figure f)
    {
        // a bow for every storm that she came back from
        var s = f.On(Bone.Cape);
        foreach (var side in (int[])[-1, 1])
        {
            // The side corner of the kite as HeddaStormkite places it.
            Vector3 tip = new(side * 4.9f, 4.5f, 1.7f);
            s.With(Cream).Tube(
                [
                    tip, tip + new Vector3(side * 0.5f, -1.4f, 0), tip + new Vector3(-side * 0.1f, -2.8f, 0.1f),
                    tip + new Vector3(side * 0.6f, -4.2f, 0.2f)
                ],
                [0.15f],
                4);
            // These offsets repeat the bends of the tail above, so that a bow sits on each; change
            // both lists together.
            foreach (var (x, y, ink) in ((float, float, Ink)[])[
                (0.5f, -1.4f, "#3FA8C8"), (-0.1f, -2.8f, "#F2C040"), (0.6f, -4.2f, "#E0485A")
            ])
                using (s.Move(tip.X + side * x, tip.Y + y, tip.Z + 0.1f))
                    foreach (var wing in (int[])[-1, 1])
                        s.With(ink).Tube([new(0, 0, 0), new(wing * 0.8f, wing * 0.14f, 0)], [0.08f, 0.42f], 5);
        }
    }

    [Look<Figure>("hedda-stormkite", 3)]
    public static void HeddasLightning(Figure f)
    {
        // the storm lent her its bolt, and she has not given it back
        var s = f.On(Bone.Cape);
        using (s.Move(0, 8.3f, 0.3f))
            s.With(Gold.Glowing(0.8f)).Board(
                [new(-0.35f, 0), new(0.3f, 0.15f), new(0.15f, 1), new(0.95f, 1.1f), new(0.1f, 3.1f), new(0.1f, 1.75f), new(-0.75f, 1.6f)],
                0.3f,
                0.08f);
        Ink sail = "#2A7FA8";
        foreach (var side in (int[])[-1, 1])
        {
            Vector3 root = new(side * 0.9f, 6.9f, 1), tip = new(side * 5.2f, 8.1f, 1.8f), low = new(side * 2.6f, 5.9f, 1.2f);
            s.With("#7A4C2C").Tube(root, tip, 0.13f, null, 5);
            // The patch is a triangle: at v = 0 each u falls on root, and v = 1 runs from tip to
            // low. So the gold lies along the outer edge, and u = 0 follows the pole.
            s.With(sail).Sheet(
                3,
                3,
                (u, v) => Vector3.Lerp(Vector3.Lerp(root, tip, v), Vector3.Lerp(root, low, v), u),
                (u, v) => v > 0.75f ? Gold.Colour : sail.Colour);
            s.With(Gold).Ball(tip.X, tip.Y, tip.Z, 0.28f, 7, 4);
        }
    }

    [Look<Figure>("ruel-emptycoat", 2)]
    public static void RuelsCrow(Figure f)
    {
        // the first that was not afraid of him
        var s = f.On(Bone.Head);
        Ink black = ((Ink)"#2A2C44").Shiny(0.3f);
        using var _ = s.Stand(-0.5f, 7.2f, -0.2f, 0, 1.2f);
        s.With(black).Egg(new(0, 0.65f, 0), new(0.85f, 0.58f, 0.5f), 0, 11, 6);
        s.Ball(0.75f, 1.3f, -0.05f, 0.5f, 10, 6);
        s.Tube([new(-0.5f, 0.65f, 0), new(-1.8f, 1.25f, 0)], [0.38f, 0.2f], 5);
        s.With("#F0A03C").Tube([new(1.1f, 1.32f, -0.08f), new(1.9f, 1.15f, -0.12f)], [0.24f, 0.01f], 5, false);
        // The crow looks towards +x, so one eye is enough, on the side that is turned to the
        // front.
        s.With(Cream).Ball(0.88f, 1.45f, -0.46f, 0.14f, 6, 4);
        foreach (var x in (float[])[-0.2f, 0.2f]) s.With("#F0A03C").Tube([new(x, 0.2f, 0), new(x, -0.3f, 0)], [0.07f], 4, false);
    }

    [Look<Figure>("ruel-emptycoat", 3)]
    public static void RuelsHarvest(Figure f)
    {
        // full to bursting after the harvest
        var s = f.On(Bone.Body);
        // Odd straws reach 0.5 wider and higher than even ones. With three shades against that
        // step of two, the pattern repeats only after six straws.
        for (var i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            s.With(((Ink)"#F0C050").Times(0.8f + i % 3 * 0.15f)).Tube(
                [new(sin * 0.9f, 3.7f, cos * 0.75f), new(sin * (2.3f + i % 2 * 0.5f), 3.9f + i % 2 * 0.5f, cos * 1.8f)],
                [0.3f, 0.03f],
                5,
                false);
        }
        // a pumpkin to see by
        s = f.On(Bone.HandL);
        var grip = f.Grip(Bone.HandL);
        s.With(Rope).Tube([grip, grip + new Vector3(0.1f, -0.6f, -0.3f)], [0.1f], 4);
        using (s.Move(grip.X + 0.15f, grip.Y - 1.3f + 0.2f, grip.Z - 0.4f))
        {
            // Rib 3 points straight ahead and reaches z = -1.04, so the eyes and the mouth, set
            // near -1, stand out of its surface only a little.
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
                s.With("#F08A2C").Egg(new(sin * 0.42f, 0, cos * 0.42f), new(0.62f, 0.8f, 0.62f), 0, 8, 5);
            }
            s.With("#5E8A3A").Tube([new(0, 0.7f, 0), new(0.15f, 1.15f, 0)], [0.17f, 0.12f], 5);
            foreach (var side in (int[])[-1, 1]) s.With(FlameHeart).Egg(
                new(side * 0.33f, 0.16f, -0.96f), new(0.17f, 0.22f, 0.12f), 0, 6, 4);
            s.With(FlameHeart).Egg(new(0, -0.3f, -1), new(0.4f, 0.12f, 0.1f), 0, 8, 4);
        }
    }

    static void Medal(Figure f, Vector3 at, Ink ribbon)
    {
        var s = f.On(Bone.Body);
        s.With(ribbon).Box(at.X, at.Y, at.Z, 0.34f, 0.5f, 0.14f, 0.03f);
        Star(s, at + new Vector3(0, -0.45f, -0.1f), 0.42f, Gold);
    }

    static void Star(Shape s, Vector3 at, float radius, Ink ink)
    {
        Span<Vector2> points = stackalloc Vector2[10];
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            // Even points lie on the full radius and odd ones on half of it. With the sine as x
            // and the cosine as y, point 0 stands straight up.
            points[i] = new Vector2(sin, cos) * (i % 2 == 0 ? radius : radius * 0.5f);
        }
        using var _ = s.Move(at.X, at.Y, at.Z);
        s.With(ink).Board(points, radius * 0.4f, radius * 0.1f);
    }

    /// <summary>
    /// Saves a look the move for a single turned solid. The inner call passes the profile first, so
    /// it goes to Shape's own Lathe and does not call itself.
    /// </summary>
    extension(Shape s)
    {
        void Lathe(Vector3 foot, ReadOnlySpan<Vector2> profile, int segments)
        {
            using var _ = s.Move(foot.X, foot.Y, foot.Z);
            s.Lathe(profile, segments, 50);
        }
    }
}
