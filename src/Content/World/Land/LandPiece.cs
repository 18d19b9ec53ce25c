using Content.World.Baking;
using Content.World.Outside;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Land;

/// <summary>Marks a method that builds a part of the land around a fortress. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class LandAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>For things so far away that shadows can't be seen: they are lit by direction only.</summary>
    public bool Far { get; init; }
}

/// <summary>
/// A part of the land while it is built. The ground that people walk on is at y 0, its front edge at z -1; x runs from the left end of the
/// building site to <see cref="Site.Width"/>.
/// </summary>
public sealed class LandPiece(int seed)
{
    public Shape Shape { get; } = new(seed) { Detail = 0.8f };
    public Glows Glows { get; } = new();
    public List<Lamp> Lamps { get; } = [];
    public List<string> Parts { get; } = [];

    /// <summary>Lamps that come and go with a part: the number of the part, by their place in the list.</summary>
    public SortedList<int, int> PartsOfLamps { get; } = [];

    /// <summary>What lights a part: its own lamps, and those that are always there.</summary>
    public Lamp[] LampsFor(int part) => [.. Lamps.Where((_, lamp) => PartsOfLamps.GetValueOrDefault(lamp, part) == part)];

    public void Light(float x, float y, float z, Ink colour, float strength, float size = 0.8f, float reach = 40, float haze = 0.22f)
    {
        Lamps.Add(Lamp.Of(x, y, z, colour, strength, size, reach));
        if (haze > 0) Glows.Halo(new(x, y, z - 0.6f), 8, colour, haze);
    }

    /// <summary>A part that the game shows and hides separately.</summary>
    public Scope Part(string name)
    {
        Parts.Add(name);
        Shape.Joint = Parts.Count;
        return new(this, Lamps.Count);
    }

    public readonly struct Scope(LandPiece land, int firstLamp) : IDisposable
    {
        public void Dispose()
        {
            for (var lamp = firstLamp; lamp < land.Lamps.Count; lamp++) land.PartsOfLamps[lamp] = land.Shape.Joint;
            land.Shape.Joint = 0;
        }
    }
}

/// <summary>
/// The measures of a building site: wide columns for rooms, narrow ones for stairs, and floors above and below the crust of earth.
/// </summary>
public static class Site
{
    public const float Width = 380, Crust = 8, Storey = 20;
    public const int Columns = 13, Cellars = 5;

    /// <summary>The height of the ground in the world, above the lowest crust and all cellars.</summary>
    public const float Ground = 2 * Crust + Cellars * Storey;

    /// <summary>More room at both ends, where the portals stand.</summary>
    public const float Margin = 16;

    public static float Left(int column) => column * 32 - (column - 1) / 3 * 12;
}

public static class LandBaking
{
    /// <summary>Increase it whenever the same land comes out differently.</summary>
    public const int Version = 2;

    const int FewIndices = 600;
    const float SlabWidth = 150;
    const float FarGrain = 0.9f;

    /// <summary>Parts are baked one at a time, so that none of them casts a shadow on another.</summary>
    public static Model Bake(LandPiece land, bool far, int rays) =>
        new(
            [.. Slabs(Lit(land, 0, far, rays)), .. land.Parts.Select((name, i) => Part(Lit(land, i + 1, far, rays), name))],
            land.Glows.Any ? land.Glows.ToMesh() : null);

    /// <summary>Wide land is split into parts, so that those outside the picture aren't drawn.</summary>
    static IEnumerable<ModelPart> Slabs(Shape shape)
    {
        var slabs = Enumerable.Range(0, shape.Indices.Count / 3)
            .GroupBy(t => MathF.Floor((shape.Corners[shape.Indices[t * 3]].Position.X - Site.Width / 2) / SlabWidth + 0.5f))
            .OrderBy(slab => slab.Key).ToList();
        yield return Part(new(), "");
        foreach (var slab in slabs)
        {
            var part = new Shape();
            part.Corners.AddRange(shape.Corners);
            part.Indices.AddRange(slab.SelectMany(t => new[] { shape.Indices[t * 3], shape.Indices[t * 3 + 1], shape.Indices[t * 3 + 2] }));
            yield return Part(part, $"Slab {slab.Key}");
        }
    }

    static Shape Lit(LandPiece land, int joint, bool far, int rays)
    {
        var part = land.Shape.PartOn(joint);
        if (far)
            for (var i = 0; i < part.Corners.Count; i++)
            {
                var corner = part.Corners[i];
                part.Corners[i] = corner with
                {
                    Light = OutsideBaking.Evening(corner.Position, corner.Normal) * (0.75f + 0.25f * corner.Normal.Y),
                    Key = 1,
                };
            }
        else
        {
            part.Subdivide(12);
            var baker = new Baker(part, land.LampsFor(joint), OutsideBaking.Evening) { ToKey = new Air().ToKey };
            var seen = Hidden.Seen(part, baker.Tree, Hidden.FromTheFront);
            baker.Run(rays, seen);
            part.Keep(seen);
        }
        return part;
    }

    static ModelPart Part(Shape part, string name)
    {
        Simpler.Apply(part, 0.1f);
        if (part.Indices.Count < FewIndices) return new(name, part.ToMesh(), part.ToMesh());
        var coarse = Coarser.Of(part, FarGrain);
        Simpler.Apply(coarse, 0.25f);
        return new(name, part.ToMesh(), coarse.ToMesh());
    }
}
