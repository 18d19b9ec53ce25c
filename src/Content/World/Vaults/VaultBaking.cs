using System.Numerics;
using Content.World.Baking;
using Content.World.Land;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Vaults;

/// <summary>
/// Bakes vaults and their terrace twice: in the dusk, with the lid shut, and in the light of an open vault. The flash of the opening hides
/// the change.
/// </summary>
static class VaultBaking
{
    /// <summary>Increase it whenever the same shapes give another model.</summary>
    public const int Version = 2;

    /// <summary>The names of the parts. Each is there once for the shut vault and once for the open one.</summary>
    public const string Body = "body", Lid = "lid", Shut = "shut", Open = "open";

    /// <summary>The slots: the lid's axis with its angle as size, and the opening with its width.</summary>
    public const string Hinge = "hinge", Mouth = "mouth";

    const int Ground = 1000;

    /// <summary>The vault may be turned and thrown about, so no part of it is left out.</summary>
    public static Model Bake(Vault vault, int rays) => new(
        [new("", new([], []), new([], [])), .. PartsOf(vault, isOpen: false, rays), .. PartsOf(vault, isOpen: true, rays)],
        ShineOf(vault).ToMesh(),
        Slots: [new(Hinge, vault.Hinge, vault.Opens), new(Mouth, vault.Mouth, vault.Wide)]);

    /// <summary>The terrace, with the light for the people on it.</summary>
    public static Model BakeTerrace(LandPiece land, Vault vault, bool isOpen, int rays)
    {
        var scene = new Shape();
        Join(scene, land.Shape, Matrix4x4.Identity, Ground);
        scene.Subdivide(6);
        var corners = scene.Corners.Count;
        var (terrace, up) = (new Shape(), Matrix4x4.CreateTranslation(0, Terrace.Top, 0));
        terrace.Corners.AddRange(scene.Corners);
        terrace.Indices.AddRange(scene.Indices);
        Join(scene, vault.Shape.PartOn(Vault.Body), up, Vault.Body);
        Join(scene, vault.Shape.PartOn(Vault.Lid), isOpen ? vault.Opened * up : up, Vault.Lid);
        var baker = new Baker(
            scene,
            [.. land.Lamps, .. isOpen ? vault.Lamps.Select(lamp => lamp with { At = lamp.At + new Vector3(0, Terrace.Top, 0) }) : []],
            Evening)
        { ToKey = Terrace.ToKey };
        // The vault moves, so nothing behind it is left out. Of itself, only the shadow is needed.
        var seen = Hidden.Seen(terrace, new(terrace), Hidden.FromTheFront);
        baker.Run(rays, [.. seen, .. new bool[(scene.Indices.Count - terrace.Indices.Count) / 3]]);
        var light = Measure(baker);
        for (var i = 0; i < corners; i++) terrace.Corners[i] = scene.Corners[i] with { Joint = 0 };
        terrace.Keep(seen);
        Simpler.Apply(terrace, 0.1f);
        return new([new("", terrace.ToMesh(), Coarser.Of(terrace, 0.6f).ToMesh())], land.Glows.ToMesh(), light);
    }

    static IEnumerable<ModelPart> PartsOf(Vault vault, bool isOpen, int rays)
    {
        var near = new LandPiece(11);
        Terrace.Dais(near.Shape);
        var scene = new Shape();
        Join(scene, vault.Shape.PartOn(Vault.Body), Matrix4x4.Identity, Vault.Body);
        Join(scene, vault.Shape.PartOn(Vault.Lid), isOpen ? vault.Opened : Matrix4x4.Identity, Vault.Lid);
        scene.Subdivide(4);
        Join(scene, near.Shape, Matrix4x4.CreateTranslation(0, -Terrace.Top, 0), Ground);
        Lamp[] lamps = [.. Terrace.Lanterns.Select(lamp => lamp with { At = lamp.At - new Vector3(0, Terrace.Top, 0) })];
        new Baker(scene, [.. lamps, .. isOpen ? vault.Lamps : []], Evening) { ToKey = Terrace.ToKey }.Run(rays);
        yield return Part(scene, Vault.Body, Matrix4x4.Identity, $"{(isOpen ? Open : Shut)} {Body}");
        Matrix4x4.Invert(vault.Opened, out var shut);
        yield return Part(
            scene, Vault.Lid, (isOpen ? shut : Matrix4x4.Identity) * Matrix4x4.CreateTranslation(-vault.Hinge),
            $"{(isOpen ? Open : Shut)} {Lid}");
    }

    static ModelPart Part(Shape scene, int joint, Matrix4x4 back, string name)
    {
        var part = scene.PartOn(joint);
        for (var i = 0; i < part.Corners.Count; i++) part.Corners[i] = Placed(part.Corners[i], back);
        Simpler.Apply(part, 0.08f);
        return new(name, part.ToMesh(), Coarser.Of(part, 0.5f).ToMesh());
    }

    /// <summary>The glow over the gold.</summary>
    static Glows ShineOf(Vault vault)
    {
        var shine = new Glows();
        shine.Halo(vault.Mouth + new Vector3(0, 1.6f, -1), vault.Wide * 0.85f, vault.Shine, 0.2f);
        shine.Halo(vault.Mouth + new Vector3(0, 0.9f, -1.5f), vault.Wide * 0.42f, "#FFF2C8", 0.24f);
        return shine;
    }

    static void Join(Shape scene, Shape piece, Matrix4x4 place, int joint)
    {
        var start = scene.Corners.Count;
        scene.Corners.AddRange(piece.Corners.Select(corner => Placed(corner, place) with { Joint = joint }));
        scene.Indices.AddRange(piece.Indices.Select(index => index + start));
    }

    static Corner Placed(Corner corner, Matrix4x4 place) => corner with
    {
        Position = Vector3.Transform(corner.Position, place),
        Normal = Vector3.TransformNormal(corner.Normal, place),
    };

    static LightField Measure(Baker baker)
    {
        const int columns = 14, rows = 2;
        var (start, step) = (new Vector3(-26, 4, -9), new Vector2(4, 6));
        var sides = new Vector3[columns * rows * 6];
        Parallel.For(0, columns * rows, i =>
            baker.Probe(start + new Vector3(i % columns * step.X, i / columns * step.Y, 0)).CopyTo(sides, i * 6));
        return new(start, step, columns, rows, sides);
    }

    static Vector3 Evening(Vector3 from, Vector3 ray)
    {
        if (ray.Y < -0.05f) return new(0.08f, 0.08f, 0.12f);
        var up = Vector3.Lerp(new(0.24f, 0.25f, 0.42f), new(0.14f, 0.19f, 0.40f), ray.Y);
        return up + new Vector3(0.9f, 0.46f, 0.26f) * MathF.Pow(MathF.Max(ray.Z, 0), 3) * Math.Clamp(1 - ray.Y * 2, 0, 1);
    }
}
