/*
 * Rebuilds the navigation once the floors are registered: nodes are made and touching floors
 * joined, stairwells are linked, and open ends of rooms are trimmed. Stairs come before trimming,
 * because a link needs walkable nodes at both ends and trimming takes walkability away. Only then
 * is the graph declared ready and its listeners told.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public sealed partial class AStarManager
{
    public void Scan()
    {
        aStarPath.Scan();
        foreach (var room in RoomPlacementRegister.Instance)
            if (!room.InvalidPlacement && CellAt(room.GridPos)?.HasProperty(GridCell.PropertiesMasks.Stairwell) == true)
                CreateVerticalConnections(room);
        foreach (var room in RoomPlacementRegister.Instance) TrimNavIfNeeded(room);
        // Trimming sets Walkable directly on the nodes, so the connected areas must be worked out
        // again.
        aStarPath.LinksChanged();
        // Set before the notifications, so that listeners already see a ready graph.
        Ready = true;
        AStarScanCompleteEvent.SendMessage();
        OnAStarUpdated?.Invoke();
    }

    /// <summary>Connects two floors, if there is a node exactly at both ends.</summary>
    public void CreateVerticalConnection(VerticalConnectionInfo info, bool addPenalty, bool addPenaltyToBottomNode)
    {
        // NodeAt passes over nodes that aren't walkable, so such an end prevents the link too.
        if (NodeAt(info.BottomPoint) is not { } bottom || NodeAt(info.TopPoint) is not { } top || bottom == top) return;
        bottom[AStarConnectionDirection.Up] = top;
        top[AStarConnectionDirection.Down] = bottom;
        if (addPenalty) AStarInterface.SetGenericPenalty(top, true);
        if (addPenalty && addPenaltyToBottomNode) AStarInterface.SetGenericPenalty(bottom, true);
        aStarPath.LinksChanged();
    }

    void CreateVerticalConnections(IRoom room)
    {
        var (x, y) = (room.GridPos.x, room.GridPos.y);
        var onCrust = Grid.Instance.CellVerified(x, y - 1)?.HasProperty(GridCell.PropertiesMasks.Crust) == true;
        // True if crust lies directly below and the cell under that holds no room; a missing cell
        // there counts as no room.
        var groundFloor = onCrust && Grid.Instance.CellVerified(x, y - 2)?.HasProperty(GridCell.PropertiesMasks.Room) != true;
        Connect(CombatLevelSetup.VerticalConnectionsFromRoom(room), groundFloor);
    }

    /// <summary>The outer connections cost more, so that climbing characters stay in the middle.</summary>
    void Connect(IReadOnlyList<VerticalConnectionInfo> links, bool addPenaltyToBottomNode)
    {
        // Of four links, the first and the last get the penalty. With one or two links, all of
        // them do.
        for (var i = 0; i < links.Count; i++) CreateVerticalConnection(links[i], i == 0 || i == links.Count - 1, addPenaltyToBottomNode);
    }

    /// <summary>Shortens a room's floor and roof at ends where nothing follows.</summary>
    void TrimNavIfNeeded(IRoom room)
    {
        // These values count nodes, and At turns them into world units.
        var left = room.NavNodePos.x;
        var right = left + room.NavNodeGridSize.x;
        var floor = room.NavNodePos.y;
        var roof = floor + room.GridSize.y * GridSpaceConvertor.RoomCellToNavNodeScaler.y;
        // False over crust or where no cell exists below; the floor then keeps its ends, and only
        // the roof can be clipped.
        var standsOnRoom = CellAt(room.GridPos - new Int2(0, 1)) is { } below && !below.HasProperty(GridCell.PropertiesMasks.Crust);

        // Decided once on lane 0 and then applied to all lanes.
        var clipLeftFloor = standsOnRoom && !GoesOn(left, floor, -1);
        var clipRightFloor = standsOnRoom && !GoesOn(right, floor, 1);
        var clipLeftRoof = !GoesOn(left, roof, -1);
        var clipRightRoof = !GoesOn(right, roof, 1);
        for (var lane = 0; lane < LayerGridGraph.Depth; lane++)
        {
            if (clipLeftFloor) Clip(left, floor, lane);
            if (clipRightFloor) Clip(right, floor, lane);
            if (clipLeftRoof) Clip(left, roof, lane);
            if (clipRightRoof) Clip(right, roof, lane);
        }
    }

    /// <summary>
    /// Also false if the end node itself is missing or not walkable.
    /// </summary>
    bool GoesOn(int x, int y, int direction) => NodeAt(At(x, y, 0)) is not null && NodeAt(At(x + direction, y, 0)) is not null;

    void Clip(int x, int y, int lane)
    {
        if (NodeAt(At(x, y, lane)) is { } node) node.Walkable = false;
    }

    static Int3 At(int x, int y, int lane) => new Int3(x, y, lane) * AStarInterface.NodeDistance;

    static GridCell? CellAt(Int2 pos) => Grid.Instance.CellVerified(pos);
}
