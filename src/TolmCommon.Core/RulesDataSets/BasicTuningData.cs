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

    public int GetIntValue(string key) => Known(key)?.value ?? -1;
    public float GetFloatValue(string key) => Known(key)?.floatValue ?? 0;
    public int[]? GetIntArrayValue(string key) => Known(key)?.arrayValue;
    public string? GetStringValue(string key) => Row(key)?.stringValue;

    public void SetIntValue(string key, int value)
    {
        if (Row(key) is { } row) row.value = value;
    }

    public void SetIntArrayValue(string key, int[] value)
    {
        if (Row(key) is { } row) row.arrayValue = value;
    }

    /// <summary>Adds the key if the table doesn't have it yet; no other method does.</summary>
    public void SetStringValue(string key, string value)
    {
        if (Row(key) is { } row) row.stringValue = value;
        else Replace([.. Rows, new() { key = key, stringValue = value }]);
    }

    MappedRows? Row(string key, [CallerMemberName] string operation = "") =>
        Find(byKey, key, operation) is >= 0 and var index ? Rows[index] : null;

    MappedRows? Known(string key, [CallerMemberName] string operation = "")
    {
        var row = Row(key, operation);
        if (row is null) Log.Error($"no match for: {key}");
        return row;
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

/// <summary>The base of facades for such tables.</summary>
public abstract class TuningDataFacade<TFacade> : Singleton<TFacade>, IBasicTuningData where TFacade : TuningDataFacade<TFacade>, new()
{
    public BasicTuningData BasicTuningData { get; set; } = new();

    public int GetIntValue(string key) => BasicTuningData.GetIntValue(key);
    public void SetIntValue(string key, int value) => BasicTuningData.SetIntValue(key, value);
    public float GetFloatValue(string key) => BasicTuningData.GetFloatValue(key);
    public int[]? GetIntArrayValue(string key) => BasicTuningData.GetIntArrayValue(key);
    public void SetIntArrayValue(string key, int[] value) => BasicTuningData.SetIntArrayValue(key, value);
    public string? GetStringValue(string key) => BasicTuningData.GetStringValue(key);
}
