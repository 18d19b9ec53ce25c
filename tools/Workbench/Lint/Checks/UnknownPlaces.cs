using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

/// <summary>Kinds of places on the kingdom map are written as words.</summary>
static class UnknownPlaces
{
    static readonly string[] Known = [.. Enum.GetNames<OutpostEncounter>(), "fortress"];

    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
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
