namespace ZarnCore;

/// <summary>The running simulation, and the navigation of its fortress.</summary>
public static class Accessors
{
    public static SimBase? Sim { get; set; }

    /// <summary>Null while the player's own fortress is simulated.</summary>
    public static CombatSim? CombatSim { get; set; }

    public static AStarManager? AStarManager { get; set; }
}
