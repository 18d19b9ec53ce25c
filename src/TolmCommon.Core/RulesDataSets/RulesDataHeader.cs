namespace TolmCommon.Core.RulesDataSets;

/// <summary>What a table's file tells about itself, such as when it was changed last.</summary>
public readonly record struct RulesDataHeader(
    string? Title, string? Version, string? LastEditDate = null, string? Id = null, string? Comment = null);
