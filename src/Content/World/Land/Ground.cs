/*
 * Builds the vertical cut through the earth, from the grass down to Deepest, out of named parts
 * and pieces that belong to none. Earth divides the area; Cut makes each block of soil from Relief
 * for its shape and Layers for its colour, and both depend on world position alone, so
 * neighbouring blocks fit. A Hollow links a hole in a block with the burrow behind it: the same
 * value has to go to Cut and to Burrow. The other helpers add tunnels, masonry, bones and plants,
 * placed in front of or behind Face.
 */
using System.Numerics;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Land;

/// <summary>The ground below a fortress: a meadow, and under it the cut through the earth, with animals and things in it.</summary>
static class Ground
{
    public const float Left = -330, Right = Site.Width + 330;

    /// <summary>Before visitors come, a board covers the left of the picture, and the hold needs land beside it.</summary>
    public const float FarLeft = Left - 120;

    public const float Deepest = -300;

    /// <summary>
    /// The mean z of the cut surface. Relief moves it by at most 0.5 either way, so a smaller z
    /// than Face - 0.5 always stands out in front and a larger one than Face + 0.5 is buried.
    /// </summary>
    const float Face = -1.2f;

    static readonly Ink Soil = "#5B4338", Clay = "#6B5A58", Deep = "#40435A", Pebble = "#8A8490";

    /// <summary>
    /// The earth beside and below the cellars is always shown. The area of the cellars is one block until the owner digs there, and single
    /// cells afterwards, with a tunnel along the lowest floor for raiders who come from below. Under a house is a foundation, with a shaft
    /// where stairs go down.
    /// </summary>
    [Land("land-earth")]
    public static void Earth(LandPiece land)
    {
        var s = land.Shape;
        // The cellars hang below the crust, so floor is the underside of the lowest one, where the
        // tunnel runs and the deep block begins.
        float left = -Site.Margin, right = Site.Width + Site.Margin, floor = -Site.Crust - Site.Cellars * Site.Storey;
        var home = new Hollow(-62, -20, 7.6f, 5.2f);
        Cut(s, Left, left, 0, floor, 4, [home]);
        Cut(s, right, Right, 0, floor, 4);
        Cut(s, Left, Right, floor, Deepest, 8);
        // behind everything, so that the sky doesn't show through gaps
        s.Backdrop = true;
        s.With(Deep.Times(0.3f)).Pane(FarLeft, Deepest, Right, -0.8f, 12.6f);
        s.Backdrop = false;
        Burrow(land, home);
        Fossil(s, right + 34, -26, Face + 0.3f, 8.4f, 20);
        Fossil(s, left - 34, -64, Face + 0.3f, 4.6f, 130);
        Mushrooms(land, right + 10, -14);
        Mushrooms(land, left - 20, -44);
        Roots(s, right + 20, 9, 19);
        Roots(s, left - 88, 7, 15);

        // One block fills the same area as the single cells below, which is why both are built
        // here under names of their own.
        using (land.Part("Solid")) Undug(land, left, right, floor);
        for (var column = 0; column < Site.Columns; column++)
        {
            // The outermost columns reach out over the margins, so that the cells together are as
            // wide as the solid block.
            float from = column == 0 ? left : Site.Left(column), to = column == Site.Columns - 1 ? right : Site.Left(column + 1);
            // The crust goes by the row above the top cellar, Cellars + 1, and so shares the
            // naming of the cells.
            using (land.Part($"{column},{Site.Cellars + 1}")) Cut(s, from, to, 0, -Site.Crust, 4);
            using (land.Part($"Foundation {column}")) Foundation(land, from, to);
            // Only narrow columns, under 30 wide, get a shaft. Foundation uses the same limit to
            // leave out the window there, so change both together.
            if (to - from < 30)
                using (land.Part($"Shaft {column}")) Shaft(land, from, to);
            // Rows count upwards from the bottom: the top of row Cellars touches the crust, and
            // the underside of row 1 is floor.
            for (var row = Site.Cellars; row > 0; row--)
                using (land.Part($"{column},{row}"))
                {
                    Cut(
                        s, from, to,
                        -Site.Crust - (Site.Cellars - row) * Site.Storey,
                        -Site.Crust - (Site.Cellars + 1 - row) * Site.Storey,
                        4);
                }
            using (land.Part($"Tunnel {column}")) Tunnel(land, from, to, floor);
        }
        Cut(s, FarLeft, Left, 0, Deepest, 8);
        // Row 1 is left out because its floor already has the tunnel. Row 2 begins one storey
        // above it. These passages keep to the plain column edges, without the margins.
        for (var column = 0; column < Site.Columns; column++)
            for (var row = 2; row <= Site.Cellars; row++)
                using (land.Part($"Passage {column},{row}"))
                    Tunnel(land, Site.Left(column), Site.Left(column + 1), floor + (row - 1) * Site.Storey);
    }

