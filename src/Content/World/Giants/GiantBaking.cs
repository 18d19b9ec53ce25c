using System.Numerics;
using Content.World.Baking;
using Content.World.Land;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Giants;

/// <summary>
/// Lights a gatekeeper and its place together, so that its fire falls on the ground and the lanterns' light on its stones.
/// </summary>
static class GiantBaking
{
    /// <summary>Increase it whenever the same shapes give different models.</summary>
    public const int Version = 2;

    const int PlaceJoint = 1000, Left = -1;
    const float Grain = 5.5f, ArmourGrain = 9;

    /// <summary>The direction of the moonlight in these places.</summary>
    public static readonly Vector3 ToKey = Vector3.Normalize(new(-0.62f, 0.66f, -0.52f));

    public static (Model Figure, Model Place) Bake(Giant giant, int rays)
    {
        var place = giant.Place;
        Lamp[] lamps = [.. place.Lamps, .. giant.Lamps];
        bool IsArmour(int joint) => giant.Parts[joint].Name.StartsWith(Giant.ArmourName, StringComparison.Ordinal);

        var scene = new Shape();
        Join(scene, place.Shape, _ => PlaceJoint);
        Join(scene, giant.Shape, joint => IsArmour(joint) ? Left : joint);
        var baker = Light(scene, lamps, rays, Grain);
        var light = Measure(baker);

        // armour takes no light from what is under it, because that is only seen without it
        var clad = new Shape();
        Join(clad, giant.Shape, joint => joint);
        Light(clad, lamps, rays, ArmourGrain);

        var parts = giant.Parts.Select((part, joint) => Part(IsArmour(joint) ? clad : scene, joint, part.Name, part.Pivot));
        var wounds = giant.Wounds.Select(wound =>
            new ModelPart($"{Giant.WoundName} {wound.Key}", wound.Value.ToMesh(), wound.Value.ToMesh()));
        return (
            new([.. parts, .. wounds], giant.Glows.ToMesh(), Slots: [.. giant.Parts.Select(part => new Slot(part.Name, part.Pivot))]),
            new([new("", Nothing, Nothing), Part(scene, PlaceJoint, Giant.There, default), Deserted(place, rays)], place.Glows.ToMesh(),
                light));
    }

    static Mesh Nothing => new Shape().ToMesh();

    /// <summary>The place before the gatekeeper has come, and when he is gone.</summary>
    static ModelPart Deserted(LandPiece place, int rays)
    {
        var scene = new Shape();
        Join(scene, place.Shape, _ => PlaceJoint);
        Light(scene, [.. place.Lamps], rays, Grain);
        return Part(scene, PlaceJoint, Giant.Gone, default);
    }

    static void Join(Shape scene, Shape piece, Func<int, int> jointOf)
    {
        var start = scene.Corners.Count;
        scene.Corners.AddRange(piece.Corners.Select(corner => corner with { Joint = jointOf(corner.Joint) }));
        for (var t = 0; t < piece.Indices.Count; t += 3)
            if (jointOf(piece.Corners[piece.Indices[t]].Joint) != Left)
                for (var k = 0; k < 3; k++) scene.Indices.Add(piece.Indices[t + k] + start);
    }

    /// <summary>Removes what nobody sees, too.</summary>
    static Baker Light(Shape scene, Lamp[] lamps, int rays, float grain)
    {
        scene.Subdivide(grain);
        var baker = new Baker(scene, lamps, Dusk) { ToKey = ToKey };
        var seen = Hidden.SeenByPart(scene, Hidden.FromTheFront);
        baker.Run(rays, seen);
        scene.Keep(seen);
        return baker;
    }

    /// <summary>The light on whoever walks through the yard: fire before the mouth, spirit light beside it.</summary>
    static LightField Measure(Baker baker)
    {
        const int columns = 42, rows = 2;
        const float colourKept = 0.4f;
        var (start, step) = (new Vector3(-150, 4, -13), new Vector2(6, 5));
        var sides = new Vector3[columns * rows * 6];
        Parallel.For(0, columns * rows, i =>
            baker.Probe(start + new Vector3(i % columns * step.X, i / columns * step.Y, 0)).CopyTo(sides, i * 6));
        // faces keep their colour, even beside violet fire
        for (var i = 0; i < sides.Length; i++)
            sides[i] = Vector3.Lerp(new(Vector3.Dot(sides[i], new(0.36f, 0.42f, 0.22f))), sides[i], colourKept);
        return new(start, step, columns, rows, sides);
    }

    static Vector3 Dusk(Vector3 from, Vector3 ray)
    {
        if (ray.Y < -0.05f) return new(0.06f, 0.06f, 0.10f);
        var up = Vector3.Lerp(new(0.15f, 0.17f, 0.33f), new(0.09f, 0.12f, 0.30f), ray.Y);
        return up + new Vector3(0.9f, 0.42f, 0.26f) * MathF.Pow(MathF.Max(ray.Z, 0), 3) * Math.Clamp(1 - ray.Y * 2, 0, 1);
    }

    static ModelPart Part(Shape scene, int joint, string name, Vector3 pivot)
    {
        var part = scene.PartOn(joint);
        for (var i = 0; i < part.Corners.Count; i++)
            part.Corners[i] = part.Corners[i] with { Position = part.Corners[i].Position - pivot };
        Simpler.Apply(part, joint == PlaceJoint ? 0.1f : 0.14f);
        var far = Coarser.Of(part, joint == PlaceJoint ? 1.2f : 0.5f);
        Simpler.Apply(far, 0.25f);
        return new(name, part.ToMesh(), far.ToMesh());
    }
}
