/*
 * Furnishes living quarters and halls, among them a guardroom, a chapel with a sickbed and a
 * dining hall. Every method calls Room.Shell before it draws anything else, then names the held
 * objects and fills room.Shape with furniture. The methods are independent of one another and
 * write to the Room they receive. Besides shapes they record lamps and, in some rooms, places for
 * idle guards (Views) or for banners (Slots), all in room coordinates. Furniture does not find its
 * support by itself, so the height of a table and of the things on it have to agree.
 */
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Rooms in which the guards live and wait.</summary>
static class Living
{
    /// <summary>
    /// Used by the guardroom alone; the other rooms write the colours of their lamps in place.
    /// </summary>
    static readonly Ink LampLight = "#FFBE72", FireLight = "#FF8A3E", RoomLight = "#FFC890";

    [Room("guardroom", Variants = 2)]
    public static void Guardroom(Room room)
    {
        var s = room.Shape;
        var mirrored = room.Seed % 2 == 1;
        room.Shell(Walls.Plastered("#DCC3A0", "#74503A", 6.2f, true), "#84593A", true);
        room.Holds("keystone", 32);

        // Three anchors place most of the furniture, which is measured from them. With an odd seed
        // the beds stand at 46 and 56.2 and the table at 9; otherwise the beds are at 6.8 and 17
        // and the table at 55.5. It is a second layout and not an exact mirror image, so check
        // both when an offset changes.
        var (beds, fire, table) = mirrored ? (46, 22, 9) : (6.8f, 45, 55.5f);
        s.Bunk(beds, 8.4f, 9, true);
        s.Bunk(beds + 10.2f, 8.4f, 8.4f, false);
        s.Hearth(fire, 11.5f, 17);
        room.Light(fire, 3, 8.2f, FireLight, 75, 1.1f);
        room.Light(fire, 2.2f, 5.5f, FireLight, 22);
        s.Candle(fire - 4, 7.45f, 9.7f, 0.8f, 0.2f);
        s.Books(fire + 2.6f, 7.45f, 9.7f, 2);

        s.Table(table, 6.6f, 7.4f, 2.8f, 3.2f);
        s.Candle(table - 0.6f, 2.8f, 6.6f, 0.9f, 0.2f);
        s.Mug(table - 2.4f, 2.8f, 5.8f, 1.15f);
        s.Mug(table + 2, 2.8f, 6.2f, 1.15f);
        s.With("#C98B4A").Egg(new(table + 0.8f, 3.05f, 6), new(0.75f, 0.4f, 0.5f), 0.2f, 10, 5);
        s.Stool(table - 4.6f, 5.4f);
        s.Stool(table + 4.4f, 5.8f);
        s.WeaponRack(mirrored ? 36 : 26.5f, 10.3f, 6, 4);
        s.RoundShield(32, 12.4f, 11, 2, Teal, Brass);
        s.RoundShield(37.5f, 12, 11, 1.7f, Teal, Brass);
        s.Lantern(table, 11.6f, 5, 1.15f, 4);
        room.Light(table, 12, 4.6f, LampLight, 62, 0.9f);
        s.Lantern(beds + 5, 12.2f, 4.6f, 1.05f, 3.5f);
        room.Light(beds + 5, 12.3f, 4.2f, LampLight, 50, 0.9f);
        room.Light(32, 13, 1.5f, RoomLight, 40, 1.2f);
        s.Laundry(beds + 7, 15.2f, 3.4f);
        // Adds a standing place at the hearth. The anchor is passed, so the place moves along with
        // the variant.
        room.Views(fire);
    }

