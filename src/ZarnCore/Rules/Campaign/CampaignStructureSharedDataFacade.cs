/*
 * Describes the chapters and levels of the campaign, with the conditions for unlocking them stored
 * as plain data. When a chapter receives its levels, it writes itself and their position into each
 * one, and the level's name, picture and reward are worked out from these links. The look of a
 * chapter is taken by row position, so this table and that of the looks must keep the same order.
 */
using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public enum CampaignStructureLevelType { Attack, Defend }

/// <summary>The chapters of the campaign and their levels: how they are unlocked, and their battles.</summary>
public sealed class CampaignStructureSharedDataFacade()
    : RulesDataFacade<CampaignStructureSharedDataFacade, int, ChapterRow>(new(chapter => chapter.Id))
{
    /// <summary>
    /// Looks up the chapter first and then the level within it; null if either is unknown.
    /// </summary>
    public CampaignLevel? Find(int chapterId, int levelId) => Find(chapterId)?.Find(levelId);
}

public sealed record ChapterRow : RulesRow
{
    [Slot(0), Key("chapterId"), RowKey] public int Id { get; init; }
    [Slot(1)] public int TelemetryId { get; init; }
    [Slot(2)] public int MinPlayerLevel { get; init; }
    [Slot(3)] public int MinLeagueLevel { get; init; }
    [Slot(4), Refers<CampaignStructureSharedDataFacade>] public int[] PrerequisiteChapters { get; init; } = [];

    /// <summary>"and" needs all previous ones, any other value only one of them.</summary>
    [Slot(5)] public string LogicalComparer { get; init; } = "";

    [Slot(6), Key("availableTs")] public DateTime Opens { get; init; }
    [Slot(7), Key("expirationTs")] public DateTime Closes { get; init; }

    [Slot(8)]
    public CampaignLevel[] Levels
    {
        get;
        init
        {
            field = value;
            // Changes the levels in place, so an array shared by two chapters would point to the
            // one set last. Copying a row using "with" doesn't run this unless Levels is set
            // again, and the levels still point to the first row.
            for (var i = 0; i < value.Length; i++) (value[i].Chapter, value[i].Index) = (this, i);
        }
    } = [];

    /// <summary>
    /// The opening moment counts as available, the closing one doesn't. The times are compared
    /// without conversion, so both must be in UTC. A chapter whose closing time is left at its
    /// default is never available.
    /// </summary>
    public bool IsAvailable => Clock.UtcNow >= Opens && Clock.UtcNow < Closes;
    /// <summary>
    /// Taken by position, not by id.
    /// </summary>
    public ChapterLookRow Look => Tables.ChapterLooks.Rows[Index];

    /// <summary>The one for its stars.</summary>
    public CampaignRewardRow? Reward => Tables.CampaignRewards.OfChapter(Id);

    public CampaignLevel? Find(int levelId) => Array.Find(Levels, level => level.Id == levelId);
}

public sealed record CampaignLevel : RulesRecord
{
    [Slot(0), Key("levelId"), RowKey] public int Id { get; init; }
    [Slot(1)] public string TelemetryId { get; init; } = "";
    [Slot(2)] public CampaignStructureLevelType Type { get; init; }

    /// <summary>The challenge of a defence.</summary>
    [Slot(3), Key("targetId")] public int ChallengeId { get; init; }

    /// <summary>Through which the attackers of a defence come.</summary>
    [Slot(4), Key("contextualData")] public int Portal { get; init; }

    [Slot(5), Key("minStarsInChapter")] public int MinStars { get; init; }
    [Slot(6), Key("prerequisiteLevelsInChapter")] public int[] PrerequisiteLevels { get; init; } = [];
    [Slot(7)] public string LogicalComparer { get; init; } = "";

    /// <summary>
    /// Null until the level is put into a chapter's Levels; Name, Picture and Reward fail before
    /// that.
    /// </summary>
    public ChapterRow Chapter { get; internal set; } = null!;

    /// <summary>Its place in the chapter.</summary>
    public int Index { get; internal set; }

    public bool IsDefence => Type == CampaignStructureLevelType.Defend;
    /// <summary>
    /// Counts levels from 0, while Picture counts from 1: the first level of the first chapter ends
    /// in "_LVL0" here and has the picture "scenes/house-1-1".
    /// </summary>
    public string Name => $"{Chapter.Look.Name}_LVL{Index}";
    public string Picture => $"scenes/house-{Chapter.Index + 1}-{Index + 1}";
    public CampaignRewardRow? Reward => Tables.CampaignRewards.OfLevel(Chapter.Id, Id);
}
