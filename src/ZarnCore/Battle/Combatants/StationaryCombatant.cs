/*
 * Keeps the footprint of an immovable combatant in step with the navigation graph, where its nodes
 * carry penalties, and with the sim's obstacle cache, which records the combatant at its places.
 * Assigning Node clears the old cache entries, computes new bounds and registers them again, while
 * OccupyNavigationNodes can also set or lift the penalties. Upright objects cover the rectangle
 * between MinFootprint and MaxFootprint, but those in a floor work from Position and the
 * stairwell's width. ObstacleType decides which shape is used and which team is stopped.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Whether an object blocks everyone or only attackers. The vertical kinds are hatches in a floor.</summary>
public enum ObstacleType { None, Horizontal, Vertical, FriendlyHorizontal, FriendlyVertical }

/// <summary>A combatant that never moves: turrets, hearts, gates and hatches.</summary>
public sealed class StationaryCombatant : Combatant
{
    const int Step = AStarInterface.NodeDistance;

    static int StairwellWidth => GridSpaceConvertor.StairwellCellToNavNodeScaler.x;
    static int RoomHeight => GridSpaceConvertor.RoomCellToNavNodeScaler.y;

    public Int3 MinFootprint { get; private set; }
    public Int3 MaxFootprint { get; private set; }
    public ObstacleType ObstacleType { get; private set; }

    public bool IsHatch => OwningBuildItem?.BuildItemType == BuildItemType.Hatch;

    public new ObjectRow Rules => (ObjectRow)base.Rules;
    public override short LoSEyeHeight => (short)(Rules.EyeHeight * Step);
    public override short LoSTargetHeight => (short)(Rules.Height * Step);

    public override GraphNode Node
    {
        get => base.Node;
        set
        {
            base.Node = value;
            UpdatePosition();
        }
    }

    bool LiesInFloor => ObstacleType is ObstacleType.Vertical or ObstacleType.FriendlyVertical;
    bool FillsRoomHeight => ObstacleType is ObstacleType.Horizontal or ObstacleType.FriendlyHorizontal;
    bool StopsOnlyAttackers => ObstacleType is ObstacleType.FriendlyHorizontal or ObstacleType.FriendlyVertical;

    /// <summary>With an even size, the additional node is on the side of the higher coordinate.</summary>
    public void SetFootprint()
    {
        var (width, depth) = (Rules.Width, Rules.Depth);
        var covers = width != 0 || depth != 0;
        // A width of 4 gives (4 - 1) / 2 = 1, so the bounds reach from one step below Position to
        // two steps above it; a width of 3 gives one step on either side.
        MinFootprint = covers ? Position - new Int3((width - 1) / 2, 0, (depth - 1) / 2) * Step : Position;
        MaxFootprint = covers ? MinFootprint + new Int3(width - 1, 0, depth - 1) * Step : Position;
        // The methods that occupy or list nodes return early on this flag, so an object that flies
        // or has no size enters neither the graph nor the cache.
        OccupiesNavigationNode = covers && !IsFlying;
    }

    /// <summary>
    /// Has to be set before places are registered: after a change between a floor kind and an
    /// upright one, Occupy would visit other places to free them than it did to take them.
    /// </summary>
    public void SetObstacleType(ObstacleType obstacleType)
    {
        ObstacleType = obstacleType;
        IsObstacle = obstacleType != ObstacleType.None;
    }

    void UpdatePosition()
    {
        // Works with the bounds and the flag from the previous call, so it has to run before
        // SetFootprint overwrites them; otherwise an upright object would stay in the cache at its
        // old place.
        SetObstacleCache(false);
        SetFootprint();
        SetObstacleCache(true);
        RoomGridPosition = GridSpaceConvertor.FromWorldSpace(Position);
    }

    public static ObstaclePenaltyType GetPenaltyType(ObstacleType type) => type switch
    {
        ObstacleType.Horizontal or ObstacleType.Vertical => ObstaclePenaltyType.AttackerAndDefender,
        ObstacleType.FriendlyHorizontal or ObstacleType.FriendlyVertical => ObstaclePenaltyType.AttackerOnly,
        _ => ObstaclePenaltyType.None,
    };

    public bool BlocksLineOfSight(Combatant viewer) => StopsOnlyAttackers ? viewer.TeamId == Constants.AttackerTeamID : IsObstacle;
    public bool CanPass(Combatant combatant) => StopsOnlyAttackers && combatant.TeamId == Constants.DefenderTeamID;
    /// <summary>
    /// A defender may walk through a friendly gate, but can only stop in it where the node has no
    /// occupation penalty for his way of moving.
    /// </summary>
    public bool CanOccupyNode(Combatant combatant, GraphNode node) => CanPass(combatant) && node.OccupationPenalty(combatant.IsFlying) == 0;

    /// <summary>
    /// A hatch covers the whole width of its stairwell in the rear one of its two lanes, and is between the stairs in both.
    /// </summary>
    public void GetFootprint(HashSet<Int3> positions)
    {
        positions.Clear();
        if (!OccupiesNavigationNode) return;
        if (!LiesInFloor)
        {
            for (int x = MinFootprint.x; x <= MaxFootprint.x; x += Step)
                for (int z = MinFootprint.z; z <= MaxFootprint.z; z += Step) positions.Add(new(x, MinFootprint.y, z));
            return;
        }
        for (var i = 0; i <= StairwellWidth; i++)
        {
            positions.Add(HatchEnd(i));
            if (i != 0 && i != StairwellWidth) positions.Add(HatchEnd(i) - InFront);
        }
    }

    public override void OccupyNavigationNodes(bool occupied, bool alreadyUpdated)
    {
        if (!OccupiesNavigationNode) return;
        // With alreadyUpdated, only the single cache entry at Position changes and the penalties
        // are left alone; otherwise the whole shape is walked for both.
        if (alreadyUpdated) UpdateObstacleCache(occupied, Position);
        else Occupy(occupied, GetPenaltyType(ObstacleType), cacheOnly: false);
    }

    /// <summary>The point of the object that others walk to or aim at from there.</summary>
    public override Int3 GetClosestPoint(Int3 point)
    {
        var position = Position;
        if (!LiesInFloor)
            return ObstacleType == ObstacleType.None && MinFootprint == MaxFootprint
                ? position
                : new(Math.Clamp(point.x, MinFootprint.x, MaxFootprint.x), position.y, Math.Clamp(point.z, MinFootprint.z, MaxFootprint.z));
        var behind = point.z > position.z;
        // From three steps to the left and behind, the answer is two steps left in the rear lane;
        // from three steps to the left and in front, it is one step left in the lane of Position.
        if (point.x < position.x)
            return behind && point.x < position.x - 2 * Step ? position + new Int3(-2 * Step, 0, Step) : position + new Int3(-Step, 0, 0);
        if (point.x <= position.x + Step) return new(point.x, position.y, position.z);
        return behind ? position + new Int3(3 * Step, 0, Step) : position + new Int3(2 * Step, 0, 0);
    }

    public Int3 FindUnoccupiedLocationBehindHatch()
    {
        var location = Position + new Int3(-Step, 0, Step);
        // With a stairwell width of 5, the search starts one step left of Position and ends at
        // most two steps right of it. That last place is returned without a test, so the result
        // can be occupied when the others are.
        for (var i = 1; i < StairwellWidth - 1 && CombatUtilities.IsOccupiedLocation(location); i++) location.x += Step;
        return location;
    }

    /// <summary>
    /// Subtracted from a place in the rear lane, this gives the one in the front lane, which has
    /// the lower z.
    /// </summary>
    static Int3 InFront => new(0, 0, Step);

    /// <summary>From one edge of the stairwell to the other, in the rear lane of a hatch.</summary>
    Int3 HatchEnd(int i) => Position + new Int3((i - StairwellWidth / 2) * Step, 0, Step);

    void SetObstacleCache(bool occupied)
    {
        // The penalty type has no effect here, since cacheOnly skips the calls that would use it.
        if (OccupiesNavigationNode) Occupy(occupied, ObstaclePenaltyType.None, cacheOnly: true);
    }

    void Occupy(bool occupied, ObstaclePenaltyType type, bool cacheOnly)
    {
        if (LiesInFloor) OccupyHatchFootprint(occupied, type, cacheOnly);
        else OccupyFootprint(occupied, type, cacheOnly);
    }

    /// <summary>Walls and gates also fill the height of the room, but only their lowest row is on the floor that others use.</summary>
    void OccupyFootprint(bool occupied, ObstaclePenaltyType type, bool cacheOnly)
    {
        var rows = FillsRoomHeight ? RoomHeight : 1;
        for (int x = MinFootprint.x; x <= MaxFootprint.x; x += Step)
            for (var row = 0; row < rows; row++)
                for (int z = MinFootprint.z; z <= MaxFootprint.z; z += Step)
                {
                    var place = new Int3(x, MinFootprint.y + row * Step, z);
                    if (row == 0 && !cacheOnly && AStarInterface.NodeAt(place) is { } node)
                        AStarInterface.SetObstaclePenalty(node, occupied, type, false);
                    UpdateObstacleCache(occupied, place);
                }
    }

    void OccupyHatchFootprint(bool occupied, ObstaclePenaltyType type, bool cacheOnly)
    {
        for (var i = 0; i <= StairwellWidth; i++)
        {
            var atEdge = i == 0 || i == StairwellWidth;
            var rear = HatchEnd(i);
            // One place per column goes into the cache, the rear one at the edges and the front
            // one between them, although GetFootprint lists both lanes there.
            var place = atEdge ? rear : rear - InFront;
            if (!cacheOnly)
            {
                if (AStarInterface.NodeAt(place) is { } node)
                {
                    AStarInterface.SetObstaclePenalty(node, occupied, type, !atEdge);
                    AStarInterface.SetGenericPenalty(node, occupied);
                }
                if (!atEdge && AStarInterface.NodeAt(rear) is { } behind) AStarInterface.SetObstaclePenalty(behind, occupied, type, false);
            }
            UpdateObstacleCache(occupied, place);
        }
    }

    void UpdateObstacleCache(bool occupied, Int3 place)
    {
        // While this is set, entries are neither added nor removed; the penalties that the callers
        // set don't depend on it.
        if (NodeOccupationCleared) return;
        var cache = Accessors.Sim!.ObstacleCache;
        if (occupied) cache.Add(place, this);
        else cache.Remove(place, this);
    }
}
