using System.Globalization;
using System.Reflection;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// Reads a tuning table into a record with a property for each value. A property can be such a record too; its key then stands in place of
/// "{0}" in the keys of that record.
/// </summary>
static class TuningRecord
{
    public static IEnumerable<string> KeysOf(Type type, string part = "") =>
        from property in type.GetProperties()
        where property.CanWrite
        let key = KeyOf(property, part)
        from inner in IsRecord(property.PropertyType) ? KeysOf(property.PropertyType, key) : [key]
        select inner;

    /// <summary>Numbers without a row are -1, or 0 with a fraction; lists and texts are empty.</summary>
    public static object Read(Type type, BasicTuningData table, string part = "")
    {
        var record = Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties())
        {
            if (!property.CanWrite) continue;
            var key = KeyOf(property, part);
            property.SetValue(
                record,
                IsRecord(property.PropertyType)
                    ? Read(property.PropertyType, table, key)
                    : ValueOf(property.PropertyType, RowOf(table, key)));
        }
        return record;
    }

    static BasicTuningData.MappedRows RowOf(BasicTuningData table, string key)
    {
        if (table.Row(key) is { } row) return row;
        Log.Error($"no match for: {key}");
        return new() { value = -1 };
    }

    static object ValueOf(Type type, BasicTuningData.MappedRows row) =>
        type == typeof(int) ? row.value
        : type == typeof(bool) ? row.value == 1
        : type == typeof(float) ? row.floatValue
        : type == typeof(int[]) ? row.arrayValue ?? []
        : row.stringValue ?? "";

    static bool IsRecord(Type type) => type.IsClass && type != typeof(string) && !type.IsArray;

    static string KeyOf(PropertyInfo property, string part) =>
        property.GetCustomAttribute<KeyAttribute>() is { } named
            ? string.Format(CultureInfo.InvariantCulture, named.Key, part)
            : char.ToLowerInvariant(property.Name[0]) + property.Name[1..];
}
