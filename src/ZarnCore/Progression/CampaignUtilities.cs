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

    /// <summary>The lists are in the order of the chapter's conditions; a chapter that isn't in the tables is -1.</summary>
    public sealed record ChapterOverview(
        int ChapterIndex,
        bool IsLocked,
        int CompletedLevelCount,
        int TotalLevelCount,
        int PlayerLevelNeeded,
        int LeagueLevelNeeded,
        IReadOnlyList<int> IncompletePrerequisiteChapterIndexes)
    {
        public bool IsCompleted => CompletedLevelCount >= TotalLevelCount;
    }

    /// <summary>Describes only the level; its chapter may be locked as well.</summary>
    public sealed record LevelOverview(
        int ChapterIndex,
        int LevelIndex,
        bool IsLocked,
        bool IsCompleted,
        int ChapterStarsNeeded,
        IReadOnlyList<int> IncompletePrerequisiteLevelIndexes);

    /// <summary>The chapters that are available now.</summary>
    public static ChapterOverview[] GetAvailableChapterOverviews(PlayerProfile? player = null)
    {
        var chapters = CampaignStructureSharedDataFacade.Instance;
        return [.. Enumerable.Range(0, chapters.Count).Where(chapters.IsAvailable).Select(chapter => GetChapterOverview(chapter, player))];
    }

    /// <summary>A chapter in which the player has already won stays unlocked for him.</summary>
    public static ChapterOverview GetChapterOverview(int chapterIndex, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var chapters = CampaignStructureSharedDataFacade.Instance;
        var rules = chapters.Get(chapterIndex);
        var completed = GetCompletedLevelCount(rules.chapterId, player);
        List<int> missing = completed > 0
            ? []
            : [.. rules.prerequisiteChapters.Where(id => !IsCompleted(id)).Select(chapters.GetChapterIndex)];
        var isLocked = completed == 0
            && (player.Level < rules.minPlayerLevel
                || player.LeagueLevel < rules.minLeagueLevel
                || !IsPrerequisiteSatisfied(rules.logicalComparer, missing.Count, rules.prerequisiteChapters.Length));
        return new(chapterIndex, isLocked, completed, rules.levels.Length, rules.minPlayerLevel, rules.minLeagueLevel, missing);

        bool IsCompleted(int chapterId) =>
            GetCompletedLevelCount(chapterId, player) is > 0 and var count
            && chapters.GetChapterIndex(chapterId) is >= 0 and var index && count >= chapters.GetLevelCount(index);
    }

    public static LevelOverview GetLevelOverview(int chapterIndex, int levelIndex, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var chapters = CampaignStructureSharedDataFacade.Instance;
        var rules = chapters.Get(chapterIndex, levelIndex);
        var won = player.CampaignInfo.Results.FindAll(result => result.ChapterId == chapters.GetChapterID(chapterIndex));
        var isCompleted = IsWon(rules.levelId);
        List<int> missing = isCompleted ? [] :
            [.. rules.prerequisiteLevelsInChapter.Where(id => !IsWon(id)).Select(id => chapters.GetLevelIndex(chapterIndex, id))];
        var isLocked = !isCompleted
            && (won.Sum(result => result.Stars) < rules.minStarsInChapter
                || !IsPrerequisiteSatisfied(rules.logicalComparer, missing.Count, rules.prerequisiteLevelsInChapter.Length));
        return new(chapterIndex, levelIndex, isLocked, isCompleted, rules.minStarsInChapter, missing);

        bool IsWon(int levelId) => won.Exists(result => result.LevelId == levelId);
    }

    public static int GetCompletedLevelCount(int chapterId, PlayerProfile? player = null) =>
        (player ?? LocalPlayer.LocalProfile).CampaignInfo.Results.Count(result => result.ChapterId == chapterId);

    /// <summary>Some conditions need all previous chapters or levels, others only one.</summary>
    public static bool IsPrerequisiteSatisfied(string? logicalComparer, int incompleteCount, int prerequisiteCount) =>
        logicalComparer == All ? incompleteCount == 0 : prerequisiteCount < 1 || incompleteCount < prerequisiteCount;

    /// <summary>The player's vault for the stars of the chapter.</summary>
    public static Vault? GetCampaignVault(int chapterId, PlayerProfile? player = null)
    {
        var rewards = CampaignRewardsSharedDataFacade.Instance;
        return (player ?? LocalPlayer.LocalProfile).Vaults.Find(vault => vault.Type == VaultType.Campaign
            && rewards.GetIndex(vault.ContextualData) is >= 0 and var reward
            && rewards.GetAwardCondition(reward) == CampaignRewardAwardCondition.StarsInChapter
            && rewards.GetChapterId(reward) == chapterId);
    }

    /// <summary>When and how often the level has paid a reward; null if it hasn't yet.</summary>
    public static CampaignAwardedReward? GetLevelAward(PlayerProfile player, int chapterId, int levelId)
    {
        var rewards = CampaignRewardsSharedDataFacade.Instance;
        return rewards.GetRewardIndexForCampaignLevel(chapterId, levelId) is >= 0 and var reward
            ? player.CampaignInfo.AwardedRewards.Find(award => award.RewardId == rewards.GetRewardID(reward))
            : null;
    }
}