    /// <summary>
    /// The tunnel that raiders come through, and passages over the ceilings of cellars: rock, some props, and something that glows.
    /// </summary>
    static void Tunnel(LandPiece land, float left, float right, float floor)
    {
        var s = land.Shape;
        s.Vary = 0;
        // One column of the sheet for 4 units of width, so the piece has to be at least 4 wide to
        // get any.
        var columns = (int)((right - left) / 4);
        s.Sheet(
            columns, 7,
            (u, v) =>
            {
                // one bent sheet for floor, back and ceiling
                var x = float.Lerp(left, right, u);
                // From v = 0 to 1 the angle goes from straight down to straight up: the floor edge
                // lies at floor - 0.1, the back at z = 11.2 and the ceiling edge at floor + 17.7
                // before the wave.
                var (sin, cos) = MathF.SinCos(MathF.PI * (v - 0.5f));
                return new(
                    x,
                    floor + 8.8f + 8.9f * sin + (v > 0.2f ? 0.8f * Wave(x * 0.5f, v * 3) : 0),
                    -1.4f + 12.6f * MathF.Pow(MathF.Max(0, cos), 0.4f));
            },
            (u, v) => Vector3.Lerp(((Ink)"#6E6470").Colour, Deep.Colour, v) * (0.85f + 0.3f * Wave(float.Lerp(left, right, u), v * 5)),
            -Vector3.UnitZ);
        s.Vary = 0.08f;
        var middle = (left + right) / 2;
        foreach (var x in (float[])[left + 1.4f, right - 1.4f])
            s.With(Timber.Times(0.8f)).Tube(new(x, floor, 1), new(x + 0.3f, floor + 16.4f, 1), 0.6f, 0.5f, 7);
        s.Box(middle, floor + 16.6f, 1, right - left, 1.2f, 1.4f, 0.2f);
        foreach (var (dx, size) in ((float, float)[])[(-4, 1.2f), (-2, 0.8f), (5, 1)])
        {
            s.With("#A9B8C4")
                .Tube(new(middle + dx, floor, 9), new(middle + dx + 0.2f, floor + 2.2f * size, 8.6f), 0.26f * size, 0.18f * size, 6);
            s.With(((Ink)"#4FD0C8").Glowing(1.1f))
                .Egg(new(middle + dx + 0.2f, floor + 2.2f * size, 8.6f), new(size, 0.7f * size, size), 0.12f * size, 11, 6);
        }
        // These two lights belong to the mushrooms and the lantern drawn here, so they have to
        // move with them.
        land.Lamps.Add(Baking.Lamp.Of(middle, floor + 5, 5, "#5FD8D0", 60, 1, 34));
        land.Lamps.Add(Baking.Lamp.Of(middle + 6, floor + 13, 3, "#FFB668", 46, 1, 34));
        s.Lantern(middle + 6, floor + 11.6f, 3.4f, 1.1f, 3);
    }

