/*
 * Builds doors, hatches and some smaller objects for rooms, each public method filling the Thing
 * it is given. The three hatches share Leaves, which draws both doors, the lock, the pivots and
 * the light, and two of them then add their own details on Base. Double doors put their left leaf
 * on Works and their right leaf on Swings, each with a pivot at its outer edge, so the two can
 * open apart. What must stay still while they move is drawn on Base.
 */
using Content.World.Figures;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>Doors and barriers, and objects that abilities put into rooms.</summary>
static class Ways
{
    [Thing("plank-hatch")]
    public static void PlankHatch(Thing t)
    {
        Leaves(t, "#A87440", DarkIron.Times(1.3f));
    }

    [Thing("iron-hatch")]
    public static void IronHatch(Thing t)
    {
        Leaves(t, ((Ink)"#A3AFC8").Shiny(0.45f), ((Ink)"#7C88A2").Shiny(0.5f));
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1])
        {
            for (var i = 0; i < 4; i++) s.With("#E3ECF8").Ball(side * (1.6f + i * 2.3f), 1.75f, -5, 0.26f, 7, 4);
            s.Chain(new(side * 8.4f, 1.6f, 0), new(side * 8.9f, 17.6f, 2.5f), 14, 0.52f);
        }
    }

    [Thing("powder-hatch")]
    public static void PowderHatch(Thing t)
    {
        Leaves(t, "#A04A3C", DarkIron.Times(1.3f));
        var s = t.On(Part.Base);
        // The barrels are on Base, so they do not swing with the doors beneath them.
        foreach (var side in (int[])[-1, 1])
        {
            s.Barrel(side * 3, 1, 1.15f, 1.5f);
            using (s.Move(side * 3, 3.6f, -0.85f))
            {
                s.With(((Ink)"#FFB03A").Glowing(0.6f))
                    .Board([new(0, 1), new(0.55f, 0.1f), new(0.4f, -0.6f), new(-0.4f, -0.6f), new(-0.55f, 0.1f)], 0.2f, 0.06f);
            }
        }
        // The fuse leaves the right barrel only. Its end, the spark and the light lie close
        // together near x 5.3 and y 7.5, and have to be moved as one.
        s.With(Cream).Tube([new(3, 5.3f, 1), new(3.4f, 6.4f, 0.8f), new(4.6f, 6.6f, 0.4f), new(5.2f, 7.4f, 0.2f)], [0.14f], 5);
        s.With(FlameHeart).Ball(5.3f, 7.6f, 0.2f, 0.4f, 8, 5);
        t.Light(5.3f, 7.6f, -0.3f, "#FFD27A", 20);
    }

    /// <summary>Two heavy doors that close the shaft, with a lock.</summary>
    static void Leaves(Thing t, Ink plank, Ink iron)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // The two leaves must be different parts to open in opposite directions. The pivots
            // below rely on this choice: Works is left, Swings is right.
            var s = t.On(side < 0 ? Part.Works : Part.Swings);
            // Vary holds until it is changed, so each pass sets it again for the planks and then
            // lowers it for the iron.
            s.Vary = 0.15f;
            // Planks 1.8 wide at steps of 1.85 leave a thin gap of 0.05 between them. The last one
            // is centred at 1 + 4 * 1.85 = 8.4 and ends at 9.3.
            for (var i = 0; i < 5; i++) s.With(plank).Box(side * (1 + i * 1.85f), 0.75f, 0, 1.8f, 1.5f, 10, 0.16f, Sides.Bottom);
            s.Vary = 0.06f;
            foreach (var x in (float[])[1.9f, 7.4f])
            {
                // The bands are a little longer and higher than the planks, 10.4 against 10 and
                // 1.75 against 1.5, so they stand out and do not flicker within the wood.
                s.With(iron).Box(side * x, 0.78f, -0.1f, 0.8f, 1.75f, 10.4f, 0.12f, Sides.Bottom);
                s.With(Brass).Ball(side * x, 0.8f, -5.4f, 0.28f, 7, 4);
            }
        }
        // The lock covers the gap between the leaves and belongs to neither of them.
        var lockPart = t.On(Part.Base);
        lockPart.With(Brass).Box(0, 1.2f, -4.4f, 2.9f, 2.6f, 1.7f, 0.35f);
        lockPart.With(Defender.Glowing(1.6f)).Ball(0, 1.3f, -5.3f, 0.62f, 11, 7);
        // Each hinge is at 9.4, just past the outer plank's edge at 9.3. A change in the number or
        // width of the planks has to move both hinges.
        t.Pivots[(int)Part.Works] = new(-9.4f, 0.4f, 0);
        t.Pivots[(int)Part.Swings] = new(9.4f, 0.4f, 0);
        t.Pivots[(int)Part.Chest] = new(0, 2, -3);
        t.Light(0, 1.4f, -6, Defender, 10);
    }

    [Thing("rope-ladder")]
    public static void RopeLadder(Thing t)
    {
        var s = t.On(Part.Works);
        // The whole ladder is one part hung near its top, so it sways from above with its foot
        // moving furthest.
        t.Pivots[(int)Part.Works] = new(0, 18, 0);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Rope.Times(1.2f))
                .Tube([new(side * 1.7f, 18.4f, 0.6f), new(side * 1.75f, 9, 0), new(side * 1.6f, 0.2f, 0.4f)], [0.2f], 6);
        }
        // Nine rungs, 2 apart, reach from y 1.2 to 17.2, just below the rope's upper end. Their
        // shade repeats every three rungs: 0.9, 1, 1.1.
        for (var i = 0; i < 9; i++)
        {
            s.With(((Ink)"#C8935A").Times(0.9f + i % 3 * 0.1f))
                .Tube(new(-2.1f, 1.2f + i * 2, 0.2f), new(2.1f, 1.25f + i * 2, 0.2f), 0.28f, null, 7);
        }
        t.Pivots[(int)Part.Chest] = new(0, 6, 0);
    }

    [Thing("scent-peg")]
    public static void ScentPeg(Thing t)
    {
        var s = t.On(Part.Base);
        s.With(Timber).Tube(new(0, 0, 0), new(0.2f, 3.4f, 0), 0.22f, 0.16f, 7);
        s.With("#D2445C").Tube(
            [new(0.2f, 3.3f, -0.1f), new(0.9f, 2.7f, -0.2f), new(1, 1.7f, -0.2f), new(1.5f, 1.3f, -0.3f), new(2, 1.35f, -0.3f)],
            [0.3f, 0.42f, 0.4f, 0.42f, 0.3f],
            8);
        // The stripe follows the cloth's middle line at this height, and its radius of 0.46 is
        // just over the cloth's 0.42, so it wraps around it.
        s.With(Cream).Tube(new(0.95f, 2.2f, -0.2f), new(0.97f, 1.95f, -0.2f), 0.46f, null, 8);
        t.Pivots[(int)Part.Chest] = new(0, 2, 0);
    }

    [Thing("lamp-door")]
    public static void LampDoor(Thing t)
    {
        var s = t.On(Part.Base);
        // The inner arch is 1.4 narrower and 0.8 lower, which leaves a brass border of 0.7 at the
        // sides and 0.8 at the top.
        var (outer, inner) = (Openings.Arch(5.6f, 8.4f, 10, 0.2f), Openings.Arch(4.2f, 7.6f, 10, 0.2f));
        s.With(Brass).Board(outer, 0.7f, 0.16f, false);
        s = t.On(Part.Works);
        // The frame is a solid board, so the glowing pane has to lie in front of it to be seen. It
        // is a part of its own and can move or change without the frame.
        using (s.Move(0, 0, -0.42f)) s.With(((Ink)"#FFD98A").Glowing(1.7f)).Board(inner, 0.1f, 0.02f, false);
        // Goes back to Base, or the lantern would belong to the pane.
        s = t.On(Part.Base);
        s.Lantern(0, 8.2f, -0.6f, 1, 0);
        t.Light(0, 4, -1.6f, "#FFC878", 90);
        t.Pivots[(int)Part.Chest] = new(0, 4, -1);
    }

    [Thing("grave-iron-blade")]
    public static void GraveIronBlade(Thing t)
    {
        var s = t.On(Part.Base);
        s.With("#7C7480").Egg(new(0, 0.2f, 0), new(1.8f, 0.8f, 1.4f), 0.3f, 12, 6, 0.7f);
        s = t.On(Part.Works);
        // Without a block of its own, this turn lasts until the method returns, so blade, guard,
        // grip and pommel lean together.
        using var _ = s.Turn(0, -16, 6);
        // The blade's point is at y 0.4, inside the mound, which rises to 1, so the sword looks
        // stuck into it.
        s.With(((Ink)"#8FD8E8").Shiny(0.8f).Glowing(0.5f))
            .Board([new(0, 0.4f), new(0.55f, 1.2f), new(0.5f, 5.4f), new(-0.5f, 5.4f), new(-0.55f, 1.2f)], 0.3f, 0.13f);
        s.With(Brass).Box(0, 5.6f, 0, 2.8f, 0.45f, 0.5f, 0.14f);
        s.With(Leather).Tube(new(0, 5.7f, 0), new(0, 7, 0), 0.22f, null, 7);
        s.With(Gold).Ball(0, 7.2f, 0, 0.4f, 9, 6);
        t.Light(0, 3, -1, "#57D3F2", 26);
        t.Pivots[(int)Part.Chest] = new(0, 4, 0);
    }

    [Thing("watch-gate")]
    public static void WatchGate(Thing t)
    {
        Ink stone = "#9A8F96";
        var s = t.On(Part.Base);
        s.Vary = 0.1f;
        foreach (var side in (int[])[-1, 1])
        {
            // Courses are 1.9 apart and 1.86 high, which leaves a thin joint. Odd ones are 0.24
            // narrower, so the edges of the pillar look toothed.
            for (var i = 0; i < 6; i++)
                s.With(stone).Box(side * 4.1f, 0.95f + i * 1.9f, 0, 2.6f - i % 2 * 0.24f, 1.86f, 3.4f, 0.18f, Sides.Bottom | Sides.Back);
            s.Box(side * 4.1f, 12, 0, 3.2f, 1, 4, 0.2f);
            foreach (var x in (float[])[-1, 1]) s.Box(side * 4.1f + x, 13, 0, 0.9f, 1.2f, 3.4f, 0.16f);
            s.Banner(side * 4.1f, 10.4f, -1.75f, 1.8f, 5.4f, Defender, Gold);
        }
        using (s.Move(0, 0, -0.6f))
        {
            s.With(stone.Times(1.1f)).Board(
                [new(-2.8f, 11.4f), new(-2.8f, 8.6f), new(-1.6f, 9.6f), new(0, 10), new(1.6f, 9.6f), new(2.8f, 8.6f), new(2.8f, 11.4f)],
                2.4f, 0.2f);
        }
        s.Vary = 0.05f;
        var door = Openings.Arch(2.9f, 9.2f, 8);
        foreach (var side in (int[])[-1, 1])
        {
            s = t.On(side < 0 ? Part.Works : Part.Swings);
            // Each door reaches from x 0.07 to 2.77, leaving a slit in the middle. The pillars'
            // inner faces are at 4.1 - 1.3 = 2.8, where the hinges below are set.
            s.With(Timber).Box(side * 1.42f, 4.4f, 0.2f, 2.7f, 8.8f, 0.6f, 0.14f);
            foreach (var y in (float[])[2, 6.4f]) s.With(DarkIron).Box(side * 1.42f, y, -0.16f, 2.5f, 0.5f, 0.2f, 0.05f);
            s.With(Brass).Ball(side * 0.5f, 4.4f, -0.3f, 0.3f, 8, 5);
        }
        t.Pivots[(int)Part.Works] = new(-2.8f, 0, 0.2f);
        t.Pivots[(int)Part.Swings] = new(2.8f, 0, 0.2f);
        t.Pivots[(int)Part.Chest] = new(0, 5, -1);
        s = t.On(Part.Base);
        s.With(Defender.Glowing(1.5f)).Ball(0, 10.4f, -1.9f, 0.6f, 10, 7);
    }
}
