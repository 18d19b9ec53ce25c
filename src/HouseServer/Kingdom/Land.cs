using TolmCommon.Core;
using TolmCommon.Core.Records;
using XnaGeometry;
using ZarnCore;

namespace HouseServer;

/// <summary>The drawn land of the kingdom map.</summary>
static class Land
{
    const int Water = 0;
    const int Rock = 5;
    const int KindBits = 15;

    static readonly Lazy<int[]> Kinds = new(() =>
    {
        var drawn = FlatRecord.Read<ZarnCore.FlatBuffersAutoGen.MapBinaryData>(File.ReadAllBytes(PackedContent.FileOf("PropData")));
        var kinds = drawn.HexConversion.ToDictionary(code => code.NewValue, code => code.OriginalValue);
        return [.. drawn.MapDataValue.Select(hex => kinds[(byte)(hex & KindBits)])];
    });

    public static IEnumerable<Int2> All => Enumerable.Range(1, HexGrid.Width * HexGrid.Height).Select(HexGrid.HexOf);

    /// <summary>The number of the land, from 1 to 4; 0 for the sea, 5 for rock. The rows are stored from south to north.</summary>
    public static int At(Int2 hex) =>
        HexGrid.Contains(hex) ? Kinds.Value[hex.x + (HexGrid.Height - 1 - hex.y) * HexGrid.Width] : Water;

    public static bool CanBeBuiltOn(Int2 hex) => At(hex) is not (Water or Rock);

    /// <summary>A hold needs solid ground on all sides.</summary>
    public static bool HasRoomForHold(Int2 hex) => CanBeBuiltOn(hex) && HexGrid.Neighbours(hex).All(next => At(next) != Water);

    /// <summary>The land that belongs to a hold: a ring around it, and more of them with its owner's level.</summary>
    public static IEnumerable<Int2> Of(Int2 hold, int level)
    {
        KingdomMapBorderGrowthDataFacade.Instance.GetCoordinates(level, hold.x & 1, out var grown, includeLowerLevels: true);
        return HexGrid.Within(hold, 1).Concat(grown.Select(offset => hold + offset)).Where(CanBeBuiltOn);
    }
}
