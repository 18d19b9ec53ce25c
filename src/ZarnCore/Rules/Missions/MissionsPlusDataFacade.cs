using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public enum MissionPlusRequirementType
{
    Stars = 0,
    Destroy = 2,
    UseHeroWithRange = 3,
    UseHeroWithCategory = 4,
    DestroyWithCategory = 5,
    UpgradeCard = 6,
    ChangeFortress = 7,
    SaveFortressWithDoubleRoom = 8,
    CollectFromHarvester = 9,
    OpenVault = 10,
    DefeatMinions = 11,
    AdvanceRankInSeason = 12,
    WatchReplay = 13,
    CollectBattleStars = 14,
    CollectMedals = 15,
    KillTroopsInAttack = 16,
    DoBattle = 17,
    FortressChallenge = 18,
    OutpostRaid = 19,
    FinishAllActivities = 20,
}

public enum MissionStatus { Normal, DevDistribute, Activity }

public enum MissionActivityType { MissionPlus, DailyActivity }

/// <summary>The possible missions. A reward is its base amount plus the player's level times its multiplier.</summary>
public sealed class MissionsPlusDataFacade : RulesDataFacade<MissionsPlusDataFacade, MissionsPlusDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.id);

    public override bool Sim => true;

    public int GetIndexFromId(int missionId) => Find(byId, missionId);
    public int GetId(int index) => Rows[index].id;
    public string GetTitle(int index) => Rows[index].title;
    public string GetDescription(int index) => Rows[index].description;
    public int GetTargetId(int index) => Rows[index].targetId;
    public MissionPlusRequirementType GetMissionRequirement(int index) => Rows[index].requirementType;
    public int GetRequirementCount(int index) => Rows[index].requirementCount;
    /// <summary>The reward of this type for a player of that level; 0 if the mission has none.</summary>
    public int GetReward(int index, RewardType type, int playerLevel)
    {
        var row = Rows[index];
        var (start, perLevel) = type switch
        {
            RewardType.Gold => (row.goldReward, row.goldRewardLevelMultiplier),
            RewardType.Crystals => (row.crystalsReward, row.crystalsRewardLevelMultiplier),
            RewardType.Crowns => (row.crownsReward, row.crownsRewardLevelMultiplier),
            RewardType.Stone => (row.stoneReward, row.stoneRewardLevelMultiplier),
            RewardType.PEP => (row.PEPReward, row.PEPRewardLevelMultiplier),
            RewardType.Xp => (row.xpReward, row.xpRewardLevelMultiplier),
            _ => (0, 0),
        };
        return start + perLevel * playerLevel;
    }

    /// <summary>The range or category that the requirement refers to.</summary>
    public int GetContextualData(int index) => Rows[index].contextualData;

    public MissionStatus GetMissionStatus(int index) => Rows[index].missionStatus;
    public int GetLeagueLevel(int index) => Rows[index].leagueLevel;
    public int GetPlayerLevel(int index) => Rows[index].playerLevel;
    public MissionCategory GetCategory(int index) => Rows[index].category;
    public MissionActivityType GetMissionActivityType(int index) => Rows[index].dailyActivity;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int id;
        [Slot(1), Localize] public string title = "";
        [Slot(2), Localize] public string description = "";
        [Slot(3)] public int targetId;
        [Slot(4)] public MissionPlusRequirementType requirementType;
        [Slot(5)] public int requirementCount;
        [Slot(6)] public int goldReward;
        [Slot(7)] public int crownsReward;
        [Slot(8)] public int PEPReward;
        [Slot(9)] public int crystalsReward;
        [Slot(10)] public int stoneReward;
        [Slot(11)] public int xpReward;
        [Slot(12)] public int goldRewardLevelMultiplier;
        [Slot(13)] public int crownsRewardLevelMultiplier;
        [Slot(14)] public int PEPRewardLevelMultiplier;
        [Slot(15)] public int crystalsRewardLevelMultiplier;
        [Slot(16)] public int stoneRewardLevelMultiplier;
        [Slot(17)] public int xpRewardLevelMultiplier;
        [Slot(18)] public int contextualData;
        [Slot(19)] public MissionStatus missionStatus;
        [Slot(20)] public int leagueLevel;
        [Slot(21)] public int playerLevel;
        [Slot(22)] public MissionCategory category;
        [Slot(23)] public MissionActivityType dailyActivity;
    }
}
