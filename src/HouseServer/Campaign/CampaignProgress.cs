/*
 * Decides whether a player may fight a campaign level and what he gets for finishing it. Complete
 * stores the stars, pays the level's reward unless PaidToday holds it back, and then lets
 * AwardStars look for star rewards that have come within reach. Both kinds of reward are booked by
 * Award in CampaignInfo.AwardedRewards, one entry for a reward id, and the count kept there tells
 * Scripted which content is due.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The player's progress in the campaign, and its rewards.</summary>
static class CampaignProgress
{
    /// <summary>The level that the player wants to fight for.</summary>
    public static CampaignLevel RequireOpen(PlayerProfile profile, Fields request, CampaignStructureLevelType type)
    {
        var (chapterId, levelId) = (request.Number("chapterId"), request.Number("levelId"));
        var level = Tables.Chapters.Find(chapterId, levelId) ?? throw Refusal.BadData($"the campaign has no level {chapterId}.{levelId}");
        var isOpen = level.Chapter.IsAvailable
            && !CampaignUtilities.GetOverview(level.Chapter, profile).IsLocked
            && !CampaignUtilities.GetOverview(level, profile).IsLocked;
        // A locked level is refused before its type is looked at, so a wrong type is reported just
        // for open levels.
        if (!isOpen) throw Refusal.TooLate($"level {chapterId}.{levelId} is locked");
        return level.Type == type ? level : throw Refusal.BadData($"level {chapterId}.{levelId} is no {type} level");
    }

    /// <summary>Each level pays once a day, and most the first time.</summary>
    public static List<Reward> Complete(Visit visit, CampaignLevel level, int stars)
    {
        var results = visit.Profile.CampaignInfo.Results;
        // The best result stays: 3 stars followed by 1 remain 3.
        if (results.Find(result => result.ChapterId == level.Chapter.Id && result.LevelId == level.Id) is { } known)
            known.Stars = Math.Max(known.Stars, stars);
        else results.Add(new() { ChapterId = level.Chapter.Id, LevelId = level.Id, Stars = stars });

        var won = new List<Reward>();
        // PaidToday has to be asked before Award, which sets the time of payment to now. Award
        // hands over the count from before this payment, so the first time Scripted gets 0.
        if (level.Reward is { } reward && !PaidToday(visit, level)) won = Scripted(visit, reward, Award(visit, reward.Id));
        // The boost is a fraction on top of 1, and the cast cuts off the rest: with 0.25, 50 gold
        // become 62.
        foreach (var gold in won.Where(reward => reward.Type == RewardType.Gold))
            gold.Count = (int)(gold.Count * (1 + TourGroup.TrialsBoost(visit.Profile)));
        AwardStars(visit);
        return won;
    }

    /// <summary>Enough stars in a chapter, or in the whole campaign, bring a vault once.</summary>
    static void AwardStars(Visit visit)
    {
        var info = visit.Profile.CampaignInfo;
        foreach (var reward in Tables.CampaignRewards.Rows)
        {
            // Rewards for a finished level are paid by Complete; any other is done with once it
            // has an entry.
            if (reward.Condition == CampaignRewardAwardCondition.LevelComplete
                || info.AwardedRewards.Exists(award => award.RewardId == reward.Id))
                continue;
            var stars = info.Results
                .Where(result => reward.Condition == CampaignRewardAwardCondition.TotalStars || result.ChapterId == reward.ChapterId)
                .Sum(result => result.Stars);
            if (stars < reward.StarCount) continue;
            Award(visit, reward.Id);
            visit.AddVault(VaultType.Campaign, CampaignUtilities.CampaignVaultTier, VaultState.Unlocked, reward.Id);
        }
    }

    public static bool PaidToday(Visit visit, CampaignLevel level) =>
        visit.Now < CampaignUtilities.PaysFrom(level, visit.Profile);

    /// <summary>The content of a chapter's vault, or the reward of a level.</summary>
    public static List<Reward> Scripted(Visit visit, CampaignRewardRow paid, int awardedBefore)
    {
        if (paid.After(awardedBefore) is not { } scripted) return [];
        var dice = visit.Roll("campaign");
        // A chance of 0 counts as certain, like 100 or more, and rolls no die. A chance of 30 pays
        // on rolls below 30.
        return
        [
            .. from reward in scripted.Predetermined
               where reward.PercentChance is 0 or >= 100 || dice.Next(100) < reward.PercentChance
               select new Reward { Type = reward.Type, Count = reward.Count, TypeId = reward.TypeId },
            .. from cards in scripted.RandomizedCards
               from reward in VaultContents.RollCards(cards.Rarity, cards.Count, cards.Spread, visit.Profile.LeagueLevel, dice)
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
