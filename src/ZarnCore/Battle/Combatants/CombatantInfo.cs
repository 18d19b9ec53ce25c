using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public enum CombatantType { Stationary, Projectile, Character, Spell }

public enum TargetType { None, Objective, Obstacle, Engaged, Enemy, Rally, Assist, Patrol }

/// <summary>The data for a new combatant. An id of 0 means none.</summary>
public struct CombatantInfo
{
    public required ICombatantRow Rules { get; set; }
    public readonly CombatantType Type => Rules.Type;
    public int Id { get; set; }
    public int Level { get; set; }
    public int DisplayLevel { get; set; }
    public int OwnerId { get; set; }

    /// <summary>The id of the combatant whose ability created this one, if it isn't the owner.</summary>
    public int SpawnerId { get; set; }

    public IBuildItem? OwningBuildItem { get; set; }

    /// <summary>0 are the attackers, 1 is the fortress.</summary>
    public int TeamId { get; set; }

    public GraphNode? Node { get; set; }
    public int TargetId { get; set; }
    public Int3 TargetPosition { get; set; }
    public Int2 RoomGridPosition { get; set; }
    public bool NodeAlreadyOccupied { get; set; }
    public bool SpawnedFromSpell { get; set; }
    public bool SpawnedFromBoss { get; set; }
    public bool IsPet { get; set; }
    public bool SimOnly { get; set; }

    /// <summary>The ids that the shot has already hit, if this projectile continues it. The set is shared, not copied.</summary>
    public HashSet<int>? AbilityTracking { get; set; }
}
