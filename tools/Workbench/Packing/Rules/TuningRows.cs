using System.Globalization;
using TolmCommon.Core.RulesDataSets;

namespace Workbench.Packing.Rules;

static class TuningRows
{
    public static readonly string[] Tables =
    [
        "gameTuning", "clientGameTuning", "unlocksTuningData", "kingdomMapTuning", "kingdomGateKeeperTuning",
    ];

    /// <summary>Reads "key: 3", "key: 0.5", "key: 1 2 3" or "key: word". The game can read a number as an integer or as a float.</summary>
    public static BasicTuningData.MappedRows Of(Entry entry)
    {
        var row = new BasicTuningData.MappedRows { key = entry.Kind };
        var words = entry.Value.Split(' ');
        if (words.Length > 1) row.arrayValue = [.. words.Select(word => int.Parse(word, CultureInfo.InvariantCulture))];
        else if (double.TryParse(entry.Value, CultureInfo.InvariantCulture, out var number))
            (row.value, row.floatValue) = ((int)number, (float)number);
        else row.stringValue = entry.Value;
        return row;
    }
}
