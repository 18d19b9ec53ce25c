using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How often a player can watch a play, and its reward.</summary>
public sealed class AdDataFacade : JsonRulesDataFacade<AdDataFacade, AdDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, string> byAction = new(row => row.action);

    public int GetIndex(string action) => Find(byAction, action);
    public int GetMaxPeriodLengthInMinutes(int index) => Rows[index].maxPeriodLengthInMinutes;
    public int GetMaxCountPerPeriod(int index) => Rows[index].maxCountPerPeriod;
    public int GetBaseRewardValue(int index) => Rows[index].baseRewardValue;

    public sealed record MappedRows
    {
        [RowKey] public string action = "";
        public int maxPeriodLengthInMinutes;
        public int maxCountPerPeriod;
        public int baseRewardValue;
    }
}
