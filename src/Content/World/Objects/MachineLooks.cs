/*
 * Adds ornaments to machines, each method for the machine name and the number in its Look
 * attribute. A method draws more solids on the Thing's Shape, and sometimes adds lamps, but leaves
 * pivots and Aims alone. The part it picks decides what the ornament follows: Base stands still,
 * Turn and Tilt follow the aim, Works and Swings follow the animations. Points count from the foot
 * of the Thing on whichever part, not from the pivot. Mirrored pairs come from a loop over side,
 * -1 for left and 1 for right, which is multiplied into x.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>What proud owners add to machines that served them well. Each piece changes the outline.</summary>
static class MachineLooks
{
    [Look<Thing>("bolt-thrower", 2)]
    public static void BoltThrowersColours(Thing t)
    {
        var s = t.On(Part.Tilt);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Timber).Tube([new(side * 4.8f, 7.7f, -1.7f), new(side * 5.1f, 12, -1.6f)], [0.16f], 5);
            // The length carries the sign of side, so both flags fly outwards. They hang from
            // 11.9, just under the pole's end at 12.
            Flag(s, new(side * 5.1f, 11.9f, -1.6f), side * 2.8f, 2, Defender);
        }
    }

    [Look<Thing>("bolt-thrower", 3)]
    public static void BoltThrowersSecondBow(Thing t)
    {
        var s = t.On(Part.Tilt);
        s.With(Timber).Box(0, 6.6f, -2.6f, 1.1f, 4, 1.1f, 0.15f);
        // Both arms start at the same point above the post, so they join into one bow. Each has
        // four points and four radii, one for each point, thinning from 0.55 to 0.1.
        foreach (var side in (int[])[-1, 1])
            s.With(Gold).Tube(
                [new(0, 8.4f, -3), new(side * 2, 8.7f, -3.4f), new(side * 3.3f, 10, -2.6f), new(side * 3.5f, 11.6f, -1.4f)],
                [0.55f, 0.48f, 0.34f, 0.1f],
                7);
        s.Bolt(new(0, 9.1f, 1), new(0, 9.1f, -4.4f), 0.22f);
    }

    /// <summary>
    /// The hood is on Turn and not on Tilt, so it follows the spout sideways but stays upright. Its
    /// outline ends at radius 0, which closes the top, and the posts end at 9 inside the brim of
    /// 3.4.
    /// </summary>
    [Look<Thing>("tar-spout", 2)]
    public static void TarSpoutsHood(Thing t)
    {
        // the neighbours had complained
        var s = t.On(Part.Turn);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube([new(side * 2.75f, 5, 0), new(side * 2.6f, 9, 0)], [0.3f], 5);
        s.With(Copper).Lathe(
            [new(3.3f, 8.7f), new(3.4f, 9), new(1.1f, 11), new(0.9f, 13), new(1.3f, 13.1f), new(1.3f, 13.5f), new(0, 13.5f)], 12, 50);
    }

    [Look<Thing>("tar-spout", 3)]
    public static void TarSpoutsPails(Thing t)
    {
        var s = t.On(Part.Turn);
        s.With(Timber).Tube([new(-5.4f, 8.1f, 0.2f), new(5.4f, 8.1f, 0.2f)], [0.3f], 6);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Rope).Tube([new(side * 4.9f, 8, 0.2f), new(side * 4.9f, 6.4f, 0.2f)], [0.12f], 4, false);
            // The outline runs up to the rim at 1.8 and back to the middle at 1.6, so the pail
            // looks filled to just below its edge.
            using (s.Move(side * 4.9f, 4.5f, 0.2f))
                s.With(Brass).Lathe([new(0, 0), new(0.85f, 0.1f), new(1.2f, 1.8f), new(1, 1.8f), new(0, 1.6f)], 9, 50);
        }
    }

    [Look<Thing>("sunlens", 2)]
    public static void SunlensRays(Thing t)
    {
        var s = t.On(Part.Tilt);
        using var _ = s.Move(0, 7);
        // Seven rays fan out from -75 to 75 degrees round the point at height 7. Even steps are
        // gold and reach 5.6, odd ones are orange and reach 4.8. In C# -3 % 2 is -1, so the test
        // must compare with 0 and not with 1 to work on the left side.
        for (var i = -3; i <= 3; i++)
            using (s.Turn(0, 0, i * 25))
                s.With(i % 2 == 0 ? Gold : ((Ink)"#E8823A").Shiny(0.5f)).Board(
                    [new(-0.62f, 3.1f), new(0.62f, 3.1f), new(0, i % 2 == 0 ? 5.6f : 4.8f)], 0.35f, 0.08f);
    }

    [Look<Thing>("sunlens", 3)]
    public static void SunlensChildren(Thing t)
    {
        var s = t.On(Part.Turn);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(Brass).Tube([new(side * 2, 3, 0), new(side * 5.6f, 3.2f, 0), new(side * 6, 4.6f, 0)], [0.28f], 6);
            // The ring's lowest point is 6.1 - 1.65 = 4.45, a little below the arm's end at 4.6,
            // so the two join. The quarter turn makes the small lens face along z.
            using (s.Move(side * 6, 6.1f))
            using (s.Turn(-90, 0, 0))
            {
                s.With(Gold).Lathe([new(1.25f, -0.3f), new(1.65f, 0), new(1.25f, 0.3f)], 12, 50);
                s.With(((Ink)"#FFB64E").Glowing(1.6f)).Lathe([new(1.3f, 0.1f), new(0, 0.3f)], 12, 80);
            }
        }
    }

    [Look<Thing>("ember-mortar", 2)]
    public static void EmberMortarsTeeth(Thing t)
    {
        var s = t.On(Part.Tilt);
        // The move comes first, so the tilt of 28 degrees turns about the moved point. After both,
        // y runs along the leaning axis. EmberMortarsPups uses the same two lines, and they must
        // stay equal for both looks to sit on one axis.
        using var _ = s.Move(0, 3.2f, 0.4f);
        // With using var, the underscore is a real variable and no discard, so a second one in the
        // same scope needs another name.
        using var __ = s.Turn(-28, 0, 0);
        for (var i = 0; i < 7; i++)
        {
            // Seven teeth stand evenly round the axis, about 51 degrees apart. Each bends out from
            // radius 2.2 to 3.1 and back to 2.9 at its tip.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            s.With(Ivory).Tube(
                [new(sin * 2.2f, 5.3f, cos * 2.2f), new(sin * 3.1f, 6.3f, cos * 3.1f), new(sin * 2.9f, 7.9f, cos * 2.9f)],
                [0.5f, 0.42f, 0.02f],
                5);
        }
    }

    [Look<Thing>("ember-mortar", 3)]
    public static void EmberMortarsPups(Thing t)
    {
        var s = t.On(Part.Tilt);
        using var _ = s.Move(0, 3.2f, 0.4f);
        using var __ = s.Turn(-28, 0, 0);
        foreach (var side in (int[])[-1, 1])
            using (s.Move(side * 3.5f, 0.6f))
            using (s.Turn(0, 0, -side * 14))
            {
                s.With(((Ink)"#B8863A").Shiny(0.6f)).Lathe(
                    [new(0, -0.6f), new(1, -0.3f), new(1.05f, 3), new(1.4f, 3.3f), new(1.4f, 3.8f), new(0.95f, 3.8f)], 10, 50);
                // The glowing disc lies below the lip at 3.8. Its radius of 1 is wider than the
                // opening of 0.95, which hides its edge.
                s.With(Ember.Glowing(1.6f)).Lathe([new(1, 3.5f), new(0, 3.6f)], 8, 80);
            }
    }

    /// <summary>
    /// A single outline, 3 deep, makes the roof. The outer corners at 12.9 are higher than the
    /// eaves at 11.2, so the ends curl up. It is on Base and stays still when other parts move.
    /// </summary>
    [Look<Thing>("war-gong", 2)]
    public static void WarGongsRoof(Thing t) =>
        t.On(Part.Base).With("#3C7C84").Board(
            [
                new(-7.6f, 12.9f), new(-5.6f, 11.2f), new(5.6f, 11.2f), new(7.6f, 12.9f), new(4, 12.9f), new(1.4f, 14.6f),
                new(-1.4f, 14.6f), new(-4, 12.9f)
            ],
            3,
            0.2f);

    [Look<Thing>("war-gong", 3)]
    public static void WarGongsLanterns(Thing t)
    {
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1])
        {
            // At x 6.9 the underside of the roof in WarGongsRoof is at about 12.3, so the rope
            // starts right under it, and moving one means moving the other. Its lower end at 9.6
            // goes into the lantern, whose top is 8.4 + 1.3 = 9.7.
            s.With(Rope).Tube([new(side * 6.9f, 12.2f, 0), new(side * 6.9f, 9.6f, 0)], [0.1f], 4, false);
            s.With(((Ink)"#F0603A").Glowing(0.9f)).Egg(new(side * 6.9f, 8.4f, 0), new(1.15f, 1.3f, 1.15f), 0, 8, 5);
            t.Light(side * 6.9f, 8.4f, -1, "#FF9A5A", 16);
        }
    }

    [Look<Thing>("ossuary-urn", 2)]
    public static void OssuaryUrnsHandles(Thing t)
    {
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1]) s.With(Gold).Curve(
            new(side * 3.2f, 2.6f, 0), new(side * 8.4f, 7.6f, 0), new(side * 2.5f, 6.1f, 0), 0.46f, 0.36f, 8, 6);
    }

    [Look<Thing>("ossuary-urn", 3)]
    public static void OssuaryUrnsWings(Thing t)
    {
        // whoever lives there has grown up
        var s = t.On(Part.Works);
        foreach (var side in (int[])[-1, 1])
        {
            Vector2[] wing =
            [
                new(side * 1.4f, 6.6f), new(side * 2.6f, 9.6f), new(side * 6.2f, 11.2f), new(side * 5.6f, 9), new(side * 4.4f, 8.6f),
                new(side * 4, 7.2f), new(side * 2.8f, 7.2f),
            ];
            // Mirroring x turns the order of the points round. Reversing the left wing gives both
            // outlines the same direction again.
            if (side < 0) Array.Reverse(wing);
            using (s.Move(0, 0, 0.6f)) s.With("#4A3868").Board(wing, 0.25f, 0.06f);
        }
        for (var i = -1; i <= 1; i++) s.With(Gold).Tube([new(i * 0.6f, 7.8f, -0.5f), new(i * 0.95f, 9.2f, -0.5f)], [0.36f, 0.02f], 5);
    }

    [Look<Thing>("imp-kiln", 2)]
    public static void ImpKilnsHorns(Thing t)
    {
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1])
            s.With(Ivory).Tube(
                [new(side * 2.6f, 6, -1.4f), new(side * 4.6f, 7.2f, -1.6f), new(side * 5.4f, 9, -1.6f), new(side * 4.8f, 11, -1.5f)],
                [0.95f, 0.8f, 0.5f, 0.03f],
                8);
    }

    [Look<Thing>("imp-kiln", 3)]
    public static void ImpKilnsChimney(Thing t)
    {
        var s = t.On(Part.Base);
        s.With("#9A4E38").Box(-1.8f, 9, 1.2f, 2, 6, 2, 0.2f);
        s.With(Brass).Box(-1.8f, 12.2f, 1.2f, 2.7f, 0.8f, 2.7f, 0.2f);
        // Two flames burn, but only the one on the chimney gets a lamp. The bright core is thinner
        // and sits nearer the front, so it isn't swallowed by the outer flame: it reaches z 0.4 -
        // 0.4 = 0, the outer one 1 - 0.8 = 0.2.
        foreach (var (x, y) in ((float, float)[])[(-1.8f, 12.4f), (1.8f, 11)])
        {
            s.With(Flame).Tube([new(x, y, 1), new(x + 0.1f, y + 1.1f, 1), new(x + 0.5f, y + 2.6f, 1)], [0.8f, 0.85f, 0.02f], 7, false);
            s.With(FlameHeart).Tube(
                [new(x - 0.2f, y, 0.4f), new(x - 0.2f, y + 0.8f, 0.3f), new(x - 0.4f, y + 1.7f, 0.5f)], [0.4f, 0.45f, 0.02f], 5, false);
        }
        t.Light(-1.8f, 13.6f, 0, "#FF8A3E", 30);
    }

    [Look<Thing>("dicers-wheel", 2)]
    public static void DicersHorseshoe(Thing t)
    {
        var s = t.On(Part.Base);
        Span<Vector3> shoe = stackalloc Vector3[9];
        for (var i = 0; i < 9; i++)
        {
            // The angles run from -2.4 to 2.4 radians with 0 at the bottom, so the open side is on
            // top: the middle point is at 13.2 - 1.9 = 11.3, the ends at about 14.6. The nine
            // points, the 4 in the middle and the nine radii below belong together.
            var (sin, cos) = MathF.SinCos((i - 4) * 0.6f);
            shoe[i] = new(sin * 1.8f, 13.2f - cos * 1.9f, 0.4f);
        }
        s.With(Gold).Tube(shoe, [0.3f, 0.4f, 0.46f, 0.5f, 0.5f, 0.5f, 0.46f, 0.4f, 0.3f], 6);
    }

    [Look<Thing>("dicers-wheel", 3)]
    public static void DicersCards(Thing t)
    {
        var s = t.On(Part.Base);
        foreach (var (lean, ink) in ((float, Ink)[])[(66, "#C8443E"), (42, "#2E3A5C"), (-42, "#C8443E"), (-66, "#2E3A5C")])
            using (s.Move(0, 5.6f, 1.3f + MathF.Abs(lean) * 0.01f))
            using (s.Turn(0, 0, lean))
            {
                s.With("#F3E6CC").Board([new(-1.5f, 3), new(1.5f, 3), new(1.5f, 8), new(-1.5f, 8)], 0.2f, 0.06f);
                using (s.Move(0, 6.6f, -0.2f)) s.With(ink).Board([new(0, -0.8f), new(0.6f, 0), new(0, 0.8f), new(-0.6f, 0)], 0.1f, 0.02f);
            }
    }

    /// <summary>
    /// The roof is centred on x 0.4 and not on 0: (-4.4 + 5.2) / 2. StairBellsCock stands at the
    /// same x, with its foot at 12.5, sunk 0.3 below the ridge.
    /// </summary>
    [Look<Thing>("stair-bell", 2)]
    public static void StairBellsRoof(Thing t) =>
        t.On(Part.Base).With("#A8483C").Board([new(-4.4f, 9.9f), new(5.2f, 9.9f), new(0.4f, 12.8f)], 3, 0.15f);

    [Look<Thing>("stair-bell", 3)]
    public static void StairBellsCock(Thing t)
    {
        // who wakes first wakes the bell
        using var _ = t.On(Part.Base).Stand(0.4f, 12.5f, 0.6f, 0, 0.75f);
        // Stand returns the scope and not the Shape, so drawing goes through t.Shape, which is
        // still set to Base by the On call above.
        t.Shape.With(Gold).Board(
            [
                new(-0.3f, 0), new(0.3f, 0), new(0.4f, 0.8f), new(1.4f, 1.6f), new(1.5f, 2.8f), new(2.2f, 3), new(1.5f, 3.5f),
                new(0.9f, 3.6f), new(0.5f, 2.4f), new(-0.6f, 2.2f), new(-1.6f, 3.6f), new(-2.4f, 2.8f), new(-1.6f, 1.2f)
            ],
            0.5f,
            0.1f);
    }

    [Look<Thing>("plank-hatch", 2)]
    public static void PlankHatchsCrest(Thing t)
    {
        using var _ = t.On(Part.Base).Move(0, 2.4f, -4.4f);
        t.Shape.With(Gold).Board(
            [new(-1.5f, 0), new(1.5f, 0), new(2.2f, 2.8f), new(1, 1.9f), new(0, 3.5f), new(-1, 1.9f), new(-2.2f, 2.8f)], 0.6f, 0.12f);
    }

    [Look<Thing>("plank-hatch", 3)]
    public static void PlankHatchsLanterns(Thing t) => Lanterns(t, Timber);

    [Look<Thing>("iron-hatch", 2)]
    public static void IronHatchsSpikes(Thing t)
    {
        foreach (var side in (int[])[-1, 1])
            for (var i = 0; i < 4; i++)
                t.On(side < 0 ? Part.Works : Part.Swings).With(Steel).Tube(
                    [new(side * (2.4f + i * 1.9f), 1.3f, -4.3f), new(side * (2.4f + i * 1.9f), 4.2f + i % 2 * 0.8f, -4.3f)],
                    [0.55f, 0.02f],
                    4);
    }

    [Look<Thing>("iron-hatch", 3)]
    public static void IronHatchsWings(Thing t)
    {
        var s = t.On(Part.Base);
        using var _ = s.Move(0, 2.4f, -4.5f);
        // The stretch comes after the move, so it shrinks the wings about their foot, which stays
        // at 2.4. The tips end at 2.4 + 5.4 * 0.8 = 6.72.
        using var __ = s.Stretch(0.85f, 0.8f, 1);
        s.With(Gold).Board(
            [
                new(-0.8f, 0), new(0.8f, 0), new(3, 1.8f), new(4.6f, 5.4f), new(2.6f, 4.4f), new(1, 3), new(0, 5), new(-1, 3),
                new(-2.6f, 4.4f), new(-4.6f, 5.4f), new(-3, 1.8f)
            ],
            0.6f,
            0.12f);
    }

    [Look<Thing>("powder-hatch", 2)]
    public static void PowderHatchsThird(Thing t) => t.On(Part.Base).Barrel(0, 1, 1.15f, 4.4f);

    [Look<Thing>("powder-hatch", 3)]
    public static void PowderHatchsRockets(Thing t)
    {
        var s = t.On(Part.Base);
        // A positive lean tips to the left, so the rockets spread outwards, the outer ones twice
        // as far. Each turns about the foot of its stick, which keeps its place.
        foreach (var (x, lean) in ((float, float)[])[(-5.4f, 8), (-6.9f, 16), (5.6f, -8), (7.1f, -16)])
            using (s.Move(x, 1.2f, 0.5f))
            using (s.Turn(0, 0, lean))
            {
                s.With(Cream).Tube([new(0, 0, 0), new(0, 2.4f, 0)], [0.14f], 4, false);
                s.With("#3C7FA8").Tube([new(0, 2.2f, 0), new(0, 4.8f, 0)], [0.6f], 7);
                s.With(Gold).Tube([new(0, 4.7f, 0), new(0, 6.4f, 0)], [0.9f, 0.02f], 7);
            }
    }

    /// <summary>
    /// The pieces overlap in height, so no gap shows: the post ends at 5.4 inside the glass, which
    /// starts at 5.2, and the cap starts at 6.8 below the glass's end at 6.9. The lamp hangs 0.8 in
    /// front of the glass.
    /// </summary>
    static void Lanterns(Thing t, Ink post)
    {
        var s = t.On(Part.Base);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(post).Tube([new(side * 8.3f, 0, -4.2f), new(side * 8.3f, 5.4f, -4.2f)], [0.3f], 4, false);
            s.With(LampGlass.Glowing(2)).Tube([new(side * 8.3f, 5.2f, -4.2f), new(side * 8.3f, 6.9f, -4.2f)], [0.62f, 0.8f], 5, false);
            s.With(DarkIron).Tube([new(side * 8.3f, 6.8f, -4.2f), new(side * 8.3f, 8, -4.2f)], [1.1f, 0.02f], 5);
            t.Light(side * 8.3f, 6, -5, "#FFC878", 30);
        }
    }

    /// <summary>
    /// The cloth hangs down from its upper corner on the pole. At the top and bottom edge it has
    /// its full length, halfway down only 0.65 of it, which cuts a notch: 2.8 becomes 1.82. At u =
    /// 0 both the length and the wave are zero, so that edge stays on the pole. A negative length
    /// mirrors the flag.
    /// </summary>
    static void Flag(Shape s, Vector3 at, float length, float height, Ink cloth) =>
        s.With(cloth).Sheet(
            4, 2, (u, v) => at + new Vector3(u * length * (1 - 0.35f * (1 - MathF.Abs(v * 2 - 1))), -v * height, 0.2f * MathF.Sin(u * 6)));
}
