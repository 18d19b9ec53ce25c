/*
 * Collects the settings of battles, loot, guilds, chat and the store in one record that is filled
 * once and then only read. Key gives the name in the data where the property is called something
 * else, so a property can be renamed freely as long as its key stays. A number that the data
 * leaves out is 0, a switch is off and a list is empty. Units change from field to field: turns,
 * milliseconds, seconds, hours and percent. The one method, KingdomRaidPercent, picks among the
 * four loot percentages of kingdom raids.
 */
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Numbers of the whole game. Turns are quarters of a second, points are hundredths of a pip on the bar.</summary>
public sealed record GameTuning
{
    // a battle
    public int CombatTurnLimit { get; init; }
    /// <summary>
    /// Each kind of battle has its own limit. As a turn is a quarter of a second, 720 turns last
    /// 180 seconds.
    /// </summary>
    public int OutpostCombatTurnLimit { get; init; }
    public int CrystalCavesCombatTurnLimit { get; init; }
    public int GateKeeperCombatTurnLimit { get; init; }
    [Key("combatDeckHandSize")] public int HandSize { get; init; }
    [Key("raidPartyHeroCount")] public int HeroesPerParty { get; init; }
    [Key("raidPartySpellCount")] public int SpellsPerParty { get; init; }
    /// <summary>
    /// Counted for one hero: with 3 heroes and 2 abilities each, a party brings 6.
    /// </summary>
    [Key("raidPartyAbilitiesPerHero")] public int AbilitiesPerHero { get; init; }
    /// <summary>
    /// In hundredths of a pip, like the initial count: 1000 are 10 full pips.
    /// </summary>
    public int ActionPointLimit { get; init; }
    public int ActionPointInitialCount { get; init; }
    public int ActionPointCollectionRateBase { get; init; }
    public int ActionPointCollectionRateBonus { get; init; }
    public int ActionPointBonusTurnCount { get; init; }
    /// <summary>
    /// The word Key at the end is part of the name in the data and has to stay.
    /// </summary>
    [Key("outpostActionPointBonusTurnCountKey")] public int OutpostActionPointBonusTurnCount { get; init; }
    [Key("attackerStarDestructionPercentage1")] public int PercentForFirstStar { get; init; }
    [Key("attackerStarDestructionPercentage2")] public int PercentForSecondStar { get; init; }
    [Key("damageTypeBonus")] public int DamageTypeBonusPercent { get; init; }
    [Key("healthIncreasePercent")] public int HealthPercentPerLevel { get; init; }
    [Key("heroHealthIncreasePercent")] public int HeroHealthPercentPerLevel { get; init; }
    public int MaxPoisonStacks { get; init; }
    [Key("healthWarningPercentage")] public int LowHealthPercent { get; init; }
    [Key("preAttackTimer")] public int SecondsToPlan { get; init; }
    [Key("mulliganTimer")] public int SecondsToSwapCards { get; init; }
    [Key("playBoostBattleUsageMax")] public int PlayBoostsPerBattle { get; init; }
    /// <summary>
    /// In milliseconds, unlike the two timers above, which are in seconds: 5000 here are 5 seconds.
    /// </summary>
    public int PlayBoostCooldownMS { get; init; }

    /// <summary>How many levels of a common card a card is worth in addition.</summary>
    public int CommonEquivalentLevelCommon { get; init; }
    /// <summary>
    /// With 2 here, a rare card of level 3 counts like a common one of level 5.
    /// </summary>
    public int CommonEquivalentLevelRare { get; init; }
    public int CommonEquivalentLevelEpic { get; init; }
    public int CommonEquivalentLevelLegendary { get; init; }

    /// <summary>The player's levels at which the next level of a common card fits him.</summary>
    public int[] CommonLevelRequirements { get; init; } = [];
    /// <summary>
    /// A list of its own for play boosts, which don't follow CommonLevelRequirements. It may be
    /// empty, so check the length before using an index.
    /// </summary>
    public int[] PlayBoostCommonLevelRequirements { get; init; } = [];

