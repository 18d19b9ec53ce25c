using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How far a player is in the campaign, and what is closed to him and why. Without a player, the local one is meant.</summary>
public static class CampaignUtilities
{
    /// <summary>The tier of the vaults that chapters pay.</summary>
    public const int CampaignVaultTier = 13;

    const string All = "and";

    /// <summary>The lists are in the order in which the chapter names its conditions; a chapter that the tables don't know is -1.</summary>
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

    /// <summary>Says nothing about the chapter, which may be locked itself.</summary>
    public sealed record LevelOverview(
        int ChapterIndex,
        int LevelIndex,
        bool IsLocked,
        bool IsCompleted,
        int ChapterStarsNeeded,
        IReadOnlyList<int> IncompletePrerequisiteLevelIndexes);

    /// <summary>The chapters that are offered now.</summary>
    public static ChapterOverview[] GetAvailableChapterOverviews(PlayerProfile? player = null)
    {
        var chapters = CampaignStructureSharedDataFacade.Instance;
        return [.. Enumerable.Range(0, chapters.Count).Where(chapters.IsAvailable).Select(chapter => GetChapterOverview(chapter, player))];
    }

    /// <summary>A chapter in which the player has won anything stays open to him.</summary>
    public static ChapterOverview GetChapterOverview(int chapterIndex, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var chapters = CampaignStructureSharedDataFacade.Instance;
        var rules = chapters.Get(chapterIndex);
        var completed = GetCompletedLevelCount(rules.chapterId, player);
        List<int> missing = completed > 0 ? [] : [.. rules.prerequisiteChapters.Where(id => !IsCompleted(id)).Select(chapters.GetChapterIndex)];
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

    /// <summary>Some conditions ask for all that comes before, the others for one of it.</summary>
    public static bool IsPrerequisiteSatisfied(string? logicalComparer, int incompleteCount, int prerequisiteCount) =>
        logicalComparer == All ? incompleteCount == 0 : prerequisiteCount < 1 || incompleteCount < prerequisiteCount;

    /// <summary>The player's vault for the stars of a chapter.</summary>
    public static Vault? GetCampaignVault(int chapterId, PlayerProfile? player = null)
    {
        var rewards = CampaignRewardsSharedDataFacade.Instance;
        return (player ?? LocalPlayer.LocalProfile).Vaults.Find(vault => vault.Type == (int)VaultType.Campaign
            && rewards.GetIndex(vault.ContextualData) is >= 0 and var reward
            && rewards.GetAwardCondition(reward) == CampaignRewardAwardCondition.StarsInChapter
            && rewards.GetChapterId(reward) == chapterId);
    }

    /// <summary>When and how often a level has paid; none before the first time.</summary>
    public static CampaignAwardedReward? GetLevelAward(PlayerProfile player, int chapterId, int levelId)
    {
        var rewards = CampaignRewardsSharedDataFacade.Instance;
        return rewards.GetRewardIndexForCampaignLevel(chapterId, levelId) is >= 0 and var reward
            ? player.CampaignInfo.AwardedRewards.Find(award => award.RewardId == rewards.GetRewardID(reward))
            : null;
    }
}
