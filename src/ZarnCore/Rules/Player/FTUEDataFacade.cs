using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The tutorials, with the name of their text asset and the key under which their completion is stored.</summary>
public sealed class FTUEDataFacade() : RulesDataFacade<FTUEDataFacade, string, TutorialRow>(new(tutorial => tutorial.BundleId));

public sealed record TutorialRow : RulesRow
{
    [Slot(0), RowKey] public string BundleId { get; init; } = "";
    [Slot(1)] public string CompletionKey { get; init; } = "";
    [Slot(2), Key("enabled")] public bool IsEnabled { get; init; }
}
