namespace ZarnCore;

/// <summary>What a battle needs to know about a kind of combatant. 0 means that it has no such ability.</summary>
public interface ICombatantRow
{
    CombatantType Type { get; }
    int Index { get; }
    int Id { get; }
    int PrimaryAbilityId { get; }
    int SecondaryAbilityId => 0;
    int DeathAbilityId => 0;
    TargetingBehaviors PrimaryTargeting => TargetingBehaviors.None;
    TargetingBehaviors SecondaryTargeting => TargetingBehaviors.None;

    int MaxHealth(int level) => 0;
    void SetProperties(Combatant combatant) { }
    void SetCombatStats(int level, CombatStats stats) { }
}
