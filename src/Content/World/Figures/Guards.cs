/*
 * Models toy people and creatures, one method each, with the Figure attribute giving the name and
 * the way of moving. A method takes a Figure, sets height and joints where they differ from the
 * usual, adds the body, and then headgear and things in the hands. Parts go into the figure's one
 * Shape at the joint that On chose last, so On must be called again before parts of another joint.
 * Coordinates are unscaled, with the front towards -z and the left hand at +x; Bake applies Height
 * later. Grip reads Pivots, so Shoulders has to come before it.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

static class Guards
{
    /// <summary>
    /// Keeps the usual joints and the default height of 1.15, so the pike's upper end at 8.1 comes
    /// out at about 9.3 in the model.
    /// </summary>
    [Figure("gate-pikeman", Basic = Strike.Thrust, Holds = Hold.Staff, Wears = Coat.Mail)]
    public static void GatePikeman(Figure f)
    {
        Ink hair = "#8E5A32", mail = "#7D8296", skin = "#EDB088";
        f.Legs("#4E4A55", "#4A3024");
        f.Torso(mail, 1.12f, 1.06f, 1.26f);
        f.Tabard(Defender, Gold, 1.25f, 1.12f);
        f.Belt(2.13f, 1.2f, Leather);
        f.Arms(mail.Times(1.1f), "#8A5A38", 1.02f, "#5B5866");
        f.Face(skin, hair, 1, Mouth.Smile, 10);
        f.Moustache(hair, 1.3f, 0.1f);
        var s = f.On(Bone.Head);
        // The blocks nest: the tilt of 6 degrees acts inside the moved frame, so the helmet leans
        // about its own base at 5.85 and not about the feet. Both end with the block, and the pike
        // is again placed in figure coordinates.
        using (s.Move(0, 5.85f))
        using (s.Turn(6, 0, 0))
        {
            // A lathe outline is a list of radius and height, here from the rim upwards; the last
            // point has radius 0, which closes the crown.
            s.With(((Ink)"#93A0B6").Shiny(0.5f))
                .Lathe([new(1.3f, 0), new(1.3f, 0.45f), new(1, 0.95f), new(0.45f, 1.2f), new(0, 1.26f)], 18, 50);
            s.With(Brass).Lathe([new(1.22f, -0.1f), new(2.05f, -0.36f), new(2.16f, -0.26f), new(2.02f, -0.12f), new(1.34f, 0.12f)], 22, 60);
            s.Tube([new(0, 0.1f, -1.34f), new(0, 0.8f, -1.04f), new(0, 1.26f, 0), new(0, 0.8f, 1.04f)], [0.15f], 6);
            s.Ball(0, 1.42f, 0, 0.24f, 8, 5);
        }
        // On returns the same Shape as before. What matters is that it switches the joint: without
        // this call the pike would turn with the head.
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        // The grip is the usual right hand plus Grip's offset: (-1.6, 1.7, -0.2). The foot of the
        // pike, 1.7 lower, so stands at height 0; a change to the hand's height has to change this
        // number too.
        s.Pike(grip + new Vector3(0, -1.7f, 0), grip + new Vector3(0, 6.4f, 0));
        // The pennant flies outwards, to -x, as u goes from 0 to 1. It is 0.95 tall at the shaft
        // and 0.95 * 0.2 = 0.19 at the tip, and the sine gives it a ripple in depth.
        s.With(Defender)
            .Sheet(4, 2, (u, v) => grip + new Vector3(-u * 1.5f, 6 - v * 0.95f * (1 - u * 0.8f) - u * 0.15f, 0.12f * MathF.Sin(u * 7)));
        // Pivots are positions in the figure, not offsets from the parent. MuzzleOn is still
        // HandR, so this point near the pike's head follows the hand.
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0, 6, 0);
    }

    [Figure("slate-slinger", Basic = Strike.Throw, Holds = Hold.Staff)]
    public static void SlateSlinger(Figure f)
    {
        Ink hair = "#2C2E46", cloth = "#6E7C92", skin = "#D9976C", band = "#E8953C";
        f.Height = 1.06f;
        f.Legs("#5A5048", "#4A3024", 0.5f, 0.92f);
        f.Torso("#E0A040", 0.95f, 0.96f, 1.2f, 1.1f);
        f.Collar(cloth, 1.14f, 3.74f, 0.34f);
        f.Arms(cloth, skin, 0.92f, Leather);
        f.Face(skin, hair, 0.97f, Mouth.Smile, 10);
        var s = f.On(Bone.Head);
        using (s.Move(0, 5.25f))
        {
            // Three freckles on each cheek: x is 0.62, 0.75 and 0.88, the middle one sits 0.12
            // lower, and z moves back by 0.07 a step to follow the round of the face.
            foreach (var side in (int[])[-1, 1])
                for (var i = 0; i < 3; i++)
                    s.With("#B8704A").Ball(side * (0.62f + i * 0.13f), -0.16f - i % 2 * 0.12f, -1.1f + i * 0.07f, 0.05f, 5, 3);
            // curls
            for (var i = 0; i < 13; i++)
            {
                // Steps of 2.4 radians, close to the golden angle, and a radius that grows with
                // the root of i spread the curls evenly over the skull. The last, i = 12, has
                // radius 1.15 and lies about 0.56 lower than the first. The 12 is the count less
                // one, so change both together.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var r = MathF.Sqrt(i / 12f) * 1.15f;
                s.With(hair.Times(0.9f + i % 3 * 0.15f)).Ball(sin * r, 1.28f - r * r * 0.42f, cos * r * 0.95f + 0.12f, 0.52f, 8, 5);
            }
            s.With(band).Lathe([new(1.24f, 0.5f), new(1.34f, 0.54f), new(1.3f, 0.78f), new(1.2f, 0.8f)], 18, 60);
            s.Sheet(2, 2, (u, v) => new(1.25f + u * 0.7f, 0.75f - v * 0.3f + u * 0.25f * (v - 0.5f) * 2, 0.35f + 0.2f * u));
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        // Shaft and prongs join by repeated numbers: all meet at 0.1 beside and 4.2 above the
        // grip, and the prongs spread 0.6 to either side of that. Move one and the others must
        // follow.
        s.With("#9A6A3C")
            .Tube([grip + new Vector3(0, -1.5f, 0), grip + new Vector3(0, 3.2f, 0), grip + new Vector3(0.1f, 4.2f, 0)], [0.13f], 6);
        s.With("#6B4022")
            .Tube([grip + new Vector3(0.1f, 4.2f, 0), grip + new Vector3(-0.5f, 4.9f, 0), grip + new Vector3(-0.3f, 5.3f, 0)], [0.09f], 5);
        s.Tube([grip + new Vector3(0.1f, 4.2f, 0), grip + new Vector3(0.7f, 4.9f, 0), grip + new Vector3(0.5f, 5.3f, 0)], [0.09f], 5);
        // The block is 0.95 wide around x = 0.1, so it reaches from -0.375 to 0.575 and takes in
        // the prong ends at -0.3 and 0.5. Its underside at 5.05 lies below their tips at 5.3, so
        // it looks wedged in the fork.
        s.With(Slate).Box(grip.X + 0.1f, grip.Y + 5.4f, grip.Z, 0.95f, 0.7f, 0.7f, 0.2f);
        // The same offset as the middle of the block, so that a throw starts at the stone.
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0.1f, 5.4f, 0);
    }

    [Figure("adder-keeper", Basic = Strike.Stab, Holds = Hold.Knives)]
    public static void AdderKeeper(Figure f)
    {
        Ink hood = "#5F8048", skin = "#E6B28C", snake = "#8CC83C";
        f.Height = 1.08f;
        f.Legs("#4E5040", "#4A3428", 0.47f, 0.92f);
        f.Robe(hood.Times(0.9f), "#C9B45A", 0.92f, 0.96f);
        f.Belt(2.2f, 1, Rope, false);
        f.Arms(hood.Times(1.1f), skin, 0.94f, "#C9B45A");
        f.Face(skin, "#5A3424", 0.95f, Mouth.Smile, 14);
        f.On(Bone.Head).With("#6A4028").Egg(new(0, 5.98f, -0.46f), new(1.1f, 0.46f, 0.82f), 0.2f, 12, 5);
        f.Hood(hood, 0.55f, 112);
        // a snake around her shoulders
        var s = f.On(Bone.Body);
        // The snake belongs to Body although it rises to the height of her face, so it stays on
        // the shoulders when the head turns. The second list has a radius for each of the seven
        // points, from a thin tail to the neck; a new point needs a radius as well. A list with
        // one number, as in other tubes, serves for the whole length.
        s.With(snake).Tube(
            [
                new(-1.3f, 3.3f, 0.6f), new(-0.9f, 3.95f, -0.5f), new(0.2f, 3.5f, -1.15f), new(1.2f, 3.8f, -0.7f), new(1.75f, 4.3f, -0.6f),
                new(1.9f, 4.9f, -0.9f), new(1.75f, 5.2f, -1.3f),
            ],
            [0.05f, 0.2f, 0.24f, 0.24f, 0.22f, 0.22f, 0.2f],
            7);
        // The head overlaps the tube's last point at (1.75, 5.2, -1.3); eyes and tongue are placed
        // around the same x of 1.72 and have to move with it.
        s.Egg(new(1.72f, 5.24f, -1.5f), new(0.32f, 0.24f, 0.42f), 0.16f, 9, 5);
        foreach (var side in (int[])[-1, 1]) s.With("#FFE04A").Ball(1.72f + side * 0.2f, 5.38f, -1.62f, 0.08f, 5, 4);
        s.With("#D2404A").Tube([new(1.72f, 5.16f, -1.85f), new(1.72f, 5.12f, -2.25f)], [0.04f], 4, false);
        // Both hands share one Shape, so the joint is chosen anew in each round before anything is
        // added.
        foreach (var hand in (Bone[])[Bone.HandL, Bone.HandR])
        {
            s = f.On(hand);
            var grip = f.Grip(hand);
            s.With("#5A3A28").Tube(grip + new Vector3(0, 0, 0.25f), grip + new Vector3(0, 0, -0.5f), 0.13f, null, 6);
            // The blade begins where the handle ends, 0.5 in front of the grip, then bends upwards
            // and thins to 0.01 for a point.
            s.With(snake.Towards(Steel, 0.6f).Shiny(0.5f)).Tube(
                [
                    grip + new Vector3(0, 0, -0.5f),
                    grip + new Vector3(0, 0.1f, -1.1f),
                    grip + new Vector3(0, 0.5f, -1.55f),
                    grip + new Vector3(0, 0.95f, -1.5f),
                ],
                [0.16f, 0.15f, 0.1f, 0.01f], 4, false);
        }
    }

    /// <summary>
    /// At 1.3 the weight just reaches the limit for heavy steps in FigureSounds; anything lower
    /// would give him light ones.
    /// </summary>
    [Figure("oath-warden", Basic = Strike.Slam, Weight = 1.3f, Holds = Hold.ClubAndShield, Wears = Coat.Mail)]
    public static void OathWarden(Figure f)
    {
        Ink plate = ((Ink)"#A9B6CC").Shiny(0.6f), plume = "#D2445C";
        f.Height = 1.2f;
        // Moves the joints before Arms and Grip are called: the grips below become (-1.85, 1.65,
        // -0.2) and (1.85, 1.65, -0.2).
        f.Shoulders(1.35f, 3.7f, 1.85f, 1.95f);
        f.Legs(plate.Times(0.7f), plate.Times(0.5f), 0.6f, 1.1f);
        f.Torso("#6A6F86", 1.22f, 1.22f, 1.42f, 0.85f);
        f.Tabard(Defender, Gold, 1.2f, 1.22f, 3);
        f.Belt(2.13f, 1.3f, Leather);
        f.Arms(plate, "#5A5E72", 1.18f, plate.Times(0.8f));
        var s = f.On(Bone.Body);
        foreach (var side in (int[])[-1, 1]) s.With(plate).Egg(new(side * 1.4f, 3.75f, 0), new(0.78f, 0.55f, 0.78f), 0.3f, 12, 6);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.1f))
        {
            // a bucket helmet
            s.With(plate)
                .Lathe([new(1.2f, -1.15f), new(1.3f, -1.05f), new(1.34f, 0.2f), new(1.24f, 1.3f), new(1.1f, 1.42f), new(0, 1.5f)], 20, 45);
            // The dark slit is a band around the front, with a radius up to 1.36 against at most
            // 1.34 for the helmet, so it lies just outside the metal and is not swallowed by it.
            s.With("#241F30").Lathe([new(1.345f, -0.02f), new(1.36f, 0), new(1.36f, 0.46f), new(1.345f, 0.48f)], 16, 60, 0, 206, 128);
            s.With(Brass).Box(0, 0.2f, -1.32f, 0.34f, 2.5f, 0.2f, 0.07f, Sides.Back);
            // This brow and the slit are arcs with a common middle: 200 + 140 / 2 and 206 + 128 /
            // 2 are both 270, the front. To widen one, lower the first number by half of what the
            // second gains.
            s.Lathe([new(1.34f, 0.48f), new(1.42f, 0.5f), new(1.4f, 0.66f), new(1.32f, 0.68f)], 20, 60, 0, 200, 140);
            foreach (var side in (int[])[-1, 1])
            {
                // At x = 0.48 the slit's surface lies at z = -1.27, so the eyes are centred on it
                // and their front halves show.
                s.With(((Ink)"#FFE9A8").Glowing(1.1f)).Egg(new(side * 0.48f, 0.23f, -1.27f), new(0.17f, 0.18f, 0.1f), 0, 8, 5);
                // Four breathing holes on each side: i % 2 picks the column and i / 2 the row, so
                // i = 3 is the outer hole of the lower row. The outer column lies 0.1 further
                // back, along the curve.
                for (var i = 0; i < 4; i++)
                    s.With("#3A3F54").Ball(side * (0.42f + i % 2 * 0.3f), -0.35f - i / 2 * 0.32f, -1.24f + i % 2 * 0.1f, 0.08f, 5, 3);
            }
            s.With(plume).Tube(
                [new(0, 1.4f, 0), new(0.2f, 2.1f, 0.1f), new(0.9f, 2.3f, 0.4f), new(1.7f, 1.7f, 0.8f), new(2, 0.8f, 1)],
                [0.28f, 0.46f, 0.5f, 0.4f, 0.05f],
                9);
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        s.With("#6B4022").Tube(grip + new Vector3(0, -0.9f, 0), grip + new Vector3(0, 2.3f, 0), 0.19f, null, 7);
        s.With(Steel).Ball(grip.X, grip.Y + 2.6f, grip.Z, 0.66f, 10, 7);
        // Six flanges, 60 degrees apart, stand at 0.62 from the middle of a ball of radius 0.66,
        // so that they are sunk into it and none floats.
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            s.With(Brass).Box(grip.X + sin * 0.62f, grip.Y + 2.6f, grip.Z + cos * 0.62f, 0.26f, 0.9f, 0.26f, 0.08f);
        }
        s = f.On(Bone.HandL);
        grip = f.Grip(Bone.HandL);
        using (s.Move(grip.X + 0.35f, grip.Y + 0.5f, grip.Z - 0.75f))
        {
            // The outline runs around the shield without repeating its first corner. Both boards
            // use it, so a new shape changes rim and field together.
            Vector2[] kite = [new(-1.2f, 1.5f), new(1.2f, 1.5f), new(1.25f, 0.1f), new(0, -2), new(-1.25f, 0.1f)];
            s.With(Brass).Board(kite, 0.26f, 0.08f);
            // The field is the same board at 0.84 of the size, set 0.1 forward so that the brass
            // does not cover it. A rim of about 0.2 is left at the sides; the 1 keeps the
            // thickness.
            using (s.Move(0, 0.02f, -0.1f)) using (s.Stretch(0.84f, 0.84f, 1)) s.With(Defender).Board(kite, 0.22f, 0.06f);
            s.With(Cream).Box(0, 0.1f, -0.24f, 0.3f, 2.2f, 0.08f, 0.03f, Sides.Back);
            s.Box(0, 0.55f, -0.24f, 1.6f, 0.3f, 0.08f, 0.03f, Sides.Back);
        }
    }

    [Figure("poultice-monk", Basic = Strike.Throw, Holds = Hold.Pot)]
    public static void PoulticeMonk(Figure f)
    {
        Ink robe = "#9A7650", skin = "#F3C39C", hair = "#7E5A3A";
        f.Legs("#4A4038", "#6B4026", 0.5f);
        f.Robe(robe, robe.Times(0.75f), 1.05f, 1.2f);
        f.Collar(robe.Times(0.8f), 1.3f, 3.74f, 0.32f);
        f.Belt(2.2f, 1.24f, Rope, false);
        f.Arms(robe.Times(1.08f), skin, 1.08f, robe.Times(0.8f));
        f.Face(skin, hair, 1.02f, Mouth.Smile, -8, 1, true);
        var s = f.On(Bone.Head);
        using (s.Move(0, 5.25f))
        {
            // The outline stops at radius 0.9 and does not reach 0, which leaves the crown of the
            // head bare. The arc's middle is 312 + 276 / 2 = 450, the same as 90 and thus the back
            // of the head; the gap of 84 degrees is over the face.
            s.With(hair)
                .Lathe([new(1.2f, -0.5f), new(1.42f, -0.15f), new(1.44f, 0.5f), new(1.18f, 0.92f), new(0.9f, 0.98f)], 18, 80, 0, 312, 276);
        }
        // a bunch of herbs
        s = f.On(Bone.HandL);
        var grip = f.Grip(Bone.HandL);
        using (s.Move(grip.X, grip.Y + 0.05f, grip.Z - 0.5f))
        {
            // The outline goes up the outside, over the lip at 0.3 and back to the middle at 0.2,
            // so the bowl has an inside to look into.
            s.With("#C9D8A0").Lathe([new(0, -0.4f), new(0.45f, -0.35f), new(0.68f, 0.2f), new(0.62f, 0.3f), new(0, 0.2f)], 12, 50);
            for (var i = 0; i < 6; i++)
            {
                var turn = i * 60f;
                using (s.Turn(0, turn, 0))
                {
                    // The sine makes a leaf 0 wide at both ends and 0.5 in the middle. Over its
                    // length it rises from 0.15 to 1.25, and u * u bends it outwards late, from
                    // 0.15 to 0.65. The brightness goes through 0.85, 1.05 and 1.25, twice around
                    // the bunch.
                    s.With(((Ink)"#4FA04A").Times(0.85f + i % 3 * 0.2f))
                        .Sheet(4, 2, (u, v) => new((v - 0.5f) * 0.5f * MathF.Sin(u * MathF.PI), 0.15f + u * 1.1f, 0.15f + u * u * 0.5f));
                }
            }
        }
        s = f.On(Bone.HandR);
        grip = f.Grip(Bone.HandR);
        // Points down from the hand, and thickens from 0.11 to 0.2 at the lower end.
        s.With("#9A6A3C").Tube(grip + new Vector3(0, 0.5f, 0.1f), grip + new Vector3(0, -1, -0.3f), 0.11f, 0.2f, 7);
    }

    /// <summary>
    /// Built from gems alone, without the shared legs, torso, arms or face, so nothing but the
    /// numbers here keeps the parts on their joints.
    /// </summary>
    [Figure("glass-sentinel", Basic = Strike.Swing, Weight = 1.15f, Holds = Hold.Club, Wears = Coat.Glass)]
    public static void GlassSentinel(Figure f)
    {
        Ink pale = ((Ink)"#A9E8F4").Shiny(0.8f).Glowing(0.12f),
            mid = ((Ink)"#5CC6DC").Shiny(0.8f).Glowing(0.1f),
            deep = ((Ink)"#2C8CAE").Shiny(0.8f).Glowing(0.08f);
        f.Height = 1.24f;
        // Ten times the 0.02 that the constructor sets, and set before the first gem is added.
        f.Shape.Vary = 0.2f;
        f.Shoulders(1.45f, 3.75f, 1.95f, 1.9f);
        // The gems have to enclose the pivots set above: the hand turns at (1.95, 1.9, -0.1),
        // between the ends of its gem at 1.1 and 2.1. If Shoulders changes, these numbers must
        // too, or the limbs swing about a point outside themselves.
        foreach (var side in (int[])[1, -1])
        {
            f.On(side > 0 ? Bone.LegL : Bone.LegR).Gem(new(side * 0.62f, 0, -0.1f), new(side * 0.6f, 1.7f, 0), 0.68f, 0.5f, deep);
            f.On(side > 0 ? Bone.ArmL : Bone.ArmR).Gem(new(side * 1.95f, 1.95f, -0.1f), new(side * 1.5f, 4.35f, 0), 0.42f, 0.66f, mid);
            f.On(side > 0 ? Bone.HandL : Bone.HandR)
                .Gem(new(side * 1.95f, 1.1f, -0.15f), new(side * 1.95f, 2.1f, -0.1f), 0.36f, 0.52f, pale);
            // crystals on the shoulders
            f.On(Bone.Body).Gem(new(side * 1.3f, 3.6f, 0.2f), new(side * 2.4f, 5, 0.3f), 0.4f, 0.05f, pale);
        }
        var s = f.On(Bone.Body);
        // Neighbouring gems overlap so that no gap opens: this one ends at 2.6 and the next begins
        // at 2.3; the head ends at 5.2 and the crown begins at 5.15.
        s.Gem(new(0, 1.2f, 0), new(0, 2.6f, 0), 0.85f, 1.05f, deep);
        s.Gem(new(0, 2.3f, 0), new(0, 4.2f, 0), 1.02f, 1.4f, mid);
        s = f.On(Bone.Head);
        s.Gem(new(0, 3.9f, -0.1f), new(0, 5.2f, -0.1f), 0.62f, 1.14f, mid);
        s.Gem(new(0, 5.15f, -0.1f), new(0, 7.7f, 0), 1.15f, 0.02f, pale);
        // Multiplying the turn by side mirrors the slant, so the two eyes lean against each other.
        foreach (var side in (int[])[-1, 1])
            using (s.Move(side * 0.45f, 5.25f, -1.12f))
            using (s.Turn(0, 0, side * 16)) s.With(((Ink)"#FFFFFF").Glowing(1.6f)).Box(0, 0, 0, 0.5f, 0.22f, 0.14f, 0.06f);
        s.With("#1E5A78").Box(0, 4.5f, -0.92f, 0.62f, 0.13f, 0.14f, 0.04f);
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        // The sword is one more gem that shrinks to 0.02. It starts 0.3 below the grip, so the
        // hand closes around its thick end.
        s.Gem(grip + new Vector3(0, -0.3f, -0.1f), grip + new Vector3(0, 4.4f, -0.3f), 0.42f, 0.02f, pale);
    }

    [Figure("drum-sergeant", Basic = Strike.Drum, Holds = Hold.Drum)]
    public static void DrumSergeant(Figure f)
    {
        Ink coat = "#3C62A8", skin = "#F0B088", hair = "#D9782E", hat = "#252C48";
        f.Legs(Cream, "#2E2630", 0.55f, 1.02f);
        f.Torso(coat, 1.08f, 1.1f, 1.22f, 1.2f, Cream);
        f.Arms(coat, Cream, 1, Gold);
        f.Collar("#D2445C", 0.9f, 3.92f, 0.2f);
        var s = f.On(Bone.Body);
        foreach (var side in (int[])[-1, 1])
        {
            // The buttons go down in steps of 0.34 and forward by 0.05 each, since the coat bulges
            // towards the belly.
            for (var i = 0; i < 3; i++) s.With(Gold).Ball(side * 0.4f, 3.62f - i * 0.34f, -0.94f - i * 0.05f, 0.11f, 6, 4);
            s.With(Gold).Egg(new(side * 1.2f, 3.8f, 0), new(0.64f, 0.26f, 0.62f), 0.14f, 12, 5);
            for (var i = 0; i < 5; i++)
            {
                // The angles run from -1.2 to 1.2 radians, where the cosine stays positive. Times
                // side, that puts the fringe on the outer half of each shoulder and none against
                // the neck.
                var (sin, cos) = MathF.SinCos(i * 0.6f - 1.2f);
                s.Tube(
                    [new(side * (1.2f + cos * 0.54f), 3.74f, sin * 0.54f), new(side * (1.26f + cos * 0.6f), 3.3f, sin * 0.58f)],
                    [0.09f], 4, false);
            }
        }
        f.Face(skin, hair, 1, Mouth.None, 14);
        f.Moustache(hair, 1.45f, -0.25f);
        s = f.On(Bone.Head);
        foreach (var side in (int[])[-1, 1]) s.With(hair).Egg(new(side * 1.14f, 4.85f, -0.42f), new(0.28f, 0.55f, 0.4f), 0.4f, 8, 5);
        using (s.Move(0, 5.8f))
        {
            s.With(hat).Lathe([new(1.28f, 0), new(1.34f, 0.1f), new(1.46f, 1.7f), new(1.4f, 1.82f), new(0, 1.86f)], 20, 45);
            s.With("#141828").Lathe([new(1.2f, -0.1f), new(1.75f, -0.28f), new(1.78f, -0.2f), new(1.3f, 0.06f)], 16, 60, 0, 205, 130);
            s.With(Gold).Lathe([new(1.3f, 0.1f), new(1.4f, 0.12f), new(1.42f, 0.34f), new(1.33f, 0.36f)], 20, 60);
            using (s.Move(0, 1.05f, -1.42f)) s.Board(Star(0.52f), 0.16f, 0.05f);
            s.With("#E0506A").Ball(0, 2.2f, 0, 0.46f, 10, 6);
            s.With("#141828").Curve(new(-1.28f, 0, -0.3f), new(0, -2.5f, -1.4f), new(1.28f, 0, -0.3f), 0.06f, null, 9, 4);
        }
        // Face and Moustache came in between and the head was chosen last, so Body is chosen
        // again. The drum hangs on the body and keeps still while the hands, which are joints of
        // their own, beat it.
        s = f.On(Bone.Body);
        using (s.Move(0, 1.55f, -1.95f))
        using (s.Turn(-16, 0, 0))
        {
            s.With("#C03E54").Drum(0, -0.75f, 0, 1.35f, 1.35f, 1.7f, 0.05f, 20, true);
            s.With(Gold).Lathe([new(1.35f, -0.8f), new(1.48f, -0.78f), new(1.48f, -0.48f), new(1.35f, -0.46f)], 20, 50);
            s.Lathe([new(1.32f, 0.72f), new(1.48f, 0.74f), new(1.48f, 1.06f), new(1.32f, 1.08f)], 20, 50);
            // The skin lies at 1 to 1.02, above the drum's top at -0.75 + 1.7 = 0.95, and inside
            // the upper hoop, which rises to 1.08.
            s.With("#F6ECD6").Lathe([new(1.34f, 1), new(0, 1.02f)], 20, 50);
            for (var i = 0; i < 10; i++)
            {
                // Each cord is a V from the upper hoop to the lower and back. It ends at step i +
                // 1, where the next begins, and the last ends at step 10, a full turn, so the
                // zigzag closes.
                s.With(Cream).Tube([At(i, 0.74f), At(i + 0.5f, -0.46f), At(i + 1, 0.74f)], [0.05f], 4, false);
                // Ten steps make a circle, so the half step at the foot of a V is 18 degrees. The
                // radius of 1.42 less the cord's 0.05 clears the drum's side at 1.35.
                static Vector3 At(float step, float y) =>
                    new(MathF.Cos(step * MathF.Tau / 10) * 1.42f, y, MathF.Sin(step * MathF.Tau / 10) * 1.42f);
            }
        }
        foreach (var hand in (Bone[])[Bone.HandL, Bone.HandR])
        {
            s = f.On(hand);
            var grip = f.Grip(hand);
            // The sticks reach 1.9 down and 0.5 forward of the grip, and the knob below repeats
            // that end with a little added; keep the two together.
            s.With("#C98B4A").Tube(grip + new Vector3(0, 0.6f, 0.1f), grip + new Vector3(0, -1.9f, -0.5f), 0.1f, 0.08f, 6);
            s.With(Cream).Ball(grip.X, grip.Y - 1.95f, grip.Z - 0.52f, 0.24f, 7, 5);
        }
    }

    /// <summary>
    /// Ten corners, 36 degrees apart, from the top: even ones lie at the full size and odd ones at
    /// 0.45 of it, which makes five points. For 0.52 the inner corners lie at 0.234.
    /// </summary>
    static Vector2[] Star(float size) =>
    [
        .. Enumerable.Range(0, 10)
            .Select(i => new Vector2(MathF.Sin(i * MathF.PI / 5), MathF.Cos(i * MathF.PI / 5)) * size * (i % 2 == 0 ? 1 : 0.45f)),
    ];

    /// <summary>
    /// Flies leaves out the sounds of steps in Walk and Panic, and no hold is given since the hands
    /// are empty.
    /// </summary>
    [Figure("kiln-imp", Basic = Strike.Throw, Flies = true)]
    public static void KilnImp(Figure f)
    {
        Ink red = "#D8552E", horn = "#4A2A3A", belly = "#F0934A";
        f.Height = 0.86f;
        f.Pivots[(int)Bone.Head] = new(0, 3.6f, 0);
        // The arm tubes below end at these hand positions, (1.4, 2, -0.2) on the left, so the
        // hands turn at the wrists. The depth differs from the usual -0.1 and so has to be passed.
        f.Shoulders(0.95f, 3.2f, 1.4f, 2, -0.2f);
        // leg and hand are the same Shape under two names, so a leg must be finished before On
        // chooses the arm. A wing starts as a point at u = 0 and is 2.9 tall at the outer end; the
        // sine, times v, cuts about three scallops into its lower edge and leaves the upper one
        // smooth.
        foreach (var side in (int[])[1, -1])
        {
            var leg = f.On(side > 0 ? Bone.LegL : Bone.LegR);
            leg.With(red.Times(0.85f))
                .Tube([new(side * 0.45f, 1.7f, 0), new(side * 0.6f, 0.9f, -0.1f), new(side * 0.5f, 0.3f, 0.2f)], [0.4f, 0.3f, 0.2f], 7);
            leg.Egg(new(side * 0.52f, 0.18f, -0.08f), new(0.32f, 0.2f, 0.48f), 0.14f, 8, 4);
            f.On(side > 0 ? Bone.ArmL : Bone.ArmR).With(red)
                .Tube([new(side * 0.9f, 3.25f, 0), new(side * 1.3f, 2.6f, 0), new(side * 1.4f, 2, -0.2f)], [0.34f, 0.28f, 0.24f], 7);
            var hand = f.On(side > 0 ? Bone.HandL : Bone.HandR);
            hand.With(red.Times(0.9f)).Ball(side * 1.4f, 1.75f, -0.25f, 0.38f, 9, 6);
            // the wings move with the cape
            f.On(Bone.Cape).With(red.Times(0.7f)).Sheet(
                5, 3,
                (u, v) =>
                    new(
                        side * (0.4f + u * 3.2f),
                        3.4f + u * (1.5f - v * 2.9f) - MathF.Abs(MathF.Sin(u * 9.5f)) * v * 0.4f,
                        0.8f + u * 0.3f));
        }
        var s = f.On(Bone.Body);
        s.With(red).Egg(new(0, 2.4f, 0), new(1.05f, 1.25f, 0.95f), 1.1f, 16, 9);
        s.With(belly).Egg(new(0, 2.25f, -0.35f), new(0.74f, 0.85f, 0.72f), 0.8f, 12, 7);
        s.With(red.Times(0.8f))
            .Tube([new(0, 1.6f, 0.8f), new(0.4f, 1.2f, 1.7f), new(1.2f, 1.6f, 2), new(1.5f, 2.3f, 1.9f)], [0.2f, 0.15f, 0.11f, 0.09f], 6);
        s = f.On(Bone.Head);
        using (s.Move(0, 4.85f))
        {
            s.With(red).Egg(default, new(1.5f, 1.4f, 1.32f), 1.25f, 20, 12, 0.95f);
            foreach (var side in (int[])[-1, 1])
            {
                s.With(horn).Tube(
                    [
                        new(side * 0.9f, 0.85f, -0.1f),
                        new(side * 1.5f, 1.35f, 0),
                        new(side * 1.55f, 2.1f, 0.05f),
                        new(side * 1.2f, 2.5f, 0.1f),
                    ],
                    [0.42f, 0.34f, 0.2f, 0.02f], 7);
                s.With(((Ink)"#FFE27A").Glowing(0.7f)).Egg(new(side * 0.56f, 0.16f, -1.16f), new(0.34f, 0.4f, 0.2f), 0, 10, 6);
                // The pupils reach to z = -1.4 and the glowing eyes to -1.36, so they stand out by
                // 0.04; further back they would vanish inside.
                s.With("#241018").Egg(new(side * 0.5f, 0.14f, -1.34f), new(0.12f, 0.24f, 0.06f), 0, 7, 4);
                using (s.Move(side * 0.6f, 0.66f, -1.16f))
                using (s.Turn(0, side * 12, side * 22)) s.With(horn).Tube(new(-0.4f, 0, 0), new(0.4f, 0, 0), 0.13f, null, 5);
            }
            s.With("#3A0E18").Egg(new(0, -0.5f, -1.06f), new(0.72f, 0.16f, 0.24f), 0.4f, 12, 5);
            foreach (var side in (int[])[-1, 1])
                s.With("#FFF6E5").Tube([new(side * 0.42f, -0.42f, -1.26f), new(side * 0.4f, -0.78f, -1.24f)], [0.13f, 0.01f], 5, false);
            s.Fire(0, 1.2f, 0, 1.9f, 3);
        }
        // The mouth is at height 4.85 - 0.5 = 4.35 and reaches to z = -1.3, so shots start 0.2 in
        // front of it. With the joint on Head they follow the face, where the default would tie
        // them to the right hand.
        f.Pivots[(int)Bone.Muzzle] = new(0, 4.4f, -1.5f);
        f.MuzzleOn = Bone.Head;
    }

    [Figure("quarry-brute", Basic = Strike.Slam, Second = Strike.Cast, Weight = 1.7f, Holds = Hold.Club, Wears = Coat.Stone)]
    public static void QuarryBrute(Figure f)
    {
        Ink hide = "#8E8A86", tusk = "#FFF3DA", dungaree = "#5A78A8";
        f.Height = 1.34f;
        // The widest shoulders here; the arms and the hammer's grip depend on them, so this comes
        // first.
        f.Shoulders(1.75f, 3.85f, 2.5f, 1.6f, -0.35f);
        f.Legs(dungaree.Times(0.8f), "#4A3C38", 0.85f, 1.35f);
        f.Torso(dungaree, 1.72f, 1.6f, 1.66f, 0.9f);
        var s = f.On(Bone.Body);
        s.With(hide).Egg(new(0, 3.5f, 0.05f), new(1.85f, 0.95f, 1.45f), 0.7f, 16, 8);
        foreach (var side in (int[])[-1, 1])
        {
            s.With(dungaree.Times(1.1f))
                .Tube([new(side * 0.9f, 4.2f, -0.5f), new(side * 0.95f, 3.3f, -1.42f), new(side * 0.8f, 2.5f, -1.55f)], [0.22f], 6);
        }
        f.Arms(hide, hide.Times(0.92f), 1.75f, "#6B4A34");
        // The neck is 0.2 higher and 0.4 further forward than usual, below a head that is centred
        // at z = -0.5, so that a nod turns it about its own base.
        f.Pivots[(int)Bone.Head] = new(0, 4.2f, -0.4f);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.1f, -0.5f))
        {
            s.With(hide).Egg(default, new(1.35f, 1.15f, 1.2f), 1.2f, 18, 11, 0.9f);
            s.With(hide.Times(0.85f)).Egg(new(0, -0.55f, -0.6f), new(1.2f, 0.55f, 0.85f), 0.6f, 14, 7);
            s.With("#5A2A30").Egg(new(0, -0.62f, -1.28f), new(0.75f, 0.12f, 0.2f), 0.2f, 12, 4);
            s.With(hide.Times(0.75f)).Egg(new(0, 0, -1.2f), new(0.42f, 0.28f, 0.3f), 0, 10, 5);
            foreach (var side in (int[])[-1, 1])
            {
                s.With("#3A3234").Ball(side * 0.16f, -0.02f, -1.48f, 0.07f, 5, 3);
                s.With("#20161A").Egg(new(side * 0.5f, 0.34f, -1.06f), new(0.13f, 0.15f, 0.1f), 0, 7, 4);
                using (s.Move(side * 0.5f, 0.62f, -1.06f))
                using (s.Turn(0, 0, side * 16)) s.With(hide.Times(0.6f)).Tube(new(-0.32f, 0, 0), new(0.32f, 0, 0), 0.14f, null, 5);
                s.With(tusk).Tube(
                    [new(side * 0.6f, -0.75f, -1.2f), new(side * 0.68f, -0.3f, -1.5f), new(side * 0.66f, 0.15f, -1.46f)],
                    [0.2f, 0.17f, 0.02f], 7);
                s.With(hide.Times(0.9f)).Egg(new(side * 1.35f, 0.15f, 0), new(0.24f, 0.36f, 0.3f), 0, 7, 5);
            }
            // Moves add up: inside the head's frame the helmet's rim lies at 5.1 + 0.72 = 5.82.
            // Its details are measured from there, so it can be shifted as one piece.
            using (s.Move(0, 0.72f))
            {
                // a miner's helmet with a lamp
                s.With(Brass).Lathe(
                    [
                        new(1.2f, 0), new(1.65f, -0.14f), new(1.68f, -0.04f), new(1.26f, 0.14f), new(1.05f, 0.62f), new(0.5f, 0.86f),
                        new(0, 0.9f),
                    ],
                    18, 50);
                // A lathe turns about its upright axis. The turn by -90 degrees lays that axis
                // towards -z, so heights in these outlines mean distance forwards, and the lens
                // bulges to 0.3, past the rim at 0.24.
                using (s.Move(0, 0.42f, -1.16f)) using (s.Turn(-90, 0, 0))
                {
                    s.With(Brass).Lathe([new(0.42f, -0.1f), new(0.5f, 0.2f), new(0.4f, 0.24f)], 12, 50);
                    s.With(((Ink)"#FFF2B0").Glowing(2.4f)).Lathe([new(0.42f, 0.16f), new(0, 0.3f)], 12, 80);
                }
            }
        }
        s = f.On(Bone.HandR);
        // Lower and further forward than the plain grip, at (-2.5, 1.1, -0.6), to suit hands this
        // thick; shaft, head and band are all measured from it.
        var grip = f.Grip(Bone.HandR) + new Vector3(0, -0.2f, -0.15f);
        s.With("#6B4022").Tube(grip + new Vector3(0, -1.2f, 0), grip + new Vector3(0, 3.6f, 0), 0.24f, null, 8);
        s.With("#8C8FA0").Box(grip.X, grip.Y + 3.7f, grip.Z, 2.5f, 1.4f, 1.4f, 0.26f);
        // A band around the block at the same centre: with 1.5 against 1.4 it stands out by 0.05
        // on the four sides it covers.
        s.With(Brass).Box(grip.X, grip.Y + 3.7f, grip.Z, 0.6f, 1.5f, 1.5f, 0.08f);
    }

    [Figure("marauder-captain", Basic = Strike.Swing, Weight = 1.15f, Holds = Hold.Club, Wears = Coat.Mail)]
    public static void MarauderCaptain(Figure f)
    {
        Ink coat = "#6A2E38", skin = "#D89A72", beard = "#3A3436", hat = "#5E2432";
        f.Height = 1.3f;
        f.Shoulders(1.35f, 3.7f, 1.85f, 1.95f);
        f.Legs("#3E3A48", "#2E2630", 0.6f, 1.1f);
        f.Torso(coat, 1.2f, 1.2f, 1.45f, 0.75f, "#2E2630");
        f.Cloak(coat.Times(0.7f), 3.3f, 1.6f, 0.4f);
        f.Arms(coat.Times(1.1f), skin, 1.15f, Gold);
        var s = f.On(Bone.Body);
        foreach (var x in (float[])[-0.45f, 0.45f])
            foreach (var y in (float[])[3.4f, 2.85f]) s.With(Gold).Box(x, y, -1.22f, 0.34f, 0.22f, 0.14f, 0.05f);
        f.Face(skin, beard, 1.02f, Mouth.None, 16);
        f.Beard(beard, 1.7f, 1.22f);
        f.Moustache(beard.Times(1.2f), 1.15f, 0.3f);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.25f))
        {
            // The patch is at +x, over his left eye, and the strap crosses the brow and rises to
            // the other side.
            s.With("#16121A").Egg(new(0.47f, 0.14f, -1.14f), new(0.42f, 0.38f, 0.14f), 0.34f, 10, 6);
            s.Tube([new(1.25f, -0.1f, -0.5f), new(0.5f, 0.2f, -1.24f), new(-0.9f, 0.82f, -0.85f)], [0.06f], 4);
            // The ring closes because its last point repeats the first.
            s.With(Gold).Tube(
                [new(-1.38f, -0.4f, 0), new(-1.5f, -0.62f, 0), new(-1.38f, -0.84f, 0), new(-1.26f, -0.62f, 0), new(-1.38f, -0.4f, 0)],
                [0.07f], 5, false);
        }
        using (s.Move(0, 5.98f))
        {
            // a three-cornered hat
            s.With(hat).Lathe([new(1.25f, 0), new(1.28f, 0.7f), new(0.9f, 1.2f), new(0, 1.35f)], 16, 60);
            // u goes once around the head and v from the crown to the edge of the brim; the second
            // function turns the brim gold where v is above 0.8.
            s.Sheet(18, 3, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                // The cosine peaks three times in a turn and makes the corners. At a peak the edge
                // is 2.55 out and 0.4 high; halfway between it is 1.85 out and turned up to 1.5.
                // The quarter turn that is added puts one corner at the back and an upturned side
                // in front.
                var reach = 1.25f + v * (0.95f + 0.35f * MathF.Cos(u * MathF.Tau * 3 + MathF.PI / 2));
                return new(cos * reach * 1.15f, v * v * (0.95f - 0.55f * MathF.Cos(u * MathF.Tau * 3 + MathF.PI / 2)), sin * reach);
            }, (_, v) => v > 0.8f ? Gold.Colour : hat.Colour);
            // The badge sits against the upturned front, whose edge is at z = -1.85; if the brim's
            // numbers change, the skull has to be moved with it.
            s.With("#FFF6E5").Egg(new(0, 0.72f, -1.85f), new(0.44f, 0.4f, 0.16f), 0.3f, 10, 6);
            s.Box(0, 0.32f, -1.84f, 0.42f, 0.3f, 0.2f, 0.06f);
            foreach (var side in (int[])[-1, 1]) s.With("#1E1620").Ball(side * 0.17f, 0.68f, -2, 0.12f, 6, 4);
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        s.With("#6B4022").Tube(grip + new Vector3(0, -1.2f, 0), grip + new Vector3(0, 3.2f, 0), 0.19f, null, 7);
        using (s.Move(grip.X, grip.Y + 2.5f, grip.Z))
        {
            // The corners go around the outline. The cutting edge lies at -1.75, away from the
            // body for a right hand, and the short butt at 0.5; the shaft, at x = 0, passes
            // through the steel between them.
            s.With(Steel).Board(
                [
                    new(-0.2f, -0.4f), new(-1.2f, -1), new(-1.75f, -0.1f), new(-1.6f, 0.9f), new(-1, 1.2f), new(-0.2f, 0.5f),
                    new(0.5f, 0.4f), new(0.5f, -0.3f),
                ],
                0.24f, 0.1f);
        }
    }
}
