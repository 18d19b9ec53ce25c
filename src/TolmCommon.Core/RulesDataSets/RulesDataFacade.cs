using System.Runtime.CompilerServices;
using TolmCommon.Core.Records;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// The base of all tables. The row is a record. Getters take the index of a row; look-ups return the index of the first row that matches,
/// or -1.
/// </summary>
public abstract class JsonRulesDataFacade<TFacade, TRow> : Singleton<TFacade>, IRulesData, IRulesRows
    where TFacade : JsonRulesDataFacade<TFacade, TRow>, new()
    where TRow : class, new()
{
    protected RulesTable<TRow> Table { get; } = new(typeof(TFacade).Name);
    protected TRow[] Rows => Table.Rows;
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
