/*
 * Furnishes four rooms: a roost with ovens, an ossuary, a parlour over a dungeon, and a dicers'
 * room. Each method takes the Room, draws its shell, names with Holds what stands in it, and then
 * adds props to room.Shape and lamps to the room. Blocks with Move, Turn or Stand let a prop be
 * drawn around its own origin, while lamps are set outside them in the room's own positions. Pairs
 * that mirror each other come from loops over a side of -1 and 1.
 */
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Rooms that harm raiders or keep them.</summary>
static class Traps
{
    [Room("kiln-roost")]
    public static void KilnRoost(Room room)
    {
        var s = room.Shape;
        Ink brick = "#A8604A", heat = "#FF8A3E";
        room.Shell(Walls.Courses("#9A6658", 1.7f), "#7A5048", false, 3.6f, "#5A3C3A", "#8E7670");
        room.Holds("imp-kiln", 32);
        foreach (var x in (float[])[11, 53])
        {
            // an oven with an open mouth
            using (s.Move(x, 0, 9.4f))
            {
                s.Vary = 0.14f;
                // Rows 0 to 3 get only their outermost bricks, which leaves a mouth three bricks
                // wide and 6 high; rows 4 and 5 are whole and close it above. Odd rows are shifted
                // by 0.3 so that the joints don't line up.
                for (var row = 0; row < 6; row++)
                    for (var i = 0; i < 5; i++)
                        if (row > 3 || i is 0 or 4)
                            s.With(brick).Box((i - 2) * 2.3f + row % 2 * 0.3f, row * 1.5f + 0.75f, 0, 2.24f, 1.46f, 4.4f, 0.2f, Sides.Back);
                s.With(brick.Times(1.1f)).Lathe([new(6, 9), new(5.2f, 11), new(3.4f, 12.6f), new(2.4f, 13), new(2.2f, 18)], 16, 60);
                // The dark pane fills the mouth. It reaches to 4 on both sides and up to 6.4,
                // behind the bricks around it, so no gap shows at the edges; the fire stands
                // before it.
                s.With("#3A1A14").Pane(-4, 0, 4, 6.4f, -0.4f);
                s.Fire(0, 0.5f, -1.2f, 4, 5);
                // Back to the value that the walls leave behind, so that later props don't get the
                // strong variation of the bricks.
                s.Vary = 0.06f;
            }
            room.Light(x, 3, 5.4f, heat, 98, 1.4f);
        }
        // nests with glowing eggs on perches
        foreach (var (x, y) in ((float, float)[])[(21.4f, 8.4f), (42.6f, 8.4f), (25, 13), (39, 13)])
        {
            s.With(Timber).Tube(new(x, y - 0.4f, 11.6f), new(x, y - 0.5f, 7), 0.3f, null, 7);
            using (s.Move(x, y, 7.6f))
            {
                // The outline climbs the outside to the rim and comes back down inside to radius
                // 0, which makes a bowl with a closed floor for the eggs.
                s.With(Straw).Lathe(
                    [new(0.6f, -0.5f), new(1.8f, 0.1f), new(2, 0.8f), new(1.5f, 0.9f), new(1.1f, 0.3f), new(0, 0.2f)],
                    12, 70, 0.05f);
            }
            foreach (var side in (float[])[-0.6f, 0.5f])
                s.With(((Ink)"#FF9A4A").Glowing(1.3f)).Egg(new(x + side, y + 0.8f, 7.3f), new(0.55f, 0.75f, 0.55f), 0.4f, 9, 6);
        }
        s.Sack(4, 5, 1.3f, "#6A5A50");
        s.Crate(60.4f, 5.6f, 2.8f, 14);
        room.Light(32, 13.4f, 2, "#FFB070", 66, 1.6f);
        // One lamp for each pair of nests: 23 and 10.4 lie about midway between the nests at 21.4,
        // 8.4 and 25, 13.
        room.Light(23, 10.4f, 5, heat, 22);
        room.Light(41, 10.4f, 5, heat, 22);
    }

