/*
 * Holds the missions that a player can get and works out what each one pays.
 * MissionsPlusDataFacade keeps the MissionRow records under their Id, and Tables.Missions is the
 * short way to it. A row joins a requirement, made of its kind, count, target and context, with
 * six rewards. Each reward is a pair of fields, a base and a multiplier, which RewardAt brings
 * together for a player's level. The properties can be set only while a row is created, so asking
 * for a reward changes nothing.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>
/// The values are written out and 1 isn't used. A new member needs its own number: placed after
/// Destroy without one it would get 3, which is already UseHeroWithRange.
/// </summary>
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

/// <summary>
/// Normal is 0 and so the status of a row that sets none; the members count by position, so a new
/// one belongs at the end.
/// </summary>
public enum MissionStatus { Normal, DevDistribute, Activity }

public enum MissionActivityType { MissionPlus, DailyActivity }

/// <summary>The possible missions. A reward is its base amount plus the player's level times its multiplier.</summary>
public sealed class MissionsPlusDataFacade() : RulesDataFacade<MissionsPlusDataFacade, int, MissionRow>(new(mission => mission.Id))
{
    public override bool Sim => true;
}

public sealed record MissionRow : RulesRow
{
    [Slot(0), RowKey] public int Id { get; init; }
    [Slot(1), Localize] public string Title { get; init; } = "";
    [Slot(2), Localize] public string Description { get; init; } = "";

    /// <summary>The card that has to be used, or 0.</summary>
    [Slot(3)] public int TargetId { get; init; }

    [Slot(4), Key("requirementType")] public MissionPlusRequirementType Requirement { get; init; }
    [Slot(5), Key("requirementCount")] public int Count { get; init; }
    [Slot(6)] public int GoldReward { get; init; }
    [Slot(7)] public int CrownsReward { get; init; }
    [Slot(8), Key("PEPReward")] public int PEPReward { get; init; }
    [Slot(9)] public int CrystalsReward { get; init; }
    [Slot(10)] public int StoneReward { get; init; }
    [Slot(11)] public int XpReward { get; init; }
    [Slot(12)] public int GoldRewardLevelMultiplier { get; init; }
    [Slot(13)] public int CrownsRewardLevelMultiplier { get; init; }
    [Slot(14), Key("PEPRewardLevelMultiplier")] public int PEPRewardLevelMultiplier { get; init; }
    [Slot(15)] public int CrystalsRewardLevelMultiplier { get; init; }
    [Slot(16)] public int StoneRewardLevelMultiplier { get; init; }
    [Slot(17)] public int XpRewardLevelMultiplier { get; init; }

    /// <summary>The range or category that the requirement refers to.</summary>
    [Slot(18), Key("contextualData")] public int Context { get; init; }

    [Slot(19), Key("missionStatus")] public MissionStatus Status { get; init; }
    [Slot(20)] public int LeagueLevel { get; init; }
    [Slot(21)] public int PlayerLevel { get; init; }
    [Slot(22)] public MissionCategory Category { get; init; }
    [Slot(23), Key("dailyActivity")] public MissionActivityType Activity { get; init; }

    /// <summary>The reward of this type for a player of that level; 0 if the mission has none.</summary>
    public int RewardAt(int playerLevel, RewardType type)
    {
        // Choosing both numbers in one arm keeps a base from being paired with another reward's
        // multiplier. A reward type without an arm gives 0 at every level, so a new one needs two
        // fields and an arm.
        var (start, perLevel) = type switch
        {
            RewardType.Gold => (GoldReward, GoldRewardLevelMultiplier),
            RewardType.Crystals => (CrystalsReward, CrystalsRewardLevelMultiplier),
            RewardType.Crowns => (CrownsReward, CrownsRewardLevelMultiplier),
            RewardType.Stone => (StoneReward, StoneRewardLevelMultiplier),
            RewardType.PEP => (PEPReward, PEPRewardLevelMultiplier),
            RewardType.Xp => (XpReward, XpRewardLevelMultiplier),
            _ => (0, 0),
        };
        // The full level counts, not the levels gained: with a base of 100 and a multiplier of 10,
        // level 1 gives 110 and level 5 gives 150.
        return start + perLevel * playerLevel;
    }
}
