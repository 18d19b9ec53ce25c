/*
 * Builds the shapes of the fighting machines, each public method filling the one Thing it is
 * handed. A call to On picks the part that the next shapes belong to, so the order of On and draw
 * calls decides what turns, tilts or swings. Shapes and pivots share the thing's own coordinates,
 * with the floor at y 0 and the front towards negative z, so a pivot has to match the place where
 * its part is drawn. Four machines call Aim to turn and tilt, and three of those stand on Foot.
 * The others do not aim, and where they have a moving part they set its pivot themselves.
 */
using System.Numerics;
using Content.World.Figures;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>Machines that fight on their own. Those that aim turn on their base and tilt on its fork.</summary>
static class Turrets
{
    /// <summary>
    /// Heart is a glowing version of the Defender ink and appears once on each machine, through
    /// Foot or drawn directly, so a change here shows on all of them.
    /// </summary>
    static readonly Ink Block = "#8A7B75", Heart = Defender.Glowing(1.5f);

    /// <summary>
    /// Sets up a machine that can follow a target. The height is that of the tilting axis, and the
    /// caller has to draw its Tilt shapes around the same height, or they will swing about a point
    /// outside themselves. The muzzle is given in the thing's coordinates for the resting pose, not
    /// relative to the axis.
    /// </summary>
    static void Aim(Thing t, float height, Vector3 muzzle)
    {
        t.Aims = true;
        t.Pivots[(int)Part.Turn] = new(0, 0, 0);
        // Works gets the same pivot as Tilt, so a caller that draws on Works, like the bolt
        // thrower with its string, needs no pivot of its own.
        t.Pivots[(int)Part.Tilt] = t.Pivots[(int)Part.Works] = new(0, height, 0);
        t.Pivots[(int)Part.Muzzle] = muzzle;
        t.Pivots[(int)Part.Chest] = new(0, height, 0);
        // Hangs Works on the tilting part, so that it follows the aim and does not stay behind
        // with the base.
        t.WorksOn = Part.Tilt;
    }

    /// <summary>
    /// Draws the round stand: a fixed block on Base, then a post and collar on Turn that rotate
    /// above it. The pieces are stacked with a little overlap: the block ends at y 0.9, the post
    /// runs from there to 2.4, and the collar from 2.3 to 2.75. Callers need a tilting axis above
    /// that.
    /// </summary>
    static void Foot(Thing t, float radius = 3.4f)
    {
        var s = t.On(Part.Base);
        s.With(Block).Drum(0, 0, 0, radius, radius * 0.93f, 0.9f, 0.18f, 16, true);
        // The ball's place follows the radius, so it stays half sunk in the front rim for a
        // narrower foot too.
        s.With(Heart).Ball(0, 0.55f, -radius * 0.96f, 0.4f, 9, 6);
        s = t.On(Part.Turn);
        s.With(Timber.Times(0.8f)).Drum(0, 0.9f, 0, radius * 0.5f, radius * 0.4f, 1.5f, 0.15f, 12, true);
        s.With(Brass).Drum(0, 2.3f, 0, radius * 0.48f, radius * 0.48f, 0.45f, 0.1f, 14);
    }

