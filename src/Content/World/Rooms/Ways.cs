/*
 * Furnishes the stairs and the ladder shaft, the rooms that lead from one storey to another.
 * Stairs picks one of four looks from the room's seed and has Flight build two flights that turn
 * back on a landing; LadderShaft draws a hole in its ceiling and names the ladder as something it
 * holds. Both draw the shell before their props.
 */
using System.Numerics;
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Rooms;

/// <summary>Stairs, ladders and shafts.</summary>
static class Ways
{
    /// <summary>They stand above each other, so each storey has a wall of its own, and something to look at.</summary>
    [Room("stairs", 20, Variants = 4)]
    public static void Stairs(Room room)
    {
        var s = room.Shape;
        // RoomBaking hands this to Coarser when it makes the mesh for the far view.
        room.FarGrain = 1.25f;
        // Must fit the Variants above. Here 0, 1 and 2 have cases of their own, and the rest takes
        // the last arm of each switch.
        var storey = room.Seed % 4;
        room.Shell(
            storey switch
            {
                0 => Walls.Plastered("#A8A2AC", "#66626E", 2.4f),
                1 => Walls.Plastered("#9EA8AA", "#565E66", 5.2f),
                2 => Walls.Courses("#8E8A98", 2.3f),
                _ => Walls.Plastered("#B09C9E", "#5E5054", 3.8f),
            },
            "#84593A", true, 2.4f);
        // a staircase looks like a tower, with corner stones of its own on both sides
        foreach (var x in (float[])[0.95f, 19.05f]) s.Quoins(x, 0, room.Ceiling, -0.1f, 1.9f, 1.8f, Stone.Times(1.02f), 2.3f);
        // The front flight climbs to the right, the rear one back to the left from the same point.
        // It ends at x 2.2, where the first began, so stairs stacked above each other join up.
        Flight(s, 2.2f, 0, 17.4f, 10, 3.4f);
        Flight(s, 17.4f, 10, 2.2f, 20, 8.6f);
        s.With(Timber).Box(17.6f, 9.8f, 6, 3.6f, 0.5f, 9, 0.12f);
        room.Light(12, 6.4f, 1.2f, "#C8C4E0", 18, 1.2f);
        // The stone storey is finished here and returns, so it gets neither the lantern nor the
        // switch below, whose default therefore stands for the fourth look.
        if (storey == 2)
        {
            s.Torch(4.6f, 9.2f, 11.4f, 1.15f);
            room.Light(4.6f, 11.2f, 9.6f, "#FFA556", 44);
            s.Window(9.6f, 7.6f, 11.6f, 2.6f, 5, DuskPane, "#A8968A", 2);
            room.Light(9.6f, 10, 9.4f, "#8FB4FF", 22, 1.2f);
            s.Barrel(16.6f, 9.6f, 0.85f);
            return;
        }
        s.Lantern(5, 13.2f, 6, 1.1f, 3);
        room.Light(5, 13.4f, 5.4f, "#FFC078", 44, 0.9f);
        switch (storey)
        {
            case 0:
                // The seed itself is passed on, not the storey, so stairs with this look can still
                // ask for different portraits.
                s.Portrait(9.4f, 9.4f, 11.7f, room.Seed);
                s.Crate(16.4f, 9.4f, 2.4f, 14);
                break;
            case 1:
                s.Banner(9.6f, 14.2f, 11.3f, 3.4f, 6.4f, Wine, Brass);
                s.Plant(16.4f, 9.4f, 3.6f, "#5E8A4A");
                break;
            default:
                s.RoundShield(9.2f, 10.8f, 11.4f, 1.9f, Teal, Brass);
                s.Sack(16.6f, 9.4f, 1.1f);
                break;
        }
    }

