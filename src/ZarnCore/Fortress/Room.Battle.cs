using System.Numerics;
using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>The room in battles: its floors, the lane of its guards, and its heart, on which its other objects may depend.</summary>
public partial class Room
{
    const int PatrolSlots = 4;
    const int DepthCentre = 6;

    LayerGridGraph? navGraph;
    LayerGridGraph? midNavGraph;

    int patrolSlot = -1;
    int patrolLeft;
    int patrolRight;
    int patrolHeight;

    public void UpdateNavPosition()
    {
        if (HasOptions(RoomOptions.NoNav) || Grid.Instance.CellVerified(GridPos) is null) return;
        if (navGraph is null)
        {
            navGraph = Accessors.AStarManager!.AddLayerGridGraph(this, out midNavGraph);
            return;
        }
        var centre = GridSpaceConvertor.ToWorldSpaceScale(this) * new Vector3(0.5f, 0.5f, 1);
        centre += GridSpaceConvertor.ToWorldSpacePosition(this);
        var halfHeight = GridSize.y * ToNavNodeScaler.y * AStarInterface.NodeDistance * 0.5f;
        navGraph.RelocateNodes(new(centre.X, centre.Y - halfHeight, DepthCentre));
        midNavGraph?.RelocateNodes(new(centre.X, centre.Y, DepthCentre));
    }

    public Int3 GetPatrolPoint(int index, bool patrolingLeft) =>
        new(patrolingLeft ? patrolLeft : patrolRight, patrolHeight, index * AStarInterface.NodeDistance);

    /// <summary>Makes the patrol of a guard. The guards of a room get different lanes.</summary>
    public StatusEffectData CreatePatrolData(Combatant creator)
    {
        patrolSlot = (patrolSlot + 1) % PatrolSlots;
        return new()
        {
            StatusType = StatusBehaviorID.GuardPatrol,
            CreatorId = creator.Id,
            CreatorTeamId = creator.TeamId,
            AbilityIndex = -1,
            UserData = Rules.GuardAwareness,
            UserData2 = patrolSlot,
        };
    }

    public void ResetPatrolData() => patrolSlot = -1;

    /// <summary>Finds the ends of the guards' lane: from the middle of the room as far as they can walk within the patrol radius.</summary>
    public void InitPatrolData()
    {
        var root = CombatLevelSetup.CalculateRootNavPositionOfRoom(this);
        var centre = (short)(root.x + GridSize.x * GridCellToNavNodeScaler.x / 2 * AStarInterface.NodeDistance);
        patrolHeight = root.y;
        patrolLeft = EndOfLane(-AStarInterface.NodeDistance);
        patrolRight = EndOfLane(AStarInterface.NodeDistance);

        int EndOfLane(int step)
        {
            var end = (int)centre;
            for (var k = 1; k <= Rules.PatrolRadius && IsWalkable(new(end + step, root.y, 0)); k++) end += step;
            return end;
        }
    }

    static bool IsWalkable(Int3 point) => AStarInterface.GetClosestNavigableNode(point)?.Position == point;

    void ReleaseNavigation()
    {
        if (Accessors.AStarManager is not { } navigation) return;
        if (navGraph is not null) navigation.RemoveLayerGridGraph(navGraph);
        if (midNavGraph is not null) navigation.RemoveLayerGridGraph(midNavGraph);
        navGraph = midNavGraph = null;
    }

    /// <summary>When the heart is removed, all objects of the room stop working.</summary>
    void CombatantRemoved(Combatant combatant)
    {
        if (Accessors.Sim is not { } sim || !combatant.IsRoomHeart || combatant.OwningBuildItem != this) return;
        foreach (var other in sim.State.Combatants)
            if (other != combatant && other.OwningBuildItem == this && other.OwnerId == 0) other.IsActive = false;
    }
}
