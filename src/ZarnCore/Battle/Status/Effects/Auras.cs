/*
 * Runs auras: at each interval Update asks CombatantAI for the candidates of one side and sends
 * those in range to ResolveCombat, with the amount's sign making it damage or healing.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Damages or heals all combatants of one side near the bearer at regular intervals.</summary>
public abstract class HealthAura(StatusBehaviorID id, TargetingBehaviors side, int sign) : BaseStatusBehavior(id)
{
    public override void Update(Combatant combatant, StatusEffect effect)
    {
        // UserData3 is the interval and must not be 0, or the remainder throws. An Elapsed of 0
        // passes too: with 4, it acts at 0, 4 and 8.
        if (effect.Elapsed % effect.UserData3 != 0) return;
        var reachesFliers = Tables.Abilities.Rows[effect.AbilityIndex].DamageValidation.HasFlag(TargetValidations.EnemyFlying);
        var candidates = CombatantAI.GetTargetingTargets(combatant, side);
        for (var i = 0; i < candidates.Count; i++)
            if ((reachesFliers || !candidates[i].IsFlying)
                && CombatantAI.InRange(combatant.Position, candidates[i].Position, effect.UserData2, 0))
            {
                CombatResolution.ResolveCombat(effect, candidates[i], sign * effect.UserData);
            }
    }
}

public sealed class DamagingAura() : HealthAura(StatusBehaviorID.DamagingAura, TargetingBehaviors.Enemy, 1);

public sealed class HealingAura() : HealthAura(StatusBehaviorID.HealingAura, TargetingBehaviors.Ally, -1);
