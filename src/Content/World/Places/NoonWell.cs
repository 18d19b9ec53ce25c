/*
 * Builds a moss cavern in two pieces: Build makes the near ground with its mushrooms and crystals,
 * Depths the water, the far wall and the shaft of light. Carpet, Mushroom and the crystals take
 * their heights from Height, and the wall and the homes on it both come from Cliff, so a change to
 * either function moves what rests on it. Solid forms go to land.Shape, lights and glows to the
 * land. The latter are placed after the frames of Stand and Move are closed, in land coordinates
 * and scaled by hand.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Props;
using Content.World.Shaping;

namespace Content.World.Places;

/// <summary>The cavern around the holds of the Noon Well: moss, mushrooms as tall as towers, a lake, and one shaft of daylight.</summary>
static class NoonWell
{
    const float Back = 13, Lake = 58, Wall = 190;

    static readonly Ink Moss = "#3E7C70", Ice = ((Ink)"#52C4F4").Shiny(0.6f).Glowing(0.8f),
        Violet = ((Ink)"#9C8CFF").Shiny(0.6f).Glowing(0.8f);

    [Land("land-noon-well")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Carpet(s, Ground.Left, 0, -1.8f, Back, 42, 6);
        Carpet(s, Site.Width, Ground.Right, -1.8f, Back, 42, 6);
        Carpet(s, Ground.Left, Ground.Right, Back, Lake, 110, 8);
        Edge(s, Ground.Left, 0);
        Edge(s, Site.Width, Ground.Right);
        // The strip under the site becomes one named part for each column. None begins left of 0,
        // and the last ends exactly at Site.Width, where the right-hand carpet takes over.
        for (var column = 0; column < Site.Columns; column++)
            using (land.Part($"Turf {column}"))
            {
                var (left, right) = (MathF.Max(0, Site.Left(column)), column == Site.Columns - 1 ? Site.Width : Site.Left(column + 1));
                Carpet(s, left, right, -1.8f, Back, 4, 6);
                Edge(s, left, right);
            }
        foreach (var (x, z, size, cap) in ((float, float, float, Ink)[])
        [
            (-150, 26, 3.4f, "#E0526E"), (-104, 20, 2.2f, "#F08A5A"), (-62, 32, 4.2f, "#C45CC0"), (-50, 19, 1.9f, "#E0526E"),
            (40, 40, 5, "#E8754E"), (104, 34, 3.8f, "#E0526E"), (270, 42, 4.8f, "#C45CC0"), (332, 36, 4, "#F08A5A"),
            (434, 20, 2.2f, "#E0526E"), (506, 30, 4.2f, "#E8754E"), (550, 22, 2.6f, "#C45CC0"), (584, 34, 3.6f, "#E0526E"),
        ])
        {
            Mushroom(land, x, z, size, cap);
        }
        foreach (var (x, z, size) in ((float, float, float)[])
        [
            (-126, 14, 1.6f), (-82, 16, 1.2f), (-44, 13, 1.5f), (-10, 15, 1.1f), (390, 14, 1.4f), (424, 15, 1.2f), (466, 14, 1.7f),
            (518, 16, 1.3f), (150, 44, 2.4f), (216, 46, 2.6f),
        ])
        {
            // A whole x divisible by 4 makes a group violet, so -44, 216 and 424 are violet and
            // the rest ice blue. The light below repeats the test to match, and moving a group
            // along x can change its colour. The 0.3 is the same by which Carpet lowers the moss.
            s.CrystalGroup(x, Height(x, z) - 0.3f, z, size, (int)x % 4 == 0 ? Violet : Ice, 6);
            land.Light(x, 5 * size, z - 3, (int)x % 4 == 0 ? "#8C70FF" : "#48BCFF", 120 * size, 1.2f, 46, 0.3f);
        }
        for (var i = 0; i < 120; i++)
            land.Glows.Halo(
                new(s.Roll(-180, 560), s.Roll(2, 90), s.Roll(-2, 50)), s.Roll(0.3f, 0.7f), i % 3 == 0 ? "#FFD890" : "#7CE8E8",
                s.Roll(0.5f, 1.4f));
    }

    /// <summary>The wall is so far away that homes in it are only lights.</summary>
    [Land("land-noon-wall", Far = true)]
    public static void Depths(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0;
        // The water starts 4 before the moss ends and runs to z 210. The cliff lies at 190 + 11 +
        // 5 = 206 at the furthest, so no gap shows at its foot.
        s.With(((Ink)"#1E6E88").Shiny(0.4f)).Sheet(
            40, 6, (u, v) => new(float.Lerp(-520, 900, u), -2, float.Lerp(Lake - 4, Wall + 20, v)),
            (u, v) => ((Ink)"#1C6A84").Colour * (0.8f + 0.3f * MathF.Sin(u * 190) * MathF.Sin(v * 40)), Vector3.UnitY);
        // Squaring v packs the rows near the foot, and -6 puts the lowest one under the water at
        // -2. The colour is fully dark from v 2/3 on, at about y 270.
        s.Sheet(
            110, 34, (u, v) => Cliff(float.Lerp(-560, 940, u), v * v * 620 - 6),
            (u, v) => Vector3.Lerp(((Ink)"#2E6C84").Colour, ((Ink)"#0C1A30").Colour, MathF.Min(1, v * 1.5f)), -Vector3.UnitZ);
        s.Vary = 0.12f;
        for (var i = 0; i < 46; i++)
        {
            var (x, y) = (s.Roll(-330, 710), s.Roll(16, 190));
            Home(land, Cliff(x, y) - new Vector3(0, 0, 4), s.Roll(0.9f, 1.7f), i);
        }
        // what hangs from the roof, with the only stars there are
        for (var i = 0; i < 60; i++)
        {
            var (x, tip, z) = (s.Roll(-420, 800), s.Roll(250, 330), s.Roll(60, 150));
            using (s.Move(x, tip, z))
                s.With(((Ink)"#203A54").Times(s.Roll(0.7f, 1.2f)))
                    .Lathe([new(0.2f, 0), new(5, 40), new(12, 100), new(24, 260)], 7, 30, 0.14f);
            land.Glows.Halo(new(x, tip - 2, z - 6), 5, "#7CE8FF", 0.8f);
        }
        Daylight(land);
    }

    static Vector3 Cliff(float x, float y) =>
        new(
            x, y,
            Wall - MathF.Abs(x - 190) * 0.08f + 11 * MathF.Sin(x * 0.031f + 0.4f * MathF.Sin(y * 0.05f))
                + 5 * MathF.Sin(x * 0.11f + y * 0.06f));

    /// <summary>It falls on an island with a tree, far out.</summary>
    static void Daylight(LandPiece land)
    {
        var s = land.Shape;
        Vector3 foot = new(470, 4, 118), hole = foot + new Vector3(70, 420, 20);
        using (s.Move(foot.X, 0, foot.Z))
        {
            s.With("#5E8A9A").Lathe([new(34, -4), new(31, 2), new(0, 4)], 16, 40, 0.1f);
            s.With("#A8D860").Lathe([new(25, 3.4f), new(0, 5)], 16, 40, 0.1f);
            s.With("#8A6248").Tube([new(4, 3, 0), new(5, 14, 0), new(4, 22, 0)], [2, 1.5f, 1.2f], 7, false);
            foreach (var (x, y, r) in ((float, float, float)[])[(4, 30, 11), (-4, 25, 8), (12, 26, 8), (5, 38, 7)])
                s.With(((Ink)"#8CC850").Times(s.Roll(0.9f, 1.15f))).Egg(new(x, y, 0), new(r, r * 0.85f, r), 0, 10, 6);
        }
        foreach (var (wide, ink, strength) in ((float, Ink, float)[])
        [
            (1.6f, "#E8D090", 0.3f), (1, "#FFE2A0", 0.5f), (0.35f, "#FFF0C8", 0.3f),
        ])
        {
            // The second ray runs the other way, so its widths are swapped too; otherwise it would
            // narrow towards the island. With wide 1 both are 14 at the hole and 26 at the foot.
            land.Glows.Ray(hole, foot - new Vector3(0, 0, 14), Vector3.UnitX, 14 * wide, 26 * wide, ink, strength);
            land.Glows.Ray(foot - new Vector3(0, 0, 14), hole, Vector3.UnitX, 26 * wide, 14 * wide, ink, strength * 0.3f);
        }
    }

    static void Home(LandPiece land, Vector3 at, float size, int number)
    {
        Ink[] roofs = ["#B8563E", "#3F8C86", "#8E5CA8"];
        var s = land.Shape;
        using (s.Stand(at.X, at.Y, at.Z, 0, size))
        {
            s.With("#C8B49C").Lathe([new(0.4f, -5), new(3, 0), new(2.8f, 5), new(0, 5.2f)], 8, 40);
            s.With(roofs[number % 3]).Lathe([new(4.2f, 4.6f), new(2.2f, 7), new(0, 10)], 8, 50);
            s.With(((Ink)"#FFB85C").Glowing(3)).Box(-1, 2.4f, -2.8f, 1.3f, 2, 0.6f, 0.1f);
            s.Box(1.2f, 2.4f, -2.8f, 1, 1.4f, 0.6f, 0.1f);
        }
        land.Glows.Halo(at + new Vector3(0, 2.4f, -5) * size, 9 * size, "#FFB155", 0.4f);
    }

    /// <summary>
    /// Flat in front of z 13, then rising by 0.05 for each step back, times 0 to 2 along x. From z
    /// 48 on, 0.5 a step is taken off: where the sine is 0, z 58 gives 2.25 - 5 = -2.75, which is
    /// under the water.
    /// </summary>
    static float Height(float x, float z) =>
        z < Back ? 0 : (z - Back) * 0.05f * (1 + MathF.Sin(x * 0.04f)) - MathF.Max(0, z - Lake + 10) * 0.5f;

    static void Carpet(Shape s, float left, float right, float front, float back, int columns, int rows)
    {
        s.Vary = 0;
        s.Sheet(columns, rows, At, (u, v) =>
        {
            var at = At(u, v);
            // A bell curve over z with its crest near 5.2: 1 on the road, about 0.37 at a distance
            // of 3.2. Times 0.8 below, some moss colour is left even on the crest. Colour and
            // height depend only on the place, so neighbouring carpets match at their seams.
            var road = MathF.Exp(-MathF.Pow((at.Z - 5.2f - 0.6f * Ground.Wave(at.X * 0.2f)) / 3.2f, 2));
            return Vector3.Lerp(
                Moss.Colour * (0.8f + 0.35f * Ground.Wave(at.X * 0.2f, at.Z * 0.1f)), ((Ink)"#A59A8C").Colour, road * 0.8f);
        }, Vector3.UnitY);

        Vector3 At(float u, float v)
        {
            float x = float.Lerp(left, right, u), z = float.Lerp(front, back, v);
            return new(x, Height(x, z) - 0.3f, z);
        }
    }

    /// <summary>Cushions of moss that hang over the front edge.</summary>
    static void Edge(Shape s, float left, float right)
    {
        s.Vary = 0.14f;
        // Cushions stand 3.4 apart and reach 2.4 to either side, so they overlap; the last may
        // pass the right end.
        for (var x = left; x < right; x += 3.4f)
            s.With(Moss.Times(0.85f))
                .Egg(new(x + 1.7f, -0.4f + 0.15f * Ground.Wave(x), -1.5f), new(2.4f, 0.8f, 1.1f), s.Roll(0.8f, 2), 8, 5);
    }

    static void Mushroom(LandPiece land, float x, float z, float size, Ink cap)
    {
        var (s, foot) = (land.Shape, Height(x, z) - 0.5f);
        using (s.Stand(x, foot, z, s.Roll(0, 360), size))
        {
            s.Vary = 0.05f;
            s.With("#E6DCCB").Tube([new(0, 0, 0), new(0.4f, 6, 0), new(0, 12, 0)], [1.5f, 1, 1.2f], 10, false);
            s.With(((Ink)"#FFD9A8").Glowing(0.45f)).Lathe([new(1, 11.2f), new(5.6f, 10)], 18, 60);
            s.With(cap.Glowing(0.12f)).Lathe([new(5.6f, 9.9f), new(5.8f, 11), new(4.6f, 13.6f), new(2.4f, 15.2f), new(0, 15.7f)], 18, 70);
            for (var i = 0; i < 7; i++)
            {
                // Seven steps of 0.9 radians make about one turn. Even spots lie at radius 4.9 and
                // height 13, odd ones at 3.9 and 14.2, which follows the outline of the cap; a new
                // outline needs new spots.
                var (sin, cos) = MathF.SinCos(i * 0.9f);
                s.With("#FFF0DC").Ball(cos * (4.9f - i % 2), 13 + i % 2 * 1.2f, sin * (4.9f - i % 2), 0.7f, 7, 4);
            }
        }
        land.Light(x, foot + 8 * size, z - 4 * size, cap, 90 * size, 1.4f, 40 + 8 * size, 0.24f);
    }
}
