/*
 * Draws four chests, one per public method, from a few measures: w is the width, h the height of
 * the rim where body and lid meet, d the depth, and low, where there is one, the height at which
 * the body starts. A method draws the body first, sets the hinge on the upper back edge, then
 * points s at the shape of the lid and ends with Fill. Body and lid share the same coordinates, so
 * parts of the lid add h themselves. An ink set by With stays in use until the next With, so calls
 * without one depend on the line before.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;
using static Content.World.Vaults.VaultShapes;

namespace Content.World.Vaults;

/// <summary>Chests of wood and metal, which are won in raids.</summary>
static class Chests
{
    static readonly Ink Velvet = "#8E2F4A", Oak = "#A5673A";

    /// <summary>Low and round: a barrel lid, rope at the sides.</summary>
    [Vault("vault-wooden")]
    public static void Wooden(Vault v)
    {
        // The front is at z = -d / 2 = -3.3 and the back at 3.3; offsets beyond -d / 2 bring a
        // part out towards the player.
        const float w = 10.6f, h = 4.4f, d = 6.6f;
        var s = v.On(Vault.Body);
        // This must come before the drawing, as colours are fixed when corners are added. The
        // shade ranges from 0.86 to 1.14.
        s.Vary = 0.14f;
        Walls(s, w, h, d, Oak, 3);
        // The bands stand at the same x as those passed to Barrel below, so that they run on over
        // the lid. Change both together.
        foreach (var x in (float[])[-3.4f, 3.4f])
        {
            s.With(DarkIron.Times(1.3f)).Box(x, h / 2, -d / 2 - 0.06f, 1, h + 0.1f, 0.4f, 0.1f, Sides.Back);
            foreach (var y in (float[])[0.8f, 2.2f, 3.6f]) s.With(Iron).Ball(x, y, -d / 2 - 0.3f, 0.22f, 6, 4);
        }
        // The factor -1 or 1 mirrors the handle. Its ends sit just outside the wall at x = 5.4,
        // and the middle point pulls it out to 7.7 and down to 0.4.
        foreach (var side in (int[])[-1, 1])
            s.With(Rope).Curve(
                new(side * (w / 2 + 0.1f), 3.4f, -1.8f), new(side * (w / 2 + 2.4f), 0.4f, 0), new(side * (w / 2 + 0.1f), 3.4f, 1.8f), 0.3f,
                null, 6, 6);
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        // Barrel is told no height, so the move lifts it onto the rim. The scope ends with this
        // statement, because Lining and Lock get h as an argument.
        using (s.Move(0, h)) Barrel(s, w + 0.3f, d + 0.2f, 2.9f, Oak, [-3.4f, 3.4f], DarkIron.Times(1.3f), 1);
        Lining(s, w, h, d, Velvet.Times(0.8f));
        // Drawn on the lid's shape, so the lock belongs to the lid although it hangs over the
        // front of the body.
        Lock(s, 0, h - 0.1f, -d / 2 - 0.3f, 0.85f, Iron, DarkIron);
        v.Fill(h, w - 1, d - 1, "#FFA640");
    }

    /// <summary>Dark and riveted, with the wheel of a strongroom.</summary>
    [Vault("vault-iron")]
    public static void Strongbox(Vault v)
    {
        const float w = 10.8f, low = 0.7f, h = 5.6f, d = 7;
        Ink plate = ((Ink)"#4C566E").Shiny(0.55f), band = ((Ink)"#A9B7CC").Shiny(0.7f);
        var s = v.On(Vault.Body);
        s.Vary = 0.05f;
        // Walls are h - low = 4.9 high and are lifted by 0.7, which brings their upper edge to h =
        // 5.6.
        using (s.Move(0, low)) Walls(s, w, h - low, d, plate, 2);
        s.With(band).Box(0, h - 0.15f, 0, w + 0.5f, 0.6f, d + 0.4f, 0.18f, Sides.Top);
        foreach (var x in (float[])[-4.1f, 4.1f])
        {
            s.With(plate.Times(0.7f)).Box(x, 0.4f, -d / 2 + 1.2f, 1.8f, 0.8f, 1.8f, 0.2f, Sides.Top);
            // The middle between low and h is 3.15; with a height of 4.9 the band covers the wall
            // from 0.7 to 5.6.
            s.With(band).Box(x, (low + h) / 2, -d / 2 - 0.06f, 1.1f, h - low, 0.4f, 0.1f, Sides.Back);
            foreach (var y in (float[])[1.4f, 2.8f, 4.2f]) s.With(plate.Times(0.6f)).Ball(x, y, -d / 2 - 0.28f, 0.24f, 6, 4);
        }
        // Everything in this block is measured from the centre of the wheel, a little in front of
        // the wall.
        using (s.Move(0, 2.9f, -d / 2 - 0.3f))
        {
            // A lathe profile holds radius and height. Turning by -90 degrees about x points the
            // height towards the player, so the rim at 0.35 stands out from the dish at 0.1.
            using (s.Turn(-90, 0, 0))
                s.With(band.Times(0.8f)).Lathe([new(1.9f, 0), new(1.9f, 0.3f), new(1.5f, 0.35f), new(1.45f, 0.1f), new(0, 0.1f)], 18, 40);
            // Bars pass through the centre, so three of them, at 8, 68 and 128 degrees, look like
            // six spokes.
            for (var i = 0; i < 3; i++)
                using (s.Turn(0, 0, i * 60 + 8)) s.With(Gold).Box(0, 0, -0.4f, 0.34f, 3.5f, 0.3f, 0.1f, Sides.Back);
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos((i * 60 + 8) * MathF.PI / 180);
                s.With(Gold).Ball(sin * 1.8f, cos * 1.8f, -0.42f, 0.32f, 7, 5);
            }
            s.With(Gold).Ball(0, 0, -0.5f, 0.5f, 9, 6);
        }
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        // The lid seen from the side: x in this outline is depth, and the board's thickness
        // becomes the width of the chest.
        Vector2[] cut = [
            new(-d / 2 - 0.1f, 0), new(d / 2 + 0.1f, 0), new(d / 2 - 0.5f, 1.9f), new(d / 2 - 1.3f, 2.5f), new(-d / 2 + 1.3f, 2.5f),
            new(-d / 2 + 0.5f, 1.9f)
        ];
        using (s.Move(0, h)) using (s.Turn(0, 90, 0))
        {
            s.With(plate.Times(1.15f)).Board(cut, w + 0.2f, 0.16f);
            // After the quarter turn, local z runs along the chest's x, so this move puts the
            // bands above those of the body. The stretch lifts them out of the plate: its top at
            // 2.5 becomes 2.65 for the band.
            foreach (var x in (float[])[-4.1f, 4.1f])
                using (s.Move(0, 0, x)) using (s.Stretch(1.05f, 1.06f, 1)) s.With(band).Board(cut, 1.1f, 0.1f);
        }
        Lining(s, w, h, d, "#5A3F70");
        Lock(s, 0, h + 0.3f, -d / 2 - 0.3f, 0.7f, band, DarkIron);
        v.Opens = 68;
        v.Fill(h, w - 1.2f, d - 1.2f, "#FFB45A");
    }

    /// <summary>Blue as a summer night, bound in silver, with a moon for a lock.</summary>
    [Vault("vault-silver")]
    public static void Silver(Vault v)
    {
        const float w = 11, low = 0.8f, h = 5.8f, d = 7;
        Ink night = ((Ink)"#3F6FC0").Shiny(0.5f), silver = ((Ink)"#D5DFEE").Shiny(0.85f);
        var s = v.On(Vault.Body);
        s.Vary = 0.04f;
        using (s.Move(0, low))
        {
            // The front widens from 9.4 at the bottom to 11 at the top.
            Vector2[] front = [new(-4.7f, 0), new(4.7f, 0), new(w / 2, h - low), new(-w / 2, h - low)];
            using (s.Move(0, 0, -d / 2 + 0.4f)) s.With(night).Board(front, 0.8f, 0.18f);
            using (s.Move(0, 0, d / 2 - 0.4f)) s.Board(front, 0.8f, 0.1f);
            // The edge of the front moves out by 0.8 over a height of 5, which is about 9 degrees,
            // so the side walls lean by as much. A change to the outline needs a new angle.
            foreach (var side in (int[])[-1, 1])
                using (s.Move(side * 4.9f, 2.5f))
                using (s.Turn(0, 0, side * -9)) s.Box(0, 0, 0, 0.6f, 4.9f, d - 0.8f, 0.1f, Sides.Front | Sides.Back);
        }
        s.With(silver).Box(0, low, 0, 10.2f, 0.7f, d + 0.3f, 0.2f, Sides.Back);
        s.Box(0, h - 0.15f, 0, w + 0.6f, 0.7f, d + 0.5f, 0.24f, Sides.Top);
        foreach (var x in (float[])[-3.6f, 3.6f])
        {
            s.With(silver.Times(0.9f)).Ball(x, 0.45f, -d / 2 + 1, 0.85f, 10, 7);
            s.With(silver).Box(x, (low + h) / 2, -d / 2 - 0.04f, 1.3f, h - low, 0.4f, 0.14f, Sides.Back);
        }
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        using (s.Move(0, h)) Barrel(s, w + 0.3f, d + 0.2f, 3.6f, night, [-3.6f, 3.6f], silver, 12);
        // Tips lie at the full size and notches at a quarter of it, which makes stars with four
        // points. The turn leans their tops away from the player, along with the curve of the lid.
        foreach (var (x, y, z, size) in ((float, float, float, float)[])[
            (-1.5f, 2.3f, -2.9f, 0.55f), (1.6f, 2.2f, -3, 0.42f), (0.2f, 3.1f, -2.1f, 0.3f)
        ])
            using (s.Move(x, h + y, z)) using (s.Turn(40, 0, 0))
                s.With(Cream.Glowing(0.7f)).Board(
                    [
                        new(0, size), new(size * 0.25f, size * 0.25f), new(size, 0), new(size * 0.25f, -size * 0.25f), new(0, -size),
                        new(-size * 0.25f, -size * 0.25f), new(-size, 0), new(-size * 0.25f, size * 0.25f)
                    ],
                    0.2f, 0.04f, false);
        Lining(s, w, h, d, "#34458E");
        using (s.Move(0, h - 0.1f, -d / 2 - 0.35f))
        {
            using (s.Turn(-90, 0, 0))
                s.With(silver).Lathe([new(1.5f, 0), new(1.5f, 0.35f), new(1.15f, 0.4f), new(1.1f, 0.2f), new(0, 0.2f)], 18, 40);
            // The outer arc runs from 60 to 300 degrees, and the inner one, shifted by 0.32, back
            // from 270 to 90. Going back is what closes the crescent without crossing its own
            // outline.
            Vector2[] moon = [
                .. Enumerable.Range(0, 9).Select(i => On(0.78f, 0, 60 + i * 30)),
                .. Enumerable.Range(0, 6).Select(i => On(0.62f, 0.32f, 270 - i * 36))
            ];
            using (s.Move(0, 0, -0.3f)) s.With(((Ink)"#FFE9A8").Glowing(0.8f)).Board(moon, 0.16f, 0.03f, false);
        }
        v.Opens = 66;
        v.Fill(h, w - 1.2f, d - 1, "#FFC46A", 1.7f);

        static Vector2 On(float radius, float aside, float angle) =>
            new(aside + MathF.Cos(angle * MathF.PI / 180) * radius, MathF.Sin(angle * MathF.PI / 180) * radius);
    }

    /// <summary>A crown on lion's feet.</summary>
    [Vault("vault-golden")]
    public static void Golden(Vault v)
    {
        const float w = 11.4f, low = 1.5f, h = 6.6f, d = 7;
        var s = v.On(Vault.Body);
        s.Vary = 0.04f;
        // wider above than below
        using (s.Move(0, low))
        {
            Vector2[] front = [new(-3.9f, 0), new(3.9f, 0), new(4.5f, 1.2f), new(w / 2, h - low), new(-w / 2, h - low), new(-4.5f, 1.2f)];
            using (s.Move(0, 0, -d / 2 + 0.5f)) s.With(Gold.Times(0.85f)).Board(front, 1, 0.2f);
            using (s.Move(0, 0, d / 2 - 0.5f)) s.Board(front, 1, 0.1f);
            // Above 1.2, the front widens by 1.2 over a height of 3.9, which is about 17 degrees;
            // the side walls follow that part.
            foreach (var side in (int[])[-1, 1])
                using (s.Move(side * 4.65f, 3))
                using (s.Turn(0, 0, side * -17)) s.Box(0, 0, 0, 0.6f, 4.2f, d - 1, 0.1f, Sides.Front | Sides.Back);
            Vector2[] field = [new(-3.5f, 0.7f), new(3.5f, 0.7f), new(4.5f, 4.1f), new(-4.5f, 4.1f)];
            using (s.Move(0, 0, -d / 2 - 0.05f)) s.With(Velvet.Shiny(0.3f)).Board(field, 0.3f, 0.1f, false);
        }
        s.With(Gold).Box(0, h - 0.3f, 0, w + 0.7f, 0.7f, d + 0.7f, 0.25f, Sides.Top);
        foreach (var x in (float[])[-3.7f, 3.7f])
        {
            // The foot is centred at 0.8 and reaches 0.8 up and down, so it touches the ground and
            // ends just inside the body, which starts at 1.5.
            s.With(Gold.Times(0.9f)).Egg(new(x, 0.8f, -d / 2 + 0.5f), new(1.25f, 0.8f, 1.4f), 1.2f, 9, 6);
            foreach (var toe in (float[])[-0.7f, 0, 0.7f]) s.Ball(x + toe, 0.4f, -d / 2 - 0.7f, 0.45f, 6, 4);
        }
        using (s.Move(0, 3, -d / 2 - 0.25f))
            s.With(Gold).Board(
                [new(-1.3f, 0), new(1.3f, 0), new(1.7f, 2.3f), new(0.75f, 1.3f), new(0, 2.8f), new(-0.75f, 1.3f), new(-1.7f, 2.3f)], 0.3f,
                0.1f, false);
        foreach (var x in (float[])[-3.1f, 3.1f]) Gem(s, x, 4.2f, -d / 2 - 0.3f, 0.6f, "#37B8F0");
        v.Hinge = new(0, h, d / 2);
        s = v.On(Vault.Lid);
        // The stretch turns a lathe of radius 1 into an oval of 5.7 by 3.5, so the cushion's 0.9
        // becomes 5.13 to the sides and 3.15 to the front.
        using (s.Move(0, h)) using (s.Stretch(w / 2, 1, d / 2))
            s.With(Velvet).Lathe([new(0.9f, 0.4f), new(0.84f, 1.5f), new(0.6f, 2.4f), new(0.2f, 2.8f), new(0, 2.8f)], 14, 60);
        s.With(Gold).Box(0, h + 0.5f, 0, w + 0.5f, 1, d + 0.5f, 0.3f);
        // the points of the crown, front and sides
        foreach (var (x, z, high) in ((float, float, float)[])[
            (-5.4f, -3.2f, 4.4f), (-2.7f, -3.5f, 4.4f), (0, -3.6f, 6), (2.7f, -3.5f, 4.4f), (5.4f, -3.2f, 4.4f), (-5.6f, 2.6f, 3.4f),
            (5.6f, 2.6f, 3.4f)
        ])
            using (s.Move(x, h + 0.8f, z)) using (s.Turn(-6, 0, x * -2.2f))
            {
                // The turn grows with x: the middle point stands upright from side to side, and
                // the one at 5.4 leans outwards by about 12 degrees. The ball is drawn in the same
                // scope, so it stays on the tip.
                s.With(Gold).Board(
                    [new(-1.35f, 0), new(1.35f, 0), new(0.55f, high * 0.5f), new(0, high), new(-0.55f, high * 0.5f)], 0.5f, 0.15f);
                s.With(x == 0 ? "#FF5A6E" : Cream).Ball(0, high + 0.25f, 0, x == 0 ? 0.62f : 0.45f, 7, 5);
            }
        s.With(Gold).Ball(0, h + 3.1f, 0, 0.7f, 8, 5);
        Lining(s, w, h, d, Velvet);
        Lock(s, 0, h, -d / 2 - 0.5f, 1.15f, Gold, Velvet);
        v.Opens = 64;
        v.Fill(h, w - 1.2f, d - 1, "#FFC050", 1.9f);
    }
}
