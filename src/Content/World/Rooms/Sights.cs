/*
 * Furnishes four places that are shown as pictures: a market booth, a guild's hall, a yard and a
 * stage. Each method carries its name and size in an attribute, with a list of figures where there
 * are some, and fills the Room it is given: first the shell, then props drawn on room.Shape and
 * lamps set through room.Light. Positions count from the lower left corner of the open front, with
 * z growing towards the back wall; RoomBaking moves the origin to the middle only after the light
 * is baked.
 */
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Marks a method that furnishes a place of which the game has only a picture (./workbench sight).</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SightAttribute(string name, int width, int height) : Attribute
{
    public string Name => name;
    /// <summary>
    /// Width and height are in the units in which the methods below place things: the market's 14
    /// awning strips, each 4 wide, cover its 56.
    /// </summary>
    public int Width => width;
    public int Height => height;

    /// <summary>Who is there: the figure's name, what it does, where it stands, and how far it is turned away from the player.</summary>
    public string[] People { get; init; } = [];
}

/// <summary>Places behind the windows of the interface.</summary>
static class Sights
{
    static readonly Ink Red = "#C8453C", Linen = "#F3E2C4";

    /// <summary>The market's booth. Its counter is free for what is offered.</summary>
    [Sight("market", 56, 27)]
    public static void Market(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#A98E86", "#6A4A3C", 6, true), "#80604C", true, 0, Timber.Times(0.6f));
        // goods up to the ceiling
        foreach (var x in (float[])[8.5f, 47.5f])
            for (var row = 0; row < 3; row++)
            {
                var y = 8.2f + row * 4.1f;
                s.With(Timber.Times(0.85f)).Box(x, y, 10.3f, 14, 0.45f, 2.4f, 0.1f, Sides.Back);
                // The ware follows from board and place, not from chance. On the lowest board at
                // the left, where x is cut to 8, the kinds are 0, 3, 6, 1, 4. Steps of 3 within 8
                // don't repeat in five places, so no board shows a kind twice.
                for (var i = 0; i < 5; i++) Ware(s, x - 5.4f + i * 2.7f, y + 0.22f, 10, (i * 3 + row * 5 + (int)x) % 8);
            }
        s.Window(30, 9.5f, 11.6f, 9, 8.6f, DuskPane, Timber.Times(0.8f), 3);
        // the counter
        for (var i = 0; i < 19; i++)
            s.With(Timber.Times(0.95f + i % 2 * 0.16f)).Box(4.2f + i * 2.27f, 2.6f, 5.2f, 2.2f, 5.2f, 0.7f, 0.12f, Sides.Back);
        // The top is 0.7 thick around 5.5, so its surface lies at 5.85, the height given to the
        // coins and the candle below. Move them together.
        s.With(Timber.Times(1.3f)).Box(24.6f, 5.5f, 5.8f, 45, 0.7f, 4.4f, 0.16f);
        s.Sack(3.4f, 2, 1.15f, "#A88F68");
        s.Crate(50.6f, 4.6f, 4.6f, 14);
        s.CrystalGroup(50.6f, 4.3f, 4.6f, 0.6f, Crystal, 8);
        s.Chest(46.5f, 1.6f, 4.4f, -16);
        s.CoinStack(4.4f, 5.2f, 10, 5.85f);
        s.CoinStack(5.6f, 4.8f, 6, 5.85f);
        s.Candle(44.6f, 5.85f, 6, 1.2f, 0.3f);
        // the awning
        for (var i = 0; i < 14; i++)
        {
            var from = i * 4f;
            s.With(i % 2 == 0 ? Red : Linen).Sheet(
                5, 8,
                (u, v) =>
                {
                    // Scallop runs from 0 to 1 over the last part of the strip, and round is 1 in
                    // its middle and 0 at its sides, so the hem ends at 20 in the middle and 21.3
                    // at the sides. As z stops changing at v 0.78, this part hangs straight down.
                    var scallop = v > 0.78f ? (v - 0.78f) / 0.22f : 0;
                    var round = 1 - MathF.Pow(2 * u - 1, 2);
                    return new(from + u * 4, 25.2f - v * 3.2f - scallop * (0.7f + round * 1.3f), 6 - MathF.Min(v, 0.78f) * 8.4f);
                });
        }
        foreach (var x in (float[])[24.5f, 44])
        {
            s.Lantern(x, 15.6f, 3.2f, 1.5f, 5);
            // The lantern is drawn on the shape, while the lamp is told to the room, which
            // RoomBaking reads for light and halo. Their positions are written separately, so
            // moving one means moving the other.
            room.Light(x, 16.4f, 2.8f, "#FFC67A", 58, 1.1f);
        }
        room.Light(28, 17, 3, "#FFDCB0", 34, 1.4f);
        room.Light(28, 9, 0.4f, "#FFC890", 26, 1.6f);
        room.Light(9, 17, 3, "#FFC080", 44, 1.2f);
        room.Light(48, 19, 6, "#FFB868", 16, 1);
    }

