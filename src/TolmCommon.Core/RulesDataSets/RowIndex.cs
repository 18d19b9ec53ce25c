namespace TolmCommon.Core.RulesDataSets;

/// <summary>Answers which row comes first for a key, or -1, as a walk over the rows would. Built at the first question to new rows.</summary>
public sealed class RowIndex<TRow, TKey>(Func<TRow, IEnumerable<TKey>> keysOf) where TKey : notnull
{
    readonly Dictionary<TKey, int> firstRows = [];
    TRow[]? indexed;

    public RowIndex(Func<TRow, TKey> keyOf) : this(row => [keyOf(row)]) { }

    public int Find(TRow[] rows, TKey key)
    {
        if (rows != indexed) Build(rows);
        return firstRows.GetValueOrDefault(key, -1);
    }

    void Build(TRow[] rows)
    {
        firstRows.Clear();
        for (var i = 0; i < rows.Length; i++)
            foreach (var key in keysOf(rows[i])) firstRows.TryAdd(key, i);
        indexed = rows;
    }
}
