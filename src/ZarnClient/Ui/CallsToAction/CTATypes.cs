using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>What a call to action is about. The numbers are stored.</summary>
public enum CTACategory
{
    Invalid = -1,
    HeroCards = 10, SpellCards = 11, AbilityCards = 12, RoomCards = 13, KingdomCards = 14,
    CollectionsRootButton = 20, CollectionsTabButton = 21,
    BattleHubRootButton = 30, BattleHubRootButtonCampaigns = 31, BattleHubCampaignChapterButton = 32, BattleHubPvpButton = 33,
    MissionRootButton = 40, BuildModeRootButton = 80, SeasonsRootButton = 90, PlayerProfileWidgetButton = 100, PlayBoostSlotGroup = 110,
}

/// <summary>What there is to say of raids, for the whole or for a chapter of the campaign.</summary>
[Flags]
public enum CTATypeBattle
{
    UnopenedCampaignChapterVaults = 1, UnopenedCampaignLevelVaults = 2,

    /// <summary>A level would pay something if it were won now.</summary>
    CampaignBattleRewardsAvailable = 4,

    /// <summary>There is room for another vault.</summary>
    PvpBattleRewardsAvailable = 8,

    /// <summary>The player has been there since the chapter opened.</summary>
    UnlockedCampaignChapter = 32,

    /// <summary>He has looked at its map.</summary>
    UnopenedCampaignChapter = 64,

    EmptyPlayBoostSlot = 128,
}

[Flags]
public enum CTATypeMission { UnopenedMissionVaults = 1, UncollectedMissionPlusRewards = 2 }

[Flags]
public enum CTATypeBuildMode
{
    CanPlaceRoom = 1, CanPlaceSpell = 2,

    /// <summary>There are more points than when the player last built.</summary>
    PointsIncreased = 4,
}

[Flags]
public enum CTATypePlayerProfile { NewDefenseLogs = 1 }

/// <summary>What the player has seen last. The names are stored.</summary>
public enum CTACustomUserDataKey { LastSeenGuildMessage, LastSeenSeasonId, LastSeenFortressPoints }

public enum CTAIdentifierCollectionsButton { Root, HeroTab, SpellTab, RoomTab, KingdomTab }

/// <summary>What there is to say of a card, and of the buttons that lead to it.</summary>
[Flags]
public enum CTATypeCollection
{
    None = 0,

    /// <summary>A new card that hasn't been on screen yet.</summary>
    NewUnseen = 1,

    /// <summary>A new card that nobody has pressed yet.</summary>
    NewUntouched = 2,

    /// <summary>It could grow, and the player can pay for it.</summary>
    Upgradable = 4,

    /// <summary>On a card: that it could grow has been seen. On a button: below it that hasn't been seen.</summary>
    NewlyUpgradable = 8,
}

/// <summary>One thing that can call for attention.</summary>
/// <param name="Identifier">A card, a tab or the like; 0 where there is only one.</param>
public readonly record struct CTAKey(CTACategory Category, int Identifier = 0)
{
    public static CTAKey Create(CTACategory category, int identifier) => new(category, identifier);
}

/// <summary>Something new is to be said of the thing, or something no longer.</summary>
public sealed class CTAKeyFlagsChangedEvent : StaticBaseEvent<CTAKeyFlagsChangedEvent, CTAKey>;
