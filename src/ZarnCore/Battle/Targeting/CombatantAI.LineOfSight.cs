/*
 * Decides whether a combatant can see another, or a point another point. The version for
 * combatants chooses the heights and whether to look straight or over an apex, and passes each
 * line to the version for points. On the same floor, that one only looks for obstacles between the
 * ends; between floors, it tests the rooms at both ends and then walks the line node by node.
 * Positions are integers, with NodeDistance units to a node.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public static partial class CombatantAI
{
    /// <summary>Combatants in the deepest lane are hidden by those in the lane in front of it.</summary>
    const int DeepestLane = 12;

    /// <summary>Some combatants throw over obstacles, so their line of sight begins above them.</summary>
    public static bool InLineOfSight(Combatant viewer, Combatant target, TargetingBehaviors targeting)
    {
        // Only this one flag is taken over from the target; its other targeting flags don't
        // matter.
        targeting |= target.PrimaryTargeting & TargetingBehaviors.IgnoreStairLoS;
        var eyeHeightAsBackup = Has(targeting, TargetingBehaviors.UseEyeHeightAsBackup);
        // An eye above the target height means a throw in an arc, unless the flag asks for the
        // straight line first.
        if (!eyeHeightAsBackup && viewer.LoSEyeHeight > viewer.LoSTargetHeight) return InLobSight(viewer, target, targeting);
        // With the flag, the straight line starts at the target height, and the eye height is used
        // only for the arc if that line is blocked.
        var eye = Raised(viewer.Position, eyeHeightAsBackup ? viewer.LoSTargetHeight : viewer.LoSEyeHeight);
        return InLineOfSight(eye, Raised(target.Position, target.LoSTargetHeight), viewer, target, targeting)
            || (eyeHeightAsBackup && InLobSight(viewer, target, targeting));
    }

    public static bool InLineOfSight(Int3 a, Int3 b, Combatant? viewer, Combatant? target, TargetingBehaviors targeting)
    {
        var (roomA, roomB) = (Grid.RoomFromPoint(a), Grid.RoomFromPoint(b));
        // The squared distance of the rooms must be below 3: a diagonal neighbour has 1 + 1 = 2
        // and passes, a room two cells away has 4 and doesn't.
        if (BypassLoS(roomA, roomB, target)) return true;
        var floor = GridSpaceConvertor.RoomCellFloor(a.y);
        // The start is lowered to the floor, where the walk looks up obstacles.
        if (floor == GridSpaceConvertor.RoomCellFloor(b.y)) return SeesAlongFloor(new(a.x, floor, a.z), b, viewer, target);
        // An end outside of any room has nothing to test. The room tests come first, so the longer
        // walk is skipped when one fails.
        return (roomA is null || RoomLoSTest(roomA, a, b, targeting))
            && (roomB is null || RoomLoSTest(roomB, a, b, targeting))
            && SeesThroughRooms(a, b, viewer, target, targeting);
    }

    /// <summary>Checks the line through a point above the middle.</summary>
    static bool InLobSight(Combatant viewer, Combatant target, TargetingBehaviors targeting)
    {
        var from = Raised(viewer.Position, viewer.LoSTargetHeight);
        var to = Raised(target.Position, target.LoSTargetHeight);
        var middle = (from + to) / 2f;
        // Halfway between the two, but at the viewer's eye height. It is rounded to a node because
        // the line is then followed in steps of nodes. Both halves must be free.
        var apex = ToNearestNavCoords(new(middle.x, viewer.Position.y + viewer.LoSEyeHeight, middle.z));
        return InLineOfSight(from, apex, viewer, target, targeting) && InLineOfSight(apex, to, viewer, target, targeting);
    }

    /// <summary>Some things are always visible from the stairs next to them.</summary>
    static bool BypassLoS(IRoom? roomA, IRoom? roomB, Combatant? target) =>
        target?.Rules is ObjectRow { IsSeenFromStairs: true } && roomA is not null && roomB is not null
        && roomA.HasOptions(RoomOptions.StairwellPlaceable)
        && (roomA.GridPos - roomB.GridPos).sqrMagnitudeLong < 3;

    static bool SeesAlongFloor(Int3 a, Int3 b, Combatant? viewer, Combatant? target)
    {
        var cache = Accessors.Sim!.ObstacleCache;
        if (a.z != b.z)
        {
            var deeper = a.z > b.z ? a : b;
            // Looks at the node directly in front of the deeper end; what stands there settles the
            // result before the walk.
            if (deeper.z == DeepestLane
                && EndsSight(cache, new(deeper.x, deeper.y, DeepestLane - AStarInterface.NodeDistance), viewer, target, out var seen))
            {
                return seen;
            }
        }
        var end = Math.Max(a.x, b.x);
        // Tests only the nodes strictly between the ends: for ends at nodes 0 and 4, these are 1,
        // 2 and 3.
        for (var x = Math.Min(a.x, b.x) + AStarInterface.NodeDistance; x < end; x += AStarInterface.NodeDistance)
            if (EndsSight(cache, new(x, a.y, a.z), viewer, target, out var seen)) return seen;
        return true;
    }

    /// <summary>Whether the line ends here: at the target or at an obstacle.</summary>
    static bool EndsSight(ObstacleCache cache, Int3 position, Combatant? viewer, Combatant? target, out bool seen)
    {
        // Has a meaning only when the method returns true; after false the caller goes on along
        // the line.
        seen = true;
        if (cache.GetStationaryCombatant(position) is not { IsObstacle: true } thing || thing == viewer) return false;
        // Comes before the test for blocking, as a target that is an obstacle would otherwise hide
        // itself.
        if (thing == target) return true;
        // Without a viewer, every obstacle except the target blocks.
        if (viewer is not null && !thing.BlocksLineOfSight(viewer)) return false;
        seen = false;
        return true;
    }

    /// <summary>Whether a line between different floors can pass through the room.</summary>
    static bool RoomLoSTest(IRoom room, Int3 a, Int3 b, TargetingBehaviors targeting)
    {
        if (Has(targeting, TargetingBehaviors.IgnoreStairLoS) && room.HasOptions(RoomOptions.StairwellPlaceable)) return true;
        // The roof has to be open in any case; a closed floor matters only if the line crosses it
        // within the room.
        return room.OpenRoof && (room.HasOptions(RoomOptions.OpenFloor) || !IntersectsRoomFloor(room, a, b));
    }

    static bool IntersectsRoomFloor(IRoom room, Int3 a, Int3 b)
    {
        var corner = GridSpaceConvertor.ToNavNodeSpace(room.GridPos);
        var floor = corner.y * AStarInterface.NodeDistance;
        var left = corner.x * AStarInterface.NodeDistance;
        var right = left + room.GridSize.x * GridSpaceConvertor.RoomCellToNavNodeScaler.x * AStarInterface.NodeDistance;
        var (low, high) = a.y <= b.y ? (a, b) : (b, a);
        // A line that starts at floor height doesn't cross the floor. Beyond this check high.y is
        // greater than low.y, so the division below can't be by zero.
        if (low.y >= floor || floor > high.y) return false;
        // The x at which the line reaches the floor. From (0, 0) to (40, 20) with the floor at 10,
        // it is 0 + 10 * 40 / 20 = 20. Multiplying first keeps the loss by integer division below
        // one unit.
        var x = low.x + (floor - low.y) * (high.x - low.x) / (high.y - low.y);
        return x >= left && x <= right;
    }

    /// <summary>Goes from node to node along the line. It is blocked by the crust and by rooms whose floor or roof is in the way.</summary>
    static bool SeesThroughRooms(Int3 a, Int3 b, Combatant? viewer, Combatant? target, TargetingBehaviors targeting)
    {
        var cache = Accessors.Sim!.ObstacleCache;
        var last = new Int2(Grid.Instance.Width - 1, Grid.Instance.Height - 1);
        // The first node beyond the grid: the start of the last cell plus its size in nodes.
        var limit = GridSpaceConvertor.ToNavNodeSpace(last) + Grid.Instance.Cell(last).ToNavNodeScaler;
        var (x, y) = (a.x / AStarInterface.NodeDistance, a.y / AStarInterface.NodeDistance);
        var (endX, endY) = (b.x / AStarInterface.NodeDistance, b.y / AStarInterface.NodeDistance);
        IRoom? room = null;
        while (x != endX || y != endY)
        {
            // Each pass goes at least one node towards the end and not past it, so the loop
            // finishes. The start node isn't tested, the end node is.
            var (stepX, stepY) = (Math.Sign(endX - x), Math.Sign(endY - y));
            if (stepX != 0 && stepY != 0)
            {
                // If the line crosses the node above or below, the step is only vertical; if it
                // crosses the one beside, only horizontal. If it crosses neither, the step is
                // diagonal.
                if (LineIntersectsGrid(x, y + stepY, a, b)) stepX = 0;
                else if (LineIntersectsGrid(x + stepX, y, a, b)) stepY = 0;
            }
            x += stepX;
            y += stepY;
            // There is no cell to look up out here, but the line may still come back into the
            // grid.
            if (x >= limit.x || y >= limit.y) continue;
            var cell = Grid.Instance.Cell(GridSpaceConvertor.FromNavNodeSpace(new Int2(x, y)));
            if (cell.HasProperty(GridCell.PropertiesMasks.Crust)) return false;
            // A room is tested when the line enters it, not again for each of its nodes.
            if (cell.Room is { } entered && entered != room)
            {
                room = entered;
                if (!RoomLoSTest(room, a, b, targeting)) return false;
            }
            var at = new Int3(x * AStarInterface.NodeDistance, y * AStarInterface.NodeDistance, 0);
            if (cache.GetStationaryCombatant(at) is { IsObstacle: true } thing && thing != viewer && thing != target
                && (viewer is null || thing.BlocksLineOfSight(viewer))) return false;
        }
        return true;
    }

    /// <summary>Whether the line crosses an edge of the node's square; the lane doesn't matter.</summary>
    static bool LineIntersectsGrid(int x, int y, Int3 a, Int3 b)
    {
        // The square reaches from this node to the next one in both directions.
        var low = new Int3(x * AStarInterface.NodeDistance, y * AStarInterface.NodeDistance, 0);
        var high = low + new Int3(AStarInterface.NodeDistance, AStarInterface.NodeDistance, 0);
        var (lowerRight, upperLeft) = (new Int3(high.x, low.y, 0), new Int3(low.x, high.y, 0));
        return LineIntersectsLine(low, lowerRight, a, b) || LineIntersectsLine(low, upperLeft, a, b)
            || LineIntersectsLine(high, upperLeft, a, b) || LineIntersectsLine(high, lowerRight, a, b);
    }

    /// <summary>
    /// Two segments cross if the ends of each lie on different sides of the other. For (0, 0)-(10,
    /// 0) and (5, -5)-(5, 5), the products are 50 and -50 both times, so they cross.
    /// </summary>
    static bool LineIntersectsLine(Int3 a1, Int3 a2, Int3 b1, Int3 b2) =>
        RightOrColinear(a1, a2, b2) != RightOrColinear(a1, a2, b1) && RightOrColinear(b1, b2, a2) != RightOrColinear(b1, b2, a1);

    /// <summary>
    /// The sign of the cross product gives the side, and 0 means on the line. For segments on the
    /// same line all four results are true, so they don't count as crossing.
    /// </summary>
    static bool RightOrColinear(Int3 a, Int3 b, Int3 p) => (p.y - a.y) * (b.x - a.x) - (p.x - a.x) * (b.y - a.y) <= 0;

    static Int3 ToNearestNavCoords(Int3 p) => new(ToNearest(p.x), ToNearest(p.y), ToNearest(p.z));

    /// <summary>Rounds negative values towards zero.</summary>
    static int ToNearest(int value)
    {
        // If the node distance were 4, 5 would become 4 and 6 would become 8, as half is rounded
        // up. For -3 the rest is -3, which gives 0.
        var rest = value % AStarInterface.NodeDistance;
        return rest < AStarInterface.NodeDistance / 2 ? value - rest : value + AStarInterface.NodeDistance - rest;
    }

    static Int3 Raised(Int3 position, int height) => new(position.x, position.y + height, position.z);
}
