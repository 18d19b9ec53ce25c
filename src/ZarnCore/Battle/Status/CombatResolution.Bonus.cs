/*
 * Calculates the extra damage of an ability from its spawn tuning values, which count as bonus
 * data only with the option UseSpawnDataAsDamageBonus. GetBonusDamage picks one of two ways.
 * Charges and horizontal shots use the distance covered: SpawnTuning1 is the amount per node and
 * SpawnTuning3 the sign. Others use a health condition: SpawnTuning1 is the threshold,
 * SpawnTuning2 the bonus and SpawnTuning3 the trigger.
 */
namespace ZarnCore;

/// <summary>The condition for the damage bonus of an ability.</summary>
public enum DamageBonusTrigger { TargetBelowPercent, TargetAbovePercent, TargetBelowAmount, TargetAboveAmount, SelfBelowPercent }

public static partial class CombatResolution
{
    public static int GetBonusDamage(Combatant caster, Combatant target, AbilityTuningData tuning) =>
        UseDirectionalDamageBonus(tuning.BehaviorType, tuning.BehaviorDirection)
            ? GetDirectionalDamageBonus(caster, target, tuning)
            : GetBonusDamageAmount(caster, target, tuning);

    public static bool UseDirectionalDamageBonus(AbilityBehaviorID behaviorId, int behaviorDirection) => behaviorId switch
    {
        AbilityBehaviorID.Charge => true,
        AbilityBehaviorID.Projectile or AbilityBehaviorID.DoubleProjectile or AbilityBehaviorID.RicochetProjectile
            or AbilityBehaviorID.AoEProjectile =>
            behaviorDirection == (int)ProjectileDirection.Horizontal,
        _ => false,
    };

    /// <summary>A bonus for each node that a charge or shot has covered; with a third tuning value it is a reduction.</summary>
    public static int GetDirectionalDamageBonus(Combatant caster, Combatant target, AbilityTuningData tuning)
    {
        if (!tuning.HasOption(AbilityOptions.UseSpawnDataAsDamageBonus)) return 0;
        int origin, direction;
        if (caster.Type == CombatantType.Projectile)
        {
            // For a projectile, TargetPosition serves as the point from which the distance is
            // counted.
            origin = caster.TargetPosition.x;
            direction = caster.Position.x > origin ? 1 : -1;
        }
        else
        {
            // A charge has no stored start, so it is reckoned back from the ability's location by
            // the full range.
            direction = caster.AbilityLocation.x >= caster.Position.x ? 1 : -1;
            origin = caster.AbilityLocation.x - tuning.Range * direction * AStarInterface.NodeDistance;
        }
        // Whole nodes only, counted in the direction of movement. With SpawnTuning1 = 10, a target
        // 3 nodes from the origin gives 30, or -30 if SpawnTuning3 isn't 0. A target behind the
        // origin or less than a node away gives 0.
        var nodes = (target.Position.x - origin) * direction / AStarInterface.NodeDistance;
        return nodes < 1 ? 0 : tuning.SpawnTuning1 * (tuning.SpawnTuning3 == 0 ? 1 : -1) * nodes;
    }

    public static int GetBonusDamageAmount(Combatant caster, Combatant target, AbilityTuningData tuning) =>
        UseBonusDamage(caster, target, tuning) ? tuning.SpawnTuning2 : 0;

    public static bool UseBonusDamage(Combatant caster, Combatant target, AbilityTuningData tuning)
    {
        if (!tuning.HasOption(AbilityOptions.UseSpawnDataAsDamageBonus)) return false;
        var threshold = tuning.SpawnTuning1;
        // Thresholds are inclusive. For a projectile, SelfBelowPercent looks at the shooter's
        // health, and it holds if the shooter no longer exists.
        return (DamageBonusTrigger)tuning.SpawnTuning3 switch
        {
            DamageBonusTrigger.TargetBelowPercent => HealthPercent(target) <= threshold,
            DamageBonusTrigger.TargetAbovePercent => HealthPercent(target) >= threshold,
            DamageBonusTrigger.TargetBelowAmount => target.CombatStats.Health <= threshold,
            DamageBonusTrigger.TargetAboveAmount => target.CombatStats.Health >= threshold,
            DamageBonusTrigger.SelfBelowPercent when caster.Type == CombatantType.Projectile =>
                CombatUtilities.GetCombatantFromId(caster.OwnerId) is not { } creator || HealthPercent(creator) <= threshold,
            DamageBonusTrigger.SelfBelowPercent => HealthPercent(caster) <= threshold,
            _ => false,
        };
    }

    /// <summary>
    /// Rounds down: 101 of 200 is 50 percent and still meets a limit of "at most 50". MaxHealth
    /// must not be 0.
    /// </summary>
    static int HealthPercent(Combatant combatant) => combatant.CombatStats.Health * 100 / combatant.CombatStats.MaxHealth;
}
