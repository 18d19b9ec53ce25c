/*
 * Finds abilities that start a periodic status or are channeled, but leave the value for the
 * period at 0.
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>What happens again and again needs to know how often.</summary>
static class EffectsWithoutPeriod
{
    /// <summary>
    /// A new status that acts repeatedly must be added here, or its missing period goes unnoticed.
    /// </summary>
    static readonly StatusBehaviorID[] Periodic =
    [
        StatusBehaviorID.DamageOverTime, StatusBehaviorID.HealOverTime, StatusBehaviorID.AddPoisonToBasic,
        StatusBehaviorID.DamagingAura, StatusBehaviorID.HealingAura,
    ];

    /// <summary>
    /// Each ability gets one finding at most, and the status is looked at before the channeling.
    /// The default pair means that nothing is missing. A status reads its period from the third
    /// value, a channeled ability from the second.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilityRow>()
        let status = ability.row.SpawningType == AbilitySpawnType.StatusEffect
            ? (StatusBehaviorID)ability.row.SpawnId
            : StatusBehaviorID.None
        let behavior = ability.row.BehaviorType
        let missing = Periodic.Contains(status) && ability.row.SpawnTuning3 == 0 ? ("cost", $"{status} has no third value, its period")
            : behavior == AbilityBehaviorID.Channeled && ability.row.SpawnTuning2 == 0
                ? ("spawning", $"{behavior} has no second value, its period")
            : default
        where missing != default
        select ability.table.Wrong(ability.row, missing.Item1, missing.Item2);
}
