using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class KingdomOutpostRewardDataFacade
    : RulesDataFacade<KingdomOutpostRewardDataFacade, KingdomOutpostRewardDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, (string, int)> byLevel = new(row => (row.encounterType, row.level), lastCounts: true);

    public override bool Sim => true;

    /// <summary>Uses the last row of the kind and level. Without one the values aren't changed.</summary>
    public void GetRewards(string encounterType, int level, ref int gold, ref int crystal)
    {
        if (byLevel.Find(Rows, (encounterType, level)) is >= 0 and var index) (gold, crystal) = (Rows[index].gold, Rows[index].crystal);
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public string encounterType = "";
        [Slot(1), RowKey] public int level;
        [Slot(2)] public int gold;
        [Slot(3)] public int goldRandomAdjust;
        [Slot(4)] public int crystal;
        [Slot(5)] public int crystalRandomAdjust;
    }
}
