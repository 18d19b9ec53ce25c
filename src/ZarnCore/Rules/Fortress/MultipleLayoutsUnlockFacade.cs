using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Additional layouts of the fortress that a player can buy, ordered by level.</summary>
public sealed class MultipleLayoutsUnlockFacade : RulesDataFacade<MultipleLayoutsUnlockFacade, MultipleLayoutsUnlockFacade.MappedRows>
{
    public readonly record struct MultipleLayoutUnlockData(int Level, int Cost, string? Key);

    MultipleLayoutUnlockData[] unlockData = [];
    MappedRows[]? sorted;

    public override bool Sim => true;

    public int GetIndex(string key) => Array.FindIndex(GetUnlockData(), layout => layout.Key == key);

    public MultipleLayoutUnlockData[] GetUnlockData()
    {
        if (sorted == Rows) return unlockData;
        sorted = Rows;
        return unlockData = [.. Rows.OrderBy(row => row.level).Select(row => new MultipleLayoutUnlockData(row.level, row.cost, row.key))];
    }

    /// <summary>The price of the first layout that the player doesn't have, or an empty value.</summary>
    public MultipleLayoutUnlockData GetNextCost(ICollection<string> ownedKeys) =>
        GetUnlockData().FirstOrDefault(layout => !ownedKeys.Contains(layout.Key!));

    public sealed record MappedRows
    {
        [Slot(0)] public int level;
        [Slot(1)] public int cost;
        [Slot(2), RowKey] public string key = "";
    }
}
