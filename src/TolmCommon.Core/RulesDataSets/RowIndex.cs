namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// Finds the first row for a key (or the last one, where that counts), or -1. The index is built when it is first needed after the rows
/// were loaded.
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
