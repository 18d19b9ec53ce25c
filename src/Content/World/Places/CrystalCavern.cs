/*
 * Builds the land of a cut-open mountain and, as two pieces of their own, the rock walls beside a
 * room. Build lays the ground, puts the glowing hall behind the openings, covers the rest with
 * sheets of rock, trims their lower edges and then adds crystals, lanterns and sparks. The sheets
 * leave free the rooms and the ways in on both sides, using the constants for the house, the
 * tunnel and the roof. Crystals and the lights beside them are chosen by the same ranges of x, so
 * the two have to change together.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Map;
using Content.World.Props;
using Content.World.Shaping;

namespace Content.World.Places;

/// <summary>
/// A mountain cut open: in it a cavern full of crystals, and the rooms that somebody dug there, between x 32 and 200 and three floors high.
/// </summary>
static class CrystalCavern
{
    public const float Left = -130, Right = 362;
    const float Top = 150, Tunnel = 27, Roof = 61, House = 32, HouseEnd = 200;

    static readonly Ink Rock = "#5E607C", Ice = ((Ink)"#52C4F4").Shiny(0.8f).Glowing(0.75f),
        Rose = ((Ink)"#C070F0").Shiny(0.8f).Glowing(0.7f);

    [Land("land-crystal-cavern")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        new PlaceGround(Left, Right, -2, 15, 3, static (x, z) => ((Ink)"#56608C").Colour * (0.85f + 0.2f * MathF.Sin(x * 0.4f + z * 0.7f)))
            .Lay(s, "#3E4468", "#666E98");
        Depths(land);
        // the cut: solid rock above the way in and above the rooms
        Face(s, Left, Tunnel, House + 1, Top);
        // Neighbouring faces overlap by 2, since a shared edge could show a crack where their
        // waves differ.
        Face(s, House - 1, Roof, HouseEnd + 1, Top);
        Face(s, HouseEnd - 1, Tunnel, Right, Top);
        Face(s, House - 1, Roof - 20, House + 20, Roof + 1);
        Rim(s, new(Left, Tunnel), new(House - 4, Tunnel));
        Rim(s, new(House - 3, Roof), new(HouseEnd + 3, Roof));
        Rim(s, new(HouseEnd + 4, Tunnel), new(Right, Tunnel));
        Growth(land);
    }

    /// <summary>The wall beside a room, in the place of masonry.</summary>
    [Land("Template_WP_KI_CrystalCave_SideWall")]
    public static void SideWall(LandPiece land) => Wall(land, -1);

    [Land("Template_WP_KI_CrystalCave_SideWall_Right")]
    public static void RightSideWall(LandPiece land) => Wall(land, 1);

    /// <summary>
    /// side is -1 or 1 and mirrors the stones and the crystals across x 0.
    /// </summary>
    static void Wall(LandPiece land, int side)
    {
        var s = land.Shape;
        s.Vary = 0.14f;
        for (var y = 1.4f; y < 20; y += 3.1f)
            s.With(Rock.Times(1.15f))
                .Egg(new(side * s.Roll(0.6f, 1.8f), y, -3.4f), new(s.Roll(2, 2.8f), s.Roll(1.7f, 2.2f), 1.9f), 0, 7, 5, 0.7f);
        s.CrystalGroup(side * 2, 11, -5, 0.42f, Ice, 4);
    }

    /// <summary>
    /// Cells are about 5 wide and high, rounded down, so a face has to measure at least 5 each way.
    /// The first face, 163 by 123, gets 32 by 24 cells and 92 stones. The seed comes from the left
    /// edge, so faces that start elsewhere have other bumps. The surface stays between z -2.7 and
    /// -0.5.
    /// </summary>
    static void Face(Shape s, float left, float bottom, float right, float top)
    {
        s.Vary = 0;
        var seed = left * 0.37f;
        s.With(Rock).Sheet(
            (int)((right - left) / 5), (int)((top - bottom) / 5),
            (u, v) => new(
                float.Lerp(left, right, u), float.Lerp(bottom, top, v),
                -1.6f + 1.1f * MathF.Sin(u * (right - left) * 0.31f + seed) * MathF.Cos(v * (top - bottom) * 0.27f + seed)),
            (u, v) =>
                Rock.Colour * (0.62f + 0.16f * MathF.Sin(float.Lerp(bottom, top, v) * 0.5f + 1.6f * MathF.Sin(u * (right - left) * 0.07f))),
            -Vector3.UnitZ);
        s.Vary = 0.2f;
        // Stones start 4 above the lower edge and are at most 2.4 in half height, so none hangs
        // into the opening below.
        for (var i = 0; i < (right - left) * (top - bottom) / 220; i++)
            s.With(Rock.Times(0.8f)).Egg(
                new(s.Roll(left + 3, right - 3), s.Roll(bottom + 4, top), -2), new(s.Roll(1.6f, 4.4f), s.Roll(1, 2.4f), 1.3f), 0, 7, 5,
                    0.6f);
    }

    /// <summary>
    /// The edge has to be level: its height is taken from the first point, and the second only says
    /// where to stop. About one stone in three also gets a spike hanging 3 to 8 down.
    /// </summary>
    static void Rim(Shape s, Vector2 from, Vector2 to)
    {
        s.Vary = 0.16f;
        for (var x = from.X; x < to.X; x += 3.6f)
        {
            s.With(Rock.Times(1.2f))
                .Egg(new(x, from.Y + s.Roll(-0.4f, 0.8f), -2), new(s.Roll(2.2f, 3.2f), s.Roll(1.6f, 2.6f), 2.2f), 0, 8, 5, 0.7f);
            if (s.Random.Next(3) == 0)
                s.With(Rock).Tube([new(x, from.Y, 2), new(x, from.Y - s.Roll(3, 8), 2.4f)], [1.5f, 0.05f], 6, false);
        }
    }

    /// <summary>Seen through the ways in: a hall with a lake of light.</summary>
    static void Depths(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0;
        // The back wall reaches 40 past the land on both sides, which hides its ends from a
        // slanting view. Its top comes 20 nearer than its foot, like the start of a vault.
        s.Sheet(
            70, 14, (u, v) => new(float.Lerp(Left - 40, Right + 40, u), v * 70 - 3, 52 - 20 * v * v + 4 * MathF.Sin(u * 60)),
            (u, v) =>
                Vector3.Lerp(((Ink)"#2C4C86").Colour, ((Ink)"#1C2248").Colour, v) * (0.9f + 0.25f * MathF.Sin(u * 90 + v * 9)),
                    -Vector3.UnitZ);
        foreach (var (x, z, size) in ((float, float, float)[])
        [
            (-96, 26, 2.6f), (-60, 34, 3.4f), (-24, 24, 2.2f), (8, 36, 3), (224, 30, 2.8f), (262, 24, 2.2f), (290, 36, 3.6f),
                (330, 28, 2.6f),
        ])
        {
            // Rose stands at the outer ends, at -96, -60, 290 and 330, and Ice between them. The
            // light below repeats the test to get the matching colour, and its height and strength
            // grow with the size.
            s.CrystalGroup(x, 0, z, size, x is > -40 and < 280 ? Ice : Rose, 8);
            land.Light(x, 6 * size, z - 5, x is > -40 and < 280 ? "#3CB4FF" : "#A050FF", 170 * size, 2, 60, 0.4f);
        }
    }

    static void Growth(LandPiece land)
    {
        var s = land.Shape;
        foreach (var (x, y, size, lean) in ((float, float, float, float)[])
        [
            (-70, 44, 1.8f, 24), (4, 52, 1.5f, -30), (64, 76, 2.2f, 12), (150, 82, 2.6f, -14), (222, 50, 1.6f, 28), (280, 46, 2, -18),
                (110, 108, 2, 160),
        ])
        {
            // The turn is nested in the move, so a group tilts around its own foot and not around
            // the middle of the land. Both end with this statement, which is why the light below
            // takes the full x and y. A lean of 160 makes the highest group hang almost upside
            // down.
            using (s.Move(x, y, -2))
            using (s.Turn(-34, 0, lean)) s.CrystalGroup(0, 0, 0, size, x is > 100 and < 250 ? Rose : Ice, 7);
            land.Light(x, y + 3 * size, -9, x is > 100 and < 250 ? "#B060FF" : "#48BCFF", 130 * size, 1.4f, 44, 0.34f);
        }
        // The places here and in the lantern list lie outside 32 to 200, to keep the front of the
        // rooms free. That holds for the boulders too, which are 9 further right: the one at 23
        // ends near 26.
        foreach (var x in (float[])[-84, -46, -12, 14, 214, 246, 300])
        {
            s.CrystalGroup(x, -0.2f, 11.5f, 0.9f, Ice, 6);
            s.Boulder(x + 9, 0, 12, 3.4f, 5.5f, Rock.Times(1.1f));
        }
        foreach (var x in (float[])[-30, 20, 208, 262])
        {
            s.Lantern(x, 14.5f, 5, 1.3f, 12);
            land.Light(x, 15, 3.6f, "#FFB05A", 170, 1, 44, 0.34f);
        }
        for (var i = 0; i < 90; i++)
            land.Glows.Halo(
                new(s.Roll(Left, Right), s.Roll(1, 26), s.Roll(-2, 26)), s.Roll(0.3f, 0.7f), i % 3 == 0 ? "#D08CFF" : "#7CD8FF",
                    s.Roll(0.6f, 1.6f));
    }
}