    /// <summary>The shaft through the foundation where stairs go down.</summary>
    static void Shaft(LandPiece land, float left, float right)
    {
        var s = land.Shape;
        s.With("#6A5648").Pane(left, -Site.Crust - 0.4f, right, 0, 9);
        foreach (var x in (float[])[left + 1, right - 1]) s.Quoins(x, -Site.Crust, 0, Face + 0.4f, 2, 2.2f, "#85829A", 2);
        // Eight steps, each 1 higher and 1.9 further right. They are fixed, while the beams below
        // them follow the crust and the width, so a change to either needs new steps.
        for (var i = 0; i < 8; i++)
            s.With(Timber).Box(left + 3 + i * 1.9f, -Site.Crust + 0.4f + i, 4.4f, 2.2f, 0.42f, 5.4f, 0.1f);
        foreach (var z in (float[])[1.8f, 7])
            s.With(Timber.Times(0.8f)).Tube(new(left + 2, -Site.Crust, z), new(right - 2, 0, z), 0.4f, null, 5);
        land.Lamps.Add(Baking.Lamp.Of((left + right) / 2, -3, 1, "#FFB768", 40, 0.9f, 26));
    }

    /// <summary>Animals and buried things below a house without cellars.</summary>
    static void Undug(LandPiece land, float left, float right, float floor)
    {
        var s = land.Shape;
        // Given to both Cut and Burrow, so each hole has its burrow.
        Hollow[] homes = [new(138, -33, 8, 5.4f), new(296, -58, 7, 4.8f)];
        // a little higher than the crust ends, so that nobody looks between the two from above
        Cut(s, left, right, -Site.Crust + 0.3f, floor, 4, homes);
        foreach (var home in homes) Burrow(land, home);
        Skeleton(s, 212, -43);
        Fossil(s, 74, -66, Face + 0.3f, 5.6f, 70);
        Fossil(s, 322, -30, Face + 0.3f, 4.2f, 200);
        Mushrooms(land, 180, -24);
        Mushrooms(land, 96, -46);
        Mushrooms(land, 318, -78);
        foreach (var (x, y, size) in ((float, float, float)[])
        [
            (52, -30, 0.8f), (176, -50, 1), (240, -84, 1.2f), (300, -60, 0.9f), (118, -82, 1),
        ])
        {
            using (s.Move(x, y, Face - 0.1f))
            using (s.Turn(-62, 0, x * 3)) s.CrystalGroup(0, 0, 0, size, Crystal, 7);
        }
    }

    /// <summary>The skeleton of a large animal.</summary>
    static void Skeleton(Shape s, float x, float y)
    {
        // This move and the turn after it last until the method ends, so the bones are placed
        // around the middle of the spine.
        using var _ = s.Move(x, y, Face - 0.2f);
        using var __ = s.Turn(0, 0, -7);
        // Sets the ink for the calls that follow, up to the eye.
        s.With(Ivory.Times(0.75f));
        for (var i = 0; i < 15; i++)
            s.Egg(new(i * 2.1f - 14, 1.6f * MathF.Sin(i * 0.24f), 0), new(0.95f, 0.8f - i * 0.022f, 0.7f), 0, 8, 5);
        for (var i = 2; i < 9; i++)
        {
            // Ribs sit on the vertebrae's spacing of 2.1. The middle one, i = 5, is 4.4 long, and
            // the outer ones at 2 and 8 are 2.3.
            var (at, length) = (i * 2.1f - 14, 4.4f - MathF.Abs(i - 5) * 0.7f);
            s.Curve(new(at, 1.2f, -0.2f), new(at + 1.9f, -length * 0.5f, -1.3f), new(at + 0.3f, -length, -0.4f), 0.34f, 0.2f, 5, 6);
        }
        // Added to the move and turn above: the head lies left of the first vertebra, which is at
        // -14.
        using var ___ = s.Move(-18.6f, 1.2f);
        s.Egg(new(0, 0.5f, 0), new(3.4f, 2, 1.2f), 1.2f, 12, 7);
        s.Egg(new(-3, -0.8f, -0.1f), new(2.8f, 0.9f, 1), 0.6f, 10, 6);
        s.With("#2A2A3C").Ball(0.7f, 0.9f, -1, 0.62f, 9, 6);
        s.With(Ivory.Times(0.85f));
        for (var i = 0; i < 6; i++)
            s.Tube([new(-5.2f + i * 0.9f, -0.9f, -0.8f), new(-5.1f + i * 0.9f, -1.8f, -0.9f)], [0.2f, 0.04f], 4, false);
    }