    /// <summary>The player's level for each place of a play boost.</summary>
    public int[] PlayBoostUnlockLevels { get; init; } = [];

    // loot and rewards
    [Key("raidCurrencyRecoveryPctHarvester")] public int LootPercentOfHarvesters { get; init; }
    [Key("raidCurrencyRecoveryPctStorage")] public int LootPercentOfStorages { get; init; }
    [Key("raidableCurrencyPlayerLevelMultiplier")] public int LootPerPlayerLevel { get; init; }
    /// <summary>
    /// These four are read by currency through KingdomRaidPercent; a percentage for another
    /// currency needs an arm there too.
    /// </summary>
    public int KingdomRaidGoldPercent { get; init; }
    public int KingdomRaidCrystalsPercent { get; init; }
    public int KingdomRaidStonePercent { get; init; }
    public int KingdomRaidPEPPercent { get; init; }
    [Key("raidVaultSlots")] public int VaultSlots { get; init; }

    /// <summary>How many times as fast vaults open and heroes heal with a vault pass.</summary>
    [Key("vaultPassVaultTimerDivisor")] public int VaultPassSpeed { get; init; }

    /// <summary>
    /// A day is 86400000 milliseconds; an int holds almost 25 days of them.
    /// </summary>
    [Key("dailyBonusRefreshRate")] public int DailyBonusIntervalMS { get; init; }
    [Key("GoddessChallengeRewardBaseAmount")] public int ChallengeReward { get; init; }
    [Key("GoddessChallengeRewardPlayerLevelModifier")] public int ChallengeRewardPerPlayerLevel { get; init; }
    [Key("bonusVaultPointsPerVault")] public int BonusPointsPerVault { get; init; }
    [Key("bonusVaultRewardAmount_goddessChallenge")] public int BonusPointsPerChallenge { get; init; }
    [Key("bonusVaultRewardAmount_missionsPlus")] public int BonusPointsPerMission { get; init; }
    [Key("missionsTimerWarning")] public int MissionsWarningHours { get; init; }

    // people
    public int MinPlayerNameLength { get; init; }
    public int MaxPlayerNameLength { get; init; }
    [Key("globalChatMessageMaxLength")] public int ChatMessageMaxLength { get; init; }
    public int GuildCreateCost { get; init; }
    public int GuildDescriptionMaxLength { get; init; }
    public int GuildMaxMembers { get; init; }

    /// <summary>The day of the week, counted from Sunday.</summary>
    public int GuildVaultStartDay { get; init; }
    [Key("guildVaultDonationTimerRefreshSeconds")] public int GuildVaultDonationSeconds { get; init; }
    [Key("guildVaultUnlockDonationRequirementTiers")] public int[] GuildVaultTiers { get; init; } = [];
    /// <summary>
    /// The share of a bracket that moves up to TitleRow.Next: 20 percent of 50 players are 10.
    /// Those with the highest title stay, as it is its own neighbour.
    /// </summary>
    [Key("tourTopBracketToPromotePercent")] public int TourRisePercent { get; init; }
    [Key("tourBottomBracketToDemotePercent")] public int TourFallPercent { get; init; }

    [Key("DefaultInputBlockerServerCallTimeMS")] public int WaitMessageDelayMS { get; init; }
    public int StorePlatformProductRefreshTimeout { get; init; }

    // what can be switched off for everybody
    [Key("guilds")] public bool HasGuilds { get; init; }
    [Key("kingdomMapGlobalChat")] public bool HasMapChat { get; init; }
    [Key("startInKingdoms")] public bool StartsOnMap { get; init; }

    /// <summary>
    /// A currency without a percentage gives -1, which keeps it apart from one that is set to 0.
    /// Callers have to test for it before they calculate with the result.
    /// </summary>
    public int KingdomRaidPercent(CurrencyType currency) => currency switch
    {
        CurrencyType.Gold => KingdomRaidGoldPercent,
        CurrencyType.Crystals => KingdomRaidCrystalsPercent,
        CurrencyType.Stone => KingdomRaidStonePercent,
        CurrencyType.PEP => KingdomRaidPEPPercent,
        _ => -1,
    };
}
