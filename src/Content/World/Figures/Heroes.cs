/*
 * Builds the nine heroes, one method for each, tied to an id and to ways of striking by its
 * attribute. A method lets the Figure make the common parts, such as legs, trunk and arms, in the
 * hero's colours and sizes, and then adds the hero's own parts on the shape of a bone. Height and
 * Shoulders, where they are used, come before the limbs, and Grip is read after Arms. HeroLooks
 * draws on top of these figures: it calls Feather, reads Grip and the Swing pivot, and repeats
 * many positions from here. Up is +y and the front is -z.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

static class Heroes
{
    [Figure("marda-quill", Basic = Strike.Slam, Card = Strike.Cast, Holds = Hold.Shield)]
    public static void MardaQuill(Figure f)
    {
        Ink dress = "#7E4A86", hair = "#A6452A", skin = "#F0B088";
        f.Legs("#5A4438", "#4A3024");
        f.Torso(dress, 1.06f, 1.06f, 1.4f, 0.9f);
        f.Collar("#F3DFB8", 0.98f, 3.86f, 0.2f);
        f.Arms(dress.Times(1.08f), skin, 1.02f, "#F3DFB8");
        f.Face(skin, "#8A4526", 1.02f, Mouth.Grin, 8);
        f.Hair(hair, -0.6f, 205);
        var s = f.On(Bone.Head);
        using (s.Move(0, 5.25f))
        {
            // a kerchief with dots, and the bun of hair
            s.With("#F1DFB6")
                .Lathe([new(1.3f, 0.5f), new(1.45f, 0.56f), new(1.42f, 0.95f), new(1.18f, 1.25f), new(0.8f, 1.5f), new(0, 1.56f)], 20, 70);
            // Each dot is laid on the round of the cloth: z is the front of a circle through x,
            // with a squared radius of 2.07 for the lower dots and 1.79 higher up, where the cloth
            // narrows. At x = 0.75 that gives z = -1.23. An x beyond the radius, about 1.34 for
            // the upper row, would make the root NaN.
            foreach (var (x, y) in ((float, float)[])[(-0.75f, 0.85f), (0, 1.02f), (0.75f, 0.85f)])
                s.With("#D2504E").Egg(new(x, y, -MathF.Sqrt((y > 1 ? 1.79f : 2.07f) - x * x)), new(0.15f, 0.15f, 0.08f), 0, 7, 4);
            // The quill in MardasQuill is led through this ball, so its place and size are used
            // there too.
            s.With(hair.Times(0.85f)).Ball(0, 1.85f, 0.25f, 0.72f, 12, 8);
            s.With(hair.Times(1.15f)).Lathe([new(0.5f, 1.35f), new(0.62f, 1.42f), new(0.5f, 1.52f)], 10);
        }
        s = f.On(Bone.HandL);
        // MardasSunrise sets its rays round this same offset from the grip.
        s.PlankShield(f.Grip(Bone.HandL) + new Vector3(0.3f, 0.35f, -0.8f), 2);
    }

    [Figure("gorrim-millward", Basic = Strike.Swing, Card = Strike.Spin, OtherCard = Strike.Slam, Weight = 1.35f, Holds = Hold.Club)]
    public static void GorrimMillward(Figure f)
    {
        // The local steel, for the pan, differs from the palette's Steel, which the barrel's hoops
        // use below.
        Ink tunic = "#B79E70", skin = "#E7A482", beard = "#F3EEE2", steel = ((Ink)"#7F889C").Shiny(0.45f);
        f.Height = 1.2f;
        f.Shoulders(1.6f, 3.75f, 2.2f, 1.85f, -0.25f);
        f.Legs("#6E5A48", "#4A3428", 0.74f, 1.22f);
        f.Torso(tunic, 1.55f, 1.46f, 1.55f, 0.95f);
        var s = f.On(Bone.Body);
        s.With("#7A5636").Tube([new(-1.3f, 3.75f, -0.6f), new(0, 3.05f, -1.42f), new(1.3f, 3.75f, -0.6f)], [0.16f], 7);
        f.Arms(tunic.Times(1.05f), skin, 1.45f, "#7A5636");
        // No other method here moves the head's pivot. It is set before the face, the beard and
        // the pan are made.
        f.Pivots[(int)Bone.Head] = new(0, 4, -0.2f);
        f.Face(skin, "#E8E2D4", 1.05f, Mouth.None, -12);
        f.Beard(beard, 2.3f, 1.3f);
        f.Moustache("#FFFFFF", 1.15f, 0.35f);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.78f))
        using (s.Turn(5, 0, 0))
        {
            // a pan as a helmet
            s.With(steel).Lathe(
                [
                    new(1.26f, 0.1f), new(1.85f, -0.22f), new(1.9f, -0.12f), new(1.42f, 0.2f), new(1.38f, 0.62f), new(1.05f, 1.02f),
                    new(0.5f, 1.2f), new(0, 1.24f),
                ],
                22, 50);
            foreach (var (x, y, z) in ((float, float, float)[])[(-0.55f, 0.8f, -1.05f), (0.7f, 0.65f, -1.1f)])
                s.With(Cream).Ball(x, y, z, 0.13f, 6, 4);
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        s.With("#8A5A34").Tube(grip + new Vector3(0, -1.3f, 0), grip + new Vector3(0, 3.1f, 0), 0.2f, null, 8);
        // Both pivots lie 0.1 above the end of the shaft. The chain and the barrel are drawn from
        // the Swing pivot, and GorrimsNails reads it again, so it has to be set before either.
        f.Pivots[(int)Bone.Swing] = f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0, 3.2f, 0);
        s = f.On(Bone.Swing);
        // Parts on the Swing bone are still given in the figure's coordinates, not from the pivot,
        // hence top in each position.
        var top = f.Pivots[(int)Bone.Swing];
        s.Chain(top, top + new Vector3(0, -1.1f, -0.25f), 3, 0.2f);
        // The end point of the chain. The barrel's profile runs from 0 down to -1.8, so it hangs
        // from here by its top.
        using (s.Move(top.X, top.Y - 1.1f, top.Z - 0.25f))
        {
            // a barrel on the back
            s.With("#7A4C2C")
                .Lathe([new(0, -1.8f), new(0.55f, -1.75f), new(0.78f, -1.1f), new(0.78f, -0.7f), new(0.55f, -0.05f), new(0, 0)], 12, 50);
            // The barrel's radius is about 0.69 at both heights, so hoops from 0.7 to 0.8 lie on
            // the wood and stand out from it.
            foreach (var y in (float[])[-0.45f, -1.35f])
                s.With(Steel).Lathe([new(0.7f, y - 0.16f), new(0.8f, y - 0.12f), new(0.8f, y + 0.12f), new(0.7f, y + 0.16f)], 12, 60);
        }
    }

    [Figure("tobin-ashgrove", Basic = Strike.Throw, Card = Strike.Cast, OtherCard = Strike.Throw, Holds = Hold.Pot)]
    public static void TobinAshgrove(Figure f)
    {
        Ink coat = "#5C6B8C", skin = "#F4BA90";
        f.Legs("#4C4654", "#5A3A28", 0.5f, 0.95f);
        f.Torso(coat, 1, 1, 1.28f);
        f.Collar("#F2C040", 1.02f, 3.84f, 0.24f);
        var s = f.On(Bone.Body);
        s.With("#F2C040").Tube([new(0.5f, 3.6f, -0.95f), new(0.72f, 2.9f, -1.2f), new(0.66f, 2.4f, -1.25f)], [0.2f, 0.24f, 0.12f], 6);
        f.Arms(coat.Times(1.1f), skin, 0.98f, "#8A5638");
        f.Face(skin, "#C9541E", 0.98f, Mouth.Grin, 4);
        Spikes(f, "#F07A28", "#FFB03A");
        f.Goggles("#3C7290", 0.78f);
        s = f.On(Bone.Head);
        // soot on the cheek
        foreach (var i in (int[])[0, 1])
            s.With("#6A4A40").Tube(new(0.62f, 4.98f - i * 0.2f, -1.08f), new(0.95f, 5.06f - i * 0.2f, -0.86f), 0.045f, null, 4);
        FirePot(f.On(Bone.HandR), f.Grip(Bone.HandR) + new Vector3(0, -0.2f, -0.75f), 1);
        // The pot's centre is at -0.2 and its fire starts 0.35 above that, so this point lies just
        // over the foot of the flames.
        f.Pivots[(int)Bone.Muzzle] = f.Grip(Bone.HandR) + new Vector3(0, 0.3f, -0.75f);
    }

    static void Spikes(Figure f, Ink hair, Ink tips)
    {
        var s = f.On(Bone.Head);
        f.Hair(hair, -0.35f, 130, 0.98f);
        using var _ = s.Move(0, 5.55f);
        // Each entry is a place on the head and a sideways lean in degrees. A positive lean goes
        // towards -x, so the signs are opposite to those of x and the spikes spread outwards: the
        // one at -1 leans 48, its partner at 1 leans -46.
        foreach (var (x, y, z, lean) in ((float, float, float, float)[])
        [
            (-1, 0.5f, -0.3f, 48), (-0.62f, 0.95f, -0.4f, 24), (0, 1.1f, -0.42f, 2), (0.62f, 0.95f, -0.4f, -22), (1, 0.5f, -0.3f, -46),
            (-0.7f, 0.8f, 0.5f, 28), (0.1f, 1, 0.6f, 0), (0.75f, 0.8f, 0.5f, -28), (-1.2f, -0.1f, 0.2f, 76), (1.2f, -0.1f, 0.2f, -76),
        ])
        {
            // Moving before turning makes each spike tip about its own place, not about the middle
            // of the head. The profile starts at -0.4, which sinks the wide end into the hair.
            using (s.Move(x, y, z))
            using (s.Turn(z > 0 ? 18 : -12, 0, lean))
                s.With(hair.Towards(tips, 0.4f)).Lathe([new(0.5f, -0.4f), new(0.42f, 0.2f), new(0.2f, 0.85f), new(0, 1.35f)], 7, 80);
        }
    }

    /// <summary>
    /// Draws a pot of embers round at, with all its measures multiplied by size through Stand, fire
    /// included.
    /// </summary>
    public static void FirePot(Shape s, Vector3 at, float size)
    {
        using var _ = s.Stand(at.X, at.Y, at.Z, 0, size);
        // The profile climbs the outside from the middle of the bottom, goes over the lip at 0.9
        // and comes back down inside to a floor at 0.3. That makes the pot hollow, so the embers
        // at 0.34 can lie in it.
        s.With("#A85A34").Lathe(
            [
                new(0, -0.6f), new(0.45f, -0.55f), new(0.78f, -0.1f), new(0.74f, 0.3f), new(0.9f, 0.36f), new(0.9f, 0.56f),
                new(0.66f, 0.56f), new(0.6f, 0.35f), new(0, 0.3f),
            ],
            14, 50);
        s.With(Ember).Egg(new(0, 0.34f, 0), new(0.6f, 0.14f, 0.6f), 0.1f, 9, 4);
        s.Fire(0, 0.35f, 0, 1.5f, 3);
    }

    [Figure("isolde-fenn", Basic = Strike.Shoot, Card = Strike.Shoot, OtherCard = Strike.Shoot, Holds = Hold.Bow)]
    public static void IsoldeFenn(Figure f)
    {
        Ink green = "#3F7C4C", skin = "#A86844", hair = "#33232A";
        f.Height = 1.12f;
        f.Legs("#5A5040", "#4A3024", 0.48f, 0.92f);
        f.Torso(green, 0.96f, 0.98f, 1.25f, 1);
        f.Arms(green.Times(1.12f), skin, 0.94f, Leather);
        f.Collar(green.Times(0.85f), 1.16f, 3.78f, 0.26f);
        var s = f.On(Bone.Body);
        s.With(Gold).Ball(0, 3.62f, -1.06f, 0.24f, 9, 6);
        s.With("#6A4428").Tube([new(1.05f, 3.6f, -0.3f), new(0, 2.9f, -1.02f), new(-1, 2.3f, -0.4f)], [0.12f], 6);
        f.Face(skin, hair, 0.96f, Mouth.Smile, 12);
        f.On(Bone.Head).With(hair).Egg(new(0, 5.95f, -0.42f), new(1.12f, 0.5f, 0.86f), 0.2f, 14, 6);
        f.Hood(green, 0.5f, 112);
        f.Braid(Bone.Head, hair, new(0.95f, 4.5f, -0.95f), new(1.02f, 2.9f, -1.12f), 5, 0.27f, Gold);
        // the quiver on the back, with its arrows over the shoulder
        s = f.On(Bone.Body);
        // Moved behind the back first and then leaned by 24 degrees, so the quiver tips about its
        // own middle and its mouth goes towards -x.
        using (s.Move(-0.55f, 3.1f, 1.15f))
        using (s.Turn(-8, 0, 24))
        {
            s.With("#7A4C2C").Drum(0, -1.5f, 0, 0.42f, 0.5f, 2.4f, 0.1f, 9);
            for (var i = 0; i < 4; i++)
            {
                // The lower ends lie at 0.6, inside the quiver, whose mouth is at 0.9 (-1.5 +
                // 2.4). They stand closer together than the upper ends, 0.16 apart against 0.22,
                // so the arrows fan out, and the odd ones are set higher and further back.
                s.Arrow(
                    new((i - 1.5f) * 0.22f, 2.1f + i % 2 * 0.2f, i % 2 * 0.16f),
                    new((i - 1.5f) * 0.16f, 0.6f, 0),
                    i % 2 == 0 ? "#D2504E" : Cream);
            }
        }
        f.Cloak(green.Times(0.7f), 2.9f, 1.35f, 0.3f);
        f.On(Bone.HandL).Bow(f.Grip(Bone.HandL), 1.05f, "#7A4424");
        // The bow is in the left hand, so the muzzle is tied to that bone and its pivot is taken
        // from the left grip. Both have to name the same hand, or the point would not keep to the
        // bow.
        f.MuzzleOn = Bone.HandL;
        f.Pivots[(int)Bone.Muzzle] = f.Grip(Bone.HandL) + new Vector3(0, 0, -0.6f);
    }

    [Figure("brannoch-oxgate", Basic = Strike.Thrust, Card = Strike.Cast, OtherCard = Strike.Throw, Weight = 1.15f, Holds = Hold.Staff)]
    public static void BrannochOxgate(Figure f)
    {
        Ink coat = "#6E4A34", skin = "#F0AE86", beard = "#C9602A";
        f.Height = 1.2f;
        f.Shoulders(1.35f, 3.7f, 1.85f, 1.95f, -0.15f);
        f.Legs("#5A4A3C", "#4A3024", 0.62f, 1.1f);
        f.Torso(coat, 1.25f, 1.25f, 1.4f, 1);
        f.Arms(coat.Times(1.1f), skin, 1.22f, "#D8C3A0");
        var s = f.On(Bone.Body);
        // a ragged fur over the shoulders
        for (var i = 0; i < 11; i++)
        {
            // Eleven tufts at a radius of about 1.2 stand some 0.7 apart while each is about 1
            // wide, so they overlap into one fur. The shade steps through 0.9, 0.98 and 1.06,
            // which keeps neighbours apart.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            s.With(((Ink)"#D9C4A0").Times(0.9f + i % 3 * 0.08f))
                .Egg(new(sin * 1.2f, 3.62f, cos * 1.02f), new(0.52f, 0.42f, 0.5f), 0.42f, 8, 5);
        }
        f.Face(skin, "#B85424", 1.02f, Mouth.None, 10);
        f.Beard(beard, 1.9f, 1.25f);
        f.Moustache("#E08A4A", 1.2f, 0.2f);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.62f))
        {
            s.With(((Ink)"#8E9AAC").Shiny(0.5f))
                .Lathe([new(1.3f, 0), new(1.38f, 0.5f), new(1.1f, 1.05f), new(0.5f, 1.36f), new(0, 1.42f)], 20, 60);
            s.With(Brass).Lathe([new(1.34f, -0.16f), new(1.5f, -0.1f), new(1.5f, 0.2f), new(1.36f, 0.26f)], 20, 50);
            // Still in brass from the line before: the crest runs from the brow over the crown to
            // the back.
            s.Tube([new(0, 0.1f, -1.46f), new(0, 0.95f, -1.14f), new(0, 1.48f, 0), new(0, 0.9f, 1.2f)], [0.16f], 6);
            foreach (var side in (int[])[-1, 1])
            {
                // The ball's radius of 0.42 covers the root of the horn, which is 0.36.
                // BrannochsYoke puts sleeves over the horn's end, so a new curve here needs new
                // points there.
                s.With(Brass).Ball(side * 1.36f, 0.62f, 0, 0.42f, 9, 6);
                s.With("#F3E6C8").Tube(
                    [
                        new(side * 1.4f, 0.62f, 0),
                        new(side * 2.1f, 0.7f, -0.05f),
                        new(side * 2.6f, 1.25f, -0.1f),
                        new(side * 2.65f, 2.05f, -0.1f),
                    ],
                    [0.36f, 0.31f, 0.2f, 0.02f], 8);
            }
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        // The shaft ends at 5.2 and the blade's foot is at 5.1, so they overlap. BrannochsBanner
        // ties its cloth 0.5 below this end.
        s.With("#7A4C2C").Tube(grip + new Vector3(0, -1.9f, 0), grip + new Vector3(0, 5.2f, 0), 0.16f, null, 7);
        using (s.Move(grip.X, grip.Y + 5.1f, grip.Z))
        {
            s.With(Steel).Board([new(0, 0), new(0.5f, 0.75f), new(0, 2.1f), new(-0.5f, 0.75f)], 0.24f, 0.1f);
            s.With(Brass).Drum(0, -0.3f, 0, 0.24f, 0.24f, 0.4f, 0.06f, 8);
        }
        // Lies within the blade, whose tip is at 7.2 (5.1 + 2.1).
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0, 6.5f, 0);
    }

    [Figure("yewl-marrow", Basic = Strike.Cast, Holds = Hold.Staff)]
    public static void YewlMarrow(Figure f)
    {
        Ink robe = "#546C90", skin = "#F6CFB2", hair = "#F4F1F6";
        f.Height = 1.1f;
        f.Legs("#4A4038", "#5A3A28", 0.45f, 0.9f);
        f.Robe(robe, "#8FA3C2");
        f.Belt(2.24f, 1.02f, Leather, false);
        f.Arms(robe.Times(1.15f), skin, 0.98f, "#8FA3C2");
        f.Face(skin, "#D8D4E4", 0.96f, Mouth.Smile, -10, 1, true);
        f.Hair(hair, -1.1f, 108, 0.98f);
        var s = f.On(Bone.Head);
        // white locks down to the chest
        foreach (var side in (int[])[-1, 1])
        {
            s.With(hair).Tube(
                [new(side * 1.08f, 5, -0.55f), new(side * 1.12f, 4, -0.72f), new(side * 0.9f, 2.9f, -1.05f)],
                [0.4f, 0.42f, 0.06f], 8);
        }
        f.Hood(robe.Times(0.9f), 1.5f, 116);
        s = f.On(Bone.Body);
        s.With(Gold).Ball(0, 3.6f, -0.98f, 0.2f, 8, 5);
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        // The staff rises straight to 4.1, then bends towards -x and forward, and its last point
        // turns down to form a hook.
        s.With("#6B4022").Tube(
            [
                grip + new Vector3(0, -1.8f, 0),
                grip + new Vector3(0.06f, 1.4f, 0),
                grip + new Vector3(0, 4.1f, 0),
                grip + new Vector3(-0.3f, 5, -0.1f),
                grip + new Vector3(-0.95f, 5.1f, -0.3f),
                grip + new Vector3(-1.2f, 4.6f, -0.4f),
            ],
            [0.15f, 0.17f, 0.16f, 0.15f, 0.12f, 0.06f],
            7);
        // Exactly the last point of the staff, so what is on the Swing bone swings from the hook.
        // If the hook is moved, this pivot and the lantern have to go with it.
        f.Pivots[(int)Bone.Swing] = grip + new Vector3(-1.2f, 4.6f, -0.4f);
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(-1.2f, 3.4f, -0.4f);
        f.On(Bone.Swing).Lantern(grip.X - 1.2f, grip.Y + 2.5f, grip.Z - 0.4f, 1, 0.15f);
    }

    [Figure("corvane-threadle", Basic = Strike.Stab, Card = Strike.Stab, OtherCard = Strike.Cast, Holds = Hold.Knives)]
    public static void CorvaneThreadle(Figure f)
    {
        Ink coat = "#2C3A5C", skin = "#DDA57E", mask = "#86365C", hat = "#28345A";
        f.Legs("#33364A", "#2A2430", 0.48f, 0.92f);
        f.Torso(coat, 0.96f, 1.02f, 1.28f, 0.9f);
        f.Arms(coat.Times(1.15f), "#5A3A30", 0.94f, mask);
        f.Cloak(coat.Times(0.75f), 3.1f, 1.45f, 0.55f);
        var s = f.On(Bone.Body);
        // a coil of rope
        for (var i = 0; i < 3; i++)
        {
            // Each turn of the rope lies a little lower than the one before and is a shade
            // lighter, so the three read as separate strands.
            s.With(((Ink)"#E2BE7E").Times(0.9f + i * 0.08f)).Tube(
                [
                    new(-1.1f + i * 0.1f, 3.75f - i * 0.05f, -0.5f),
                    new(-0.2f, 2.9f - i * 0.16f, -1.12f),
                    new(0.95f, 2.05f - i * 0.1f, -0.75f),
                ],
                [0.11f], 6);
        }
        f.Face(skin, "#241A20", 0.96f, Mouth.None, 16);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.25f))
        {
            s.With(mask).Lathe([new(0.6f, -1.5f), new(1.1f, -1.2f), new(1.3f, -0.7f), new(1.34f, -0.28f), new(1.26f, -0.2f)], 18, 70);
            s.With("#241A20").Lathe([new(1.2f, 0.1f), new(1.36f, 0.4f), new(1.3f, 0.9f)], 16, 80, 0, 320, 260);
        }
        using (s.Move(0, 5.95f))
        using (s.Turn(4, 0, 5))
        {
            s.With(hat).Lathe(
                [
                    new(1.2f, 0.1f), new(2.35f, -0.26f), new(2.5f, -0.16f), new(2.35f, -0.04f), new(1.36f, 0.28f), new(1.2f, 0.9f),
                    new(0.7f, 1.32f), new(0, 1.4f),
                ],
                24, 50, 0.02f);
            s.With(Gold).Lathe([new(1.34f, 0.26f), new(1.42f, 0.3f), new(1.36f, 0.52f), new(1.28f, 0.54f)], 20, 50);
            // Drawn inside the hat's move and turn, so its points are counted from the hat and it
            // tilts along with it. CorvanesCollar starts its feathers near this root.
            Feather(s, new(1.15f, 0.5f, -0.5f), new(1.9f, 2, -0.2f), new(3.1f, 2.9f, 0.3f), "#4FC8E8", 0.55f);
        }
        foreach (var hand in (Bone[])[Bone.HandL, Bone.HandR])
        {
            s = f.On(hand);
            var grip = f.Grip(hand);
            // Handle, guard and blade follow each other along -z: the handle ends at -0.55, the
            // guard sits at -0.6, and the blade starts at -0.65 and rises slightly to its point at
            // -2.
            s.With("#3A2A28").Tube(grip + new Vector3(0, 0, 0.3f), grip + new Vector3(0, 0, -0.55f), 0.13f, null, 6);
            s.With(Brass).Box(grip.X, grip.Y, grip.Z - 0.6f, 0.7f, 0.16f, 0.16f, 0.05f);
            s.With(Steel).Tube(
                [grip + new Vector3(0, 0, -0.65f), grip + new Vector3(0, 0.05f, -1.3f), grip + new Vector3(0, 0.2f, -2)],
                [0.17f, 0.14f, 0.01f], 4, false);
        }
    }

    /// <summary>One great feather that sweeps back.</summary>
    public static void Feather(Shape s, Vector3 root, Vector3 towards, Vector3 tip, Ink ink, float wide)
    {
        // The shaft takes the same three points that Spine uses below, so the vane is built round
        // one course from root to tip.
        s.With(Cream).Curve(root, towards, tip, 0.08f, 0.03f, 7, 4);
        s.With(ink).Sheet(9, 4, (u, v) =>
        {
            // Leaves the first 12 percent of the shaft bare as the quill; u = 0 starts at t = 0.12
            // and u = 1 ends at the tip.
            var t = 0.12f + 0.88f * u;
            // The direction comes from two points close to either side of t. At the tip this asks
            // for t = 1.02, which is fine because Lerp does not clamp and simply follows the curve
            // a little further.
            var along = Vector3.Normalize(Spine(t + 0.02f) - Spine(t - 0.02f));
            // Square to the shaft and flat to the viewer in front. A feather that ran straight
            // along z would give a cross product of zero, and normalising that yields NaN, so the
            // points must differ in x or y.
            var side = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitZ));
            // The sine is 0 at both ends, so the vane closes to a point there. The power of 0.7
            // brings the widest place forward to u = 0.37. Taking 0.42 and not 0.5 from v makes
            // the sides uneven: 0.84 of wide on one, 1.16 on the other.
            return Spine(t) + side * (v - 0.42f) * 2 * MathF.Sin(MathF.Pow(u, 0.7f) * MathF.PI) * wide;
        }, (_, v) => ink.Colour * (0.75f + 0.5f * v));

        // A quadratic Bezier curve: it begins at root and ends at tip, and towards only pulls it.
        // At t = 0.5 the point is a quarter root, half towards and a quarter tip.
        Vector3 Spine(float t) => Vector3.Lerp(Vector3.Lerp(root, towards, t), Vector3.Lerp(towards, tip, t), t);
    }

    [Figure("hedda-stormkite", Basic = Strike.Throw, Card = Strike.Cast, OtherCard = Strike.Thrust, Flies = true, Holds = Hold.Staff)]
    public static void HeddaStormkite(Figure f)
    {
        Ink jacket = "#A9683A", skin = "#F8C8A0", cap = "#7A4A2E", braid = "#F2D068", kite = "#EF7C4A";
        f.Legs("#5E6A80", "#5A3A28", 0.48f, 0.94f);
        f.Torso(jacket, 0.98f, 1, 1.2f, 1.15f);
        f.Arms(jacket.Times(1.08f), skin, 0.96f, "#F3E2BE");
        f.Collar("#FFF3DC", 1.08f, 3.84f, 0.28f);
        f.Face(skin, "#B8742E", 0.98f, Mouth.Grin, 2);
        f.Hair(cap, -0.85f, 112, 1.02f);
        f.On(Bone.Head).With(braid).Egg(new(0, 6.02f, -0.9f), new(0.95f, 0.2f, 0.4f), 0.16f, 12, 5);
        f.Goggles("#E8B078", 0.92f);
        foreach (var side in (int[])[-1, 1])
            f.Braid(Bone.Head, braid, new(side * 1.15f, 4.45f, -0.55f), new(side * 1.2f, 2.85f, -0.8f), 5, 0.29f);
        // a scarf that blows in the wind
        f.On(Bone.Cape).With("#FFF0D0").Sheet(
            8, 2,
            (u, v) =>
                new(0.7f + u * 2.6f, 3.9f - u * 0.3f + 0.2f * MathF.Sin(u * 7) - v * 0.55f, 0.7f + u * 0.5f + 0.15f * MathF.Sin(u * 9)));
        // the kite: two sails on a cross of poles, on the back
        var s = f.On(Bone.Cape);
        // Corners in the figure's coordinates. HeddasTails hangs its tails from the same left and
        // right points, so keep those in step. heart is where the four sails meet, a little nearer
        // to the back than the poles.
        Vector3
            nose = new(0, 8.6f, 0.3f),
            tail = new(0, 2.6f, 2),
            left = new(-4.9f, 4.5f, 1.7f),
            right = new(4.9f, 4.5f, 1.7f),
            heart = new(0, 5, 1.1f);
        s.With("#7A4C2C").Tube(nose, left, 0.13f, null, 5);
        s.Tube(nose, right, 0.13f, null, 5);
        s.Tube(nose, tail, 0.14f, null, 5);
        s.Tube(left, right, 0.11f, null, 5);
        foreach (var (a, b, ink) in ((Vector3, Vector3, Ink)[])
        [
            (nose, left, kite),
            (nose, right, kite.Times(0.85f)),
            (tail, left, Cream),
            (tail, right, ((Ink)Cream).Times(0.9f)),
        ])
        {
            // v = 0 gathers at heart and v = 1 is the outer edge from a to b, so each sail is a
            // triangle. The bulge comes to u * (1 - u) * v, at most 0.25, and is 0 at u = 0 and u
            // = 1, so neighbouring sails still meet along their shared side.
            s.With(ink).Sheet(
                3, 3,
                (u, v) =>
                    Vector3.Lerp(Vector3.Lerp(heart, a, v), Vector3.Lerp(heart, b, v), u) + new Vector3(0, 0, 0.5f * u * (1 - u) * v * 2));
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        s.With("#8A5A34").Tube(grip + new Vector3(0, -1.4f, 0), grip + new Vector3(0, 2.8f, 0), 0.12f, null, 6);
        s.With(Steel).Tube(
            [grip + new Vector3(0, 2.7f, 0), grip + new Vector3(0, 3, 0), grip + new Vector3(0, 4, 0)],
            [0.14f, 0.3f, 0.01f], 4, false);
        // The height shrinks with 1 - u, from 0.6 at the shaft to nothing at the end, which makes
        // a pointed pennant.
        s.With(kite).Sheet(2, 1, (u, v) => grip + new Vector3(-u * 0.9f, 2.5f - v * 0.6f * (1 - u), 0.1f));
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0, 1, -0.4f);
    }

    [Figure("ruel-emptycoat", Basic = Strike.Swing, Card = Strike.Spin, OtherCard = Strike.Cast, Weight = 1.1f, Holds = Hold.Staff)]
    public static void RuelEmptycoat(Figure f)
    {
        Ink coat = "#5E4A78", hat = "#E0B658", straw = "#C9963C", dark = "#1E1430";
        f.Height = 1.28f;
        f.Robe(coat.Times(0.8f), coat.Times(0.55f), 1.02f, 1.08f);
        f.Arms(coat, dark, 1.05f, coat.Times(1.25f));
        var s = f.On(Bone.Body);
        // an empty coat: turned-up collar, buttons, a patch
        s.With(coat.Times(1.15f))
            .Lathe([new(0.95f, 3.6f), new(1.2f, 3.7f), new(1.42f, 4.5f), new(1.34f, 4.55f), new(1.02f, 3.9f)], 18, 60, 0, 312, 276);
        // Each button sits further forward the lower it is, z = -1.06, -1.13 and -1.2, to follow
        // the robe as it widens.
        foreach (var y in (float[])[3.2f, 2.6f, 2]) s.With(Gold).Ball(0.15f, y, -1.06f - (3.2f - y) * 0.12f, 0.16f, 7, 5);
        using (s.Move(0.78f, 1.5f, -1.08f)) using (s.Turn(6, -28, 4)) s.With("#B8843E").Box(0, 0, 0, 0.62f, 0.62f, 0.1f, 0.04f);
        s = f.On(Bone.Head);
        using (s.Move(0, 5.2f))
        {
            // No Face is made for this hero; the head is one dark egg. The glowing eyes are
            // centred about on its surface, so half of each stands out.
            s.With(dark).Egg(default, new(1.12f, 1.25f, 1.06f), 1.2f, 18, 12);
            foreach (var side in (int[])[-1, 1])
                s.With(((Ink)"#FFE48A").Glowing(2.2f)).Egg(new(side * 0.42f, 0.1f, -0.98f), new(0.2f, 0.3f, 0.1f), 0, 9, 6);
            // Nested in the head's move, so the hat stands at 5.92 (5.2 + 0.72). The tilt applies
            // to the hat, its band and the wheat, but not to the eyes.
            using (s.Move(0, 0.72f))
            using (s.Turn(6, 0, -5))
            {
                s.With(hat).Lathe(
                    [
                        new(1.1f, 0.05f), new(2.7f, -0.4f), new(2.85f, -0.3f), new(2.6f, -0.14f), new(1.36f, 0.24f), new(1.22f, 0.85f),
                        new(0.8f, 1.3f), new(0, 1.42f),
                    ],
                    22, 50, 0.03f);
                s.With("#8A3A5A").Lathe([new(1.34f, 0.22f), new(1.43f, 0.26f), new(1.36f, 0.52f), new(1.28f, 0.54f)], 18, 50);
                // an ear of wheat at the hat
                s.With(straw).Curve(new(1.05f, 0.4f, -0.8f), new(1.7f, 1.2f, -0.9f), new(2, 2.2f, -0.8f), 0.05f, null, 5, 4);
                // The grains climb by 0.2 each and move out with the stalk, and every second one
                // is set 0.22 to the side, which gives two rows along it.
                for (var i = 0; i < 7; i++)
                {
                    s.With(Gold.Shiny(0.2f))
                        .Egg(new(1.62f + i * 0.07f + i % 2 * 0.22f, 1.2f + i * 0.2f, -0.86f), new(0.13f, 0.2f, 0.12f), 0.14f, 6, 4);
                }
            }
        }
        s = f.On(Bone.HandR);
        var grip = f.Grip(Bone.HandR);
        s.With("#6B4022")
            .Tube([grip + new Vector3(0, -2, 0), grip + new Vector3(0.1f, 2, 0), grip + new Vector3(0, 5.4f, 0)], [0.17f, 0.18f, 0.16f], 7);
        // Only sets the ink, which stays in force for the blade that is drawn after the move.
        s.With(((Ink)"#DCE6F2").Shiny(0.5f));
        using (s.Move(grip.X, grip.Y + 5.3f, grip.Z))
        {
            // The outline goes out along the lower edge to the point at (3.75, -2.2) and comes
            // back along the upper one. Keep the points in that order round the blade, or its
            // sides will cross.
            s.Board(
                [
                    new(-0.3f, -0.15f), new(0.5f, -0.05f), new(1.9f, -0.35f), new(3.2f, -1.3f), new(3.75f, -2.2f), new(3.4f, -0.9f),
                    new(2.4f, 0.35f), new(1, 0.75f), new(-0.2f, 0.55f),
                ],
                0.16f, 0.07f);
        }
        f.Pivots[(int)Bone.Muzzle] = grip + new Vector3(0, 4, 0);
    }
}
