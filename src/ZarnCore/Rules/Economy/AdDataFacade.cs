using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How often a player can watch a play, and its reward.</summary>
public sealed class AdDataFacade() : JsonRulesDataFacade<AdDataFacade, string, PlayRow>(new(play => play.Action));

public sealed record PlayRow : RulesRow
{
    [RowKey] public string Action { get; init; } = "";
    [Key("maxPeriodLengthInMinutes")] public int PeriodMinutes { get; init; }
    public int MaxCountPerPeriod { get; init; }
    [Key("baseRewardValue")] public int Reward { get; init; }
}
