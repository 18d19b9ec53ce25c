/*
 * Furnishes rooms of a fortress, such as a gate passage, a loft with a bolt thrower and an open
 * deck with a mortar. Each method receives an empty Room, gives it walls and a floor, names with
 * Holds the objects that the game adds, draws furniture into room.Shape and adds lamps with
 * room.Light. The Shape keeps state between calls, namely the ink, Vary and the open Move, Turn
 * and Stand scopes, so the order of lines matters. Lamps and held objects go into lists of the
 * Room in room coordinates, and those scopes do not move them.
 */
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Rooms that fight raiders.</summary>
static class Defences
{
    static readonly Ink TorchLight = "#FFA556";

    /// <summary>
    /// The seed chooses the stone colour, the place of one torch and the loose furniture, while the
    /// gate and the winch stay the same. Seeds 1 and 2 have cases of their own; 0 and whatever else
    /// arrives fall to the default.
    /// </summary>
    [Room("gate-passage", Variants = 3)]
    public static void GatePassage(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Courses(room.Seed switch { 1 => "#94899A", 2 => "#7C8CA4", _ => "#868A9E" }, 1.9f), "#6E7086", false, 3.6f);
        room.Holds("portcullis", 16);
        room.Holds("keystone", 44);
        // the arch of the gate
        foreach (var x in (float[])[11.4f, 20.6f])
            for (var i = 0; i < 7; i++)
                s.With("#8A7B75").Box(x, i * 2.6f + 1.3f, 10.7f, 2.5f - i % 2 * 0.3f, 2.58f, 2.4f, 0.18f, Sides.Back);
        // the winch of the gate
        using (s.Move(30, 0, 9.4f))
        {
            s.Ink = Timber;
            foreach (var side in (int[])[-1, 1]) s.Box(side * 2.2f, 2.2f, 0, 0.7f, 4.4f, 1.6f, 0.14f);
            // The quarter turn about z lays the upright drums along x as an axle. It starts at
            // -2.6 and is 5.2 long, so it is centred and reaches just past the posts, whose outer
            // faces are at 2.2 + 0.35 = 2.55.
            using (s.Move(0, 3.4f))
            using (s.Turn(0, 0, 90))
            {
                s.With(Timber.Times(0.85f)).Drum(0, -2.6f, 0, 0.85f, 0.85f, 5.2f, 0.1f, 10);
                s.With(Rope).Drum(0, -1.2f, 0, 1.1f, 1.1f, 2.4f, 0.25f, 10);
            }
            // A spoke runs through the hub from -2.1 to 2.1, so four of them at 0, 45, 90 and 135
            // degrees make eight handles.
            using (s.Move(3, 3.4f))
                for (var i = 0; i < 4; i++)
                    using (s.Turn(i * 45, 0, 0)) s.With(Timber.Times(1.1f)).Tube(new(0, -2.1f, 0), new(0, 2.1f, 0), 0.17f, null, 5);
            // Relative to the winch at (30, 0, 9.4), the far end lies at x 16.5 and y 17.6, above
            // the portcullis at x 16. If the winch moves, this end has to change as well.
            s.With(Rope).Tube([new(-0.6f, 4.2f, 0), new(-13.5f, 17.6f, -2.6f)], [0.09f], 4);
        }
        // The third torch moves to 37.5 for seed 0 because that variant hangs a shield at 44. The
        // lamp is 2 above its torch and 1.8 nearer the front, clear of the wall.
        foreach (var (x, strength) in ((float, float)[])[(6, 50), (25, 48), (room.Seed == 0 ? 37.5f : 44, 50), (56, 48)])
        {
            s.Torch(x, 9, 11.4f, 1.15f);
            room.Light(x, 11, 9.6f, TorchLight, strength);
        }
        room.Light(16, 13, 1.5f, "#A8BEFF", 34, 1.4f);
        room.Light(48, 13, 1.5f, "#A8BEFF", 34, 1.4f);
        switch (room.Seed)
        {
            case 1:
                foreach (var x in (float[])[37.6f, 50.4f]) s.Banner(x, 16.4f, 11.2f, 4, 8, Wine, Brass);
                s.Table(58, 8.8f, 7);
                foreach (var x in (float[])[56, 58.6f]) s.Mug(x, 2.7f, 8.4f);
                s.Stool(52.8f, 8.4f);
                s.Barrel(4.4f, 9, 1.1f);
                break;
            case 2:
                foreach (var x in (float[])[37.4f, 50.6f]) s.Window(x, 7.4f, 11.6f, 2, 6, DuskPane, "#8E8C98", 2);
                s.WeaponRack(58, 10.3f, 6.5f, 4);
                s.Crate(4.4f, 9, 2.8f, 15);
                s.Crate(4.8f, 9.2f, 2, -20, 2.8f);
                break;
            default:
                s.RoundShield(44, 12, 11, 2.1f, Teal, Brass);
                s.WeaponRack(50.5f, 10.3f, 5.5f, 3);
                s.Barrel(60, 8.6f, 1.05f);
                s.Barrel(57.2f, 9.8f, 0.9f);
                s.Crate(4.4f, 9, 2.8f, 15);
                s.Sack(4.6f, 9, 0.8f, null, 2.8f);
                break;
        }
    }

    /// <summary>
    /// An even seed gives side 1 and an odd one -1, and the places written as 32 plus or minus side
    /// * n swap ends about the middle. The spare bolts, for example, stand at 46 or at 18. Only
    /// places are mirrored: the turn of the crate and the offsets inside a group stay as they are.
    /// </summary>
    [Room("bolt-loft", Variants = 2)]
    public static void BoltLoft(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#B0B08C", "#565838", 6, true), "#7A6244", true, 0, Timber.Times(0.7f));
        room.Holds("bolt-thrower", 32);
        var side = room.Seed % 2 == 0 ? 1 : -1;
        // spare bolts
        using (s.Move(32 + side * 14, 0, 8.8f))
        {
            s.With(Timber.Times(0.8f)).Box(0, 1, 0, 4.4f, 2, 2.6f, 0.12f, Sides.Bottom);
            for (var i = 0; i < 7; i++)
            {
                s.Bolt(
                    new(-1.5f + i * 0.5f, 0.6f, s.Roll(-0.5f, 0.5f)),
                    new(-1.5f + i * 0.5f + s.Roll(-0.25f, 0.25f), 5.4f + s.Roll(-0.4f, 0.4f), 0.3f),
                    0.16f);
            }
        }
        // a target on the wall with bolts around it
        using (s.Move(32 - side * 19, 8.6f, 11.2f))
        using (s.Turn(-90, 0, 0))
        {
            // Drawn from the outside in. Ring i starts at radius 2.8 - 0.7 * i and is 0.7 wide, so
            // the last one ends at 0. Each lies 0.05 higher than the one before, and the turn of
            // -90 points that height towards the front, so the target rises a little towards its
            // middle.
            Ink[] rings = [Cream, Attacker, Cream, Attacker];
            for (var i = 0; i < 4; i++)
                s.With(rings[i]).Lathe([new(2.8f - i * 0.7f, 0.1f + i * 0.05f), new(2.1f - i * 0.7f, 0.12f + i * 0.05f)], 16);
        }
        // The offsets are measured from the centre of the target. Two lie 3.3 and 3.2 away, beyond
        // the outer ring at 2.8; the third, 0.64 away, falls in the innermost ring.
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
        room.Light(32 + side * 14, 12.4f, 4.6f, "#FFDDA8", 76, 0.9f);
        s.Torch(32 - side * 12.5f, 9.5f, 11.4f, 1.1f);
        room.Light(32 - side * 12.5f, 11.4f, 9.4f, TorchLight, 60, 0.7f);
        room.Light(32 - side * 20, 13, 3, "#E4F0B8", 40, 1.4f);
        room.Light(32, 14, 1.5f, "#E4F0B8", 50, 1.5f);
    }

    [Room("tar-loft")]
    public static void TarLoft(Room room)
    {
        var s = room.Shape;
        Ink tar = ((Ink)"#2E2238").Shiny(0.85f), pitch = ((Ink)"#4A3660").Shiny(0.85f);
        room.Shell(Walls.Plastered("#B299A4", "#4E3C4C", 6, true), "#64504E", true, 0, Timber.Times(0.6f));
        room.Holds("tar-spout", 32);
        // the vat of tar, and what has run out of it
        using (s.Move(12.5f, 0, 7.8f))
        {
            // The profile climbs the outside, crosses the rim at 7.2 and goes down the inside to
            // 6.3. The pitch, at 6.5 with radius 4.75, cuts slightly into the inner wall at 4.7,
            // so no gap opens around it.
            s.With(Timber.Times(0.85f)).Lathe([new(5, 0.9f), new(5.5f, 4), new(5.2f, 7.2f), new(4.7f, 7.2f), new(4.7f, 6.3f)], 18, 40);
            // The radii follow the belly of the vat, which is about 5.13 at height 1.7 and 5.33 at
            // 5.8. If its profile changes, the hoops need new radii, or they sink in or float.
            foreach (var (y, radius) in ((float, float)[])[(1.7f, 5.28f), (5.8f, 5.46f)])
                using (s.Move(0, y))
                {
                    s.With(DarkIron.Times(1.2f)).Lathe(
                        [new(radius - 0.1f, 0), new(radius + 0.12f, 0.08f), new(radius + 0.12f, 0.6f), new(radius - 0.1f, 0.7f)],
                        18, 70);
                }
            s.With(pitch).Lathe([new(4.75f, 6.5f), new(2, 6.8f), new(0, 6.7f)], 18, 80);
            foreach (var (x, z, r) in ((float, float, float)[])[(-1.8f, -1.8f, 0.9f), (1.6f, -2.4f, 1.2f), (0.4f, -0.4f, 0.7f)])
                s.Ball(x, 6.6f, z, r, 10, 6);
            s.With(tar).Tube(
                [new(2.4f, 7, -4.4f), new(2.6f, 5.4f, -5.3f), new(2.5f, 2.4f, -5.6f), new(2.8f, 0.4f, -5.4f)],
                [0.55f, 0.6f, 0.42f, 0.7f], 8);
            s.Egg(new(3, 0.1f, -5.4f), new(2.6f, 0.28f, 1.2f), 0.1f, 14, 5);
            s.With(Timber.Times(1.1f)).Tube(new(-1.2f, 6, 0), new(-4.2f, 13.2f, -0.4f), 0.3f, null, 7);
        }
        for (var i = 0; i < 4; i++)
        {
            // The first three barrels stand in a row at 47, 50.9 and 54.8. The fourth is at x 49
            // and height 3.45, so it rests across the first two.
            var (x, y, z) = i < 3 ? (47 + i * 3.9f, 0f, 8.4f) : (49, 3.45f, 8.4f);
            s.Barrel(x, z, 1.05f, y);
            s.With(tar).Tube(
                [new(x + 0.6f, y + 3.5f, z - 1), new(x + 0.8f, y + 2.9f, z - 1.7f), new(x + 0.7f, y + 1.6f, z - 1.75f)],
                [0.4f, 0.34f, 0.16f], 7);
        }
        // buckets on a rope
        s.With(Rope).Curve(new(20, 16, 5.6f), new(25, 14.6f, 5.6f), new(27.4f, 15.8f, 5.6f), 0.08f, null, 5, 4);
        foreach (var x in (float[])[21.5f, 25]) using (s.Move(x, 12.4f, 5.6f))
        {
            s.With(Rope).Tube([new(0, 1.6f, 0), new(0, 3, 0)], [0.07f], 4, false);
            s.With(Timber).Lathe([new(0.8f, 0), new(1.1f, 1.6f), new(0.9f, 1.5f), new(0, 1.3f)], 11, 50);
        }
        s.Torch(40.4f, 9.6f, 11.4f, 1.15f);
        room.Light(40.4f, 11.5f, 9.4f, TorchLight, 66);
        s.Lantern(56.6f, 12, 5, 1.15f, 3.4f);
        room.Light(56.6f, 12.3f, 4.6f, "#FFD8B8", 72, 0.9f);
        s.Torch(23.4f, 9.4f, 11.4f, 1.15f);
        room.Light(23.4f, 11.3f, 9.4f, TorchLight, 62);
        room.Light(12, 12.6f, 3, "#D8A0FF", 44, 1.6f);
        room.Light(32, 13.6f, 1.6f, "#F0CCFF", 58, 1.5f);
    }

    [Room("sunlens-gallery")]
    public static void SunlensGallery(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#8696B4", "#484A64", 5, true), "#6A5A58", true, 3.6f);
        room.Holds("sunlens", 32);
        s.Window(32, 5.8f, 11.6f, 10, 10.6f, DuskPane, "#A8968A", 5);
        foreach (var x in (float[])[7, 57])
            foreach (var y in (float[])[8, 11.4f]) s.Shelf(x, y, 10.9f, 9, 6);
        // smaller lenses, each with its own spot of light
        foreach (var (x, radius, turn) in ((float, float, float)[])[(18.4f, 2.3f, 16), (45.6f, 1.9f, -14)])
            using (s.Stand(x, 0, 8, turn))
            {
                s.With(Brass).Lathe([new(1.2f, 0), new(0.9f, 0.4f), new(0.24f, 0.8f), new(0.24f, 3.4f)], 10, 50);
                // The centre is at 3.4 + radius, so whatever the size of the lens, its lower edge
                // meets the top of the stand at 3.4. The quarter turn makes the lathed ring face
                // the front.
                using (s.Move(0, 3.4f + radius)) using (s.Turn(-90, 0, 0))
                {
                    s.With(Gold).Lathe(
                        [
                            new(radius, -0.22f), new(radius + 0.4f, -0.22f), new(radius + 0.4f, 0.22f), new(radius, 0.22f),
                            new(radius, -0.22f),
                        ],
                        18, 50);
                    s.With(((Ink)"#FFCE70").Shiny(0.4f).Glowing(1.1f))
                        .Lathe([new(radius, 0.05f), new(radius * 0.5f, 0.3f), new(0, 0.38f)], 18, 80);
                }
                // Unlike the shapes in this scope, the lamp needs the room's own x and height, as
                // room.Light does not pass through Stand.
                room.Light(x, 3.4f + radius, 5.4f, "#FFC870", 24, 1);
            }
        s.Table(55.4f, 6, 8, 2.7f, 3);
        s.With(Parchment).Box(54, 2.76f, 5.6f, 2.6f, 0.06f, 1.7f, 0.02f);
        s.Candle(58.4f, 2.7f, 6, 0.9f, 0.2f);
        s.Globe(9, 7, 2);
        s.Crate(4, 6.4f, 2.6f, -10);
        room.Light(32, 9, 3, "#FFCB7E", 120, 2.4f);
        s.Lantern(13, 12.2f, 5, 1.1f, 3.4f);
        room.Light(13, 12.4f, 4.6f, "#FFE4C0", 46, 0.9f);
        s.Lantern(51, 12.2f, 5, 1.1f, 3.4f);
        room.Light(51, 12.4f, 4.6f, "#FFE4C0", 46, 0.9f);
    }

    /// <summary>It has no roof, because the mortar shoots upwards.</summary>
    [Room("mortar-deck")]
    public static void MortarDeck(Room room)
    {
        var s = room.Shape;
        Ink stone = "#8C8490";
        room.Holds("ember-mortar", 32);
        // Ground is called directly because Shell would also add high side walls, a ceiling and a
        // front frame.
        room.Ground("#8A7C7C", false);
        // Has to come after Ground, which leaves Vary at 0.06. The last line of the method puts
        // that value back.
        s.Vary = 0.14f;
        using (s.Move(0, 0, Room.Depth)) Walls.Courses(stone, 1.9f)(s, room.Width, 4.4f);
        // Eleven merlons, 3.6 wide and 6 apart, leave gaps of 2.4. They reach down to 4.3, just
        // into the wall that ends at 4.4, so no crack shows.
        for (var i = 0; i < 11; i++) s.With(stone.Times(1.08f)).Box(2 + i * 6, 5.6f, Room.Depth - 0.4f, 3.6f, 2.6f, 1.6f, 0.22f);
        foreach (var x in (float[])[1.2f, 62.8f])
        {
            for (var i = 0; i < 3; i++) s.With(stone).Box(x, i * 1.9f + 0.95f, 6, 2.4f - i % 2 * 0.2f, 1.86f, 12, 0.2f);
            foreach (var z in (float[])[1.6f, 6, 10.4f]) s.With(stone.Times(1.1f)).Box(x, 6.8f, z, 2.3f, 2.2f, 2.6f, 0.2f);
        }
        // baskets of embers
        foreach (var x in (float[])[17.5f, 47.5f])
            using (s.Move(x, 0, 7.4f))
            {
                s.Ink = DarkIron.Times(1.1f);
                for (var i = 0; i < 8; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
                    s.Tube([new(cos * 1.4f, 0, sin * 1.4f), new(cos * 2.2f, 3.4f, sin * 2.2f)], [0.14f], 4, false);
                }
                // A step of 2.4 radians is close to the golden angle, so the seven embers spread
                // around the basket without lining up while they rise from 2.6 to 3.92.
                for (var i = 0; i < 7; i++)
                {
                    s.With(Ember.Glowing(1.6f + i % 3 * 0.6f))
                        .Ball(MathF.Cos(i * 2.4f) * 1.1f, 2.6f + i * 0.22f, MathF.Sin(i * 2.4f) * 1.1f, 0.8f, 9, 6);
                }
                s.Fire(0, 3.4f, 0, 2.2f, 3);
                room.Light(x, 5.4f, 5.2f, "#FF8A3E", 92, 1.2f);
            }
        // Whole-number division gives the row and the remainder the place in it. Ball 4 is in row
        // 1 at place 1, so x is 7 + 2.2 + 1.1 = 10.3 and y is 1.1 + 1.8 = 2.9, over the gap
        // between two lower balls.
        for (var i = 0; i < 6; i++) s.With(DarkIron).Ball(7 + i % 3 * 2.2f + i / 3 * 1.1f, 1.1f + i / 3 * 1.8f, 7.4f, 1.1f, 11, 7);
        s.Barrel(57, 8, 1.1f);
        s.Crate(54, 6.4f, 2.6f, 16);
        s.Flagstaff(60.6f, 9.8f);
        s.Vary = 0.06f;
    }

    [Room("stair-bell", 32)]
    public static void StairBell(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Plastered("#B4BEC0", "#5C626A", 4), "#74646A", true, 4);
        room.Holds("stair-bell", 16);
        s.Window(16, 5.4f, 11.6f, 8, 10.4f, DuskPane, "#A8968A", 3);
        foreach (var x in (float[])[7.4f, 24.6f]) s.Pillar(x, 10.2f, room.Ceiling, "#A8968A", 0.8f);
        foreach (var (x, ink) in ((float, Ink)[])[(3.8f, Wine), (28.2f, Wine)])
        {
            s.With(Rope).Tube([new(x, room.Ceiling, 7), new(x + 0.1f, 6, 7), new(x, 4.4f, 7)], [0.13f], 5, false);
            s.With(ink).Tube([new(x + 0.1f, 6.2f, 7), new(x, 4.6f, 7)], [0.4f, 0.3f], 8);
        }
        s.Bench(5.4f, 8.6f, 5.4f);
        s.Candle(26.4f, 0, 7.4f, 1.8f, 0.3f);
        s.Candle(27.6f, 0, 8, 1.2f, 0.26f);
        // One lamp serves both candles: x 27 is midway between 26.4 and 27.6.
        room.Light(27, 3, 6, "#FFBE78", 22);
        s.Lantern(10.4f, 12.2f, 4.6f, 1, 3.6f);
        room.Light(10.4f, 12.4f, 4.2f, "#FFE0B8", 54, 0.9f);
        room.Light(18, 12.6f, 2, "#DCE8FF", 60, 1.6f);
    }

    /// <summary>The captain's chair stands on everybody else's carpets.</summary>
    [Room("captains-den")]
    public static void CaptainsDen(Room room)
    {
        var s = room.Shape;
        Ink red = "#A8382E";
        room.Shell(Walls.Plastered("#A87C58", "#5E3C28", 5), "#7A4E34", true, 3.4f);
        room.Holds("hold-seat", 32);
        foreach (var x in (float[])[19, 45]) s.Banner(x, 15.4f, 11.2f, 4.4f, 10, red, Gold);
        s.Skull(32, 15.6f, 11, 2.2f);
        // These pairs are mirrored about x 32, which keeps the middle free for the seat. The
        // chests turn by side * 10, so their angles are mirrored too.
        foreach (var side in (int[])[-1, 1])
        {
            s.With(DarkIron).Tube(new(32 + side * 6.6f, 18, 11), new(32 + side * 1.6f, 13.4f, 10.8f), 0.3f, null, 5);
            s.Torch(32 + side * 9.4f, 9.8f, 11.3f, 1.2f);
            room.Light(32 + side * 9.4f, 11.8f, 9.2f, "#FFA050", 74);
            s.Chest(32 + side * 21, 7.4f, 5.4f, side * 10);
            s.Coins(32 + side * 15.5f, 8, 6, 1.6f, 12);
        }
        s.WeaponRack(6.4f, 10.2f, 8, 5);
        s.Bunk(57, 8.6f, 9, false);
        s.Barrel(50.6f, 8.4f, 1.2f);
        s.Sack(12.4f, 6.4f, 1.3f);
        room.Light(32, 13.4f, 1.8f, "#FFB070", 92, 1.6f);
    }
}