    [Thing("bolt-thrower")]
    public static void BoltThrower(Thing t)
    {
        Aim(t, 3.9f, new(0, 4.6f, -4.4f));
        Foot(t);
        var s = t.On(Part.Tilt);
        // Lifts the origin to the tilting axis given to Aim, so the numbers inside are measured
        // from the axis. Change both heights together.
        using (s.Move(0, 3.9f))
        {
            s.With(Timber).Box(0, 0, 0.6f, 1.5f, 1, 9.6f, 0.2f);
            foreach (var z in (float[])[-3.8f, 4.9f]) s.With(Brass).Box(0, 0, z, 1.8f, 1.25f, 0.9f, 0.15f);
            s.With(Iron).Box(0, 0.56f, 0.4f, 0.5f, 0.15f, 8, 0.05f);
            foreach (var side in (int[])[-1, 1])
            {
                // One radius for each point makes the arm taper from 0.7 at the stock to 0.26 at
                // the tip. The lists have to stay equally long, while a list with a single radius,
                // as used for the spokes below, serves the whole tube.
                s.With("#C8803E").Tube(
                    [
                        new(side * 0.4f, 0.5f, -3.5f),
                        new(side * 2.4f, 0.9f, -4.2f),
                        new(side * 4.1f, 2.2f, -3.2f),
                        new(side * 4.8f, 4, -1.7f),
                    ],
                    [0.7f, 0.6f, 0.44f, 0.26f], 8);
                s.With(Teal).Tube(new(side * 3.7f, 1.9f, -3.5f), new(side * 4.2f, 2.5f, -3), 0.56f, 0.5f, 8);
                s.With(Brass).Drum(side * 1.15f, -0.3f, -3.5f, 0.6f, 0.6f, 1.6f, 0.12f, 10);
                // wheels to wind it up
                using (s.Move(side * 1.2f, 0.1f, 4.2f))
                using (s.Turn(0, 0, 90))
                {
                    // The profile ends on its first point, which closes it into a ring with an
                    // inner wall. The quarter turn about z lays the ring's axis along x, so the
                    // wheel stands upright beside the stock.
                    s.With(Timber.Times(1.1f))
                        .Lathe([new(1.2f, -0.15f), new(1.55f, -0.15f), new(1.55f, 0.15f), new(1.2f, 0.15f), new(1.2f, -0.15f)], 14, 40);
                    // Three bars through the centre, 60 degrees apart, look like six spokes. They
                    // reach 1.8 while the rim ends at 1.55, so the last 0.25 sticks out as
                    // handles.
                    for (var i = 0; i < 3; i++) using (s.Turn(0, i * 60, 0)) s.Tube([new(-1.8f, 0, 0), new(1.8f, 0, 0)], [0.11f], 5);
                }
            }
        }
        s = t.On(Part.Works);
        // The Move above has ended, so these points are in the thing's coordinates. The arm tip at
        // local y 4 lies at 3.9 + 4 = 7.9, and the string starts at 7.8 to meet it. Raising the
        // axis means raising the string and the bolt by hand.
        foreach (var side in (int[])[-1, 1]) s.With(Cream).Tube([new(side * 4.75f, 7.8f, -1.7f), new(0, 4.7f, 1.2f)], [0.09f], 4);
        s.Bolt(new(0, 4.7f, 1.4f), new(0, 4.7f, -4.6f), 0.24f);
    }

