namespace TolmCommon.Core.RulesDataSets;

/// <summary>One design table of the game: bound at start-up from the content, read through one facade ever after.</summary>
public interface IRulesData
{
    string? Title { get; }
    string? Version { get; }
    RulesDataSharedMappings.Header Header { get; }
    int Count { get; }

    /// <summary>The battle depends on this table, so its version is reported and recorded with every battle.</summary>
    bool Sim { get; }

    void OnLoadSet(string text);
}

/// <summary>A table that may also come as a FlatBuffers buffer.</summary>
public interface IBinaryRulesData
{
    void OnLoadBinarySet(byte[] bytes);
}

/// <summary>The rows themselves, for tools that look through all tables alike.</summary>
public interface IRulesRows
{
    IReadOnlyList<object> Rows { get; }
}

/// <summary>A facade before a table of named values.</summary>
public interface IBasicTuningData
{
    BasicTuningData BasicTuningData { get; set; }
}

public static class RulesDataSharedMappings
{
    public readonly record struct Header(
        string? title, string? version, string? lastEditDate, string? id, string? comment, bool? writeDirect = null);
}
