using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Projectiles are combatants. Each has one ability, whose duration is that of the flight.</summary>
public sealed class ProjectileSimDataFacade
    : RulesDataFacade<ProjectileSimDataFacade, ProjectileSimDataFacade.MappedRows>, ICombatantSimDataProvider
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.combatantid);

    public override bool Sim => true;

    public bool SetProperties(int index, Combatant combatant) => true;
    public bool SetCombatStats(int index, int level, CombatStats stats) => true;
    public int GetMaxHealth(int index, int level) => 0;
    public int GetBasicAbilityID(int index, bool primaryAbility) => primaryAbility ? Rows[index].basicability : 0;
    public int GetDeathAbilityID(int index) => 0;
    public TargetingBehaviors GetTargetingBehaviors(int index, bool primaryAbility) => TargetingBehaviors.None;
    public int IndexFromID(int definitionID) => Find(byId, definitionID);
    public int IDFromIndex(int index) => Rows[index].combatantid;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int combatantid;
        [Slot(1), Refers<AbilitySimDataFacade>] public int basicability;
    }
}
