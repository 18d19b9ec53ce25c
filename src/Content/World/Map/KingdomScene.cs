using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.Kingdoms;
using ZarnCore;

namespace Content.World.Map;

/// <summary>The land of the kingdom map.</summary>
static class KingdomScene
{
    /// <summary>Water, the four lands and bare rock.</summary>
    static readonly Vector3[] Colours =
    [
        default, new(0.15f, 0.26f, 0.11f), new(0.28f, 0.2f, 0.36f), new(0.39f, 0.28f, 0.08f), new(0.07f, 0.21f, 0.19f),
        new(0.09f, 0.09f, 0.13f),
    ];

    static readonly Lazy<Mesh> Land = new(BuildLand);

    [Template("kingdomsscene")]
    public static SceneObject Scenery() =>
        new SceneObject("").With(new MeshRenderer { Mesh = Land.Value, SharedMaterial = ModelObjects.Lit });

    static Mesh BuildLand()
    {
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        for (var id = 1; id <= HexGrid.Width * HexGrid.Height; id++)
        {
            var hex = HexGrid.HexOf(id);
            if (MapHexBinaryData.Instance.GetHexCoordValue(hex) is not (> 0 and var ground)) continue;
            var (first, middle) = (vertices.Count, KingdomMapHelper.GetHexWorldPos(hex));
            foreach (var corner in KingdomMapHelper.HexPoint)
                vertices.Add(new(middle + corner * 0.97f, Vector3.UnitY, Colours[ground], new(0.35f), joint: 1));
            for (var i = 2; i < 6; i++) indices.AddRange([first, first + i, first + i - 1]);
        }
        return new([.. vertices], [.. indices]);
    }
}
