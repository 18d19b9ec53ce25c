/*
 * Builds the first gatekeeper out of simple solids, in the coordinates of the whole figure, with
 * the mouth at x = 0 and the face towards negative z. Build lays out the yard and calls Figure,
 * which draws the fixed stone, then the moving parts, then the glow inside, and last the armour
 * that covers it. Paired pieces are drawn by one method for both sides, with side as -1 or 1 to
 * mirror them. Armour and wounds are tied together by the numbers from BreaksAt. The Shape
 * remembers the last ink and Vary, and several methods rely on that.
 */
using System.Numerics;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Giants;

/// <summary>The first gatekeeper: a gate that eats what passes. Thirty-odd high, horns and flails included.</summary>
public static class ThreshingGate
{
    /// <summary>
    /// Twelve courses of 2 make the towers 24 high. The dark core in Cheek and the battlements at
    /// 25 are fixed numbers that fit this height, so they must change with it.
    /// </summary>
    const int Courses = 12;
    const float Course = 2;

    static readonly Ink
        Stone = "#716A93", Dark = "#1C1430", Gum = "#8E3450", Tooth = ((Ink)"#F4E4C2").Shiny(0.25f), Horn = ((Ink)"#D9C6A0").Shiny(0.2f),
        Plate = ((Ink)"#5C6C8E").Shiny(0.55f), Spirit = ((Ink)"#9A3CFF").Glowing(2.2f), Eye = ((Ink)"#8A18E8").Glowing(1.25f),
            EyeHeart = ((Ink)"#FF7CF0").Glowing(1.9f);

    /// <summary>
    /// A changed copy: the entry in Levels keeps its own colours.
    /// </summary>
    static readonly SkinStyle Hat = SkinStyle.Levels[5] with { Roof = "#46558F", OddSlate = "#7A5AA8" };

    [Giant("the-threshing-gate", "land-threshing-yard")]
    public static void Build(Giant giant)
    {
        ThreshingYard.Build(giant.Place);
        Figure(giant);
    }

    /// <summary>
    /// Jaw, drum and flails are drawn inside a Part and the plates inside an Armour, so that each
    /// can move or go on its own. The vector given there is not an offset, since the shapes inside
    /// still use figure coordinates.
    /// </summary>
    public static void Figure(Giant giant)
    {
        var s = giant.Shape;
        foreach (var side in (int[])[-1, 1])
        {
            Cheek(s, side);
            EyeOf(giant, side);
        }
        Throat(giant);
        Forehead(giant);
        Chin(s);
        using (giant.Part("Jaw", new(0, 16, -2))) Jaw(s);
        foreach (var side in (int[])[-1, 1])
        {
            HornOf(s, side);
            Beam(s, side);
            // The point lies inside the brass cap at the end of the beam, and Flail hangs its
            // chain from the same x of 20.6. Beam, pivot and chain have to move together.
            using (giant.Part(side < 0 ? "Flail left" : "Flail right", new(side * 20.6f, 19.4f, -2))) Flail(s, side);
        }
        Wounds(giant);
        // armour goes from the side where raiders come from
        foreach (var side in (int[])[-1, 1])
        {
            var (cheek, hat, shoulder, brow) = BreaksAt(side);
            using (giant.Armour(cheek, new(side * 10.8f, 7.5f, -6))) CheekPlate(s, side);
            using (giant.Armour(hat, new(side * 7, 28, -2))) HatHalf(s, side);
            using (giant.Armour(shoulder, new(side * 14.5f, 22, -3))) ShoulderPlate(s, side);
            using (giant.Armour(brow, new(side * 8.6f, 22, -6))) BrowPlate(s, side);
        }
    }

    /// <summary>
    /// The eight numbers are all different, and those on the left are all higher than those on the
    /// right. Figure files each plate under its number and Wounds looks up the same one, so a
    /// change here keeps both in step.
    /// </summary>
    static (int Cheek, int Hat, int Shoulder, int Brow) BreaksAt(int side) => side < 0 ? (88, 76, 63, 50) : (38, 26, 14, 5);

