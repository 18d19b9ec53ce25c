/*
 * Shapes one piece of land from an ellipse with a wavy outline: its meadow, its cliff and the
 * distance of a place to its edge. Wobble defines the outline for both Within and Edge, so the
 * painted sheet and the meshes agree about where the land ends. Meadow and Cliff take the same 46
 * points from Edge, which lets them meet without gaps. Results depend only on the record's values
 * and the arguments, with Salt making one shelf differ from another.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Campaign;

/// <summary>The colours of a chapter's land.</summary>
/// <param name="Ledges">What lies wherever the cliffs are less steep, such as snow.</param>
sealed record Soils(Ink Grass, Ink Patches, Ink Rock, Ink Foot, Ink LastSun, Ink? Ledges = null);

/// <summary>A flat piece of land with cliffs all around, on which people live. Shelves may lean into each other.</summary>
sealed record Shelf(Vector2 At, Vector2 Radius, float Top, int Salt)
{
    /// <summary>Its colours, when they aren't those of the chapter.</summary>
    public Soils? Soils { get; init; }

    const int Parts = 46;
    /// <summary>
    /// Below the sea, so that no gap shows at the waterline.
    /// </summary>
    const float Bottom = Ground.Sea - 0.7f;

    /// <summary>
    /// Shares of the way from the middle to the edge. The last must be exactly 1, since Meadow
    /// lowers that ring and the cliff begins there.
    /// </summary>
    static readonly float[] Rings = [0.45f, 0.8f, 1];

    /// <summary>How far within its edge a place is, nearly; less than 0 outside.</summary>
    public float Within(Vector2 at)
    {
        // Divides how far the place is from the outline by how quickly that measure changes there.
        // On a circle of radius 10, a place 8 from the middle has near = 0.8 and steep = 0.08,
        // which gives 0.8 * 0.2 / 0.08 = 2. In the very middle steep is 0, so the smaller radius
        // is returned instead.
        var away = at - At;
        var radius = Radius * Wobble(MathF.Atan2(away.Y / Radius.Y, away.X / Radius.X));
        var (near, steep) = ((away / radius).Length(), (away / (radius * radius)).Length());
        return steep < 1e-4f ? MathF.Min(radius.X, radius.Y) : near * (1 - near) / steep;
    }

    /// <summary>What people walk on.</summary>
    public Mesh Meadow(Soils soils)
    {
        // Corner 0 is the middle; after it come the rings, so that part p of ring r is corner 1 +
        // r * 46 + p.
        List<Vertex> vertices = [Corner(At, 0)];
        List<int> indices = [];
        // The outermost ring lies 0.12 lower, just where the first row of the cliff starts.
        foreach (var ring in Rings)
            for (var part = 0; part < Parts; part++) vertices.Add(Corner(Edge(part, ring), ring == 1 ? 0.12f : 0));
        for (var part = 0; part < Parts; part++)
        {
            // The last part joins the first again and closes the ring.
            var next = (part + 1) % Parts;
            indices.AddRange([0, 1 + part, 1 + next]);
            for (var ring = 0; ring < Rings.Length - 1; ring++)
            {
                int a = 1 + ring * Parts + part, b = 1 + ring * Parts + next;
                indices.AddRange([a, b + Parts, b, a, a + Parts, b + Parts]);
            }
        }
        return new([.. vertices], [.. indices]);

        Vertex Corner(Vector2 at, float lower)
        {
            // Houses need flat ground, so hills are only light.
            var normal = Vector3.Normalize(new(Slope(Vector2.UnitX), 0.6f, Slope(Vector2.UnitY)));
            // Patches begin where the waves exceed 0.4 and are strongest, at 0.9, from 0.58 on.
            var patch = Math.Clamp((Waves.At(at, 11, 84, 3) - 0.4f) * 5, 0, 0.9f);
            var colour = Vector3.Lerp(soils.Grass.Colour, soils.Patches.Colour, patch);
            return new(new(at.X, Top - lower, at.Y), normal, colour, MapLight.Skylight(normal), joint: 1);

            // Compares the waves 0.3 before and behind the place. Only the normal leans; the
            // ground itself stays level.
            float Slope(Vector2 way) => 1.5f * (Waves.At(at - way * 0.3f, 9, 70, 2) - Waves.At(at + way * 0.3f, 9, 70, 2));
        }
    }

    /// <summary>The line that runs around it in that distance.</summary>
    public Vector2[] Around(float distance) =>
        [.. Enumerable.Range(0, Parts).Select(part => Edge(part, 1))
            .Select(edge => edge + Vector2.Normalize((edge - At) / Radius) * distance)];

    /// <summary>Folded rock below the edge. Every face has a light of its own, and lamps nearby warm it.</summary>
    public Mesh Cliff(Soils soils, IReadOnlyCollection<Vector3> lamps)
    {
        var deep = Top - 0.1f - Bottom;
        // Rows about 2.1 high: a depth of 9 gives 4 of them.
        var rows = Math.Clamp((int)MathF.Round(deep / 2.1f), 2, 6);
        List<Vertex> vertices = [];
        for (var part = 0; part < Parts; part++)
            for (var row = 0; row < rows; row++)
            {
                Vector3 a = Place(part, row), b = Place(part + 1, row), c = Place(part + 1, row + 1), d = Place(part, row + 1);
                // The diagonal changes from one field to the next like on a chessboard, so that
                // the folds don't all run the same way.
                if ((part + row) % 2 == 0)
                {
                    Face(a, b, c);
                    Face(a, c, d);
                }
                else
                {
                    Face(a, b, d);
                    Face(b, c, d);
                }
            }
        // Faces share no corners, as each has its own normal, colour and light; so the indices
        // simply count up.
        return new([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);

        Vector3 Place(int part, int row)
        {
            // Must come before edge and dice: part 46 then gives exactly the places of part 0, and
            // the cliff closes.
            part %= Parts;
            var (edge, t, dice) = (Edge(part, 1), (float)row / rows, new Int2(part, row * 7 + Salt));
            if (row == 0) return new(edge.X, Top - 0.12f, edge.Y);
            // the turf hangs over, and ledges stick out below it
            var (rough, broad) = (MathF.Min(1, deep / 5), MathF.Min(1, deep / 6));
            // Starts 0.25 under the turf and moves outwards with depth. Low cliffs are calmer: a
            // depth of 3 takes 0.6 of the roughness and half of the spread.
            var push = -0.25f + 1.5f * t * broad
                + ((dice.Dice(3) - 0.5f) * 0.7f + (Waves.At(edge, 3.4f, 61 + row % 2, 1) - 0.5f) * 2.2f) * rough;
            var at = edge + Vector2.Normalize((edge - At) / Radius) * push;
            return new(at.X, Top - deep * t - (row == rows ? 0 : (dice.Dice(4) - 0.5f) * 0.9f), at.Y);
        }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            var middle = (a + b + c) / 3;
            var normal = Vector3.Normalize(Vector3.Cross(c - a, b - a));
            // A normal that points to the middle of the shelf is turned round, and two corners are
            // swapped so that their order still fits it.
            if (Vector2.Dot(new(normal.X, normal.Z), new Vector2(middle.X, middle.Z) - At) < 0) (b, c, normal) = (c, b, -normal);
            if (normal.Z > 0.75f) return; // nobody sees the back
            // The layer depends on height and Salt alone, so its bands run level around the shelf.
            var (high, layer) = (middle.Y - Ground.Sea, 0.86f + 0.28f * Waves.At(new(middle.Y * 2.2f, Salt), 1, 5, 1));
            var colour = Vector3.Lerp(soils.Foot.Colour, soils.Rock.Colour, Math.Clamp(high / 3.2f, 0, 1)) * layer;
            if (Vector3.Dot(normal, MapLight.ToKey) > 0.35f)
                colour = Vector3.Lerp(colour, soils.LastSun.Colour, 0.08f + 0.4f * Math.Clamp(high / 9, 0, 1));
            // Ledges begin to show at a normal.Y of 0.16 and cover 0.95 of the colour from 0.35
            // on.
            if (soils.Ledges is { } ledges) colour = Vector3.Lerp(colour, ledges.Colour, Math.Clamp((normal.Y - 0.16f) * 5, 0, 0.95f));
            var light = MapLight.Skylight(normal) * (0.5f + 0.5f * Math.Clamp((middle.Y - Bottom) / 4, 0, 1));
            foreach (var lamp in lamps) light += Lamplight(lamp - middle, normal);
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c]) vertices.Add(new(corner, normal, colour, light, joint: 1));
        }
    }

    static Vector3 Lamplight(Vector3 way, Vector3 normal)
    {
        // A squared distance, so lamps reach about 7.7 units. The last factor of the light falls
        // to 0 there, which avoids a visible border.
        const float reach = 60;
        var far = way.LengthSquared();
        if (far >= reach) return default;
        var facing = MathF.Max(0, Vector3.Dot(normal, way / MathF.Sqrt(far)) * 0.7f + 0.3f);
        return new Vector3(1, 0.52f, 0.2f) * (facing * 3.2f / (1.4f + far) * (1 - far / reach));
    }

    /// <summary>
    /// Whole multiples of the angle make the outline meet itself after a full turn. The result
    /// stays between 0.745 and 1.055.
    /// </summary>
    float Wobble(float angle) =>
        0.9f + 0.075f * MathF.Sin(angle * 3 + Salt) + 0.05f * MathF.Sin(angle * 5 + Salt * 2.3f)
        + 0.03f * MathF.Sin(angle * 11 + Salt * 1.7f);

    /// <summary>
    /// The angle is that of the ellipse before stretching, the same that Within gets back by
    /// dividing by Radius.
    /// </summary>
    Vector2 Edge(int part, float share)
    {
        var angle = part % Parts * MathF.Tau / Parts;
        var (sin, cos) = MathF.SinCos(angle);
        return At + new Vector2(cos, sin) * Radius * Wobble(angle) * share;
    }
}
