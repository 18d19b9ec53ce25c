using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Cards and the bar show whole points. Whoever reads 2 on a card of 250 is refused with 2 points.</summary>
static class CostsInParts
{
    const int Point = 100;

    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from ability in tables.Rows<AbilitySimDataFacade, AbilityRow>()
        let cost = ability.row.ActionPoints
        where cost % Point != 0
        select ability.table.Wrong(ability.row, "cost", $"{cost} isn't a whole number of points, of {Point} each");
}
