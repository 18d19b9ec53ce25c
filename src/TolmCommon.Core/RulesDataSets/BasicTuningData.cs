using System.Runtime.CompilerServices;
using TolmCommon.Core.Records;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>
/// A table of named values. The service may change them after the table was loaded; loading it again discards those changes.
/// </summary>
public sealed class BasicTuningData() : RulesTable<BasicTuningData.MappedRows>(nameof(BasicTuningData))
{
    readonly RowIndex<MappedRows, string> byKey = new(row => row.key);

    public override bool Sim => true;

    public void SetIntValue(string key, int value) => Change(key, row => row.value = value);
    public void SetIntArrayValue(string key, int[] value) => Change(key, row => row.arrayValue = value);

    /// <summary>Adds the key if the table doesn't have it yet; no other method does.</summary>
    public void SetStringValue(string key, string value)
    {
        if (!Change(key, row => row.stringValue = value)) Replace([.. Rows, new() { key = key, stringValue = value }]);
    }

    /// <summary>The first row with the key, or null.</summary>
    public MappedRows? Row(string key, [CallerMemberName] string operation = "") => Find(byKey, key, operation);

    /// <summary>The rows become a new list, so that whoever has made something from the old one knows that it is out of date.</summary>
    bool Change(string key, Action<MappedRows> change, [CallerMemberName] string operation = "")
    {
        if (Row(key, operation) is not { } row) return false;
        change(row);
        Replace([.. Rows]);
        return true;
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public string key = "";
        [Slot(1)] public int value;
        [Slot(2)] public float floatValue;
        [Slot(3)] public int[]? arrayValue;
        [Slot(4)] public string? stringValue;
    }
}
