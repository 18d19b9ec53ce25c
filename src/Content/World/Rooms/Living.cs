using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Where the people of a hold live and wait.</summary>
static class Living
{
    static readonly Ink LampLight = "#FFBE72", FireLight = "#FF8A3E", RoomLight = "#FFC890";

    [Room("guardroom", Variants = 2)]
    public static void Guardroom(Room room)
    {
        var s = room.Shape;
        var mirrored = room.Seed % 2 == 1;
        room.Shell(Walls.Plastered("#DCC3A0", "#74503A", 6.2f, true), "#84593A", true);
        room.Holds("keystone", 32);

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
    }

    [Room("sling-loft")]
    public static void SlingLoft(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#D9C4A2", "#6E5236", 4.5f, true), "#8A643F", true, 0, Timber.Times(0.75f));
        room.Holds("keystone", 32);

        // slates from the roof, sorted by how far they fly
        for (var heap = 0; heap < 3; heap++)
            for (var i = 0; i < 5 - heap; i++)
                using (s.Move(6 + heap * 4.4f + s.Roll(-0.2f, 0.2f), i * 0.42f + 0.2f, 8.6f))
                using (s.Turn(0, s.Roll(-14, 14), s.Roll(-2, 2)))
                    s.With(Slate.Times(s.Roll(0.8f, 1.2f))).Box(0, 0, 0, 3.2f, 0.38f, 2.6f, 0.08f);
        // the big sling on its trestle
        using (s.Stand(20.5f, 0, 7.6f, -18))
        {
            s.Ink = Timber;
            foreach (var side in (int[])[-1, 1])
            {
                s.Tube(new(-2.4f, 0, side * 1.5f), new(0, 5, side), 0.3f, null, 6);
                s.Tube(new(2.4f, 0, side * 1.5f), new(0, 5, side), 0.3f, null, 6);
            }
            s.With(Timber.Times(1.15f)).Tube(new(2.2f, 2.2f, 0), new(-3.4f, 9.2f, 0), 0.36f, 0.24f, 7);
            s.With(Leather).Egg(new(-3.7f, 9.5f, 0), new(1, 0.5f, 0.8f), 0.5f, 9, 5);
            s.With(Stone).Ball(-3.7f, 9.9f, 0, 0.75f, 9, 6);
            s.With(Iron).Box(2.3f, 1.9f, 0, 1.6f, 1.6f, 1.6f, 0.2f);
        }
        // baskets that had better stay closed
        for (var i = 0; i < 3; i++)
            using (s.Stand(44.5f + i * 4.2f, 0, 8.8f - i % 2 * 1.2f, 0, 1 - i * 0.12f))
            {
                s.With(Straw).Lathe([new(1.3f, 0), new(1.8f, 1.2f), new(1.7f, 2.4f), new(1.5f, 2.7f)], 12, 80, 0.02f);
                s.With(Straw.Times(0.75f)).Lathe([new(1.7f, 2.5f), new(1.75f, 2.8f), new(0.9f, 3.2f), new(0.25f, 3.3f), new(0.25f, 3.6f), new(0, 3.65f)], 12, 60);
                if (i != 1) continue;
                s.With("#7BB04A").Tube([new(1.5f, 2.7f, -0.6f), new(2.3f, 2.4f, -1), new(2.5f, 1.4f, -1.1f), new(2, 0.7f, -1.4f)], [0.16f, 0.2f, 0.2f, 0.26f], 6);
            }
        s.Shelf(57, 7.6f, 10.9f, 7, 4);
        s.Window(11, 7.4f, 11.6f, 3.4f, 6.2f, DuskPane, Timber.Times(0.8f), 2);
        s.Window(53.5f, 11, 11.6f, 2.6f, 4.4f, DuskPane, Timber.Times(0.8f), 2);
        s.RoundShield(32, 11.6f, 11, 1.9f, Teal, Brass);
        s.Sack(60, 5, 1.15f);
        s.Barrel(3.4f, 4.4f, 0.9f);
        s.Lantern(15, 12, 5, 1.15f, 3.6f);
        room.Light(15, 12.3f, 4.6f, LampLight, 72, 0.9f);
        s.Lantern(48.5f, 12, 5, 1.15f, 3.6f);
        room.Light(48.5f, 12.3f, 4.6f, LampLight, 66, 0.9f);
        room.Light(32, 13, 1.5f, RoomLight, 46, 1.2f);
    }

    [Room("seat-hall")]
    public static void SeatHall(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#D6B999", "#74472C", 5), "#8E5E3C", true, 3.4f);
        room.Holds("hold-seat", 32);
        room.Holds("brazier", 12);
        room.Holds("brazier", 52);
        foreach (var x in (float[])[5.5f, 18.5f, 45.5f, 58.5f]) s.Window(x, 6.6f, 11.6f, 3.6f, 8.6f, DuskPane, "#A8968A", 2);
        foreach (var x in (float[])[12, 25.2f, 38.8f, 52])
        {
            using (s.Move(x, 0, 11.4f))
                s.With("#A8968A").Lathe([new(1.5f, 0), new(1.5f, 0.8f), new(1.1f, 1.3f), new(1, 1.6f), new(0.92f, 14.2f), new(1.15f, 14.6f), new(1.5f, 15.6f), new(1.6f, 16.4f)], 12, 40);
            s.Box(x, 17.3f, 11.2f, 3.3f, 1.9f, 2.2f, 0.14f, Sides.Back | Sides.Top);
        }
        s.Banner(25.2f, 14.6f, 9.7f, 3.3f, 8.2f, Teal, Gold);
        s.Banner(38.8f, 14.6f, 9.7f, 3.3f, 8.2f, Teal, Gold);
        s.Banner(12, 14.2f, 9.8f, 2.6f, 6.6f, Teal, Gold);
        s.Banner(52, 14.2f, 9.8f, 2.6f, 6.6f, Teal, Gold);
        s.Chandelier(20.5f, 12.2f, 6, 2.3f, 4);
        s.Chandelier(43.5f, 12.2f, 6, 2.3f, 4);
        room.Light(12, 5.6f, 3.4f, "#FF9C50", 62, 1);
        room.Light(52, 5.6f, 3.4f, "#FF9C50", 62, 1);
        room.Light(20.5f, 13.6f, 6, "#FFC27A", 60, 1.8f);
        room.Light(43.5f, 13.6f, 6, "#FFC27A", 60, 1.8f);
        room.Light(32, 14.5f, 2.5f, "#FFDCA8", 105, 1.6f);
    }
}
