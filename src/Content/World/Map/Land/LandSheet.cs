using System.Numerics;
using Engine.Graphics;

namespace Content.World.Map;

/// <summary>
/// One picture that covers a whole map and tells ground and sea what each place is like. Red is the distance to the way (0.5 at its
/// edge), green how light the ground is, blue the light of lanterns, and opacity how far inland it is (0.5 at the shore). Whoever stands on
/// the map leaves traces in it while he is there.
/// </summary>
sealed class LandSheet
{
    public const string File = "land.sheet";
    const float Reach = 4, HalfWay = 0.36f, WaySlope = 0.6f;

    static readonly Lazy<LandSheet> Packed = new(Load);

    readonly SheetGrid grid;
    readonly byte[] drawn, pixels;
    readonly List<Footprint> footprints = [];

    /// <summary>
    /// While a part of the sheet is made again, nothing outside is changed: the first and the last column, the first and last row.
    /// </summary>
    (int Left, int Right, int First, int Last)? only;

    public LandSheet(SheetGrid grid, byte[] drawn)
    {
        this.grid = grid;
        this.drawn = drawn;
        pixels = [.. drawn];
        Texture = new("land sheet", grid.Width, grid.Height) { Pixels = pixels };
    }

    /// <summary>The sheet of the kingdom.</summary>
    public static LandSheet Instance => Packed.Value;

    public Texture Texture { get; }
    public Vector4 ToPicture => grid.ToPicture;

    public static byte[] Paint(DrawnMap map, LandFields fields, Roads roads)
    {
        var grid = SheetGrid.Around(map.Width, map.Height);
        var empty = new byte[grid.Width * grid.Height * 4];
        for (var i = 0; i < fields.Shore.Length; i++)
        {
            empty[i * 4 + 1] = Byte(fields.Tone[i]);
            empty[i * 4 + 3] = Byte(0.5f + fields.Shore[i] / (2 * Reach));
        }
        LandSheet sheet = new(grid, empty);
        foreach (var line in roads.Lines) sheet.Way(line);
        foreach (var lantern in roads.Lanterns) sheet.Light(lantern, 4.5f, 1);
        return [.. BitConverter.GetBytes(map.Width), .. BitConverter.GetBytes(map.Height), .. sheet.pixels];
    }

    public void Add(Footprint footprint)
    {
        footprints.Add(footprint);
        Press(footprint);
        Changed(footprint);
    }

    public void Remove(Footprint footprint)
    {
        if (!footprints.Remove(footprint)) return;
        var (left, right, first, last) = grid.Around(footprint.Middle, footprint.Radius);
        if (left > right) return; // beside the map
        for (var row = first; row <= last; row++)
        {
            var start = (row * grid.Width + left) * 4;
            drawn.AsSpan(start, (right - left + 1) * 4).CopyTo(pixels.AsSpan(start));
        }
        // traces of others that reach into the cleaned square are made again
        only = (left, right, first, last);
        foreach (var other in footprints)
            if (Vector2.Distance(other.Middle, footprint.Middle) < (other.Radius + footprint.Radius) * 1.5f) Press(other);
        only = null;
        Changed(footprint);
    }

    static LandSheet Load()
    {
        var packed = LandPacking.Read(File);
        return new(SheetGrid.Around(BitConverter.ToInt32(packed), BitConverter.ToInt32(packed, 4)), packed[8..]);
    }

    void Changed(Footprint footprint)
    {
        var (_, _, first, last) = grid.Around(footprint.Middle, footprint.Radius);
        Texture.Changed(first, last + 1);
    }

    void Press(Footprint footprint)
    {
        if (footprint.Shade > 0) Shade(footprint.Middle + new Vector2(0.9f, 0.3f), footprint.Shade);
        if (footprint.Path.Length > 0) Way(footprint.Path);
        foreach (var (at, reach, strength) in footprint.Lamps) Light(at, reach, strength);
    }

    void Way(Vector2[] line)
    {
        for (var i = 1; i < line.Length; i++)
        {
            var (a, b) = (line[i - 1], line[i]);
            Around((a + b) / 2, Vector2.Distance(a, b) / 2 + 1.2f, (at, dot) =>
            {
                var t = Math.Clamp(Vector2.Dot(at - a, b - a) / Vector2.DistanceSquared(a, b), 0, 1);
                var near = Byte(0.5f + (HalfWay - Vector2.Distance(at, Vector2.Lerp(a, b, t))) * WaySlope);
                pixels[dot] = Math.Max(pixels[dot], near);
            });
        }
    }

    void Light(Vector2 lamp, float reach, float strength) => Around(lamp, reach, (at, dot) =>
    {
        var squared = Vector2.DistanceSquared(at, lamp) / (reach * reach);
        var fade = MathF.Max(0, 1 - squared);
        pixels[dot + 2] = Byte(pixels[dot + 2] / 255f + strength * fade * fade * 0.048f / (0.045f + squared));
    });

    void Shade(Vector2 middle, float radius) => Around(middle, radius, (at, dot) =>
    {
        var dark = Math.Clamp(1 - Vector2.Distance(at, middle) / radius, 0, 1);
        pixels[dot + 1] = (byte)(pixels[dot + 1] * (1 - 0.42f * dark));
    });

    void Around(Vector2 middle, float radius, Action<Vector2, int> each)
    {
        var (left, right, first, last) = grid.Around(middle, radius);
        if (only is { } part)
        {
            left = Math.Max(left, part.Left);
            right = Math.Min(right, part.Right);
            first = Math.Max(first, part.First);
            last = Math.Min(last, part.Last);
        }
        for (var y = first; y <= last; y++)
            for (var x = left; x <= right; x++) each(grid.PlaceOf(x, y), (y * grid.Width + x) * 4);
    }

    static byte Byte(float value) => (byte)Math.Clamp(MathF.Round(value * 255), 0, 255);
}

/// <summary>What somebody leaves on the ground around him: shade, the light of his lamps, and a path to the next way.</summary>
sealed record Footprint(Vector2 Middle, float Shade, (Vector2 At, float Reach, float Strength)[] Lamps, Vector2[] Path)
{
    /// <summary>Of the circle around all of it.</summary>
    public float Radius { get; } = Lamps.Select(lamp => Vector2.Distance(lamp.At, Middle) + lamp.Reach)
        .Concat(Path.Select(at => Vector2.Distance(at, Middle) + 1.5f)).Append(Shade + 1).Max();
}
