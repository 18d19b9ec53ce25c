using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public enum CombatantType { Stationary, Projectile, Character, Spell }

public enum TargetType { None, Objective, Obstacle, Engaged, Enemy, Rally, Assist, Patrol }

/// <summary>Everything a combatant is made from. An id of 0 stands for nobody.</summary>
public struct CombatantInfo
{
    public CombatantType Type { get; set; }
    public int Id { get; set; }
    public int Level { get; set; }
    public int DisplayLevel { get; set; }
    public int OwnerId { get; set; }

    /// <summary>Whose ability brought it here, when that is not its owner.</summary>
    public int SpawnerId { get; set; }

    public IBuildItem? OwningBuildItem { get; set; }

    /// <summary>0 attacks, 1 is the fortress.</summary>
    public int TeamId { get; set; }

    public int DataSetIndex { get; set; }
    public GraphNode? Node { get; set; }
    public int TargetId { get; set; }
    public Int3 TargetPosition { get; set; }
    public Int2 RoomGridPosition { get; set; }
    public bool NodeAlreadyOccupied { get; set; }
    public bool SpawnedFromSpell { get; set; }
    public bool SpawnedFromBoss { get; set; }
    public bool IsPet { get; set; }
    public bool SimOnly { get; set; }

    /// <summary>The ids already hit by the shot that this projectile continues; the set is shared, not copied.</summary>
    public HashSet<int>? AbilityTracking { get; set; }
}