    /// <summary>Both towers lean in over the mouth, so that it is one face.</summary>
    static void Cheek(Shape s, int side)
    {
        s.Vary = 0;
        // A dark core behind the stones, so that the gaps left further down don't show daylight.
        s.With(Dark).Box(side * 10.4f, 12, 1, 8, 24, 6, 0.05f, Sides.Bottom | Sides.Back);
        s.Vary = 0.16f;
        for (var row = 0; row < Courses; row++)
        {
            // Close to 0 at the foot and the top and close to 1 in the middle, which pulls the
            // outer edge in from 15.8 to about 13.7.
            var waist = MathF.Sin(MathF.PI * (row + 0.5f) / Courses);
            // The inner edge is straight for seven courses and then steps inwards by 0.45 each,
            // from 5.25 to 3.45 at the top, so that the towers close over the mouth.
            float inner = row < 7 ? 5.7f : 5.7f - (row - 6) * 0.45f, outer = 15.8f - 2.1f * waist, front = -4.6f + 0.5f * waist;
            var stones = row % 2 == 0 ? 2 : 3;
            for (var i = 0; i < stones; i++)
            {
                // Measured outwards from the middle, so the width stays positive on both sides;
                // only the centre is mirrored.
                float from = float.Lerp(inner, outer, (float)i / stones), to = float.Lerp(inner, outer, (i + 1f) / stones);
                // Rolled before the test below, so a missing stone uses up its roll too and leaves
                // the rolls of the others as they were.
                var jut = s.Roll(-0.25f, 0.2f);
                // where armour was, stones are missing
                if ((row, i) is (2, 1) or (3, 1) or (4, 0) or (4, 1) or (5, 1)) continue;
                // The shade rises from 0.82 at the foot to 1.04 at the top.
                s.With(Stone.Times(0.82f + 0.02f * row))
                    .Box(side * (from + to) / 2, (row + 0.5f) * Course, front + 2.5f + jut, to - from - 0.06f, Course - 0.06f, 5, 0.3f,
                        Sides.Back | Sides.Bottom);
            }
        }
        s.Vary = 0.08f;
        // battlements over the ears
        for (var i = 0; i < 3; i++)
            s.With(Stone.Times(1.08f)).Box(side * (8.4f + i * 3.3f), 25, -2.2f, 2.3f, 2.2f, 4.6f, 0.3f, Sides.Back | Sides.Bottom);
    }

    static void EyeOf(Giant giant, int side)
    {
        var s = giant.Shape;
        s.Vary = 0;
        using (s.Move(side * 9.3f, 18.2f, -4.5f))
        using (s.Turn(0, 0, side * 14))
        {
            // Each layer lies further forward than the last, or it would vanish inside it. Minus
            // side moves the heart and the slit towards the nose, so that both eyes look inwards.
            s.With(Dark).Egg(default, new(3.7f, 2.5f, 0.9f), 0, 20, 7);
            s.With(Eye).Egg(new(0, -0.1f, -0.5f), new(2.9f, 1.75f, 0.75f), 0, 24, 8);
            s.With(EyeHeart).Egg(new(-side * 0.5f, -0.1f, -1.25f), new(1.4f, 1.4f, 0.2f), 0, 20, 6);
            s.With("#0A0414").Egg(new(-side * 0.55f, -0.1f, -1.5f), new(0.5f, 1.36f, 0.12f), 0, 9, 6);
            s.Vary = 0.1f;
            // heavy lids
            s.With(Stone.Times(0.9f)).Box(side * 0.3f, 2.35f, -1.1f, 8.6f, 2, 3, 0.5f, Sides.Back);
            s.With(Stone.Times(0.7f)).Curve(new(-3.4f, -0.9f, -0.6f), new(0, -3.3f, -1.2f), new(3.4f, -0.9f, -0.6f), 0.55f, 0.45f, 7, 6);
        }
        // The turned frame has ended, so this is in figure coordinates again, in front of the eye.
        giant.Light(side * 9, 17.6f, -7.4f, "#A040FF", 105, 1.4f, 40, 7.5f, 0.1f);
    }

