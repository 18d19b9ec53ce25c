namespace TolmCommon.Core.RulesDataSets;

/// <summary>A table of the game's rules. It is loaded at the start and read through its facade.</summary>
public interface IRulesData
{
    string? Title { get; }
    string? Version { get; }

    /// <summary>What the file tells about itself.</summary>
    [Offered] RulesDataHeader Header => new(Title, Version);

    int Count { get; }

    /// <summary>Whether battles depend on the table. Then its version is reported and stored with every battle.</summary>
    bool Sim { get; }

    void OnLoadSet(string text);
}

/// <summary>A table that can also be loaded from a FlatBuffers buffer.</summary>
public interface IBinaryRulesData
{
    void OnLoadBinarySet(byte[] bytes);
}

/// <summary>The rows, for tools that check all tables in the same way.</summary>
public interface IRulesRows
{
    IReadOnlyList<object> Rows { get; }
}

/// <summary>A facade of a table of named values.</summary>
public interface IBasicTuningData
{
    BasicTuningData BasicTuningData { get; set; }

    /// <summary>All keys that the game knows, whether the table has them or not.</summary>
    IEnumerable<string> Keys { get; }
}
