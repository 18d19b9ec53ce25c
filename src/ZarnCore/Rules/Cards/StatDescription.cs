using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The value that a line of a card's details shows.</summary>
public enum CardDisplayStatType
{
    None, DPSEnemyCharacter, Health, EnemyCharacterPower, EnemyObjectPower, AllyCharacterPower, AllyObjectPower, SelfPower, CreatorPower,
    Cooldown, Range, AoERange, AoEHeight, ProjectileTiming, SpawnTuning1, SpawnTuning2, SpawnTuning3, SpawnTime, TargetLimits, TargetType,
    MovementSpeed, CastTime, CardPlay, GuardCount, MinRange, SpawnLevel, GoldStorage, CrystalStorage, HarvestRate, HarvestCapacity,
    ThroneShield, DPSAllyCharacter, DPSAllyObject, StoneStorage, PEPStorage,
}

/// <summary>Where a line gets its value, and where the line is shown.</summary>
[Flags]
public enum CardStatDisplayOptions
{
    None = 0,
    LookAtSpawnedCombatant = 1,

    /// <summary>Uses the room's guards instead of its defence.</summary>
    LookAtGuards = 2,

    LookAtSecondObject = 4,
    ReverseSign = 8,
    DefaultToTime = 16,
    LookAtSecondaryBasic = 32,
    ShowInCombat = 64,

    /// <summary>Uses the ability that follows this one.</summary>
    UseChainedAbility = 128,

    /// <summary>A detail of the line above. It is shown when that line is pressed.</summary>
    Nested = 256,

    AsHealthDisplay = 512,
    UseSecondaryBasicForSpawn = 1024,
    SpawnOfSpawn = 2048,
    ProjectileIDForSpawn = 4096,
    UseSecondaryBasicForSpawnOfSpawn = 8192,
    UseStanceAbilityGroup = 16384,
}

/// <summary>A line of a card's details: the value, its title and its format.</summary>
public sealed record StatDescription : RulesRecord
{
    [Slot(0)] public string Icon { get; init; } = "";
    [Slot(1), Key("valueID")] public CardDisplayStatType Value { get; init; }
    [Slot(2), Key("description"), Localize] public string Title { get; init; } = "";
    [Slot(3)] public CardStatDisplayOptions Options { get; init; }
}
