using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Map;

/// <summary>Marks a method that builds something that stands on the kingdom map. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MapPieceAttribute(string name) : Attribute
{
    /// <summary>Each further variant has its number behind a tilde, so that the game uses them in turn.</summary>
    public int Variants { get; init; } = 1;

    /// <summary>Levels have names of their own, which end with a number from 1 up.</summary>
    public int Levels { get; init; }

    /// <summary>Whether there is a second one by night, with its lamps out, for as long as nobody may go there.</summary>
    public bool Sleeps { get; init; }

    /// <summary>Whether the game turns it, so that it needs a back.</summary>
    public bool Turns { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>The height of the axle on which it turns like a wheel. It is built there, and has its middle there.</summary>
    public float Axle { get; init; }

    public int Count => Sleeps ? 2 : Math.Max(Levels, Variants);

    public string NameOf(int variant) =>
        Levels > 0 ? $"{name}-{variant + 1}" : variant == 0 ? name : Sleeps ? name + MapPiece.Asleep : $"{name}~{variant}";
}

/// <summary>
/// Something on the map while it is built: five times as large as it will stand there, so that it can have the same lamps and windows as
/// everything else. A hex is 20 wide and 17.3 deep, and the player looks from the south and from above.
/// </summary>
public sealed class MapPiece(int variant, bool far)
{
    /// <summary>A place whose lamp lights the ground around it, as far as the slot's size says.</summary>
    public const string Lamplight = "Lamplight";

    /// <summary>A place in whose surroundings the ground is darker.</summary>
    public const string Shade = "Shade";

    /// <summary>The end of the name of what sleeps.</summary>
    public const string Asleep = "-asleep";

    public Shape Shape { get; } = new(variant * 31 + 5) { Detail = 0.6f };
    public List<Lamp> Lamps { get; } = [];
    public Glows Glows { get; } = new();
    public List<Slot> Slots { get; } = [];

    public int Variant => variant;

    /// <summary>Every piece is built a second time with fewer corners, for the far view.</summary>
    public bool Far => far;

    /// <param name="halo">The size of the glow around the lamp.</param>
    /// <param name="pool">How far its light reaches on the ground. Warm light belongs to the ground; magic light lies over it.</param>
    public void Light(
        float x, float y, float z, Ink colour, float strength, float size = 0.7f, float reach = 40, float halo = 4, float pool = 0)
    {
        Lamps.Add(Lamp.Of(x, y, z, colour, strength, size, reach));
        if (halo > 0) Glows.Halo(new(x, y, z), halo, colour, 0.3f);
        if (pool <= 0) return;
        if (colour.Colour.X > colour.Colour.Z) Warm(x, z, pool);
        else Pool(x, z, pool, colour, 0.5f);
    }

    /// <summary>Warm light on the ground.</summary>
    public void Warm(float x, float z, float reach) => Slots.Add(new(Lamplight, new(x, 0, z), reach));

    /// <summary>Magic light on the ground.</summary>
    public void Pool(float x, float z, float radius, Ink colour, float strength) =>
        Glows.Patch(new(x, 0.6f, z), new(radius, 0, 0), new(0, 0, radius * 0.8f), GlowKind.Spot, colour, strength);
}

static class MapBaking
{
    /// <summary>Increase it whenever the same shape gives another model, so that all pieces are baked again.</summary>
    public const int Version = 2;

    const float Scale = 0.2f, Lean = 0.16f;

    /// <summary>Directions from the map to the player, at all distances.</summary>
    static readonly Vector3[] FromAbove =
    [
        .. from x in (float[])[-0.75f, -0.4f, -0.1f, 0.1f, 0.4f, 0.75f]
           from y in (float[])[0.5f, 0.85f, 1.4f]
           select Vector3.Normalize(new(x, y, -1)),
    ];

    /// <summary>Over the title one sees raiders from the side, too.</summary>
    static readonly Vector3[] AllAround =
    [
        .. from turn in Enumerable.Range(0, 8)
           from y in (float[])[0, 0.5f, 1.1f]
           select Vector3.Normalize(new(MathF.Cos(turn * MathF.PI / 4), y, MathF.Sin(turn * MathF.PI / 4))),
    ];

    public static Model Bake(MapPieceAttribute attribute, MapPiece near, MapPiece far, int rays)
    {
        var towardsEyes = attribute.Turns ? AllAround : FromAbove;
        var (full, spare) = (Lit(near, rays, towardsEyes), Lit(far, rays, towardsEyes));
        if (attribute.Sleeps && near.Variant > 0) (full, spare) = (Nightly(full), Nightly(spare));
        return new(
            [new("", Small(full), Small(spare.Triangles < full.Triangles ? spare : full))],
            near.Glows.Any ? Small(near.Glows.ToMesh()) : null,
            Slots: [.. near.Slots.Select(slot => slot with { At = Placed(slot.At), Size = slot.Size * Scale * attribute.Size })]);

        Mesh Small(Mesh mesh) =>
            new([.. mesh.Vertices.Select(vertex => vertex with { Position = Placed(vertex.Position) })], mesh.Indices);

        // Everything leans back a little, so that its face stays visible from above. Wheels would wobble.
        Vector3 Placed(Vector3 at) => Scale * attribute.Size * (attribute.Axle > 0
            ? at with { Y = at.Y - attribute.Axle }
            : at with { Z = at.Z + MathF.Max(0, at.Y) * Lean });
    }

    /// <summary>Where nobody may go yet, night has come already.</summary>
    static Mesh Nightly(Mesh mesh) => new(
        [
            .. mesh.Vertices.Select(vertex =>
            {
                var brightness = Vector3.Dot(vertex.Colour, new(0.3f, 0.5f, 0.2f));
                var night = new Vector3(0.46f, 0.58f, 1.05f) * (0.05f + 0.62f * brightness);
                return vertex with { Colour = Vector3.Lerp(vertex.Colour, night, 0.74f) * 0.95f };
            }),
        ],
        mesh.Indices);

    static Mesh Lit(MapPiece piece, int rays, Vector3[] towardsEyes)
    {
        var shape = piece.Shape;
        shape.Subdivide(piece.Far ? 9 : 4.5f);
        var corners = shape.Corners.Count;
        // The meadow that it stands on reflects a little light.
        shape.With("#4E6E4C").Quad(new(-60, -0.05f, -60), new(60, -0.05f, -60), new(60, -0.05f, 60), new(-60, -0.05f, 60), Vector3.UnitY);
        var baker = new Baker(shape, piece.Lamps, MapLight.Evening) { ToKey = MapLight.ToKey };
        // The faces of far pieces are so large that a visible corner may be missed, so only their backs are removed.
        var seen = piece.Far
            ? [.. shape.Indices.Chunk(3).Select(t => towardsEyes.Any(ray => Vector3.Dot(shape.Corners[t[0]].Normal, ray) > 0))]
            : Hidden.Seen(shape, baker.Tree, towardsEyes);
        baker.Run(rays, seen);
        shape.Keep(seen);
        shape.Keep(t => shape.Indices[t] < corners);
        shape.Corners.RemoveRange(corners, shape.Corners.Count - corners);
        Simpler.Apply(shape, piece.Far ? 0.3f : 0.07f);
        return shape.ToMesh();
    }
}
