using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The hints that help new players, shown in turn.</summary>
public sealed class HelpMissionsDataFacade() : RulesDataFacade<HelpMissionsDataFacade, string, HintRow>(new(hint => hint.Type));

public sealed record HintRow : RulesRow
{
    /// <summary>The name of a help mission type.</summary>
    [Slot(0), RowKey] public string Type { get; init; } = "";

    [Slot(1), Key("messageKey"), Localize] public string Message { get; init; } = "";
    [Slot(2)] public int Priority { get; init; }
    [Slot(3)] public bool IsEnabled { get; init; }
}
