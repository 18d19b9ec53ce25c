namespace ZarnCore;

/// <summary>Ids that are used in code, and the names of tuning values.</summary>
public static class Constants
{
    /// <summary>What makers can have drawn over the picture.</summary>
    [Flags]
    public enum DrawGizmos : uint { GameModeStateMachine = 2, FortressMapRenderer = 4, RoomPlacerComponent = 8, CombatDebugDraw = 16 }

    /// <summary>How many times as fast as usual the player can let a battle run.</summary>
    public const int FastestCombatSpeed = 4;

    public const string CombatTurnLimitKey = "combatTurnLimit";
    public const string OutpostCombatTurnLimitKey = "outpostCombatTurnLimit";
    public const string CrystalCavesCombatTurnLimitKey = "crystalCavesCombatTurnLimit";
    public const string GateKeeperCombatTurnLimitKey = "gateKeeperCombatTurnLimit";
    public const string CombatDeckHandSizeKey = "combatDeckHandSize";
    public const string RaidVaultSlots = "raidVaultSlots";
    public const string RaidPartyCount = "raidPartyCount";
    public const string RaidPartyHeroCount = "raidPartyHeroCount";
    public const string RaidPartyAbilitiesPerHero = "raidPartyAbilitiesPerHero";
    public const string RaidPartySpellCount = "raidPartySpellCount";
    public const string ActionPointLimitKey = "actionPointLimit";
    public const string ActionPointInitialCountKey = "actionPointInitialCount";
    public const string ActionPointCollectionRateBaseKey = "actionPointCollectionRateBase";
    public const string ActionPointCollectionRateBonusKey = "actionPointCollectionRateBonus";
    public const string ActionPointBonusTurnCountKey = "actionPointBonusTurnCount";
    public const string OutpostActionPointBonusTurnCountKey = "outpostActionPointBonusTurnCountKey";
    public const string RaidCurrencyRecoveryPctHarvesterKey = "raidCurrencyRecoveryPctHarvester";
    public const string RaidCurrencyRecoveryPctStorageKey = "raidCurrencyRecoveryPctStorage";
    public const string AttackerStarDestructionPct1Key = "attackerStarDestructionPercentage1";
    public const string AttackerStarDestructionPct2Key = "attackerStarDestructionPercentage2";
    public const string GuildCreateCost = "guildCreateCost";
    public const string GuildCreateMinLevel = "guildCreateMinLevel";
    public const string MissionsTimerWarning = "missionsTimerWarning";
    public const string PreAttackTimer = "preAttackTimer";
    public const string MulliganTimer = "mulliganTimer";
    public const string HideJuicingBelowLevel = "hideJuicingBelowLevel";
    public const string HidePEPBelowLevel = "hidePEPBelowLevel";
    public const string HideStoneBelowLevel = "hideStoneBelowLevel";
    public const string MinLevelForGuild = "guildFeaturesMinLevel";
    public const string MinLevelForChat = "globalChatMinLevel";
    public const string MinLevelForWorldGames = "worldGamesMinLevel";
    public const string MinLevelForWeeklyTour = "weeklyTourMinLevel";
    public const string MinLevelForGatekeeper = "gatekeeperMinLevel";
    public const string MinLevelForGatekeeper2 = "gatekeeper2MinLevel";
    public const string SpellsUnlockLevel = "spellsUnlockLevel";
    public const string MinPlayerNameLength = "minPlayerNameLength";
    public const string MaxPlayerNameLength = "maxPlayerNameLength";
    public const string DefaultInputBlockerServerCallTimeMS = "DefaultInputBlockerServerCallTimeMS";
    public const string GuildVaultDonationTimerRefreshSeconds = "guildVaultDonationTimerRefreshSeconds";
    public const string GuildVaultUnlockDonationRequirementTiers = "guildVaultUnlockDonationRequirementTiers";
    public const string GoddessChallengeRewardBaseAmount = "GoddessChallengeRewardBaseAmount";
    public const string GoddessChallengeRewardPlayerLevelModifier = "GoddessChallengeRewardPlayerLevelModifier";
    public const string GuildMaxMembers = "guildMaxMembers";
    public const string StorePlatformProductRefreshTimeout = "storePlatformProductRefreshTimeout";
    public const string LevelForBuildMode = "levelForBuildMode";
    public const string LevelForPvP = "levelForPvP";
    public const string LevelForSpeedUp = "levelForSpeedUp";

    /// <summary>The argument is the name of a card rarity.</summary>
    public const string CommonLevelDependencyFormat = "commonEquivalentLevel{0}";
    public const string DamageTypeBonus = "damageTypeBonus";
    public const string MaxPoisonStacks = "maxPoisonStacks";
    public const string GoddessChallengeUnlockLevel = "goddessChallengeUnlockLevel";
    public const string DailyMissionsUnlockLevel = "dailyMissionsUnlockLevel";
    public const string LevelToEnterKingdomMap = "levelToEnterKingdomMap";
    public const string DefaultHealthPercentPerLevel = "healthIncreasePercent";
    public const string HeroHealthPercentPerLevel = "heroHealthIncreasePercent";
    public const string CrystalCaveUnlockLevel = "crystalCaveUnlockLevel";
    public const string TourTopBracketToPromotePercent = "tourTopBracketToPromotePercent";
    public const string TourBottomBracketToDemotePercent = "tourBottomBracketToDemotePercent";
    public const string VaultPassVaultTimerDivisor = "vaultPassVaultTimerDivisor";

    public const string BronzeLeagueInternalName = "Bronze";

    public const TargetingBehaviors NoTargetNeeded = TargetingBehaviors.None;
    public const TargetingBehaviors NoTargeting = TargetingBehaviors.None;

    public const int AttackerTeamID = 0;
    public const int DefenderTeamID = 1;
    public const int CombatStars = 3;
    public const int CurrentSeason = -1;
    public const int UTCOffset = -7;

    /// <summary>The value for an unlimited range.</summary>
    public const int MaxRange = 255;

    /// <summary>An invisible object in the middle of the patrol, for rooms without a heart.</summary>
    public const int GuardCenterID = 248210912;

    /// <summary>An invisible character that shows the heroes' path.</summary>
    public const int PathPreviewID = -523319365;

    /// <summary>The card that is shown for a room that attackers can't see into.</summary>
    public const int HiddenRoomAttackCardID = -736639303;

    public const int ReflectionProjectileID = -1275937323;
    public const int ReflectionAbilityID = -1227843710;
    public const int TransferProjectileID = -1275937323;
    public const int TransferAbilityID = -1227843710;

    /// <summary>The values that a guild can choose for the medals that new members need.</summary>
    public static readonly int[] GuildMedalRequirements = [.. Enumerable.Range(0, 17).Select(step => step * 250)];
}
