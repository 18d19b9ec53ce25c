/*
 * Compares six pairs of tables row by row. Find lists the pairs with the rules first, and Compare
 * reports a different number of rows as well as each position where the first keys differ.
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Some things have a row in two tables, one for rules and one for looks. The game reads both by the same row number.</summary>
static class UnequalPairs
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
    [
        .. Compare(tables.Of<CharacterSimDataFacade>(), tables.Of<CharacterRenderingDataFacade>()),
        .. Compare(tables.Of<StationaryCombatantSimDataFacade>(), tables.Of<StationaryCombatantRenderingDataFacade>()),
        .. Compare(tables.Of<ProjectileSimDataFacade>(), tables.Of<ProjectileRenderingDataFacade>()),
        .. Compare(tables.Of<AbilitySimDataFacade>(), tables.Of<AbilityRenderingDataFacade>()),
        .. Compare(tables.Of<CardSimDataFacade>(), tables.Of<CardRenderingDataFacade>()),
        .. Compare(tables.Of<CampaignStructureSharedDataFacade>(), tables.Of<CampaignStructureClientDataFacade>()),
    ];

    /// <summary>
    /// Findings are placed in the looks table, whichever side is wrong. A row missing in the middle
    /// of one table shifts the rest, so one gap can give many findings.
    /// </summary>
    static IEnumerable<Finding> Compare(Table rules, Table looks)
    {
        if (rules.Rows.Count != looks.Rows.Count)
            yield return new(looks.Id, "", "", $"has {looks.Rows.Count} rows, {rules.Id} {rules.Rows.Count}");
        // Zip stops at the shorter table; the rows beyond it are covered only by the comparison of
        // the counts above.
        foreach (var (rule, look) in rules.Rows.Zip(looks.Rows))
            if (!Equals(Table.KeysOf(rule)[0], Table.KeysOf(look)[0]))
                yield return looks.Wrong(look, "", $"{rules.Id} has {Table.KeysOf(rule)[0]} in this row");
    }
}
