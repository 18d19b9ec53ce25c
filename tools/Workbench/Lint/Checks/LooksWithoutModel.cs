/*
 * Reports characters and stationary objects that lack the template of an upgraded look. Rows of
 * both tables are brought into one shape so that a single query serves them. Three UpgradeLevels
 * ask for _upgrade2 and _upgrade3; one or none asks for nothing, because Math.Max keeps the count
 * from going below zero.
 */
using Engine;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class LooksWithoutModel
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from look in tables.Rows<CharacterRenderingDataFacade, CharacterLookRow>()
            .Select(found => (found.table, row: (object)found.row, found.row.Model, levels: found.row.UpgradeLevels))
            .Concat(tables.Rows<StationaryCombatantRenderingDataFacade, ObjectLookRow>()
                .Select(found => (found.table, row: (object)found.row, found.row.Model, levels: found.row.UpgradeLevels)))
        from number in Enumerable.Range(2, Math.Max(0, look.levels.Length - 1))
        where !Templates.Exists($"{look.Model}_upgrade{number}")
        select look.table.Wrong(look.row, "visualUpgradeLvls", $"there is no look {number} of {look.Model}");
}
