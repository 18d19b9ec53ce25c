namespace ZarnCore;

/// <summary>A table of rules for a kind of combatants.</summary>
public interface ICombatantSimDataProvider
{
    int Count { get; }
    bool SetProperties(int index, Combatant combatant);
    bool SetCombatStats(int index, int level, CombatStats stats);
    int GetMaxHealth(int index, int level);
    int GetBasicAbilityID(int index, bool primary);
    int GetDeathAbilityID(int index);
    TargetingBehaviors GetTargetingBehaviors(int index, bool primary);

    /// <summary>The first row with the id, -1 when there is none.</summary>
    int IndexFromID(int id);

    int IDFromIndex(int index);
}
