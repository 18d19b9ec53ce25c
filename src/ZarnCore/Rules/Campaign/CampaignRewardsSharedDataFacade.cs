/*
 * Keeps the campaign's reward rows and finds them in two ways besides their id: by chapter and
 * level, or by chapter alone. Each way has its own index, whose function decides which rows take
 * part. The row found is then asked through After for the entry that fits the number of times the
 * reward was already given. An entry can combine fixed rewards with random cards.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public enum CampaignRewardAwardCondition { LevelComplete, StarsInChapter, TotalStars }

/// <summary>The rewards of the campaign for levels and stars: the first time, the second time and so on.</summary>
public sealed class CampaignRewardsSharedDataFacade()
    : RulesDataFacade<CampaignRewardsSharedDataFacade, int, CampaignRewardRow>(new(reward => reward.Id))
{
    /// <summary>
    /// A row with any other condition yields no key and so can't be found by level. The chapter is
    /// part of the key, so equal level ids in two chapters stay apart.
    /// </summary>
    readonly RowIndex<CampaignRewardRow, (int, int)> byLevel = new(reward =>
        reward.Condition == CampaignRewardAwardCondition.LevelComplete ? [(reward.ChapterId, reward.LevelId)] : []);
    /// <summary>
    /// Goes by the level id alone: a row with level 0 is listed under its chapter, whatever its
    /// condition.
    /// </summary>
    readonly RowIndex<CampaignRewardRow, int> byChapter = new(reward => reward.LevelId == 0 ? [reward.ChapterId] : []);

    public CampaignRewardRow? OfLevel(int chapterId, int levelId) => Table.Find(byLevel, (chapterId, levelId));
    public CampaignRewardRow? OfChapter(int chapterId) => Table.Find(byChapter, chapterId);
}

public sealed record CampaignRewardRow : RulesRow
{
    [Slot(0), Key("rewardId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("awardCondition")] public CampaignRewardAwardCondition Condition { get; init; }
    /// <summary>
    /// With three entries and this set, After(5) takes index 2, the last one; without it the result
    /// is null. An empty list gives index -1 here, and so null too.
    /// </summary>
    [Slot(2)] public bool LastRewardRepeats { get; init; }
    [Slot(3), Refers<CampaignStructureSharedDataFacade>] public int ChapterId { get; init; }
    [Slot(4)] public int LevelId { get; init; }
    [Slot(5)] public int StarCount { get; init; }
    [Slot(6)] public ScriptedRewards[] Rewards { get; init; } = [];

    /// <summary>The reward after this many times; null at the end of the list, unless its last entry repeats.</summary>
    public ScriptedRewards? After(int awardedCount) =>
        Rewards.ElementAtOrDefault(LastRewardRepeats ? Math.Min(awardedCount, Rewards.Length - 1) : awardedCount);
}

public sealed record ScriptedRewards : RulesRecord
{
    [Slot(0)] public PredeterminedReward[] Predetermined { get; init; } = [];
    [Slot(1)] public RandomCardReward[] RandomizedCards { get; init; } = [];
}

public sealed record PredeterminedReward : RulesRecord
{
    [Slot(0)] public RewardType Type { get; init; }
    [Slot(1)] public int Count { get; init; }
    [Slot(2)] public int TypeId { get; init; }
    [Slot(3)] public int PercentChance { get; init; }
}

public sealed record RandomCardReward : RulesRecord
{
    [Slot(0)] public int Count { get; init; }
    [Slot(1)] public CardRarity Rarity { get; init; }
    [Slot(2)] public int Spread { get; init; }
}
