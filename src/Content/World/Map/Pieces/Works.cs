/*
 * Builds the map pieces that owners put up: small works such as a quarry, a well and a toll
 * bridge, and the large parts of the citadel. The small ones call Yard first for their ground and
 * shade, while the citadel pieces lay a wider plate themselves. After that they add walls, towers,
 * windows and lights in the coordinates of the piece, mostly with the methods of MapShapes.
 * Heights and depths are plain numbers that depend on each other, so moving a wall means moving
 * its windows, lamps and flags too.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>What owners build on their land. Each stands on a round yard of its own, so that it reads as theirs.</summary>
static class Works
{
    static readonly Ink Stone = "#B0A294";

    /// <summary>
    /// The ground is 0.5 high in the middle and 0.4 near the edge, so what stands on it starts a
    /// little lower or sinks in. The shade slot of 13 belongs to this size of yard.
    /// </summary>
    static void Yard(MapPiece p, Ink ink)
    {
        p.Shape.With(ink).Lathe([new(8.2f, -0.3f), new(7.8f, 0.4f), new(0, 0.5f)], p.Far ? 7 : 12, 40);
        p.Slots.Add(new(MapPiece.Shade, default, 13));
    }

    [MapPiece("map-terrace-quarry")]
    public static void Quarry(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#93867A");
        // The steps share their back at z 5.9 while the front moves in by 1.4 each time: 0.9, 2.3,
        // 3.7. Every step is 2.2 high but rises by 1.7, so they overlap by 0.5 and show no gap.
        for (var step = 0; step < 3; step++)
            s.With(Stone.Times(0.92f + step * 0.08f)).Box(
                -1.6f + step * 0.5f, 1.2f + step * 1.7f, 3.4f + step * 0.7f, 9.4f - step * 2.2f, 2.2f, 5 - step * 1.4f, 0.3f, Sides.Bottom);
        // The tuple ends with the height, not with z: the third block lies 1.5 up, which is
        // exactly one block, on top of the other two.
        foreach (var (x, z, y) in ((float, float, float)[])[(-3.4f, -3.4f, 0), (-1.5f, -3.8f, 0), (-2.5f, -3.5f, 1.5f)])
            s.With(Cream.Times(0.9f)).Box(x, 1.2f + y, z, 1.7f, 1.5f, 1.6f, 0.18f, Sides.Bottom);
        s.With(Timber);
        s.Tube(new(4.6f, 0, -0.6f), new(4.6f, 9.4f, -0.6f), 0.42f, null, 5);
        s.Tube(new(6, 8.2f, -0.6f), new(-1.6f, 9.8f, -1.6f), 0.34f, null, 5);
        s.Tube(new(4.6f, 6, -0.6f), new(1.6f, 9, -1.2f), 0.26f, null, 4);
        // The rope hangs from the beam, which is about 9.7 high at this x, and ends at 5.6, the
        // top of the block below. Mast, beam, rope and block must be moved together.
        s.With(Rope).Tube(new(-1.2f, 9.7f, -1.6f), new(-1.2f, 5.6f, -1.6f), 0.12f, null, 4);
        s.With(Cream).Box(-1.2f, 4.8f, -1.6f, 1.9f, 1.6f, 1.7f, 0.18f);
        p.Light(4.4f, 3.6f, -4.4f, "#FFB155", 40, 0.7f, 20, 4, 12);
        s.With(LampGlass).Box(4.4f, 3.6f, -4.2f, 0.8f, 1, 0.8f, 0.2f);
    }

    [MapPiece("map-spirit-well")]
    public static void Well(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8E8496");
        // The profile goes up outside, over the rim and down again inside to 1.2, so the well is
        // really hollow. The glowing disc lies at 1.5 and reaches slightly into the wall, which
        // closes the edge.
        s.With(Stone).Lathe([new(3.6f, 0), new(3.5f, 2.2f), new(2.7f, 2.3f), new(2.6f, 1.2f)], p.Far ? 7 : 12, 30);
        s.With(((Ink)"#B77CFF").Glowing(2.2f)).Lathe([new(2.7f, 1.5f), new(0, 1.6f)], p.Far ? 6 : 10, 30);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 3, 1, 0.4f), new(side * 3, 7, 0.4f), 0.38f, null, 5);
        // From afar a slate width of 0 turns each side of a course into one slab, so two courses
        // cost eight faces. The posts end at 7, just above the eaves at 6.8, and so disappear into
        // the roof.
        s.HipRoof(new(0, 6.8f, 0.4f), 4.4f, 3, 2.4f, 3, "#6A5A92", p.Far ? 2 : 3, 0.4f, p.Far ? 0 : 2);
        s.With(((Ink)"#D9A8FF").Glowing(1.6f));
        foreach (var (x, y, size) in ((float, float, float)[])[(-0.9f, 3.6f, 0.55f), (0.8f, 4.6f, 0.4f), (0.1f, 5.6f, 0.3f)])
            s.Ball(x, y, -0.4f, size, 6, 4);
        p.Light(0, 3, -0.5f, "#B77CFF", 80, 0.9f, 26, 7);
        p.Pool(0, -1, 13, "#9B5DE5", 0.5f);
    }

    /// <summary>Turns after whatever comes flying.</summary>
    [MapPiece("map-watch-lamp")]
    public static void WatchLamp(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8F8478");
        // The hat of 0 gives the tower battlements, which leaves its top free for the lamp.
        s.Tower(0, 0.6f, 2.5f, 9.6f, Stone, Slate, Brass, 0, p.Far ? 6 : 9);
        s.LitPane(0, 3.4f, -2.35f, 1, 1.8f);
        using (s.Move(0, 9.8f, 0.6f))
        {
            s.With(Brass).Lathe([new(0.6f, 0), new(0.9f, 1.2f)], 6, 40);
            // The foot is drawn before this turn and stays upright; head and glass are inside it
            // and tilt together. The light further down is placed in the coordinates of the piece
            // and does not follow when these angles change.
            using (s.Turn(8, 24, 0))
            {
                s.With(Brass).Lathe([new(1.7f, 1.2f), new(2.1f, 2.6f), new(1.4f, 4), new(0, 4.6f)], 8, 60);
                s.With(LampGlass).Egg(new(0, 2.6f, -1.5f), new(1.4f, 1.3f, 0.8f), 0, 8, 5);
            }
        }
        p.Light(0, 12.4f, -2.4f, "#FFC878", 110, 1, 30, 10, 17);
    }

    [MapPiece("map-bath-house")]
    public static void BathHouse(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#9A8C7E");
        s.With(Cream.Times(0.85f)).Lathe([new(4.4f, 0), new(4.2f, 3.4f)], p.Far ? 7 : 11, 30);
        // The roof begins at 3.2 with radius 4.9, below the wall top at 3.4 and wider than it, so
        // the eaves cover the joint.
        s.With(Copper).Lathe([new(4.9f, 3.2f), new(4.1f, 5.2f), new(2.3f, 6.8f), new(0, 7.5f)], p.Far ? 7 : 11, 70);
        s.With(Gold).Ball(0, 7.9f, 0, 0.6f, 6, 4);
        s.LitPane(0, 0.6f, -4.5f, 1.7f, 2.3f);
        // At x 2.4 and z -3.75 a window is 4.45 from the middle, just outside the wall of 4.4. The
        // turn of 30 degrees roughly follows the round wall there, with the sign opposite to x.
        foreach (var side in (int[])[-1, 1]) s.LitPane(side * 2.4f, 1.2f, -3.75f, 0.9f, 1.3f, side * -30);
        s.With(((Ink)"#63D3CE").Glowing(0.7f)).Lathe([new(2.4f, 0.7f), new(0, 0.75f)], 8, 30);
        p.Light(0, 2.6f, -6.2f, "#FFB155", 50, 0.8f, 22, 5, 13);
    }

    [MapPiece("map-toll-bridge")]
    public static void TollBridge(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#8F8478");
        // The water lies at 0.56 because the yard reaches 0.5; at the same height the two would
        // flicker through each other.
        s.With(((Ink)"#2F7C8E").Shiny(0.3f)).Quad(
            new(-2.2f, 0.56f, -7.6f), new(2.2f, 0.56f, -7.6f), new(2.2f, 0.56f, 7.6f), new(-2.2f, 0.56f, 7.6f), Vector3.UnitY);
        for (var i = 0; i < 6; i++)
        {
            // The half step keeps the end stones above the ground: the sine gives heights of about
            // 1.07, 2.06, 2.63 and the same back down. Stones are 2.7 wide and 2.55 apart, so the
            // arch has no holes.
            var t = (i + 0.5f) / 6;
            s.With(Stone).Box(-6.4f + i * 2.55f, 0.5f + 2.2f * MathF.Sin(t * MathF.PI), -0.8f, 2.7f, 1, 4.2f, 0.16f, Sides.Bottom);
        }
        foreach (var side in (int[])[-1, 1])
        {
            s.Tower(side * 5.6f, 1.8f, 1.6f, 6.6f, Stone, "#9A5244", Gold, 4.2f, p.Far ? 5 : 8);
            s.LitPane(side * 5.6f, 3.4f, -0.1f, 0.8f, 1.4f);
        }
        s.With(Attacker).Tube(new(-5, 4.4f, -2.6f), new(4.6f, 5.4f, -2.6f), 0.24f, null, 4);
        p.Light(-5.6f, 4, -3, "#FFB155", 50, 0.8f, 22, 5, 13);
    }

    [MapPiece("map-stone-yard")]
    public static void StoneYard(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, "#93867A");
        for (var i = 0; i < 4; i++)
            for (var high = 0; high < 3 - i % 2; high++)
                s.With(Stone.Times(s.Roll(0.9f, 1.15f))).Box(
                    (i - 1.5f) * 3, 1.3f + high * 1.7f, 1.4f - i % 2 * 2, 2.5f, 1.6f, 2.5f, 0.2f, Sides.Bottom);
        s.With(Timber).Box(0, 1.2f, -5, 6, 0.4f, 2.4f, 0.1f);
        p.Light(4.6f, 3.4f, -5, "#FFB155", 36, 0.7f, 20, 4, 11);
        s.With(LampGlass).Box(4.6f, 3.4f, -5, 0.8f, 1, 0.8f, 0.2f);
    }

    [MapPiece("map-citadel-rook")]
    public static void Rook(MapPiece p)
    {
        var s = p.Shape;
        Ink wall = "#BBA9A0";
        s.With("#7C7688").Lathe([new(12.5f, -0.4f), new(11.6f, 0.7f), new(0, 1)], 7, 40);
        s.Tower(0, 1, 6.4f, 24, wall, Slate, Gold, 0, p.Far ? 8 : 14);
        // The upper tower starts at 24, the height of the lower one. Its wall ends at 31 and its
        // hat near 40, which is why the pennant stands at 39. A change to either tower has to be
        // carried up this chain.
        s.Tower(0, 1, 3.6f, 7, wall.Times(1.08f), "#6E4C9A", Gold, 9, p.Far ? 7 : 11, 24);
        foreach (var (x, y, turn) in ((float, float, float)[])[(0, 9, 0), (-3.4f, 15, 28), (3.4f, 15, -28), (0, 26, 0)])
            s.LitPane(x, y, y > 25 ? -2.9f : x == 0 ? -5.9f : -4.7f, 1.5f, 2.8f, turn);
        s.With(Timber.Times(0.7f)).Pane(-1.6f, 1, 1.6f, 5, -6.9f);
        s.Pennant(0, 39, 1, 6, 6, 3.4f, "#8E5CC8");
        p.Light(0, 6, -10, "#FFB155", 140, 1, 40, 8, 30);
    }

    [MapPiece("map-citadel-quarry")]
    public static void OldQuarry(MapPiece p)
    {
        var s = p.Shape;
        Ink rock = "#A0948E";
        s.With("#7C7688").Lathe([new(16, -0.4f), new(15, 0.7f), new(0, 1)], 8, 40);
        // a hill with a bite taken out of it, step by step
        for (var i = 0; i < 11; i++)
        {
            // The angles go from -10 to 190 degrees, round the back, and leave the front open. The
            // rocks are 14 high at the back and about 7.4 at both ends; there the sine is
            // negative, and without Abs they would be lower than 6.
            var (sin, cos) = MathF.SinCos((i * 20 - 10) * MathF.PI / 180);
            s.Boulder(cos * 10.6f, 0, 2 + sin * 8.4f, s.Roll(4, 5.4f), 6 + 8 * MathF.Abs(sin), rock.Times(s.Roll(0.88f, 1.08f)), 6);
        }
        for (var step = 0; step < 3; step++)
            s.With(rock.Times(1.12f - step * 0.1f)).Box(
                0, 1.6f + step * 2.2f, 4.6f + step * 1.7f, 14 - step * 2.6f, 2.6f, 4, 0.3f, Sides.Bottom | Sides.Back);
        // Here the height is the middle value, unlike in Quarry. The third block is 2.4 higher and
        // rests on the first two.
        foreach (var (x, y, z) in ((float, float, float)[])[(-2, 1, -4), (1, 1, -4.6f), (-0.4f, 3.4f, -4.2f), (5, 1, -2)])
            s.With(Cream.Times(0.92f)).Box(x, y + 1.2f, z, 2.7f, 2.3f, 2.5f, 0.22f, Sides.Bottom);
        s.With(Timber);
        s.Tube(new(9, 0, -3), new(9, 17, -3), 0.7f, null, 6);
        s.Tube(new(11.4f, 15, -3), new(-1.4f, 18, -4), 0.55f, null, 6);
        s.Tube(new(9, 11, -3), new(4, 16.6f, -3.4f), 0.4f, null, 5);
        s.With(Rope).Tube(new(-0.8f, 17.8f, -4), new(-0.8f, 9.6f, -4), 0.18f, null, 4);
        s.With(Cream).Box(-0.8f, 8.4f, -4, 2.9f, 2.4f, 2.6f, 0.22f);
        s.Pennant(9, 16.6f, -3, 5, 5, 3, "#8E5CC8");
        p.Light(5.6f, 5, -7, "#FFB155", 120, 1, 40, 7, 26);
        s.With(LampGlass).Box(5.6f, 5, -6.6f, 1, 1.3f, 1, 0.2f);
    }

    [MapPiece("map-citadel-bastion")]
    public static void Bastion(MapPiece p)
    {
        var s = p.Shape;
        Ink wall = "#BBAEA6";
        s.With("#7C7688").Lathe([new(18.5f, -0.4f), new(17.4f, 0.8f), new(0, 1.1f)], 6, 40);
        // a star of walls, each leaning in
        Vector2[] star = [
            new(0, -16), new(6, -7.6f), new(15.4f, -6), new(10.4f, 3), new(9, 12), new(0, 9), new(-9, 12), new(-10.4f, 3), new(-15.4f, -6),
            new(-6, -7.6f)];
        for (var i = 0; i < star.Length; i++)
        {
            Vector2 a = star[i], b = star[(i + 1) % star.Length], across = Vector2.Normalize(new(b.Y - a.Y, a.X - b.X));
            // T pulls a point towards the middle: 1 at the foot and 0.9 at the top make the wall
            // lean in.
            Vector3 A(float y, float t) => new(a.X * t, y, a.Y * t);
            Vector3 B(float y, float t) => new(b.X * t, y, b.Y * t);
            s.With(wall.Times(s.Roll(0.96f, 1.04f))).Quad(
                A(0.8f, 1), B(0.8f, 1), B(9.4f, 0.9f), A(9.4f, 0.9f), Vector3.Normalize(new(across.X, 0.2f, across.Y)));
            // Ten triangles meeting in the middle make the floor. It lies at 9 while the walls go
            // up to 9.4, so a low edge remains.
            s.With("#8A8070").Triangle(A(9, 0.9f), B(9, 0.9f), new(0, 9, 0), Vector3.UnitY);
            for (var k = 0; k < 3; k++)
            {
                // Three blocks stand at 1/6, 1/2 and 5/6 of the wall. The factor 0.89 is just
                // under the 0.9 of the wall top, so they sit on its inner edge, and the negative
                // turn lays their long side along it.
                var at = Vector2.Lerp(a, b, (k + 0.5f) / 3) * 0.89f;
                using (s.Stand(at.X, 9.2f, at.Y, -MathF.Atan2(b.Y - a.Y, b.X - a.X) * 180 / MathF.PI))
                    s.With(wall.Times(1.12f)).Box(0, 0.9f, 0, 1.9f, 1.8f, 1.1f, 0.18f, Sides.Bottom);
            }
        }
        s.Tower(0, 2, 3.6f, 9, wall.Times(1.06f), "#6E4C9A", Gold, 8, p.Far ? 7 : 11, 9);
        s.LitPane(0, 12, -1.8f, 1.3f, 2.6f);
        foreach (var side in (int[])[-1, 1]) s.LitPane(side * 3.1f, 4, -11.6f, 1.5f, 1.5f, side * -62, ((Ink)"#FF9A4A").Glowing(1.8f));
        s.Pennant(0, 26.6f, 2, 5, 6, 3.4f, "#8E5CC8");
        p.Light(0, 5, -18, "#FFB155", 200, 1, 50, 8, 38);
    }

    [MapPiece("map-citadel")]
    public static void Citadel(MapPiece p)
    {
        var s = p.Shape;
        Ink wall = "#CDBFB4", roof = "#C9963E";
        s.With("#7C7688").Lathe([new(24, -0.4f), new(22.6f, 1), new(0, 1.4f)], 8, 40);
        foreach (var (x, z, r, high, hat) in ((float, float, float, float, float)[])
            [
                (-15, -4, 3.4f, 16, 9), (15, -4, 3.4f, 16, 9), (-8.4f, 4, 4, 28, 12), (8.4f, 4, 4, 28, 12), (0, 8, 5.4f, 42, 17),
                (-14, 12, 3.4f, 20, 9), (14, 12, 3.4f, 20, 9)])
        {
            s.Tower(x, z, r, high, wall.Times(s.Roll(0.95f, 1.05f)), roof, Gold, hat, p.Far ? 7 : 11);
            // Windows start at half the height, go up by 8 and stop 3 below the top, clear of the
            // collar. A tower of 42 gets them at 21, 29 and 37, one of 28 at 14 and 22, and one of
            // 16 a single one at 8.
            for (var y = high * 0.5f; y < high - 3; y += 8) s.LitPane(x, y, z - r - 0.1f, 1.4f, 2.8f);
        }
        // The wall ends at x 14 on both sides, inside the front towers, so its ends need no
        // finish. Its front is at z -6, and gate and banners hang just before it at -6.2.
        s.With(wall).Box(0, 7, -4, 28, 12, 4, 0.3f, Sides.Bottom);
        for (var i = 0; i < 9; i++) s.With(wall.Times(1.1f)).Box(-12 + i * 3, 13.8f, -5, 1.7f, 2, 1.2f, 0.2f, Sides.Bottom);
        using (s.Move(0, 1.2f, -6.2f))
            s.With(((Ink)"#FFB85C").Glowing(1.8f)).Board(
                [new(-2.4f, 0), new(2.4f, 0), new(2.4f, 5), new(0, 8), new(-2.4f, 5)], 0.2f, 0.05f, false);
        foreach (var side in (int[])[-1, 1]) s.With("#8E5CC8").Pane(side * 7 - 1.4f, 3.4f, side * 7 + 1.4f, 11, -6.2f);
        p.Light(0, 6, -14, "#FFB155", 130, 2, 60, 14, 60);
    }
}