    readonly record struct Hollow(float X, float Y, float Wide, float High)
    {
        /// <summary>
        /// Tests against the ellipse scaled by grow; a point exactly on its edge is outside. A
        /// burrow 7.6 wide with a grow of 1.2 reaches 9.12 to each side.
        /// </summary>
        public bool Holds(Vector2 at, float grow) =>
            MathF.Pow((at.X - X) / (Wide * grow), 2) + MathF.Pow((at.Y - Y) / (High * grow), 2) < 1;
    }

    /// <summary>
    /// Three sines whose weights add up to 1, so the result stays within -1 and 1. It holds no
    /// state: the same x and seed give the same value, which keeps separately built pieces fitting
    /// together.
    /// </summary>
    public static float Wave(float x, float seed = 0) =>
        MathF.Sin(x * 0.9f + seed) * 0.5f + MathF.Sin(x * 2.3f + seed * 1.7f) * 0.3f + MathF.Sin(x * 5.1f + seed * 0.6f) * 0.2f;

    /// <summary>The colour of the earth: brown above, blue below, with thin pale seams between the layers.</summary>
    static Vector3 Layers(float x, float y)
    {
        // Depth is positive downwards, and the wave bends the layers by up to 2.4. Cut repeats
        // this same term for its stones.
        var depth = -y + Wave(x * 0.13f, 2) * 2.4f;
        var colour = Vector3.Lerp(Soil.Colour, Clay.Colour, Math.Clamp((depth - 4) / 8, 0, 1));
        // Blue comes in from depth 13 to 35, so 24 is half way. From 60 to 200 the earth darkens
        // to half its brightness.
        colour = Vector3.Lerp(colour, Deep.Colour, Math.Clamp((depth - 13) / 22, 0, 1)) * (1 - 0.5f * Math.Clamp((depth - 60) / 140, 0, 1));
        // A narrow peak in each 9.3 of depth, at 4.6, 13.9, 23.2 and so on. The seams and the
        // ripple fade out between 90 and 110.
        var seam = MathF.Exp(-MathF.Pow((depth % 9.3f - 4.6f) * 1.5f, 2));
        return colour
            * (0.92f + Math.Clamp((110 - depth) / 20, 0, 1) * (0.1f * MathF.Sin(depth * 1.5f + Wave(x * 0.3f) * 2) + 0.34f * seam));
    }

    /// <summary>
    /// Moves only z and leaves x and y as they are, so Cut can look up the surface again from a
    /// finished corner.
    /// </summary>
    static Vector3 Relief(float x, float y) =>
        new(x, y, Face + 0.3f * Wave(x * 0.4f, y * 0.3f) + 0.2f * MathF.Sin(y * 1.1f + Wave(x * 0.2f) * 2));