    [Room("ladder-shaft", 32)]
    public static void LadderShaft(Room room)
    {
        var s = room.Shape;
        room.Shell(Walls.Courses("#8F8088", 2.1f), "#84593A", true, 3);
        room.Holds("rope-ladder", 16);
        room.Holds("keystone", 24);
        // the hole in the ceiling, with light from above
        s.With("#171420").Quad(
            new(11, room.Ceiling - 0.05f, 2), new(21, room.Ceiling - 0.05f, 2), new(21, room.Ceiling - 0.05f, 10),
            new(11, room.Ceiling - 0.05f, 10), -Vector3.UnitY);
        foreach (var x in (float[])[10.6f, 21.4f]) s.With(Timber.Times(0.9f)).Box(x, room.Ceiling - 0.6f, 6, 0.9f, 1.3f, 9.4f, 0.14f);
        s.With(Timber.Times(0.9f)).Box(16, room.Ceiling - 0.6f, 1.6f, 11.6f, 1.3f, 0.9f, 0.14f);
        // A coil of rope in four rings, each 0.5 higher and 0.1 narrower than the one below.
        using (s.Move(5.4f, 0, 7.6f))
            for (var i = 0; i < 4; i++)
                using (s.Move(0, i * 0.5f))
                {
                    s.With(Rope.Times(0.9f + i * 0.08f)).Lathe(
                        [new(0.9f, 0), new(1.7f - i * 0.1f, 0), new(1.9f - i * 0.1f, 0.25f), new(1.7f - i * 0.1f, 0.5f), new(0.9f, 0.5f)],
                        14, 60);
                }
        using (s.Move(6.4f, 10.8f, 11.3f)) using (s.Turn(0, 0, 4))
        {
            s.With(Timber.Times(1.15f)).Box(0, 0, 0, 5.2f, 2.6f, 0.4f, 0.12f);
            s.With(Cream).Board(
                [new(-1.6f, -0.3f), new(0.4f, -0.3f), new(0.4f, -0.9f), new(1.8f, 0), new(0.4f, 0.9f), new(0.4f, 0.3f), new(-1.6f, 0.3f)],
                0.5f, 0.05f);
        }
        s.Lantern(24.6f, 11.8f, 5, 1.1f, 3.8f);
        room.Light(24.6f, 12, 4.6f, "#FFC078", 48, 0.9f);
        room.Light(16, 15.4f, 4, "#C8D0F0", 40, 1.4f);
        room.Light(5, 9, 3, "#FFB768", 28, 1);
    }

    static void Flight(Shape s, float x0, float y0, float x1, float y1, float z)
    {
        const int steps = 11;
        // Run is negative when the flight climbs to the left: from 17.4 to 2.2 it is about -1.38.
        // It may set the direction of the steps, but their width needs MathF.Abs. The extra 0.35
        // makes neighbours overlap, and the last step's top ends within 0.01 of y1.
        var (run, rise) = ((x1 - x0) / steps, (y1 - y0) / steps);
        for (var i = 0; i < steps; i++)
            s.With(Timber).Box(x0 + run * (i + 0.5f), y0 + rise * (i + 1) - 0.2f, z, MathF.Abs(run) + 0.35f, 0.42f, 3.8f, 0.1f, Sides.Back);
        foreach (var side in (int[])[-1, 1])
        {
            var at = z + side * 1.95f;
            s.With(Timber.Times(0.8f)).Tube([new(x0, y0 + 0.1f, at), new(x1, y1 - 0.4f, at)], [0.42f], 4, false);
            // Both sides get a beam, but only the side nearer the player gets posts and a
            // handrail.
            if (side > 0) continue;
            for (var i = 0; i <= 5; i++)
            {
                // Dividing by 5f keeps the fraction; whole numbers would put the first five posts
                // at the foot.
                float x = float.Lerp(x0, x1, i / 5f), y = float.Lerp(y0, y1, i / 5f);
                s.With(Timber).Tube([new(x, y + 0.3f, at), new(x, y + 3.1f, at)], [0.17f], 5, false);
            }
            s.With(Timber.Times(1.15f)).Tube([new(x0, y0 + 3.2f, at), new(x1, y1 + 3.2f, at)], [0.24f], 6);
        }
    }
}
