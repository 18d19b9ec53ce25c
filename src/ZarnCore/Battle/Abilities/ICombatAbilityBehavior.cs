using XnaGeometry;

namespace ZarnCore;

/// <summary>Applies an ability to one target and tells how many hits that counted.</summary>
public delegate int DoActionOnTarget(Combatant? caster, Combatant target, AbilityTuningData tuning);

/// <summary>A further test of one target, supplied by the ability that searches.</summary>
public delegate bool AdditionValidation(Combatant caster, Combatant target, AbilityTuningData tuning);

/// <summary>
/// What an ability does. One object serves every combatant and every level: all that belongs to one execution lives on the
/// executing combatant.
/// </summary>
public interface ICombatAbilityBehavior
{
    AbilityBehaviorID Id { get; }
    int MinimumDuration { get; }

    /// <summary>One tick of the execution, counted from 0; false ends it at once.</summary>
    bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick);

    /// <summary>Reports everyone the ability would affect from the location, for previews and the choice of targets.</summary>
    void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report);

    Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning);
    Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning);

    /// <summary>Undoes what an interrupted execution had set up.</summary>
    void OnInterrupt(Combatant combatant);
}
