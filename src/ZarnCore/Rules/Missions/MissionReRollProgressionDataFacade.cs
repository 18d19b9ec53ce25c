using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The price for replacing a mission, by its remaining seconds.</summary>
public sealed class MissionReRollProgressionDataFacade
    : RulesDataFacade<MissionReRollProgressionDataFacade, MissionReRollProgressionDataFacade.MappedRows>
{
    public override bool Sim => true;

    /// <summary>Uses the row with the highest threshold that was reached; of equal ones, the later row.</summary>
    public int GetCrownCosts(int seconds) =>
        Rows.Where(row => row.secondsRemaining >= 0 && row.secondsRemaining <= seconds)
            .OrderBy(row => row.secondsRemaining).LastOrDefault()?.crownsCost ?? 1;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int secondsRemaining;
        [Slot(1)] public int crownsCost;
    }
}
