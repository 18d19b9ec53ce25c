using System.Numerics;
using Content.World.Baking;
using Content.World.Figures;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Objects;

/// <summary>Marks a method that builds an object that stands in a room and can be destroyed. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ThingAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// The game aims <see cref="Turn"/> and <see cref="Tilt"/>; animations move <see cref="Works"/> and <see cref="Swings"/>.
/// </summary>
public enum Part { Base, Turn, Tilt, Works, Swings, Chest, Muzzle }

/// <summary>
/// An object while it is built: its foot is the origin, and it faces the player. One of two steps is about 8 wide, with z from -3 to 3.
/// </summary>
public sealed class Thing(int seed, float detail)
{
    public Shape Shape { get; } = new(seed) { Detail = detail };
    public List<Lamp> Lamps { get; } = [];
    public Vector3[] Pivots { get; } = [default, default, default, default, default, new(0, 4, 0), new(0, 4, -2)];

    /// <summary>Whether the game aims it. Then the game also turns it around, so it is packed looking the other way.</summary>
    public bool Aims { get; set; }

    public Part WorksOn { get; set; } = Part.Base;

    public Shape On(Part part)
    {
        Shape.Joint = (int)part;
        return Shape;
    }

    public void Light(float x, float y, float z, Ink colour, float strength) => Lamps.Add(Lamp.Of(x, y, z, colour, strength));

    public Part? ParentOf(Part part) => part switch
    {
        Part.Base => null,
        Part.Turn or Part.Chest => Part.Base,
        Part.Tilt => Part.Turn,
        Part.Works => WorksOn,
        Part.Swings => Part.Works,
        _ => Aims ? Part.Tilt : Part.Base,
    };

    public Model Bake(int rays)
    {
        FigureBaking.Shade(Shape, rays);
        // faces need much light from the front, stone and timber don't
        for (var i = 0; i < Shape.Corners.Count; i++) Shape.Corners[i] = Shape.Corners[i] with { Light = Shape.Corners[i].Light * 0.6f };
        Shape.Keep(Hidden.SeenByPart(Shape, Hidden.FromTheFront));
        var pivots = Pivots;
        if (Aims)
        {
            var about = Matrix4x4.CreateRotationY(MathF.PI);
            for (var i = 0; i < Shape.Corners.Count; i++)
            {
                var corner = Shape.Corners[i];
                Shape.Corners[i] = corner with
                {
                    Position = Vector3.Transform(corner.Position, about),
                    Normal = Vector3.TransformNormal(corner.Normal, about),
                };
            }
            pivots = [.. pivots.Select(pivot => Vector3.Transform(pivot, about))];
        }
        var far = Coarser.Of(Shape, 0.5f);
        Simpler.Apply(far, 0.3f);
        var glows = new Glows();
        foreach (var lamp in Lamps)
            glows.Halo(lamp.At, 3 + lamp.Strength * 0.05f, new(lamp.Colour / lamp.Strength), 0.1f + lamp.Strength * 0.0012f);
        return new(
            [new("", Shape.ToMesh(), far.ToMesh())],
            glows.Any ? glows.ToMesh() : null,
            Joints: [.. Enum.GetValues<Part>()
                .Select(part =>
                    new Joint(part.ToString(), ParentOf(part) is { } parent ? (int)parent : -1, pivots[(int)part]))]);
    }
}
