namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// Finds the first row for a key (or the last one, where that counts). The index is built when it is first needed after the rows were
/// loaded.
/// </summary>
public sealed class RowIndex<TRow, TKey>(Func<TRow, IEnumerable<TKey>> keysOf, bool lastCounts = false)
    where TRow : class
    where TKey : notnull
{
    /// <summary>Replaced as a whole, because several threads look up rows.</summary>
    Built known = new([], []);

    public RowIndex(Func<TRow, TKey> keyOf, bool lastCounts = false) : this(row => [keyOf(row)], lastCounts) { }

    public TRow? Find(TRow[] rows, TKey key)
    {
        var index = known;
        if (rows != index.Rows) known = index = Build(rows);
        return index.ByKey.GetValueOrDefault(key);
    }

    Built Build(TRow[] rows)
    {
        var byKey = new Dictionary<TKey, TRow>(rows.Length);
        foreach (var row in rows)
        {
            foreach (var key in keysOf(row))
                if (lastCounts || !byKey.ContainsKey(key)) byKey[key] = row;
        }
        return new(rows, byKey);
    }

    sealed record Built(TRow[] Rows, Dictionary<TKey, TRow> ByKey);
}
