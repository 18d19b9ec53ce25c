using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// The hexes that hold anything, as the client gets them. A sheet may lie over another one, which it doesn't change.
/// </summary>
sealed class HexSheet(HexSheet? below = null)
{
    readonly Dictionary<Int2, MapHexData> hexes = [];
    ILookup<int, MapHexData>? byGroup;

    /// <summary>The hex to be changed.</summary>
    public MapHexData this[Int2 hex]
    {
        get
        {
            if (!hexes.TryGetValue(hex, out var own)) hexes[hex] = own = CopyOf(below?.Look(hex)) ?? Empty(hex);
            return own;
        }
    }

    /// <summary>The hex as it is; null if it holds nothing.</summary>
    public MapHexData? Look(Int2 hex) => hexes.TryGetValue(hex, out var own) ? own : below?.Look(hex);

    public bool Changes(int group) => (byGroup ??= ByGroup()).Contains(group);

    /// <summary>The hexes of the group, from this sheet or from below.</summary>
    public IEnumerable<MapHexData> In(int group)
    {
        var own = (byGroup ??= ByGroup())[group];
        return below is null ? own : own.Concat(below.In(group).Where(hex => !hexes.ContainsKey(HexGrid.HexOf(hex.Id))));
    }

    ILookup<int, MapHexData> ByGroup() => hexes.ToLookup(hex => HexGrid.GroupIdOf(HexGrid.GroupAt(hex.Key)), hex => hex.Value);

    static MapHexData Empty(Int2 hex) => new() { Id = HexGrid.IdOf(hex), Valid = Land.CanBeBuiltOn(hex) };

    static MapHexData? CopyOf(MapHexData? hex) => hex is null ? null : new()
    {
        Id = hex.Id,
        Valid = hex.Valid,
        Building = hex.Building,
        Outpost = hex.Outpost,
        Orp = hex.Orp,
        Irp = hex.Irp,
        BordIds = hex.BordIds is { } owners ? [.. owners] : null,
        LastDefeatedTs = hex.LastDefeatedTs,
    };
}
