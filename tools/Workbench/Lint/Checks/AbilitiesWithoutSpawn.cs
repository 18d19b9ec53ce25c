using ZarnCore;

namespace Workbench.Lint.Checks;

static class AbilitiesWithoutSpawn
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilitySimDataFacade.MappedRows>()
        let target = (AbilitySpawnType)(ability.row.spawning >> 30) switch
        {
            AbilitySpawnType.StatusEffect => tables.Of<StatusDataFacade>(),
            AbilitySpawnType.Stationary => tables.Of<StationaryCombatantSimDataFacade>(),
            AbilitySpawnType.Character => tables.Of<CharacterSimDataFacade>(),
            _ =>
                (AbilityBehaviorID)(ability.row.behaviors & 255) == AbilityBehaviorID.AbilityChainMovement
                    ? tables.Of<AbilitySimDataFacade>()
                    : null,
        }
        where target is not null && (AbilityBehaviorID)(ability.row.behaviors & 255) != AbilityBehaviorID.RandomTroopSpawn
        let id = target == tables.Of<StatusDataFacade>() ? (object)(StatusBehaviorID)ability.row.spawnID : ability.row.spawnID
        where !target.Ids.Contains(id)
        select ability.table.Wrong(ability.row, "spawnID", $"{target.Id} has no {id}");
}
