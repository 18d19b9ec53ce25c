using System.Numerics;
using Content.World.Baking;
using Content.World.Land;
using Content.World.Shaping;

namespace Content.World.Giants;

/// <summary>Marks a method that builds a gatekeeper in its place. The models of both have these names.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class GiantAttribute(string name, string place) : Attribute
{
    public string Name => name;
    public string Place => place;
}

/// <summary>
/// A gatekeeper while it is built: about its foot, facing the player. It never leaves its place, so both are lit together, and each of its
/// parts is a mesh of its own.
/// </summary>
public sealed class Giant(float detail = 0.8f)
{
    /// <summary>Pieces of armour are named by the percentage of health at which they break off.</summary>
    public const string ArmourName = "Armour", WoundName = "Wound", BodyName = "Body";

    /// <summary>What leans when the gatekeeper leans: all of him but the parts that stand beside him.</summary>
    public const string FigureName = "Figure", BesideName = "Beside";

    /// <summary>The ground in the light of a gatekeeper, and without him.</summary>
    public const string There = "There", Gone = "Gone";

    public Shape Shape { get; } = new(5) { Detail = detail };
    public List<Lamp> Lamps { get; } = [];
    public Glows Glows { get; } = new();

    /// <summary>Light that is seen as soon as the armour over it is gone, by the same percentage.</summary>
    public SortedDictionary<int, Glows> Wounds { get; } = [];

    public List<(string Name, Vector3 Pivot)> Parts { get; } = [(BodyName, default)];

    /// <summary>The ground around it. Its origin is the giant's foot.</summary>
    public LandPiece Place { get; } = new(11);

    /// <summary>Draws on a new part until the scope ends.</summary>
    public Scope Part(string name, Vector3 pivot)
    {
        Parts.Add((name, pivot));
        Shape.Joint = Parts.Count - 1;
        return new(Shape);
    }

    public Scope Beside(string name, Vector3 pivot) => Part($"{BesideName} {name}", pivot);
    public Scope Armour(int breaksAt, Vector3 pivot) => Part($"{ArmourName} {breaksAt}", pivot);

    public void Light(
        float x, float y, float z, Ink colour, float strength, float size = 0.8f, float reach = 40, float halo = 0, float haze = 0.2f)
    {
        Lamps.Add(Lamp.Of(x, y, z, colour, strength, size, reach));
        if (halo > 0) Glows.Halo(new(x, y, z - 0.8f), halo, colour, haze);
    }

    public readonly struct Scope(Shape shape) : IDisposable
    {
        public void Dispose() => shape.Joint = 0;
    }
}