    [Thing("tar-spout")]
    public static void TarSpout(Thing t)
    {
        Aim(t, 4.4f, new(0, 5.4f, -4));
        Foot(t, 3.2f);
        var s = t.On(Part.Base);
        // The fire is drawn on Base, so it stays where it is while the pot above it turns.
        s.Fire(0, 0.9f, -1.6f, 1.7f, 3);
        t.Light(0, 1.8f, -2.4f, "#FF8A3E", 26);
        s = t.On(Part.Turn);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 3.1f, 0.9f, 0), new(side * 2.7f, 5.2f, 0), 0.36f, 0.3f, 7);
        s = t.On(Part.Tilt);
        using (s.Move(0, 4.4f))
        {
            // The profile gives radius and height, from the middle of the underside out to the rim
            // at 1.3 and back down inside to 0.6. This makes a hollow pot in one piece.
            s.With(((Ink)"#4A4C62").Shiny(0.5f)).Lathe(
                [
                    new(0, -2.3f), new(1.3f, -2.1f), new(2.35f, -1), new(2.45f, 0.2f), new(2.2f, 0.8f), new(2.5f, 1), new(2.5f, 1.3f),
                    new(2.1f, 1.3f), new(2, 0.7f), new(0, 0.6f),
                ],
                18, 50);
            // The surface lies at 0.9 to 1, above the pot's inner floor at 0.6 and below the rim
            // at 1.3, so it looks filled without spilling over.
            s.With(((Ink)"#3E2C4A").Shiny(0.8f)).Lathe([new(2.05f, 0.9f), new(0, 1)], 16, 80);
            foreach (var (x, z, r) in ((float, float, float)[])[(-0.7f, -0.5f, 0.5f), (0.8f, 0.2f, 0.62f), (-0.1f, 0.9f, 0.4f)])
                s.With(((Ink)"#6A4A7A").Shiny(0.8f)).Ball(x, 1.05f, z, r, 8, 5);
            s.With(((Ink)"#4A4C62").Shiny(0.5f))
                .Tube([new(0, 0.2f, -2), new(0, 0.8f, -3.2f), new(0, 1.3f, -4)], [0.75f, 0.6f, 0.5f], 10, false);
            // The axle lies exactly on the tilting axis, so it only rolls in place. At y 4.4 the
            // posts have leaned in to about x 2.77, and the ends at 2.9 stay buried in them at any
            // tilt.
            s.With(Brass).Tube(new(-2.9f, 0, 0), new(2.9f, 0, 0), 0.28f, null, 7);
        }
    }

    [Thing("sunlens")]
    public static void Sunlens(Thing t)
    {
        Aim(t, 7, new(0, 7, -1));
        Foot(t);
        var s = t.On(Part.Turn);
        s.With(Brass).Lathe([new(1.2f, 2.5f), new(0.5f, 3), new(0.5f, 3.4f)], 10, 60);
        // The arms end at y 7, the height given to Aim, where the pins of the lens ring meet them.
        // They keep the brass ink of the line above.
        foreach (var side in (int[])[-1, 1])
            s.Curve(new(0, 3.1f, 0), new(side * 4.4f, 3.2f, 0), new(side * 3.5f, 7, 0), 0.38f, 0.28f, 7, 7);
        s = t.On(Part.Tilt);
        using (s.Move(0, 7))
        using (s.Turn(-90, 0, 0))
        {
            s.With(Gold)
                .Lathe([new(2.7f, -0.35f), new(3.2f, -0.3f), new(3.3f, 0), new(3.2f, 0.3f), new(2.7f, 0.35f), new(2.7f, -0.35f)], 22, 50);
            // The rings share their edges, and each one slopes up towards the middle and then
            // drops by 0.06 to the next. At radius 2.1 the first ring ends at 0.62 - 0.42 = 0.20
            // and the second starts at 0.56 - 0.42 = 0.14. The glow grows inwards, so the centre
            // is brightest.
            foreach (var (outer, inner, glow) in ((float, float, float)[])
            [
                (2.72f, 2.1f, 0.75f),
                (2.1f, 1.4f, 1.05f),
                (1.4f, 0.7f, 1.5f),
                (0.7f, 0, 2.3f),
            ])
            {
                s.With(((Ink)"#FFB64E").Shiny(0.4f).Glowing(glow))
                    .Lathe([new(outer, 0.56f - outer * 0.2f), new(inner, 0.62f - inner * 0.2f)], 20, 80);
            }
            // This profile runs from the middle outwards, against the direction of the glass, so
            // that its face looks backwards and closes the lens from behind.
            s.With(Brass).Lathe([new(0, -0.3f), new(2.75f, -0.2f)], 20, 80);
            foreach (var side in (int[])[-1, 1]) s.Tube(new(side * 3.1f, 0, 0), new(side * 3.8f, 0, 0), 0.3f, null, 7);
        }
        t.Light(0, 7, -2, "#FFCB7E", 70);
    }

    [Thing("ember-mortar")]
    public static void EmberMortar(Thing t)
    {
        // The muzzle lies just past the lip of the tilted barrel. The lip is 5.7 along an axis
        // leaning 28 degrees forward, which puts its centre near y 8.2 and z -2.3. A change to the
        // lean or the length has to move the muzzle as well.
        Aim(t, 3.2f, new(0, 9, -2.4f));
        // This machine does not use Foot. Its carriage is the turning part, and Base holds nothing
        // but the heart.
        var s = t.On(Part.Base);
        s.With(Heart).Ball(0, 0.7f, -3.2f, 0.4f, 9, 6);
        s = t.On(Part.Turn);
        s.With(Timber).Box(0, 1.5f, 0.4f, 5.6f, 1, 6.4f, 0.2f);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Timber.Times(1.1f)).Box(side * 2.5f, 2.5f, 0.4f, 0.8f, 1.9f, 5, 0.2f);
            // The wheels have a radius of 1.25 and their centres at y 1.25, so they just touch the
            // floor.
            foreach (var z in (float[])[-1.8f, 2.4f])
                using (s.Move(side * 3.2f, 1.25f, z))
                using (s.Turn(0, 0, 90))
                {
                    s.With(Timber.Times(0.8f)).Drum(0, -0.35f, 0, 1.25f, 1.25f, 0.7f, 0.12f, 14);
                    // After the quarter turn local y points to negative x, hence the minus sign.
                    // For side 1 the hub lands at x 3.2 + 0.4 = 3.6, on the outer face, and for
                    // side -1 at -3.6.
                    s.With(Gold).Ball(0, -side * 0.4f, 0, 0.42f, 8, 5);
                }
        }
        s = t.On(Part.Tilt);
        using (s.Move(0, 3.2f, 0.4f))
        using (s.Turn(-28, 0, 0))
        {
            s.With(((Ink)"#5A6A8C").Shiny(0.5f)).Lathe(
                [
                    new(0, -1.9f), new(1.5f, -1.6f), new(2.05f, -0.6f), new(2.05f, 4.6f), new(2.4f, 5), new(2.4f, 5.7f), new(1.7f, 5.7f),
                    new(1.6f, 4.4f), new(0, 4.2f),
                ],
                18, 50);
            // The radius of 1.62 just reaches the inner wall at this height, so no dark gap shows
            // around the embers.
            s.With(Ember.Glowing(1.6f)).Lathe([new(1.62f, 4.6f), new(0, 4.7f)], 14, 80);
            // Both bands start and end at radius 2.02, slightly inside the barrel's 2.05, so that
            // their edges are sunk in and leave no slit.
            foreach (var y in (float[])[0.4f, 3.2f])
                s.With(Brass).Lathe([new(2.02f, y - 0.3f), new(2.2f, y - 0.24f), new(2.2f, y + 0.24f), new(2.02f, y + 0.3f)], 18, 60);
        }
    }

    [Thing("war-gong")]
    public static void WarGong(Thing t)
    {
        Ink lacquer = ((Ink)"#A23448").Shiny(0.2f);
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1])
        {
            // A box is placed by its centre, so a post 11.2 high has y 5.6 to stand on the floor.
            // The block below it keeps the same lacquer ink.
            s.With(lacquer).Box(side * 4.6f, 5.6f, 0, 1, 11.2f, 1, 0.2f, Sides.Bottom);
            s.Box(side * 4.6f, 0.5f, 0, 1.4f, 1, 4, 0.2f, Sides.Bottom);
            s.With(Gold).Ball(side * 4.6f, 11.6f, 0, 0.5f, 9, 6);
        }
        s.With(lacquer).Tube(
            [new(-6, 10.9f, 0), new(-4.4f, 10.2f, 0), new(0, 10, 0), new(4.4f, 10.2f, 0), new(6, 10.9f, 0)],
            [0.4f, 0.55f, 0.55f, 0.55f, 0.4f],
            8);
        // The gong swings from the middle of the beam, where its ropes begin, and not around its
        // own centre.
        t.Pivots[(int)Part.Works] = new(0, 10, 0);
        t.Pivots[(int)Part.Chest] = new(0, 5.4f, -1);
        s = t.On(Part.Works);
        // The ropes end at y 8, below the gong's upper edge of about 8.6 at that x, so they
        // overlap it and seem tied on.
        foreach (var side in (int[])[-1, 1]) s.With(Rope).Tube([new(side * 1.8f, 10, 0), new(side * 1.7f, 8, 0)], [0.11f], 5);
        using (s.Move(0, 5.4f))
        using (s.Turn(-90, 0, 0))
        {
            s.With(Gold).Lathe(
                [new(3.5f, -0.3f), new(3.65f, 0.1f), new(3.3f, 0.5f), new(2.2f, 0.3f), new(1.5f, 0.4f), new(1.2f, 0.8f), new(0, 0.95f)],
                24, 40);
            // The gong's face is about 0.36 to 0.39 high between these radii. The ring starts at
            // 0.42 to lie just in front of it.
            s.With(Heart).Lathe([new(2.5f, 0.42f), new(2.7f, 0.48f), new(2.5f, 0.54f)], 22, 60);
        }
        t.Light(0, 5.4f, -2, "#FFCB7E", 18);
    }

    [Thing("ossuary-urn")]
    public static void OssuaryUrn(Thing t)
    {
        Ink glaze = ((Ink)"#6E5AA8").Shiny(0.5f);
        var s = t.On(Part.Base);
        s.With(glaze).Lathe([new(1.8f, 0), new(2.2f, 0.2f), new(3.5f, 2), new(3.8f, 3.6f), new(3.1f, 5.2f), new(2.3f, 5.9f)], 20, 60);
        s.With(Gold).Lathe([new(2.2f, 5.7f), new(2.9f, 5.8f), new(3, 6.4f), new(2.6f, 6.5f), new(2.3f, 6.1f)], 20, 50);
        s.Lathe([new(3.7f, 3), new(3.92f, 3.1f), new(3.92f, 3.5f), new(3.7f, 3.6f)], 20, 60);
        // The 45 degree turn makes a diamond of the square, set at z -3.9 because the urn's belly
        // is up to 3.8 wide there.
        using (s.Move(0, 3.3f, -3.9f)) using (s.Turn(0, 0, 45)) s.With(Heart).Box(0, 0, 0, 1.1f, 1.1f, 0.5f, 0.2f);
        // bones and luggage
        foreach (var (x, z, turn) in ((float, float, float)[])[(-4, -1.6f, 20), (4.1f, -1.2f, -24)])
            using (s.Stand(x, 0, z, turn))
            {
                s.With(Ivory).Egg(new(0, 1.05f, 0), new(0.85f, 0.8f, 0.8f), 0.5f, 12, 7);
                s.Box(0, 0.4f, -0.35f, 0.8f, 0.6f, 0.6f, 0.14f);
                foreach (var side in (int[])[-1, 1])
                    s.With("#2A2030").Egg(new(side * 0.32f, 0.98f, -0.72f), new(0.22f, 0.26f, 0.12f), 0, 8, 5);
            }
        t.Pivots[(int)Part.Works] = new(0, 6, 0);
        s = t.On(Part.Works);
        // The body reaches from y 5 to 8 while the urn's mouth is near 6, so its lower part stays
        // hidden and it seems to peer out. The pivot at the mouth lets it move without leaving the
        // urn.
        s.With("#2A2234").Egg(new(0, 6.5f, 0), new(2.1f, 1.5f, 1.9f), 0.4f, 14, 7);
        foreach (var side in (int[])[-1, 1])
        {
            s.With("#2A2234").Ball(side * 1.3f, 7.3f, 0, 0.8f, 9, 6);
            s.With("#FFF0B0").Egg(new(side * 0.55f, 7, -1.62f), new(0.32f, 0.38f, 0.16f), 0, 9, 6);
            // The pupil's centre is on the front of the eye, at -1.62 - 0.16 = -1.78, so half of
            // it shows. Further back it would vanish inside.
            s.With("#18121C").Egg(new(side * 0.5f, 6.98f, -1.78f), new(0.13f, 0.2f, 0.06f), 0, 7, 4);
        }
        t.Pivots[(int)Part.Chest] = new(0, 4, -1);
        t.Light(0, 6.6f, -2.6f, "#9B5DE5", 16);
    }

    [Thing("trapdoor-wheel")]
    public static void TrapdoorWheel(Thing t)
    {
        var s = t.On(Part.Base);
        // The legs are centred on x -1.5, like the wheel: their feet are at -3.7 and 0.7 and they
        // meet at the hub.
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 2.2f - 1.5f, 0, 1), new(-1.5f, 5, 0.8f), 0.4f, 0.34f, 7);
        s.With(Timber.Times(0.8f)).Box(-1.5f, 0.25f, 1, 6.4f, 0.5f, 2.4f, 0.1f, Sides.Bottom);
        s.With(Timber).Box(4.2f, 3.6f, 1.2f, 0.6f, 7.2f, 0.6f, 0.1f, Sides.Bottom);
        s.With(Brass).Ball(4.2f, 7.4f, 1.2f, 0.6f, 9, 6);
        // The chain starts at the top of the wheel, runs to the post and drops to the flap. It
        // belongs to Base, so it does not turn with the wheel.
        s.Chain(new(-1.5f, 8, 0), new(4.2f, 7.4f, 0.8f), 11, 0.24f);
        s.Chain(new(4.2f, 7.2f, 0.8f), new(4.2f, 1.4f, -0.4f), 11, 0.24f);
        using (s.Move(4.2f, 0.6f, -0.6f)) using (s.Turn(-18, 0, 0)) s.With(Timber.Times(1.15f)).Box(0, 0, 0, 3.4f, 0.5f, 3.2f, 0.1f);
        t.Pivots[(int)Part.Works] = new(-1.5f, 5, 0);
        s = t.On(Part.Works);
        using (s.Move(-1.5f, 5))
        using (s.Turn(-90, 0, 0))
        {
            s.With("#7A4A2C").Lathe([new(2.7f, -0.4f), new(3.2f, -0.4f), new(3.2f, 0.4f), new(2.7f, 0.4f), new(2.7f, -0.4f)], 20, 40);
            // Four bars at steps of 45 degrees make eight spokes, which pass the rim at 3.2 and
            // end in knobs.
            for (var i = 0; i < 4; i++)
                using (s.Turn(0, i * 45, 0))
                {
                    s.With(Timber).Tube([new(-4.1f, 0, 0), new(4.1f, 0, 0)], [0.24f], 6);
                    foreach (var end in (int[])[-1, 1]) s.Ball(end * 4.2f, 0, 0, 0.42f, 8, 5);
                }
            s.With(Gold).Drum(0, -0.6f, 0, 0.9f, 0.9f, 1.3f, 0.2f, 12);
            s.With(Heart).Ball(0, 0.75f, 0, 0.45f, 9, 6);
        }
        t.Pivots[(int)Part.Chest] = new(-1, 4.6f, -1);
    }

    [Thing("stair-bell")]
    public static void StairBell(Thing t)
    {
        var s = t.On(Part.Base);
        s.With(Timber).Box(3.4f, 4.8f, 0.6f, 0.9f, 9.6f, 0.9f, 0.14f, Sides.Bottom);
        s.Box(0.4f, 9.4f, 0.6f, 7.4f, 0.9f, 0.9f, 0.14f);
        s.Tube(new(3.2f, 6.4f, 0.6f), new(0.8f, 9.2f, 0.6f), 0.3f, null, 6);
        s.With(Timber.Times(0.8f)).Box(3.4f, 0.3f, 0.6f, 2.4f, 0.6f, 3.4f, 0.12f, Sides.Bottom);
        // The bell and its clapper hang from one point under the beam but are separate parts, so
        // each can swing at its own pace.
        t.Pivots[(int)Part.Works] = t.Pivots[(int)Part.Swings] = new(-0.6f, 9, 0.6f);
        s = t.On(Part.Works);
        using (s.Move(-0.6f, 2.6f, 0.6f))
        {
            s.With(Gold.Times(0.9f)).Lathe(
                [
                    new(2.4f, 0), new(3.15f, 0), new(3, 0.5f), new(2.3f, 1.7f), new(1.95f, 3.6f), new(1.3f, 4.9f), new(0.4f, 5.4f),
                    new(0.4f, 6.2f), new(0, 6.3f),
                ],
                20, 45);
        }
        // This band hugs the bell's wall at 3.7 - 2.6 = 1.1 above the lip. If the bell moves or
        // changes shape, the band has to follow, or it sinks into the metal.
        using (s.Move(-0.6f, 3.7f, 0.6f)) s.With(Heart).Lathe([new(2.5f, 0), new(2.64f, 0.06f), new(2.38f, 0.34f)], 20, 60);
        s = t.On(Part.Swings);
        s.With(DarkIron).Tube([new(-0.6f, 6, 0.6f), new(-0.6f, 2.6f, 0.6f)], [0.14f], 5);
        // The ball's centre is at 2.3 and the bell's lip at 2.6, so the clapper stays visible
        // below the edge.
        s.Ball(-0.6f, 2.3f, 0.6f, 0.62f, 9, 6);
        t.Pivots[(int)Part.Chest] = new(-0.6f, 5, -1);
    }

    [Thing("dicers-wheel")]
    public static void DicersWheel(Thing t)
    {
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 3, 0, 1), new(side * 0.4f, 6.2f, 1), 0.5f, 0.4f, 7);
        // The pointer is on Base, in front of the wheel, and stays still while the fields pass
        // under its tip.
        using (s.Move(0, 11.1f, -0.9f)) s.With("#E0506A").Board([new(-0.9f, 0.9f), new(0.9f, 0.9f), new(0, -0.8f)], 0.5f, 0.12f);
        foreach (var (x, z, ink, turn) in ((float, float, Ink, float)[])[(-4.6f, -1.4f, "#3F77CC", 24), (4.7f, -1, "#CF3F4E", -18)])
            using (s.Stand(x, 0, z, turn))
            {
                s.With(ink).Box(0, 1.1f, 0, 2.2f, 2.2f, 2.2f, 0.35f);
                foreach (var (u, v) in ((float, float)[])[(-0.5f, 0.5f), (0, 0), (0.5f, -0.5f)])
                    s.With("#FFFFFF").Egg(new(u, 1.1f + v, -1.1f), new(0.22f, 0.22f, 0.06f), 0, 8, 4);
            }
        t.Pivots[(int)Part.Works] = new(0, 6.2f, 0);
        s = t.On(Part.Works);
        Ink[] fields = ["#D2445C", Cream, "#8A54C8", Cream, "#3F77CC", Cream, "#E8953C", Cream];
        using (s.Move(0, 6.2f))
        using (s.Turn(-90, 0, 0))
        {
            // Eight wedges of 45 degrees fill the circle. The number of colours, the loop and both
            // angles depend on each other and have to change together.
            for (var i = 0; i < 8; i++) s.With(fields[i]).Lathe([new(4, 0.2f), new(2, 0.24f), new(0.01f, 0.28f)], 5, 80, 0, i * 45, 45);
            s.With(Timber).Lathe([new(0, -0.3f), new(4.2f, -0.3f)], 20, 40);
            s.With(Brass).Lathe([new(3.9f, -0.35f), new(4.5f, -0.3f), new(4.5f, 0.4f), new(3.9f, 0.42f), new(3.85f, 0.2f)], 24, 50);
            for (var i = 0; i < 16; i++)
            {
                // The circle lies in local x and z because the turn above points local y to the
                // front. Sixteen studs give two to each field.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
                s.With(Gold).Ball(cos * 4.2f, 0.5f, sin * 4.2f, 0.2f, 6, 4);
            }
            s.With(Gold).Lathe([new(1, 0.2f), new(0.9f, 0.6f), new(0, 0.8f)], 14, 60);
            s.With(Heart).Ball(0, 0.75f, 0, 0.4f, 9, 6);
        }
        t.Pivots[(int)Part.Chest] = new(0, 6.2f, -1);
    }

    [Thing("imp-kiln")]
    public static void ImpKiln(Thing t)
    {
        Ink brick = "#B0583C";
        var s = t.On(Part.Base);
        // Vary holds for what is drawn from here until it is set back to 0 near the end, before
        // the heart.
        s.Vary = 0.12f;
        s.With(brick).Lathe([new(4.6f, 0), new(4.6f, 3.4f), new(4, 5.6f), new(2.6f, 7.2f), new(1.4f, 7.8f), new(0, 7.9f)], 18, 80, 0.01f);
        // Lays bricks on the front half only, from 180 to 360 degrees in steps of 22.5, with odd
        // rows shifted by 11 to break the joints.
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 9; i++)
            {
                var angle = (180 + i * 22.5f + row % 2 * 11) * MathF.PI / 180;
                // Leaves room for the mouth, roughly from 245 to 295 degrees. Row 0 loses its
                // bricks at 247.5, 270 and 292.5. The top row is kept whole.
                if (MathF.Abs(MathF.Cos(angle)) < 0.42f && row < 3) continue;
                // The wall is 4.6 wide up to y 3.4 and then narrows. The top row sits at y 4.75,
                // where it is about 4.2.
                var r = row < 3 ? 4.62f : 4.2f;
                using (s.Move(MathF.Cos(angle) * r, 0.7f + row * 1.35f, MathF.Sin(angle) * r))
                using (s.Turn(0, -90 - angle * 180 / MathF.PI, 0))
                    s.With(brick.Times(s.Roll(0.75f, 1.3f))).Box(0, 0, 0, 1.6f, 1.1f, 0.4f, 0.1f, Sides.Back);
            }
        s.With(brick.Times(0.9f)).Box(1.8f, 8.8f, 1, 2.2f, 4.6f, 2.2f, 0.2f);
        s.With(brick.Times(1.2f)).Box(1.8f, 11.2f, 1, 2.9f, 0.8f, 2.9f, 0.2f);
        // the mouth of the oven, with an imp inside
        using (s.Move(0, 0.6f, -4.5f))
        {
            // The mouth is no hole but layers: the arch, a smaller glowing one moved 0.3 forward,
            // then the imp in front of both.
            var (outer, inner) = (Openings.Arch(4.8f, 4.4f), Openings.Arch(3.4f, 3.6f));
            s.With("#D8B48A").Board(outer, 0.7f, 0.14f, false);
            using (s.Move(0, 0, -0.3f)) s.With(((Ink)"#FF7A2E").Glowing(1.6f)).Board(inner, 0.2f, 0.02f, false);
            s.With("#2A1420").Egg(new(0, 1.3f, -0.5f), new(1.05f, 1.1f, 0.3f), 1.2f, 14, 8);
            foreach (var side in (int[])[-1, 1])
            {
                s.Tube([new(side * 0.6f, 2, -0.5f), new(side * 0.95f, 2.9f, -0.5f)], [0.34f, 0.02f], 5, false);
                s.With(((Ink)"#FFE27A").Glowing(2)).Egg(new(side * 0.42f, 1.5f, -0.8f), new(0.24f, 0.3f, 0.1f), 0, 8, 5);
                // Puts the dark ink back, because the tube at the start of the next pass is drawn
                // with the ink that was set last.
                s.With("#2A1420");
            }
            s.With("#D8B48A").Box(0, -0.3f, -0.3f, 5.2f, 0.6f, 1.4f, 0.14f);
        }
        s.Vary = 0;
        t.Light(0, 2.8f, -6, "#FF8A3E", 60);
        using (s.Move(-2.9f, 5.6f, -2.9f)) s.With(Heart).Ball(0, 0, 0, 0.5f, 9, 6);
        t.Pivots[(int)Part.Chest] = new(0, 4, -2);
        // The kiln does not aim, so its muzzle is a fixed place in front of the mouth.
        t.Pivots[(int)Part.Muzzle] = new(0, 3, -5);
    }
}
