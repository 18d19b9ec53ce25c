/*
 * Wraps the packed map, so that the makers of the land can ask by hex for its terrain, its thing
 * and whether it is water.
 */
using ZarnCore;
using ZarnCore.FlatBuffersAutoGen;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>
/// Stored numbers are cast straight to these names, so their order must match the packed map; the
/// same holds for Growth.
/// </summary>
enum Terrain { Water, UpperShelf, LampCoast, Millstairs, DrownedReach, Rock }

enum Growth { None, Trees, Rocks, Sheep, Lamp, Pines, Windmill, Hay, Reeds, SunkenTower }

/// <summary>The map as designers have drawn it, while the land is made from it.</summary>
sealed class DrawnMap(MapBinaryData packed, int width)
{
    readonly MapHexBinaryData land = new(packed, width);

    public int Width => width;
    /// <summary>
    /// Only the width is given; the rows follow from the number of values.
    /// </summary>
    public int Height { get; } = packed.MapDataValue.Length / width;

    public IEnumerable<Int2> Hexes => from y in Enumerable.Range(0, Height) from x in Enumerable.Range(0, width) select new Int2(x, y);

    public Terrain Land(Int2 hex) => (Terrain)land.GetHexCoordValue(hex);
    public Growth Thing(Int2 hex) => (Growth)land.GetPropCoordValue(hex);
    public bool IsWater(Int2 hex) => land.IsHexWater(hex);
}