    [Room("sling-loft")]
    public static void SlingLoft(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#CC8F70", "#5E3E32", 4.5f, true), "#83583E", true, 0, Timber.Times(0.75f));
        room.Holds("keystone", 32);

        // heaps of slates to throw
        for (var heap = 0; heap < 3; heap++)
            for (var i = 0; i < 5 - heap; i++)
                using (s.Move(6 + heap * 4.4f + s.Roll(-0.2f, 0.2f), i * 0.42f + 0.2f, 8.6f))
                using (s.Turn(0, s.Roll(-14, 14), s.Roll(-2, 2)))
                    s.With(Slate.Times(s.Roll(0.8f, 1.2f))).Box(0, 0, 0, 3.2f, 0.38f, 2.6f, 0.08f);
        // the big sling on its stand
        using (s.Stand(20.5f, 0, 7.6f, -18))
        {
            s.Ink = Timber;
            foreach (var side in (int[])[-1, 1])
            {
                s.Tube(new(-2.4f, 0, side * 1.5f), new(0, 5, side), 0.3f, null, 6);
                s.Tube(new(2.4f, 0, side * 1.5f), new(0, 5, side), 0.3f, null, 6);
            }
            // From (2.2, 2.2) to (-3.4, 9.2) the arm crosses x 0 at 2.2 + 7 * 2.2 / 5.6 = 4.95.
            // The legs meet at height 5, so the arm seems to rest on them; move one without the
            // other and it hangs in the air.
            s.With(Timber.Times(1.15f)).Tube(new(2.2f, 2.2f, 0), new(-3.4f, 9.2f, 0), 0.36f, 0.24f, 7);
            s.With(Leather).Egg(new(-3.7f, 9.5f, 0), new(1, 0.5f, 0.8f), 0.5f, 9, 5);
            s.With(Stone).Ball(-3.7f, 9.9f, 0, 0.75f, 9, 6);
            s.With(Iron).Box(2.3f, 1.9f, 0, 1.6f, 1.6f, 1.6f, 0.2f);
        }
        // covered baskets, with a snake in one of them
        for (var i = 0; i < 3; i++)
            using (s.Stand(44.5f + i * 4.2f, 0, 8.8f - i % 2 * 1.2f, 0, 1 - i * 0.12f))
            {
                s.With(Straw).Lathe([new(1.3f, 0), new(1.8f, 1.2f), new(1.7f, 2.4f), new(1.5f, 2.7f)], 12, 80, 0.02f);
                s.With(Straw.Times(0.75f))
                    .Lathe([new(1.7f, 2.5f), new(1.75f, 2.8f), new(0.9f, 3.2f), new(0.25f, 3.3f), new(0.25f, 3.6f), new(0, 3.65f)], 12, 60);
                // Only the middle basket has the snake, which shares its scale of 0.88. Leaving by
                // continue still closes the Stand scope, so the next basket does not inherit this
                // one's place or scale.
                if (i != 1) continue;
                s.With("#7BB04A").Tube(
                    [new(1.5f, 2.7f, -0.6f), new(2.3f, 2.4f, -1), new(2.5f, 1.4f, -1.1f), new(2, 0.7f, -1.4f)],
                    [0.16f, 0.2f, 0.2f, 0.26f], 6);
            }
        s.Shelf(57, 7.6f, 10.9f, 7, 4);
        s.Window(11, 7.4f, 11.6f, 3.4f, 6.2f, DuskPane, Timber.Times(0.8f), 2);
        s.Window(53.5f, 11, 11.6f, 2.6f, 4.4f, DuskPane, Timber.Times(0.8f), 2);
        room.Views(11);
        s.RoundShield(32, 11.6f, 11, 1.9f, Teal, Brass);
        s.Sack(60, 5, 1.15f);
        s.Barrel(3.4f, 4.4f, 0.9f);
        s.Lantern(15, 12, 5, 1.15f, 3.6f);
        room.Light(15, 12.3f, 4.6f, "#FFCFA0", 72, 0.9f);
        s.Lantern(48.5f, 12, 5, 1.15f, 3.6f);
        room.Light(48.5f, 12.3f, 4.6f, "#FFCFA0", 66, 0.9f);
        room.Light(32, 13, 1.5f, "#FFCFB0", 46, 1.2f);
    }

