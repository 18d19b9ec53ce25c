/*
 * Gives battle code static access to the navigation manager in Accessors, which must be set first.
 * Lookups and path requests are passed on to it, and requested paths stay empty until the manager
 * completes them. Two things are worked out here: joining a follower's finished path to that of
 * its leader, and turning occupied or free into changes of a node's counters and obstacle bits.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore;

/// <summary>What a battle needs of the navigation graph: nearest nodes, paths, and obstacles.</summary>
public static partial class AStarInterface
{
    /// <summary>World units between neighbouring nodes.</summary>
    public const int NodeDistance = 4;

    /// <summary>A follower may join its leader's path up to this many nodes ahead.</summary>
    const int MostNodesToJoin = 16;

    static AStarManager Manager => Accessors.AStarManager!;

    /// <summary>In whole nodes.</summary>
    public static int SquareDistance(Int3 a, Int3 b)
    {
        var way = a - b;
        // Each axis is divided before squaring and loses its remainder: a way of (7, 4, 0) becomes
        // (1, 1, 0) and gives 2.
        var (x, y, z) = (way.x / NodeDistance, way.y / NodeDistance, way.z / NodeDistance);
        return x * x + y * y + z * z;
    }

    public static GraphNode? GetClosestNavigableNode(Int3 position) => Manager.GetNearest(position, NodeFilter.Walkable);

    /// <summary>The walkable node exactly at the position.</summary>
    public static GraphNode? NodeAt(Int3 position) => Manager.NodeAt(position);

    /// <summary>The nearest node where nobody stands or flies.</summary>
    [Offered] public static GraphNode? GetClosestUnoccipiedNode(Int3 position) => Manager.GetNearest(position, NodeFilter.Unoccupied);

    public static GraphNode? GetClosestUnoccipiedNode(Int3 position, bool flying) => Manager.GetNearest(position, NodeFilter.Free(flying));

    public static bool GetClosestNavigableNodeWithin(Int3 target, Int3 from, int sqrRange, out GraphNode? node) =>
        (node = Manager.GetNearest(target, NodeFilter.Within(from, sqrRange))) is not null;

    public static bool GetClosestUnoccupiedNodeWithin(Int3 target, Int3 from, int sqrRange, bool flying, out GraphNode? node) =>
        (node = Manager.GetNearest(target, NodeFilter.FreeWithin(from, sqrRange, flying))) is not null;

    public static bool GetClosestNonObstacleNodeWithin(Int3 target, Int3 from, int sqrRange, out GraphNode? node) =>
        (node = Manager.GetNearest(target, NodeFilter.NoObstacleWithin(from, sqrRange))) is not null;

    /// <summary>
    /// Compares connected areas instead of searching a path. Both positions must lie exactly on
    /// walkable nodes, otherwise the answer is false.
    /// </summary>
    public static bool PathIsPossible(Int3 from, Int3 to) =>
        NodeAt(from) is { } start && NodeAt(to) is { } end && Manager.IsPathPossible(start, end);

    public static ABPath RequestPath(
        Int3 start, Int3 target, Action<ABPath> callback, bool flying = false,
        ObstaclePenaltyType penaltyType = ObstaclePenaltyType.None) =>
        Manager.StartPath(start, target, callback, flying, penaltyType);

    /// <summary>Lets a follower use its leader's path from the point where both meet, and then continue to its own goal.</summary>
    public static bool CombinePaths(ABPath target, ABPath? leader)
    {
        if (leader is null || !GetPathCombineIndexes(target, leader, out var targetIndex, out var leaderIndex)) return false;
        var (nodes, joined) = (target.Path, leader.Path);
        // The index just behind the leader's last node after joining. Surplus nodes from there on
        // are cut, except the follower's last one, its goal. With 10 nodes, targetIndex 2, and 6
        // leader nodes from leaderIndex 3, length is 5: nodes 5 to 8 go, and the goal moves to
        // index 5. A follower with no more than length nodes ends on the leader's last node
        // instead.
        var length = targetIndex + joined.Count - leaderIndex;
        if (nodes.Count > length + 1) nodes.RemoveRange(length, nodes.Count - length - 1);
        for (var i = leaderIndex; i < joined.Count; i++)
        {
            var at = targetIndex + i - leaderIndex;
            if (at < nodes.Count) nodes[at] = joined[i];
            else nodes.Add(joined[i]);
        }
        return true;
    }

    public static bool GetPathCombineIndexes(ABPath target, ABPath leader, out int targetIndex, out int leaderIndex)
    {
        // Leaves out the leader's last node, so that j + 1 below is always a valid index. A leader
        // with fewer than two nodes can't be joined.
        var limit = Math.Min(leader.Path.Count - 1, MostNodesToJoin);
        for (targetIndex = 0; targetIndex < target.Path.Count; targetIndex++)
        {
            var position = target.Path[targetIndex].Position;
            for (var j = 0; j < limit; j++)
            {
                var other = leader.Path[j].Position;
                if (other.y != position.y)
                {
                    // The lower limit also holds for all later target nodes: a height difference
                    // at leader node 5 leaves nodes 0 to 4, and one at node 0 rules out any join.
                    limit = j;
                    break;
                }
                var distance = SquareDistance(position, other);
                if (distance > 1) continue;
                // Names the leader node that will replace the target node at targetIndex. If both
                // are at the same place, that is the leader's next node; if they are direct
                // neighbours, the leader's node itself. Diagonal neighbours have distance 2 and
                // were skipped.
                leaderIndex = distance == 0 ? j + 1 : j;
                return true;
            }
        }
        targetIndex = leaderIndex = -1;
        return false;
    }

    /// <summary>
    /// Works as a counter, so each call with true needs a later one with false. A missing node is
    /// ignored.
    /// </summary>
    public static void SetGenericPenalty(GraphNode? node, bool occupied) => node?.AddGeneric(occupied ? 1 : -1);

    /// <summary>An object that blocks no one counts like a character on the ground and one in the air.</summary>
    public static void SetObstaclePenalty(GraphNode node, bool occupied, ObstaclePenaltyType type, bool hatch)
    {
        // The two types not listed leave the node as it is.
        switch (type)
        {
            case ObstaclePenaltyType.None:
                SetCharacterPenalty(node, occupied, true);
                SetCharacterPenalty(node, occupied, false);
                break;
            case ObstaclePenaltyType.AttackerAndDefender:
                node.SetObstacle(GraphNode.FullObstacleBit, occupied, hatch);
                break;
            case ObstaclePenaltyType.AttackerOnly:
                node.SetObstacle(GraphNode.AttackerObstacleBit, occupied, hatch);
                break;
        }
    }

    /// <summary>
    /// Leaving must use the same flying value as entering, or the two counts of the node no longer
    /// balance.
    /// </summary>
    public static void SetCharacterPenalty(GraphNode node, bool occupied, bool flying) => node.AddCharacter(flying, occupied ? 1 : -1);
}