    /// <summary>A spiked drum turns over the fire in there.</summary>
    static void Throat(Giant giant)
    {
        var s = giant.Shape;
        s.Vary = 0.1f;
        Ink flesh = "#6A2438";
        s.With(flesh).Box(0, 9, 7.4f, 13, 19, 0.8f, 0.05f, Sides.Back);
        for (var i = 0; i < 4; i++)
        {
            // ribs that narrow towards the fire
            var z = -1 + i * 2.2f;
            // Half the width: 5.6 at the first rib and 3.95 at the last.
            var wide = 5.6f - i * 0.55f;
            s.With(flesh.Times(1.25f - i * 0.1f))
                .Curve(new(-wide, 0.4f, z), new(-wide * 0.95f, 15.5f - i, z), new(0, 15.8f - i, z), 0.55f, null, 6, 6);
            // The other half of the rib, in the ink set for the first half.
            s.Curve(new(wide, 0.4f, z), new(wide * 0.95f, 15.5f - i, z), new(0, 15.8f - i, z), 0.55f, null, 6, 6);
        }
        s.Fire(0, 0.6f, 5.6f, 11, 5);
        // The pivot lies on the axis of the tube below, at y = 4.6 and z = 3. Off that line the
        // drum would wobble as it turns.
        using (giant.Part("Drum", new(0, 4.6f, 3)))
        {
            s.With(DarkIron).Tube(new(-4.6f, 4.6f, 3), new(4.6f, 4.6f, 3), 1.25f, null, 9);
            for (var i = 0; i < 15; i++)
            {
                // Steps of 2.4 radians, about 137 degrees, spread the spikes round the drum so
                // that they don't fall into rows. They are rooted at 1.2, just inside its radius
                // of 1.25.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var root = new Vector3(-4 + i * 0.57f, 4.6f + sin * 1.2f, 3 + cos * 1.2f);
                s.With(Steel).Tube([root, root + new Vector3(0, sin, cos) * 2.1f], [0.45f, 0.02f], 4, false);
            }
        }
        giant.Light(0, 6.5f, 0.5f, "#FF7A22", 330, 2, 40, 9, 0.3f);
        giant.Light(0, 3.6f, -8.6f, "#FF8030", 80, 2, 30);
    }

