/*
 * Turns a finished figure into a model: shades its shape by rays, drops what cannot be seen from
 * outside, then applies the height and lists the joints. The far mesh is taken after scaling, so
 * its grain counts in final units. Bake changes the figure's own Shape in place, and a second call
 * would scale it twice.
 */
using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Figures;

/// <summary>Bakes the shadows of a figure's own folds and undersides only, since it moves through different light.</summary>
public static class FigureBaking
{
    const float FarGrain = 0.34f;

    static readonly Vector3[] AllAround =
    [
        .. from x in (int[])[-1, 0, 1]
           from y in (int[])[-1, 0, 1]
           from z in (int[])[-1, 0, 1]
           where (x, y, z) != (0, 0, 0)
           select Vector3.Normalize(new(x, y, z)),
    ];

    public static Model Bake(Figure figure, int rays)
    {
        var shape = figure.Shape;
        Shade(shape, rays);
        shape.Keep(Hidden.SeenByPart(shape, AllAround));
        for (var i = 0; i < shape.Corners.Count; i++)
            shape.Corners[i] = shape.Corners[i] with { Position = shape.Corners[i].Position * figure.Height };
        var far = Coarser.Of(shape, FarGrain);
        Simpler.Apply(far, 0.3f);
        // Joints follow the enum's order, so a joint's index equals the number that On writes into
        // the shape; Root has no parent and gets -1.
        return new([new("", shape.ToMesh(), far.ToMesh())], Joints: [.. Enum.GetValues<Bone>().Select(bone =>
            new Joint(bone.ToString(), figure.ParentOf(bone) is { } parent ? (int)parent : -1, figure.Pivots[(int)bone] * figure.Height))]);
    }

    public static void Shade(Shape shape, int rays)
    {
        new Baker(shape, [], (_, ray) => new(ray.Y < -0.2f ? 0.75f : 1.06f)).Run(rays, bounces: 1);
        for (var i = 0; i < shape.Corners.Count; i++)
        {
            var corner = shape.Corners[i];
            // Only X is read, so the light comes out grey: 0.1 becomes 0.105 and is raised to
            // 0.25, while 1.06 becomes 1.113 and is cut to 1.05.
            shape.Corners[i] = corner with { Light = new(Math.Clamp(corner.Light.X * 1.05f, 0.25f, 1.05f)) };
        }
    }
}
