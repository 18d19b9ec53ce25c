/*
 * Defines the vocabulary of the ability rules: which behaviour runs, which options change it, how
 * targets are picked and who may be hit. The flag enums are combined with | and tested bit by bit,
 * mainly in AbilityTuningData. The direction enums give a meaning to the plain number
 * BehaviorDirection, which depends on the behaviour.
 */
namespace ZarnCore;

/// <summary>What an ability does. Each member has a class of the same name in ZarnCore.Abilities, except the two damage bonuses.</summary>
public enum AbilityBehaviorID
{
    DebugDoNothing = 0,
    SimpleMovement = 1,
    TargetedDamageBonus = 2,
    ChargeDamageBonus = 3,
    TeleportSingleAttack = 4,
    SetStance = 5,
    DisableTraps = 6,
    Teleport = 23,
    LiftOff = 24,
    CreatePortal = 34,
    Whirlwind = 38,
    Charge = 39,
    SpellTeleport = 40,
    DoubleProjectile = 41,
    RicochetProjectile = 42,
    AoEProjectile = 43,
    Targeted = 50,
    Aura = 51,
    Projectile = 52,
    Channeled = 53,
    RoomTargeted = 54,
    WraithWalk = 55,
    AbilityChainMovement = 56,
    RallyAndTeleport = 57,
    VerticalRoomTeleport = 58,
    DeathSummon = 59,
    RandomTroopSpawn = 60,
    RandomAbility = 61,
}

[Flags]
public enum AbilityOptions
{
    None = 0,
    IgnoreLoS = 0x1,
    /// <summary>
    /// Needed for casters other than projectiles, which AbilityTuningData treats this way without
    /// it.
    /// </summary>
    HitOnce = 0x2,
    StartOnCooldown = 0x4,
    CannotInterupt = 0x8,
    CannotChain = 0x10,
    DontFaceOnCast = 0x20,
    SummonAsPet = 0x40,
    TriggerOnPet = 0x80,
    UsePetAsOwner = 0x100,
    ResetCooldownOnEnd = 0x200,
    DoNotTargetCharacters = 0x400,
    RestrictToSameLevel = 0x800,
    SpreadSpawnsAlongAoE = 0x1000,
    DoNotResetTarget = 0x2000,
    LowestHealth = 0x4000,
    ConstantDuration = 0x8000,
    TriggerOnce = 0x10000,
    SpawnLimitPreventsAbility = 0x20000,
    AllowSpawnOnObstacle = 0x40000,
    SpawnAsGuard = 0x80000,
    UseSpawnDataAsDamageBonus = 0x100000,
    /// <summary>
    /// Makes the growth bytes of SpawnTuning1 and SpawnTuning2 count levels per step instead of
    /// percent.
    /// </summary>
    SpawnProgressionAsLevelSkip = 0x200000,
}

/// <summary>How a combatant picks the target of one of its basic abilities.</summary>
[Flags]
public enum TargetingBehaviors
{
    None = 0,
    MustBeValidForAbility = 0x1,
    Enemy = 0x2,
    Ally = 0x4,
    Closest = 0x8,
    IgnoreLoS = 0x10,
    Wounded = 0x20,
    LowestHealth = 0x40,
    IgnoreSelf = 0x80,
    Retarget = 0x100,
    MustBeInAbilityRange = 0x200,
    Creator = 0x400,
    GroundOnly = 0x800,
    CharacterOnly = 0x1000,
    AllowTargetObstacles = 0x2000,
    IgnoreStairLoS = 0x4000,
    UseEyeHeightAsBackup = 0x8000,
}

/// <summary>
/// Which combatants an ability may damage or give a status effect. Enemies need a bit for their kind and one for how they move.
/// </summary>
[Flags]
public enum TargetValidations
{
    None = 0,
    EnemyCharacter = 0x1,
    EnemyObject = 0x2,
    EnemyFlying = 0x4,
    EnemyGround = 0x8,
    AllyCharacter = 0x10,
    AllyObject = 0x20,
    /// <summary>
    /// Decides alone whether the caster may hit itself; the ally bits aren't consulted for that.
    /// </summary>
    SelfAsAlly = 0x40,
    Self = 0x80,
    CanKillSelf = 0x100,
    /// <summary>
    /// Has an effect in the target check together with CreatorAsTarget, not by itself.
    /// </summary>
    Creator = 0x200,
    SelfDamageAsPercent = 0x400,
    ExcludeAllyObstacles = 0x800,
    ExcludeEnemyObstacles = 0x1000,
    CreatorAsTarget = 0x2000,
    AllyGroundOnly = 0x4000,
    /// <summary>
    /// Narrows the choice and permits nobody: a bit for the target's kind is still needed.
    /// </summary>
    HeroOnly = 0x8000,
    OnlySpawnersAndGuards = 0x10000,
}

/// <summary>
/// StatusEffect is the value that makes StatusValidation count.
/// </summary>
public enum AbilitySpawnType { None, StatusEffect, Stationary, Character }

/// <summary>
/// Projectile casts BehaviorDirection to this enum, so the order matters: 0 is Target and 6 is
/// Right.
/// </summary>
public enum ProjectileDirection { Target, Seek, Horizontal, Down, Up, Left, Right }

public enum AuraDirection { Full, HalfVerticalAxis, HalfHorizontalAxis }

public enum ChanneledDirection { Closest, Horizontal }

public enum RoomTargetDirection { Radial, Up, Down }

public enum VerticalRoomTeleportDirection { Down, Up }

public enum MovementDirection { Left, Right }
