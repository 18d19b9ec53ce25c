/*
 * Decides whether a node qualifies: it must be walkable, have none of the filter's penalty bits
 * set and, if the filter was made with a distance, lie within it from a reference point.
 */
using XnaGeometry;

namespace ZarnCore;

/// <summary>Which nodes a search for the nearest node may return.</summary>
readonly struct NodeFilter
{
    readonly int freeOf;
    readonly bool near;
    readonly Int3 reference;
    readonly int squareDistance;

    /// <param name="freeOf">Bits of the penalty byte that must be clear.</param>
    public NodeFilter(int freeOf) => this.freeOf = freeOf;

    public NodeFilter(int freeOf, Int3 reference, int squareDistance)
    {
        this.freeOf = freeOf;
        near = true;
        this.reference = reference;
        this.squareDistance = squareDistance;
    }

    const int NoObstacle = GraphNode.FullObstacleBit | GraphNode.AttackerObstacleBit;

    /// <summary>
    /// With default, no bit is tested and near is false, so only Walkable decides.
    /// </summary>
    public static NodeFilter Walkable => default;
    public static NodeFilter Unoccupied => new(0xFF);
    public static NodeFilter Free(bool flying) => new(FreeFor(flying));
    public static NodeFilter Within(Int3 from, int squareDistance) => new(0, from, squareDistance);
    public static NodeFilter FreeWithin(Int3 from, int squareDistance, bool flying) => new(FreeFor(flying), from, squareDistance);
    public static NodeFilter NoObstacleWithin(Int3 from, int squareDistance) => new(NoObstacle, from, squareDistance);

    public bool Suits(GraphNode node) =>
        node.Walkable
        && (node.Penalty & freeOf) == 0
        && (!near || AStarInterface.SquareDistance(node.Position, reference) <= squareDistance);

    /// <summary>
    /// Ground gives 1 | 2 | 12 = 15 and flying 1 | 2 | 48 = 51, so characters of the other kind
    /// don't matter.
    /// </summary>
    static int FreeFor(bool flying) => NoObstacle | (flying ? GraphNode.FlyingBits : GraphNode.GroundBits);
}
