namespace ZarnCore;

/// <summary>The simulation that is running, and the navigation of the fortress it runs in.</summary>
public static class Accessors
{
    public static SimBase? Sim { get; set; }

    /// <summary>None while the home fortress is alive.</summary>
    public static CombatSim? CombatSim { get; set; }

    public static AStarManager? AStarManager { get; set; }
}
