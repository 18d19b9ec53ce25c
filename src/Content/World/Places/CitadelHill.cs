/*
 * Models the land around a citadel as one piece. Build lays the ground first, then the paving,
 * statues, fire bowls and towers, and last the drifting glows, all into the shape and glows of the
 * same LandPiece. The helpers share that shape, whose ink and Vary stay set until changed, so each
 * sets its own before it draws. Paving and statues keep out of the strip of the house; the towers
 * stand behind, some of them right across it.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Places;

/// <summary>The parade ground before a citadel, among statues and older towers. The house stands between x 32 and 284.</summary>
static class CitadelHill
{
    public const float Left = -160, Right = 476;
    const float House = 32, HouseEnd = 284;

    static readonly Ink Basalt = "#55506A", Marble = "#A8A2B8", Crimson = "#8E2A3C";
    static readonly PlaceGround Ground = new(Left, Right, -2, 15, 7, Turf);

    [Land("land-citadel-hill")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Ground.Lay(s, Basalt, Marble.Times(0.8f));
        Paving(s);
        // Statues on the left get side 1 and those on the right -1, which turns the two groups by
        // 12 in opposite directions.
        foreach (var x in (float[])[-92, -58, -22, 306, 342, 378]) King(s, x, 9.5f, x < House ? 1 : -1);
        foreach (var x in (float[])[-74, -40, 8, 296, 324, 360, 398]) Fire(land, x, 8);
        Towers(land);
        for (var i = 0; i < 40; i++)
        {
            var x = s.Roll(Left, Right);
            land.Glows.Patch(
                new(x, s.Roll(8, 26), s.Roll(22, 90)), new(s.Roll(30, 60), 0, 0), new(0, s.Roll(6, 12), 0), GlowKind.Halo,
                i % 2 == 0 ? "#B05868" : "#6A5AB0", s.Roll(0.03f, 0.09f));
        }
        for (var i = 0; i < 80; i++)
            land.Glows.Halo(new(s.Roll(Left, Right), s.Roll(2, 46), s.Roll(-2, 16)), s.Roll(0.3f, 0.6f), "#FF8A50", s.Roll(0.6f, 1.5f));
    }

    /// <summary>
    /// The product of the two waves runs from -1 to 1, so the brightness stays between 0.7 and 1.
    /// </summary>
    static Vector3 Turf(float x, float z) => ((Ink)"#5C5870").Colour * (0.85f + 0.15f * MathF.Sin(x * 0.5f) * MathF.Sin(z * 0.9f));

    static void Paving(Shape s)
    {
        s.Vary = 0.12f;
        // Tiles are 6 wide on a step of 6.2, which leaves a joint of 0.2, and odd rows start 3
        // further right. x is a tile's left edge: in even rows the last one before the house
        // starts at 26 and so ends at 32, right where the house begins.
        for (var row = 0; row < 4; row++)
            for (var x = Left + row % 2 * 3; x < Right; x += 6.2f)
                if (x is < House - 4 or > HouseEnd)
                    s.With((((int)(x / 6.2f) + row) % 2 == 0 ? Marble : Basalt).Times(s.Roll(0.75f, 0.95f)))
                        .Box(x + 3, -0.1f, 1 + row * 3.8f, 6, 0.5f, 3.6f, 0.14f, Sides.Back | Sides.Bottom);
    }

    /// <summary>Whoever ruled here, with the sword down and the crown on.</summary>
    static void King(Shape s, float x, float z, int side)
    {
        // Holds until the method ends, so the numbers below are relative to the statue's foot,
        // before turning and scaling.
        using var _ = s.Stand(x, 0, z, -side * 12, 1.25f);
        s.Vary = 0.06f;
        s.With(Basalt).Box(0, 2, 0, 9, 4, 6.4f, 0.3f, Sides.Bottom | Sides.Back);
        s.Box(0, 4.5f, 0, 7.6f, 1.2f, 5.4f, 0.25f, Sides.Back);
        s.With(Marble).Lathe([new(3, 5), new(2.6f, 9), new(2.9f, 13.4f), new(1.6f, 15.4f), new(0, 15.8f)], 12, 50);
        s.Egg(new(0, 17.6f, -0.2f), new(1.9f, 2.2f, 1.9f), 0, 12, 8);
        s.With(Gold).Lathe([new(1.7f, 18.9f), new(2, 20.6f), new(1.8f, 20.6f), new(1.6f, 19.2f)], 8, 30);
        foreach (var arm in (int[])[-1, 1])
            s.With(Marble).Tube([new(arm * 2.7f, 13.4f, 0), new(arm * 2.6f, 10.4f, -1.6f), new(0, 10.2f, -3)], [0.9f, 0.8f, 0.7f], 7);
        // The blade reaches from 4.7 to 11.3. The pedestal ends at 5.1, so the point is sunk in it
        // and no gap shows.
        s.With(Steel).Box(0, 8, -3.3f, 0.9f, 6.6f, 0.3f, 0.12f);
        s.With(Gold).Box(0, 11.2f, -3.3f, 3, 0.6f, 0.6f, 0.15f);
    }

    static void Fire(LandPiece land, float x, float z)
    {
        var s = land.Shape;
        s.Vary = 0.06f;
        s.With(DarkIron).Tube(new(x, -0.3f, z), new(x, 8, z), 0.5f, null, 7);
        // The shift ends with this statement; flame and light are placed in the land's own
        // coordinates again. The rim of the bowl comes to 9.6, so a flame starting at 9 sits
        // inside it.
        using (s.Move(x, 7.6f, z))
            s.With(DarkIron).Lathe([new(0.8f, 0), new(2.4f, 1.2f), new(2.6f, 2), new(2.1f, 1.9f), new(0, 1.2f)], 10, 40);
        s.Fire(x, 9, z, 4, 3);
        land.Light(x, 12, z - 2, "#FF7A38", 230, 1.2f, 54, 0.4f);
    }

    static void Towers(LandPiece land)
    {
        var s = land.Shape;
        var style = SkinStyle.Citadel;
        foreach (var (x, z, wide, high) in ((float, float, float, float)[])
        [
            (-96, 40, 16, 58), (-60, 62, 22, 84), (-14, 48, 14, 50), (310, 50, 15, 56), (352, 66, 24, 92), (400, 44, 16, 62),
                (150, 84, 30, 128),
            (90, 78, 18, 104), (216, 80, 20, 110),
        ])
        {
            // Sunk by 2, so that uneven ground leaves no gap under the wall.
            var foot = Ground.Height(x, z) - 2;
            s.Vary = 0.08f;
            // Courses of 6 narrow by up to 3 and brighten towards the top. The last may rise past
            // the height: at 58 the tenth course starts at 54 and ends near 60, within the foot of
            // the roof.
            for (var y = 0f; y < high; y += 6)
                s.With(Basalt.Times(0.85f + y / high * 0.2f))
                    .Box(x, foot + y + 3, z, wide - y / high * 3, 5.9f, wide * 0.7f, 0.5f, Sides.Back);
            for (var i = 0; i < 4; i++)
                s.With(Basalt)
                    .Box(x + (i - 1.5f) * wide * 0.3f, foot + high + 1.6f, z - wide * 0.3f, wide * 0.17f, 3.6f, 3, 0.4f, Sides.Back);
            using (s.Move(x, foot + high, z))
                s.With(style.Roof).Lathe([new(wide * 0.46f, 0), new(wide * 0.26f, wide * 0.6f), new(0.1f, wide * 1.4f)], 8, 30);
            // Panes sit 0.1 in front of the wall, whose depth is 0.7 of the width. They keep to
            // the middle 0.64 of it, so they stay on the narrower upper courses.
            for (var i = 0; i < 5; i++)
                s.With(LitPane)
                    .Box(x + s.Roll(-0.32f, 0.32f) * wide, foot + s.Roll(0.25f, 0.92f) * high, z - wide * 0.35f - 0.1f, 1.3f, 2.8f, 0.3f,
                        0.1f);
            // Leaves out the two thinnest towers, 14 and 15 wide.
            if (wide > 15) s.Banner(x, foot + high * 0.9f, z - wide * 0.36f, wide * 0.34f, high * 0.3f, Crimson, Gold);
        }
    }
}
