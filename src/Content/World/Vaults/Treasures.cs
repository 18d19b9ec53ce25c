/*
 * Builds three treasure vaults, a crystal rock, a jewelled egg and a prize cup, each in a method
 * marked with the model's name. All follow one path: shape the body, set the hinge, switch to the
 * lid, then set the opening angle and fill with gold. On returns the same Shape each time and only
 * changes the joint that new parts belong to. Fill switches back to the body, so lid parts have to
 * come before it. Lids are modelled shut, and Vault turns them about the hinge.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;
using static Content.World.Vaults.VaultShapes;

namespace Content.World.Vaults;

/// <summary>Vaults that are treasures themselves.</summary>
static class Treasures
{
    /// <summary>A rock that grew about its treasure: spikes to all sides.</summary>
    [Vault("vault-crystal")]
    public static void Crystal(Vault v)
    {
        // Height of the rim, where the body ends, the lid begins and the gold is heaped. Parts of
        // both joints are placed from it, so they move together when it changes.
        const float h = 5.4f;
        Ink rock = ((Ink)"#5A5C86").Shiny(0.25f), ice = ((Ink)"#38B6F2").Shiny(0.9f).Glowing(0.5f);
        Ink pale = ((Ink)"#8FE3FF").Shiny(0.9f).Glowing(0.62f), violet = ((Ink)"#8E7BFF").Shiny(0.9f).Glowing(0.5f);
        var s = v.On(Vault.Body);
        s.Vary = 0.16f;
        // Squeezes the depth to 0.7, which turns the round lathe shapes into ovals. The spikes
        // below are outside this scope and keep their proportions.
        using (s.Stretch(1, 1, 0.7f))
        {
            s.With(rock).Lathe([new(4.6f, 0), new(6.2f, 1.5f), new(6, 3.6f), new(5.3f, h), new(4.7f, h), new(4.5f, h - 1.4f)], 9, 1);
            s.With(Steel).Lathe([new(5.6f, h - 0.8f), new(5.8f, h - 0.2f), new(5.3f, h + 0.05f)], 9, 1);
        }
        // The lean has the opposite sign to x throughout, so the spikes on the left and right
        // splay apart.
        foreach (var (x, z, high, wide, lean, ink) in ((float, float, float, float, float, Ink)[])
            [
                (-5.6f, -1.6f, 5.4f, 1.9f, 42, ice), (-4.4f, -3.4f, 3.3f, 1.4f, 28, pale), (-6, 0.6f, 3.6f, 1.4f, 66, violet),
                (5.5f, -1.8f, 5, 1.8f, -46, ice), (4.2f, -3.6f, 3, 1.3f, -24, violet), (6, 0.4f, 3.9f, 1.4f, -70, pale),
                (-1.9f, -4.3f, 1.9f, 0.9f, 14, ice), (2, -4.4f, 2.2f, 0.9f, -12, pale)
            ])
            s.Crystal(x, 0.7f, z, high, wide, lean, -12, ink);
        // Sits on the back of the rim: 5.3 * 0.7 is about 3.7. If it left the rim, the lid would
        // swing away from the body as it opens.
        v.Hinge = new(0, h, 3.7f);
        s = v.On(Vault.Lid);
        using (s.Move(0, h)) using (s.Stretch(1, 1, 0.7f))
            s.With(rock.Times(1.1f)).Lathe([new(4.4f, 0), new(5.6f, 0.1f), new(5.5f, 1), new(4, 2.1f), new(0, 2.4f)], 9, 1);
        // Rooted 1.2 above the rim, inside the lid's shell, so that the feet of the spikes are
        // buried in rock.
        foreach (var (x, z, high, wide, lean, ink) in ((float, float, float, float, float, Ink)[])
            [
                (0.3f, 0, 8.2f, 2.5f, -3, ice), (-1.9f, -0.4f, 6, 2, 17, pale), (2.2f, -0.3f, 5.7f, 1.9f, -20, violet),
                (-3.4f, 0.2f, 4.2f, 1.5f, 34, violet), (3.7f, 0.2f, 4, 1.5f, -38, ice), (0.9f, -2, 3.6f, 1.3f, -9, pale),
                (-1, -2.2f, 2.7f, 1.1f, 12, ice)
            ])
            s.Crystal(x, h + 1.2f, z, high, wide, lean, z * 5, ink);
        // The glowing underside of the lid, seen once it is open. Its profile runs from the middle
        // outwards, the reverse of the shell's, as the linings of the other two lids do.
        using (s.Move(0, h - 0.02f))
        using (s.Stretch(1, 1, 0.7f)) s.With(pale.Glowing(0.3f)).Lathe([new(0, 0.5f), new(3.5f, 0.3f), new(4.5f, -0.04f)], 9, 1);
        // Crystals that hang from the lid. Each is moved into place and then turned half over, so
        // it flips about its own root and not about the vault's foot. Lean grows with the distance
        // from the middle: 14 degrees at x = 2.8.
        foreach (var (x, z, high, ink) in ((float, float, float, Ink)[])[
            (-2.6f, -1.2f, 1.5f, ice), (-1.2f, 1, 1.9f, violet), (0.2f, -1.3f, 2.2f, pale), (1.5f, 0.6f, 2, ice), (2.8f, -1, 1.4f, violet),
            (-0.2f, -2.3f, 1.3f, ice), (3, 0.9f, 1.2f, pale), (-3, 0.8f, 1.3f, pale)
        ])
            using (s.Move(x, h, z)) using (s.Turn(180, 0, 0)) s.Crystal(0, 0, 0, high, 0.95f, x * 5, z * 6, ink);
        // The clasp stands out in front of the shell, which reaches 5.6 * 0.7 = 3.92. It belongs
        // to the lid and hangs over the rim, from h - 1.4 to h + 2.2.
        using (s.Move(0, h + 0.4f, -4.1f))
        using (s.Stretch(1, 1.2f, 0.7f)) s.With(pale).Lathe([new(0, -1.5f), new(1.1f, 0), new(0, 1.5f)], 6, 1);
        // Replaces the default of 72 degrees. The Fill that follows also sets the mouth, width and
        // colour from which Vault works out its lamps.
        v.Opens = 66;
        v.Fill(h, 9.2f, 6, "#8AD8FF", 1.7f);
    }

    /// <summary>An egg on three bowed feet, handed down for ages.</summary>
    [Vault("vault-heirloom")]
    public static void Heirloom(Vault v)
    {
        // Rim height and rim radius, shared by body, lid and hinge.
        const float h = 7.4f, r = 5;
        Ink enamel = ((Ink)"#7A2C8C").Shiny(0.85f), pearl = ((Ink)"#FFF0DC").Shiny(0.6f);
        var s = v.On(Vault.Body);
        s.Vary = 0.02f;
        // The profile climbs the outside to the rim, steps in by 0.5 and goes down again, which
        // gives the wall a thickness and an inner face.
        s.With(enamel).Lathe(
            [new(0, 2.2f), new(1.9f, 2.5f), new(3.5f, 3.8f), new(4.6f, 5.6f), new(r, h), new(r - 0.5f, h), new(4, 5.8f)], 18, 60);
        s.With(Gold).Lathe([new(r + 0.05f, h - 0.75f), new(r + 0.4f, h - 0.4f), new(r + 0.3f, h), new(r - 0.6f, h)], 18, 40);
        // Still gold, since no new ink is chosen.
        s.Lathe([new(0, 1.3f), new(0.9f, 1.5f), new(1.7f, 2.2f), new(2.3f, 2.9f), new(1.9f, 3.1f)], 12, 50);
        foreach (var angle in (float[])[200, 270, 340])
        {
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            Vector3 At(float reach, float y) => new(cos * reach, y, sin * reach);
            // One thickness for each point of the path, so add or remove them in pairs. The foot
            // at 270 degrees points straight towards -Z, and the others stand 70 degrees to either
            // side.
            s.With(Gold).Tube(
                [At(3.3f, 3.4f), At(4.6f, 3.1f), At(5, 2), At(4, 0.9f), At(4.5f, 0.3f), At(5.7f, 0.5f)],
                [0.3f, 0.5f, 0.5f, 0.4f, 0.5f, 0.3f], 7);
        }
        // Only odd steps get a pearl: at 210, 250, 290 and 330 degrees. The place at 270 stays
        // free beneath the gem on the lid.
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((190 + i * 20) * MathF.PI / 180);
            if (i % 2 == 1) s.With(pearl).Ball(cos * (r + 0.35f), h - 0.4f, sin * (r + 0.35f), 0.36f, 6, 4);
        }
        // Maps t from 0 to 1 to a radius and a height: from 1.78 at height 2.7 to 5.06 at 6.8,
        // just outside the enamel there.
        Ribs(s, t => new(MathF.Sin(t * 1.2f + 0.36f) * 5.06f, float.Lerp(2.7f, h - 0.6f, t)), 5);
        v.Hinge = new(0, h, r);
        s = v.On(Vault.Lid);
        using (s.Move(0, h))
        {
            // Outline of the lid, from the rim (5, 0) at t = 0 to the top (0, 7.2) at t = 1. The
            // power below 1 makes the shoulders fuller: 3.71 at t = 0.5 instead of 3.54. Max is
            // needed because the float cosine at t = 1 comes out slightly negative, and a
            // fractional power of that is NaN.
            static Vector2 Dome(float t) => new(
                MathF.Pow(MathF.Max(0, MathF.Cos(t * MathF.PI / 2)), 0.86f) * r, MathF.Sin(t * MathF.PI / 2) * 7.2f);
            Vector2[] shell = [.. Enumerable.Range(0, 8).Select(i => Dome(i / 7f))];
            s.With(enamel).Lathe(shell, 18, 70);
            // The shell again at 0.9 of its size and in reverse order. The lift of 0.02 keeps its
            // edge off the rim's plane.
            s.With(((Ink)"#2A3F98").Shiny(0.3f)).Lathe([.. shell.Reverse().Select(at => at * 0.9f + new Vector2(0, 0.02f))], 14, 70);
            // Stars on the night-blue lining. Steps of 2.4 radians, close to the golden angle,
            // spread them without visible rows as they climb from t = 0.12 to 0.92. The factor
            // 0.88 puts them just inside the lining's 0.9.
            for (var i = 0; i < 17; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var at = Dome(0.12f + i * 0.05f) * 0.88f;
                s.With(((Ink)"#FFE08A").Glowing(1.6f)).Ball(at.X * cos, at.Y, at.X * sin, i % 3 == 0 ? 0.26f : 0.16f, 5, 3);
            }
            s.With(Gold).Lathe([new(r * 0.9f, 0.02f), new(r + 0.35f, 0.05f), new(r + 0.4f, 0.35f), new(r + 0.02f, 0.8f)], 18, 40);
            s.With(((Ink)"#FFD27A").Glowing(1.1f)).Ball(0, 5.6f, 0, 1.3f, 11, 7);
            // Uses the same Dome as the shell, so the ribs follow any change to it. The factor
            // 1.012 lifts them off the enamel, and 0.95 stops them short of the top.
            Ribs(s, t => Dome(t * 0.95f) * 1.012f, 6);
            s.With(Gold).Lathe([new(1.3f, 6.8f), new(0.5f, 7.5f), new(0.9f, 8), new(0, 8.2f)], 9, 50);
            using (s.Move(0, 9.1f))
                s.With(((Ink)"#FF5A8A").Shiny(0.9f).Glowing(0.8f)).Lathe(
                    [new(0, -1.1f), new(0.95f, 0.1f), new(0.6f, 0.7f), new(0, 0.8f)], 7, 1);
        }
        // Outside the Move above, so it has to add h itself. The joint is still the lid, so the
        // gem rises with it.
        Gem(s, 0, h + 0.4f, -r - 0.4f, 0.9f, "#FF5A8A");
        v.Opens = 70;
        v.Fill(h, 8, 8, "#FFB48A", 1.6f);
    }

    /// <summary>A cup for the best of a season, with a star on its lid.</summary>
    [Vault("vault-season")]
    public static void Cup(Vault v)
    {
        const float h = 7.4f, r = 5.2f;
        Ink enamel = ((Ink)"#6A48C8").Shiny(0.8f), star = ((Ink)"#FFD23F").Shiny(0.7f).Glowing(0.35f);
        var s = v.On(Vault.Body);
        s.Vary = 0.03f;
        s.With(Gold).Lathe([new(3.2f, 0), new(3.3f, 0.5f), new(2.4f, 1), new(1.1f, 1.7f), new(1, 2.4f), new(1.6f, 2.9f)], 18, 40);
        s.With(enamel).Lathe(
            [new(0, 2.6f), new(2.4f, 2.9f), new(4.1f, 4), new(5, 5.6f), new(r, h), new(r - 0.6f, h), new(4.3f, 5.8f)], 20, 60);
        s.With(Gold).Lathe([new(r + 0.05f, h - 0.8f), new(r + 0.45f, h - 0.4f), new(r + 0.35f, h), new(r - 0.6f, h)], 20, 40);
        foreach (var side in (int[])[-1, 1])
            s.With(Gold).Tube(
                [
                    new(side * 4.7f, 4.7f, 0), new(side * 6.6f, 4.3f, 0), new(side * 8, 5.4f, 0), new(side * 7.6f, 6.9f, 0),
                    new(side * 5.2f, 6.9f, 0)
                ],
                [0.4f, 0.5f, 0.55f, 0.5f, 0.42f], 8);
        using (s.Move(0, 5.1f, -4.95f)) using (s.Turn(24, 0, 0)) s.With(star).Board(Star(1.25f), 0.4f, 0.1f, false);
        // Two mirrored sprays of four leaves about the star. From 19 to 32.5 degrees off the front
        // they climb from 4 to 6.25 while their radius grows from 4.6 to 5.08, as the bowl widens.
        foreach (var side in (int[])[-1, 1])
            for (var i = 0; i < 4; i++)
            {
                var (sin, cos) = MathF.SinCos((270 + side * (19 + i * 4.5f)) * MathF.PI / 180);
                s.With(Gold).Egg(new(cos * (4.6f + i * 0.16f), 4 + i * 0.75f, sin * (4.6f + i * 0.16f)), new(0.36f, 0.5f, 0.2f), 0, 6, 4);
            }
        v.Hinge = new(0, h, r);
        s = v.On(Vault.Lid);
        using (s.Move(0, h))
        {
            s.With(enamel.Times(1.08f)).Lathe([new(r, 0.2f), new(4.8f, 1.5f), new(3.6f, 2.6f), new(1.6f, 3.2f), new(0, 3.3f)], 20, 60);
            s.With(((Ink)"#4A2F9C").Shiny(0.2f)).Lathe([new(0, 2.6f), new(3, 2.1f), new(4.4f, 1), new(4.8f, 0.02f)], 18, 60);
            s.With(Gold).Lathe([new(r * 0.9f, 0.02f), new(r + 0.35f, 0.05f), new(r + 0.4f, 0.4f), new(r + 0.02f, 0.8f)], 20, 40);
            s.With(Gold).Lathe([new(1.1f, 3.1f), new(0.6f, 3.8f), new(0.5f, 4.4f), new(0, 4.5f)], 10, 40);
            using (s.Move(0, 6.1f)) s.With(star).Board(Star(1.9f), 0.8f, 0.2f);
        }
        Gem(s, 0, h + 0.4f, -r - 0.4f, 0.7f, "#FF5A8A");
        v.Opens = 68;
        v.Fill(h, 8.4f, 8.4f, "#FFC45A", 1.7f);
    }

    /// <summary>
    /// Ten points 36 degrees apart, the first straight up, alternating between the full size and
    /// 0.45 of it. Star(1.25f) has its tips at 1.25 and its notches at 0.56.
    /// </summary>
    static Vector2[] Star(float size) =>
    [
        .. from i in Enumerable.Range(0, 10)
           let angle = -i * MathF.PI / 5
           select new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * (i % 2 == 0 ? size : size * 0.45f),
    ];
}
