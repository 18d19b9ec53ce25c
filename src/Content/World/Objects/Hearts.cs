/*
 * Builds a seat, a carved stone, a chest, a wheel, a fire bowl and a gate out of simple solids.
 * Each method picks a part with On and draws on the one Shape that On returns, so a second On call
 * sends what follows to another part, even through the same variable. Pieces that move by
 * themselves go on Part.Works. Move, Turn and Stretch hold until they are disposed and reach only
 * the Shape, so pivots and lamps are written in the Thing's own coordinates.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>The objects that a room depends on: when its heart is destroyed, the room is lost.</summary>
static class Hearts
{
    /// <summary>
    /// Heart is the glowing mark shared by the keystone, the coffer, the winch and the portcullis,
    /// so a change here shows on all four.
    /// </summary>
    static readonly Ink Heart = Defender.Glowing(1.5f), Wood = ((Ink)"#7A4526").Shiny(0.15f);

    [Thing("hold-seat")]
    public static void HoldSeat(Thing t)
    {
        var s = t.On(Part.Base);
        s.Ink = "#9C8C82";
        s.Box(0, 0.35f, 0, 12.4f, 0.7f, 6.4f, 0.14f, Sides.Bottom);
        s.Box(0, 1, 0.4f, 10, 0.7f, 5.4f, 0.14f, Sides.Bottom);
        // Three strips make a carpet that climbs the step. Each lies just proud of the stone: the
        // lower stone ends at 0.35 + 0.35 = 0.7, and this strip reaches from 0.68 to 0.8.
        s.With(Teal.Times(0.85f)).Box(0, 0.74f, -2.85f, 4.6f, 0.12f, 0.9f, 0.04f);
        s.Box(0, 1.39f, -1.9f, 4.6f, 0.12f, 1, 0.04f);
        s.Box(0, 1.05f, -2.4f, 4.6f, 0.7f, 0.12f, 0.04f);
        // 1.35 is the top of the upper stone (1 + 0.35). The move lasts to the end of the method,
        // so the cat is placed from here too, but the pivots are not.
        using var _ = s.Move(0, 1.35f, 0.8f);
        s.With(Wood).Box(0, 1, 0, 5.2f, 2, 3.4f, 0.25f, Sides.Bottom);
        s.With(Teal).Box(0, 2.2f, -0.2f, 4.2f, 0.7f, 3, 0.3f);
        // One outline serves three boards. The wooden and the teal one are scaled down and set
        // further to the front, which leaves the larger board behind showing as a frame. Both
        // moves count from the brass board, not from each other.
        Vector2[] back =
        [
            new(-2.5f, 0), new(2.5f, 0), new(2.9f, 6.2f), new(2.2f, 7.2f), new(1.2f, 7.2f), new(0, 8.8f), new(-1.2f, 7.2f),
            new(-2.2f, 7.2f), new(-2.9f, 6.2f),
        ];
        using (s.Move(0, 1.5f, 1.4f))
        {
            s.With(Brass).Board(back, 0.8f, 0.2f);
            using (s.Move(0, 0.5f, -0.25f)) using (s.Stretch(0.82f, 0.84f, 1)) s.With(Wood).Board(back, 0.7f, 0.12f);
            using (s.Move(0, 1.2f, -0.55f)) using (s.Stretch(0.6f, 0.62f, 1)) s.With(Teal).Board(back, 0.6f, 0.25f);
            // the eye that defends the seat
            s.With(Ember.Glowing(1.1f)).Ball(0, 7, -0.75f, 0.7f);
            // Lathe spins its outline round the y axis, so a quarter turn about x makes the ring
            // face the front and frame the eye.
            using (s.Move(0, 7, -0.62f))
            using (s.Turn(90, 0, 0)) s.With(Gold).Lathe([new(0.66f, -0.12f), new(1, -0.12f), new(1, 0.12f), new(0.66f, 0.12f)], 16, 40);
        }
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Brass).Tube(new(side * 2.9f, 0, 1.4f), new(side * 3.15f, 8.3f, 1.4f), 0.34f, 0.26f, 8);
            s.With(Gold).Ball(side * 3.15f, 8.8f, 1.4f, 0.55f, 10);
            s.With(Wood).Box(side * 2.55f, 3.3f, -0.3f, 0.8f, 0.55f, 3.3f, 0.2f);
            s.Box(side * 2.55f, 2.2f, -1.5f, 0.6f, 2, 0.6f, 0.15f);
            s.With(Gold).Ball(side * 2.55f, 3.45f, -1.95f, 0.5f, 10);
        }
        Cat(s, 0.2f, 2.5f, -0.6f);
        t.Pivots[(int)Part.Chest] = new(0, 5.5f, -1);
        // The muzzle sits at the eye, whose centre is at y 1.35 + 1.5 + 7 = 9.85 and z 0.8 + 1.4 -
        // 0.75 = 1.45. If the back of the seat moves, this has to be changed by hand.
        t.Pivots[(int)Part.Muzzle] = new(0, 9.8f, 1.2f);
    }

    /// <summary>The cat on the seat.</summary>
    static void Cat(Shape s, float x, float y, float z)
    {
        // The caller's move still holds, so the place counts from the top of the stone. Its y of
        // 2.5 is just under the cushion's top at 2.2 + 0.35 = 2.55, which lets the cat sink in a
        // little.
        using var _ = s.Stand(x, y, z, 0, 1.1f);
        s.With("#D98A45").Egg(new(0, 0.5f, 0), new(1.25f, 0.62f, 0.85f), 0.4f, 12, 7);
        s.Egg(new(-0.95f, 0.62f, -0.45f), new(0.5f, 0.44f, 0.45f), 0, 10, 6);
        s.Triangle(new(-1.35f, 0.9f, -0.5f), new(-1.05f, 0.95f, -0.5f), new(-1.28f, 1.35f, -0.45f), -Vector3.UnitZ);
        s.Triangle(new(-0.85f, 0.95f, -0.5f), new(-0.55f, 0.88f, -0.5f), new(-0.62f, 1.33f, -0.45f), -Vector3.UnitZ);
        s.Curve(new(1.1f, 0.25f, -0.3f), new(0.9f, 0.1f, -1.15f), new(-0.4f, 0.15f, -1), 0.22f, 0.13f, 5, 5);
        s.With(Cream).Ball(-1, 0.55f, -0.88f, 0.16f, 6, 4);
    }

    /// <summary>The foundation stone with its carved mark.</summary>
    [Thing("keystone")]
    public static void Keystone(Thing t)
    {
        var s = t.On(Part.Base);
        s.Vary = 0.1f;
        s.With("#8F8692").Box(0, 0.5f, 0, 6.6f, 1, 4.4f, 0.2f, Sides.Bottom);
        s.With("#A39AA4").Box(0, 1.35f, 0, 5.2f, 0.8f, 3.6f, 0.2f, Sides.Bottom);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Brass)
                .Tube([new(side * 2.7f, 1, -1.5f), new(side * 2.9f, 3.2f, -1.3f), new(side * 2.4f, 5.4f, -0.6f)], [0.3f, 0.26f, 0.1f], 7);
            s.With(Gold).Ball(side * 2.38f, 5.6f, -0.55f, 0.34f, 8, 5);
        }
        t.Pivots[(int)Part.Works] = new(0, 4.6f, 0);
        s = t.On(Part.Works);
        // Vary is kept on the shared Shape, so without this line the floating stone would go on
        // with the 0.1 of the foundation.
        s.Vary = 0.04f;
        Vector2[] wedge = [new(-1.35f, -2.5f), new(1.35f, -2.5f), new(2.1f, 1.9f), new(1.2f, 2.6f), new(-1.2f, 2.6f), new(-2.1f, 1.9f)];
        // The wedge reaches down to 4.7 - 2.5 = 2.2, while the foundation ends at 1.35 + 0.4 =
        // 1.75. The gap lets the stone move on Part.Works without touching it.
        using (s.Move(0, 4.7f))
        {
            s.With("#9A91A2").Board(wedge, 2.4f, 0.3f, false);
            s.With(Heart).Ball(0, 0.3f, -1.2f, 0.78f, 12, 8);
            using (s.Move(0, 0.3f, -1.2f))
            using (s.Turn(90, 0, 0))
                s.With(Gold).Lathe([new(0.74f, -0.2f), new(1.1f, -0.16f), new(1.1f, 0.2f), new(0.74f, 0.2f)], 16, 40);
            // Four strokes point away from the ring. They start outside its radius of 1.1 round y
            // 0.3: the upper one at 1.5, where the ring ends at 1.4, and the lower one at -1,
            // where it ends at -0.8.
            foreach (var (x0, y0, x1, y1) in ((float, float, float, float)[])
            [
                (0, 1.5f, 0, 2.2f),
                (0, -1, 0, -1.9f),
                (-1.2f, 0.5f, -1.7f, 0.7f),
                (1.2f, 0.5f, 1.7f, 0.7f),
            ])
            {
                s.With(Heart).Tube([new(x0, y0, -1.22f), new(x1, y1, -1.22f)], [0.12f], 4);
            }
        }
        t.Light(0, 5, -1.6f, Defender, 14);
    }

    [Thing("coffer")]
    public static void Coffer(Thing t)
    {
        var s = t.On(Part.Base);
        s.With(DarkIron.Times(0.8f)).Box(0, 0.3f, 0, 10.6f, 0.6f, 6.2f, 0.14f, Sides.Bottom);
        s.Chest(0, 0, 9.6f, 0, false, 0.5f);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(DarkIron).Tube(
                [new(side * 4.9f, 3, -0.9f), new(side * 5.5f, 2.4f, -0.7f), new(side * 5.5f, 2.4f, 0.7f), new(side * 4.9f, 3, 0.9f)],
                [0.2f], 6);
        }
        using (s.Move(0, 3.3f, -3.3f))
        {
            s.With(Gold).Board([new(-1.1f, 1.2f), new(1.1f, 1.2f), new(1.3f, 0), new(0, -1.7f), new(-1.3f, 0)], 0.5f, 0.14f);
            s.With(Heart).Ball(0, 0.25f, -0.28f, 0.5f, 10, 6);
        }
        t.Pivots[(int)Part.Chest] = new(0, 4, -1.5f);
        // The lamp hangs in front of the heart, whose centre is at z -3.3 - 0.28 = -3.58 and whose
        // radius is 0.5.
        t.Light(0, 3.6f, -4.2f, Defender, 9);
    }

    [Thing("winch")]
    public static void Winch(Thing t)
    {
        var s = t.On(Part.Base);
        s.With(Timber.Times(0.8f)).Box(0, 0.35f, 0, 9, 0.7f, 5.4f, 0.14f, Sides.Bottom);
        foreach (var side in (int[])[-1, 1])
            foreach (var end in (int[])[-1, 1])
                s.With(Timber).Tube(new(side * 1.9f + end * 1.6f, 0.6f, side * 1.9f), new(0, 5, side * 1.7f), 0.42f, 0.34f, 6);
        t.Pivots[(int)Part.Works] = new(0, 4.9f, 0);
        s = t.On(Part.Works);
        // The move comes to the same height as the pivot, so the wheel spins about its own middle.
        // The quarter turn lays its axis from front to back, and from here y runs along that axis.
        using (s.Move(0, 4.9f))
        using (s.Turn(-90, 0, 0))
        {
            // The last point repeats the first to close the outline into a solid ring. The brass
            // band needs no inner wall, because its edges at 3.86 are sunk into the timber, which
            // reaches 3.9.
            s.With(Timber.Times(1.1f))
                .Lathe([new(3.3f, -0.5f), new(3.9f, -0.5f), new(3.9f, 0.5f), new(3.3f, 0.5f), new(3.3f, -0.5f)], 20, 40);
            s.With(Brass).Lathe([new(3.86f, -0.24f), new(4, -0.2f), new(4, 0.2f), new(3.86f, 0.24f)], 20, 60);
            // Each beam crosses the whole wheel, so four of them, 45 degrees apart, give eight
            // handles. A beam ends at 3.5, inside the rim, and the handles stick out from 3.8 to
            // 4.8.
            for (var i = 0; i < 4; i++)
                using (s.Turn(0, i * 45, 0))
                {
                    s.With(Timber).Box(0, 0, 0, 7, 0.5f, 0.5f, 0.1f);
                    foreach (var end in (int[])[-1, 1])
                        s.With(Timber.Times(1.2f)).Tube(new(end * 3.8f, 0, 0), new(end * 4.8f, 0, 0), 0.24f, null, 6);
                }
            s.With(Gold).Lathe([new(0, -1), new(0.95f, -0.9f), new(0.95f, 0.9f), new(0.7f, 1.05f), new(0, 1.1f)], 12, 50);
            s.With(Heart).Ball(0, 1.05f, 0, 0.46f, 9, 6);
            s.With(Rope).Drum(0, -1.5f, 0, 1.5f, 1.5f, 0.9f, 0.2f, 14);
        }
        t.Light(0, 4.9f, -2, Defender, 9);
        t.Pivots[(int)Part.Chest] = new(0, 4.9f, -1);
    }

    [Thing("brazier")]
    public static void Brazier(Thing t)
    {
        var s = t.On(Part.Base);
        s.Ink = Brass;
        for (var i = 0; i < 3; i++)
        {
            // Three legs stand 120 degrees apart. The added 0.5 turns the whole tripod.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            s.Curve(
                new(cos * 1.15f, 0, sin * 1.15f), new(cos * 0.1f, 1.5f, sin * 0.1f), new(cos * 0.85f, 3.1f, sin * 0.85f), 0.18f, 0.13f, 6,
                6);
        }
        using (s.Move(0, 2.7f))
        {
            s.Lathe(
                [new(0, 0), new(0.75f, 0.1f), new(1.3f, 0.6f), new(1.5f, 1.1f), new(1.65f, 1.15f), new(1.6f, 1.3f), new(1.3f, 1.25f)],
                14, 45);
        }
        s.With(Ember).Egg(new(0, 3.7f, 0), new(1.2f, 0.38f, 1.2f), 0.1f, 9, 5);
        // Only the flames go on Part.Works, so they can move while bowl and embers stay still.
        s = t.On(Part.Works);
        t.Pivots[(int)Part.Works] = new(0, 3.6f, 0);
        s.Fire(0, 3.7f, 0, 2.7f, 5);
        // This is far stronger than the other lamps here. Bake sizes the halo by it: 3 + 62 * 0.05
        // = 6.1, against 3.45 for the coffer's 9.
        t.Light(0, 5.4f, -0.6f, "#FF9C50", 62);
        t.Pivots[(int)Part.Chest] = new(0, 3.2f, 0);
    }

    /// <summary>It is turned a little, because from the side it would be only a line.</summary>
    [Thing("portcullis")]
    public static void Portcullis(Thing t)
    {
        t.Pivots[(int)Part.Works] = new(0, 0, 0);
        var s = t.On(Part.Base);
        foreach (var end in (int[])[-1, 1])
            using (s.Turn(0, 56, 0))
                s.With("#8A7B75").Box(end * 5.4f, 8.4f, 0, 1, 16.8f, 1.6f, 0.2f, Sides.Bottom);
        s = t.On(Part.Works);
        using var _ = s.Turn(0, 56, 0);
        s.Ink = ((Ink)"#98A2B6").Shiny(0.5f);
        for (var i = 0; i < 6; i++)
        {
            // Subtracting 2.5 centres the six bars: x runs from -4.3 to 4.3 in steps of 1.72. The
            // crossbars are 9.8 wide and so end at 4.9, exactly at the inner faces of the posts
            // (5.4 - 0.5).
            var x = (i - 2.5f) * 1.72f;
            s.Tube([new(x, 16.4f, 0), new(x, 1.2f, 0), new(x, 0.1f, 0)], [0.34f, 0.34f, 0.02f], 6, false);
        }
        for (var i = 0; i < 6; i++) s.Box(0, 2.6f + i * 2.6f, 0, 9.8f, 0.5f, 0.5f, 0.1f);
        s.With(Brass).Box(0, 7.8f, -0.4f, 2, 2, 0.4f, 0.14f);
        s.With(Heart).Ball(0, 7.8f, -0.6f, 0.5f, 9, 6);
        t.Pivots[(int)Part.Chest] = new(0, 7, -1);
    }
}
