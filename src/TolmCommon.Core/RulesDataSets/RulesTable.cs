/*
 * Holds one table as a parsed root object and the array of its rows. The text and the binary
 * loader both parse first and then pass the finished root to Bind, which alone swaps the root and
 * Rows, so a parse that throws leaves the earlier table in use. Find works only once a root with
 * rows is bound, while Rows and Count can be read before that and are then empty.
 */
using System.Runtime.CompilerServices;
using TolmCommon.Core.Records;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>The header and the rows of a table. Loading replaces both completely; if it fails, the old ones stay.</summary>
public class RulesTable<TRow>(string name) : IRulesData, IBinaryRulesData, IRulesRows where TRow : class, new()
{
    MappedRoot root = new();

    public string? Title => root.title;
    public string? Version => root.version;
    public RulesDataHeader Header => new(root.title, root.version, root.lastEditDate, root.id, root.comment);
    public int Count => Rows.Length;
    public virtual bool Sim => false;
    public TRow[] Rows { get; private set; } = [];
    IReadOnlyList<object> IRulesRows.Rows => Rows;

    public void OnLoadSet(string text) => OnLoadSet(text, JsonNames.AsWritten);
    public void OnLoadSet(string text, JsonNames names) => Bind(JsonRecord.Read<MappedRoot>(text, names));

    public void OnLoadBinarySet(byte[] bytes)
    {
        var mapped = FlatRecord.Read<MappedRoot>(bytes);
        if (mapped.data is null) throw new RecordException("the buffer holds no data table");
        // A buffer without rows counts as a loaded, empty table; left null, it would make
        // RequireRows throw at the next Find.
        mapped.data.rows ??= [];
        Bind(mapped);
    }

    /// <summary>For the few tables that change after they were loaded.</summary>
    public void Replace(TRow[] rows) => Bind(root with { data = new() { rows = rows } });

    public TRow? Find<TKey>(RowIndex<TRow, TKey> index, TKey key, [CallerMemberName] string operation = "") where TKey : notnull
    {
        RequireRows(key, operation);
        return index.Find(Rows, key);
    }

    /// <summary>Reading a table that was never loaded is an error of the caller, so it throws.</summary>
    public void RequireRows<TKey>(TKey key, [CallerMemberName] string operation = "")
    {
        // Asks the root, because Rows is an empty array both before loading and for a table that
        // has no rows.
        if (root.data?.rows is null) Refuse(key, operation);
    }

    void Refuse(object? key, string operation)
    {
        // Lists the parts of a tuple key: Find with (3, 7) in a table named Units gives
        // "Units:Find null 3, 7".
        var arguments = key is ITuple several ? string.Join(", ", Enumerable.Range(0, several.Length).Select(i => several[i])) : key;
        var message = $"{name}:{operation} null {arguments}";
        Log.Error(message);
        throw new ArgumentException(message);
    }

    void Bind(MappedRoot mapped)
    {
        root = mapped;
        Rows = mapped.data?.rows ?? [];
        // Positions start at 0 again with each Bind, so Replace can give a row a new Index.
        for (var i = 0; i < Rows.Length; i++) (Rows[i] as RulesRow)?.Index = i;
    }

    public sealed record MappedRoot
    {
        [Slot(0)] public MappedData? data;
        [Slot(1)] public string? title;
        [Slot(2)] public string? version;
        [Slot(3)] public string? lastEditDate;
        [Slot(4)] public string? id;
        [Slot(5)] public string? comment;
    }

    public sealed record MappedData
    {
        [Slot(0)] public TRow[]? rows;
    }
}
