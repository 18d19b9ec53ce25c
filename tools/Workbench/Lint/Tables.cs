/*
 * Gives the checks one view of all packed tables: rows are taken apart into values with a path,
 * and a problem is reported with its table, row and key. AllTables wraps the facades of the
 * registry in Table objects, which take title and rows when they are made, so the content must be
 * loaded before. Checks then ask for a table by the type of its facade.
 */
using System.Reflection;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Workbench.Lint;

/// <summary>An error in the content, and where it is.</summary>
readonly record struct Finding(string Table, string Row, string Key, string Problem)
{
    public override string ToString() => string.Join(", ", new[] { Table, Row, Key }.Where(part => part != "")) + ": " + Problem;
}

/// <summary>One value of a row. The values of lists and nested records are listed separately, with their path as the key.</summary>
readonly record struct Value(MemberInfo Member, string Key, object Content)
{
    /// <summary>
    /// Only an empty string or an int 0 matches; a boxed 0f, false or the zero of an enum does not.
    /// </summary>
    public bool IsNothing => Content is "" or 0;

    /// <summary>What the stored table calls it.</summary>
    public string Column => Key[(Key.LastIndexOf('.') + 1)..].Split('[')[0];

    /// <summary>
    /// Goes depth first. A number in the second place of an array Rewards gets the key
    /// "Rewards[1]"; the member Count of a record there gets "Rewards[1].Count", of which Column
    /// keeps "Count".
    /// </summary>
    public static IEnumerable<Value> Of(object record, string way = "")
    {
        foreach (var member in RecordShape.Of(record.GetType()).Members)
        {
            foreach (var (item, key) in Flat(member.Get(record), way + member.Name))
            {
                if (item is string or ValueType) yield return new(member.Info, key, item);
                else foreach (var nested in Of(item, key + ".")) yield return nested;
            }
        }
    }

    /// <summary>
    /// Null yields nothing, so an unset member doesn't show up as a value. Arrays in arrays are
    /// unrolled too, with keys such as "Costs[0][2]".
    /// </summary>
    static IEnumerable<(object, string)> Flat(object? content, string key) => content switch
    {
        null => [],
        Array array => array.Cast<object>().SelectMany((item, i) => Flat(item, $"{key}[{i}]")),
        _ => [(content, key)],
    };
}

sealed class Table(string id, IRulesData data)
{
    public string Id => id;
    public bool IsThere { get; } = data.Title is not null;
    public IReadOnlyList<object> Rows { get; } = ((IRulesRows)data).Rows;

    public static object[] KeysOf(object row) =>
    [
        .. Value.Of(row)
            .Where(value => !value.Key.Contains('.') && value.Member.IsDefined(typeof(RowKeyAttribute)))
            .Select(value => value.Content),
    ];

    /// <summary>The ids of the table's rows, to check references to them.</summary>
    public HashSet<object> Ids => field ??= [.. Rows.Select(row => KeysOf(row)[0])];

    /// <summary>
    /// Rows are compared by reference, so the row must be the very object from Rows; for another
    /// one the number would be the count of all rows.
    /// </summary>
    public Finding Wrong(object row, string key, string problem) =>
        new(id, $"row {Rows.TakeWhile(other => other != row).Count()} ({string.Join(", ", KeysOf(row))})", key, problem);
}

/// <summary>All tables of the packed content.</summary>
sealed class AllTables
{
    /// <summary>
    /// The key is the concrete type of the facade. Two entries with the same type would make
    /// ToDictionary throw.
    /// </summary>
    readonly Dictionary<Type, Table> tables = ZarnRulesDataKeysRegistry.Instance.KeysRegistry
        .Where(key => key.Facade is IBasicTuningData or IRulesRows)
        .ToDictionary(key => key.Facade.GetType(), key =>
            new Table(key.Id, key.Facade as IRulesData ?? ((IBasicTuningData)key.Facade).BasicTuningData));

    public IEnumerable<Table> All => tables.Values;

    public Table Of<TFacade>() => tables[typeof(TFacade)];
    public Table Of(Type facade) => tables[facade];

    public IEnumerable<(Table table, TRow row)> Rows<TFacade, TRow>() =>
        Of<TFacade>().Rows.Cast<TRow>().Select(row => (Of<TFacade>(), row));
}
