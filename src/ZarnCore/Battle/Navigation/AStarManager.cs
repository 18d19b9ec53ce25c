/*
 * Owns the navigation graph and fills it with floors for rooms, terrain rows and roofs. Create has
 * to run first, as it subscribes to the scan and terrain events and publishes this object through
 * Accessors. Floors are all added through AddGraph, which also keeps track of the highest ones,
 * and they are linked up by a scan. Path requests wait in a queue until CompletePaths runs, on
 * each update or when a battle asks for it.
 */
using System.Numerics;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The two ends of one step between floors, in world units.</summary>
public readonly record struct VerticalConnectionInfo(Int3 BottomPoint, Int3 TopPoint);

/// <summary>
/// The navigation of the fortress: floors for each room, for the ground and for roofs that can be reached. Floors that touch are joined,
/// and stairs connect those above each other.
/// </summary>
public sealed partial class AStarManager : IGameComponent
{
    readonly AstarPath aStarPath = new();
    readonly List<LayerGridGraph> roofGraphs = new(10);
    readonly List<LayerGridGraph> terrainGraphs = new(5);
    /// <summary>
    /// Holds only floors that share one height, compared in whole units.
    /// </summary>
    readonly List<LayerGridGraph> highestGridGraphs = new(8);

    /// <summary>The fortress has been scanned.</summary>
    public bool Ready { get; private set; }

    /// <summary>Called when a scan is finished, so that battles may begin.</summary>
    public Action? OnAStarUpdated { get; set; }

