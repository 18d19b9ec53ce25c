/*
 * Reports every table that isn't there, by its id alone, as it has no row to name.
 */
namespace Workbench.Lint.Checks;

static class MissingTables
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        where !table.IsThere
        select new Finding(table.Id, "", "", "the table is missing");
}
