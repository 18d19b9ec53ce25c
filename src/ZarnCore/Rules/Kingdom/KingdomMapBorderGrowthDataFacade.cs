using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;

namespace ZarnCore;

/// <summary>
/// The hexes that are added to a fortress's land with its owner's level. They differ for even and odd columns; the rows of each are
/// together, with rising levels.
/// </summary>
public sealed class KingdomMapBorderGrowthDataFacade
    : RulesDataFacade<KingdomMapBorderGrowthDataFacade, KingdomMapBorderGrowthDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byParity = new(row => row.columnParity);
    readonly RowIndex<MappedRows, (int, int)> byLevel = new(row => (row.columnParity, row.playerLevel));

    public bool Iterate(int playerLevel, int columnParity, Action<MappedRows> action, bool includeLowerLevels)
    {
        var first = includeLowerLevels ? Find(byParity, columnParity) : Find(byLevel, (columnParity, playerLevel));
        if (first < 0) return false;
        foreach (var row in Rows.Skip(first)
            .TakeWhile(row =>
                includeLowerLevels ? row.playerLevel <= playerLevel && row.columnParity == columnParity : row.playerLevel == playerLevel))
        {
            action(row);
        }
        return true;
    }

    /// <summary>The offsets from the hex of the fortress.</summary>
    public void GetCoordinates(int playerLevel, int columnParity, out List<Int2> offsets, bool includeLowerLevels)
    {
        var found = offsets = [];
        Iterate(playerLevel, columnParity, row => found.Add(new(row.x, row.y)), includeLowerLevels);
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int columnParity;
        [Slot(1)] public int playerLevel;
        [Slot(2), RowKey] public int x;
        [Slot(3), RowKey] public int y;
    }
}
