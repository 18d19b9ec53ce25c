using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public enum CampaignRewardAwardCondition { LevelComplete, StarsInChapter, TotalStars }

/// <summary>The rewards of the campaign for levels and stars: the first time, the second time and so on.</summary>
public sealed class CampaignRewardsSharedDataFacade
    : RulesDataFacade<CampaignRewardsSharedDataFacade, CampaignRewardsSharedDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.rewardId);
    readonly RowIndex<MappedRows, (int, int)> byLevel = new(row =>
        row.awardCondition == CampaignRewardAwardCondition.LevelComplete ? [(row.chapterId, row.levelId)] : []);
    readonly RowIndex<MappedRows, int> byChapter = new(row => row.levelId == 0 ? [row.chapterId] : []);

    public int GetIndex(int rewardId) => Find(byId, rewardId);
    public int GetRewardIndexForCampaignLevel(int chapterId, int levelId) => Find(byLevel, (chapterId, levelId));
    public int GetRewardIndexForChapter(int chapterId) => Find(byChapter, chapterId);

    public MappedRows Get(int index) => Rows[index];
    public int GetRewardID(int index) => Rows[index].rewardId;
    public CampaignRewardAwardCondition GetAwardCondition(int index) => Rows[index].awardCondition;
    public bool GetLastRewardRepeats(int index) => Rows[index].lastRewardRepeats;
    public int GetChapterId(int index) => Rows[index].chapterId;
    public int GetLevelId(int index) => Rows[index].levelId;
    public int GetStarCount(int index) => Rows[index].starCount;

    /// <summary>The reward after this many times; null at the end of the list, unless its last entry repeats.</summary>
    public ScriptedRewards? GetScriptedReward(int index, int awardedCount) =>
        Rows[index].rewards.ElementAtOrDefault(
            Rows[index].lastRewardRepeats ? Math.Min(awardedCount, Rows[index].rewards.Length - 1) : awardedCount);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int rewardId;
        [Slot(1)] public CampaignRewardAwardCondition awardCondition;
        [Slot(2)] public bool lastRewardRepeats;
        [Slot(3), Refers<CampaignStructureSharedDataFacade>] public int chapterId;
        [Slot(4)] public int levelId;
        [Slot(5)] public int starCount;
        [Slot(6)] public ScriptedRewards[] rewards = [];
    }

    public sealed record ScriptedRewards
    {
        [Slot(0)] public PredeterminedReward[] predetermined = [];
        [Slot(1)] public RandomCardReward[] randomizedCards = [];
    }

    public sealed record PredeterminedReward
    {
        [Slot(0)] public RewardType type;
        [Slot(1)] public int count;
        [Slot(2)] public int typeId;
        [Slot(3)] public int percentChance;
    }

    public sealed record RandomCardReward
    {
        [Slot(0)] public int count;
        [Slot(1)] public CardRarity rarity;
        [Slot(2)] public int spread;
    }
}
