using XnaGeometry;

namespace ZarnCore;

/// <summary>
/// The hexes of the kingdom map. They are flat on top and stand in columns; the odd columns are shifted up by half a hex. The service sends
/// them in groups.
/// </summary>
public static class HexGrid
{
    /// <summary>Down, lower left, upper left, up, upper right, lower right: first for even columns, then for odd ones.</summary>
    static readonly Int2[][] Directions =
    [
        [new(0, 1), new(-1, 1), new(-1, 0), new(0, -1), new(1, 0), new(1, 1)],
        [new(0, 1), new(-1, 0), new(-1, -1), new(0, -1), new(1, -1), new(1, 0)],
    ];

    public static int Width => Tuning.Kingdom.MapWidth;
    public static int Height => Tuning.Kingdom.MapHeight;
    public static int GroupWidth => Tuning.Kingdom.HexGroupWidth;
    public static int GroupHeight => Tuning.Kingdom.HexGroupHeight;

    public static bool Contains(Int2 hex) => hex.x >= 0 && hex.x < Width && hex.y >= 0 && hex.y < Height;

    /// <summary>The step from a column to its neighbour in one of the six directions.</summary>
    public static Int2 Offset(int column, int direction) => Directions[column & 1][direction];

    public static IEnumerable<Int2> Neighbours(Int2 hex) => Directions[hex.x & 1].Select(offset => hex + offset);

    public static int Distance(Int2 from, Int2 to)
    {
        var (across, down) = (to.x - from.x, Slanted(to) - Slanted(from));
        return (Math.Abs(across) + Math.Abs(down) + Math.Abs(across + down)) / 2;
    }

    /// <summary>All hexes up to this distance, the one in the middle included, even those beyond the edge of the map.</summary>
    public static IEnumerable<Int2> Within(Int2 centre, int distance)
    {
        for (var across = -distance; across <= distance; across++)
        {
            var last = Math.Min(distance, distance - across);
            for (var down = Math.Max(-distance, -distance - across); down <= last; down++)
                yield return FromSlanted(centre.x + across, Slanted(centre) + down);
        }
    }

    /// <summary>The hex that lies from the second centre as this one does from the first. Plain offsets differ between columns.</summary>
    public static Int2 Moved(Int2 hex, Int2 from, Int2 to) =>
        FromSlanted(hex.x - from.x + to.x, Slanted(hex) - Slanted(from) + Slanted(to));

    /// <summary>Ids begin at 1 in the upper left corner.</summary>
    public static int IdOf(Int2 hex) => hex.x + hex.y * Width + 1;
    public static Int2 HexOf(int id) => new((id - 1) % Width, (id - 1) / Width);

    /// <summary>The coordinates of a group count groups.</summary>
    public static Int2 GroupAt(Int2 hex) => new(hex.x / GroupWidth, hex.y / GroupHeight);
    public static int GroupIdOf(Int2 group) => group.x + group.y * (Width / GroupWidth) + 1;
    public static Int2 GroupOf(int id) => new((id - 1) % (Width / GroupWidth), (id - 1) / (Width / GroupWidth));

    /// <summary>The row counted along a slanted line, so that a step in a direction is the same in all columns.</summary>
    static int Slanted(Int2 hex) => hex.y - ((hex.x + (hex.x & 1)) >> 1);
    static Int2 FromSlanted(int x, int slanted) => new(x, slanted + ((x + (x & 1)) >> 1));
}
