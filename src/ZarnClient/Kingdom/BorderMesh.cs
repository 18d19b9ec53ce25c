using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// A line of light around some land on the kingdom map: bright at the edge, fading inwards. Holes and islands get lines of their own.
/// </summary>
public static class BorderMesh
{
    const float Height = 0.2f;

    /// <summary>How far inside the edge, and how visible there.</summary>
    static readonly (float In, float Cover)[] Rows = [(0.02f, 0), (0.07f, 1), (0.21f, 1), (0.30f, 0.34f), (1.25f, 0)];

    public static Mesh Around(IReadOnlySet<Int2> land, Color color) => Around([land], color);

    /// <summary>Each hex for itself.</summary>
    public static Mesh Each(IEnumerable<Int2> hexes, Color color) => Around(hexes.Select(hex => new HashSet<Int2> { hex }), color);

    /// <summary>A white line around what the player has chosen.</summary>
    /// <param name="size">In hexes; buildings can be wider than their own.</param>
    public static SceneObject Mark(Int2 hex, float size = 1)
    {
        var line = new SceneObject("line").With(new MeshRenderer
        {
            Mesh = Each([Int2.zero], Color.White), SharedMaterial = FlatMaterial.Of(null),
        });
        line.Transform.LocalPosition = -KingdomMapHelper.GetHexWorldPos(Int2.zero);
        var mark = new SceneObject("Highlight").Add(line);
        mark.Transform.LocalPosition = KingdomMapHelper.GetHexWorldPos(hex);
        mark.Transform.LocalScale = new(size, 1, size);
        return mark;
    }

    static Mesh Around(IEnumerable<IReadOnlySet<Int2>> lands, Color color)
    {
        List<Vertex> vertices = [];
        List<int> indices = [];
        foreach (var edges in lands.Select(Edges))
            while (edges.Count > 0)
            {
                List<Vector2> loop = [];
                for (var at = edges.Keys.First(); edges.Remove(at, out var edge); at = KeyOf(edge.To)) loop.Add(edge.From);
                Add(loop);
            }
        return new([.. vertices], [.. indices]);

        void Add(List<Vector2> loop)
        {
            var first = vertices.Count;
            for (var i = 0; i <= loop.Count; i++)
            {
                var (before, at, after) = (loop[(i + loop.Count - 1) % loop.Count], loop[i % loop.Count], loop[(i + 1) % loop.Count]);
                var (a, b) = (Inward(before, at), Inward(at, after));
                var inward = (a + b) / (1 + Vector2.Dot(a, b));
                foreach (var (inside, cover) in Rows)
                {
                    var place = at + inward * inside;
                    vertices.Add(FlatMaterial.Vertex(new(place.X, Height, place.Y), default, color.WithAlpha(cover * color.A)));
                }
            }
            for (var i = 0; i < loop.Count; i++)
                for (var row = 0; row + 1 < Rows.Length; row++)
                {
                    var a = first + i * Rows.Length + row;
                    indices.AddRange([a, a + 1, a + Rows.Length + 1, a, a + Rows.Length + 1, a + Rows.Length]);
                }
        }
    }

    /// <summary>The edges between the land and what doesn't belong to it, by where they begin.</summary>
    static Dictionary<(int, int), (Vector2 From, Vector2 To)> Edges(IReadOnlySet<Int2> land)
    {
        Dictionary<(int, int), (Vector2 From, Vector2 To)> edges = [];
        foreach (var hex in land)
        {
            var middle = KingdomMapHelper.GetHexWorldPos(hex);
            for (var side = 0; side < 6; side++)
            {
                if (land.Contains(hex + HexGrid.Offset(hex.x, side))) continue;
                var (from, to) = (middle + KingdomMapHelper.HexPoint[side], middle + KingdomMapHelper.HexPoint[(side + 1) % 6]);
                edges[KeyOf(new(from.X, from.Z))] = (new(from.X, from.Z), new(to.X, to.Z));
            }
        }
        return edges;
    }

    /// <summary>The way round goes with the sun, so the land lies to the right.</summary>
    static Vector2 Inward(Vector2 from, Vector2 to)
    {
        var along = Vector2.Normalize(to - from);
        return new(along.Y, -along.X);
    }

    static (int, int) KeyOf(Vector2 place) => ((int)MathF.Round(place.X), (int)MathF.Round(place.Y / (KingdomMapHelper.HexHeight / 2)));
}
