using System.Diagnostics;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Benches;

static class RulesBench
{
    /// <summary>Binding all tables: at the start of a process, and again as a soft reset does.</summary>
    [Bench("rules")]
    public static object Bind(Arguments arguments)
    {
        var begun = Stopwatch.GetTimestamp();
        PackedAssets.Load();
        var firstMilliseconds = Math.Round(Stopwatch.GetElapsedTime(begun).TotalMilliseconds, 2);

        var tables = ZarnRulesDataKeysRegistry.Instance.KeysRegistry
            .Select(key => (key.Facade as IBasicTuningData)?.BasicTuningData ?? (IRulesData)key.Facade).Where(table => table.Count > 0).ToList();
        return new
        {
            bench = "rules",
            sets = tables.Count,
            rows = tables.Sum(table => table.Count),
            firstMilliseconds,
            againMilliseconds = BenchCommand.Milliseconds(PackedAssets.Load),
        };
    }
}
