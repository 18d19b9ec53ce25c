using System.Numerics;
using Content.World.Shaping;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace Content.World.Map;

/// <summary>
/// The pieces of the kingdom map by name. Each is the packed model of its name; what has none yet is a plain box, as large as the piece
/// will be. They are looks only: the game puts them into objects that know what a building does.
/// </summary>
static class MapPieces
{
    public const int HoldSizes = 8;

    static readonly (string Name, Vector3 Size, string Ink)[] Pieces =
    [
        .. Enumerable.Range(1, HoldSizes).Select(size => (Hold(size), new Vector3(2.6f + size * 0.2f, 2.5f + size * 0.6f, 2.4f), "#8C6F66")),
        ("map-camp", new(3.4f, 1.6f, 3), "#B5653A"),
        ("map-crystal-cave", new(3.4f, 2.2f, 3), "#3F8FB0"),
        ("map-gatekeeper-1", new(9, 9, 5), "#6A5080"),
        ("map-gatekeeper-2", new(8, 8.5f, 5), "#7A4A78"),
        ("map-citadel-rook", new(4, 9, 4), "#77708C"),
        ("map-citadel-quarry", new(6, 4, 5), "#857C8C"),
        ("map-citadel-bastion", new(7, 6, 5), "#77708C"),
        ("map-citadel", new(9, 12, 6), "#6E6788"),
        ("map-terrace-quarry", new(3, 1.2f, 2.6f), "#A29A8C"),
        ("map-spirit-well", new(2.4f, 1.6f, 2.4f), "#8F62C4"),
        ("map-watch-lamp", new(1.2f, 2.9f, 1.2f), "#D9A24E"),
        ("map-bath-house", new(3, 2, 2.4f), "#5E9AA0"),
        ("map-toll-bridge", new(3, 1.4f, 2.2f), "#A07E58"),
        ("map-stone-yard", new(3, 1.2f, 2.6f), "#8E8A94"),
        ("map-airship", new(3, 1.2f, 1.4f), "#E4572E"),
    ];

    /// <summary>The hold of a player, from 1 for the smallest to <see cref="HoldSizes"/>.</summary>
    public static string Hold(int size) => $"map-hold-{size}";

    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> Undrawn()
    {
        var drawn = Directory.EnumerateFiles(PackedContent.PathOf("world"), "map-*.model")
            .Select(file => Path.GetFileNameWithoutExtension(file).Split('~')[0]).ToHashSet();
        return Pieces.Where(piece => !drawn.Contains(piece.Name)).Select(piece =>
        {
            var mesh = new Lazy<Mesh>(() => Box(piece.Size, piece.Ink));
            return (piece.Name, (Func<SceneObject>)(() =>
                new SceneObject("").With(new MeshRenderer { Mesh = mesh.Value, SharedMaterial = ModelObjects.Lit })));
        });
    }

    static Mesh Box(Vector3 size, string ink)
    {
        var shape = new Shape().With(ink);
        shape.Box(new(0, size.Y / 2, 0), size, hidden: Sides.Bottom);
        for (var i = 0; i < shape.Corners.Count; i++) shape.Corners[i] = shape.Corners[i] with { Light = new(0.35f), Key = 1 };
        return shape.ToMesh();
    }
}
