using TolmCommon.Core.RulesDataSets;

namespace Core.Tests.Rules;

static class TuningTables
{
    /// <summary>Loads a tuning table with the values that a test is about. All others are 0.</summary>
    public static void LoadWith(this IBasicTuningData facade, params (string Key, int Value)[] values)
    {
        var known = values.ToDictionary();
        facade.BasicTuningData.Replace(
            [.. facade.Keys.Select(key => new BasicTuningData.MappedRows { key = key, value = known.GetValueOrDefault(key) })]);
    }
}
