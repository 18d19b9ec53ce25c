/*
 * Builds the houses of the Lamp Coast and the boat with their neighbours, each as a named map
 * piece. A method draws solids into p.Shape and puts lights, halos and slots on p itself; the
 * front looks towards negative Z. With sets the ink for what follows, and Move, Turn, Place and
 * Stand hold until their scope ends, so a line taken out of its braces lands elsewhere. IsDark(p)
 * puts out fires and lights and, in the houses, keeps people away, while p.Far asks for coarser
 * shapes. The pieces do not call one another and share only three inks.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>Who lives on the Lamp Coast.</summary>
static class CoastHouses
{
    /// <summary>
    /// The Boat piece is registered under this very constant, so code that asks for the boat by it
    /// cannot drift away from the name.
    /// </summary>
    public const string Visitors = "campaign-boat";

    static readonly Ink Wall = "#D9D0D2", Stone = "#A59DAC", Slates = "#5B5A92";

    [MapPiece("campaign-coast-1", Sleeps = true)]
    public static void TarWeek(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#6E6670");
        Room(p, -3, 0.6f, 8.4f, 6.2f, -2.4f, 3.4f, "#FF9A48", "#B98A66", "#4A4452");
        s.HipRoof(new(-3, 6.8f, 0.4f), 6.2f, 5, 3.4f, 5.4f, "#6A5E7C", p.Far ? 2 : 5, 0.3f, p.Far ? 0 : 2.2f);
        s.With("#8A6A62").Box(-6, 11, 1, 1.7f, 4.6f, 1.7f, 0.15f, Sides.Bottom);
        s.Pennant(-1, 12, 0.4f, 4, 4.4f, 2.4f, "#E0713E");
        // the pot that gave the week its name
        using (s.Move(5.4f, 0.5f, -3.4f))
        {
            // Five logs, 72 degrees apart, close the circle.
            for (var i = 0; i < 5; i++)
                using (s.Turn(0, i * 72, 0)) s.With(Timber.Times(0.7f)).Tube(new(0.6f, 0.3f, 0), new(3.2f, 0.3f, 0), 0.5f, null, 5);
            // The flames reach 1.9 and the pot begins at 1.5, so they lick around its bottom.
            if (!IsDark(p)) s.With(Flame).Lathe([new(2.2f, 0.2f), new(2.4f, 1), new(1.4f, 1.9f)], 7, 20);
            // The outline climbs the outside, goes over the rim at 6.1 and comes back down inside
            // to 5.5. There the tar, which starts at 5.6, closes the pot, so the inside needs no
            // floor.
            s.With(DarkIron.Times(0.7f))
                .Lathe(
                    [new(1.4f, 1.5f), new(3.4f, 2.8f), new(3.6f, 4.6f), new(3.1f, 5.8f), new(3.5f, 6.1f), new(2.9f, 6.1f), new(2.7f, 5.5f)],
                    p.Far ? 8 : 12, 40);
            s.With(((Ink)"#2A2436").Shiny(0.9f)).Lathe([new(2.8f, 5.6f), new(0, 5.8f)], 10, 40);
            // The bubbles have their middle at 5.8, where the tar is highest, so about half of
            // each one shows.
            foreach (var (x, z, r) in ((float, float, float)[])[(-1, -0.8f, 0.7f), (0.9f, 0.4f, 0.9f), (0.4f, -1.4f, 0.5f)])
                s.With(Lit(p, "#8E5CC8", 1.2f)).Ball(x, 5.8f, z, r, 6, 4);
            s.With(Timber).Tube(new(1.2f, 5, 0.4f), new(3.4f, 10.4f, 1.6f), 0.34f, null, 5);
            if (!IsDark(p)) p.Light(0, 1.4f, -3.6f, "#FF8A34", 100, 1, 30, 5, 20);
        }
        Smoke(p, 5.2f, 8, -3, "#A884D0", 1.5f);
        foreach (var (x, y) in ((float, float)[])[(-8.2f, 0.6f), (-5.8f, 0.6f), (-7, 2.8f)]) Barrel(s, x, y, -5.4f, "#3E3A4E");
        Barrel(s, -3, 0.6f, -6.6f, "#5A4A56");
        if (!IsDark(p)) Somebody(s, -1.6f, 1, -0.8f, "#E0A030", "#E0A030");
        Lamp(p, -9, 4.6f, -2.4f);
    }

    [MapPiece("campaign-coast-2", Sleeps = true)]
    public static void TheDinnerGong(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8C8292");
        Room(p, 0, 0.6f, 13, 6, -1, 4.6f, "#FFBE62", "#D8B98E", Wall);
        s.HipRoof(new(0, 6.8f, 1.6f), 8.6f, 5, 5.6f, 5, "#8E4E62", p.Far ? 2 : 5, 0.4f, p.Far ? 0 : 2.2f);
        // it stands on the roof, so that nobody can say he had not heard
        using (s.Move(0, 11, 0.4f))
        {
            // Heights count from 11 here: the feet at -3 are 8 above the ground, and the posts
            // lean in from 6.2 to 5.6 on their way up.
            foreach (var side in (int[])[-1, 1])
            {
                s.With("#B5533A").Tube(new(side * 6.2f, -3, 0), new(side * 5.6f, 11.6f, 0), 0.62f, 0.5f, 6);
                s.With(Gold).Ball(side * 5.6f, 12, 0, 0.8f, 6, 4);
            }
            s.With("#B5533A").Tube(new(-6.6f, 10.6f, 0), new(6.6f, 10.6f, 0), 0.5f, null, 6);
            // A lathe turns around an upright axis, so the gong is first tipped to face the front
            // and then lifted by 5. In the other order the lift would be turned as well.
            using (s.Place(Shape.Rotation(-90, 0, 0) * Matrix4x4.CreateTranslation(0, 5, 0)))
            {
                s.With(IsDark(p) ? ((Ink)"#8A7050").Shiny(0.5f) : Gold.Times(0.95f).Glowing(0.3f))
                    .Lathe(
                        [
                            new(4.8f, -0.4f), new(4.7f, 0.5f), new(3.6f, 0.55f), new(3.4f, 0.35f), new(1.7f, 0.4f), new(1.4f, 0.9f),
                            new(0, 1.1f)],
                        p.Far ? 10 : 20, 25);
            }
            if (!IsDark(p)) p.Glows.Halo(new(0, 5, -1.2f), 8, "#FFC050", 0.26f);
        }
        // the table is laid
        s.With(Cream).Box(0, 2, -4.4f, 11, 0.35f, 2.4f, 0.1f);
        for (var i = 0; i < 5; i++)
            s.With(i % 2 == 0 ? "#E0A050" : "#C85A4A").Egg(new(-4.4f + i * 2.2f, 2.5f, -4.4f), new(0.8f, 0.5f, 0.7f), 0.1f, 6, 4);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Box(side * 4.6f, 1, -4.4f, 0.5f, 1.8f, 1.8f, 0.05f);
        if (!IsDark(p))
            foreach (var x in (float[])[-4, 0.4f, 4.2f])
                Somebody(s, x, 1, -1.2f + x * 0.1f, x < 0 ? "#7C4A86" : x < 1 ? Cream : Teal, x < 0 ? Straw : Cream);
        Lamp(p, 8.6f, 4.6f, -4.4f);
    }

    [MapPiece("campaign-coast-3", Sleeps = true)]
    public static void ASunnyCorner(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#A09684");
        Room(p, -2.6f, 0.6f, 8.4f, 6, -2.6f, 3.4f, "#FFD070", "#E8D0A0", "#ECE0CC");
        s.With("#ECE0CC").Box(-2.6f, 7.3f, 0.4f, 9.6f, 1, 7, 0.2f);
        // a bit of summer under glass
        using (s.Move(-2.6f, 7.6f, 0.4f))
        {
            s.With(Lit(p, "#FFD070", 1.5f)).Lathe([new(3.9f, 0), new(3.7f, 1.9f), new(2.4f, 3.7f), new(0, 4.5f)], p.Far ? 8 : 12, 60);
            // The ribs run from -90 to 90 degrees, so only the front half of the dome has them.
            // They start 4 from the middle, just outside the glass with its 3.9.
            for (var i = 0; i < 7; i++)
                using (s.Turn(0, i * 30 - 90, 0))
                    s.With("#4E8C88")
                        .Tube(
                            [new(0, 0, -4), new(0, 1.95f, -3.8f), new(0, 3.8f, -2.45f), new(0, 4.6f, 0)], [0.17f, 0.17f, 0.17f, 0.17f], 4);
            s.With(Gold).Ball(0, 4.9f, 0, 0.6f, 6, 4);
        }
        // the lens on its stand, turned to where the sun was last seen
        using (s.Stand(6, 0.6f, -0.6f, 16))
        {
            s.With(Brass).Lathe([new(1.8f, 0), new(0.5f, 1), new(0.45f, 4.6f)], 8, 40);
            // Tipped by 78 degrees and not 90, so the lens looks a little upwards.
            using (s.Place(Shape.Rotation(-78, 0, 0) * Matrix4x4.CreateTranslation(0, 8.8f, 0)))
            {
                s.With(Brass).Lathe([new(4.5f, -0.5f), new(4.7f, 0), new(4.5f, 0.5f), new(3.9f, 0.5f)], p.Far ? 10 : 18, 40);
                s.With(Lit(p, "#FFD068", 0.9f)).Lathe([new(4, 0.3f), new(3.2f, 0.6f), new(2.2f, 0.85f)], p.Far ? 10 : 18, 30);
                // Begins at the radius and height where the ring before it ends, 2.2 and 0.85, so
                // the glass closes without a seam while its heart shines brighter.
                s.With(Lit(p, "#FFE08A", 2.2f)).Lathe([new(2.2f, 0.85f), new(0, 1)], p.Far ? 10 : 18, 80);
            }
            if (!IsDark(p)) p.Glows.Halo(new(0, 8.8f, -1.2f), 9, "#FFD060", 0.3f);
        }
        if (!IsDark(p)) p.Light(5, 5, -6, "#FFC860", 70, 1, 30, 0, 18);
        // sunflowers believe it
        for (var i = 0; i < 7; i++)
        {
            // Two rows, since odd flowers stand 1.1 further forward. The height is rolled once and
            // kept, because the stalk must end where the head is placed.
            var (x, z, high) = (-8.6f + i * 1.35f, -5.2f - i % 2 * 1.1f, s.Roll(2.4f, 3.8f));
            s.With("#5E8450").Tube(new(x, 0.4f, z), new(x, high, z), 0.18f, null, 4);
            using (s.Place(Shape.Rotation(-70, 0, 0) * Matrix4x4.CreateTranslation(x, high, z)))
            {
                s.With(((Ink)"#FFC23C").Glowing(IsDark(p) ? 0 : 0.25f)).Lathe([new(0.95f, 0), new(0, 0.2f)], 7, 40);
                s.With("#5A3A2C").Lathe([new(0.42f, 0.25f), new(0, 0.35f)], 5, 40);
            }
        }
        if (!IsDark(p)) Somebody(s, -1.4f, 1, -0.8f, "#E8A0A8", Straw);
    }

    [MapPiece("campaign-coast-4", Sleeps = true)]
    public static void Evensong(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8A8296");
        // Boxes are given by their middle: 4.4 with a height of 8 reaches from 0.4 to 8.4, and
        // there the roof begins.
        s.With(Wall).Box(2.4f, 4.4f, 2, 9.6f, 8, 8, 0.25f, Sides.Bottom);
        s.HipRoof(new(2.4f, 8.4f, 2), 5.8f, 5, 4.4f, 7, Slates, p.Far ? 2 : 6, 0.2f, p.Far ? 0 : 2.2f);
        s.Tower(-5, 0.6f, 3.1f, 16, Wall, Slates, Gold, 14, p.Far ? 6 : 8);
        // the window that everybody comes for
        using (s.Move(2.4f, 1.6f, -2.1f))
        {
            s.With(Stone)
                .Board(
                    [new(-3.2f, 0), new(3.2f, 0), new(3.2f, 4), new(1.9f, 6.4f), new(0, 7.6f), new(-1.9f, 6.4f), new(-3.2f, 4)], 0.4f, 0.1f,
                    false);
            Ink[] panes = ["#C070FF", "#FF7AB0", "#6FA8FF", "#FFC060", "#9A70FF"];
            for (var i = 0; i < 4; i++)
                for (var k = 0; k < 4; k++)
                {
                    // Panes are 1.22 wide and 1.38 apart, so 0.16 of stone stays between them. In
                    // the top row the arch closes in, so only the two middle columns get a tall
                    // pane and the outer ones a strip of 0.2.
                    var (x, y, high) = (-2.7f + i * 1.38f, 0.5f + k * 1.5f, k < 3 ? 1.3f : i is 1 or 2 ? 1.4f : 0.2f);
                    // One step sideways moves the colour by 2 and one step up by 3, so panes side
                    // by side or one above the other always differ. Column 1 in row 2 gives 8 % 5
                    // = 3, the yellow one.
                    s.With(Lit(p, panes[(i * 2 + k * 3) % 5], 2)).Pane(x, y, x + 1.22f, y + high, -0.45f);
                }
        }
        if (!IsDark(p))
        {
            p.Light(2.4f, 4.6f, -5, "#C080FF", 40, 1, 26, 7);
            p.Pool(2.4f, -6, 9, "#A060F0", 0.3f);
            p.Warm(0, -7, 18);
        }
        Window(p, -5, 3, -2.75f, 1.4f, 2.8f);
        // the bell hangs where one can see it
        s.With(Timber.Times(0.4f)).Pane(-6.3f, 11, -3.7f, 15, -2.62f);
        // Hangs at Z -2.9, in front of the dark pane at -2.62 and not inside the tower.
        using (s.Move(-5, 11.6f, -2.9f)) s.With(Gold).Lathe([new(1.2f, 0), new(0.8f, 1), new(0.6f, 2.2f), new(0, 2.7f)], 8, 50);
        for (var i = 0; i < 6; i++)
        {
            var (x, z) = (-2.6f + i * 1.9f, -6.4f - i % 2 * 0.9f);
            // Wax and flame use the same i % 3, which keeps each flame 0.5 above the end of its
            // candle.
            s.With(Wax).Tube(new(x, 0.5f, z), new(x, 1.5f + i % 3 * 0.4f, z), 0.26f, null, 5);
            if (!IsDark(p)) s.With(FlameHeart).Ball(x, 2 + i % 3 * 0.4f, z, 0.32f, 5, 4);
        }
        if (!IsDark(p)) foreach (var x in (float[])[5.4f, 7.4f]) Somebody(s, x, 0.6f, -4.4f, "#6A5A92", "#6A5A92");
        Lamp(p, -8.8f, 4.6f, -4.6f);
    }

    [MapPiece("campaign-coast-5", Sleeps = true)]
    public static void TheWrongStairs(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8C8292");
        s.With(Wall.Times(0.96f)).Box(0, 9, 1.4f, 7, 17, 6.4f, 0.25f, Sides.Bottom);
        Room(p, 0, 1, 6.6f, 5.4f, -3, 0.2f, "#FFB862", "#D0B088", Wall);
        Room(p, 0, 11.4f, 6.6f, 5.6f, -3, 0.2f, "#6FD3FF", "#7FA0BC", Wall);
        // Fills the front between the two rooms: the lower one ends at 6.4, this reaches from 6.7
        // to 11.3, and the upper one begins at 11.4.
        s.With(Wall).Box(0, 9, -2.2f, 7.2f, 4.6f, 1.6f, 0.2f);
        Window(p, -1.6f, 7.8f, -3.1f, 1.3f, 2.2f);
        Window(p, 1.6f, 7.8f, -3.1f, 1.3f, 2.2f);
        s.HipRoof(new(0, 17.6f, 0.2f), 5.2f, 5, 1.4f, 7.4f, "#3F8C86", p.Far ? 2 : 6, 0.7f, p.Far ? 0 : 1.9f);
        // one flight ends at a wall, one in the air, one where it began
        Flight(-10, 1, -4.6f, 0.86f, 0.95f, 0, 9);
        // The eighth and last step is at 10.28 across and 8.35 up. A ninth would be at 11.12 and
        // 9.4, just where the door below hangs in the air, so flight and door have to be moved
        // together.
        Flight(4.4f, 1, -4, 0.84f, 1.05f, 0.1f, 8);
        Flight(-4.4f, 10.2f, -2.6f, -0.84f, 0.86f, 0.2f, 7);
        Flight(4.2f, 16, -1.6f, 0.8f, -0.72f, -0.1f, 8);
        using (s.Move(11.3f, 9.6f, -3))
        {
            s.With("#B5533A").Box(0.6f, 2, 0, 2.2f, 3.8f, 0.5f, 0.1f);
            s.With(Brass).Ball(1.2f, 1.9f, -0.4f, 0.26f, 5, 4);
        }
        s.Pennant(0, 24.4f, 0.2f, 4, 4.4f, 2.4f, "#B77CFF");
        if (!IsDark(p)) { Somebody(s, -9.2f, 17, -1.2f, "#E0713E", Straw); Somebody(s, 0.8f, 1.4f, -2, Teal, Steel.Shiny(0)); }
        Lamp(p, 0, 4.4f, -8);

        // Step i lies at the start plus i times along, up and deeper. A negative along leads to
        // the left and a negative up leads down. The first flight ends at -10 + 8 * 0.86 = -3.12,
        // inside the wall that begins at -3.5. Steps are 1.05 wide, so along must stay below that
        // or gaps open.
        void Flight(float x, float y, float z, float along, float up, float deeper, int steps)
        {
            for (var i = 0; i < steps; i++)
                s.With((i % 2 == 0 ? Stone : Stone.Times(1.14f)).Towards(Cream, 0.25f))
                    .Box(x + i * along, y + i * up, z + i * deeper, 1.05f, 0.75f, 2.5f, 0.1f);
        }
    }

    [MapPiece("campaign-coast-6", Sleeps = true)]
    public static void TheLampwright(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8C8292", 15);
        // his workshop, two storeys of lamps
        for (var floor = 0; floor < 2; floor++)
            for (var column = 0; column < 2; column++)
                Room(
                    p, -10.2f + column * 6.4f, 1 + floor * 5.8f, 6.4f, 5.8f, -4, 2, (floor + column) % 2 == 0 ? "#FFB862" : "#FF9A48",
                    "#CFAA7C", Wall);
        s.HipRoof(new(-7, 12.8f, -0.6f), 8, 5.6f, 4, 6, Slates, p.Far ? 2 : 5, 0.5f, p.Far ? 0 : 2.2f);
        using (s.Move(5, 0.6f, 1))
        {
            var sides = p.Far ? 9 : 16;
            s.With(Stone).Lathe([new(7.4f, 0), new(7, 2.4f), new(6.2f, 2.8f)], sides, 40);
            // Each band begins with the radius and height at which the one below ends. After five
            // bands the tower is 3.9 wide from its middle at 30.8, which the gallery, starting at
            // 30.6 with 4, covers.
            for (var i = 0; i < 5; i++)
                s.With(i % 2 == 0 ? "#EDE2D8" : "#B44A56")
                    .Lathe([new(6 - i * 0.42f, 2.8f + i * 5.6f), new(6 - (i + 1) * 0.42f, 2.8f + (i + 1) * 5.6f)], sides, 40);
            s.With("#5B5A72").Lathe([new(4, 30.6f), new(6, 31.6f), new(6, 32.6f), new(0, 32.8f)], sides, 30);
            for (var i = 0; i < 12; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
                s.With(Gold).Tube(new(cos * 5.6f, 32.6f, sin * 5.6f), new(cos * 5.6f, 34.6f, sin * 5.6f), 0.18f, null, 4);
            }
            s.With(IsDark(p) ? "#39435E" : ((Ink)"#FFD27A").Glowing(5)).Lathe([new(3, 32.8f), new(3.4f, 35.6f), new(3, 38.8f)], 9, 60);
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 6);
                s.With("#4A4664").Tube(new(cos * 3.6f, 32.8f, sin * 3.6f), new(cos * 3.6f, 38.8f, sin * 3.6f), 0.24f, null, 4);
            }
            s.With(Slates).Lathe([new(5, 38.6f), new(3, 41), new(1, 44), new(0, 45)], sides, 50);
            s.With(Gold).Ball(0, 45.6f, 0, 0.9f, 6, 4);
            // The tower loses 0.42 of its radius in 5.6 of height, about 0.075 for each unit, and
            // 0.078 lets the windows follow that slope. The heights 12 and 24 divide by 4 and go
            // to the left, 6 and 18 to the right.
            foreach (var (y, width) in ((float, float)[])[(6, 1.8f), (12, 1.6f), (18, 1.5f), (24, 1.4f)])
                Window(p, y % 4 == 0 ? -1.4f : 1.2f, y, -5.9f + y * 0.078f, width, 2.7f);
            if (!IsDark(p))
            {
                // 35.8 is the middle of the lamp, which reaches from 32.8 to 38.8. Light, halo and
                // slot share it and have to move with the lamp.
                p.Light(0, 35.8f, -5, "#FFC870", 200, 2, 46, 17);
                p.Glows.Halo(new(0, 35.8f, -3), 7, "#FFE0A0", 0.7f);
                // A dark tower gets no such slot, so whoever looks for the beam must be ready to
                // find none.
                p.Slots.Add(new(CampaignMap.Beam, new(0, 35.8f, -3)));
            }
        }
        // a line of finished lamps, from the gable to the gallery and down again
        for (var i = 0; i < 9; i++)
        {
            var t = i / 8f;
            // The line sags by 10t(1 - t), at most 2.5: halfway the straight line would be at 12.5
            // and the lamp hangs at 10.
            var (x, y) = (float.Lerp(-15, 0.6f, t), float.Lerp(7, 18, t) - 5 * t * (1 - t) * 4 * 0.5f);
            Ink ink = (i % 4) switch { 0 => "#FFC060", 1 => "#FF8A5A", 2 => "#C080FF", _ => "#6FD3FF" };
            s.With(Lit(p, ink, 3)).Ball(x, y, -7, 0.85f, 6, 5);
            if (!IsDark(p)) p.Glows.Halo(new(x, y, -7.3f), 2.8f, ink, 0.3f);
            // The first lamp has none before it. For the others the rope goes back to t - 0.125
            // and works out the same curve anew, with 1.125 - t as its 1 - t, so both formulas
            // must change together. It runs 0.9 above the lamps, which therefore hang below it.
            if (i > 0)
                s.With(Rope)
                    .Tube(
                        new(x, y + 0.9f, -7),
                        new(float.Lerp(-15, 0.6f, t - 0.125f), float.Lerp(7, 18, t - 0.125f) - 10 * (t - 0.125f) * (1.125f - t) + 0.9f, -7),
                        0.1f, null, 3);
        }
        // Carries the low end of the line, where the rope is at 7.9.
        s.With(Timber).Tube(new(-15, 0, -7), new(-15, 8.4f, -7), 0.34f, null, 5);
        foreach (var side in (int[])[-1, 1]) Lamp(p, side * 4.4f + 1, 4.6f, -11, 1.2f, 22);
        if (!IsDark(p))
            foreach (var (x, y) in ((float, float)[])[(-11, 1.4f), (-3, 1.4f), (-9, 7.2f)])
                Somebody(s, x, y, -2.4f, x < -10 ? "#6A5A92" : Cream, Straw);
    }

    /// <summary>All the neighbours in one boat. They have brought a ladder, and something in a basket.</summary>
    [MapPiece(Visitors, Sleeps = true)]
    public static void Boat(MapPiece p)
    {
        var s = p.Shape;
        // Has no braces, so the turn holds to the end of the method and also takes in what the
        // local functions draw.
        using var _ = s.Turn(0, -16, 0);
        Hull(1, Timber);
        // A second skin, a little wider and lower than the first. Amidships it ends at 1.6 and the
        // timber at 2.5, so a rim of wood shows above the paint.
        Hull(1.06f, "#B5533A", 0.72f);
        s.With(Timber.Times(0.8f)).Box(0, 1.1f, 0, 15, 0.4f, 5.2f, 0.1f, Sides.Bottom);
        s.With(Timber.Times(0.7f)).Tube(new(-1.4f, 1, 0.6f), new(-1.4f, 17, 0.6f), 0.4f, 0.28f, 6);
        // u goes away from the mast and v upwards. The sail narrows to 0.38 of its width at the
        // top, and the sine keeps it flat at the mast and fullest near the middle.
        s.With(Cream).Sheet(5, 5, (u, v) =>
            new(-1 + u * 7.4f * (1 - v * 0.62f), 5.4f + v * 10.4f, 0.6f + 1.7f * MathF.Sin(u * 3) * (1 - v * 0.6f)));
        s.With("#E0713E").Sheet(3, 2, (u, v) => new(-1.4f + u * 3, 16.9f - v * 1.6f * (1 - u * 0.5f), 0.6f + 0.4f * MathF.Sin(u * 5)));
        LampsFromMast(-10.6f);
        LampsFromMast(10.4f);
        s.With(Timber.Times(0.7f)).Tube(new(-10.2f, 1.6f, -0.4f), new(-10.6f, 7, -0.4f), 0.25f, 0.2f, 4);
        // Comes without a post, because the pole just drawn ends at this very place and carries
        // it.
        Lamp(p, -10.6f, 7, -0.4f, 1.2f, 26, post: false);
        // whoever has a pike has brought it
        (float, Ink, Ink)[] people =
            [(-7.4f, Teal, Steel.Shiny(0)), (-4.6f, "#B5533A", Straw), (1.6f, "#7C4A86", Cream), (7.6f, "#6A5A92", "#6A5A92")];
        foreach (var (x, coat, hat) in people)
        {
            using (s.Stand(x, 1.6f, -0.3f, 0, 1.25f)) Somebody(s, 0, 0, 0, coat, hat);
            // Only the two outermost people, at -7.4 and 7.6, lie beyond 5 and get a pole.
            if (x is < -5 or > 5) s.With(Timber).Tube(new(x + 1.5f, 1.6f, 0.2f), new(x + 1.7f, 9.8f, 0.2f), 0.16f, null, 4);
        }
        // the ladder lies across
        foreach (var side in (int[])[0, 1])
            s.With(Straw).Tube(new(2.4f, 2.6f + side, -2.6f), new(12.4f, 5.4f + side * 1.2f, -2.2f), 0.2f, null, 4);
        // The rungs keep the straw ink of the rails, as no With comes between. Their heights
        // follow the slopes of both rails, about 0.38 and 0.4 for each 1.35, so a rail that is
        // moved needs new numbers here.
        for (var i = 0; i < 7; i++)
            s.Tube(new(3.4f + i * 1.35f, 2.9f + i * 0.38f, -2.6f), new(3.4f + i * 1.35f, 3.9f + i * 0.4f, -2.5f), 0.16f, null, 4);
        Barrel(s, 4.2f, 1.2f, -1.6f, "#C8A05A", 0.8f);
        if (!IsDark(p)) p.Light(0, 5, -5, "#FFB862", 60, 1, 26, 0, 22);

        void LampsFromMast(float to)
        {
            var (from, before) = (new Vector2(-1.4f, 16.4f), new Vector2(-1.4f, 16.4f));
            for (var i = 1; i <= 5; i++)
            {
                // The sag is 1.44, 2.16, 2.16, 1.44 and then 0, so the rope ends exactly at its
                // goal. Towards -10.6 the first point is at -3.24 across and 14.44 - 1.44 = 13 up.
                var at = Vector2.Lerp(from, new(to, 6.6f), i / 5f) - new Vector2(0, 0.36f * i * (5 - i));
                s.With(Rope).Tube(new(before, -0.8f), new(at, -0.8f), 0.12f, null, 3);
                before = at;
                // The fifth point only ties the rope down, so each side has four lamps.
                if (i == 5) break;
                Ink ink = i % 2 == 0 ? "#FF8A5A" : "#FFC060";
                s.With(Lit(p, ink, 3)).Ball(at.X, at.Y - 0.6f, -0.9f, 0.62f, 6, 5);
                if (!IsDark(p)) p.Glows.Halo(new(at.X, at.Y - 0.6f, -1.2f), 2.4f, ink, 0.3f);
            }
        }

        // The width shrinks to nothing at both ends, where the sheet closes to a stem, and the
        // fourth power lifts bow and stern by 2.6. Abs is needed in both powers: 1.6 of a negative
        // number would be NaN, and a negative cube would widen one end instead of closing it.
        void Hull(float wide, Ink ink, float high = 1) =>
            s.With(ink).Sheet(p.Far ? 6 : 14, p.Far ? 2 : 6, (u, v) =>
            {
                var (along, side) = (u * 2 - 1, v * 2 - 1);
                return new(
                    along * 10.4f * wide,
                    high * (3.2f * MathF.Pow(MathF.Abs(side), 1.6f) + 2.6f * along * along * along * along) - 0.7f,
                    side * 3.4f * wide * (1 - MathF.Pow(MathF.Abs(along), 3)));
            });
    }
}
