using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>What happens again and again needs to know how often.</summary>
static class EffectsWithoutPeriod
{
    static readonly StatusBehaviorID[] Periodic =
    [
        StatusBehaviorID.DamageOverTime, StatusBehaviorID.HealOverTime, StatusBehaviorID.AddPoisonToBasic,
        StatusBehaviorID.DamagingAura, StatusBehaviorID.HealingAura,
    ];

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilitySimDataFacade.MappedRows>()
        let status = (AbilitySpawnType)(ability.row.spawning >> 30) == AbilitySpawnType.StatusEffect
            ? (StatusBehaviorID)ability.row.spawnID
            : StatusBehaviorID.None
        let behavior = (AbilityBehaviorID)(ability.row.behaviors & 255)
        let missing = Periodic.Contains(status) && ability.row.cost >> 16 == 0 ? ("cost", $"{status} has no third value, its period")
            : behavior == AbilityBehaviorID.Channeled && (ability.row.spawning >> 10 & 1023) == 0
                ? ("spawning", $"{behavior} has no second value, its period")
            : default
        where missing != default
        select ability.table.Wrong(ability.row, missing.Item1, missing.Item2);
}