    [Room("seat-hall")]
    public static void SeatHall(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#B0635C", "#5C302C", 5), "#8A5A40", true, 3.4f);
        room.Holds("hold-seat", 32);
        room.Holds("brazier", 12);
        room.Holds("brazier", 52);
        foreach (var x in (float[])[5.5f, 18.5f, 45.5f, 58.5f]) s.Window(x, 6.6f, 11.6f, 3.6f, 8.6f, DuskPane, "#A8968A", 2);
        foreach (var x in (float[])[12, 25.2f, 38.8f, 52])
        {
            using (s.Move(x, 0, 11.4f))
            {
                // The column ends at 16.4 and the block above it spans 16.35 to 18.25, so the two
                // overlap and the block goes just into the ceiling at 18.2.
                s.With("#A8968A").Lathe(
                    [
                        new(1.5f, 0), new(1.5f, 0.8f), new(1.1f, 1.3f), new(1, 1.6f), new(0.92f, 14.2f), new(1.15f, 14.6f),
                        new(1.5f, 15.6f), new(1.6f, 16.4f),
                    ],
                    12, 40);
            }
            s.Box(x, 17.3f, 11.2f, 3.3f, 1.9f, 2.2f, 0.14f, Sides.Back | Sides.Top);
        }
        s.Banner(25.2f, 14.6f, 9.7f, 3.3f, 8.2f, Teal, Gold);
        s.Banner(38.8f, 14.6f, 9.7f, 3.3f, 8.2f, Teal, Gold);
        // The columns at 12 and 52 and the wall above the seat get no banner from this method.
        // They are named as slots instead, a little in front of the stone, for the banners of the
        // owner.
        room.Slots.AddRange(
        [
            new("LeagueRoomBanner 1", new(12, 14.4f, 9.8f)),
            new("LeagueRoomBanner 2", new(52, 14.4f, 9.8f)),
            new("GuildRoomBanner", new(32, 14, 11.2f)),
        ]);
        s.Chandelier(20.5f, 12.2f, 6, 2.3f, 4);
        s.Chandelier(43.5f, 12.2f, 6, 2.3f, 4);
        // These two lamps belong to the braziers, which Holds places at x 12 and 52 and z 4. The
        // method draws no flame for them, so the lamps must follow if a brazier is moved.
        room.Light(12, 5.6f, 3.4f, "#FF9C50", 62, 1);
        room.Light(52, 5.6f, 3.4f, "#FF9C50", 62, 1);
        room.Light(20.5f, 13.6f, 6, "#FFD898", 72, 1.8f);
        room.Light(43.5f, 13.6f, 6, "#FFD898", 72, 1.8f);
        room.Light(32, 14.5f, 2.5f, "#FFE6C0", 112, 1.6f);
    }

