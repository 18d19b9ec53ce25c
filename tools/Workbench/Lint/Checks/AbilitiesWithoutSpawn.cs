using ZarnCore;

namespace Workbench.Lint.Checks;

static class AbilitiesWithoutSpawn
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilitySimDataFacade.MappedRows>()
        let behavior = (AbilityBehaviorID)(ability.row.behaviors & 255)
        let target = (AbilitySpawnType)(ability.row.spawning >> 30) switch
        {
            AbilitySpawnType.StatusEffect => tables.Of<StatusDataFacade>(),
            AbilitySpawnType.Stationary => tables.Of<StationaryCombatantSimDataFacade>(),
            AbilitySpawnType.Character => tables.Of<CharacterSimDataFacade>(),
            _ => behavior == AbilityBehaviorID.AbilityChainMovement ? tables.Of<AbilitySimDataFacade>() : null,
        }
        where target is not null && behavior != AbilityBehaviorID.RandomTroopSpawn
        let id = target == tables.Of<StatusDataFacade>() ? (object)(StatusBehaviorID)ability.row.spawnID : ability.row.spawnID
        where !target.Ids.Contains(id)
        select ability.table.Wrong(ability.row, "spawnID", $"{target.Id} has no {id}");

    [LintCheck]
    public static IEnumerable<Finding> FindWithoutProjectile(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilitySimDataFacade.MappedRows>()
        where ability.row.projectileID != 0
        let answersDeaths = (AbilityBehaviorID)(ability.row.behaviors & 255) == AbilityBehaviorID.DeathSummon
        let target = !answersDeaths ? tables.Of<ProjectileSimDataFacade>()
            : (AbilitySpawnType)(ability.row.spawning >> 30) == AbilitySpawnType.Stationary ? tables.Of<StationaryCombatantSimDataFacade>()
            : tables.Of<CharacterSimDataFacade>()
        where !target.Ids.Contains(ability.row.projectileID)
        select ability.table.Wrong(ability.row, "projectileID", $"{target.Id} has no {ability.row.projectileID}");
}
