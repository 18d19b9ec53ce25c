using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The hints that help new players, shown in turn.</summary>
public sealed class HelpMissionsDataFacade : RulesDataFacade<HelpMissionsDataFacade, HelpMissionsDataFacade.MappedRow>
{
    /// <summary>The name of a help mission type.</summary>
    public string GetMissionType(int index) => Rows[index].type;
    public string GetMessageKey(int index) => Rows[index].messageKey;
    public int GetPriority(int index) => Rows[index].priority;
    public bool GetIsEnabled(int index) => Rows[index].isEnabled;

    public sealed record MappedRow
    {
        [Slot(0), RowKey] public string type = "";
        [Slot(1), Localize] public string messageKey = "";
        [Slot(2)] public int priority;
        [Slot(3)] public bool isEnabled;
    }
}
