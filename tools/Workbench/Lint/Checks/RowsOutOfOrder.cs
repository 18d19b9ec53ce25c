/*
 * Checks the order of rows in two tables. Count requires that the first key of each player level
 * equals its position, and Together that vault contents with the same tier and league stand in one
 * block.
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Some tables are read by position, others from the first row of a kind up to the first one of another kind.</summary>
static class RowsOutOfOrder
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
    [
        .. Count(tables.Of<PlayerLevelProgressionDataFacade>()),
        .. Together<VaultContentRow>(tables.Of<VaultRewardProgressionDataFacade>(), row => (row.Tier, row.League)),
    ];

    /// <summary>
    /// Levels count from 1, so the row at index 0 must have key 1. One missing row makes all later
    /// ones findings.
    /// </summary>
    static IEnumerable<Finding> Count(Table table) =>
        from row in table.Rows.Select((row, i) => (row, level: i + 1))
        where !Equals(Table.KeysOf(row.row)[0], row.level)
        select table.Wrong(row.row, "", $"here belongs level {row.level}");

    /// <summary>
    /// With kinds A, A, B, A the last row is reported, because A ended when B began. Further rows
    /// of A directly after it are passed over, so each stray block gives one finding.
    /// </summary>
    static IEnumerable<Finding> Together<TRow>(Table table, Func<TRow, object> kindOf)
    {
        var ended = new HashSet<object>();
        object? kind = null;
        foreach (var row in table.Rows)
        {
            var next = kindOf((TRow)row);
            if (next.Equals(kind)) continue;
            if (kind is not null) ended.Add(kind);
            if (ended.Contains(next)) yield return table.Wrong(row, "", $"stands apart from the other rows of {next}, and is never found");
            kind = next;
        }
    }
}
