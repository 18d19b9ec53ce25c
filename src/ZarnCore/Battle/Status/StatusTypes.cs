namespace ZarnCore;

/// <summary>The kinds of status effects; each member but None names a class in ZarnCore.StatusEffects.</summary>
public enum StatusBehaviorID
{
    None,
    Haste,
    Slow,
    Fear,
    Taunt,
    Stun,
    Shielded,
    DamageOverTime,
    Temporary,
    HasteOutOfCombat,
    DamageReduction,
    HasteAttack,
    AttackSpeedAndPower,
    NextBasicAttackPowerIncrease,
    AddPoisonToBasic,
    Rally,
    GuardPatrol,
    HealOverTime,
    PriorityTarget,
    Stealth,
    Charmed,
    BreakableStun,
    WeaponRally,
    BuffAndDebuffPower,
    DamageReflect,
    SlowAll,
    PetAggressive,
    TeleportRally,
    GoToPortal,
    DamagingAura,
    HealingAura,
    DamageTransfer,
    StartDelay,
    Dispell,
    DamagingVirus,
    Disabled,
    Unkillable,
    Shrink,
    AttackSpeedAndHaste,
    APBonus,
    Stance,
    DamageIncrease,
    ShockStun,
    Ricochet,
}

/// <summary>What an order or a shock lets a combatant still do.</summary>
public enum BehaviorStatus { Normal, Taunted, Stunned, Rallied, Feared }

/// <summary>Counters that effects add to and take back from.</summary>
public enum BodyStatus
{
    MovementSpeed,
    Shield,
    Stealth,
    StatusProtection,
    AwarenessOverride,
    MindShield,
    Unkillable,
    Count,
}

/// <summary>Modifiers of which only the strongest bonus and the strongest penalty count.</summary>
public enum TrackedStatus { AttackSpeed, AttackPower, BasicAttackPower, DamageReduction, Count }

public enum DamageType { None, Physical, Magical }

/// <summary>One damage event as status effects hear of it.</summary>
public readonly record struct DamageInfo(int OriginalDamage, int ModifiedDamage, int AbilityId, int AbilityType);
