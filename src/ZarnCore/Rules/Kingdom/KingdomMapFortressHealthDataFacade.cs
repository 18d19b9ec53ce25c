using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The health of a fortress on the kingdom map at each level, and the level's price in stone.</summary>
public sealed class KingdomMapFortressHealthDataFacade
    : RulesDataFacade<KingdomMapFortressHealthDataFacade, KingdomMapFortressHealthDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byLevel = new(row => row.level);

    public int GetFortressHealth(int level) => Row(level)?.health ?? -1;
    public int GetCost(int level) => Row(level)?.cost ?? -1;

    MappedRows? Row(int level) => Rows.ElementAtOrDefault(byLevel.Find(Rows, level));

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int level;
        [Slot(1)] public int health;
        [Slot(2)] public int cost;
    }
}
