using XnaGeometry;
using ZarnCore;

namespace HouseServer;

/// <summary>The drawn land of the kingdom map.</summary>
static class Land
{
    public static IEnumerable<Int2> All => Enumerable.Range(1, HexGrid.Width * HexGrid.Height).Select(HexGrid.HexOf);

    /// <summary>The number of the land, from 1 to 4; 0 for the sea, 5 for rock.</summary>
    public static int At(Int2 hex) => MapHexBinaryData.Instance.GetHexCoordValue(hex);

    public static bool CanBeBuiltOn(Int2 hex) => !MapHexBinaryData.Instance.IsInvalidForPlayerAndOutposts(hex);

    /// <summary>A hold needs solid ground on all sides.</summary>
    public static bool HasRoomForHold(Int2 hex) => CanBeBuiltOn(hex) && !HexGrid.Neighbours(hex).Any(MapHexBinaryData.Instance.IsHexWater);

    /// <summary>The land that belongs to a hold: a ring around it, and more of them with its owner's level.</summary>
    public static IEnumerable<Int2> Of(Int2 hold, int level) =>
        HexGrid.Within(hold, 1).Concat(Tables.Land.Of(hold, level)).Where(CanBeBuiltOn);
}