    static void Cut(Shape s, float left, float right, float top, float bottom, float step, Hollow[]? hollows = null)
    {
        // the layers change with depth, so fewer columns than rows are needed
        int columns = Math.Max(2, (int)((right - left) / (step * 2.4f))), rows = Math.Max(2, (int)((top - bottom) / step));
        s.Vary = 0;
        // Marks where this sheet begins, so that the steps below leave earlier geometry in the
        // Shape alone.
        var first = s.Indices.Count;
        var firstCorner = s.Corners.Count;
        s.With(Soil).Sheet(columns, rows, (u, v) => Relief(float.Lerp(left, right, u), float.Lerp(top, bottom, v)),
            (u, v) => Layers(float.Lerp(left, right, u), float.Lerp(top, bottom, v)), -Vector3.UnitZ);
        // taken from the relief itself, so that the normals of cells that are built one by one match at the joints
        for (var i = firstCorner; i < s.Corners.Count; i++)
        {
            var at = s.Corners[i].Position;
            var normal = Vector3.Cross(
                Relief(at.X, at.Y + 0.5f) - Relief(at.X, at.Y - 0.5f), Relief(at.X + 0.5f, at.Y) - Relief(at.X - 0.5f, at.Y));
            // Turned towards negative z, where the viewer is, whichever way the cross product came
            // out.
            s.Corners[i] = s.Corners[i] with { Normal = Vector3.Normalize(normal.Z > 0 ? -normal : normal) };
        }
        if (hollows is not null)
        {
            // Drops the triangles whose middle lies in a hollow. The hole follows whole triangles
            // and has a jagged edge, which the rim of the burrow covers. This comes before the
            // stones, so that only the sheet is tested.
            s.Keep(t =>
            {
                var middle = (s.Corners[s.Indices[t]].Position + s.Corners[s.Indices[t + 1]].Position
                        + s.Corners[s.Indices[t + 2]].Position) / 3;
                return !hollows.Any(hollow => hollow.Holds(new(middle.X, middle.Y), 1.2f));
            }, first);
        }

        // stones in rows
        s.Vary = 0.2f;
        // The number of tries follows the area, with the height capped at 90: a block 100 wide and
        // 20 high gets 8. Blocks that begin below -100 get fewer for their area.
        for (var i = 0; i < (right - left) * MathF.Min(top - bottom, 90) * (top < -100 ? 0.0012f : 0.004f); i++)
        {
            var at = new Vector2(s.Roll(left + 1, right - 1), s.Roll(bottom + 1, top - 1.5f));
            // Pulls the stone onto the nearest seam of Layers: 4.7 is 9.3 - 4.6 because y runs
            // against depth. Without the wave and the roll, -10 becomes -13.9, the seam at depth
            // 13.9.
            at.Y = MathF.Round((at.Y - 4.7f) / 9.3f) * 9.3f + 4.7f + Wave(at.X * 0.13f, 2) * 2.4f + s.Roll(-0.7f, 0.7f);
            // The pull can carry a stone over the edge of its block or into a hollow, so it is
            // checked only now. Without hollows that last test is false.
            if (at.Y > top - 1.2f || at.Y < bottom + 0.6f || hollows?.Any(hollow => hollow.Holds(at, 1.4f)) == true) continue;
            // Plain stones end at 1.1, so only the enlarged ones, one in nine, can pass 1.2 and
            // get the finer mesh.
            var size = s.Roll(0.4f, 1.1f) * (s.Random.Next(9) == 0 ? 1.9f : 1);
            s.With(Pebble.Towards(Deep, Math.Clamp(-at.Y / 40, 0, 0.75f)))
                .Egg(
                    new(at.X, at.Y, Face + 0.1f),
                    new(size * s.Roll(1.1f, 1.7f), size * 0.75f, size),
                    0,
                    size > 1.2f ? 9 : 7,
                    size > 1.2f ? 5 : 4,
                    0.7f);
        }
        s.Vary = 0.06f;
    }

    /// <summary>Rough blocks with barred windows.</summary>
    static void Foundation(LandPiece land, float left, float right)
    {
        var s = land.Shape;
        // Reaches 0.7 past each side, so that neighbouring foundations overlap without a gap.
        s.Masonry(left - 0.7f, -Site.Crust - 0.7f, right + 0.7f, -1.3f, Face - 0.3f, "#7B788A", 2.3f);
        s.With("#A0968F")
            .Box((left + right) / 2, -0.75f, Face - 0.2f, right - left + 0.5f, 1.2f, 2, 0.2f, Sides.Left | Sides.Right | Sides.Back);
        if (right - left < 30) return;
        // The light is chosen by position and not by a roll, so it stays the same from build to
        // build: a left of 70 gives 10 and a warm window, 63 gives 9 and a blue one.
        var warm = (int)(left / 7) % 3 != 0;
        s.Window(
            (left + right) / 2, -6.5f, Face - 1.4f, 3.2f, 3,
            warm ? ((Ink)"#FFB454").Glowing(1.1f) : ((Ink)"#4FC4EE").Glowing(0.9f),
            "#8F8A98",
            4);
    }

