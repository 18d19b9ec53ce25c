using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;

namespace ZarnCore;

/// <summary>The outposts that are on every kingdom map from the beginning.</summary>
public sealed class KingdomSpecialOutpostDataFacade
    : RulesDataFacade<KingdomSpecialOutpostDataFacade, KingdomSpecialOutpostDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, string> byType = new(row => row.outposttype);

    public int GetOutpostLevel(string type) => Row(type)?.level ?? 1;
    public string GetOutpostAvatar(string type) => Row(type)?.avatar ?? "";

    public void GetOutpostsOfType(string type, ICollection<Int2> positions)
    {
        foreach (var row in Rows)
            if (row.outposttype == type) positions.Add(new(row.xcoord, row.ycoord));
    }

    public Int2 GetClosestOutpostOfType(string type, Int2 position)
    {
        var positions = new List<Int2>();
        GetOutpostsOfType(type, positions);
        return positions.Count == 0 ? new(-1, -1) : positions.MinBy(outpost => Int2.DotLong(outpost - position, outpost - position));
    }

    MappedRows? Row(string type) => Rows.ElementAtOrDefault(byType.Find(Rows, type));

    public sealed record MappedRows
    {
        [Slot(0)] public string outposttype = "";
        [Slot(1), RowKey] public int xcoord;
        [Slot(2), RowKey] public int ycoord;
        [Slot(3)] public int level;
        [Slot(4)] public string avatar = "";
    }
}
