using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Rooms;

public static class RoomBaking
{
    /// <summary>Increase it whenever rooms with parts come out differently.</summary>
    public const int PartsVersion = 2;

    static readonly Vector3 EveningAir = new(0.11f, 0.17f, 0.32f), LitNeighbour = new(0.22f, 0.13f, 0.07f);

    /// <summary>
    /// Bakes the room with evening light from the open front, and through the doors the light that a lit neighbour would send. The model's
    /// origin is the middle of the box.
    /// </summary>
    public static Model Bake(Room room, int rays)
    {
        var shape = room.Shape;
        shape.Subdivide(4);
        var baker = new Baker(shape, room.Lamps, (_, ray) => ray.Z < 0 ? EveningAir : LitNeighbour) { ToKey = new Air().ToKey };
        var seen = room.Parts.Count == 0
            ? Hidden.Seen(shape, baker.Tree, Hidden.FromTheFront)
            : Hidden.SeenBehindLasting(shape, Hidden.FromTheFront);
        baker.Run(rays, seen);
        var middle = new Vector3(room.Width / 2, room.Height / 2, Room.Depth / 2);
        var light = Measure(room, baker, middle);
        shape.Keep(seen);
        for (var i = 0; i < shape.Corners.Count; i++)
            shape.Corners[i] = shape.Corners[i] with { Position = shape.Corners[i].Position - middle };
        var glows = new Glows();
        foreach (var lamp in room.Lamps)
        {
            var haze = (0.1f + lamp.Strength * 0.0012f) * MathF.Min(1, 0.9f / lamp.Size);
            glows.Halo(lamp.At - middle - new Vector3(0, 0, 0.6f), 3 + lamp.Strength * 0.05f, new(lamp.Colour / lamp.Strength), haze);
        }
        return new(
            [.. room.Parts.Prepend("").Select((name, joint) => Part(shape, name, joint, room.FarGrain))],
            glows.ToMesh(),
            light,
            Slots: [.. room.Slots.Select(slot => slot with { At = slot.At - middle })]);
    }

    static ModelPart Part(Shape shape, string name, int joint, float farGrain)
    {
        var part = shape.PartOn(joint);
        Simpler.Apply(part, 0.1f);
        var far = Coarser.Of(part, farGrain);
        Simpler.Apply(far, 0.2f);
        return new(name, part.ToMesh(), far.ToMesh());
    }

    /// <summary>Measures the light at each step, on the floor, in the air and under the ceiling, for the figures in the room.</summary>
    static LightField Measure(Room room, Baker baker, Vector3 middle)
    {
        var step = new Vector2(4, 5);
        var start = new Vector3(2, 3.6f, 4);
        var (columns, rows) = ((int)(room.Width / step.X), (int)(room.Height / step.Y) - 1);
        var sides = new Vector3[columns * rows * 6];
        Parallel.For(0, columns * rows, i =>
            baker.Probe(start + new Vector3(i % columns * step.X, i / columns * step.Y, 0)).CopyTo(sides, i * 6));
        return new(start - middle, step, columns, rows, sides);
    }
}
