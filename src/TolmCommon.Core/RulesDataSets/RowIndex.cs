namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// Answers which row comes first for a key, or last where that counts, or -1, as a walk over the rows would. Built at the first
/// question to new rows.
/// </summary>
public sealed class RowIndex<TRow, TKey>(Func<TRow, IEnumerable<TKey>> keysOf, bool lastCounts = false) where TKey : notnull
{
    readonly Dictionary<TKey, int> rowOf = [];
    TRow[]? indexed;

    public RowIndex(Func<TRow, TKey> keyOf, bool lastCounts = false) : this(row => [keyOf(row)], lastCounts) { }

    public int Find(TRow[] rows, TKey key)
    {
        if (rows != indexed) Build(rows);
        return rowOf.GetValueOrDefault(key, -1);
    }

    void Build(TRow[] rows)
    {
        rowOf.Clear();
        for (var i = 0; i < rows.Length; i++)
        {
            foreach (var key in keysOf(rows[i]))
                if (lastCounts || !rowOf.ContainsKey(key)) rowOf[key] = i;
        }
        indexed = rows;
    }
}
