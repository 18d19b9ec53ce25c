/*
 * Binds a behaviour to the tuning of one level and passes calls on to it, so that callers needn't
 * know which behaviour is behind an ability. As many combatants share one instance, anything that
 * changes during use has to be kept on the combatant. IsReady decides on use before DoAction is
 * called, going from the caster's own state to the target and then to range and sight.
 */
using XnaGeometry;

namespace ZarnCore;

/// <summary>An ability at one level, shared by all combatants that have it.</summary>
public sealed class CombatAbility(ICombatAbilityBehavior behavior, AbilityRow rules, int level)
{
    public AbilityRow Rules => rules;
    public AbilityTuningData TuningData { get; } = new(rules, level);
    public int MinimumDuration => behavior.MinimumDuration;

    public bool HasOption(AbilityOptions any) => TuningData.HasOption(any);

    public bool DoAction(Combatant combatant, int tick) => behavior.DoAction(combatant, TuningData, tick);
    public void GetTargets(Combatant? caster, Int3 location, DoActionOnTarget report) =>
        behavior.GetTargets(caster, location, TuningData, report);
    public Int3 GetAbilityLocation(Combatant combatant, Int3 location) => behavior.GetAbilityLocation(combatant, location, TuningData);
    public Int3 GetSpawnLocation(Combatant combatant, Int3 location) => behavior.GetSpawnLocation(combatant, location, TuningData);
    public void OnInterrupt(Combatant combatant) => behavior.OnInterrupt(combatant);

    /// <summary>Whether the combatant could use the ability on its current target now.</summary>
    public bool IsReady(Combatant combatant, bool ignoreCooldown)
    {
        if (!combatant.CanAct || behavior.Id == AbilityBehaviorID.DebugDoNothing) return false;
        if (!ignoreCooldown && !combatant.IsCooldownReady(this)) return false;
        // With this option there must be room for at least one more spawn, or the ability waits.
        if (HasOption(AbilityOptions.SpawnLimitPreventsAbility) && Accessors.Sim!.AbilityManager.GetSpawnLimit(combatant, TuningData) < 1)
            return false;

        var targeting = combatant.GetTargeting(this);
        // An ability without targeting demands needs no target, so range and sight aren't checked
        // either.
        if (targeting == TargetingBehaviors.None) return true;
        bool Wants(TargetingBehaviors behavior) => (targeting & behavior) != 0;
        // From here on a target is required, even if the flags set say nothing about its kind.
        if (combatant.TargetCombatant is not { } target) return false;
        if (Wants(TargetingBehaviors.MustBeValidForAbility) && !TuningData.IsValidTarget(combatant, target)) return false;
        if (Wants(TargetingBehaviors.Enemy) && target.TeamId == combatant.TeamId) return false;
        if (Wants(TargetingBehaviors.Ally) && target.TeamId != combatant.TeamId) return false;
        if (Wants(TargetingBehaviors.GroundOnly) && target.IsFlying) return false;
        if (Wants(TargetingBehaviors.CharacterOnly) && target.Type != CombatantType.Character) return false;
        // Sight is ignored when both the targeting and the ability's options say so. If just one
        // of them does, the line of sight is still checked.
        return CombatantAI.InAbilityRange(combatant, target, TuningData)
            && ((Wants(TargetingBehaviors.IgnoreLoS) && HasOption(AbilityOptions.IgnoreLoS))
                || CombatantAI.InLineOfSight(combatant, target, targeting));
    }
}
