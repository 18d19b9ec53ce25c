using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class KingdomOutpostRewardDataFacade
    : RulesDataFacade<KingdomOutpostRewardDataFacade, KingdomOutpostRewardDataFacade.MappedRows>
{
    public override bool Sim => true;

    /// <summary>The last row of the kind and level counts; without one the values stay as they are.</summary>
    public void GetRewards(string encounterType, int level, ref int gold, ref int crystal)
    {
        if (Array.FindLast(Rows, row => row.level == level && row.encounterType == encounterType) is { } found)
            (gold, crystal) = (found.gold, found.crystal);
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
