namespace TolmCommon.Core.RulesDataSets;

/// <summary>A part of what a table stores, such as a row.</summary>
public abstract record RulesRecord;

/// <summary>A row of a table: what is stored of it, and what follows from that.</summary>
public abstract record RulesRow : RulesRecord
{
    /// <summary>Its position in the table. Battles store and send it in place of the row.</summary>
    public int Index { get; internal set; }
}
