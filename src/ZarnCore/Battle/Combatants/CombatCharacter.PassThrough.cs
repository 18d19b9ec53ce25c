/*
 * Lets a character walk through others when the way is crowded. FindValidPassThroughTarget picks a
 * free node near the target and makes it the new destination, CanOccupyWithPassThrough then allows
 * steps onto nodes with one occupant, and clearPassingThroughOnMove ends the state on the next
 * free node. If the path runs out first, SettleAfterPassingThrough stays or searches again.
 */
using XnaGeometry;

namespace ZarnCore;

public sealed partial class CombatCharacter
{
    const int SearchRangeWhenStuck = 30;

    /// <summary>For each lane, all lanes by their distance.</summary>
    static readonly int[][] SortedZPositions = [[0, 1, 2, 3], [1, 0, 2, 3], [2, 1, 3, 0], [3, 2, 1, 0]];

    /// <summary>
    /// Set by a step onto an occupied node.
    /// </summary>
    bool clearPassingThroughOnMove;

    /// <summary>Whether the character walks through others until it finds a free node.</summary>
    public bool PassingThrough { get; set; }

    /// <summary>At most one other combatant may be there, and no obstacle.</summary>
    bool CanOccupyWithPassThrough(GraphNode node)
    {
        // An obstacle ends the passing altogether, while too many occupants only refuse this step.
        if (ObstacleAt(node.Position) is null && !(IsAttacker && node.BlocksAttackers))
            return node.OccupationPenalty(IsFlying) <= GraphNode.OccupationPenaltyMultiplier;
        PassingThrough = clearPassingThroughOnMove = false;
        return false;
    }

    void SettleAfterPassingThrough()
    {
        if (CanOccupyWithPassThrough(Node)) PassingThrough = clearPassingThroughOnMove = false;
        else if (FindValidPassThroughTarget(Position, SearchRangeWhenStuck)) requestPathfinding = true;
    }

    /// <summary>Looks for a free place beyond the target, then before it, lane by lane.</summary>
    bool FindValidPassThroughTarget(Int3 target, int range)
    {
        // Nothing is changed during an ability; the caller just gets a success.
        if (IsExecutingAbility) return true;
        // Points from the target towards the character, so that side is searched first.
        var direction = new Int3(Position.x < target.x ? -Step : Step, 0, 0);
        var lanes = SortedZPositions[Math.Clamp(target.z / Step, 0, SortedZPositions.Length - 1)];
        for (var i = 0; i < lanes.Length; i++)
        {
            var start = i == 0 ? target + direction : new(target.x, target.y, lanes[i] * Step);
            // Changing lanes uses up range: with range 3 and a target in lane 1, lanes 1, 0, 2 and
            // 3 get 3, 2, 2 and 1 nodes.
            var left = range - Math.Abs(target.z - start.z) / Step;
            if (!FindValidPassThroughTargetInDirection(start, direction, left, out var found)
                && !FindValidPassThroughTargetInDirection(target - direction, -direction, left, out found)) continue;
            SetPassThroughDesination(found);
            return true;
        }
        // A rallied character may pass through even without a free place, keeping its destination.
        return TargetType == TargetType.Rally;
    }

    bool FindValidPassThroughTargetInDirection(Int3 start, Int3 direction, int range, out Int3 found)
    {
        found = start;
        for (var i = 0; i < range; i++, found += direction)
        {
            // Occupied nodes are skipped, but an obstacle or a gap ends the search.
            if (ObstacleAt(found) is not null || AStarInterface.NodeAt(found) is not { } node) return false;
            if (node.OccupationPenalty(IsFlying) == 0) return true;
        }
        return false;
    }

    void SetPassThroughDesination(Int3 place)
    {
        // Saved because Reset and SetTarget come in between; the character walks to the place but
        // keeps its opponent.
        var (target, type) = (TargetCombatant, TargetType);
        Reset();
        SetTarget(place);
        TargetCombatant = target;
        navigationTargetPosition = place;
        if (type == TargetType.Rally) TargetType = type;
    }
}
