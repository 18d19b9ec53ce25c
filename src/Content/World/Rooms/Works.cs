/*
 * Furnishes four rooms, two for gold and two for crystals, by placing props on the room's Shape
 * and lights on the Room itself. Every method first builds the shell and says what the room holds,
 * then adds its fixed furniture. The two cellars also draw props inside using blocks of room.Step,
 * numbered 1 to 3, so a prop belongs to a step by standing in its block. Lanterns and torches are
 * placed apart from their lights, so move both together.
 */
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Rooms that produce and store currencies. Their heaps consist of steps; the game shows as many as the store is full.</summary>
static class Works
{
    [Room("gold-cellar", Variants = 2)]
    public static void GoldCellar(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Courses(CellarStone, 2.4f), "#6C6A80", false, 5, "#55546A", "#7D7B90");
        room.Holds("coffer", 32);
        foreach (var x in (float[])[16, 48])
        {
            // Six blocks form a pillar: their centres run from 1.3 to 14.3 in steps of 2.6, and a
            // height of 2.58 leaves a joint of 0.02. Odd blocks are 2.7 wide instead of 3. The
            // last one ends at 15.59, just where the capital begins (16.3 - 0.7 = 15.6).
            for (var i = 0; i < 6; i++) s.With("#85829A").Box(x, i * 2.6f + 1.3f, 10.9f, 3 - i % 2 * 0.3f, 2.58f, 2, 0.2f, Sides.Back);
            s.Box(x, 16.3f, 10.4f, 4, 1.4f, 3.2f, 0.2f, Sides.Back);
            s.Torch(x, 9.5f, 9.7f, 1.1f);
            room.Light(x, 11.4f, 8, "#FFA95A", 55);
        }
        s.Barrel(4, 8, 1.2f);
        s.Sack(58, 8, 1.5f, "#A88F68");
        s.Sack(60.5f, 6.4f, 1.3f, "#B09A72");
        s.Lantern(32, 13.4f, 5.5f, 1.2f, 2.4f);
        room.Light(32, 13.5f, 4.5f, "#FFD27A", 60, 1.2f);

