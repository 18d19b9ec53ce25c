using Engine.Graphics;

namespace ZarnClient.UI;

/// <summary>What a line of a card's details tells.</summary>
public enum CardDisplayStatType
{
    None, DPSEnemyCharacter, Health, EnemyCharacterPower, EnemyObjectPower, AllyCharacterPower, AllyObjectPower, SelfPower, CreatorPower, Cooldown, Range,
    AoERange, AoEHeight, ProjectileTiming, SpawnTuning1, SpawnTuning2, SpawnTuning3, SpawnTime, TargetLimits, TargetType, MovementSpeed, CastTime, CardPlay,
    GuardCount, MinRange, SpawnLevel, GoldStorage, CrystalStorage, HarvestRate, HarvestCapacity, ThroneShield, DPSAllyCharacter, DPSAllyObject, StoneStorage,
    PEPStorage,
}

/// <summary>Where a line takes its value from, and where it is shown.</summary>
[Flags]
public enum CardStatDisplayOptions
{
    None = 0,
    LookAtSpawnedCombatant = 1,

    /// <summary>A room's guards instead of its defence.</summary>
    LookAtGuards = 2,

    LookAtSecondObject = 4,
    ReverseSign = 8,
    DefaultToTime = 16,
    LookAtSecondaryBasic = 32,
    ShowInCombat = 64,

    /// <summary>The ability that follows this one.</summary>
    UseChainedAbility = 128,

    /// <summary>Belongs to the line above and shows when that one is pressed.</summary>
    Nested = 256,

    AsHealthDisplay = 512,
    UseSecondaryBasicForSpawn = 1024,
    SpawnOfSpawn = 2048,
    ProjectileIDForSpawn = 4096,
    UseSecondaryBasicForSpawnOfSpawn = 8192,
    UseStanceAbilityGroup = 16384,
}

/// <summary>A line of a card's details, ready to be shown.</summary>
/// <param name="Index">Its place among the card's lines.</param>
/// <param name="UpgradeText">What the next level adds; empty when it adds nothing.</param>
public sealed record StatItemDescription(int Index, string Title, string ValueText, string UpgradeText, Sprite? Icon);