    [Room("ward-chapel")]
    public static void WardChapel(Room room)
    {
        var s = room.Shape;
        Ink stone = "#A8968A", dusk = ((Ink)"#4A7FC0").Shiny(0.2f).Glowing(0.85f);
        room.Shell(Walls.Plastered("#C9C0CA", "#655252", 4), "#8B7A78", false, 5, "#6A5A58");
        room.Holds("keystone", 32);
        s.RoseWindow(17, 11.4f, 11.6f, 4.4f);
        foreach (var x in (float[])[6.5f, 27.5f]) s.Window(x, 6.5f, 11.6f, 2.4f, 7.4f, dusk, stone, 1);
        // The altar is stacked by centres and heights: the step ends at 0.35 + 0.35 = 0.7, the
        // block reaches from 0.6 to 3.4, and the cloth from 3.35 to 3.65, where the candles stand.
        // Each part overlaps the one below, so changing one height means going through those that
        // follow.
        s.With(stone).Box(17, 0.35f, 8.4f, 13, 0.7f, 6.6f, 0.12f);
        s.Box(17, 2, 9.2f, 7.6f, 2.8f, 2.6f, 0.2f);
        s.With(Cream).Box(17, 3.5f, 9.1f, 8.4f, 0.3f, 3.1f, 0.1f);
        s.With(Teal).Box(17, 2.7f, 7.6f, 2.2f, 1.7f, 0.12f, 0.04f);
        foreach (var (x, high) in ((float, float)[])[(13.9f, 1.6f), (14.8f, 1.1f), (19.2f, 1.2f), (20.1f, 1.7f)])
            s.Candle(x, 3.65f, 9, high, 0.24f);
        foreach (var x in (float[])[8.6f, 25.2f])
        {
            using (s.Move(x, 0, 9))
            {
                s.With(Brass)
                    .Lathe([new(0.7f, 0), new(0.6f, 0.2f), new(0.13f, 0.4f), new(0.13f, 3.4f), new(0.45f, 3.6f), new(0, 3.6f)], 9, 50);
            }
            s.Candle(x, 3.6f, 9, 0.9f, 0.25f);
        }
        // the sickbed with bandages and jars
        s.With(Timber).Box(46, 1.2f, 7.6f, 9.4f, 0.6f, 4, 0.12f);
        foreach (var side in (int[])[-1, 1]) s.Box(46 + side * 4.5f, 1.6f, 7.6f, 0.5f, 3.2f, 4.2f, 0.12f, Sides.Bottom);
        // The mattress fills 1.5 to 2.4, on top of the frame. The blanket is a little deeper, 3.8
        // against 3.6, and covers only x 44.6 to 50.2, which leaves the head end free for the
        // pillow.
        s.With(Cream).Box(46, 1.95f, 7.6f, 8.6f, 0.9f, 3.6f, 0.3f);
        s.With("#B8C8E8").Box(47.4f, 2.3f, 7.5f, 5.6f, 0.7f, 3.8f, 0.26f);
        s.With(Cream.Times(1.1f)).Box(42.8f, 2.7f, 7.6f, 1.8f, 0.7f, 2.6f, 0.3f);
        s.Shelf(57, 7.6f, 10.9f, 8, 5);
        s.Shelf(57, 11, 10.9f, 8, 5);
        s.Table(57, 7.6f, 6, 2.7f, 2.8f);
        foreach (var (x, ink) in ((float, Ink)[])[(55.2f, "#8FBF6A"), (56.6f, "#C58BFF"), (58.4f, "#57D3F2")])
            s.Jar(x, 2.7f, 7.4f, ink.Glowing(0.4f), 1.3f);
        s.Banner(38.8f, 14.4f, 11, 2.8f, 8, "#8FA8D8", Gold);
        s.Window(47, 8.4f, 11.6f, 2.4f, 5.4f, dusk, stone, 1);
        // Lists the three plain windows. The rose window at 17 is not among them; the altar stands
        // before it.
        room.Views(6.5f, 27.5f, 47);
        room.Light(17, 6.4f, 7.2f, "#FFC480", 66, 1.4f);
        room.Light(17, 12, 8.4f, "#B9C4FF", 34, 2.5f);
        s.Lantern(51.6f, 11.4f, 5, 1.1f, 4.2f);
        room.Light(51.6f, 11.6f, 4.6f, "#FFD2A0", 72, 0.9f);
        room.Light(34, 13.4f, 1.6f, "#E0D4F0", 62, 1.5f);
    }

    /// <summary>A greenhouse that is also a glazier's workshop.</summary>
    [Room("glass-yard")]
    public static void GlassYard(Room room)
    {
        var s = room.Shape;
        Ink pane = ((Ink)"#8FD8C8").Shiny(0.5f).Glowing(0.6f), lead = "#5E7A76";
        room.Shell(Walls.Plastered("#BFCFC4", "#4E6A62", 3.4f), "#7F8C84", false, 3.4f, "#4C6660", "#8A9A94");
        room.Holds("keystone", 32);
        foreach (var x in (float[])[10, 54])
        {
            s.Window(x, 4.4f, 11.5f, 12, 11.6f, pane, lead, 6);
            // A bar across the middle of the window: 4.4 + 11.6 / 2 = 10.2. It is 0.4 wider than
            // the window, so its ends reach 0.2 past each side.
            s.With(lead).Box(x, 10.2f, 11, 12.4f, 0.3f, 0.4f, 0.08f);
        }
        s.Window(32, 5.4f, 11.5f, 8, 10, pane, lead, 4);
        room.Views(10, 32, 54);
        // panes of glass, one of them broken
        foreach (var (x, turn) in ((float, float)[])[(20.4f, -14), (22.4f, -10), (24.2f, -7)])
            using (s.Stand(x, 0, 9.4f, 24))
            using (s.Turn(turn, 0, 0))
            {
                // The glass starts at 0.2, inside the timber foot that ends at 0.6. Both are in
                // the same Turn scope, so they lean together about the floor. The three panes
                // share this shape and differ only in x and lean.
                s.With(((Ink)"#A9F0E4").Shiny(0.9f).Glowing(0.35f)).Box(0, 3.7f, 0, 4.6f, 7, 0.2f, 0.06f);
                s.With(Timber).Box(0, 0.3f, 0, 5, 0.6f, 0.6f, 0.1f);
            }
        foreach (var (x, high, flower) in ((float, float, Ink)[])
        [
            (4, 5, "#FF8FA8"), (8.4f, 7, "#FFD25E"), (13.2f, 5.6f, "#C58BFF"), (59.6f, 6.6f, "#FF8FA8"), (55.4f, 5, "#FFD25E"),
        ])
        {
            s.Plant(x, 7.8f, high, "#4E9A62", flower);
        }
        s.Table(45, 7.8f, 8, 2.8f, 3);
        foreach (var (x, ink) in ((float, Ink)[])[(42.6f, "#57D3F2"), (44, "#7BD65A"), (46.4f, "#F2A93C"), (47.8f, "#E4709A")])
            using (s.Move(x, 2.8f, 7.6f))
            {
                s.With(ink.Shiny(0.8f).Glowing(0.5f))
                    .Lathe([new(0.5f, 0), new(0.75f, 0.6f), new(0.25f, 1.5f), new(0.3f, 2), new(0, 2)], 10, 60);
            }
        s.Lantern(20, 12.4f, 5, 1.15f, 3.2f);
        room.Light(20, 12.6f, 4.6f, "#FFD9A0", 66, 0.9f);
        s.Lantern(44, 12.4f, 5, 1.15f, 3.2f);
        room.Light(44, 12.6f, 4.6f, "#FFD9A0", 66, 0.9f);
        room.Light(32, 12, 2, "#C8FFE8", 70, 1.8f);
        room.Light(10, 9, 8, "#A8F0DC", 30, 2.4f);
        room.Light(54, 9, 8, "#A8F0DC", 30, 2.4f);
    }

