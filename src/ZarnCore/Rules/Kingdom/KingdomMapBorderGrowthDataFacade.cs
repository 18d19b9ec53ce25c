using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;

namespace ZarnCore;

/// <summary>The hexes that are added to a fortress's land with its owner's level. They differ for even and odd columns.</summary>
public sealed class KingdomMapBorderGrowthDataFacade()
    : RulesDataFacade<KingdomMapBorderGrowthDataFacade, (int, int), LandRow>(new(row => (row.ColumnParity, row.PlayerLevel)))
{
    /// <summary>All hexes that a fortress has got up to this level.</summary>
    public IEnumerable<Int2> Of(Int2 fortress, int playerLevel) =>
        from row in Rows
        where row.ColumnParity == (fortress.x & 1) && row.PlayerLevel <= playerLevel
        select fortress + new Int2(row.X, row.Y);
}

public sealed record LandRow : RulesRow
{
    [Slot(0), RowKey] public int ColumnParity { get; init; }
    [Slot(1)] public int PlayerLevel { get; init; }
    [Slot(2), RowKey] public int X { get; init; }
    [Slot(3), RowKey] public int Y { get; init; }
}