        using (room.Step("Gold", 1))
        {
            s.Coins(19, 8, 11, 2.8f, 40, 6);
            // Random.Next leaves out its upper bound, so the last argument is 4 to 12.
            for (var i = 0; i < 5; i++) s.CoinStack(8 + i + s.Roll(-0.1f, 0.1f), 3.5f, s.Random.Next(4, 13));
        }
        using (room.Step("Gold", 2))
        {
            s.Coins(45.5f, 8, 13, 3.4f, 50, 6);
            s.Chest(21.5f, 5.6f, 4.6f, 22);
            for (var i = 0; i < 5; i++) s.CoinStack(53.5f + i * 1.05f, 3 + i % 2, s.Random.Next(4, 13));
        }
        using (room.Step("Gold", 3))
        {
            s.Coins(32, 9.6f, 25, 6.4f, 110, 4.6f);
            s.Chest(43.5f, 5.4f, 4.2f, -18);
            s.Goblet(26.4f, 4.4f, 8);
            s.Crown(36.6f, 4.8f, 8);
        }
    }

    [Room("gold-winch")]
    public static void GoldWinch(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#E4BC82", "#74502E", 5, true), "#8A6438", true);
        room.Holds("winch", 32);
        // the shaft, and the last bucket that came up
        using (s.Move(43.5f, 0, 6.4f))
        {
            // The profile climbs the outside, crosses the rim and goes down the inside. Lathe
            // takes the right-hand side of that path as outward, so the inner wall faces the
            // shaft.
            s.With("#8D7F78").Lathe([new(3.5f, 0), new(3.6f, 1.6f), new(3.5f, 2), new(2.8f, 2), new(2.7f, 1.5f), new(2.7f, 0)], 16, 40);
            // A dark disc closes the shaft at height 0.8. Its radius of 2.75 reaches a little into
            // the wall at 2.7, so no gap shows.
            s.With("#14121C").Lathe([new(2.75f, 0.8f), new(0, 0.8f)], 16);
            s.Ink = Timber;
            // The posts start inside the rim at height 1.6 and lean inwards, from 3.2 to 2.4 off
            // the middle, to meet the crossbeam.
            foreach (var side in (int[])[-1, 1]) s.Tube(new(side * 3.2f, 1.6f, 0), new(side * 2.4f, 10.4f, 0), 0.34f, null, 6);
            s.Tube(new(-3, 10.2f, 0), new(3, 10.2f, 0), 0.36f, null, 7);
            // The rope passes over the beam and ends at 5.6, just above the bucket, whose top is
            // at 3.2 + 2.1 = 5.3. Its far end is at x = 43.5 - 9.5 = 34 in the room, near the
            // winch's 32. One radius serves all four points, because Tube repeats the last one.
            s.With(Rope).Tube([new(-9.5f, 8.2f, 0), new(-0.2f, 10.5f, 0), new(0, 10, 0), new(0, 5.6f, 0)], [0.1f], 5);
            s.With(Timber.Times(0.9f)).Drum(0, 3.2f, 0, 1.2f, 1.5f, 2.1f, 0.1f, 12);
            s.Coins(0, 0, 2.6f, 1, 9, 2.6f, 5.1f);
        }
        s.Table(11, 8.4f, 9, 2.8f, 3);
        // The 2.8 in the stacks and the candle repeats the table's height; change them together.
        s.CoinStack(8.5f, 8, 10, 2.8f);
        s.CoinStack(9.8f, 8.3f, 6, 2.8f);
        s.CoinStack(12.4f, 7.8f, 13, 2.8f);
        s.Candle(14, 2.8f, 8.6f, 0.9f, 0.2f);
        s.Shelf(11, 9.4f, 10.9f, 8, 4);
        s.Chest(22, 8.6f, 4.8f, 14);
        s.Sack(54, 8.6f, 1.5f);
        s.Sack(57, 8, 1.8f, "#A88F68");
        s.Barrel(60.6f, 8.4f, 1.1f);
        s.Window(55, 8, 11.6f, 3.4f, 6, DuskPane, Timber.Times(0.8f), 2);
        s.Lantern(20, 12, 5, 1.15f, 3.6f);
        room.Light(20, 12.3f, 4.6f, "#FFD088", 76, 0.9f);
        s.Lantern(52, 12, 5, 1.15f, 3.6f);
        room.Light(52, 12.3f, 4.6f, "#FFD088", 70, 0.9f);
        room.Light(32, 13, 1.5f, "#FFD8A0", 56, 1.2f);
        room.Light(43.5f, 7.6f, 4.4f, "#FFD27A", 16, 0.7f);
    }

    [Room("crystal-cellar")]
    public static void CrystalCellar(Room room)
    {
        var s = room.Shape;
        Ink light = "#6FDCFF";
        room.Shell(Walls.Courses("#656A86", 2.7f), "#5C6078", false, 5, "#484C63", "#747A94");
        room.Holds("coffer", 32);
        s.CrystalGroup(13, 0, 8.6f, 2, Crystal, 13);
        s.CrystalGroup(51, 0, 8.8f, 1.7f, Crystal, 11);
        // These groups hang: the origin moves to the ceiling, then y is mirrored, so crystals that
        // grow upwards grow down from it.
        foreach (var (x, size) in ((float, float)[])[(22.5f, 0.9f), (43, 0.75f), (59, 0.6f)])
            using (s.Move(x, room.Ceiling, 8.6f))
            using (s.Stretch(1, -1, 1)) s.CrystalGroup(0, 0, 0, size, Crystal, 6);
        s.Barrel(60.4f, 6.6f, 1.1f);
        s.Lantern(32, 13.2f, 5.5f, 1.1f, 2.6f);
        room.Light(13, 6, 5, light, 90, 2.2f);
        room.Light(51, 5.4f, 5, light, 80, 2);
        room.Light(32, 13, 3.4f, "#A9E6FF", 56, 1.4f);
        using (room.Step("Crystals", 1))
        {
            s.Crate(22.5f, 6.2f, 3, 14);
            // Starts at 2.7, a little below the crate's 3, so that the crystals' feet are sunk in
            // it.
            s.CrystalGroup(22.5f, 2.7f, 6.2f, 0.5f, Crystal, 7);
        }
        using (room.Step("Crystals", 2))
        {
            s.Crate(42, 6, 3, -10);
            s.CrystalGroup(42, 2.7f, 6, 0.55f, Crystal, 7);
            s.CrystalGroup(26.5f, 0, 8.4f, 0.7f, Crystal, 6);
        }
        using (room.Step("Crystals", 3))
        {
            s.CrystalGroup(37.6f, 0, 8.6f, 1, Crystal, 8);
            s.CrystalGroup(5, 0, 5, 0.7f, Crystal, 6);
        }
    }

    /// <summary>A water wheel that sieves crystals.</summary>
    [Room("crystal-sieve")]
    public static void CrystalSieve(Room room)
    {
        var s = room.Shape;
        Ink water = ((Ink)"#4FB8E0").Shiny(0.7f).Glowing(0.55f);
        room.Shell(Walls.Plastered("#B9BCC0", "#5C5A60", 5, true), "#6E6A74", false);
        room.Holds("winch", 32);
        using (s.Move(46.5f, 5.2f, 7.4f))
        {
            s.Ink = Timber;
            // The origin is the wheel's axle at height 5.2, so -5.2 puts the feet of the supports
            // on the floor.
            foreach (var side in (int[])[-1, 1]) s.Tube(new(side * 5.4f, -5.2f, 0), new(side * 4.6f, 1, 0), 0.4f, null, 7);
            // The drum is built upright and then tipped by 84 degrees, which leaves it 6 degrees
            // short of level.
            using (s.Turn(0, 0, 84))
            using (s.Move(0, -4.2f))
            {
                foreach (var y in (float[])[0, 2.8f, 5.6f, 8.4f])
                    using (s.Move(0, y - 0.3f))
                        s.With(Brass).Lathe([new(3.1f, 0), new(3.5f, 0), new(3.5f, 0.6f), new(3.1f, 0.6f), new(3.1f, 0)], 16, 40);
                // Fourteen bars stand at radius 3.2, within the hoops' 3.1 to 3.5. The number is
                // even, so the two shades still alternate where the circle closes.
                for (var i = 0; i < 14; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
                    s.With(Timber.Times(0.9f + i % 2 * 0.25f))
                        .Tube([new(cos * 3.2f, 0, sin * 3.2f), new(cos * 3.2f, 8.6f, sin * 3.2f)], [0.24f], 5, false);
                }
                // Height 4.2 is the middle of the 8.4 long drum, which the move by -4.2 has put on
                // the axle.
                s.With(Crystal).Egg(new(0, 4.2f, 0), new(2, 3.6f, 2), 0, 9, 5);
            }
        }
        s.With(Timber.Times(0.8f)).Box(56.5f, 12.4f, 8.6f, 12, 0.5f, 3.2f, 0.12f);
        s.With(water).Box(56.5f, 12.75f, 8.6f, 12, 0.3f, 2.4f, 0.1f);
        // The water leaves the trough at x = 50.4 and height 12.8 and lands at 48 and 8.4, just
        // below the drum's top of about 5.2 + 3.5 = 8.7. Squaring v makes it bend as it falls.
        // Across, it runs from z = 7.4 to 9.8, the width of the water in the trough.
        s.Sheet(4, 6, (u, v) => new(50.4f - v * v * 2.4f, 12.8f - v * 4.4f, 7.4f + u * 2.4f));
        // the washed crystals and the drain
        s.With("#6C6A76").Box(46.5f, 0.9f, 5.6f, 13, 1.8f, 5, 0.2f, Sides.Bottom);
        // The basin is a solid box with its top at 1.8, so the water is a thin slab whose surface,
        // at 1.85, must stay above that to be seen.
        s.With(water).Box(46.5f, 1.75f, 5.6f, 11.8f, 0.2f, 3.9f, 0.05f);
        s.CrystalGroup(42.4f, 1.7f, 5, 0.45f, Crystal, 6);
        s.CrystalGroup(50.6f, 1.7f, 5.4f, 0.5f, Crystal, 6);
        s.Table(12.5f, 8.4f, 10, 2.8f, 3);
        foreach (var (x, size) in ((float, float)[])[(9.4f, 0.34f), (12.4f, 0.42f), (15.4f, 0.3f)])
            s.CrystalGroup(x, 2.8f, 8.2f, size, Crystal, 5);
        s.Crate(21.6f, 8.8f, 2.8f, 12);
        s.CrystalGroup(21.6f, 2.6f, 8.8f, 0.5f, Crystal, 7);
        s.Shelf(12.5f, 9.6f, 10.9f, 8, 4);
        s.Barrel(4, 7.6f, 1);
        s.Window(25.6f, 8, 11.6f, 3.2f, 5.6f, DuskPane, Timber.Times(0.8f), 2);
        s.Lantern(17, 12, 5, 1.15f, 3.6f);
        room.Light(17, 12.3f, 4.6f, "#FFC98A", 76, 0.9f);
        room.Light(46.5f, 6, 2.6f, "#7FE0FF", 62, 1.6f);
        room.Light(32, 13, 1.5f, "#E8D8C0", 56, 1.4f);
        room.Light(57, 14.4f, 7, "#7FE0FF", 26, 1);
    }
}
