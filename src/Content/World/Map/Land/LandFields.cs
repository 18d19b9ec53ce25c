using System.Numerics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Numbers for each dot of the land sheet, from which ground, mountains and the sheet itself are made.</summary>
sealed class LandFields
{
    readonly DrawnMap map;
    readonly SheetGrid grid;
    readonly int width, height;
    readonly float[] rock;

    public LandFields(DrawnMap map)
    {
        this.map = map;
        grid = SheetGrid.Around(map.Width, map.Height);
        (width, height) = (grid.Width, grid.Height);
        Shore = Inside(hex => !map.IsWater(hex), 0.3f);
        rock = Inside(hex => map.Land(hex) == Terrain.Rock, 0);
        Tone = Tones();
    }

    /// <summary>How far inland each dot is; negative in the water.</summary>
    public float[] Shore { get; }

    /// <summary>How light the ground is: 0.5 in the mean.</summary>
    public float[] Tone { get; }

    public float Inland(Vector2 at) => grid.Sample(Shore, at);

    /// <summary>How far within bare rock.</summary>
    public float Rock(Vector2 at) => grid.Sample(rock, at);

    /// <summary>How far within hexes of one kind, with bent edges and worn corners.</summary>
    float[] Inside(Predicate<Int2> belongs, float more)
    {
        var land = new bool[width * height];
        ForAll((at, dot) =>
        {
            var warp = new Vector2(Waves.At(at, 3.4f, 1, 2) - 0.5f, Waves.At(at, 3.4f, 2, 2) - 0.5f);
            land[dot] = belongs(Hexes.At(at + warp * 1.5f));
        });
        var (inside, outside) = (Distances(land, false), Distances(land, true));
        return Blurred(Blurred([.. inside.Zip(outside, (a, b) => (a - b) / SheetGrid.DotsPerUnit + more)], 2), 2);
    }

    /// <summary>How far it is from each dot to the next one that is land, or none.</summary>
    float[] Distances(bool[] land, bool to)
    {
        const float far = 1e6f;
        var squares = new float[land.Length];
        Parallel.For(0, width, x =>
        {
            var line = new float[height];
            for (var y = 0; y < height; y++) line[y] = land[y * width + x] == to ? 0 : far;
            line = Spread(line);
            for (var y = 0; y < height; y++) squares[y * width + x] = line[y];
        });
        Parallel.For(0, height, y =>
        {
            var line = Spread(squares.AsSpan(y * width, width).ToArray());
            for (var x = 0; x < width; x++) squares[y * width + x] = MathF.Sqrt(line[x]);
        });
        return squares;
    }

    /// <summary>
    /// One pass of the exact distance transform: for each place, the lowest of the parabolas that stand on all places of the line.
    /// </summary>
    static float[] Spread(float[] line)
    {
        var count = line.Length;
        var (feet, from, result) = (new int[count], new float[count + 1], new float[count]);
        var last = 0;
        from[0] = float.MinValue;
        from[1] = float.MaxValue;
        for (var q = 1; q < count; q++)
        {
            while (Cut(q, feet[last]) <= from[last]) last--;
            from[last + 1] = Cut(q, feet[last]);
            feet[++last] = q;
            from[last + 1] = float.MaxValue;
        }
        for (int q = 0, k = 0; q < count; q++)
        {
            while (from[k + 1] < q) k++;
            result[q] = (q - feet[k]) * (q - feet[k]) + line[feet[k]];
        }
        return result;

        float Cut(int q, int foot) => (line[q] + q * q - line[foot] - foot * foot) / (2f * (q - foot));
    }

    float[] Blurred(float[] field, int radius)
    {
        return Pass(Pass(field, width, 1, height, width), height, width, width, 1);

        float[] Pass(float[] from, int length, int step, int lines, int stride)
        {
            var to = new float[from.Length];
            Parallel.For(0, lines, line =>
            {
                for (var i = 0; i < length; i++)
                {
                    var sum = 0f;
                    for (var k = -radius; k <= radius; k++) sum += from[line * stride + Math.Clamp(i + k, 0, length - 1) * step];
                    to[line * stride + i * step] = sum / (2 * radius + 1);
                }
            });
            return to;
        }
    }

    /// <summary>Every hex has a shade of its own, and it is darker under trees.</summary>
    float[] Tones()
    {
        var result = new float[width * height];
        ForAll((at, dot) =>
        {
            var hex = Hexes.At(at);
            var away = at - hex.Middle;
            var toEdge = 0f;
            for (var side = 0; side < 6; side++)
                toEdge = MathF.Max(toEdge, Vector2.Dot(away, Vector2.Normalize(Hexes.Corners[side] + Hexes.Corners[(side + 1) % 6])));
            var isWood = map.Thing(hex) is Growth.Trees or Growth.Pines;
            result[dot] = 0.5f + 0.11f * (hex.Dice(11) - 0.5f) - (isWood ? 0.15f * Math.Clamp((1.7f - toEdge) / 0.5f, 0, 1) : 0);
        });
        return Blurred(result, 1);
    }

    void ForAll(Action<Vector2, int> each) => Parallel.For(0, height, y =>
    {
        for (var x = 0; x < width; x++) each(grid.PlaceOf(x, y), y * width + x);
    });
}
