/*
 * Draws four more vaults, one per public method, in the same order of steps: body, hinge, lid,
 * then Fill. The measures w, h and d give width, height of the rim and depth, with the front at -d
 * / 2. What is drawn before s is pointed at the lid belongs to the body and stays when the lid
 * moves, so the place of a line among the steps matters. Parts that cross from body to lid, such
 * as straps and ribbons, are drawn twice with matching positions.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;
using static Content.World.Vaults.VaultShapes;

namespace Content.World.Vaults;

/// <summary>Vaults that are given, carried or filled together.</summary>
static class Gifts
{
    static readonly Ink Oak = "#A5673A", Hide = "#9A5530", Roof = "#4C72A8";

    /// <summary>It has come a long way: wheels, a bedroll, a pennant and a lamp.</summary>
    [Vault("vault-campaign")]
    public static void Chapter(Vault v)
    {
        const float w = 10.4f, low = 2.3f, h = 7.2f, d = 6;
        var s = v.On(Vault.Body);
        s.Vary = 0.08f;
        // Inside this scope heights count from the bottom of the box, so its rim is at h - low =
        // 4.9 and not at h.
        using (s.Move(0, low))
        {
            Walls(s, w, h - low, d, Teal.Times(0.9f), 1);
            foreach (var x in (float[])[-w / 2 + 0.5f, w / 2 - 0.5f])
                foreach (var y in (float[])[0.5f, h - low - 0.5f]) s.With(Brass).Box(x, y, -d / 2 + 0.2f, 1.5f, 1.4f, 1, 0.2f, Sides.Back);
            foreach (var x in (float[])[-2.5f, 2.5f])
                s.With(Hide).Box(x, (h - low) / 2, -d / 2 - 0.08f, 0.8f, h - low, 0.3f, 0.08f, Sides.Back);
        }
        s.With(Oak).Box(0, low - 0.1f, 0, w + 1.6f, 0.7f, d + 0.2f, 0.15f);
        // The centre height equals the radius of 2.5, so the wheels just touch the ground.
        foreach (var x in (float[])[-5.3f, 5.3f]) Wheel(s, x, 2.5f, -d / 2 - 0.8f, 2.5f);
        // the pennant and the lamp stand on the frame, out of the lid's way
        s.With(Oak).Tube(new(6.2f, low, 2), new(6.5f, 15.4f, 2), 0.2f, 0.14f, 6);
        s.With(Gold).Ball(6.5f, 15.7f, 2, 0.4f, 8, 5);
        // With a at 0 the cloth is 2.6 high beside the pole; the factor 1 - a narrows it to a
        // point at x = 11.7. The sine bends it in depth, so that it seems to wave.
        s.With(Attacker).Sheet(
            6, 1, (a, b) => new(6.5f + a * 5.2f, 14.9f - a * 0.9f - b * 2.6f * (1 - a), 2 + MathF.Sin(a * 6) * 0.4f), only: -Vector3.UnitZ);
        s.With(DarkIron).Curve(new(-6, low, 1), new(-7, 11, 1), new(-8.4f, 9.6f, 1), 0.16f, null, 6, 5);
        // The lamp's cap ends at 7.4 + 2.3 = 9.7, right at the end of the bracket at 9.6. Move
        // both together.
        using (s.Move(-8.4f, 7.4f, 1))
        {
            s.With(LampGlass.Glowing(2.4f)).Drum(0, 0.2f, 0, 0.62f, 0.7f, 1.4f, 0.1f, 7);
            s.With(DarkIron).Lathe([new(0.95f, 1.6f), new(0.2f, 2.3f), new(0, 2.3f)], 7, 30);
            s.Drum(0, 0, 0, 0.8f, 0.8f, 0.24f, 0.05f, 7);
        }
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        s.With(Teal).Box(0, h + 0.6f, 0, w + 0.3f, 1.2f, d + 0.3f, 0.35f);
        // The straps continue those at x = -2.5 and 2.5 on the body, and the bedroll's are at the
        // same places.
        foreach (var x in (float[])[-2.5f, 2.5f]) s.With(Hide).Box(x, h + 0.64f, 0, 0.8f, 1.34f, d + 0.5f, 0.3f, Sides.Bottom);
        // The centre lies 1.3 above the lid's top at h + 1.2 and the radius is 1.35, so the roll
        // rests on the lid. The bands around it have radii of 1.42 and 1.5, or they would vanish
        // inside it.
        s.With(Cream.Times(0.92f)).Tube([new(-4.1f, h + 2.5f, -0.2f), new(4.1f, h + 2.5f, -0.2f)], [1.35f], 11);
        foreach (var x in (float[])[-4.15f, 4.15f])
            s.With(Attacker).Tube([new(x - 0.25f, h + 2.5f, -0.2f), new(x + 0.25f, h + 2.5f, -0.2f)], [1.42f], 11, false);
        foreach (var x in (float[])[-2.5f, 2.5f])
            s.With(Hide).Tube([new(x - 0.35f, h + 2.5f, -0.2f), new(x + 0.35f, h + 2.5f, -0.2f)], [1.5f], 11, false);
        Lining(s, w, h, d, "#B06A3A");
        Lock(s, 0, h, -d / 2 - 0.3f, 0.85f, Brass, DarkIron);
        v.Fill(h, w - 1, d - 1, "#FFB04A");
    }

    /// <summary>The guild's own hold, small enough to be carried by four: the roof is the lid.</summary>
    [Vault("vault-guild")]
    public static void Guild(Vault v)
    {
        const float w = 10.4f, h = 6.6f, d = 7;
        Ink stone = "#8D86A6";
        var s = v.On(Vault.Body);
        s.Vary = 0.12f;
        s.With(stone.Times(0.8f)).Box(0, 0.5f, 0, w + 3.4f, 1, d + 2.6f, 0.25f, Sides.Bottom | Sides.Back);
        using (s.Move(0, 0.6f)) Walls(s, w, h - 0.6f, d, stone, 1);
        // Stones are 1.7 wide at steps of 1.8, which leaves a joint of 0.1, and odd rows are
        // shifted by half a step. Those with their middle within 1.9 of the centre are left out,
        // as the cloth hangs there. The lowest row keeps the stones at -3.9, 1.5 and 3.3, and the
        // last of them is cut off at x = 4.
        for (var row = 0; row < 4; row++)
            for (var x = -3.9f + row % 2 * 0.9f; x < 3.9f; x += 1.8f)
                if (MathF.Abs(x + 0.85f) > 1.9f)
                    s.With(stone).Stone(x, 1.1f + row * 1.3f, MathF.Min(x + 1.7f, 4), 2.3f + row * 1.3f, -d / 2 - 0.2f, 0.25f, 0.14f);
        s.With(Gold).Box(0, h - 0.2f, 0, w - 0.6f, 0.6f, d + 0.5f, 0.2f, Sides.Top | Sides.Back);
        // the guild's cloth hangs where a gate would be
        s.With(Teal.Times(1.2f)).Board([new(-1.7f, 6.4f), new(1.7f, 6.4f), new(1.7f, 2), new(0, 0.9f), new(-1.7f, 2)], 0.3f, 0.1f);
        // The layers get smaller towards the player: a gold border, the cloth 0.15 in front of it,
        // then the crown. At equal depth they would hide one another.
        using (s.Move(0, 0, -d / 2 - 0.4f))
        {
            s.With(Gold).Board([new(-1.75f, 6.5f), new(1.75f, 6.5f), new(1.75f, 1.9f), new(0, 0.7f), new(-1.75f, 1.9f)], 0.3f, 0.1f, false);
            using (s.Move(0, 0, -0.15f))
                s.With(Defender).Board(
                    [new(-1.4f, 6.2f), new(1.4f, 6.2f), new(1.4f, 2.1f), new(0, 1.15f), new(-1.4f, 2.1f)], 0.3f, 0.1f, false);
            using (s.Move(0, 3, -0.35f))
                s.With(Gold).Board(
                    [new(-0.95f, 0), new(0.95f, 0), new(1.15f, 1.7f), new(0.5f, 1), new(0, 2), new(-0.5f, 1), new(-1.15f, 1.7f)], 0.24f,
                    0.07f, false);
        }
        foreach (var (x, z, high) in ((float, float, float)[])[
            (-5.9f, -3.1f, 8), (5.9f, -3.1f, 8), (-6.1f, 3.4f, 11.2f), (6.1f, 3.4f, 11.2f)
        ])
        {
            // The tower starts at 0.6 and is high - 0.6 tall, so it ends at high. The collar, roof
            // and ball are placed from there: the roof's tip is at high + 4.8, and the ball sits
            // on it.
            s.With(stone.Times(1.05f)).Drum(x, 0.6f, z, 1.6f, 1.4f, high - 0.6f, 0.1f, 10, true);
            s.With(Gold).Drum(x, high - 0.4f, z, 1.6f, 1.9f, 0.7f, 0.12f, 10);
            using (s.Move(x, high + 0.2f, z))
                s.With(Roof.Shiny(0.3f)).Lathe([new(2.2f, 0), new(1.3f, 1.5f), new(0.5f, 3.4f), new(0, 4.6f)], 10, 40);
            s.With(Gold).Ball(x, high + 4.9f, z, 0.38f, 6, 4);
            s.With(LitPane).Box(x, high - 2, z - 1.45f, 0.7f, 1.3f, 0.3f, 0.1f, Sides.Back);
        }
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        // The quarter turn below maps x of this outline to -z, so the end at d / 2 + 0.2 is the
        // front eave and the one at -d / 2 - 0.5 the back. The roof is w - 1.6 wide, as is the
        // lining.
        Vector2[] gable = [new(-d / 2 - 0.5f, 0), new(d / 2 + 0.2f, 0), new(1.6f, 3), new(0.5f, 4.7f), new(-0.5f, 4.7f), new(-1.6f, 3)];
        using (s.Move(0, h)) using (s.Turn(0, 90, 0)) s.With(Roof).Board(gable, w - 1.6f, 0.1f);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 6; i++)
            {
                // Height and depth of each row of tiles follow the front slope of the gable, which
                // leans by about 35 degrees up to a height of 3 and about 33 above. After a change
                // to the gable, these pairs and the turn below must be fitted again.
                var (y, z) = row switch { 0 => (0.6f, -3.62f), 1 => (1.7f, -2.75f), 2 => (2.8f, -1.9f), _ => (3.9f, -1.15f) };
                // Tiles are 1.44 wide at steps of 1.48. Rows shift by 0.1 to the left and right in
                // turn, so that the joints don't line up.
                using (s.Move(-3.7f + i * 1.48f + (row % 2 - 0.5f) * 0.2f, h + y, z))
                using (s.Turn(row == 3 ? 30 : 34, 0, 0))
                    s.With(Roof.Times(s.Roll(0.85f, 1.2f)).Shiny(0.25f)).Box(0, 0, 0, 1.44f, 1.6f, 0.3f, 0.08f, Sides.Back | Sides.Top);
            }
        s.With(Gold).Tube([new(-4.6f, h + 4.8f, 0), new(4.6f, h + 4.8f, 0)], [0.4f], 7);
        foreach (var x in (float[])[-4.7f, 4.7f]) s.Ball(x, h + 4.8f, 0, 0.7f, 8, 5);
        using (s.Move(0, h + 4.9f))
            s.Board(
                [new(-1.3f, 0), new(1.3f, 0), new(1.7f, 2.4f), new(0.75f, 1.4f), new(0, 3), new(-0.75f, 1.4f), new(-1.7f, 2.4f)], 0.6f,
                0.14f);
        Lining(s, w - 1.6f, h, d, "#6A3C9A");
        v.Opens = 74;
        v.Fill(h, w - 1, d - 1, "#FFC45A", 2);
    }

    /// <summary>Somebody left it on the doorstep: striped paper and a large bow.</summary>
    [Vault("vault-free")]
    public static void Present(Vault v)
    {
        const float w = 9.6f, h = 6, d = 7;
        Ink pink = ((Ink)"#F0708C").Shiny(0.2f), paper = "#FFF0DC", ribbon = ((Ink)"#FFC23C").Shiny(0.6f);
        var s = v.On(Vault.Body);
        s.Vary = 0.03f;
        const int stripes = 9;
        for (var i = 0; i < stripes; i++)
        {
            // Stripes are centred on x = 0: each is about 1.07 wide, the first has its middle at
            // -4.27 and its outer edge at -4.8, which is -w / 2. The odd number makes both outer
            // stripes pink. Dividing by 2f keeps the halves that an even number would need.
            var x = (i - (stripes - 1) / 2f) * w / stripes;
            s.With(i % 2 == 0 ? pink : paper).Box(x, h / 2, -d / 2 + 0.3f, w / stripes, h, 0.6f, 0.05f, Sides.Back);
        }
        s.With(pink).Box(0, h / 2, d / 2 - 0.3f, w, h, 0.6f, 0.1f);
        foreach (var side in (int[])[-1, 1])
            s.With(paper).Box(side * (w / 2 - 0.3f), h / 2, 0, 0.6f, h, d - 0.8f, 0.1f, Sides.Front | Sides.Back | Sides.Bottom);
        s.With(ribbon).Box(0, h / 2, -d / 2 - 0.02f, 1.7f, h, 0.3f, 0.08f, Sides.Back);
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        // The lid reaches from h - 0.2 to h + 1.7 and is wider than the box, so it overlaps the
        // rim like a real one.
        s.With(pink.Times(0.95f)).Box(0, h + 0.75f, 0, w + 1, 1.9f, d + 1, 0.34f, Sides.Bottom);
        s.With(ribbon).Box(0, h + 0.78f, 0, 1.8f, 2, d + 1.2f, 0.2f, Sides.Bottom);
        foreach (var side in (int[])[-1, 1])
        {
            using (s.Move(side * 0.3f, h + 1.9f, -0.6f)) using (s.Turn(0, 0, side * -34)) using (s.Stretch(1, 1, 1))
            {
                // The loop starts and ends at the same point, and the radii match the points one
                // to one: thin at the knot, thickest at the outside. A new point needs its own
                // radius.
                s.With(ribbon).Tube(
                    [
                        new(0, 0, 0), new(side * 1.5f, 1.1f, 0), new(side * 3.3f, 1.6f, 0), new(side * 4, 0.7f, 0),
                        new(side * 3.2f, -0.3f, 0), new(side * 1.5f, -0.3f, 0), new(0, 0, 0)
                    ],
                    [0.3f, 0.6f, 0.78f, 0.7f, 0.74f, 0.56f, 0.3f], 8, false);
            }
            s.With(ribbon.Times(0.85f)).Tube(
                [new(side * 0.3f, h + 1.9f, -1), new(side * 1.7f, h + 1.7f, -2.4f), new(side * 2.2f, h + 1.9f, -3.6f)], [0.34f, 0.5f, 0.3f],
                6);
        }
        // The knot hides the places where loops and loose ends begin, 0.3 to either side of the
        // middle.
        s.With(ribbon.Times(1.1f)).Egg(new(0, h + 2.3f, -0.8f), new(1, 0.9f, 0.9f), 0, 11, 8);
        Lining(s, w + 0.6f, h, d + 0.6f, "#FFDCC0");
        v.Opens = 70;
        v.Fill(h, w - 1, d - 1, "#FFB46A");
    }

    /// <summary>The satchel of somebody who runs errands, with rolled lists in it.</summary>
    [Vault("vault-mission")]
    public static void Satchel(Vault v)
    {
        const float w = 10.8f, h = 5.6f, d = 5.6f;
        Ink cloth = "#7FA552", dark = "#5F8040", strap = "#9C6236";
        var s = v.On(Vault.Body);
        s.Vary = 0.05f;
        Vector2[] side = [
            new(-4.6f, 0), new(4.6f, 0), new(w / 2, 1.4f), new(w / 2, 4), new(w / 2 - 0.4f, h), new(-w / 2 + 0.4f, h), new(-w / 2, 4),
            new(-w / 2, 1.4f)
        ];
        using (s.Move(0, 0, -d / 2 + 0.5f)) s.With(dark).Board(side, 1, 0.4f);
        using (s.Move(0, 0, d / 2 - 0.4f)) s.Board(side, 0.8f, 0.3f);
        foreach (var x in (float[])[-w / 2 + 0.5f, w / 2 - 0.5f])
            s.Box(x, h / 2, 0, 0.9f, h - 0.4f, d - 0.6f, 0.3f, Sides.Front | Sides.Back);
        // Thirteen stitches at steps of 0.7 run from -4.2 to 4.2, so the seam is centred.
        for (var i = 0; i < 13; i++) s.With(Cream).Box(-4.2f + i * 0.7f, 0.7f, -d / 2 - 0.04f, 0.42f, 0.12f, 0.12f, 0.03f, Sides.Back);
        // The strap is part of the body, so it stays up when the flap opens. A single radius
        // serves for all its points.
        s.With(strap).Tube(
            [
                new(-4.9f, h - 1, 0.6f), new(-4.4f, h + 2.4f, 1), new(-2.4f, h + 4.8f, 1.2f), new(0, h + 5.6f, 1.2f),
                new(2.4f, h + 4.8f, 1.2f), new(4.4f, h + 2.4f, 1), new(4.9f, h - 1, 0.6f)
            ],
            [0.42f], 8);
        // The lists start 1 below the rim and so seem to stick in the bag; a negative lean tips
        // them to the right. Their bands are 0.06 wider in radius, or the paper would cover them.
        foreach (var (x, lean, band) in ((float, float, Ink)[])[(1.8f, -12, "#E0A030"), (3.1f, -22, "#4A86D8")])
            using (s.Move(x, h - 1, 1.5f)) using (s.Turn(0, 0, lean))
            {
                s.With(Parchment).Tube(new(0, 0, 0), new(0, 4.6f, 0), 0.62f, 0.62f, 9);
                s.With(band).Tube(new(0, 3, 0), new(0, 3.6f, 0), 0.68f, 0.68f, 9);
            }
        // The hinge is not at the back wall but 1.2 in front of it, close to the back edge of the
        // lid, which ends at z = 1.8.
        v.Hinge = new(0, h, d / 2 - 1.2f);
        s = v.On(Vault.Lid);
        // the flap lies over the front
        Vector2[] flap = [
            new(-w / 2 - 0.1f, 3.4f), new(-3.4f, 1.9f), new(0, 1.4f), new(3.4f, 1.9f), new(w / 2 + 0.1f, 3.4f), new(w / 2 - 0.1f, h + 0.3f),
            new(-w / 2 + 0.1f, h + 0.3f)
        ];
        // Only the depth is moved, because the outline already holds heights above the ground.
        using (s.Move(0, 0, -d / 2 - 0.25f)) s.With(cloth).Board(flap, 0.5f, 0.2f);
        s.Box(0, h + 0.35f, -0.7f, w + 0.1f, 0.8f, d - 0.6f, 0.36f);
        for (var i = 0; i < 11; i++)
        {
            // t runs from -1 to 1, and its square bends the seam like the flap's lower edge: 1.95
            // high in the middle and 3.65 at both ends.
            var t = (i - 5) / 5f;
            s.With(Cream).Box(t * 4.6f, 1.95f + t * t * 1.7f, -d / 2 - 0.54f, 0.44f, 0.14f, 0.1f, 0.03f, Sides.Back);
        }
        using (s.Move(0, 2.1f, -d / 2 - 0.6f))
        {
            using (s.Turn(-90, 0, 0))
                s.With(((Ink)"#E0405A").Shiny(0.4f)).Lathe(
                    [new(1.25f, 0), new(1.3f, 0.3f), new(0.95f, 0.42f), new(0.9f, 0.3f), new(0, 0.3f)], 14, 30);
            // The tick lies at -0.42, in front of the button's face at 0.3, and is drawn outside
            // the turn, so its points are plain x and y.
            s.With(Cream).Tube([new(-0.5f, 0.02f, -0.42f), new(-0.12f, -0.4f, -0.42f), new(0.55f, 0.45f, -0.42f)], [0.15f], 6);
        }
        v.Opens = 96;
        v.Fill(h - 0.5f, w - 1.8f, d - 1.6f, "#FFC25A", 1.4f);
    }
}
