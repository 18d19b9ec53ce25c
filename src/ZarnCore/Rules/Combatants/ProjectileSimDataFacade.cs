using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Projectiles are combatants. Each has one ability, whose duration is that of the flight.</summary>
public sealed class ProjectileSimDataFacade()
    : RulesDataFacade<ProjectileSimDataFacade, int, ProjectileRow>(new(projectile => projectile.Id))
{
    public override bool Sim => true;
}

public sealed record ProjectileRow : RulesRow, ICombatantRow
{
    [Slot(0), Key("combatantid"), RowKey] public int Id { get; init; }
    [Slot(1), Key("basicability"), Refers<AbilitySimDataFacade>] public int PrimaryAbilityId { get; init; }

    public CombatantType Type => CombatantType.Projectile;
    public ProjectileLookRow Look => Tables.ProjectileLooks.Rows[Index];
}
