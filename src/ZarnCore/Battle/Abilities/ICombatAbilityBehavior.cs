using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore;

/// <summary>Applies an ability to one target and returns the number of hits that count.</summary>
public delegate int DoActionOnTarget(Combatant? caster, Combatant target, AbilityTuningData tuning);

/// <summary>An additional test of a target by the ability that searches for targets.</summary>
public delegate bool AdditionValidation(Combatant caster, Combatant target, AbilityTuningData tuning);

/// <summary>
/// The behaviour of an ability. One object is used for all combatants and levels, so everything that belongs to one execution is stored in
/// the combatant.
/// </summary>
[FoundByKind]
public interface ICombatAbilityBehavior
{
    AbilityBehaviorID Id { get; }
    int MinimumDuration { get; }

    /// <summary>Runs one tick of the execution, counted from 0. Returning false ends it.</summary>
    bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick);

    /// <summary>Reports all targets that the ability would affect from the location, for previews and for choosing targets.</summary>
    void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report);

    Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning);
    Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning);

    /// <summary>Undoes what the interrupted execution has changed.</summary>
    void OnInterrupt(Combatant combatant);
}
