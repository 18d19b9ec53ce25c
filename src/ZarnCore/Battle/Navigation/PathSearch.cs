/*
 * Runs an A* search over the nodes' links and writes the outcome into the path. Run reports
 * missing nodes itself and otherwise calls Search, which expands one node at a time and takes the
 * next from a four-way heap until the end node comes out. Costs and parents are kept in the nodes
 * themselves, so searches over the same nodes must not overlap. A node that gets cheaper is queued
 * again while an older entry may remain, so it can be expanded more than once.
 */
using XnaGeometry;

namespace ZarnCore;

/// <summary>
/// Finds the cheapest path between two nodes. If several paths are equally cheap, the order of all steps here decides. Recorded battles
/// depend on it, so it must not change.
/// </summary>
sealed class PathSearch
{
    const uint StepCost = 4;
    const int MostNodes = 1_000_000;
    const int MostOpenEntries = 262_144;

    /// <summary>The costs for each penalty byte and each kind of path.</summary>
    static readonly uint[][] Costs =
        [.. from flying in new[] { false, true } from type in Enum.GetValues<ObstaclePenaltyType>() select CostTable(flying, type)];

    GraphNode[] open = new GraphNode[1024];
    uint[] openF = new uint[1024];
    int openCount;
    int search;
    uint[] costs = [];
    Int3 target;
    HashSet<Int3>? closedHatches;

    public void Run(ABPath path, GraphNode? start, GraphNode? end)
    {
        var failure = (start, end) switch
        {
            (null, null) => "Couldn't find close nodes to the start point or the end point",
            (null, _) => "Couldn't find a close node to the start point",
            (_, null) => "Couldn't find a close node to the end point",
            _ => Search(path, start, end),
        };
        path.CompleteState = failure is null ? PathCompleteState.Complete : PathCompleteState.Error;
        path.ErrorLog = failure ?? "";
    }

    string? Search(ABPath path, GraphNode start, GraphNode end)
    {
        // Nodes start with stamp 0, so the number rises before use. Nodes stamped by earlier runs
        // then count as untouched without a reset.
        search++;
        openCount = 0;
        path.StartPoint = start.Position;
        path.EndPoint = target = end.Position;
        var listed = path.ObstaclePenaltyType is ObstaclePenaltyType.None or ObstaclePenaltyType.NoneWithCharacters;
        // The tables of these two types hold no obstacle costs, so the surcharge for listed
        // positions isn't counted twice.
        closedHatches = listed && path.PositionsToUseFullObstacle.Count > 0 ? path.PositionsToUseFullObstacle : null;
        // Ground tables come first, then the flying ones in the same order. The enum's values must
        // run from 0 without gaps.
        costs = Costs[(path.Flying ? Costs.Length / 2 : 0) + (int)path.ObstaclePenaltyType];

        Touch(start, null, 0, TraversalCost(start));
        var node = start;
        for (var taken = 0; node != end; taken++)
        {
            if (taken > MostNodes || openCount > MostOpenEntries) return $"Probable infinite loop. Over {MostNodes:N0} nodes searched";
            Expand(node);
            if (openCount == 0)
                return node == start
                    ? "No open points, the start node didn't open any nodes"
                    : "Searched whole area but could not find target";
            node = TakeFirst();
        }
        // Parents lead from the end back to the start, whose parent is null. Path must be empty
        // before, as the reversal takes in the whole list.
        for (var at = end; at is not null; at = at.Parent) path.Path.Add(at);
        path.Path.Reverse();
        return null;
    }

    /// <summary>
    /// A neighbour already reached is rerouted through this node if that is cheaper. Otherwise this
    /// node may be rerouted through the neighbour, which lowers its G for the links still to come.
    /// </summary>
    void Expand(GraphNode node)
    {
        foreach (var next in node.Links)
        {
            if (next is not { Walkable: true }) continue;
            if (next.Search != search)
            {
                Touch(next, node, StepCost, node.G + StepCost + TraversalCost(next));
                Add(next);
            }
            else if (node.G + StepCost + TraversalCost(next) < next.G) Reroute(next, node);
            else if (next.G + StepCost + TraversalCost(node) < node.G) Reroute(node, next);
        }
    }

    void Touch(GraphNode node, GraphNode? parent, uint stepCost, uint g)
    {
        node.Search = search;
        node.Parent = parent;
        node.StepCost = stepCost;
        node.G = g;
        node.H = Distance(target - node.Position);
    }

