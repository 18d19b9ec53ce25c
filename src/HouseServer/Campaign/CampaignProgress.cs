using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The player's progress in the campaign, and its rewards.</summary>
static class CampaignProgress
{
    public static void RequireOpen(PlayerProfile profile, int chapterId, int levelId, CampaignStructureLevelType type)
    {
        var rules = CampaignStructureSharedDataFacade.Instance;
        if (rules.GetChapterIndex(chapterId) is not (>= 0 and var chapter)
            || rules.GetLevelIndex(chapter, levelId) is not (>= 0 and var level))
        {
            throw Refusal.BadData($"the campaign has no level {chapterId}.{levelId}");
        }
        if (!rules.IsAvailable(chapter)
            || CampaignUtilities.GetChapterOverview(chapter, profile).IsLocked
            || CampaignUtilities.GetLevelOverview(chapter, level, profile).IsLocked)
        {
            throw Refusal.BadData($"level {chapterId}.{levelId} is still locked");
        }
        if (rules.GetType(chapter, level) != type) throw Refusal.BadData($"level {chapterId}.{levelId} is no {type} level");
    }

    /// <summary>Each level pays once a day, and most the first time.</summary>
    public static List<Reward> Complete(Visit visit, int chapterId, int levelId, int stars)
    {
        var (info, rules) = (visit.Profile.CampaignInfo, CampaignRewardsSharedDataFacade.Instance);
        if (info.Results.Find(result => result.ChapterId == chapterId && result.LevelId == levelId) is { } known)
            known.Stars = Math.Max(known.Stars, stars);
        else info.Results.Add(new() { ChapterId = chapterId, LevelId = levelId, Stars = stars });

        var won = new List<Reward>();
        if (rules.GetRewardIndexForCampaignLevel(chapterId, levelId) is >= 0 and var level && !PaidToday(visit, chapterId, levelId))
            won = Scripted(visit, level, Award(visit, rules.GetRewardID(level)));
        foreach (var gold in won.Where(reward => reward.Type == RewardType.Gold))
            gold.Count = (int)(gold.Count * (1 + TourGroup.TrialsBoost(visit.Profile)));
        AwardStars(visit);
        return won;
    }

    /// <summary>Enough stars in a chapter, or in the whole campaign, bring a vault once.</summary>
    static void AwardStars(Visit visit)
    {
        var (info, rules) = (visit.Profile.CampaignInfo, CampaignRewardsSharedDataFacade.Instance);
        for (var row = 0; row < rules.Count; row++)
        {
            var (condition, chapterId, rewardId) = (rules.GetAwardCondition(row), rules.GetChapterId(row), rules.GetRewardID(row));
            if (condition == CampaignRewardAwardCondition.LevelComplete || info.AwardedRewards.Exists(award => award.RewardId == rewardId))
                continue;
            var stars = info.Results.Where(result => condition == CampaignRewardAwardCondition.TotalStars || result.ChapterId == chapterId)
                .Sum(result => result.Stars);
            if (stars < rules.GetStarCount(row)) continue;
            Award(visit, rewardId);
            visit.AddVault(VaultType.Campaign, CampaignUtilities.CampaignVaultTier, VaultState.Unlocked, rewardId);
        }
    }

    /// <summary>A day begins at midnight in the player's time zone.</summary>
    public static bool PaidToday(Visit visit, int chapterId, int levelId) =>
        CampaignUtilities.GetLevelAward(visit.Profile, chapterId, levelId) is { } award
        && visit.LocalDay(award.LastAwardedTs) == visit.LocalDay(visit.Now);

    /// <summary>The content of a chapter's vault, or the reward of a level.</summary>
    public static List<Reward> Scripted(Visit visit, int rewardRow, int awardedBefore)
    {
        if (CampaignRewardsSharedDataFacade.Instance.GetScriptedReward(rewardRow, awardedBefore) is not { } scripted) return [];
        var dice = visit.Roll("campaign");
        return
        [
            .. from reward in scripted.predetermined
               where reward.percentChance is 0 or >= 100 || dice.Next(100) < reward.percentChance
               select new Reward { Type = reward.type, Count = reward.count, TypeId = reward.typeId },
            .. from cards in scripted.randomizedCards
               from reward in VaultContents.RollCards(cards.rarity, cards.count, cards.spread, visit.Profile.LeagueLevel, dice)
               select reward,
        ];
    }

    /// <summary>Returns how often the reward had been paid before.</summary>
    static int Award(Visit visit, int rewardId)
    {
        var awards = visit.Profile.CampaignInfo.AwardedRewards;
        var award = awards.Find(award => award.RewardId == rewardId);
        if (award is null) awards.Add(award = new() { RewardId = rewardId });
        award.LastAwardedTs = visit.Now;
        return award.AwardedCount++;
    }
}
