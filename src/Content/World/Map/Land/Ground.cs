using System.Numerics;
using Content.World.Shaping;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>
/// The ground of the kingdom: flat where people build, falling to the sea at the shore. What looks like hills there is only light. It comes
/// in pieces, so that those outside the picture aren't drawn.
/// </summary>
sealed class Ground(DrawnMap map, LandFields fields)
{
    /// <summary>The length and width of a piece in hexes.</summary>
    public const int Piece = 12;

    public const float Sea = -0.55f;
    const float Deepest = -1.15f;

    /// <summary>The longest edges at the shore, and how much the light may differ, seen from near and from far.</summary>
    static readonly (float Edge, float Tolerance) Near = (0.62f, 0.05f), Far = (1.25f, 0.14f);

    static readonly Ink Heather = "#927CA6";

    static readonly Dictionary<Terrain, Ink> Grass = new()
    {
        [Terrain.UpperShelf] = "#6C8A5C",
        [Terrain.LampCoast] = "#66858A",
        [Terrain.Millstairs] = "#A8904F",
        [Terrain.DrownedReach] = "#4B7F78",
        [Terrain.Rock] = "#787286",
    };

    public static IEnumerable<Int2> HexesOf(Int2 piece) =>
        from x in Enumerable.Range(piece.x * Piece, Piece) from y in Enumerable.Range(piece.y * Piece, Piece) select new Int2(x, y);

    /// <summary>One wide sheet below all land. The land sheet tells how deep it is.</summary>
    public static Mesh Water()
    {
        const float left = -350, right = 720, front = -740, back = 360;
        const int cells = 12;
        List<Vertex> vertices = [];
        List<int> indices = [];
        for (var row = 0; row <= cells; row++)
            for (var column = 0; column <= cells; column++)
            {
                var at = new Vector3(float.Lerp(left, right, (float)column / cells), Sea, float.Lerp(front, back, (float)row / cells));
                vertices.Add(new(at, Vector3.UnitY, Vector3.One, Vector3.One, joint: 1));
                if (row == cells || column == cells) continue;
                var a = row * (cells + 1) + column;
                indices.AddRange([a, a + 1, a + cells + 2, a, a + cells + 2, a + cells + 1]);
            }
        return new([.. vertices], [.. indices]);
    }

    public ModelPart? Build(Int2 piece)
    {
        var near = Build(piece, Near.Edge, Near.Tolerance);
        return near.Triangles == 0 ? null : new($"ground {piece.x} {piece.y}", near, Build(piece, Far.Edge, Far.Tolerance));
    }

    Mesh Build(Int2 piece, float longest, float tolerance)
    {
        var shape = new Shape();
        Dictionary<(int, int), int> known = [];
        foreach (var hex in HexesOf(piece))
        {
            if (map.IsWater(hex) && Enumerable.Range(0, 6).All(side => map.IsWater(hex.Next(side)))) continue;
            var middle = CornerAt(hex.Middle);
            for (var side = 0; side < 6; side++)
                shape.Indices.AddRange(
                    [middle, CornerAt(hex.Middle + Hexes.Corners[(side + 1) % 6]), CornerAt(hex.Middle + Hexes.Corners[side])]);
        }
        shape.Subdivide(MiddleOf);
        shape.Keep(t => Enumerable.Range(t, 3).Max(i => shape.Corners[shape.Indices[i]].Position.Y) > Sea - 0.12f);
        // All light counts when corners are removed; what is stored is the light of the sky.
        Relight(corner => MapLight.Skylight(corner.Normal) + new Vector3(1.2f * MathF.Max(0, Vector3.Dot(corner.Normal, MapLight.ToKey))));
        Simpler.Apply(shape, tolerance);
        Relight(corner => MapLight.Skylight(corner.Normal));
        return shape.ToMesh();

        int CornerAt(Vector2 at)
        {
            var key = ((int)MathF.Round(at.X * 16), (int)MathF.Round(at.Y * 16));
            if (known.TryGetValue(key, out var place)) return place;
            shape.Corners.Add(Corner(at));
            return known[key] = shape.Corners.Count - 1;
        }

        // Near the shore edges are split until they can follow it.
        int MiddleOf(int a, int b)
        {
            var (from, to) = (shape.Corners[a].Position, shape.Corners[b].Position);
            var (first, second) = (new Vector2(from.X, from.Z), new Vector2(to.X, to.Z));
            var length = Vector2.Distance(first, second);
            if (length < longest) return -1;
            var inland = fields.Inland((first + second) / 2);
            return inland < length * 0.5f + 0.3f && inland > -length * 0.5f - 1.2f ? CornerAt((first + second) / 2) : -1;
        }

        void Relight(Func<Corner, Vector3> light)
        {
            for (var i = 0; i < shape.Corners.Count; i++) shape.Corners[i] = shape.Corners[i] with { Light = light(shape.Corners[i]) };
        }
    }

    Corner Corner(Vector2 at)
    {
        const float step = 0.2f;
        return new()
        {
            Position = new(at.X, Height(at), at.Y),
            Normal = Vector3.Normalize(new(
                Rise(at - new Vector2(step, 0)) - Rise(at + new Vector2(step, 0)),
                2 * step,
                Rise(at - new Vector2(0, step)) - Rise(at + new Vector2(0, step)))),
            Colour = Colour(at),
            Key = 1,
        };

        float Rise(Vector2 place) => Height(place) + 1.9f * Waves.At(place, 15, 70, 2);
    }

    /// <summary>The shore is a beach in some places and a broken edge in others.</summary>
    float Height(Vector2 at)
    {
        var inland = fields.Inland(at);
        if (inland > 0.4f) return 0;
        var steep = Math.Clamp((Waves.At(at, 17, 60, 2) - 0.44f) * 7, 0, 1);
        var start = float.Lerp(0.4f, 0.05f, steep);
        var t = Math.Clamp((start - inland) / float.Lerp(1.9f, 0.55f, steep), 0, 1);
        return Deepest * float.Lerp(t * t * (3 - 2 * t), MathF.Sqrt(t), steep);
    }

    /// <summary>Kinds of land run into each other; grass is drier here and there, and the Lamp Coast is covered with heather.</summary>
    Vector3 Colour(Vector2 at)
    {
        var (sum, total) = (Vector3.Zero, 0f);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            var land = map.Land(Hexes.At(at + (i == 6 ? default : new Vector2(cos, sin) * 1.7f)));
            if (land == Terrain.Water) continue;
            sum += Grass[land].Colour;
            total++;
        }
        var grass = total == 0 ? Grass[Terrain.UpperShelf].Colour : sum / total;
        if (map.Land(Hexes.At(at)) == Terrain.LampCoast)
            return Vector3.Lerp(grass, Heather.Colour, Math.Clamp((Waves.At(at, 19, 84, 3) - 0.42f) * 5, 0, 0.85f));
        var dry = Math.Clamp((Waves.At(at, 26, 80) - 0.45f) * 3, 0, 1);
        return Vector3.Lerp(grass, grass * new Vector3(1.35f, 1.12f, 0.72f), dry * 0.7f);
    }
}