    /// <summary>Where a guild meets: a long table in front of the fire. On its left is room for the guild's name.</summary>
    [Sight("guild-hall", 106, 33, People =
    [
        "yewl-marrow Idle 38.5 0 8.4 -24", "gorrim-millward Celebrate 46 0 8.6 -18", "marda-quill Celebrate 53 0 8.8 10",
        "tobin-ashgrove Celebrate 59.5 0 8.8 -12", "isolde-fenn Idle 66.5 0 8.8 22", "brannoch-oxgate Celebrate 74.5 0 8.6 -8",
        "hedda-stormkite Idle 82.5 0 8.6 14", "corvane-threadle Celebrate 90 0 8.4 24", "ruel-emptycoat Idle 97.5 0 8.4 30",
    ])]
    public static void GuildHall(Room room)
    {
        var s = room.Shape;
        // The wall draws the posts asked for here only where it is longer than Room.Depth. A width
        // of 106 makes 10 bays and so 11 posts.
        room.Shell(Walls.Plastered("#9C8B98", "#5E4038", 5.2f, true), "#7A5844", true, 0, Timber.Times(0.6f));
        foreach (var x in (float[])[50, 86])
        {
            s.Hearth(x, 11.5f, 30);
            room.Light(x, 4, 7.4f, "#FF8A3E", 96, 1.4f);
        }
        foreach (var (x, red) in ((float, bool)[])[(8, false), (30, true), (41.5f, false), (58.5f, true), (77.5f, false), (95, true)])
            s.Banner(x, 18, 10.8f, 4.2f, 11, red ? "#C8503F" : Teal, Gold);
        foreach (var x in (float[])[19, 68]) s.Window(x, 7.2f, 11.6f, 6, 9, DuskPane, "#A8968A", 2);
        s.Table(68, 4.6f, 68, 4, 4.4f, Timber.Times(1.15f));
        for (var i = 0; i < 12; i++)
        {
            // Twelve places from 37 to 98.6, with candles and food in turn. With their mugs they
            // reach from 35.2 to 100.5, within the table's 34 to 102.
            var x = 37 + i * 5.6f;
            if (i % 2 == 0) s.Candle(x, 4, 4.9f, 1.3f, 0.28f);
            else s.With("#C98B4A").Egg(new(x, 4.4f, 4.6f), new(1.2f, 0.7f, 0.8f), 0.2f, 10, 5);
            s.Mug(x + 1.9f, 4, 3.4f, 1.5f);
            s.Mug(x - 1.8f, 4, 5.6f, 1.4f);
        }
        s.Barrel(4, 7, 1.9f);
        s.Barrel(9, 8, 1.7f);
        s.Barrel(28.4f, 7.4f, 1.8f);
        foreach (var x in (float[])[14, 44, 64, 80, 100]) room.Light(x, 15, 3, "#FFD39A", 62, 1.6f);
        foreach (var x in (float[])[56, 90]) room.Light(x, 9, 0.4f, "#FFD0A0", 30, 2);
    }