    void Reroute(GraphNode node, GraphNode parent)
    {
        node.Parent = parent;
        node.StepCost = StepCost;
        Recost(node);
    }

    /// <summary>The new entry keeps its old estimate.</summary>
    void Recost(GraphNode node)
    {
        // This must come before G changes: a node that falls from G 40 to 36 with H 8 is queued at
        // 48, not 44. Its children follow afterwards because they need the new G.
        Add(node);
        node.G = node.Parent!.G + node.StepCost + TraversalCost(node);
        foreach (var next in node.Links)
            if (next is not null && next.Search == search && next.Parent == node) Recost(next);
    }

    uint TraversalCost(GraphNode node) =>
        costs[node.Penalty]
        + (closedHatches is not null && closedHatches.Contains(node.Position) ? ObstacleCost(node.Penalty, GraphNode.FullObstacleBit) : 0);

    /// <summary>
    /// With nodes four units apart and steps costing 4, the straight line doesn't overestimate: 16
    /// across and 12 deep give 20, while the seven steps cost 28. The doubles keep the squares from
    /// overflowing.
    /// </summary>
    static uint Distance(Int3 way) =>
        (uint)MathF.Round((float)Math.Sqrt((double)way.x * way.x + (double)way.y * way.y + (double)way.z * way.z), MidpointRounding.ToEven);

    /// <summary>Among equal estimates, a new entry goes before those with a lower cost so far, and the reordering prefers these.</summary>
    void Add(GraphNode node)
    {
        if (openCount == open.Length)
        {
            Array.Resize(ref open, openCount * 2);
            Array.Resize(ref openF, openCount * 2);
        }
        var at = openCount++;
        var f = node.G + node.H;
        while (at > 0)
        {
            // Entries 4n + 1 to 4n + 4 lie below entry n, so 6 lies below 1.
            var above = (at - 1) / 4;
            if (!(f < openF[above] || (f == openF[above] && node.G > open[above].G))) break;
            (open[at], openF[at]) = (open[above], openF[above]);
            at = above;
        }
        (open[at], openF[at]) = (node, f);
    }

    GraphNode TakeFirst()
    {
        var first = open[0];
        openCount--;
        // The last entry fills the gap at the top and sinks until no child is better. Of fully
        // equal children the first one wins, as the comparisons are strict.
        var (node, f) = (open[openCount], openF[openCount]);
        var at = 0;
        while (true)
        {
            var (best, bestNode, bestF) = (at, node, f);
            var child = at * 4 + 1;
            var last = Math.Min(child + 4, openCount);
            for (; child < last; child++)
                if (openF[child] < bestF || (openF[child] == bestF && open[child].G < bestNode.G))
                    (best, bestNode, bestF) = (child, open[child], openF[child]);
            if (best == at) break;
            (open[at], openF[at]) = (bestNode, bestF);
            at = best;
        }
        (open[at], openF[at]) = (node, f);
        return first;
    }

    /// <summary>
    /// For byte 73 (generic mark, two ground characters, full obstacle) a ground path of type
    /// AttackerOnly pays 8 + 64 + 1000 = 1072, a flying one 1008, and None just 8.
    /// </summary>
    static uint[] CostTable(bool flying, ObstaclePenaltyType type) => [.. Enumerable.Range(0, 256).Select(penalty =>
    {
        var generic = (penalty & GraphNode.GenericBit) != 0 ? GraphNode.GenericPenaltyMultiplier : 0;
        var characters = (uint)(flying ? penalty >> 4 & 3 : penalty >> 2 & 3) * GraphNode.OccupationPenaltyMultiplier;
        var attacker = ObstacleCost(penalty, GraphNode.AttackerObstacleBit);
        var full = ObstacleCost(penalty, GraphNode.FullObstacleBit);
        return generic + type switch
        {
            ObstaclePenaltyType.AttackerOnly => characters + attacker + full,
            ObstaclePenaltyType.AttackerAndDefender => characters + full,
            ObstaclePenaltyType.AttackerNoCharacters => attacker + full,
            ObstaclePenaltyType.NoneWithCharacters => characters,
            _ => 0,
        };
    })];

    /// <summary>
    /// The override bit counts for both obstacle bits, so a node with both adds 64 instead of 2000
    /// for AttackerOnly.
    /// </summary>
    static uint ObstacleCost(int penalty, int bit) =>
        (penalty & bit) == 0 ? 0
        : (penalty & GraphNode.OverrideBit) != 0 ? GraphNode.OccupationPenaltyMultiplier
        : GraphNode.ObstaclePenaltyMultiplier;
}
