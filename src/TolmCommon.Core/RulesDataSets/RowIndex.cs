namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// Finds the first row for a key (or the last one, where that counts), or -1. The index is built when it is first needed after the rows
/// were loaded.
/// </summary>
public sealed class RowIndex<TRow, TKey>(Func<TRow, IEnumerable<TKey>> keysOf, bool lastCounts = false) where TKey : notnull
{
    /// <summary>Replaced as a whole, because several threads look up rows.</summary>
    Built known = new([], []);

    public RowIndex(Func<TRow, TKey> keyOf, bool lastCounts = false) : this(row => [keyOf(row)], lastCounts) { }

    public int Find(TRow[] rows, TKey key)
    {
        var index = known;
        if (rows != index.Rows) known = index = Build(rows);
        return index.RowOf.GetValueOrDefault(key, -1);
    }

    Built Build(TRow[] rows)
    {
        var rowOf = new Dictionary<TKey, int>(rows.Length);
        for (var i = 0; i < rows.Length; i++)
        {
            foreach (var key in keysOf(rows[i]))
                if (lastCounts || !rowOf.ContainsKey(key)) rowOf[key] = i;
        }
        return new(rows, rowOf);
    }

    sealed record Built(TRow[] Rows, Dictionary<TKey, int> RowOf);
}
