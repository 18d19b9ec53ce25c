using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>What it costs to swap a mission, by the seconds it has left.</summary>
public sealed class MissionReRollProgressionDataFacade
    : RulesDataFacade<MissionReRollProgressionDataFacade, MissionReRollProgressionDataFacade.MappedRows>
{
    public override bool Sim => true;

    /// <summary>The highest threshold that is reached sets the price, the later of two equal ones.</summary>
    public int GetCrownCosts(int seconds) =>
        Rows.Where(row => row.secondsRemaining >= 0 && row.secondsRemaining <= seconds)
            .OrderBy(row => row.secondsRemaining).LastOrDefault()?.crownsCost ?? 1;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int secondsRemaining;
        [Slot(1)] public int crownsCost;
    }
}
