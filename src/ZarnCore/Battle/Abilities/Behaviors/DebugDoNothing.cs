/*
 * Stands in where a combatant has no ability, so that callers need no special case: it reports no
 * targets, changes nothing, and answers both questions for a location with the combatant's own
 * position, whatever location is passed in.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>For combatants without an ability. It is never ready.</summary>
public sealed class DebugDoNothing : ICombatAbilityBehavior
{
    public AbilityBehaviorID Id => AbilityBehaviorID.DebugDoNothing;
    public int MinimumDuration => 1;
    public bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick) => true;
    public void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) { }
    public Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) => combatant.Position;
    public Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) => combatant.Position;
    public void OnInterrupt(Combatant combatant) { }
}