    /// <summary>The yard's wall with the board for errands, and some who wait for work.</summary>
    [Sight("errands", 76, 27, People =
    [
        "drum-sergeant Idle 22 0 5.4 16", "marda-quill Idle 30.4 0 4.6 -20", "burr Idle 37 0 3.6 24", "gate-pikeman Idle 43.6 0 5 12",
        "tobin-ashgrove Celebrate 51.6 0 4.4 -16",
    ])]
    public static void Errands(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Courses("#8A7F90", 2.7f), "#6C6470", false, 0, Timber.Times(0.6f));
        s.With(Timber.Times(0.6f)).Box(38, 18.4f, 11, 67, 12.4f, 0.8f, 0.2f, Sides.Back);
        // The boards are 1.98 high at steps of 2.03, so the darker panel behind shows through the
        // gaps and as a rim around them.
        for (var i = 0; i < 6; i++)
            s.With(Timber.Times(0.92f + i % 2 * 0.14f)).Box(38, 13.2f + i * 2.03f, 10.4f, 65.6f, 1.98f, 0.5f, 0.1f, Sides.Back);
        foreach (var x in (float[])[14.6f, 61.4f])
        {
            s.Torch(x, 8.6f, 10.4f, 1.5f);
            room.Light(x, 10.8f, 7.6f, "#FFB060", 76, 1.2f);
        }
        s.Barrel(13.6f, 5.6f, 1.5f);
        s.Sack(17, 3.4f, 1.3f, "#A88F68");
        s.Crate(61, 6.6f, 4.4f, 14);
        s.Chest(59, 2.6f, 4, -14);
        s.Bench(38, 9, 18);
        foreach (var x in (float[])[26, 50]) room.Light(x, 16, 1, "#FFD8A8", 40, 1.8f);
    }

    /// <summary>The travelling troupe in the middle of its play about a lost chair.</summary>
    [Sight("stage", 66, 29, People =
    [
        "brannoch-oxgate Celebrate 20 0 5.4 -22", "marda-quill Idle 29 0 4.6 -34", "gorrim-millward Idle 43.6 0 5 30",
        "ruel-emptycoat Celebrate 51 0 6 20",
    ])]
    public static void Stage(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#5F7FA8", "#3E5A50", 7, false), "#A06A42", true, 0, Timber.Times(0.6f));
        // the scenery: a moon and hills of painted boards, and a light on the place where the chair was
        s.With("#FFF0C8").Egg(new(46, 18.4f, 11.2f), new(3.2f, 3.2f, 0.4f), 0, 24, 10);
        s.With("#6E8FA8").Egg(new(18, 2, 11.2f), new(17, 8, 0.4f), 0.2f, 24, 6);
        // This hill is set nearer the player than the other, 10.8 against 11.2, so it covers the
        // first where they overlap.
        s.With("#4F7F62").Egg(new(47, 1, 10.8f), new(20, 7.4f, 0.4f), 0.2f, 24, 6);
        // Thirteen pieces of 5.07 fill the width of 66. All are centred at 26.4 but are 4.6 or 5.6
        // high in turn, which steps the lower edge between 24.1 and 23.6.
        for (var i = 0; i < 13; i++)
            s.With(i % 2 == 0 ? Red : Red.Times(0.8f)).Box(2.6f + i * 5.07f, 26.4f, 2, 5.07f, 4.6f + i % 2, 0.8f, 0.3f, Sides.Back);
        foreach (var x in (float[])[5.4f, 60.6f]) s.Drape(x, 2.6f, 26, 9, Red);
        for (var i = 0; i < 9; i++)
        {
            var x = 13 + i * 5;
            s.Candle(x, 0, 0.9f, 0.9f, 0.3f);
            // Only every second candle gets a lamp, so nine flames are lit by five lamps, 10
            // apart.
            if (i % 2 == 0) room.Light(x, 2.2f, 0.6f, "#FFC070", 20, 1);
        }
        room.Light(36, 14, 5, "#FFE9B0", 60, 1.2f);
        foreach (var x in (float[])[22, 46]) room.Light(x, 20, 1, "#FFE0B0", 70, 1.6f);
    }

    /// <summary>
    /// Puts one ware on a board whose top is at y. Mind the order of arguments: jars, books and
    /// crystals take x, y, z, but chests, barrels and sacks take x and z first and the height last.
    /// Market passes 0 to 7, and 7 falls to the sack.
    /// </summary>
    static void Ware(Shape s, float x, float y, float z, int kind)
    {
        switch (kind)
        {
            case 0: s.Jar(x, y, z, "#7FA6A0", 1.9f); break;
            case 1: s.Jar(x, y, z, "#B667F1", 1.7f); break;
            case 2: s.Books(x, y, z, 2.2f, 2.3f); break;
            case 3: s.CrystalGroup(x, y, z, 0.36f, Crystal, 6); break;
            case 4: s.Chest(x, z, 2.3f, 0, true, y); break;
            case 5: s.Jar(x, y, z, "#E4572E", 1.8f); break;
            case 6: s.Barrel(x, z, 0.65f, y); break;
            default: s.Sack(x, z, 0.85f, "#C9B08A", y); break;
        }
    }
}
