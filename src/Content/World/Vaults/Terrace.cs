/*
 * Builds the scenery around an opened vault: land, paved floor, round dais, balustrade with towers
 * and lanterns, and a distant castle. Build drives it and writes into the one Shape of the
 * LandPiece, while lights and glows go to the piece itself. The viewer's side is -Z, so the
 * backdrop lies towards +Z. The helpers share the shape's Vary setting: Floor and Balustrade
 * change it and leave it at 0.06 for whatever follows.
 */
using System.Numerics;
using Content.World.Baking;
using Content.World.Land;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Vaults;

/// <summary>The terrace on which vaults are opened: a round dais above the evening land.</summary>
static class Terrace
{
    /// <summary>The height of the dais, on which the vault stands.</summary>
    public const float Top = 2.2f;

    /// <summary>How far the terrace reaches to both sides.</summary>
    const float Wide = 36.2f;

    static readonly Ink Grass = "#57755A", Flag = "#8C86A0", Wall = "#66647E", Slate = "#4A6C9C";

    /// <summary>
    /// Points to the left, up and towards the viewer's side. The raw vector is about 1.02 long, so
    /// it is normalised to serve as a pure direction.
    /// </summary>
    public static Vector3 ToKey => Vector3.Normalize(new(-0.55f, 0.70f, -0.50f));

