/*
 * Builds the model of one chapter as a list of named parts, which ChapterPacking writes to a file
 * and reads back when the chapter is shown. Build takes meadows and cliffs from the shelves and
 * bridges from the ways, and the private methods add water, clouds, sun, washing, garlands and
 * waterfalls. Level cliffs and garlands are built twice, dark and lit, with light baked into their
 * corners, so both states are ready beforehand. The methods share no changing state; a garland and
 * its glow fit together because both take their points from OnRope.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Campaign;

/// <summary>
/// What is made for one chapter only: its land and sea, water and ropes, clouds and sun. The first word of a part's name is its material.
/// What changes with the player's progress has a longer name.
/// </summary>
sealed class ChapterLand(Chapter chapter, ChapterWays ways)
{
    /// <summary>
    /// The material ends at the first space of a part's name, so none of these words may contain a
    /// space.
    /// </summary>
    public const string Turf = "turf", Solid = "solid", Sea = "sea", Light = "light", Cloud = "cloud", Flow = "flow", Veil = "veil",
        Snow = "snow";

    /// <summary>
    /// Depth along the camera's axis, not length of the ray, since Outlook.Behind doesn't
    /// normalise. With the eye 80 before the middle, 150 ends 70 beyond it.
    /// </summary>
    const float SunDistance = 150;

    /// <summary>
    /// Lamp colour of the dark garlands; the lit ones take Palette.LampGlass instead.
    /// </summary>
    static readonly Ink Unlit = "#39435E";

    /// <summary>
    /// The bool is written as True or False, so level 2 when lit gives "solid cliff 2 True".
    /// Whoever looks up a part should build its name here too.
    /// </summary>
    public static string CliffOf(int level, bool lit) => $"{Solid} cliff {level} {lit}";
    public static string RopesOf(int way, bool lit) => $"{Solid} ropes {way} {lit}";
    /// <summary>
    /// Only the glow around the lamps, which is why there is no lit flag: it has no dark
    /// counterpart.
    /// </summary>
    public static string LampsOf(int way) => $"{Light} ropes {way}";

    public Model Build()
    {
        List<ModelPart> parts = [Part(Sea, Water()), Part(Cloud, Clouds())];
        // Lights that warm the cliffs: 1.4 above the foot of each post and lantern, and before
        // each house on the camera's side, which is -Z. They are put in an array because Cliff
        // runs through them again for each face.
        var lamps = ways.Ways.SelectMany(way => way.Things).Where(thing => !thing.IsPlank)
            .Select(thing => thing.At + new Vector3(0, 1.4f, 0))
            .Concat(chapter.Houses.Select((_, i) => chapter.House(i) + new Vector3(0, 1.4f, -4)))
            .ToArray();
        // Shelf i belongs to house i, so the shelves with houses must come first and in the same
        // order. With six houses and seven shelves, shelves 0 to 5 get a dark and a lit cliff, and
        // shelf 6 gets one plain cliff without lamps.
        for (var i = 0; i < chapter.Shelves.Length; i++)
        {
            // A shelf's own colours count for its meadow only; the cliffs below keep those of the
            // chapter.
            parts.Add(Part(Turf, chapter.Shelves[i].Meadow(chapter.Shelves[i].Soils ?? chapter.Soils)));
            var isFar = i >= chapter.Houses.Length;
            parts.Add(Part(isFar ? Solid : CliffOf(i, lit: false), chapter.Shelves[i].Cliff(chapter.Soils, [])));
            if (!isFar) parts.Add(Part(CliffOf(i, lit: true), chapter.Shelves[i].Cliff(chapter.Soils, lamps)));
        }
        for (var i = 0; i < ways.Ways.Count; i++)
        {
            // A way without a bridge has no ropes. Its number is skipped rather than given to the
            // next, so the number in a name stays the index of the way.
            if (ways.Ways[i].Ropes.Count == 0) continue;
            parts.Add(Part(RopesOf(i, lit: false), Garlands(ways.Ways[i], Unlit)));
            parts.Add(Part(RopesOf(i, lit: true), Garlands(ways.Ways[i], Palette.LampGlass)));
            parts.Add(Part(LampsOf(i), GarlandLight(ways.Ways[i])));
        }
        // An entry is the index of the first of two neighbours; the line runs from the right side
        // of that house to the left side of the next.
        foreach (var i in chapter.Washing)
            parts.Add(Part(
                Solid, Washing(chapter.House(i) + new Vector3(3.9f, 4.3f, -1.4f), chapter.House(i + 1) + new Vector3(-3.6f, 4.2f, -1.4f))));
        foreach (var (shelf, east) in chapter.Falls) parts.AddRange(Fall(chapter.Shelves[shelf], east));
        if (chapter.LowLight.IsSun) parts.Add(Part(Light, Sun()));
        if (chapter.Winter is { } winter) parts.AddRange(new WinterLand(chapter, winter).Parts());
        // The walls of a cave are shelves of which only the cliffs are built, in the cave's own
        // colours and without lamplight.
        if (chapter.Cave is { } cave)
        {
            parts.AddRange(cave.Walls.Select(wall => Part(Solid, wall.Cliff(cave.Soils, []))));
            parts.Add(Part(Light, cave.Lights()));
        }
        return new([.. parts]);
    }

    static ModelPart Part(string name, Mesh mesh) => new(name, mesh, mesh);

    Mesh Water()
    {
        // Ten cells each way need eleven rows of eleven corners, because neighbouring cells share
        // theirs.
        const int cells = 10;
        List<Vertex> vertices = [];
        List<int> indices = [];
        for (var row = 0; row <= cells; row++)
            for (var column = 0; column <= cells; column++)
            {
                var at = new Vector3(
                    float.Lerp(-120, 120, (float)column / cells), Ground.Sea, float.Lerp(-64, chapter.SeaEnd, (float)row / cells));
                vertices.Add(new(at, Vector3.UnitY, Vector3.One, Vector3.One, joint: 1));
                // The last row and column only close the cells before them and begin none.
                if (row == cells || column == cells) continue;
                var a = row * (cells + 1) + column;
                // Two triangles for each cell. The first has a = 0 and gives 0, 1, 12 and 0, 12,
                // 11; corners of the next row may be named before they are added, since the mesh
                // is made after the loops.
                indices.AddRange([a, a + 1, a + cells + 2, a, a + cells + 2, a + cells + 1]);
            }
        return new([.. vertices], [.. indices]);
    }

    Mesh Clouds()
    {
        var banks = new Glows();
        // The bank is added to the depth, so a higher one lies farther away.
        foreach (var (x, y, width, bank, cover) in chapter.Clouds)
            banks.Cloud(Outlook.Behind(x, y, SunDistance + bank), width, bank, cover);
        return banks.ToMesh();
    }

    Mesh Sun()
    {
        // Only the column comes from the chapter; the sun stands in row 106 of the picture's 720.
        var (sun, at) = (new Glows(), Outlook.Behind(chapter.LowLight.X, 106, SunDistance));
        sun.Patch(at, new(7.4f, 0, 0), new(0, 7.4f, 0), GlowKind.Spot, "#FFD090", 6);
        sun.Halo(at, 40, "#FF9A50", 0.7f);
        return sun.ToMesh();
    }

    /// <summary>Neighbours who live that close share a line.</summary>
    static Mesh Washing(Vector3 from, Vector3 to)
    {
        const int parts = 10;
        // Each cloth takes a tenth of the line, beginning at 0.1. Nine would fit, while a tenth
        // would begin at the very end and hang beyond it.
        Ink[] cloths = ["#F1E4CC", "#D2492E", "#7FA8D8", "#F1E4CC", "#E8B030", "#63B3A8", "#F1E4CC", "#C080B8"];
        var s = new Shape(7);
        for (var i = 0; i < parts; i++) s.With("#6E5A4E").Tube(At((float)i / parts), At((i + 1f) / parts), 0.04f, null, 3);
        for (var i = 0; i < cloths.Length; i++)
        {
            // The first cloth reaches from 0.1 to 0.175 of the line and the eighth from 0.8 to
            // 0.875, which leaves a small gap between neighbours.
            var (left, right, drop) = (At(0.1f + i * 0.1f), At(0.175f + i * 0.1f), s.Roll(0.55f, 1.05f));
            // The lower hem leans towards the camera, the more so the longer the cloth is.
            Vector3 low = new(0.06f, -drop, -0.22f * drop);
            s.With(cloths[i]).Quad(left, right, right + low, left + low, -Vector3.UnitZ);
            // The same cloth with its corners in the opposite order, so that it has a face on both
            // sides. The normal stays the same, and so does the shading.
            s.Quad(right, left, left + low, right + low, -Vector3.UnitZ);
        }
        return InTheOpen(s, new(0.62f, 0.56f, 0.6f));

        // The line sags most in the middle, by 3.2 * 0.25 = 0.8, and not at all at its ends.
        Vector3 At(float t) => Vector3.Lerp(from, to, t) - new Vector3(0, 3.2f * t * (1 - t), 0);
    }

    static Mesh Garlands(ChapterWays.Way way, Ink lamps)
    {
        var ropes = new Shape();
        foreach (var rope in way.Ropes)
        {
            Vector3[] line = [.. OnRope(rope)];
            for (var i = 1; i < line.Length; i++) ropes.With("#4E3C3A").Tube(line[i - 1], line[i], 0.045f, null, 3);
            // Lamps hang from the five inner points only; the two ends are at the posts.
            foreach (var at in line[1..^1]) ropes.With(lamps).Ball(at.X, at.Y - 0.1f, at.Z, 0.13f, 4, 3);
        }
        return InTheOpen(ropes, new(0.5f, 0.5f, 0.6f));
    }

    static Mesh GarlandLight(ChapterWays.Way way)
    {
        var light = new Glows();
        // The same five points as the lamps of Garlands, equally lowered by 0.1 and moved 0.1
        // towards the camera, so that the glow lies before the glass.
        foreach (var rope in way.Ropes)
            foreach (var at in OnRope(rope).ToArray()[1..^1]) light.Halo(at - new Vector3(0, 0.1f, 0.1f), 0.55f, "#FFB155", 0.45f);
        return light.ToMesh();
    }

    static IEnumerable<Vector3> OnRope((Vector3 From, Vector3 To) rope)
    {
        const int parts = 6;
        for (var i = 0; i <= parts; i++)
        {
            var t = (float)i / parts;
            // Ropes are given by the feet of their posts. The ends are raised by 0.72, and the
            // middle hangs at 0.72 - 0.6 = 0.12 above the straight line between the feet.
            yield return Vector3.Lerp(rope.From, rope.To, t) + new Vector3(0, 0.72f - 2.4f * t * (1 - t), 0);
        }
    }

    static Mesh InTheOpen(Shape shape, Vector3 light)
    {
        // Replaces the light of each corner by one fixed value. It must come after the last piece
        // is added, as later corners would keep their own.
        for (var i = 0; i < shape.Corners.Count; i++) shape.Corners[i] = shape.Corners[i] with { Light = light, Key = 1 };
        return shape.ToMesh();
    }

    /// <summary>Threads of white, wider below, and spray where they land.</summary>
    static IEnumerable<ModelPart> Fall(Shelf from, float east)
    {
        const int across = 26, down = 8;
        // Starts at the middle of the shelf and steps towards the camera until it leaves the land,
        // which finds the front edge at this X to about 0.1.
        var edge = from.At.Y;
        while (from.Within(new(east, edge)) > 0) edge -= 0.1f;
        Vector3 top = new(east, from.Top - 0.5f, edge + 0.2f);
        var high = top.Y - Ground.Sea;
        // Corners are stored row by row, 27 to a row. The triangles below and the second surface,
        // which gets row and column back from the index, both rely on that order.
        List<Vertex> vertices = [];
        List<int> indices = [];
        for (var row = 0; row <= down; row++)
            for (var column = 0; column <= across; column++)
            {
                var (t, u) = ((float)row / down, column * 2f / across - 1);
                // The water falls faster the deeper it is: halfway through the rows it has come
                // down 0.5 * 0.65 = 0.325 of the height, and the last row meets the sea. It widens
                // from 0.6 to 1.1 on either side, and its sides bend back.
                var at = top + new Vector3(
                    u * (0.6f + 0.5f * t), -high * t * (0.3f + 0.7f * t), -0.1f - 1.9f * MathF.Sqrt(t) + 0.5f * u * u);
                // The first dice depends on the column alone, which makes threads that run all the
                // way down; the second changes every two rows and breaks them up.
                var thread = new Int2(column, 3).Dice(9) * 1.1f + 0.5f * new Int2(column, row / 2).Dice(8) - 0.35f;
                var colour = Vector3.Lerp(
                    new(0.05f, 0.15f, 0.21f), new(0.42f, 0.58f, 0.68f), Math.Clamp(thread + MathF.Pow(t, 4), 0, 1));
                vertices.Add(new(at, Vector3.Normalize(new(0.5f, 0.2f, -1)), colour, new(0.36f, 0.40f, 0.55f), 0.2f, 0.04f, 1));
                if (row == 0 || column == 0) continue;
                // d is the corner just added, c the one to its left, b the one above and a the one
                // above c. The first row and column lack such neighbours and are skipped.
                int d = vertices.Count - 1, c = d - 1, b = d - across - 1, a = b - 1;
                indices.AddRange([a, d, b, a, c, d]);
            }
        yield return Part(Solid, new([.. vertices], [.. indices]));
        // the same surface a little nearer, with the places on it instead of normals
        yield return Part(Flow, new(
            [
                .. vertices.Select((vertex, i) =>
                    new Vertex(
                        vertex.Position - new Vector3(0, 0, 0.08f),
                        new(i % (across + 1) * 2f / across - 1, 1 - i / (across + 1) * 2f / down, 0),
                        new(0.5f, 0.62f, 0.74f), default, glow: 1)),
            ],
            [.. indices]));

        var spray = new Glows();
        for (var i = 0; i < 9; i++)
        {
            // Nine streaks from -0.87 to 0.87 across, each lowered by a dice of its own so that
            // they don't end in one line.
            var (u, t) = ((i - 4) / 4.6f, new Int2(i, 4).Dice(2) * 0.35f);
            spray.Patch(
                new(top.X + u * 0.9f, top.Y - high / 2 - t, top.Z - 1.9f), new(0.13f + 0.2f * t, 0, 0), new(0, high / 2, 0.7f),
                GlowKind.Streak, "#CFE6FF", 0.32f);
            spray.Patch(
                new(top.X + u * 0.95f, top.Y - high / 2 - t, top.Z - 1.9f), new(0.16f, 0, 0), new(0, -high / 2, -0.7f), GlowKind.Streak,
                "#CFE6FF", 0.3f);
        }
        // Mist at the foot, 0.9 nearer to the camera than the middle of the last row of water.
        foreach (var (x, y, radius) in ((float, float, float)[])[(-1, 0.3f, 1.5f), (1, 0.3f, 1.6f), (0, 0.7f, 1.8f)])
            spray.Halo(new(top.X + x, Ground.Sea + y, top.Z - 2.9f), radius, "#BFD8F0", 0.3f);
        yield return Part(Light, spray.ToMesh());
    }
}
