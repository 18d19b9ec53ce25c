/*
 * Draws what belongs to a head: the face, hair, beards, hoods, plaits and goggles. Apart from
 * Braid, which takes its bone and end points from the caller, the methods work on the head bone
 * and move to a fixed height first, so their numbers are offsets from there. They do not depend on
 * one another, and a figure can combine those it needs. The front is -z, which in the angles of a
 * lathe is 270 degrees.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

/// <summary>
/// Face has no case for None, so that value leaves the mouth out.
/// </summary>
public enum Mouth { None, Smile, Grin, Grim }

public sealed partial class Figure
{
    /// <summary>
    /// Centre of the head above the ground. Moustache and Beard carry heights of their own, 4.83
    /// and 4.75, and must be changed along with it.
    /// </summary>
    const float HeadHeight = 5.25f;

    static readonly Ink Pupil = ((Ink)"#20161A").Shiny(0.7f), Shine = ((Ink)"#FFFFFF").Glowing(1.1f);

    /// <summary>An egg with round eyes, a big nose and red cheeks. With a positive tilt the brows slope down to the nose.</summary>
    public void Face(Ink skin, Ink brows, float width = 1, Mouth mouth = Mouth.Smile, float tilt = 12, float eyes = 1, bool asleep = false)
    {
        // width stretches the head and moves the ears, but eyes, brows and mouth stay where they
        // are.
        var s = On(Bone.Head);
        using var _ = s.Move(0, HeadHeight);
        var blush = Blushing(skin);
        // Paints the cheeks into the skin. The point arrives with the head's height still in it,
        // so that is taken off first, and the absolute x lets one spot serve both cheeks. Within
        // about 0.06 of it the blush is full, at 0.3 the mix is 45% skin, and from 0.59 on it is
        // all skin.
        s.Wash = (at, _, colour) =>
        {
            var onHead = at - new Vector3(0, HeadHeight, 0);
            var near = Vector3.Distance(onHead with { X = MathF.Abs(onHead.X) }, new(0.74f, -0.3f, -0.92f));
            return Vector3.Lerp(blush, colour, Math.Clamp(near * 1.9f - 0.12f, 0, 1));
        };
        s.With(skin).Egg(default, new(1.26f * width, 1.3f, 1.2f), 1.22f, 22, 14, 0.92f);
        // Must be cleared before the nose and the rest, or the blush would tint them too.
        s.Wash = null;
        s.With(skin.Towards("#C9563C", 0.3f)).Egg(new(0, -0.16f, -1.24f), new(0.27f, 0.25f, 0.27f), 0, 10, 6);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(skin.Times(0.92f)).Egg(new(side * 1.22f * width, -0.08f, 0.05f), new(0.18f, 0.32f, 0.26f), 0, 7, 5);
            if (asleep)
            {
                // A closed eye is a line that sags in the middle; eyes has no effect on it.
                s.With(Pupil).Curve(
                    new(side * 0.46f - 0.2f, 0.14f, -1.14f), new(side * 0.46f, -0.02f, -1.24f), new(side * 0.46f + 0.2f, 0.14f, -1.14f),
                    0.05f, null, 4, 4);
            }
            else
            {
                // eyes scales width and height but not depth, so large eyes don't stand out
                // further.
                s.With(Pupil).Egg(new(side * 0.46f, 0.14f, -1.1f), new(0.155f * eyes, 0.21f * eyes, 0.1f), 0, 9, 6);
                s.With(Shine).Ball(side * 0.46f - 0.05f, 0.22f, -1.2f, 0.05f, 5, 3);
            }
            // Moving before turning lets the brow tip about its own middle, and the factor side
            // mirrors the slope.
            using (s.Move(side * 0.48f, 0.5f, -1.08f))
            using (s.Turn(0, side * 14, side * tilt))
                s.With(brows).Tube([new(-0.24f, -0.02f, 0), new(0, 0.05f, -0.05f), new(0.24f, -0.02f, 0)], [0.07f, 0.1f, 0.06f], 5);
        }
        // Mixed from the skin, so lips suit every complexion; Grin uses fixed colours instead.
        var lips = skin.Towards("#5A1E1E", 0.75f);
        switch (mouth)
        {
            case Mouth.Smile:
                // The ends lie 0.2 above the middle; Grim turns this round, with the middle 0.12
                // above the ends.
                s.With(lips).Curve(new(-0.3f, -0.56f, -1.08f), new(0, -0.76f, -1.14f), new(0.3f, -0.56f, -1.08f), 0.05f, null, 5, 4);
                break;
            case Mouth.Grim:
                s.With(lips).Curve(new(-0.28f, -0.66f, -1.06f), new(0, -0.54f, -1.14f), new(0.28f, -0.66f, -1.06f), 0.05f, null, 5, 4);
                break;
            case Mouth.Grin:
                s.With("#5A1E24").Egg(new(0, -0.6f, -1.02f), new(0.34f, 0.1f, 0.16f), 0.24f, 10, 5);
                // The teeth are smaller than the dark mouth but reach further forward, to -1.2
                // against -1.18, so a dark edge remains around them.
                s.With("#FFF8EC").Egg(new(0, -0.57f, -1.08f), new(0.27f, 0.07f, 0.12f), 0.06f, 8, 4);
                break;
        }
    }

    public void Moustache(Ink hair, float size = 1, float droop = 0.25f)
    {
        var s = On(Bone.Head);
        // Lies 0.42 below the head's centre, between nose and mouth.
        using var _ = s.Move(0, 4.83f, -1.22f);
        foreach (var side in (int[])[-1, 1])
            s.With(hair).Tube([new(0, 0.03f, 0), new(side * 0.3f * size, 0.02f, -0.04f), new(side * 0.66f * size, -0.1f * size, 0.06f),
                new(side * 0.98f * size, -droop * size + 0.12f, 0.26f)], [0.13f * size, 0.2f * size, 0.15f * size, 0.03f], 7);
    }

    /// <summary>Five thick locks that meet in one point.</summary>
    public void Beard(Ink hair, float length = 1.6f, float width = 1.1f)
    {
        var s = On(Bone.Head);
        using var _ = s.Move(0, 4.75f, -0.5f);
        s.Ink = hair;
        for (var i = -2; i <= 2; i++)
        {
            // Runs from -1 to 1 in steps of a half. Its square shortens the outer locks, with
            // lengths of 1.6, 1.52 and 1.28 from the middle outwards, and sets them further back
            // along the jaw.
            var at = i / 2f;
            var down = length * (1 - 0.2f * at * at);
            s.Tube(
                [
                    new(at * width * 0.95f, 0.35f - 0.1f * MathF.Abs(at), -0.42f + 0.5f * at * at),
                    new(at * width * 0.75f, -down * 0.45f, -0.72f + 0.35f * at * at),
                    new(at * width * 0.28f, -down, -0.62f),
                ],
                [0.34f * width, 0.4f * width, 0.05f],
                8);
        }
    }

    /// <summary>Hair that lies close to the head, open at the face.</summary>
    public void Hair(Ink hair, float low = -0.5f, float open = 96, float thick = 1)
    {
        var s = On(Bone.Head);
        using var _ = s.Move(0, HeadHeight);
        // The gap is centred on the front. With 96 the lathe starts at 318 degrees and sweeps 264,
        // ending at 222, so 222 to 318 stays open.
        var half = open / 2;
        // low must stay under -0.05, so that its second point, 0.35 higher, is still below the one
        // at 0.3.
        s.With(hair).Lathe(
            [new(1.12f, low), new(1.32f * thick, low + 0.35f), new(1.4f * thick, 0.3f), new(1.2f * thick, 0.92f)],
            18, 80, 0, 270 + half, 360 - open);
        // The crown closes all round. It starts at 0.72, under the upper edge of the open part at
        // 0.92, so the two overlap.
        s.Lathe([new(1.26f * thick, 0.72f), new(1.14f * thick, 1.02f), new(0.7f, 1.36f * thick), new(0, 1.48f * thick)], 18, 80);
    }

    /// <summary>Cloth around head and neck with a round opening for the face and a peak behind.</summary>
    public void Hood(Ink cloth, float peak = 0.7f, float open = 104)
    {
        var s = On(Bone.Head);
        using var _ = s.Move(0, HeadHeight);
        var half = open / 2;
        // Leaves the face open in the same way as Hair.
        s.With(cloth).Lathe([new(1.22f, -1.15f), new(1.42f, -0.6f), new(1.5f, 0.1f), new(1.42f, 0.72f)], 18, 70, 0, 270 + half, 360 - open);
        // Closes the hood from above, starting at nearly the width of the sides, 1.43 against
        // 1.42. A larger peak raises the tip and draws it back: 0.7 puts it 2.2 up and 1.32
        // behind.
        s.Tube(
            [
                new(0, 0.55f, 0), new(0, 0.8f, 0.02f), new(0, 1.3f, 0.12f), new(0, 1.6f + peak * 0.5f, 0.4f),
                new(0, 1.5f + peak, 0.9f + peak * 0.6f),
            ],
            [1.43f, 1.36f, 0.94f, 0.42f, 0.05f],
            16);
        // a rolled rim around the face
        Span<Vector3> rim = stackalloc Vector3[11];
        // Runs from -2.25 to 2.25 radians with zero at the top, so the rim ends beside the chin
        // and stays open below. The 10 in the loop is the number of points less one; change both
        // together.
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i / 10f * 2 - 1) * 2.25f);
            rim[i] = new(sin * 1.28f, cos * 1.2f - 0.1f, -0.66f - 0.28f * cos);
        }
        s.With(cloth.Times(1.2f)).Tube(rim, [0.17f], 6);
    }

    /// <summary>A plait of balls from one point to another.</summary>
    public void Braid(Bone bone, Ink hair, Vector3 from, Vector3 to, int knots = 5, float thick = 0.33f, Ink? band = null)
    {
        // Needs at least two knots, because the spacing divides by knots - 1. Balls shrink by 8%
        // of thick each, so the fifth has 0.68 of it, and band colours just the last.
        var s = On(bone);
        for (var i = 0; i < knots; i++)
        {
            var at = Vector3.Lerp(from, to, i / (knots - 1f));
            s.With(band is { } last && i == knots - 1 ? last : hair).Ball(at.X, at.Y, at.Z, thick * (1 - 0.08f * i), 8, 5);
        }
    }

    /// <summary>Glasses with a brass rim, worn or pushed up on the forehead.</summary>
    public void Goggles(Ink glass, float y = 0.62f)
    {
        var s = On(Bone.Head);
        // y is measured from the head's centre. The default puts the goggles on the forehead;
        // about 0.12 brings them level with the eyes at 0.14.
        using var _ = s.Move(0, HeadHeight + y);
        s.With("#4A3428").Lathe([new(1.28f, -0.14f), new(1.38f, -0.1f), new(1.36f, 0.14f), new(1.24f, 0.18f)], 18, 60);
        foreach (var side in (int[])[-1, 1])
            using (s.Move(side * 0.5f, 0.02f, -1.28f))
            using (s.Turn(-90 + 8, side * -14, 0))
            {
                s.With(Brass).Lathe([new(0.3f, -0.05f), new(0.48f, 0), new(0.48f, 0.2f), new(0.36f, 0.24f)], 12, 50);
                // The glass begins at 0.37, a little beyond the rim's inner edge of 0.36, so no
                // ring of light shows between them.
                s.With(glass.Shiny(0.8f)).Lathe([new(0.37f, 0.16f), new(0.2f, 0.24f), new(0, 0.27f)], 12, 80);
            }
    }
}