    /// <summary>A burrow with its furniture, seen through a round hole.</summary>
    static void Burrow(LandPiece land, Hollow home)
    {
        var (s, wide, high) = (land.Shape, home.Wide, home.High);
        using (s.Move(home.X, home.Y, Face + 1))
        {
            s.Vary = 0;
            s.Backdrop = true;
            s.With("#1E1A26").Pane(-wide * 1.75f, -high * 1.75f, wide * 1.75f, high * 1.75f, 6);
            s.Backdrop = false;
            s.Sheet(24, 7, (u, v) =>
            {
                // A bowl seen from its open side: v = 0 is the back, 5.5 deep, and v = 1 the
                // opening. The lower part is cut off at 0.72 of the height to make a flat floor.
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                var r = MathF.Sin(v * MathF.PI / 2) * 1.06f;
                return new(cos * wide * r, MathF.Max(sin * high * r, -high * 0.72f), 5.5f * MathF.Cos(v * MathF.PI / 2));
            }, (u, _) => ((Ink)"#8A6850").Colour * (0.8f + 0.2f * MathF.Sin(u * 50)), -Vector3.UnitZ);
            // a rounded rim hides the rough edge of the cut
            s.Sheet(32, 7, (u, v) =>
            {
                // The inner edge sits just inside the bowl's opening and the outer one at nearly
                // twice the size, well past the 1.2 at which Cut removes triangles. Between them
                // the rim swells towards the viewer, then sinks back behind the surface of the
                // cut.
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                Vector2 inner = new(cos * wide, MathF.Max(sin * high, -0.74f * high)), outer = new(cos * wide * 1.85f, sin * high * 1.9f);
                return new(
                    Vector2.Lerp(inner, outer, v), -0.2f - 2.1f * MathF.Sin(MathF.Min(1, v * 1.3f) * MathF.PI * 0.75f) + 1.9f * v * v);
            }, (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                // Asks for the earth's colour at the rim's own world position, so that the layers
                // run on across it.
                return Layers(home.X + cos * wide * (1 + 0.85f * v), home.Y + sin * high * (1 + 0.9f * v)) * (0.95f + 0.2f * v);
            });
            s.Vary = 0.2f;
            for (var i = 0; i < 15; i++)
            {
                // Each stone strays at most 0.3 of a spacing, so two neighbours stay at least 0.4
                // of one apart.
                var (sin, cos) = MathF.SinCos((i + s.Roll(-0.3f, 0.3f)) * MathF.Tau / 15);
                s.With("#7C7480").Egg(
                    new(cos * wide * 1.2f, sin * high * 1.22f, -2),
                    new(s.Roll(0.4f, 0.8f), s.Roll(0.35f, 0.55f), 0.5f),
                    0, 8, 5, 0.7f);
            }
            s.Vary = 0.06f;
            // From here y = 0 is just above the floor of the bowl, and the furniture is placed
            // from there.
            using var _ = s.Move(0, -high * 0.7f, 1.4f);
            SomebodyAsleep(s, -wide * 0.42f);
            using (s.Move(wide * 0.42f, 0, 0.5f))
            {
                s.With(Timber.Times(1.1f)).Drum(0, 0, 0, 0.25f, 0.2f, 1.1f, 0.05f, 8);
                s.Drum(0, 1.1f, 0, 1.05f, 1.05f, 0.18f, 0.06f, 12);
                // 1.28 is the top of the table: a leg of 1.1 and a board of 0.18.
                s.Candle(-0.3f, 1.28f, 0.1f, 0.5f, 0.14f);
                s.With("#E8B84A").Drum(0.45f, 1.28f, -0.2f, 0.42f, 0.42f, 0.3f, 0.06f, 9);
            }
            s.With(Teal).Box(wide * 0.05f, 0.06f, 0, 2.6f, 0.1f, 1.8f, 0.04f);
        }
        // The moves have ended here, so the light repeats the way to the table in world
        // coordinates.
        land.Light(home.X + wide * 0.34f, home.Y - high * 0.7f + 3.2f, Face + 2.2f, "#FFB668", 26, 0.5f, 14, 0);
    }

