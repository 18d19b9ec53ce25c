/*
 * Works out positions for path finding and changes nothing itself. A vertical link runs from a
 * foot to the place straight above it, and the feet come from a room's grid cell or from a given
 * point. Grid cells are turned into nodes and then multiplied by NodeDistance, while
 * VerticalConnectionsFromPos takes a position that is already multiplied.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public static partial class CombatLevelSetup
{
    /// <summary>The lane in which characters climb stairs.</summary>
    const int StairLane = 3;

    /// <summary>The room's lower left corner, moved in by one lane.</summary>
    public static Int3 CalculateRootNavPositionOfRoom(IRoom room)
    {
        var corner = GridSpaceConvertor.ToNavNodeSpace(room.GridPos);
        return new Int3(corner.x, corner.y, 1) * AStarInterface.NodeDistance;
    }

    /// <summary>The connections from a stair room to the next one above, also through the crust.</summary>
    public static List<VerticalConnectionInfo> VerticalConnectionsFromRoom(IRoom room)
    {
        var cell = Grid.Instance.Cell(room.GridPos);
        var corner = GridSpaceConvertor.ToNavNodeSpace(room.GridPos);
        var height = room.GridSize.y * cell.ToNavNodeScaler.y * AStarInterface.NodeDistance;
        // The crust lengthens the climb just for a stairwell with a crust cell directly above; a
        // missing cell counts as no crust.
        var above = Grid.Instance.CellVerified(room.GridPos.x, room.GridPos.y + 1);
        if (cell.HasProperty(GridCell.PropertiesMasks.Stairwell) && above?.HasProperty(GridCell.PropertiesMasks.Crust) == true)
            height += GridSpaceConvertor.CrustHeight;

        var links = new List<VerticalConnectionInfo>();
        // Starts at 1, so the node on the left edge gets no link: a width of 8 nodes gives 7
        // links.
        for (var x = 1; x < room.GridSize.x * cell.ToNavNodeScaler.x; x++)
            links.Add(VerticalConnections(new Int3(corner.x + x, corner.y, StairLane) * AStarInterface.NodeDistance, height));
        return links;
    }

    /// <param name="height">In rows of rooms.</param>
    public static List<VerticalConnectionInfo> VerticalConnectionsFromPos(Int3 position, int height)
    {
        var links = new List<VerticalConnectionInfo>();
        // Gives four links: one node to the left of the position, the position itself and two to
        // the right.
        for (var i = -1; i < 3; i++)
        {
            var foot = new Int3(position.x + i * AStarInterface.NodeDistance, position.y, StairLane * AStarInterface.NodeDistance);
            links.Add(VerticalConnections(foot, GridSpaceConvertor.RoomHeight * height));
        }
        return links;
    }

    public static VerticalConnectionInfo VerticalConnections(Int3 start, int height) => new(start, start + new Int3(0, height, 0));
}
