using XnaGeometry;
using ZarnCore;

namespace HouseServer;

static class GetMapData
{
    /// <summary>Groups are sent whole, because the client takes hexes that are missing in a group for empty.</summary>
    [Answers("GetMapData")]
    public static void Hexes(Visit visit, Fields request)
    {
        var corner = new Int2(HexGrid.Width - 1, HexGrid.Height - 1);
        var first = HexGrid.GroupAt(Int2.Max(Int2.zero, new(request.Number("x1"), request.Number("y1"))));
        var last = HexGrid.GroupAt(Int2.Min(corner, new(request.Number("x2"), request.Number("y2"))));
        var groups =
            from row in Enumerable.Range(first.y, Math.Max(0, last.y - first.y + 1))
            from column in Enumerable.Range(first.x, Math.Max(0, last.x - first.x + 1))
            select HexGrid.GroupIdOf(new(column, row));
        visit.Answer["mapData"] = visit.Map.Picture.Groups(visit, groups).ToList();
    }
}
