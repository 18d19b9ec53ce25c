using Engine;
using ZarnCore;

namespace Workbench.Lint.Checks;

static class LooksWithoutModel
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from look in tables.Rows<CharacterRenderingDataFacade, CharacterRenderingDataFacade.MappedRows>()
            .Select(found => (found.table, row: (object)found.row, model: found.row.template, levels: found.row.visualUpgradeLvls))
            .Concat(tables.Rows<StationaryCombatantRenderingDataFacade, StationaryCombatantRenderingDataFacade.MappedRows>()
                .Select(found => (found.table, row: (object)found.row, found.row.model, levels: found.row.visualUpgradeLvls)))
        from number in Enumerable.Range(2, Math.Max(0, look.levels.Length - 1))
        where !Templates.Exists($"{look.model}_upgrade{number}")
        select look.table.Wrong(look.row, "visualUpgradeLvls", $"there is no look {number} of {look.model}");
}
