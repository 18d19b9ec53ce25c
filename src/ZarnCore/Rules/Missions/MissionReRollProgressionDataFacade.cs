using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The price for replacing a mission, by its remaining seconds.</summary>
public sealed class MissionReRollProgressionDataFacade()
    : RulesDataFacade<MissionReRollProgressionDataFacade, int, PriceByTimeRow>(new(row => row.SecondsRemaining))
{
    public override bool Sim => true;

    /// <summary>Uses the row with the highest threshold that was reached; of equal ones, the later row.</summary>
    public int GetCrownCosts(int seconds) =>
        Rows.Where(row => row.SecondsRemaining >= 0 && row.SecondsRemaining <= seconds)
            .OrderBy(row => row.SecondsRemaining).LastOrDefault()?.CrownsCost ?? 1;
}
