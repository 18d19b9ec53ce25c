/*
 * Times the loading of the rules, then counts the tables and rows that the registry holds after
 * it.
 */
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Benches;

static class RulesBench
{
    /// <summary>Measures loading all tables, as at every start of the game.</summary>
    [Bench("rules")]
    public static object Bind(Arguments arguments)
    {
        var milliseconds = BenchCommand.Milliseconds(PackedAssets.Load);
        // A facade with tuning data counts through the table inside it; any other has to be a
        // table itself, or the cast throws.
        var tables = ZarnRulesDataKeysRegistry.Instance.KeysRegistry
            .Select(key => (key.Facade as IBasicTuningData)?.BasicTuningData ?? (IRulesData)key.Facade)
            .Where(table => table.Title is not null).ToList();
        return new { bench = "rules", sets = tables.Count, rows = tables.Sum(table => table.Count), milliseconds };
    }
}
