using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the chapters look. The rows have the same indices as those of <see cref="CampaignStructureSharedDataFacade"/>.</summary>
public sealed class CampaignStructureClientDataFacade
    : RulesDataFacade<CampaignStructureClientDataFacade, CampaignStructureClientDataFacade.MappedRows>
{
    public MappedRows Get(int chapterIndex) => Rows[chapterIndex];
    public int GetChapterID(int chapterIndex) => Rows[chapterIndex].chapterId;
    public string GetChapterName(int chapterIndex) => Rows[chapterIndex].name;
    public string GetLevelName(int chapterIndex, int levelIndex) => $"{Rows[chapterIndex].name}_LVL{levelIndex}";
    public string GetBackgroundImage(int chapterIndex) => Rows[chapterIndex].backgroundImage;
    public string GetForegroundImage(int chapterIndex) => Rows[chapterIndex].foregroundImage;
    public string GetMapTemplateName(int chapterIndex) => Rows[chapterIndex].mapTemplate;

    /// <summary>The lower left and upper right anchors of the foreground picture, and its horizontal scale.</summary>
    public float[] GetSelectorImagePositioning(int chapterIndex) => Rows[chapterIndex].selectorImagePositioning;

    /// <summary>The position and size of the foreground picture on the map, and its horizontal scale.</summary>
    public int[] GetForegroundImagePositioning(int chapterIndex) => Rows[chapterIndex].foregroundImagePositioning;
    public string GetAudioClip(int chapterIndex) => Rows[chapterIndex].audioClipOnSelect;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int chapterId;
        [Slot(1), Localize] public string name = "";
        [Slot(2)] public string backgroundImage = "";
        [Slot(3)] public string foregroundImage = "";
        [Slot(4)] public string mapTemplate = "";
        [Slot(5)] public float[] selectorImagePositioning = [];
        [Slot(6)] public int[] foregroundImagePositioning = [];
        [Slot(7)] public string audioClipOnSelect = "";
    }
}
