using TolmCommon.Core.Records;

namespace ZarnCore.Backend.Model;

public enum RewardType
{
    None = 0,
    Card = 1,
    Crowns = 2,
    Gold = 3,
    Crystals = 4,
    Vault = 5,
    Medals = 6,
    Xp = 7,
    CardUpgrade = 8,
    HarvesterGold = 9,
    HarvesterCrystals = 10,
    UnlockedVault = 11,
    Avatar = 12,
    VictoryPoints = 13,
    Stone = 14,
    HarvesterStone = 15,
    PEP = 16,
    KingdomsDamage = 17,
    HarvesterPEP = 18,
    USD = 19,
    RandomCard = 21,
    PlayBoost = 22,
    FortressSlot = 23,
    Subscription = 24,
    RaidPartyToken = 25,
    FreeVault = 26,
}

/// <summary>An amount of one kind of reward.</summary>
public class Reward
{
    [Slot(0)] public RewardType Type { get; set; }
    [Slot(1)] public int Count { get; set; }

    /// <summary>The id of the card, avatar or boost, if the type needs one.</summary>
    [Slot(2)] public int TypeId { get; set; }

    public int League { get; set; }
}
