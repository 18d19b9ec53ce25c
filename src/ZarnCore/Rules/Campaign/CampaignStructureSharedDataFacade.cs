using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public enum CampaignStructureLevelType { Attack, Defend }

/// <summary>
/// The chapters of the campaign and their levels: how they are unlocked, and their battles. A chapter's index is the index of its row.
/// </summary>
public sealed class CampaignStructureSharedDataFacade
    : RulesDataFacade<CampaignStructureSharedDataFacade, CampaignStructureSharedDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.chapterId);

    public int GetChapterIndex(int chapterId) => Find(byId, chapterId);

    public int GetLevelIndex(int chapterIndex, int levelId)
    {
        Table.RequireRows((chapterIndex, levelId));
        return Array.FindIndex(Rows[chapterIndex].levels, level => level.levelId == levelId);
    }

    public bool ChapterHasLevelId(int chapterIndex, int levelId) => GetLevelIndex(chapterIndex, levelId) >= 0;

    public MappedRows Get(int chapterIndex) => Rows[chapterIndex];
    public int GetChapterID(int chapterIndex) => Rows[chapterIndex].chapterId;
    public int GetChapterTelemetryID(int chapterIndex) => Rows[chapterIndex].telemetryId;
    public int GetLevelCount(int chapterIndex) => Rows[chapterIndex].levels.Length;
    public int GetMinPlayerLevelToUnlock(int chapterIndex) => Rows[chapterIndex].minPlayerLevel;
    public int GetMinLeagueLevelToUnlock(int chapterIndex) => Rows[chapterIndex].minLeagueLevel;
    public int[] GetPrerequisiteChapters(int chapterIndex) => Rows[chapterIndex].prerequisiteChapters;

    /// <summary>"and" needs all previous ones, any other value only one of them.</summary>
    public string GetLogicalComparer(int chapterIndex) => Rows[chapterIndex].logicalComparer;
    public DateTime GetAvailableDate(int chapterIndex) => Rows[chapterIndex].availableTs;
    public DateTime GetExpirationDate(int chapterIndex) => Rows[chapterIndex].expirationTs;
    public bool IsAvailable(int chapterIndex) =>
        Clock.UtcNow >= GetAvailableDate(chapterIndex) && Clock.UtcNow < GetExpirationDate(chapterIndex);

    public Level Get(int chapterIndex, int levelIndex) => Rows[chapterIndex].levels[levelIndex];
    public int GetLevelID(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).levelId;
    public string GetLevelTelemetryID(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).telemetryId;
    public CampaignStructureLevelType GetType(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).type;

    /// <summary>The challenge of a defence.</summary>
    public int GetTargetId(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).targetId;

    /// <summary>The portal through which the attackers of a defence come.</summary>
    public int GetContextualData(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).contextualData;
    public int GetMinStarsInChapterToUnlock(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).minStarsInChapter;
    public int[] GetPrerequisiteLevelsInChapter(int chapterIndex, int levelIndex) =>
        Get(chapterIndex, levelIndex).prerequisiteLevelsInChapter;
    public string GetLogicalComparer(int chapterIndex, int levelIndex) => Get(chapterIndex, levelIndex).logicalComparer;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int chapterId;
        [Slot(1)] public int telemetryId;
        [Slot(2)] public int minPlayerLevel;
        [Slot(3)] public int minLeagueLevel;
        [Slot(4), Refers<CampaignStructureSharedDataFacade>] public int[] prerequisiteChapters = [];
        [Slot(5)] public string logicalComparer = "";
        [Slot(6)] public DateTime availableTs;
        [Slot(7)] public DateTime expirationTs;
        [Slot(8)] public Level[] levels = [];
    }

    public sealed record Level
    {
        [Slot(0), RowKey] public int levelId;
        [Slot(1)] public string telemetryId = "";
        [Slot(2)] public CampaignStructureLevelType type;
        [Slot(3)] public int targetId;
        [Slot(4)] public int contextualData;
        [Slot(5)] public int minStarsInChapter;
        [Slot(6)] public int[] prerequisiteLevelsInChapter = [];
        [Slot(7)] public string logicalComparer = "";
    }
}
