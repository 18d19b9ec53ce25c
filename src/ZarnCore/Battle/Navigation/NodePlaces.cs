/*
 * Maps a position to a node through one flat array that spans the columns, heights and lanes of
 * the floors. The constructor only measures the floors; Add then fills the array, and the order of
 * its calls decides which node FirstAt returns. Further nodes at the same place hang on the first
 * one through NextHere.
 */
using XnaGeometry;

namespace ZarnCore;

/// <summary>Nodes by position. Where floors meet, the earlier floor's node comes first.</summary>
sealed class NodePlaces
{
    readonly GraphNode?[] first;
    readonly Int3 low;
    readonly int columns;
    readonly int rows;

    public NodePlaces(IEnumerable<LayerGridGraph?> graphs)
    {
        var (left, bottom, right, top) = (int.MaxValue, int.MaxValue, int.MinValue, int.MinValue);
        foreach (var graph in graphs)
        {
            if (graph is null) continue;
            var origin = graph.Origin;
            left = Math.Min(left, origin.x);
            right = Math.Max(right, origin.x + (graph.Width - 1) * AStarInterface.NodeDistance);
            bottom = Math.Min(bottom, origin.y);
            top = Math.Max(top, origin.y);
        }
        // Without floors one column and one row remain, since -1 / NodeDistance truncates to 0,
        // and lookups return null.
        if (left > right) (left, bottom, right, top) = (0, 0, -1, -1);
        low = new(left, bottom, 0);
        columns = Steps(right - left) + 1;
        rows = Steps(top - bottom) + 1;
        first = new GraphNode?[columns * rows * LayerGridGraph.Depth];
    }

    public GraphNode? FirstAt(Int3 position) => Index(position) is >= 0 and var index ? first[index] : null;

    public void Add(LayerGridGraph graph)
    {
        foreach (var node in graph.Nodes)
        {
            node.NextHere = null;
            if (Index(node.Position) is not (>= 0 and var index)) continue;
            if (first[index] is not { } last)
            {
                first[index] = node;
                continue;
            }
            while (last.NextHere is { } next) last = next;
            last.NextHere = node;
        }
    }

    int Index(Int3 position)
    {
        var (x, y, z) = (position.x - low.x, position.y - low.y, (int)position.z);
        // The mask needs a NodeDistance that is a power of two. It rejects offsets such as -1,
        // which the division would turn into cell 0; whole negative steps fail the unsigned
        // comparisons below.
        if (((x | y | z) & (AStarInterface.NodeDistance - 1)) != 0) return -1;
        (x, y, z) = (Steps(x), Steps(y), Steps(z));
        return (uint)x < (uint)columns && (uint)y < (uint)rows && (uint)z < LayerGridGraph.Depth
            ? (y * columns + x) * LayerGridGraph.Depth + z
            : -1;
    }

    static int Steps(int distance) => distance / AStarInterface.NodeDistance;
}