    [Room("ossuary")]
    public static void Ossuary(Room room)
    {
        var s = room.Shape;
        Ink stone = "#6A7080", will = "#8FF0B0";
        room.Shell(Walls.Courses(stone, 2.5f), "#5A5E70", false, 5, "#464A5C", "#767A90");
        room.Holds("ossuary-urn", 32);
        // shelves with skulls and candles
        foreach (var x in (float[])[12, 52])
            for (var row = 0; row < 3; row++)
            {
                s.With("#2C2E40").Pane(x - 7.4f, 1 + row * 4.6f, x + 7.4f, 5 + row * 4.6f, 11.2f);
                s.With(stone.Times(1.15f)).Box(x, 0.7f + row * 4.6f, 10.2f, 15.6f, 0.7f, 2.6f, 0.14f, Sides.Back);
                // Each shelf has four skulls and one candle, at i 3, 2 and 1 from the lowest shelf
                // up, so the candles climb in a slant.
                for (var i = 0; i < 5; i++)
                    if ((i + row) % 4 != 3) s.Skull(x - 5.8f + i * 2.9f, 1.05f + row * 4.6f, 9.8f, 1.2f, s.Roll(-24, 24));
                    else s.Candle(x - 5.8f + i * 2.9f, 1.05f + row * 4.6f, 9.6f, 1.3f, 0.28f);
            }
        foreach (var x in (float[])[21.5f, 42.5f]) s.Pillar(x, 10, room.Ceiling, stone.Times(1.2f), 1.1f);
        s.Bench(26, 8.8f, 5);
        s.Plant(59.6f, 5, 4.4f, "#6E9A82", "#E8F0FF");
        room.Light(12, 9, 5, will, 66, 1.6f);
        room.Light(52, 9, 5, will, 66, 1.6f);
        room.Light(32, 12.4f, 2.4f, "#B8E0FF", 66, 1.6f);
        room.Light(32, 4, 4, will, 26, 1.4f);
    }

    /// <summary>A parlour above, and the dungeon that raiders fall into below.</summary>
    [Room("oubliette", 64, 40)]
    public static void Oubliette(Room room)
    {
        // The height of the parlour's floor. Floor, flaps, wall, furniture and portraits follow
        // it, but the chandeliers and all lamps have heights of their own and must be moved by
        // hand.
        const float upper = 20;
        var s = room.Shape;
        room.Shell(Walls.Courses("#77707E", 2.5f), "#5C5866", false, 5, "#46424E", "#7A7684");
        room.Holds("trapdoor-wheel", 32, upper);
        // Eight planks, 8 apart, with their tops at upper. Leaving out 3 and 4 opens the hole from
        // 24 to 40.
        for (var i = 0; i < 8; i++)
            if (i is not (3 or 4)) s.With(Timber.Times(0.85f + i % 2 * 0.14f)).Box(4 + i * 8, upper - 0.7f, 6, 7.9f, 1.4f, 11.8f, 0.16f);
        // The two flaps of the trapdoor. Moving to the hinge at 24 or 40 before turning makes the
        // flap swing about that edge, and the box is shifted by half its length so that it starts
        // there. At 62 degrees its 7.4 reach about 6.5 down and 3.5 inwards.
        foreach (var side in (int[])[-1, 1])
            using (s.Move(32 + side * 8, upper - 0.5f, 6))
            using (s.Turn(0, 0, side * 62)) s.With(Timber.Times(1.1f)).Box(-side * 3.7f, 0, 0, 7.4f, 0.7f, 10.6f, 0.14f);
        // The shell's stone covers both storeys, so the parlour gets a wall of its own, drawn
        // directly just before the stone and only as high as what is left above its floor.
        using (s.Move(0, upper, Room.Depth - 0.6f)) Walls.Plastered("#C4A284", "#5E3A34", 5)(s, room.Width, room.Ceiling - upper);
        // bait: a cake, a chair and a painting
        using (s.Move(0, upper))
        {
            s.Table(13, 7.4f, 7);
            s.With("#E8A0A8").Drum(13, 2.6f, 7.2f, 1.5f, 1.4f, 1.3f, 0.2f, 14);
            s.Candle(13, 3.9f, 7.2f, 0.7f, 0.16f);
            s.Chest(50, 8, 5, -14);
        }
        s.Chandelier(15, 32.6f, 6, 2.2f, 4.4f);
        room.Light(15, 34, 5.6f, "#FFC27A", 92, 1.8f);
        s.Chandelier(49, 32.6f, 6, 2.2f, 4.4f);
        room.Light(49, 34, 5.6f, "#FFC27A", 92, 1.8f);
        foreach (var (x, who) in ((float, int)[])[(7, 5), (20, 6), (57, 9)]) s.Portrait(x, upper + 11, 11.5f, who);

        // the bars of the jailer's side
        s.Bars(3, 21, 0, 17.6f, 4.4f);
        s.With(Straw.Times(0.8f)).Egg(new(12, 0.2f, 8.6f), new(6, 0.9f, 2.4f), 0.2f, 14, 5);
        s.Skull(16.4f, 0.8f, 7.6f, 1.1f, -20);
        // Marks scratched in groups of five: i / 5 is a whole number, so the gap grows from 0.9 to
        // 1.6 after the fifth and the tenth.
        for (var i = 0; i < 14; i++)
            s.With(Cream.Times(0.8f)).Box(6 + i * 0.9f + i / 5 * 0.7f, 11 + i % 3 * 0.1f, 11.2f, 0.18f, 1.7f, 0.1f, 0.03f);
        s.Table(50, 0, 7.4f, 6);
        s.Candle(52, 2.8f, 7.2f, 1.1f, 0.22f);
        s.Mug(48.6f, 2.8f, 7, 1.2f);
        s.Stool(45, 6);
        s.Torch(27, 9.6f, 11.3f, 1.2f);
        room.Light(27, 11.6f, 9, "#FFA556", 72);
        s.Torch(58, 9.6f, 11.3f, 1.2f);
        room.Light(58, 11.6f, 9, "#FFA556", 72);
        room.Light(12, 12, 6.6f, "#8FB0E8", 36, 1.8f);
        room.Light(32, 14, 2, "#FFC890", 60, 1.8f);
        room.Light(32, 33, 2, "#FFC890", 66, 1.8f);
    }

