/*
 * Compares the tuning keys that the code holds as public static string fields of Constants with
 * the keys in the rows of the tuning tables.
 */
using System.Reflection;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>A tuning value that is missing reads as -1, which causes errors elsewhere in the game.</summary>
static class MissingTuning
{
    /// <summary>
    /// BronzeLeagueInternalName is left out by name. In a key with {0} the placeholder becomes
    /// Rare, so the keys for other rarities aren't looked up.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables)
    {
        var known = tables.All.SelectMany(table => table.Rows).OfType<BasicTuningData.MappedRows>().Select(row => row.key).ToHashSet();
        return
            from constant in typeof(Constants).GetFields(BindingFlags.Static | BindingFlags.Public)
            where constant.FieldType == typeof(string) && constant.Name != nameof(Constants.BronzeLeagueInternalName)
            let key = ((string)constant.GetValue(null)!).Replace("{0}", nameof(CardRarity.Rare))
            where !known.Contains(key)
            select new Finding("tuning", "", key, "the game reads it, but no tuning table has it");
    }
}
