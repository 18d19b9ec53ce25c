using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class LeagueLevelDataFacade : RulesDataFacade<LeagueLevelDataFacade, LeagueLevelDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byLevel = new(row => row.level);

    public override bool Sim => true;

    public int GetIndex(int level) => Find(byLevel, level);
    public int GetLevel(int index) => Rows[index].level;
    public string GetInternalName(int index) => Rows[index].internalName;
    public int GetStartingMedals(int index) => Rows[index].startingMedals;
    public int GetEndingMedals(int index) => Rows[index].endingMedals;
    public int GetdemotionMedals(int index) => Rows[index].demotionMedals;
    public int GetWins(int index) => Rows[index].wins;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int level;
        [Slot(1)] public string internalName = "";
        [Slot(2)] public int startingMedals;
        [Slot(3)] public int endingMedals;
        [Slot(4)] public int demotionMedals;
        [Slot(5)] public int wins;
    }
}