    /// <summary>The lamps beside the dais.</summary>
    public static Lamp[] Lanterns => [.. ((float[])[-17.5f, 17.5f]).Select(x => Lamp.Of(x, 8.5f, 2.9f, "#FFB05A", 70, 0.8f, 34))];

    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0;
        // The meadow starts just below floor level at z = 14 and sinks with the square of the
        // distance, to -9.3 at z = 110. Squaring keeps it almost flat near the terrace.
        s.With(Grass).Sheet(
            24, 8, (u, v) => new(float.Lerp(-120, 120, u), -0.3f - v * v * 9, float.Lerp(14, 110, v)), only: Vector3.UnitY);
        // very wide windows show what lies beside the terrace
        foreach (var (from, to) in ((float, float)[])[(-120, -Wide), (Wide, 120)])
            s.Sheet(8, 4, (u, v) => new(float.Lerp(from, to, u), -0.3f, float.Lerp(-20, 14, v)), only: Vector3.UnitY);
        // Goes before the dais and the towers, since it raises Vary from 0 to the 0.06 with which
        // they are built.
        Floor(s);
        Dais(s);
        foreach (var side in (int[])[-1, 1])
        {
            Balustrade(s, side);
            Lantern(land, side * 17.5f, 3.5f);
            s.Banner(side * 22.5f, 13.6f, 8.6f, 4, 9.6f, Teal, Gold);
            // The tower's pieces overlap so that no gap opens: the wall ends at 14.5, the cornice
            // spans 14.25 to 15.35, and the roof starts at 15.2.
            s.With(Wall.Times(1.05f)).Box(side * 22.5f, 7, 10.4f, 5.6f, 15, 3, 0.3f, Sides.Back | Sides.Bottom);
            s.With(Flag).Box(side * 22.5f, 14.8f, 10.4f, 6.6f, 1.1f, 4, 0.3f, Sides.Back);
            using (s.Move(side * 22.5f, 15.2f, 10.4f)) s.With(Slate).Lathe([new(4.2f, 0), new(2.4f, 2), new(0.9f, 5), new(0, 7)], 8, 30);
            s.With(Gold).Ball(side * 22.5f, 22.4f, 10.4f, 0.5f, 7, 5);
        }
        Hold(land);
        Meadow.OldTree(s, -50, 24, 1.5f, "#B06A3A");
        Meadow.OldTree(s, 50, 24, 1.45f, "#B8783C");
        for (var i = 0; i < 46; i++) Meadow.Pine(s, s.Roll(-95, 95), -4, s.Roll(40, 90), s.Roll(9, 17), "#3A5E5C");
        for (var i = 0; i < 16; i++)
            land.Glows.Patch(
                new(s.Roll(-80, 80), s.Roll(0, 8), s.Roll(24, 80)), new(s.Roll(22, 44), 0, 0), new(0, s.Roll(4, 8), 0), GlowKind.Halo,
                "#D8967C", s.Roll(0.04f, 0.1f));
    }

    static void Floor(Shape s)
    {
        // A dark sheet under the slabs. Their tops are at 0 and this is at -0.25, so it shows as
        // shadow in the joints.
        s.With(Flag.Times(0.4f)).Sheet(
            12, 6, (u, v) => new(float.Lerp(-Wide, Wide, u), -0.25f, float.Lerp(-20, 15, v)), only: Vector3.UnitY);
        s.Vary = 0.13f;
        for (var row = 0; row < 9; row++)
            for (var x = -34f + row % 2 * 2; x < 34; x += 4.1f)
            {
                // Rows are 3.1 apart for slabs 3 deep, and columns 4.1 apart for slabs 4 wide,
                // which leaves joints of 0.1. Odd rows are shifted by 2 to break the seams.
                var z = -16f + row * 3.1f;
                // Leaves out slabs whose middle is within about 9.5 of the centre. Their corners
                // reach at most 2.5 further, to 12, so the dais of radius 13.4 hides each hole.
                if (x * x + z * z > 90) s.With(Flag.Times(0.82f)).Box(x, -0.3f, z, 4, 0.6f, 3, 0.14f, Sides.Back | Sides.Bottom);
            }
        s.Vary = 0.06f;
    }

    public static void Dais(Shape s)
    {
        s.With(Flag.Times(0.95f)).Drum(0, -0.2f, 0, 13.4f, 13.2f, 1.3f, 0.22f, 44, true);
        // Lies a little above the drum, which ends at -0.2 + 1.3 = 1.1. Level with it, the two
        // surfaces would flicker through each other.
        s.With(Teal).Lathe([new(12.2f, 1.12f), new(10.8f, 1.14f)], 44);
        s.With(Flag.Times(1.08f)).Lathe(
            [
                new(10.8f, 1), new(10.6f, Top - 0.2f), new(10.4f, Top), new(8.4f, Top), new(6.4f, Top), new(4.4f, Top), new(2.2f, Top),
                new(0, Top)
            ],
            40, 62);
        s.With(Gold).Lathe([new(10.1f, Top + 0.01f), new(10, Top + 0.07f), new(9.5f, Top + 0.07f), new(9.4f, Top + 0.01f)], 40, 30);
        for (var i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 16);
            // Skips the studs at the far side. Of 16 angles, the six from 33.75 to 146.25 degrees
            // have a sine above 0.3, so ten remain.
            if (sin < 0.3f) s.With(Gold).Ball(cos * 13.35f, 0.55f, sin * 13.35f, 0.34f, 7, 4);
        }
        // what fell beside it
        for (var i = 0; i < 26; i++)
        {
            // From 165 to 375 degrees is the viewer's half of the circle plus 15 degrees at either
            // end, so coins lie in front of the vault and beside it.
            var (sin, cos) = MathF.SinCos(s.Roll(165, 375) * MathF.PI / 180);
            var far = s.Roll(6.6f, 9.2f);
            using (s.Move(cos * far, Top + 0.05f, sin * far * 0.9f))
            using (s.Turn(s.Roll(-14, 0), s.Roll(0, 90), 0))
                s.With(Gold).Lathe([new(0.46f, 0), new(0.46f, 0.14f), new(0.34f, 0.16f), new(0, 0.12f)], 8, 40);
        }
        foreach (var (x, z, coins) in ((float, float, int)[])[(7.9f, -4.6f, 6), (6.9f, -5.2f, 3), (-8.4f, -4.8f, 4)])
            s.CoinStack(x, z, coins, Top);
    }

    static void Balustrade(Shape s, int side)
    {
        s.Vary = 0.1f;
        // Posts stand every 2.3, except within 3 of the tower at 22.5, whose wall is 2.8 to either
        // side. That drops those at 20.4, 22.7 and 25.
        for (var x = 2f; x < 34; x += 2.3f)
            if (MathF.Abs(x - 22.5f) > 3)
                using (s.Move(side * x, 0, 11))
                    s.With(Flag).Lathe([new(0.75f, 0), new(0.35f, 0.5f), new(0.8f, 1.5f), new(0.3f, 2.8f), new(0.65f, 3.2f)], 7, 50);
        // Each rail is 34 long around 17, so the two sides meet at x = 0. The underside at 3.1
        // swallows the post tops at 3.2.
        s.With(Flag.Times(1.1f)).Box(side * 17, 3.5f, 11, 34, 0.8f, 2, 0.2f, Sides.Back);
        s.With(Flag.Times(0.8f)).Box(side * 17, 0, 11, 34, 0.7f, 2, 0.2f, Sides.Back);
        s.Vary = 0.06f;
    }

    static void Lantern(LandPiece land, float x, float z)
    {
        var s = land.Shape;
        s.With(Flag).Box(x, 0.8f, z, 2.6f, 1.6f, 2.6f, 0.25f, Sides.Bottom);
        s.With(DarkIron).Tube(new(x, 1.4f, z), new(x, 7.4f, z), 0.3f, 0.2f, 7);
        using var _ = s.Move(x, 7.4f, z);
        s.With(LampGlass.Glowing(2.6f)).Drum(0, 0.2f, 0, 0.7f, 0.95f, 1.9f, 0.1f, 7);
        s.With(Brass).Lathe([new(1.35f, 2), new(0.3f, 3), new(0, 3.5f)], 7, 30);
        // No With here, so the drum keeps the brass of the cap.
        s.Drum(0, -0.1f, 0, 0.5f, 0.9f, 0.4f, 0.1f, 7);
        // Position, colour and strength repeat those in Lanterns (z is 3.5 - 0.6 = 2.9), so change
        // both together. The coordinates are the land's own, not relative to the Move above.
        land.Light(x, 8.5f, z - 0.6f, "#FFB05A", 70, 0.8f, 34, 0.24f);
    }

    /// <summary>Home, far off on its hill, with its windows lit.</summary>
    static void Hold(LandPiece land)
    {
        var s = land.Shape;
        using var _ = s.Stand(27, -3, 64, 0, 0.9f);
        foreach (var (x, wide, high, roof) in ((float, float, float, float)[])[
            (-15, 9, 15, 9), (-5, 10, 21, 10), (6, 13, 14, 7), (16, 7, 24, 11)
        ])
        {
            s.With("#3C3A62").Box(x, high / 2, 0, wide, high, 7, 0.4f, Sides.Back | Sides.Bottom);
            using (s.Move(x, high, 0))
                s.With(Slate).Lathe(
                    [new(wide * 0.68f, 0), new(wide * 0.4f, roof * 0.35f), new(wide * 0.12f, roof * 0.8f), new(0, roof)], 7, 20);
            // Window rows start at 4 and stay more than 2 below the roof: a tower 15 high gets
            // rows at 4 and 9, one 24 high gets four.
            for (var y = 4f; y < high - 2; y += 5)
                for (var i = -1; i <= 1; i += 2)
                    s.With(LitPane.Glowing(1.7f)).Box(x + i * wide * 0.22f, y, -3.6f, 1.3f, 2.3f, 0.3f, 0.1f, Sides.Back);
        }
    }
}
