/*
 * Reports rows that repeat the id of an earlier row in their table, the first one excepted.
 */
namespace Workbench.Lint.Checks;

static class DoubledIds
{
    /// <summary>
    /// Ids of several columns are compared as one joined text. Rows without any key are passed
    /// over.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in tables.All
        from same in table.Rows.GroupBy(row => string.Join(", ", Table.KeysOf(row)))
        where same.Key != ""
        from row in same.Skip(1)
        select table.Wrong(row, "", "an earlier row has the same id, and only that one is ever found");
}
