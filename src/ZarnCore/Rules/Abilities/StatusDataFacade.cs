using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>One row for each kind of status effect.</summary>
public sealed class StatusDataFacade() : RulesDataFacade<StatusDataFacade, StatusBehaviorID, StatusRow>(new(status => status.Id))
{
    public override bool Sim => true;
}

public sealed record StatusRow : RulesRow
{
    [Slot(0), Key("statusbehaviour"), RowKey] public StatusBehaviorID Id { get; init; }

    /// <summary>1 if its sign is shown over the bearer's head.</summary>
    [Slot(1), Key("headvfx")] public int Overhead { get; init; }

    [Slot(2)] public int TuningData { get; init; }
}
