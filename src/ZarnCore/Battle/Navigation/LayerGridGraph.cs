using System.Numerics;
using XnaGeometry;

namespace ZarnCore;

/// <summary>A floor to walk on: rows of nodes in four lanes.</summary>
public sealed class LayerGridGraph
{
    public const int Depth = 4;
    public const int CenterZ = 6;

    GraphNode[] nodes = [];

    /// <param name="priorityGrid">Replaces later floors at the same place.</param>
    internal LayerGridGraph(Vector3 center, int width, bool priorityGrid)
    {
        Center = center;
        Width = width;
        PriorityGrid = priorityGrid;
    }

    public Vector3 Center { get; private set; }
    public int Width { get; }
    public bool PriorityGrid { get; }

    internal IReadOnlyList<GraphNode> Nodes => nodes;

    /// <summary>The lower left node of the front lane.</summary>
    internal Int3 Origin => (Int3)(Center - new Vector3((Width - 1) * 2, 0, (Depth - 1) * 2));

    /// <summary>Moves the floor with its nodes. The next scan finds the floors that it touches now.</summary>
    public void RelocateNodes(Vector3 center)
    {
        var move = center - Center;
        Center = center;
        foreach (var node in nodes) node.Position = (Int3)(node.Position + move);
        Accessors.AStarManager?.NodesMoved();
    }

    /// <summary>Makes the nodes again, each connected with its neighbours on this floor.</summary>
    internal void Build()
    {
        var origin = Origin;
        nodes = new GraphNode[Width * Depth];
        for (var i = 0; i < nodes.Length; i++)
            nodes[i] = new(this, i, origin + new Int3(i % Width, 0, i / Width) * AStarInterface.NodeDistance);
        for (var i = 0; i < nodes.Length; i++)
        {
            var (x, z) = (i % Width, i / Width);
            if (z + 1 < Depth) nodes[i][AStarConnectionDirection.Forward] = nodes[i + Width];
            if (x + 1 < Width) nodes[i][AStarConnectionDirection.Right] = nodes[i + 1];
            if (z > 0) nodes[i][AStarConnectionDirection.Back] = nodes[i - Width];
            if (x > 0) nodes[i][AStarConnectionDirection.Left] = nodes[i - 1];
        }
    }

    /// <summary>The node of the nearest cell, even if no one can stand there.</summary>
    public GraphNode GetNearest(Int3 point)
    {
        var (x, z) = NearestCell(point);
        return nodes[z * Width + x];
    }

    /// <summary>
    /// The nearest suitable node: that of the nearest cell, else the best one in the first ring of cells that has one, or in the two rings
    /// around that.
    /// </summary>
    internal GraphNode? GetNearest(Int3 point, in NodeFilter filter)
    {
        if (nodes.Length == 0) return null;
        var (cx, cz) = NearestCell(point);
        var best = nodes[cz * Width + cx];
        if (filter.Suits(best)) return best;

        best = null;
        var bestDistance = int.MaxValue;
        var ringsLeft = int.MaxValue;
        for (var r = 1; r <= Math.Max(Width, Depth) && ringsLeft > 0; r++)
        {
            for (var x = cx - r; x <= cx + r; x++) Try(x, cz + r, filter);
            for (var x = cx - r; x <= cx + r; x++) Try(x, cz - r, filter);
            for (var z = cz - r + 1; z < cz + r; z++) Try(cx - r, z, filter);
            for (var z = cz - r + 1; z < cz + r; z++) Try(cx + r, z, filter);
            if (ringsLeft != int.MaxValue) ringsLeft--;
            else if (best is not null) ringsLeft = 2;
        }
        return best;

        void Try(int x, int z, in NodeFilter filter)
        {
            if ((uint)x >= (uint)Width || (uint)z >= Depth) return;
            var node = nodes[z * Width + x];
            if (!filter.Suits(node)) return;
            var distance = SquaredLength(node.Position, point);
            if (distance >= bestDistance) return;
            (best, bestDistance) = (node, distance);
        }
    }

    /// <summary>The smallest distance that a node of this floor can have from the point.</summary>
    internal int LeastSquaredLength(Int3 point)
    {
        if (nodes.Length == 0) return int.MaxValue;
        var (low, high) = (nodes[0].Position, nodes[^1].Position);
        return SquaredLength(point, new(Math.Clamp(point.x, low.x, high.x), low.y, Math.Clamp(point.z, low.z, high.z)));
    }

    internal static int SquaredLength(Int3 a, Int3 b)
    {
        var (x, y, z) = (a.x - b.x, a.y - b.y, a.z - b.z);
        return x * x + y * y + z * z;
    }

    (int X, int Z) NearestCell(Int3 point)
    {
        var origin = nodes[0].Position;
        return (Cell(point.x - origin.x, Width), Cell(point.z - origin.z, Depth));

        // Half way between two cells, the one with the even index is used.
        static int Cell(int offset, int count) =>
            Math.Clamp((int)MathF.Round(offset / (float)AStarInterface.NodeDistance, MidpointRounding.ToEven), 0, count - 1);
    }
}
