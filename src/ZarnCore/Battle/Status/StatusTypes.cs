namespace ZarnCore;

/// <summary>The kinds of status effects. Each member except None has a class of the same name in ZarnCore.StatusEffects.</summary>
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

/// <summary>What a combatant can still do under an effect that controls its behaviour.</summary>
public enum BehaviorStatus { Normal, Taunted, Stunned, Rallied, Feared }

/// <summary>Counters that effects increase and decrease.</summary>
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

/// <summary>Modifiers for which only the strongest bonus and the strongest reduction count.</summary>
public enum TrackedStatus { AttackSpeed, AttackPower, BasicAttackPower, DamageReduction, Count }

public enum DamageType { None, Physical, Magical }

/// <summary>A damage event as status effects receive it.</summary>
public readonly record struct DamageInfo(int OriginalDamage, int ModifiedDamage, int AbilityId, int AbilityType);