    static void Forehead(Giant giant)
    {
        var s = giant.Shape;
        s.Vary = 0.14f;
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 3; i++)
                s.With(Stone.Times(0.95f))
                    .Box((i - 1) * 3.5f + (row % 2) * 0.4f, 18.4f + row * 2.2f, -1.9f, 3.4f, 2.14f, 5.4f, 0.3f, Sides.Back);
        s.Vary = 0.06f;
        // the keystone is its nose; the ring is for whoever dares to knock
        using (s.Move(0, 0, -5.2f))
            s.With(Stone.Times(1.15f)).Board([new(-1.9f, 24.6f), new(1.9f, 24.6f), new(2.5f, 19), new(-2.5f, 19)], 2.2f, 0.5f, false);
        s.With(Stone.Times(1.25f)).Box(0, 18.3f, -6.2f, 6.4f, 3, 4, 0.9f, Sides.Back);
        foreach (var side in (int[])[-1, 1]) s.With(Dark).Egg(new(side * 1.75f, 18.1f, -8.15f), new(0.7f, 0.55f, 0.2f), 0, 8, 5);
        // Twelve steps make the circle, and the thirteenth point falls on the first again, which
        // closes the ring.
        Span<Vector3> ring = stackalloc Vector3[13];
        for (var i = 0; i < 13; i++)
            ring[i] = new(MathF.Sin(i * MathF.Tau / 12) * 1.9f, 16.1f + MathF.Cos(i * MathF.Tau / 12) * 1.9f, -8.5f);
        s.With(Gold).Tube(ring, [0.36f], 6, false);
        using (s.Move(0, 22.2f, -6.5f))
        {
            s.With(Gold.Times(0.9f)).Board([new(0, 2.5f), new(1.5f, 0), new(0, -2.5f), new(-1.5f, 0)], 0.7f, 0.15f, false);
            s.Vary = 0;
            // A smaller outline than the gold but twice as deep, so the stone stands out of its
            // setting.
            s.With(Spirit).Board([new(0, 1.8f), new(1, 0), new(0, -1.8f), new(-1, 0)], 1.4f, 0.5f, false);
        }
        giant.Light(0, 21.8f, -9, "#A050FF", 34, 0.6f, 20, 3, 0.25f);
    }

    /// <summary>The drawbridge is its lower lip and its tongue.</summary>
    static void Chin(Shape s)
    {
        s.Vary = 0.1f;
        s.With(Stone.Times(0.7f)).Box(0, 0.7f, -5, 13, 1.7f, 2.6f, 0.3f, Sides.Back | Sides.Bottom);
        // Tilts the tongue alone; the lip above and the teeth below stay outside the turn.
        using (s.Turn(-5, 0, 0))
        {
            for (var i = 0; i < 7; i++) s.With("#A83A50").Box((i - 3) * 1.25f, 1, -6, 1.2f, 0.5f, 5.2f, 0.12f, Sides.Back | Sides.Bottom);
            for (var i = 0; i < 2; i++) s.With(Brass).Box(0, 1.22f, -6.4f - i * 1.7f, 9, 0.4f, 0.6f, 0.1f, Sides.Back | Sides.Bottom);
        }
        // Place, height and width, uneven on purpose. These teeth don't belong to the Jaw part, so
        // they stay put when it moves.
        foreach (var (x, high, wide) in ((float, float, float)[])[(5.5f, 6, 1), (4, 3, 0.75f), (2.7f, 2.5f, 0.65f), (-2.7f, 2.4f, 0.65f),
            (-4, 3.1f, 0.75f), (-5.5f, 5.4f, 1)])
            s.With(Tooth)
                .Tube([new(x, 1.1f, -5), new(x * 1.02f, 1.1f + high * 0.5f, -5.7f), new(x * 0.97f, 1.1f + high, -5.3f)],
                    [wide, wide * 0.72f, 0.03f], 8, false);
    }

    static void Jaw(Shape s)
    {
        s.Vary = 0.06f;
        s.With(Gum)
            .Tube([new(-5.8f, 14, -3.6f), new(-4.2f, 16, -4.4f), new(0, 16.7f, -4.7f), new(4.2f, 16, -4.4f), new(5.8f, 14, -3.6f)],
                [1.1f, 1.15f], 8);
        s.With(Brass)
            .Tube([new(-6.2f, 15.2f, -3.8f), new(-4.2f, 17.3f, -4.8f), new(0, 18, -5), new(4.2f, 17.3f, -4.8f), new(6.2f, 15.2f, -3.8f)],
                [0.42f], 6);
        foreach (var (x, long_, wide) in ((float, float, float)[])[(-4.9f, 6.6f, 1.1f), (-3.2f, 4.2f, 0.85f), (-1.6f, 3.6f, 0.8f),
            (0, 4.1f, 0.85f), (1.6f, 3.5f, 0.8f), (3.2f, 4.4f, 0.85f), (4.9f, 7, 1.1f)])
        {
            // The gum arches, so outer teeth start lower: 16 in the middle and about 14.3 at x =
            // 4.9. The longest one ends at 7.3, and the tallest tooth below reaches 7.1, so longer
            // teeth would cross while the mouth is at rest.
            var top = 16 - x * x * 0.07f;
            s.With(Tooth)
                .Tube([new(x, top, -4.5f), new(x, top - long_ * 0.5f, -5.3f), new(x * 0.96f, top - long_, -4.7f)],
                    [wide, wide * 0.74f, 0.03f], 8, false);
        }
    }

    static void HornOf(Shape s, int side)
    {
        s.Vary = 0.04f;
        Span<Vector3> path = stackalloc Vector3[8];
        Span<float> radii = stackalloc float[8];
        for (var i = 0; i < 8; i++)
        {
            var t = i / 7f;
            // The sine passes its peak at about t = 0.79, so the horn swings out to nearly 22 and
            // then bends back in a little. The squares make it rise and come forward faster
            // towards the tip, which ends at 37.
            path[i] = new(side * (13.5f + 8.4f * MathF.Sin(t * 2)), 23.2f + 13 * t * t + 0.8f * t, -1.6f - 3.2f * t * t);
            // The small rest keeps the tip from shrinking to nothing. t must not pass 1, as a
            // power of a negative number would give NaN.
            radii[i] = 2.35f * MathF.Pow(1 - t, 0.7f) + 0.04f;
        }
        s.With(Horn).Tube(path, radii, 10, false);
        // Sets the ink for the bands drawn in the loop below.
        s.With(Brass);
        // Bands at points 1 and 3, each a short tube along the horn's own direction and 0.22 wider
        // than the horn there. It reads the next point, so it can't go on to the last one.
        for (var i = 1; i < 4; i += 2)
            s.Tube([path[i] - (path[i + 1] - path[i]) * 0.14f, path[i] + (path[i + 1] - path[i]) * 0.14f], [radii[i] + 0.22f], 10);
    }

    static void Beam(Shape s, int side)
    {
        s.With(Timber.Times(0.8f))
            .Tube([new(side * 13, 16.6f, -1.6f), new(side * 17.6f, 18.6f, -2), new(side * 21.4f, 19.7f, -2)], [1, 0.8f, 0.6f], 7);
        s.With(DarkIron).Tube([new(side * 13.6f, 12.4f, -1.6f), new(side * 18.4f, 18.4f, -2)], [0.4f], 6);
        s.With(Brass).Tube([new(side * 20.2f, 19.4f, -2), new(side * 21, 19.6f, -2)], [0.85f], 8);
    }

    static void Flail(Shape s, int side)
    {
        var x = side * 20.6f;
        // A link is 2.2 long but the step is only 1.7, so neighbours overlap by half a unit.
        // Turning every other one by 90 degrees makes them hook into each other.
        for (var i = 0; i < 5; i++)
            using (s.Move(x, 18 - i * 1.7f, -2))
            using (s.Turn(0, i % 2 * 90 + 20, 0))
                s.With(Iron)
                    .Tube([new(0, 1.1f, 0), new(0.6f, 0.5f, 0), new(0.6f, -0.5f, 0), new(0, -1.1f, 0), new(-0.6f, -0.5f, 0),
                        new(-0.6f, 0.5f, 0), new(0, 1.1f, 0)], [0.22f], 4, false);
        Vector3 ball = new(x, 7.2f, -2);
        s.With(Steel.Times(0.9f)).Ball(ball.X, ball.Y, ball.Z, 2.7f, 14, 8);
        s.With(Brass).Tube([ball + new Vector3(0, -0.35f, 0), ball + new Vector3(0, 0.35f, 0)], [2.82f], 14);
        for (var i = 0; i < 18; i++)
        {
            // Runs evenly from 0.944 down to -0.944, which with the steps of 2.4 radians spreads
            // the spikes over the whole ball. The 9 is half the number of spikes; were the two to
            // drift apart, the root below could turn negative.
            var up = 1 - (i + 0.5f) / 9;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var flat = MathF.Sqrt(1 - up * up);
            var way = new Vector3(cos * flat, up, sin * flat);
            // Leaves out the spikes that point well to the back. The others start at 2.5, inside
            // the ball's 2.7, so that no gap shows.
            if (way.Z < 0.6f) s.With(Steel).Tube([ball + way * 2.5f, ball + way * 4.3f], [0.62f, 0.02f], 5, false);
        }
    }

    /// <summary>Where armour was, the stone is split, and it is seen what lives inside.</summary>
    static void Wounds(Giant giant)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // Stored first and filled afterwards, which relies on both names still meaning the
            // same objects.
            var (hole, skull) = (new Glows(), new Glows());
            (giant.Wounds[BreaksAt(side).Cheek], giant.Wounds[BreaksAt(side).Hat]) = (hole, skull);
            // Lies between the dark core, whose front is at z = -2, and the face of the stones at
            // about -4.5, so it shines out through the gap.
            hole.Halo(new(side * 10.6f, 8.2f, -3.2f), 6, "#8A2CFF", 1.5f);
            hole.Halo(new(side * 10.6f, 8.2f, -3.4f), 2.6f, "#F0C0FF", 1.3f);
            skull.Halo(new(side * 4.5f, 25.4f, -1), 9.5f, "#7A20F0", 1.4f);
            skull.Halo(new(side * 5.5f, 25.6f, -1.4f), 5, "#E0A0FF", 1.3f);
            skull.Patch(new(side * 6, 34, 1), new(6.5f, 0, 0), new(side * 1.5f, 10, 0), GlowKind.Beam, "#8A34FF", 0.55f);
            giant.Light(side * 10.4f, 8, -4.4f, "#9A3CFF", 60, 1.4f, 20);
            giant.Light(side * 6, 27, 0, "#9A3CFF", 120, 2, 34);
        }
        var s = giant.Shape;
        // the skull under the hat: rafters round a well of light
        s.Vary = 0.1f;
        for (var i = 0; i < 7; i++)
        {
            // The rafters stand 4 apart and their upper ends come in to half that, so they lean
            // together. Two on the left are shorter, as if broken.
            var x = -12 + i * 4f;
            var high = i is 1 or 2 ? 28.2f : 30.6f;
            s.With(Timber.Times(0.7f))
                .Tube([new(x, 24, -4.2f), new(x * 0.75f, (24 + high) / 2 + 0.6f, -2.6f), new(x * 0.5f, high, -0.4f)], [0.5f, 0.42f, 0.3f],
                    5);
        }
        s.With(Timber.Times(0.6f)).Tube([new(-10.6f, 26.4f, -3.4f), new(10.6f, 26.4f, -3.4f)], [0.34f], 5);
    }

    static void CheekPlate(Shape s, int side)
    {
        s.Vary = 0.05f;
        using (s.Move(side * 10.9f, 8, -6.1f))
        using (s.Turn(0, -side * 9, -side * 2))
        {
            // Kept as an array because it is used twice: whole for the gold, and shrunk to 0.86
            // for the steel set 0.45 further forward, which leaves a gold rim.
            Vector2[] outline = [new(-4.6f, 6.2f), new(0, 7.2f), new(4.6f, 6.2f), new(4.9f, 0.6f), new(3.4f, -4), new(0, -7.2f),
                new(-3.4f, -4), new(-4.9f, 0.6f)];
            s.With(Gold.Times(0.8f)).Board(outline, 0.8f, 0.2f, false);
            using (s.Move(0, 0, -0.45f)) s.With(Plate).Board([.. outline.Select(at => at * 0.86f)], 0.8f, 0.25f, false);
            // an ear of wheat
            s.With(Gold).Tube([new(0, -4.2f, -1), new(0, 4, -1)], [0.22f], 5);
            // Five pairs of grains up the stalk, in the gold that was set for it.
            for (var i = 0; i < 5; i++)
                foreach (var lean in (int[])[-1, 1])
                    s.Tube([new(0, -0.6f + i * 1.05f, -1), new(lean * 1.25f, 0.7f + i * 1.05f, -1.1f)], [0.42f, 0.08f], 5, false);
            foreach (var (x, y) in ((float, float)[])[(-3.4f, 4.7f), (3.4f, 4.7f), (-3.6f, 0.4f), (3.6f, 0.4f), (0, -5.2f)])
                s.With(Brass).Egg(new(x, y, -1), new(0.42f, 0.42f, 0.25f), 0, 7, 4);
        }
    }

    static void ShoulderPlate(Shape s, int side)
    {
        s.Vary = 0.05f;
        using (s.Move(side * 13.6f, 21.6f, -2.4f))
        using (s.Turn(0, 0, -side * 24))
        {
            // Each of the three layers sits 1.5 lower, is 0.4 wider and a little darker than the
            // one above, like overlapping scales. The gold trim repeats the same steps, so change
            // both together.
            for (var i = 0; i < 3; i++)
            {
                s.With(Plate.Times(1 - i * 0.08f))
                    .Egg(new(side * i * 0.5f, 1.2f - i * 1.5f, -0.2f * i), new(4.2f + i * 0.4f, 2.6f, 3.9f), 0.5f, 14, 6);
                s.With(Gold.Times(0.85f))
                    .Lathe([new(4.25f + i * 0.4f, 0.5f - i * 1.5f), new(4.5f + i * 0.4f, 0.8f - i * 1.5f),
                        new(4.2f + i * 0.4f, 1.3f - i * 1.5f)], 14, 70, 0, 150, 240);
            }
            // The middle spike is the tallest, and the outer ones splay away from it.
            for (var i = -1; i < 2; i++)
                s.With(Steel)
                    .Tube([new(side * 1.2f + i * 2.1f, 3 - MathF.Abs(i) * 0.5f, -1.2f),
                        new(side * 2.2f + i * 2.6f, 6 - MathF.Abs(i), -1.8f)], [0.75f, 0.03f], 6, false);
        }
    }

    static void BrowPlate(Shape s, int side)
    {
        s.Vary = 0.05f;
        // Right above and in front of the eye, at the same x of 9.3 and with nearly the same
        // slant, so the plate reads as a frown. EyeOf has to be kept in line with it.
        using (s.Move(side * 9.3f, 20.9f, -6.3f))
        using (s.Turn(0, 0, side * 16))
        {
            s.With(Gold.Times(0.85f)).Box(0, -0.85f, -0.6f, 9.8f, 0.75f, 3, 0.3f, Sides.Back);
            s.With(Plate).Box(0, 0.5f, -0.4f, 9.4f, 2.3f, 3, 0.6f, Sides.Back);
            for (var i = 0; i < 3; i++)
                s.With(Steel)
                    .Tube([new(side * (i * 2.8f - 2.4f), 1.2f, -1.4f), new(side * (i * 3.1f - 2.2f), 3.6f + i * 0.5f, -2.6f)],
                        [0.7f, 0.03f], 6, false);
        }
    }

    static void HatHalf(Shape s, int side)
    {
        // Each half is a roof of its own, and they meet at x = 0, so one can go while the other
        // stays whole. The numbers are mirrored by hand, since swapping signs alone would put the
        // left edge on the right.
        s.Roof(side < 0 ? new(-15, 0, 25.4f, -4.4f, 0, 35, 0.6f, -6, 1.5f, 2.9f) : new(0, 15, 25.4f, 0, 4.4f, 35, 0.6f, -6, 1.5f, 2.9f),
            Hat);
        s.Vary = 0.05f;
        s.With(Gold.Times(0.85f)).Finial(side * 4.2f, 35, 1.5f, 3.6f, Gold);
    }
}