    public void Create()
    {
        StartAStarScanEvent.AddListener(this, Scan);
        EventManager.Instance.AddListener<FortressMapTerrainRowPopulateEvent>(this, OnTerrainRow);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, CompletePaths);
        Accessors.AStarManager = this;
    }

    /// <summary>
    /// Paths released after this are no longer returned to the pool, since ABPath.Release skips a
    /// missing manager.
    /// </summary>
    public void Destroy() => Accessors.AStarManager = null;

    public ABPath StartPath(Int3 start, Int3 target, Action<ABPath>? callback, bool flying, ObstaclePenaltyType penaltyType) =>
        aStarPath.StartPath(start, target, callback, flying, penaltyType);

    /// <summary>Finishes all requested paths. A battle does this within each turn.</summary>
    public void CompletePaths() => aStarPath.CompletePaths();

    public bool IsPathPossible(GraphNode from, GraphNode to) => aStarPath.IsPathPossible(from, to);
    /// <summary>
    /// Does the work only if nodes or links have changed since the last time.
    /// </summary>
    public void EnsureValidFloodFill() => aStarPath.EnsureValidFloodFill();

    internal GraphNode? GetNearest(Int3 point, in NodeFilter filter) => aStarPath.GetNearest(point, filter);
    internal GraphNode? NodeAt(Int3 position) => aStarPath.NodeAt(position);
    internal void Return(ABPath path) => aStarPath.Return(path);
    /// <summary>
    /// Needed after nodes change position: it drops the lookup by position and the areas, and both
    /// are rebuilt at their next use.
    /// </summary>
    internal void NodesMoved() => aStarPath.NodesChanged();

    /// <summary>Makes the floor of a room, and the middle floor if it has one.</summary>
    public LayerGridGraph AddLayerGridGraph(IRoom room, out LayerGridGraph? middle)
    {
        var size = room.GridSize * room.ToNavNodeScaler * new Int2(AStarInterface.NodeDistance, AStarInterface.NodeDistance);
        var centre = GridSpaceConvertor.ToWorldSpaceScale(room) * new Vector3(0.5f, 0.5f, 1)
            + GridSpaceConvertor.ToWorldSpacePosition(room);
        // The floor lies half the height below the centre: a centre at 112 and a height of 24 give
        // 100. The middle floor lies at the centre itself.
        var floor = AddGraph(centre.X, centre.Y - size.y * 0.5f, size.x);
        middle = room.GridSize.y >= 2 && room.HasOptions(RoomOptions.HasMiddleNavs) ? AddGraph(centre.X, centre.Y, size.x) : null;
        return floor;
    }

    public void RemoveLayerGridGraph(LayerGridGraph graph)
    {
        // Otherwise GetHighestPositionClosestTo could still return a place on the removed floor.
        highestGridGraphs.Remove(graph);
        aStarPath.RemoveGraph(graph);
    }

    public void RemoveAllTerrainGraphs() => RemoveAll(terrainGraphs);
    public void RemoveAllRoofNavs() => RemoveAll(roofGraphs);

    public void AddRoofNavLayer(GridCell cell)
    {
        if (RoofNavLayerExists(cell)) return;
        var centre = CalculateRoofCenter(cell);
        roofGraphs.Add(AddGraph(centre.X, centre.Y, cell.ToNavNodeScaler.x * AStarInterface.NodeDistance));
    }

    public bool RoofNavLayerExists(GridCell cell)
    {
        var centre = CalculateRoofCenter(cell);
        // Exact comparison works here, because both centres come from the same calculation for the
        // same cell.
        return roofGraphs.Exists(graph => graph.Center == centre);
    }

    /// <summary>The nearest place on the highest floors.</summary>
    public Int3 GetHighestPositionClosestTo(Int3 position)
    {
        // If there are no highest floors, the caller gets its own position back. At equal distance
        // the earlier floor wins.
        var (best, bestDistance) = (position, int.MaxValue);
        foreach (var graph in highestGridGraphs)
        {
            var node = graph.GetNearest(position);
            var distance = AStarInterface.SquareDistance(node.Position, position);
            if (distance < bestDistance) (best, bestDistance) = (node.Position, distance);
        }
        return best;
    }

    void OnTerrainRow(FortressMapTerrainRowPopulateEvent row)
    {
        var begin = GridSpaceConvertor.ToNavNodeSpace(row.PosBeginX, row.PosY);
        // The width of the last cell is added so that the row includes it. If the row begins at
        // node 10 and its last cell starts at 30 and is 6 wide, end is 36, width 104, left 40 and
        // the centre 92.
        var end = GridSpaceConvertor.ToNavNodeSpace(row.PosEndX, row.PosY).x + GridSpaceConvertor.GridSizeWidthInNavUnits(row.PosEndX);
        var width = (end - begin.x) * AStarInterface.NodeDistance;
        var left = begin.x * AStarInterface.NodeDistance;
        var top = begin.y * AStarInterface.NodeDistance + GridSpaceConvertor.CrustHeight;
        // With priority, a later floor that has an end on this one gives way to it.
        terrainGraphs.Add(AddGraph(width * 0.5f + left, top, width, priorityGrid: true));
    }

    LayerGridGraph AddGraph(float x, float y, int width, bool priorityGrid = false)
    {
        var centre = new Vector3(x, y, LayerGridGraph.CenterZ);
        // One node more than there are gaps, so that both ends have one: a width of 104 gives 27
        // nodes.
        var graph = aStarPath.AddGraph(centre, width / AStarInterface.NodeDistance + 1, priorityGrid);
        // An empty list counts as height 0, so a floor below 0 can't start one. With floors at 40,
        // a new one at 52 clears the list and stands alone, another at 52 joins it, and one at 30
        // is left out.
        var highest = highestGridGraphs.Count == 0 ? 0 : (int)highestGridGraphs[0].Center.Y;
        if ((int)y > highest) highestGridGraphs.Clear();
        if ((int)y >= highest) highestGridGraphs.Add(graph);
        return graph;
    }

    void RemoveAll(List<LayerGridGraph> graphs)
    {
        foreach (var graph in graphs) RemoveLayerGridGraph(graph);
        // Cleared only after the loop, as changing the list during foreach would throw.
        graphs.Clear();
    }

    static Vector3 CalculateRoofCenter(GridCell cell)
    {
        var corner = GridSpaceConvertor.ToWorldSpacePosition(cell.Pos);
        // The corner is the left end of the roof, so half the cell's width is added to x, while
        // the height stays the same.
        return new(cell.ToNavNodeScaler.x * AStarInterface.NodeDistance * 0.5f + corner.x, corner.y, LayerGridGraph.CenterZ);
    }
}
