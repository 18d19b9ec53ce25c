/*
 * Models the creatures that can appear as figures. A builder sets Height and the pivots its bones
 * turn about, then draws parts through f.On(bone), which ties them to that bone. Positions are
 * measured from the figure's own origin, with the front towards -z, unless a Move or Turn is open.
 * Soot and Millstone hold the bodies that two figures share, and the attributes on the public
 * methods set how those figures differ in play.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

/// <summary>Creatures that spells and rooms summon.</summary>
static class Creatures
{
    /// <summary>
    /// A four-legged animal on the common skeleton: the arm bones carry the front legs, the cape
    /// bone carries the tail, and the muzzle point rides on the head.
    /// </summary>
    [Figure("burr", Basic = Strike.Bite, Armless = true)]
    public static void Burr(Figure f)
    {
        Ink coat = "#A08062", dark = "#5E4636", pale = "#EBDCC2";
        f.Height = 1;
        f.Pivots[(int)Bone.Body] = new(0, 1.5f, 0);
        f.Pivots[(int)Bone.Head] = new(0, 3, -1.3f);
        f.Pivots[(int)Bone.Cape] = new(0, 2.7f, 1.9f);
        f.Pivots[(int)Bone.Chest] = new(0, 2.3f, -1);
        f.Pivots[(int)Bone.Muzzle] = new(0, 3.4f, -3);
        f.MuzzleOn = Bone.Head;
        foreach (var (bone, x, z) in ((Bone, float, float)[])
        [
            (Bone.ArmL, 0.62f, -1.15f),
            (Bone.ArmR, -0.62f, -1.15f),
            (Bone.LegL, 0.62f, 1.35f),
            (Bone.LegR, -0.62f, 1.35f),
        ])
        {
            // The pivot lies just below the top of the leg, at 1.9 against 2, so the leg swings
            // from inside the body and its upper end stays hidden.
            f.Pivots[(int)bone] = new(x, 1.9f, z);
            var leg = f.On(bone);
            leg.With(coat).Tube([new(x, 2, z), new(x * 1.05f, 1.1f, z + 0.1f), new(x * 1.05f, 0.35f, z)], [0.48f, 0.32f, 0.26f], 8);
            leg.With(pale).Egg(new(x * 1.05f, 0.22f, z - 0.16f), new(0.34f, 0.26f, 0.46f), 0.2f, 9, 5);
        }
        var s = f.On(Bone.Body);
        s.With(coat).Tube(
            [new(0, 2.35f, -1.7f), new(0, 2.45f, -1.1f), new(0, 2.4f, 0.3f), new(0, 2.45f, 1.3f), new(0, 2.4f, 1.9f)],
            [0.7f, 1.02f, 0.92f, 0.98f, 0.6f],
            12);
        s.With(dark).Egg(new(0, 2.8f, 0.1f), new(0.92f, 0.74f, 1.7f), 0.1f, 12, 6);
        s.With(pale).Egg(new(0, 2.2f, -1.5f), new(0.66f, 0.8f, 0.55f), 0.6f, 10, 6);
        // The tail starts exactly at the cape pivot, so it wags from its root.
        f.On(Bone.Cape).With(dark)
            .Tube([new(0, 2.7f, 1.9f), new(0, 3.4f, 2.6f), new(0.1f, 4.2f, 2.7f), new(0.2f, 4.7f, 2.2f)], [0.3f, 0.36f, 0.28f, 0.05f], 8);
        s = f.On(Bone.Head);
        // From here to the end of the block, positions count from the middle of the head, and the
        // whole head can be shifted by this one line. The head's pivot is not moved by it.
        using (s.Move(0, 3.75f, -1.75f))
        {
            s.With(coat).Egg(default, new(1.15f, 1.05f, 1), 0.95f, 18, 11, 0.95f);
            s.With(pale).Egg(new(0, -0.05f, -0.42f), new(0.4f, 0.95f, 0.68f), 0.7f, 10, 7);
            s.With(pale).Egg(new(0, -0.4f, -1), new(0.58f, 0.42f, 0.62f), 0.4f, 12, 7);
            s.With(((Ink)"#241A1E").Shiny(0.6f)).Egg(new(0, -0.16f, -1.58f), new(0.24f, 0.17f, 0.17f), 0, 8, 5);
            s.With("#E87888").Egg(new(0, -0.78f, -1.28f), new(0.2f, 0.1f, 0.26f), 0.22f, 8, 4);
            foreach (var side in (int[])[-1, 1])
            {
                s.With(((Ink)"#20161A").Shiny(0.7f)).Egg(new(side * 0.52f, 0.2f, -0.84f), new(0.16f, 0.2f, 0.1f), 0, 8, 5);
                // The glint is shifted by -0.05 for both eyes rather than mirrored, so the light
                // seems to come from one side.
                s.With(((Ink)"#FFFFFF").Glowing(1.1f)).Ball(side * 0.52f - 0.05f, 0.28f, -0.94f, 0.05f, 5, 3);
                // Move comes before Turn, so the ear tilts about its own root. The signs of side
                // mirror the two ears.
                using (s.Move(side * 0.74f, 0.65f, 0.05f))
                using (s.Turn(0, side * 18, side * -16))
                {
                    s.With(dark).Lathe([new(0.42f, 0), new(0.4f, 0.35f), new(0, 1.35f)], 7, 80);
                    s.With("#D99A86").Egg(new(0, 0.4f, -0.3f), new(0.22f, 0.5f, 0.14f), 0.25f, 7, 5);
                }
            }
        }
        s = f.On(Bone.Body);
        // The collar belongs to the body, so it stays put when the head turns. It is tipped by 62
        // degrees to lie around the slanting neck, with the bell just outside its 0.9 radius.
        using (s.Move(0, 2.9f, -1.55f))
        using (s.Turn(62, 0, 0))
        {
            s.With("#C0453E").Lathe([new(0.78f, -0.16f), new(0.9f, -0.12f), new(0.9f, 0.12f), new(0.78f, 0.16f)], 14, 60);
            s.With(Gold).Ball(0, 0, -0.98f, 0.2f, 7, 5);
        }
    }

    /// <summary>
    /// No spike reaches a height of 1, the topmost being at 33/34, so this limit drops none of
    /// them.
    /// </summary>
    [Figure("sootling", Basic = Strike.Bite)]
    public static void Sootling(Figure f) => Soot(f, highestSpike: 1);

    /// <summary>
    /// Draws the round body, limbs, spikes and face. highestSpike is the height, on a ball of
    /// radius 1, above which spikes are left out to make room for headwear.
    /// </summary>
    static void Soot(Figure f, float highestSpike)
    {
        Ink soot = "#3A3142";
        f.Height = 0.66f;
        f.Pivots[(int)Bone.Head] = new(0, 1.4f, 0);
        f.Pivots[(int)Bone.Chest] = new(0, 2.6f, -1);
        f.Shoulders(1.5f, 2.3f, 2.2f, 1.8f, -0.4f);
        foreach (var side in (int[])[1, -1])
        {
            f.On(side > 0 ? Bone.LegL : Bone.LegR).With(soot.Times(0.7f))
                .Tube([new(side * 0.6f, 1.4f, 0), new(side * 0.65f, 0.3f, 0)], [0.2f, 0.18f], 6);
            // Sets no ink, so the foot takes the one the leg has just been given; the hand below
            // does the same after its arm.
            f.On(side > 0 ? Bone.LegL : Bone.LegR).Egg(new(side * 0.68f, 0.2f, -0.2f), new(0.36f, 0.24f, 0.5f), 0.18f, 8, 4);
            f.On(side > 0 ? Bone.ArmL : Bone.ArmR).With(soot.Times(0.7f))
                .Tube([new(side * 1.4f, 2.4f, 0), new(side * 2.1f, 1.9f, -0.4f)], [0.2f, 0.17f], 6);
            f.On(side > 0 ? Bone.HandL : Bone.HandR).Ball(side * 2.25f, 1.75f, -0.45f, 0.34f, 8, 5);
        }
        var s = f.On(Bone.Head);
        using (s.Move(0, 2.9f))
        {
            s.With(soot).Ball(0, 0, 0, 1.75f, 18, 12);
            for (var i = 0; i < 34; i++)
            {
                // Spreads 34 directions evenly over a sphere: equal steps in height, and a turn by
                // the golden angle of about 2.4 radians between neighbours. Heights run from 0.97
                // down to -0.97, and the square root below makes out_ a vector of length 1.
                var y = 1 - 2 * (i + 0.5f) / 34;
                var (sin, cos) = MathF.SinCos(i * 2.39996f);
                var out_ = new Vector3(cos * MathF.Sqrt(1 - y * y), y, sin * MathF.Sqrt(1 - y * y));
                // Leaves out spikes above the limit, and those that point forward unless they sit
                // low, which keeps the face clear. With a limit of 0.1 the first 15 go, since
                // number 14 is at 0.147 and number 15 at 0.088.
                if (out_.Y > highestSpike || out_.Z < -0.72f && out_.Y > -0.55f) continue;
                // Starts at 1.5, inside the ball of radius 1.75, so the open root is hidden.
                s.With(soot.Times(0.8f)).Tube([out_ * 1.5f, out_ * 2.4f], [0.3f, 0.01f], 5, false);
            }
            foreach (var side in (int[])[-1, 1])
            {
                s.With("#FFF8E6").Egg(new(side * 0.62f, 0.3f, -1.42f), new(0.5f, 0.56f, 0.3f), 0, 12, 7);
                // The pupils stand closer together than the whites, 0.54 against 0.62, and come
                // out to -1.8 where the whites end at -1.72.
                s.With("#18121C").Egg(new(side * 0.54f, 0.24f, -1.7f), new(0.22f, 0.26f, 0.1f), 0, 8, 5);
            }
            s.With("#E0566A").Egg(new(0, -0.62f, -1.55f), new(0.42f, 0.08f, 0.14f), 0.26f, 9, 4);
        }
    }

    [Figure("grandmother-soot", Basic = Strike.Slam)]
    public static void GrandmotherSoot(Figure f)
    {
        // Has to come first, because Soot sets a Height of its own that the next line replaces.
        // The low spike limit frees the upper half of the ball for the bonnet.
        Soot(f, highestSpike: 0.1f);
        f.Height = 1.02f;
        var s = f.On(Bone.Head);
        using (s.Move(0, 2.9f))
        {
            s.With(Cream).Lathe([new(1.95f, 0.75f), new(2.05f, 0.95f), new(1.7f, 1.5f), new(1, 2.1f), new(0, 2.3f)], 20, 60);
            for (var i = 0; i < 16; i++)
            {
                // Sixteen balls at steps of 22.5 degrees form the frill, in the cream ink left
                // over from the bonnet.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
                s.Ball(cos * 2.1f, 0.85f, sin * 2.1f, 0.34f, 8, 5);
            }
            s.With("#C0453E").Ball(0, 1.25f, -1.85f, 0.26f, 8, 5);
            foreach (var side in (int[])[-1, 1])
                using (s.Move(side * 0.62f, 0.25f, -1.78f))
                using (s.Turn(90, 0, 0))
                    s.With(Gold).Lathe([new(0.56f, -0.08f), new(0.7f, -0.08f), new(0.7f, 0.08f), new(0.56f, 0.08f)], 14, 60);
        }
        // Drawn after the head's Move has ended, so these are figure positions. The stick passes
        // through the right hand at x = -2.25.
        f.On(Bone.HandR).With("#5A5560").Tube(new(-2.25f, 0.6f, -0.6f), new(-2.25f, 3.6f, -0.5f), 0.13f, null, 6);
    }

    /// <summary>
    /// A walking pile of stones. The rocks are drawn while Vary and Wash are set, and the face and
    /// sprout after both have been cleared.
    /// </summary>
    [Figure("cairn-walker", Basic = Strike.Slam, Weight = 1.5f, Wears = Coat.Stone)]
    public static void CairnWalker(Figure f)
    {
        Ink rock = "#8A93A0", moss = "#7FA84E", eye = ((Ink)"#5CF0D4").Glowing(2.4f);
        f.Height = 1.14f;
        f.Pivots[(int)Bone.Body] = new(0, 1.4f, 0);
        f.Pivots[(int)Bone.Head] = new(0, 4.4f, 0);
        f.Shoulders(1.7f, 3.9f, 2.3f, 1.9f, -0.2f);
        f.Shape.Vary = 0.12f;
        // Grows moss on faces that look up. Nothing happens up to a normal.Y of 0.45; at 0.6 the
        // share is 0.33, and a flat top reaches the cap of 0.85. The sine then scales this by 0.2
        // to 1 from place to place, so the cover is patchy.
        f.Shape.Wash = (at, normal, colour) => colour == eye.Colour
            ? colour
            : Vector3.Lerp(
                colour, moss.Colour, Math.Clamp((normal.Y - 0.45f) * 2.2f, 0, 0.85f) * (0.6f + 0.4f * MathF.Sin(at.X * 4 + at.Z * 5)));
        foreach (var side in (int[])[1, -1])
        {
            Rock(side > 0 ? Bone.LegL : Bone.LegR, side * 0.85f, 0.7f, -0.1f, 1.3f, 1.35f, 1.6f, side * 4);
            Rock(side > 0 ? Bone.ArmL : Bone.ArmR, side * 2, 3.6f, 0, 1.15f, 1.4f, 1.3f, side * 12);
            Rock(side > 0 ? Bone.HandL : Bone.HandR, side * 2.35f, 1.75f, -0.2f, 1.65f, 1.8f, 1.7f, side * 7);
        }
        // Leaving the tilt aside, the body stones span 1.35 to 2.55 and 2.5 to 4.3, and the head
        // starts at 4.55. The head's pivot at 4.4 lies in that gap, so it turns without dragging
        // at the shoulders.
        Rock(Bone.Body, 0.05f, 1.95f, 0, 2.7f, 1.2f, 2, 3);
        Rock(Bone.Body, -0.05f, 3.4f, 0, 3.5f, 1.8f, 2.4f, -4);
        Rock(Bone.Head, 0, 5.5f, -0.1f, 2.5f, 1.9f, 2.1f, 4);
        Rock(Bone.Head, -0.1f, 6.75f, 0, 1.8f, 1.1f, 1.6f, -6);
        // Cleared before the face is drawn, so that eyes, brows, mouth and leaves keep their plain
        // inks.
        f.Shape.Wash = null;
        f.Shape.Vary = 0;
        var s = f.On(Bone.Head);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(eye).Egg(new(side * 0.58f, 5.6f, -1.13f), new(0.26f, 0.28f, 0.12f), 0, 9, 6);
            using (s.Move(side * 0.62f, 6, -1.15f))
            using (s.Turn(0, 0, side * 20)) s.With("#4A505E").Tube(new(-0.42f, 0, 0), new(0.42f, 0, 0), 0.12f, null, 5);
        }
        s.With("#3F404C")
            .Tube([new(-0.5f, 4.95f, -1.18f), new(-0.2f, 5.08f, -1.2f), new(0.1f, 4.95f, -1.2f), new(0.45f, 5.06f, -1.16f)], [0.06f], 4);
        s.With("#8FC25A").Curve(new(0.2f, 7.2f, 0), new(0.2f, 7.8f, 0), new(0.4f, 8.1f, 0), 0.08f, 0.05f, 4, 5);
        foreach (var side in (int[])[-1, 1])
        {
            // A leaf begins at the stem's tip, 0.4 across and 8.1 up. u runs along it and v
            // across; the last sine is zero at both ends and lifts the edges apart in the middle.
            s.Sheet(4, 2, (u, v) =>
                new(
                    0.4f + side * u * 0.95f,
                    8.1f + 0.45f * MathF.Sin(u * 2.6f) - 0.1f * u + (v - 0.5f) * 0.6f * MathF.Sin(u * MathF.PI),
                    (v - 0.5f) * 0.4f));
        }

        // Places one stone by its centre and turns it there. A single tilt gives all three angles,
        // so 12 becomes 6, 36 and 12 degrees, and neighbouring stones look unlike. Rounding
        // follows the shorter of width and height.
        void Rock(Bone bone, float x, float y, float z, float width, float height, float depth, float tilt)
        {
            var part = f.On(bone);
            using (part.Move(x, y, z))
            using (part.Turn(tilt * 0.5f, tilt * 3, tilt))
                part.With(rock).Box(default, new(width, height, depth), MathF.Min(width, height) * 0.24f);
        }
    }

    /// <summary>Both versions look the same way: the game mirrors figures that go left.</summary>
    [Figure("millstone-left")]
    public static void MillstoneLeft(Figure f) => Millstone(f);

    /// <summary>
    /// Draws the same body as the left one; what sets the two apart is the attribute.
    /// </summary>
    [Figure("millstone-right", Basic = Strike.Spin, Armless = true, Weight = 2)]
    public static void MillstoneRight(Figure f) => Millstone(f);

    /// <summary>
    /// The wheel has a radius of 3.1 and its centre, the body pivot, is 3.1 up, so it touches the
    /// ground and spins about its hub.
    /// </summary>
    static void Millstone(Figure f)
    {
        Ink stone = "#A59C92", groove = "#6E665F", face = "#7E766E";
        f.Height = 1.1f;
        f.Pivots[(int)Bone.Body] = new(0, 3.1f, 0);
        f.Pivots[(int)Bone.Chest] = new(0, 3.1f, -1);
        var s = f.On(Bone.Body);
        using (s.Move(0, 3.1f))
        {
            // Tips the lathe's axis forward, so that local +y becomes the front. When the block
            // ends the axes are upright again, and the face is placed in those.
            using (s.Turn(-90, 0, 0))
            {
                s.With(stone).Lathe(
                    [
                        new(0, -0.9f), new(2.8f, -0.9f), new(3.1f, -0.65f), new(3.1f, 0.65f), new(2.8f, 0.9f), new(1.7f, 0.9f),
                        new(1.6f, 0.8f), new(0, 0.8f),
                    ],
                    22, 40);
                // Cuts 14 slanted grooves about 25.7 degrees apart. The order matters: turn to the
                // place, move out to 2.2, then slant by 24 about the groove's own middle.
                for (var i = 0; i < 14; i++)
                    using (s.Turn(0, i * 360f / 14, 0))
                    using (s.Move(2.2f, 0.9f, 0))
                    using (s.Turn(0, 24, 0)) s.With(groove).Box(0, 0, 0, 1.1f, 0.1f, 0.2f, 0.03f, Sides.Bottom);
                // Fills the hollow of the ring. At 1.62 it is a little wider than the hollow's
                // 1.6, so no slit shows, and at 0.86 it stays behind the ring's front at 0.9.
                s.With(face).Lathe([new(1.62f, 0.84f), new(0, 0.86f)], 18, 40);
            }
            foreach (var side in (int[])[-1, 1])
            {
                s.With(((Ink)"#FFE27A").Glowing(0.7f)).Egg(new(side * 0.62f, 0.24f, -0.92f), new(0.34f, 0.38f, 0.16f), 0, 10, 6);
                s.With("#20161A").Egg(new(side * 0.56f, 0.2f, -1.05f), new(0.13f, 0.2f, 0.06f), 0, 7, 4);
                using (s.Move(side * 0.66f, 0.74f, -0.98f))
                using (s.Turn(0, 0, side * 20)) s.With("#3A3432").Tube(new(-0.46f, 0, 0), new(0.46f, 0, 0), 0.15f, null, 5);
            }
            s.With("#2A2024").Box(0, -0.72f, -0.9f, 1.5f, 0.55f, 0.16f, 0.1f, Sides.Back);
            // Teeth 0.24 wide at steps of 0.28 leave gaps of 0.04 and end at 0.68, inside the
            // mouth's half width of 0.75.
            for (var i = 0; i < 5; i++) s.With(Cream).Box(-0.56f + i * 0.28f, -0.72f, -0.98f, 0.24f, 0.44f, 0.1f, 0.05f, Sides.Back);
        }
    }

    /// <summary>Shown for characters that have no figure yet.</summary>
    [Figure("Template_Placeholder_Character")]
    public static void Placeholder(Figure f)
    {
        // Sets no pivots, so the arms run between those the figure already has.
        f.Legs("#8A8494", "#6A6474");
        f.Torso("#A9A4B4");
        f.Arms("#A9A4B4", "#C9C4D4");
        f.On(Bone.Head).With("#C9C4D4").Egg(new(0, 5.25f, 0), new(1.26f, 1.3f, 1.2f), 1.22f, 18, 11, 0.92f);
    }
}
