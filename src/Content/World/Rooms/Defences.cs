using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>What a raid has to get past.</summary>
static class Defences
{
    static readonly Ink TorchLight = "#FFA556";

    [Room("gate-passage")]
    public static void GatePassage(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Courses("#8C8690", 1.9f), "#7D7078", false, 3.6f);
        room.Holds("portcullis", 16);
        room.Holds("keystone", 44);
        // the arch that the gate runs in
        foreach (var x in (float[])[11.4f, 20.6f])
            for (var i = 0; i < 7; i++) s.With("#8A7B75").Box(x, i * 2.6f + 1.3f, 10.7f, 2.5f - i % 2 * 0.3f, 2.58f, 2.4f, 0.18f, Sides.Back);
        // the winch that lifts it
        using (s.Move(30, 0, 9.4f))
        {
            s.Ink = Timber;
            foreach (var side in (int[])[-1, 1]) s.Box(side * 2.2f, 2.2f, 0, 0.7f, 4.4f, 1.6f, 0.14f);
            using (s.Move(0, 3.4f))
            using (s.Turn(0, 0, 90))
            {
                s.With(Timber.Times(0.85f)).Drum(0, -2.6f, 0, 0.85f, 0.85f, 5.2f, 0.1f, 10);
                s.With(Rope).Drum(0, -1.2f, 0, 1.1f, 1.1f, 2.4f, 0.25f, 10);
            }
            using (s.Move(3, 3.4f))
                for (var i = 0; i < 4; i++)
                    using (s.Turn(i * 45, 0, 0)) s.With(Timber.Times(1.1f)).Tube(new(0, -2.1f, 0), new(0, 2.1f, 0), 0.17f, null, 5);
            s.With(Rope).Tube([new(-0.6f, 4.2f, 0), new(-13.5f, 17.6f, -2.6f)], [0.09f], 4);
        }
        foreach (var (x, strength) in ((float, float)[])[(6, 50), (25, 48), (37.5f, 50), (56, 48)])
        {
            s.Torch(x, 9, 11.4f, 1.15f);
            room.Light(x, 11, 9.6f, TorchLight, strength);
        }
        room.Light(16, 13, 1.5f, "#FFC890", 42, 1.4f);
        room.Light(48, 13, 1.5f, "#FFC890", 42, 1.4f);
        s.RoundShield(44, 12, 11, 2.1f, Teal, Brass);
        s.WeaponRack(50.5f, 10.3f, 5.5f, 3);
        s.Barrel(60, 8.6f, 1.05f);
        s.Barrel(57.2f, 9.8f, 0.9f);
        s.Crate(4.4f, 9, 2.8f, 15);
        s.Sack(4.6f, 9, 0.8f, null, 2.8f);
    }

    [Room("bolt-loft", Variants = 2)]
    public static void BoltLoft(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#DCC4A4", "#7A5234", 6, true), "#8A603E", true, 0, Timber.Times(0.7f));
        room.Holds("bolt-thrower", 32);
        var side = room.Seed % 2 == 0 ? 1 : -1;
        // spare bolts within reach
        using (s.Move(32 + side * 14, 0, 8.8f))
        {
            s.With(Timber.Times(0.8f)).Box(0, 1, 0, 4.4f, 2, 2.6f, 0.12f, Sides.Bottom);
            for (var i = 0; i < 7; i++)
                s.Bolt(new(-1.5f + i * 0.5f, 0.6f, s.Roll(-0.5f, 0.5f)), new(-1.5f + i * 0.5f + s.Roll(-0.25f, 0.25f), 5.4f + s.Roll(-0.4f, 0.4f), 0.3f), 0.16f);
        }
        // a target for quiet evenings, with most of the marks beside it
        using (s.Move(32 - side * 19, 8.6f, 11.2f))
        using (s.Turn(-90, 0, 0))
        {
            Ink[] rings = [Cream, Attacker, Cream, Attacker];
            for (var i = 0; i < 4; i++) s.With(rings[i]).Lathe([new(2.8f - i * 0.7f, 0.1f + i * 0.05f), new(2.1f - i * 0.7f, 0.12f + i * 0.05f)], 16);
        }
        foreach (var (x, y) in ((float, float)[])[(-2.9f, 1.6f), (3.1f, -0.8f), (0.4f, 0.5f)])
            s.Bolt(new(32 - side * 19 + x + 0.3f, 8.8f + y, 8.2f), new(32 - side * 19 + x, 8.6f + y, 10.2f), 0.12f);
        s.Window(32 + side * 21.5f, 7.2f, 11.6f, 3.4f, 6.6f, DuskPane, Timber.Times(0.8f), 2);
        s.Window(32 - side * 7, 7.2f, 11.6f, 3.4f, 6.6f, DuskPane, Timber.Times(0.8f), 2);
        s.Barrel(32 + side * 25, 9, 1);
        s.Barrel(32 + side * 28, 8, 0.85f);
        s.Sack(32 - side * 26.5f, 8.6f, 1.2f);
        s.Crate(32 - side * 29, 8.8f, 2.8f, 12);
        s.RoundShield(32 + side * 9, 12.2f, 11, 1.8f, Teal, Brass);
        s.Lantern(32 + side * 14, 12, 5, 1.2f, 3.4f);
        room.Light(32 + side * 14, 12.4f, 4.6f, "#FFBE72", 76, 0.9f);
        s.Torch(32 - side * 12.5f, 9.5f, 11.4f, 1.1f);
        room.Light(32 - side * 12.5f, 11.4f, 9.4f, TorchLight, 60, 0.7f);
        room.Light(32 - side * 20, 13, 3, "#FFC890", 40, 1.4f);
        room.Light(32, 14, 1.5f, "#FFC890", 50, 1.5f);
    }
}
