/*
 * Lists fixed outposts with their place and level, and finds those of a kind or the nearest of
 * them.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The outposts that are on every kingdom map from the beginning.</summary>
public sealed class KingdomSpecialOutpostDataFacade()
    : RulesDataFacade<KingdomSpecialOutpostDataFacade, string, SpecialOutpostRow>(new(outpost => outpost.Kind))
{
    /// <summary>
    /// Several outposts can share a kind; without a match the array is empty.
    /// </summary>
    public SpecialOutpostRow[] Of(OutpostEncounter kind) => Array.FindAll(Rows, outpost => outpost.Kind == $"{kind}");

    /// <summary>
    /// Squared distances give the same order as real ones: an offset of (3, 4) counts as 25. Null
    /// if there is none of the kind.
    /// </summary>
    public SpecialOutpostRow? Nearest(OutpostEncounter kind, Int2 from) =>
        Of(kind).MinBy(outpost => Int2.DotLong(outpost.Hex - from, outpost.Hex - from));
}

public sealed record SpecialOutpostRow : RulesRow
{
    [Slot(0), Key("outposttype")] public string Kind { get; init; } = "";
    [Slot(1), Key("xcoord"), RowKey] public int X { get; init; }
    [Slot(2), Key("ycoord"), RowKey] public int Y { get; init; }
    [Slot(3)] public int Level { get; init; }
    [Slot(4)] public string Avatar { get; init; } = "";

    public Int2 Hex => new(X, Y);
}
