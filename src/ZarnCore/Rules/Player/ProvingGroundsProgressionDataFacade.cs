using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The opponent at each step of the proving grounds.</summary>
public sealed class ProvingGroundsProgressionDataFacade()
    : JsonRulesDataFacade<ProvingGroundsProgressionDataFacade, string, OpponentRow>(new(row => row.OpponentName))
{
    public override bool Sim => true;
}

public sealed record OpponentRow : RulesRow
{
    public string OpponentName { get; init; } = "";
}