    /// <summary>The gong also calls to dinner, so there is a long table with chairs.</summary>
    [Room("gong-hall")]
    public static void GongHall(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#DCAA64", "#6E3A2C", 5), "#7A4A36", true, 3.4f);
        room.Holds("war-gong", 32);
        foreach (var x in (float[])[22.6f, 41.4f])
        {
            s.Pillar(x, 10.4f, room.Ceiling, "#A88A7A");
            // The drape hangs on the side of the pillar that faces the gong: 22.6 + 4.6 = 27.2 and
            // 41.4 - 4.6 = 36.8.
            s.Drape(x + (x < 32 ? 4.6f : -4.6f), 11.2f, 16.4f, 5, "#B03A3A");
        }
        foreach (var middle in (float[])[11.4f, 53])
        {
            s.Table(middle, 6.8f, 15, 2.8f, 3.4f, "#9A6238");
            s.With(Cream).Box(middle, 2.87f, 6.8f, 15.4f, 0.16f, 1.5f, 0.05f);
            s.Candle(middle - 1.6f, 2.9f, 6.8f, 1.3f, 0.22f);
            s.Candle(middle + 1.6f, 2.9f, 6.8f, 1.1f, 0.22f);
            s.With("#C9803E").Egg(new(middle, 3.4f, 6.6f), new(1.3f, 0.75f, 0.8f), 0.3f, 11, 6);
            for (var i = 0; i < 4; i++)
            {
                // Four places, 3.8 apart and centred on the table: the offsets are -5.7, -1.9, 1.9
                // and 5.7, within its half width of 7.5. At the left table this gives x 5.7, 9.5,
                // 13.3 and 17.1.
                var x = middle - 5.7f + i * 3.8f;
                s.Mug(x + 0.7f, 2.8f, 5.9f, 1.1f);
                s.With(Cream.Times(0.9f)).Drum(x - 0.5f, 2.9f, 6, 0.75f, 0.8f, 0.12f, 0.04f, 10);
                s.Stool(x, 4 + i % 2 * 0.5f);
            }
            s.Chandelier(middle, 12.4f, 6, 2.2f, 3.8f);
            room.Light(middle, 13.8f, 5.6f, "#FFC27A", 82, 1.8f);
        }
        foreach (var (x, who) in ((float, int)[])[(6, 3), (16.4f, 4), (48, 7), (58.4f, 8)]) s.Portrait(x, 11, 11.6f, who);
        room.Light(32, 13.6f, 2, "#FFD08A", 92, 1.6f);
    }
}
