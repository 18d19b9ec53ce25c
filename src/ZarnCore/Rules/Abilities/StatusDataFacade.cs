using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>One row for each kind of status effect.</summary>
public sealed class StatusDataFacade : RulesDataFacade<StatusDataFacade, StatusDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, StatusBehaviorID> byId = new(row => row.statusbehaviour);

    public override bool Sim => true;

    public int GetTableIndex(StatusBehaviorID id) => Find(byId, id);
    public bool IsHeadVFX(int index) => Row(index)?.headvfx == 1;
    public int GetTuningData(int index) => Row(index)?.tuningData ?? 0;

    MappedRows? Row(int index)
    {
        if (index >= 0) return Rows[index];
        Log.Error($"no match for status index: {index}");
        return null;
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public StatusBehaviorID statusbehaviour;
        [Slot(1)] public int headvfx;
        [Slot(2)] public int tuningData;
    }
}