    [Room("dicers-run")]
    public static void DicersRun(Room room)
    {
        var s = room.Shape;
        Ink felt = "#2F7A5E";
        room.Shell(Walls.Plastered("#D2A8A0", "#5A3054", 5), "#7A4A52", true, 3.4f);
        room.Holds("dicers-wheel", 32);
        // chutes for balls on both sides
        foreach (var side in (int[])[-1, 1])
        {
            using (s.Move(32 + side * 23, 0, 9))
            {
                s.With(Timber).Tube(
                    [new(side * 7, 13, 0), new(side * 2, 9, 0), new(-side * 4.6f, 2.6f, -1), new(-side * 7.6f, 1.2f, -1.4f)],
                    [0.5f], 6);
                // A trough, with u along it and v across. Its middle falls from 13.2 to 1.4, and
                // the square term lifts both rims by 1.6. The sine in the colour draws bands
                // across the wood.
                s.Sheet(
                    10, 3,
                    (u, v) =>
                        new(side * (7 - u * 14.4f), 13.2f - 11.8f * MathF.Pow(u, 0.8f) + 1.6f * MathF.Pow(v * 2 - 1, 2), -2.4f + v * 4.2f),
                    (u, v) => Timber.Colour * (1 + 0.3f * MathF.Sin(u * 40)));
                using (s.Move(side * 5, 13.6f, 0)) using (s.Turn(90, 0, 0)) s.With("#8A7D80").Drum(0, -1, 0, 2.2f, 2.2f, 2, 0.3f, 16);
            }
            // large dice that serve as stools
            foreach (var (x, z, turn, pips) in ((float, float, float, int)[])[(13.5f, 5.8f, 20, 5), (17.4f, 7.6f, -16, 3)])
                using (s.Stand(32 + side * x, 1.3f, z, turn * side))
                {
                    s.With(side < 0 ? Cream : Attacker.Towards(Wine, 0.4f)).Box(0, 0, 0, 2.6f, 2.6f, 2.6f, 0.4f);
                    s.Ink = side < 0 ? Wine : Cream;
                    // Pip 0 sits in the middle and 1 to 4 in the corners: odd ones at the right,
                    // even ones at the left, the first two above. Five pips fill all of these.
                    for (var i = 0; i < pips; i++)
                        s.Ball(i == 0 ? 0 : (i % 2 * 2 - 1) * 0.66f, i == 0 ? 0 : (i > 2 ? -1 : 1) * 0.66f, -1.22f, 0.26f, 7, 4);
                }
        }
        s.Table(32, 10, 12, 2.6f, 2.2f, felt);
        foreach (var (x, cloth) in ((float, Ink)[])[(22, "#C8485A"), (42, "#3E8A70")]) s.Banner(x, 14.8f, 11.2f, 3.2f, 7.4f, cloth, Gold);
        s.Laundry(32, 16, 2.6f);
        foreach (var x in (float[])[12, 52])
        {
            s.Lantern(x, 12.8f, 4, 1.15f, 2.8f);
            room.Light(x, 13, 3.6f, "#FFB8A0", 76, 0.9f);
        }
        room.Light(32, 13.4f, 2, "#FFD8B0", 88, 1.6f);
        room.Light(32, 5, 8, "#8FF0C0", 24, 1.4f);
    }
}
