using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore.FlatBuffersAutoGen;
using Int2 = XnaGeometry.Int2;

namespace ZarnCore;

/// <summary>The land of the kingdom map, which never changes: the kind of ground of each hex, and what stands there by nature.</summary>
public sealed class MapHexBinaryData(MapBinaryData land, int width)
{
    const int Water = 0, Rock = 5;

    static readonly Lazy<MapHexBinaryData> Packed = new(() =>
        new(FlatRecord.Read<MapBinaryData>(PackedContent.Read("map/PropData.bytes"))!, HexGrid.Width));

    readonly Dictionary<int, int> grounds = land.HexConversion.ToDictionary(code => (int)code.NewValue, code => code.OriginalValue);
    readonly Dictionary<int, int> things = land.PropConversion.ToDictionary(code => (int)code.NewValue, code => code.OriginalValue);

    public static MapHexBinaryData Instance => Packed.Value;

    /// <summary>The kind of ground: 0 for water, also beyond the edge of the map.</summary>
    public int GetHexCoordValue(Int2 hex) => grounds.GetValueOrDefault(ByteOf(hex) & 0x0F);

    /// <summary>What stands there by nature; 0 for nothing.</summary>
    public int GetPropCoordValue(Int2 hex) => things.GetValueOrDefault(ByteOf(hex) >> 4);

    public bool IsHexWater(Int2 hex) => GetHexCoordValue(hex) == Water;

    /// <summary>Which of the lands it belongs to; -1 for water. Guilds open one land after another.</summary>
    public int GetBiome(Int2 hex) => GetHexCoordValue(hex) switch { Water => -1, Rock => 1, var land => land };

    /// <summary>Neither players nor outposts can stand on water and bare rock.</summary>
    public bool IsInvalidForPlayerAndOutposts(Int2 hex) => GetHexCoordValue(hex) is Water or Rock;

    /// <summary>A fortress needs land all around it, and neighbours at a distance.</summary>
    public bool IsValidTileForFortressMove(Int2 hex, Func<Int2, bool> isBuilt) =>
        !IsHexWater(hex) && HexGrid.Neighbours(hex).All(near => !IsHexWater(near) && !isBuilt(near));

    /// <summary>The rows are stored from the bottom of the map upwards.</summary>
    int ByteOf(Int2 hex)
    {
        var (bytes, height) = (land.MapDataValue, land.MapDataValue.Length / width);
        return hex.x >= 0 && hex.x < width && hex.y >= 0 && hex.y < height ? bytes[hex.x + (height - 1 - hex.y) * width] : 0;
    }
}
