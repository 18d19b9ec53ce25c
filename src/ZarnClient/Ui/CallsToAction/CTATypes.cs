using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>What a call to action is about. The numbers are stored.</summary>
public enum CTACategory
{
    Invalid = -1,
    HeroCards = 10, SpellCards = 11, AbilityCards = 12, RoomCards = 13, KingdomCards = 14,
    CollectionsRootButton = 20, CollectionsTabButton = 21,
    BattleHubRootButton = 30, BattleHubRootButtonCampaigns = 31, BattleHubCampaignChapterButton = 32, BattleHubPvpButton = 33,
    BattleHubHeroesPreviewButton = 34,
    MissionRootButton = 40, ChallengeRootButton = 50, GuildRootButton = 60, KingdomRootButton = 70,
    BuildModeRootButton = 80, SeasonsRootButton = 90, PlayerProfileWidgetButton = 100, PlayBoostSlotGroup = 110,
}

/// <summary>Flags for the campaign and raids, as a whole or for one chapter.</summary>
[Flags]
public enum CTATypeBattle
{
    UnopenedCampaignChapterVaults = 1, UnopenedCampaignLevelVaults = 2,

    /// <summary>The player would get a reward for winning a level now.</summary>
    CampaignBattleRewardsAvailable = 4,

    /// <summary>The player has a free slot for a vault.</summary>
    PvpBattleRewardsAvailable = 8,

    /// <summary>There are new cards for the raid party.</summary>
    UnseenHeroesAndSpellCards = 16,

    /// <summary>The player has opened the battle hub since the chapter was unlocked.</summary>
    UnlockedCampaignChapter = 32,

    /// <summary>The player has looked at the chapter's map.</summary>
    UnopenedCampaignChapter = 64,

    EmptyPlayBoostSlot = 128,
}

[Flags]
public enum CTATypeMission { UnopenedMissionVaults = 1, UncollectedMissionPlusRewards = 2 }

[Flags]
public enum CTATypeChallenge
{
    UnopenedChallengeVault = 1,

    /// <summary>There are visitors whom the player hasn't looked at yet.</summary>
    ChallengeAvailable = 2,
}

[Flags]
public enum CTATypeBuildMode
{
    CanPlaceRoom = 1, CanPlaceSpell = 2,

    /// <summary>The player has more points than when he last opened build mode.</summary>
    PointsIncreased = 4,
}

/// <summary>Flags for the way to the kingdom map.</summary>
[Flags]
public enum CTATypeKingdom
{
    /// <summary>The player can raise his walls or empty a full harvester, or there is a gatekeeper whom he hasn't seen yet.</summary>
    PrimaryActivity = 1,

    HasKingdomGamesVault = 2, CanSpendKingdomBuildPoints = 4, RaidPartyHasReachedDestination = 8, GateKeeperEventStarted = 16,
    GateKeeperRewardReady = 32,

    /// <summary>The walls are half broken, and the player can repair them.</summary>
    RepairNeededPrimary = 64,

    /// <summary>The same, but he lacks the stone.</summary>
    RepairNeededSecondary = 128,

    HasGateKeeperMilestoneReward = 256,

    /// <summary>The player can raise his walls.</summary>
    CanRaiseWalls = 512,

    /// <summary>What the player can do at once.</summary>
    AllToDo = PrimaryActivity | HasKingdomGamesVault | CanSpendKingdomBuildPoints | RaidPartyHasReachedDestination
        | GateKeeperEventStarted | GateKeeperRewardReady | RepairNeededPrimary | HasGateKeeperMilestoneReward,
}

[Flags]
public enum CTATypeGuild
{
    /// <summary>An invitation, a request to join, points to donate, or a guild that the player hasn't looked at yet.</summary>
    GuildPrimaryActivity = 1,

    /// <summary>The player has looked at his guild.</summary>
    InGuild = 2,

    NewGuildWallMessage = 4,
}

[Flags]
public enum CTATypeSeason { NewSeason = 1 }

[Flags]
public enum CTATypePlayerProfile { NewDefenseLogs = 1 }

/// <summary>The kinds of things whose last seen value is saved. The names are stored.</summary>
public enum CTACustomUserDataKey
{
    LastSeenGuildMessage, LastSeenSeasonId, LastSeenFortressPoints, LastSeenVisitors,

    /// <summary>Each gatekeeper has the next number.</summary>
    LastSeenGKSeasonIdStart = 100,

    LastSeenGKSeasonIdEnd = 110,
}

public enum CTAIdentifierCollectionsButton { Root, HeroTab, SpellTab, RoomTab, KingdomTab }

/// <summary>Flags for a card, and for the buttons that lead to it.</summary>
[Flags]
public enum CTATypeCollection
{
    None = 0,

    /// <summary>A new card that hasn't been on the screen yet.</summary>
    NewUnseen = 1,

    /// <summary>A new card that the player hasn't pressed yet.</summary>
    NewUntouched = 2,

    /// <summary>The card can be upgraded, and the player can pay for it.</summary>
    Upgradable = 4,

    /// <summary>
    /// On a card: the player has seen that it can be upgraded. On a button: it leads to such a card that he hasn't seen yet.
    /// </summary>
    NewlyUpgradable = 8,
}

/// <summary>Something that can get the player's attention.</summary>
/// <param name="Identifier">For example a card or a tab. 0 if the category has only one thing.</param>
public readonly record struct CTAKey(CTACategory Category, int Identifier = 0)
{
}

/// <summary>The flags of this thing have changed.</summary>
public sealed class CTAKeyFlagsChangedEvent : StaticBaseEvent<CTAKeyFlagsChangedEvent, CTAKey>;
