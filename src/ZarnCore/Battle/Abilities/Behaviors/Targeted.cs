/*
 * Resolves a blow at the trigger tick, either on the caster's one target or, if the tuning has an
 * AoERange, on those around a location kept in the room; GetTargets makes the same choice for
 * callers that want the targets without the blow.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>A blow at the target, or at everybody around the point aimed at.</summary>
public sealed class Targeted : CombatAbilityBehaviorBase
{
    const int Leeway = 1;

    static readonly DoActionOnTarget Hit = (caster, target, tuning) => CombatResolution.ResolveCombatHit(caster!, target, tuning) ? 1 : 0;

    public override AbilityBehaviorID Id => AbilityBehaviorID.Targeted;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            var location = GetAbilityLocation(combatant, combatant.AbilityLocation, tuning);
            // A single target is checked for range again at the moment of the blow, with a leeway
            // of 1, because it may have moved since the ability began. Special combat follows even
            // if the blow didn't reach.
            if (tuning.AoERange != 0) CombatantAI.GetAoETargets(combatant, location, tuning, null, Hit);
            else if (CombatResolution.InHitRange(combatant, combatant.TargetCombatant, tuning, Leeway))
                CombatResolution.ResolveCombatHit(combatant, combatant.TargetCombatant, tuning);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        // The location is mapped as in DoAction, so both use the same centre. A single target is
        // reported without a range check.
        if (tuning.AoERange != 0) CombatantAI.GetAoETargets(caster, GetAbilityLocation(caster, location, tuning), tuning, null, report);
        else if (caster.TargetCombatant is { } target) report(caster, target, tuning);
    }

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationInRoom(combatant, location, tuning);
}
