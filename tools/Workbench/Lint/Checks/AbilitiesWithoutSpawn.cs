/*
 * Finds abilities that point to a row that doesn't exist. Both checks first work out from the
 * ability which table its id belongs to, and then look the id up there.
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

static class AbilitiesWithoutSpawn
{
    /// <summary>
    /// Abilities for which no table is chosen are passed over, as are random troop spawns. The id
    /// is cast for the status table because ids are compared as objects, and a boxed number never
    /// equals a boxed StatusBehaviorID.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilityRow>()
        let behavior = ability.row.BehaviorType
        let target = ability.row.SpawningType switch
        {
            AbilitySpawnType.StatusEffect => tables.Of<StatusDataFacade>(),
            AbilitySpawnType.Stationary => tables.Of<StationaryCombatantSimDataFacade>(),
            AbilitySpawnType.Character => tables.Of<CharacterSimDataFacade>(),
            _ => behavior == AbilityBehaviorID.AbilityChainMovement ? tables.Of<AbilitySimDataFacade>() : null,
        }
        where target is not null && behavior != AbilityBehaviorID.RandomTroopSpawn
        let id = target == tables.Of<StatusDataFacade>() ? (object)(StatusBehaviorID)ability.row.SpawnId : ability.row.SpawnId
        where !target.Ids.Contains(id)
        select ability.table.Wrong(ability.row, "spawnID", $"{target.Id} has no {id}");

    /// <summary>
    /// An id of 0 means no projectile. For DeathSummon the same column names what is summoned, so
    /// it is looked up among stationary combatants or characters instead.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> FindWithoutProjectile(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilityRow>()
        where ability.row.ProjectileId != 0
        let answersDeaths = ability.row.BehaviorType == AbilityBehaviorID.DeathSummon
        let target = !answersDeaths ? tables.Of<ProjectileSimDataFacade>()
            : ability.row.SpawningType == AbilitySpawnType.Stationary ? tables.Of<StationaryCombatantSimDataFacade>()
            : tables.Of<CharacterSimDataFacade>()
        where !target.Ids.Contains(ability.row.ProjectileId)
        select ability.table.Wrong(ability.row, "projectileID", $"{target.Id} has no {ability.row.ProjectileId}");
}
