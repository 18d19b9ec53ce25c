using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>
/// The player's progress in the campaign, and why levels and chapters are locked. Without a player the local one is used.
/// </summary>
public static class CampaignUtilities
{
    /// <summary>The tier of the vaults that chapters pay.</summary>
    public const int CampaignVaultTier = 13;

    const string All = "and";

    /// <param name="MissingChapters">The ids of those that have to be completed before, in the order of the chapter's condition.</param>
    public sealed record ChapterOverview(ChapterRow Chapter, bool IsLocked, int CompletedLevelCount, IReadOnlyList<int> MissingChapters)
    {
        public bool IsCompleted => CompletedLevelCount >= Chapter.Levels.Length;
    }

    /// <summary>Describes only the level; its chapter may be locked as well.</summary>
    /// <param name="MissingLevels">The ids of those that have to be won before.</param>
    public sealed record LevelOverview(CampaignLevel Level, bool IsLocked, bool IsCompleted, IReadOnlyList<int> MissingLevels);

    public static ChapterOverview[] GetAvailableChapterOverviews() =>
        [.. from chapter in Tables.Chapters.Rows where chapter.IsAvailable select GetOverview(chapter)];

    /// <summary>The last chapter that the player may enter.</summary>
    public static ChapterRow NewestChapter =>
        GetAvailableChapterOverviews().LastOrDefault(chapter => !chapter.IsLocked)?.Chapter ?? Tables.Chapters.Rows[0];

    /// <summary>A chapter in which the player has already won stays unlocked for him.</summary>
    public static ChapterOverview GetOverview(ChapterRow chapter, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var completed = GetCompletedLevelCount(chapter.Id, player);
        List<int> missing = completed > 0 ? [] : [.. chapter.PrerequisiteChapters.Where(id => !IsCompleted(id))];
        var isLocked = completed == 0
            && (player.Level < chapter.MinPlayerLevel
                || player.LeagueLevel < chapter.MinLeagueLevel
                || !IsPrerequisiteSatisfied(chapter.LogicalComparer, missing.Count, chapter.PrerequisiteChapters.Length));
        return new(chapter, isLocked, completed, missing);

        bool IsCompleted(int chapterId) =>
            GetCompletedLevelCount(chapterId, player) is > 0 and var count && count >= Tables.Chapters.Find(chapterId)?.Levels.Length;
    }

    public static LevelOverview GetOverview(CampaignLevel level, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var won = player.CampaignInfo.Results.FindAll(result => result.ChapterId == level.Chapter.Id);
        var isCompleted = IsWon(level.Id);
        List<int> missing = isCompleted ? [] : [.. level.PrerequisiteLevels.Where(id => !IsWon(id))];
        var isLocked = !isCompleted
            && (won.Sum(result => result.Stars) < level.MinStars
                || !IsPrerequisiteSatisfied(level.LogicalComparer, missing.Count, level.PrerequisiteLevels.Length));
        return new(level, isLocked, isCompleted, missing);

        bool IsWon(int levelId) => won.Exists(result => result.LevelId == levelId);
    }

    public static int GetCompletedLevelCount(int chapterId, PlayerProfile? player = null) =>
        (player ?? LocalPlayer.LocalProfile).CampaignInfo.Results.Count(result => result.ChapterId == chapterId);

    /// <summary>Some conditions need all previous chapters or levels, others only one.</summary>
    public static bool IsPrerequisiteSatisfied(string? logicalComparer, int incompleteCount, int prerequisiteCount) =>
        logicalComparer == All ? incompleteCount == 0 : prerequisiteCount < 1 || incompleteCount < prerequisiteCount;

    /// <summary>The player's vault for the stars of the chapter.</summary>
    public static Vault? GetCampaignVault(int chapterId) =>
        LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Type == VaultType.Campaign
            && Tables.CampaignRewards.Find(vault.ContextualData) is { Condition: CampaignRewardAwardCondition.StarsInChapter } reward
            && reward.ChapterId == chapterId);

    /// <summary>When and how often the level has paid a reward; null if it hasn't yet.</summary>
    public static CampaignAwardedReward? GetAward(CampaignLevel level, PlayerProfile? player = null) =>
        level.Reward is { } reward
            ? (player ?? LocalPlayer.LocalProfile).CampaignInfo.AwardedRewards.Find(award => award.RewardId == reward.Id)
            : null;

    /// <summary>From when on the level pays, by the clock of the game service: once a day.</summary>
    public static long PaysFrom(CampaignLevel level, PlayerProfile? player = null) =>
        GetAward(level, player) is { } award ? (player ?? LocalPlayer.LocalProfile).MidnightAfter(award.LastAwardedTs) : 0;
}
