using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the chapters look, in the same order as <see cref="CampaignStructureSharedDataFacade"/>.</summary>
public sealed class CampaignStructureClientDataFacade()
    : RulesDataFacade<CampaignStructureClientDataFacade, int, ChapterLookRow>(new(look => look.ChapterId));

public sealed record ChapterLookRow : RulesRow
{
    [Slot(0), RowKey] public int ChapterId { get; init; }
    [Slot(1), Localize] public string Name { get; init; } = "";
    [Slot(2)] public string BackgroundImage { get; init; } = "";
    [Slot(3)] public string ForegroundImage { get; init; } = "";
    [Slot(4)] public string MapTemplate { get; init; } = "";

    /// <summary>First, where the land has something that a narrow cut should show: 0 is its left edge, 1 the right one.</summary>
    [Slot(5)] public float[] SelectorImagePositioning { get; init; } = [];

    /// <summary>The position and size of the foreground picture on the map, and its horizontal scale.</summary>
    [Slot(6)] public int[] ForegroundImagePositioning { get; init; } = [];

    [Slot(7), Key("audioClipOnSelect")] public string AudioClip { get; init; } = "";
}
