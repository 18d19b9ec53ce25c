using TolmCommon.Core.Records;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>A table of rows, each found by its key. Of several rows with the same key, the first one counts.</summary>
public abstract class JsonRulesDataFacade<TFacade, TKey, TRow>(RowIndex<TRow, TKey> byKey) : Singleton<TFacade>, IRulesData, IRulesRows
    where TFacade : JsonRulesDataFacade<TFacade, TKey, TRow>, new()
    where TKey : notnull
    where TRow : RulesRow, new()
{
    protected RulesTable<TRow> Table { get; } = new(typeof(TFacade).Name);
    protected virtual JsonNames KeyNames => JsonNames.AsWritten;

    public TRow[] Rows => Table.Rows;
    IReadOnlyList<object> IRulesRows.Rows => Rows;
    public int Count => Table.Count;
    public string? Title => Table.Title;
    public string? Version => Table.Version;
    public RulesDataHeader Header => Table.Header;
    public virtual bool Sim => false;

    /// <summary>For keys that must be there.</summary>
    public TRow this[TKey key] => Find(key) ?? throw new KeyNotFoundException($"{typeof(TFacade).Name} has no row for {key}");

    public virtual TRow? Find(TKey key) => Table.Find(byKey, key);

    public void OnLoadSet(string text) => Table.OnLoadSet(text, KeyNames);
}

/// <summary>A table that can be loaded in both forms.</summary>
public abstract class RulesDataFacade<TFacade, TKey, TRow>(RowIndex<TRow, TKey> byKey)
    : JsonRulesDataFacade<TFacade, TKey, TRow>(byKey), IBinaryRulesData
    where TFacade : RulesDataFacade<TFacade, TKey, TRow>, new()
    where TKey : notnull
    where TRow : RulesRow, new()
{
    public void OnLoadBinarySet(byte[] bytes) => Table.OnLoadBinarySet(bytes);
}