    static void SomebodyAsleep(Shape s, float x)
    {
        // The bed and the sleeper are placed from the middle of the bed, with the head towards
        // negative x, on the pillow.
        using var _ = s.Move(x, 0, 0.6f);
        s.With(Timber).Box(0, 0.45f, 0, 3.2f, 0.5f, 1.9f, 0.15f);
        s.Box(-1.6f, 0.9f, 0, 0.3f, 1.7f, 2, 0.1f);
        s.With(Cream).Egg(new(-0.9f, 0.95f, -0.1f), new(0.6f, 0.32f, 0.75f), 0.2f, 9, 5);
        s.With("#B5533A").Egg(new(0.5f, 0.8f, -0.1f), new(1.35f, 0.66f, 1), 0.2f, 11, 6);
        s.With("#9A8E8E").Egg(new(-0.8f, 1.25f, -0.4f), new(0.46f, 0.38f, 0.4f), 0, 9, 6);
        foreach (var side in (int[])[-1, 1]) s.With("#B89A98").Ball(-0.9f + side * 0.3f, 1.6f, -0.3f, 0.22f, 7, 5);
    }

    /// <summary>A large ammonite.</summary>
    static void Fossil(Shape s, float x, float y, float z, float size, float turn)
    {
        const int steps = 40;
        using var _ = s.Move(x, y, z);
        using var __ = s.Turn(0, 0, turn);
        s.Vary = 0;
        for (var i = 0; i < steps; i++)
        {
            // Each piece ends where the next begins. The points come before the radii in the call,
            // so from and to are filled in by the time they are read.
            s.With(((Ink)"#7E7884").Times(i % 2 == 0 ? 1 : 0.78f))
                .Tube([At(i, out var from), At(i + 1, out var to)], [from, to], 8, i == steps - 1);
        }
        s.Vary = 0.06f;

        Vector3 At(int step, out float radius)
        {
            var angle = step * 0.41f;
            // The radius grows by a fixed factor, about 2.4 for each turn. After 40 steps, some
            // 2.6 turns, it is about 0.96 of size. With tubes of 0.4 r the windings just about
            // touch.
            var r = size * 0.1f * MathF.Exp(angle * 0.138f);
            radius = r * 0.4f;
            return new(r * MathF.Cos(angle), r * MathF.Sin(angle), 0);
        }
    }

    /// <summary>Glowing mushrooms.</summary>
    static void Mushrooms(LandPiece land, float x, float y)
    {
        var s = land.Shape;
        foreach (var (dx, dy, size) in ((float, float, float)[])
        [
            (0, 0, 1.3f),
            (1.8f, -0.6f, 0.9f),
            (-1.7f, -0.4f, 0.7f),
            (3.1f, 0.2f, 0.55f),
        ])
        {
            // The stalk ends at this point and the cap is centred on it, so they stay joined at
            // any size. The stalk starts at Face + 0.6, behind even the deepest relief.
            var cap = new Vector3(x + dx + 0.2f, y + dy + 1.7f * size, Face - 1.1f);
            s.With("#A9B8C4")
                .Curve(new(x + dx, y + dy, Face + 0.6f), new(x + dx, y + dy + 0.2f, Face - 1), cap, 0.24f * size, 0.16f * size, 5, 6);
            s.With(((Ink)"#4FD0C8").Shiny(0.1f).Glowing(1.1f)).Egg(cap, new(size, 0.72f * size, size), 0.12f * size, 12, 7);
        }
        land.Light(x + 0.6f, y + 2.2f, Face - 3, "#4FD0C8", 22, 0.6f, 16, 0);
    }

    static void Roots(Shape s, float x, int count, float length)
    {
        s.Ink = "#6A4C3A";
        for (var i = 0; i < count; i++)
        {
            // Counts from the middle, -4 to 4 for nine roots, so the outer ones lean further
            // outwards.
            var side = i - (count - 1) / 2f;
            var (at, lean, deepest) = (x + side * 1.9f, side * 1.6f + s.Roll(-1, 1), length * s.Roll(0.5f, 1));
            s.Tube(
                [
                    new(at, 0.5f, Face - 0.3f),
                    new(at + lean * 0.3f, -deepest * 0.3f, Face - 0.65f),
                    new(at + lean * 0.9f, -deepest * 0.62f, Face - 0.5f),
                    new(at + lean * 1.1f + s.Roll(-1, 1), -deepest, Face - 0.2f),
                ],
                [0.66f, 0.48f, 0.28f, 0.06f], 6);
        }
    }
}
