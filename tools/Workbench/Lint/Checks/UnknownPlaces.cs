/*
 * Reports rows of three kingdom map tables whose kind of place is unknown.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

/// <summary>Tables name the kinds of places on the kingdom map as text.</summary>
static class UnknownPlaces
{
    /// <summary>
    /// The names of the enum count exactly as written in the code, capitals included. The fortress
    /// is added because it has to be allowed besides them.
    /// </summary>
    static readonly string[] Known = [.. Enum.GetNames<OutpostEncounter>(), "fortress"];

    /// <summary>
    /// The "or" belongs to the pattern, so the test against Known applies to both columns.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from table in new[]
        {
            tables.Of<KingdomMapBuildingDataFacade>(),
            tables.Of<KingdomOutpostRewardDataFacade>(),
            tables.Of<KingdomSpecialOutpostDataFacade>(),
        }
        from row in table.Rows
        from value in Value.Of(row)
        where value.Key is "encounterType" or "outposttype" && !Known.Contains(value.Content)
        select table.Wrong(row, value.Key, $"there is no place called {value.Content}");
}
