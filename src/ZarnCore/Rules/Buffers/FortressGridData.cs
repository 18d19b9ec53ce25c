using TolmCommon.Core.Records;

namespace ZarnCore.FlatBuffersAutoGen;

/// <summary>The empty site of a fortress as designers describe it, column by column from the left, each from the bottom.</summary>
public sealed record FortressGridData
{
    [Slot(0)] public FortressGridRow[] Columns = [];
    [Slot(1)] public FortressGridUnlockData[] UnlockLevels = [];
}

public sealed record FortressGridRow
{
    [Slot(0)] public byte[] CellFlags = [];
}

/// <summary>The part of the site that can be used from a player level on, as the first and last column.</summary>
public sealed record FortressGridUnlockData
{
    [Slot(0)] public int RequiredPlayerLevel;
    [Slot(1)] public Int2 AboveGroundColumns = new();
    [Slot(2)] public Int2 BelowGroundColumns = new();
    [Slot(3)] public Portal[] Portals = [];
}

public sealed record Portal
{
    [Slot(0)] public Int2 Position = new();
    [Slot(1)] public bool Enabled;
}

public sealed record Int2
{
    [Slot(0)] public int X;
    [Slot(1)] public int Y;
}
