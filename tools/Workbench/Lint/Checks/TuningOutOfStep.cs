using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>A value that only the game knows is -1, which causes errors elsewhere. One that only the table knows does nothing.</summary>
static class TuningOutOfStep
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from facade in ZarnRulesDataKeysRegistry.Instance.KeysRegistry.Select(key => key.Facade).OfType<IBasicTuningData>()
        let table = tables.Of(facade.GetType())
        from finding in Compare(table.Id, [.. table.Ids.Cast<string>()], [.. facade.Keys])
        select finding;

    static IEnumerable<Finding> Compare(string table, HashSet<string> written, HashSet<string> read) =>
    [
        .. from key in read.Except(written) select new Finding(table, "", key, "the game reads it, but the table doesn't have it"),
        .. from key in written.Except(read) select new Finding(table, "", key, "no property of the table's record reads it"),
    ];
}
