using System.Runtime.CompilerServices;
using TolmCommon.Core.Records;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// The base of tables that don't give their rows yet: getters take the index of a row; look-ups return that of the first one that matches,
/// or -1.
/// </summary>
public abstract class JsonRulesDataFacade<TFacade, TRow> : Singleton<TFacade>, IRulesData, IRulesRows
    where TFacade : JsonRulesDataFacade<TFacade, TRow>, new()
    where TRow : class, new()
{
    protected RulesTable<TRow> Table { get; } = new(typeof(TFacade).Name);
    public TRow[] Rows => Table.Rows;
    IReadOnlyList<object> IRulesRows.Rows => Rows;
    protected virtual JsonNames KeyNames => JsonNames.AsWritten;

    public string? Title => Table.Title;
    public string? Version => Table.Version;
    public RulesDataSharedMappings.Header Header => Table.Header;
    public int Count => Table.Count;
    public virtual bool Sim => false;

    public void OnLoadSet(string text) => Table.OnLoadSet(text, KeyNames);

    protected int Find<TKey>(RowIndex<TRow, TKey> index, TKey key, [CallerMemberName] string operation = "") where TKey : notnull =>
        Table.Find(index, key, operation);
}

/// <summary>A table that can be loaded in both forms.</summary>
public abstract class RulesDataFacade<TFacade, TRow> : JsonRulesDataFacade<TFacade, TRow>, IBinaryRulesData
    where TFacade : RulesDataFacade<TFacade, TRow>, new()
    where TRow : class, new()
{
    public void OnLoadBinarySet(byte[] bytes) => Table.OnLoadBinarySet(bytes);
}

/// <summary>A table of rows, each found by its key. Of several rows with the same key, the first one counts.</summary>
public abstract class JsonRulesDataFacade<TFacade, TKey, TRow>(RowIndex<TRow, TKey> byKey) : JsonRulesDataFacade<TFacade, TRow>
    where TFacade : JsonRulesDataFacade<TFacade, TKey, TRow>, new()
    where TKey : notnull
    where TRow : RulesRow, new()
{
    /// <summary>For keys that must be there.</summary>
    public TRow this[TKey key] => Find(key) ?? throw new KeyNotFoundException($"{typeof(TFacade).Name} has no row for {key}");

    public virtual TRow? Find(TKey key) => RowOf(byKey, key);

    protected TRow? RowOf<TOther>(RowIndex<TRow, TOther> index, TOther key) where TOther : notnull =>
        Table.Find(index, key, nameof(Find)) is >= 0 and var row ? Rows[row] : null;
}

/// <summary>A table of rows that can be loaded in both forms.</summary>
public abstract class RulesDataFacade<TFacade, TKey, TRow>(RowIndex<TRow, TKey> byKey)
    : JsonRulesDataFacade<TFacade, TKey, TRow>(byKey), IBinaryRulesData
    where TFacade : RulesDataFacade<TFacade, TKey, TRow>, new()
    where TKey : notnull
    where TRow : RulesRow, new()
{
    public void OnLoadBinarySet(byte[] bytes) => Table.OnLoadBinarySet(bytes);
}
