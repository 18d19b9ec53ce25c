/*
 * Builds the mountains of one piece of land as a near and a far mesh, or none where it has no
 * rock. Each rock hex is cut into small triangles, whose corners get their height from the
 * distance into the rock and from folded waves. Each face then gets one normal, one colour and one
 * value for the key light, worked out from its middle.
 */
using System.Numerics;
using Content.World.Shaping;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Mountains over bare rock: one folded sheet of flat faces. The last sun lies on those in the west.</summary>
sealed class Crags(DrawnMap map, LandFields fields)
{
    const float Top = 9.5f;

    static readonly Vector3 Rock = ((Ink)"#857C8C").Colour, Foot = ((Ink)"#565466").Colour,
        Snow = ((Ink)"#C6C4D8").Colour, Alpenglow = ((Ink)"#FFC49C").Colour;

    /// <summary>
    /// A hex has at most 54 faces near and 24 far.
    /// </summary>
    public ModelPart? Build(Int2 piece)
    {
        Int2[] rocks = [.. Ground.HexesOf(piece).Where(hex => map.Land(hex) == Terrain.Rock)];
        return rocks.Length == 0 ? null : new($"crags {piece.x} {piece.y}", Build(rocks, 3), Build(rocks, 2));
    }

    /// <param name="parts">Into how many each edge of a hex is split.</param>
    Mesh Build(Int2[] rocks, int parts)
    {
        List<Vertex> vertices = [];
        foreach (var hex in rocks)
            for (var side = 0; side < 6; side++)
            {
                var (a, b) = (Hexes.Corners[side] / parts, Hexes.Corners[(side + 1) % 6] / parts);
                for (var i = 0; i < parts; i++)
                    for (var k = 0; k < parts - i; k++)
                    {
                        var at = hex.Middle + a * i + b * k;
                        Face(at, at + a, at + b);
                        // The triangle pointing the other way; in the last row it would lie
                        // outside the hex.
                        if (i + k < parts - 1) Face(at + a, at + a + b, at + b);
                    }
            }
        // Faces share no vertices, which keeps them flat, so the indices just count up.
        return new([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);

        void Face(Vector2 first, Vector2 second, Vector2 third)
        {
            var (a, b, c) = (Place(first), Place(second), Place(third));
            // Drops faces that lie at the bottom: outside the rock all three corners are at -0.05,
            // together -0.15.
            if (a.Y + b.Y + c.Y < 0.1f) return;
            var normal = Vector3.Normalize(Vector3.Cross(c - a, b - a));
            // Normals must point up; swapping two corners turns the winding along with the normal.
            if (normal.Y < 0) (b, c, normal) = (c, b, -normal);
            var middle = (a + b + c) / 3;
            var high = middle.Y / Top + 0.12f * (Waves.At(new(middle.X, middle.Z), 2, 52, 1) - 0.5f);
            var colour = Vector3.Lerp(Foot, Rock, Math.Clamp(high * 2.6f, 0, 1));
            var top = Vector3.Dot(normal, MapLight.ToKey) > 0.5f ? Alpenglow : Snow;
            // Snow begins at 0.34 of the height and is fullest at about 0.55.
            colour = Vector3.Lerp(colour, top, Math.Clamp((high - 0.34f) * 4.5f, 0, 0.95f));
            var light = MapLight.Skylight(normal) * (0.35f + 0.6f * Math.Clamp(high * 2.5f, 0, 1));
            var key = Key(middle);
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c]) vertices.Add(new(corner, normal, colour, light, joint: key));
        }
    }

    /// <summary>
    /// Sunk a little, so that the rim goes under the flat ground, which lies at 0.
    /// </summary>
    Vector3 Place(Vector2 at) => new(at.X, Height(at) - 0.05f, at.Y);

    float Height(Vector2 at)
    {
        var inside = fields.Rock(at);
        if (inside <= 0) return 0;
        var rise = Math.Clamp(inside / 6.5f, 0, 1);
        var bent = at + 2.2f * new Vector2(Waves.At(at, 6, 53, 1) - 0.5f, Waves.At(at, 6, 54, 1) - 0.5f);
        var ridges = MathF.Pow(Ridge(bent, 8.5f, 50) * 0.74f + Ridge(bent, 3.1f, 51) * 0.26f, 2.3f);
        // A low step at the rim, then ridges that grow until 6.5 within the rock: 3.25 inside with
        // ridges of 0.5 gives 0.7 + 9.5 * 0.5 * 0.585, about 3.5.
        return MathF.Min(1, inside / 0.7f) * 0.7f + Top * rise * (0.06f + 1.05f * ridges);
    }

    /// <summary>Folds the waves, so that their middle becomes a sharp ridge.</summary>
    static float Ridge(Vector2 at, float length, int salt) => 1 - MathF.Abs(2 * Waves.At(at, length, salt, 1) - 1);

    /// <summary>Follows the way to the key light, and looks whether a ridge is higher.</summary>
    float Key(Vector3 from)
    {
        // Eight steps of 0.9; the first ridge more than 0.1 above the line leaves only 0.15 of the
        // light.
        for (var i = 1; i < 9; i++)
        {
            var at = from + MapLight.ToKey * (i * 0.9f);
            if (Height(new(at.X, at.Z)) > at.Y + 0.1f) return 0.15f;
        }
        return 1;
    }
}
