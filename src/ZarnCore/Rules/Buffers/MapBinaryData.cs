using TolmCommon.Core.Records;

namespace ZarnCore.FlatBuffersAutoGen;

/// <summary>
/// The land of the kingdom with one byte for each hex, row by row: the low half is a code for the terrain, the high half one for the thing
/// on it.
/// </summary>
public sealed record MapBinaryData
{
    [Slot(0)] public HexDataConversion[] HexConversion = [];
    [Slot(1)] public HexDataConversion[] PropConversion = [];
    [Slot(2)] public byte[] MapDataValue = [];
}

/// <summary>The meaning of a code.</summary>
public sealed record HexDataConversion
{
    [Slot(0)] public byte NewValue;
    [Slot(1)] public int OriginalValue;
}
