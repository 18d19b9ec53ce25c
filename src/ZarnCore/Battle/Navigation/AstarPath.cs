using System.Numerics;
using XnaGeometry;

namespace ZarnCore;

/// <summary>
/// Joins the floors of a fortress to one graph and searches paths on it. Requests wait in a queue until <see cref="CompletePaths"/> is
/// called, so the answers always come later and in order, on the same thread.
/// </summary>
public sealed class AstarPath
{
    const int MostGraphs = 255;
    const int PooledPaths = 48;

    /// <summary>The first floor with a node nearer than this is used, even if later floors have a nearer one.</summary>
    const int CloseEnough = AStarInterface.NodeDistance;

    readonly List<LayerGridGraph?> graphs = [];
    readonly Queue<ABPath> pathQueue = new(PooledPaths);
    readonly Stack<ABPath> pool = new(Enumerable.Range(0, PooledPaths).Select(_ => new ABPath()));
    readonly PathSearch search = new();
    readonly Stack<GraphNode> spreading = [];
    NodePlaces? places;
    bool areasValid;
    int idGenerator;

    public LayerGridGraph AddGraph(Vector3 center, int width, bool priorityGrid = false)
    {
        var graph = new LayerGridGraph(center, width, priorityGrid);
        if (graphs.IndexOf(null) is >= 0 and var free) graphs[free] = graph;
        else if (graphs.Count < MostGraphs) graphs.Add(graph);
        else throw new InvalidOperationException($"A fortress can't have more than {MostGraphs} graphs");
        return graph;
    }

    public void RemoveGraph(LayerGridGraph graph)
    {
        if (graphs.IndexOf(graph) is not (>= 0 and var index)) return;
        graphs[index] = null;
        foreach (var other in graphs)
            foreach (var node in other?.Nodes ?? [])
                foreach (ref var link in node.Links.AsSpan())
                    if (link?.Graph == graph) link = null;
        NodesChanged();
    }

    public void NodesChanged()
    {
        places = null;
        areasValid = false;
    }

    public void LinksChanged() => areasValid = false;

    /// <summary>Makes all nodes again and joins floors that touch.</summary>
    public void Scan()
    {
        areasValid = false;
        places = new(graphs);
        foreach (var graph in graphs)
        {
            if (graph is null) continue;
            graph.Build();
            Join(graph, places);
            places.Add(graph);
        }
    }

    /// <summary>
    /// Where the end of a floor is on an earlier floor, both use the earlier floor's node. An earlier floor with priority replaces this one
    /// completely.
    /// </summary>
    static void Join(LayerGridGraph graph, NodePlaces places)
    {
        var covered = false;
        foreach (var node in graph.Nodes)
        {
            if (covered)
            {
                node.Walkable = false;
                continue;
            }
            var x = node.NodeInGridIndex % graph.Width;
            if ((x != 0 && x != graph.Width - 1) || places.FirstAt(node.Position) is not { } other) continue;
            node.Walkable = false;
            covered = other.Graph.PriorityGrid;
            if (covered) continue;
            var (outward, inward) = x == graph.Width - 1
                ? (AStarConnectionDirection.Right, AStarConnectionDirection.Left)
                : (AStarConnectionDirection.Left, AStarConnectionDirection.Right);
            var neighbour = node[inward];
            other[inward] = neighbour;
            if (neighbour is not null) neighbour[outward] = other;
        }
    }

    internal GraphNode? GetNearest(Int3 point, in NodeFilter filter)
    {
        for (var here = Places.FirstAt(point); here is not null; here = here.NextHere)
            if (filter.Suits(here)) return here;

        GraphNode? best = null;
        var bestDistance = int.MaxValue;
        foreach (var graph in graphs)
        {
            if (graph is null || graph.LeastSquaredLength(point) >= bestDistance || graph.GetNearest(point, filter) is not { } node)
                continue;
            var distance = LayerGridGraph.SquaredLength(node.Position, point);
            if (distance < CloseEnough * CloseEnough) return node;
            if (distance < bestDistance) (best, bestDistance) = (node, distance);
        }
        return best;
    }

    /// <summary>The walkable node exactly at the position.</summary>
    internal GraphNode? NodeAt(Int3 position)
    {
        var node = Places.FirstAt(position);
        while (node is { Walkable: false }) node = node.NextHere;
        return node;
    }

    public bool IsPathPossible(GraphNode from, GraphNode to)
    {
        EnsureValidFloodFill();
        return from.Walkable && to.Walkable && from.Area == to.Area;
    }

    /// <summary>
    /// Areas spread over connections, also through nodes on which no one can stand, but begin only at nodes on which one can.
    /// </summary>
    public void EnsureValidFloodFill()
    {
        if (areasValid) return;
        areasValid = true;
        foreach (var graph in graphs)
            foreach (var node in graph?.Nodes ?? []) node.Area = 0;
        var area = 0;
        foreach (var graph in graphs)
            foreach (var node in graph?.Nodes ?? [])
                if (node is { Walkable: true, Area: 0 }) Spread(node, ++area);
    }

    void Spread(GraphNode start, int area)
    {
        start.Area = area;
        spreading.Push(start);
        while (spreading.TryPop(out var node))
            foreach (var next in node.Links)
            {
                if (next is null || next.Area == area) continue;
                next.Area = area;
                spreading.Push(next);
            }
    }

    public ABPath StartPath(Int3 start, Int3 end, Action<ABPath>? callback, bool flying, ObstaclePenaltyType penaltyType)
    {
        if (!pool.TryPop(out var path)) path = new();
        path.Init(++idGenerator, start, end, callback, flying, penaltyType);
        path.Claim();
        pathQueue.Enqueue(path);
        return path;
    }

    /// <summary>Finishes all requests, also those that are made by callbacks meanwhile.</summary>
    public void CompletePaths()
    {
        while (pathQueue.TryDequeue(out var path))
        {
            search.Run(path, GetNearest(path.StartPoint, NodeFilter.Walkable), GetNearest(path.EndPoint, NodeFilter.Walkable));
            path.Callback?.Invoke(path);
            path.Release();
        }
    }

    internal void Return(ABPath path) => pool.Push(path);

    NodePlaces Places
    {
        get
        {
            if (places is not null) return places;
            places = new(graphs);
            foreach (var graph in graphs)
                if (graph is not null) places.Add(graph);
            return places;
        }
    }
}
