using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The running simulation, and the navigation of its fortress.</summary>
public static class Accessors
{
    public static SimBase? Sim { get => simHere.Value; set => simHere.Value = value; }
    static readonly PerWorld<SimBase?> simHere = new();

    /// <summary>Null while the player's own fortress is simulated.</summary>
    public static CombatSim? CombatSim { get => combatSimHere.Value; set => combatSimHere.Value = value; }
    static readonly PerWorld<CombatSim?> combatSimHere = new();

    public static AStarManager? AStarManager { get => aStarManagerHere.Value; set => aStarManagerHere.Value = value; }
    static readonly PerWorld<AStarManager?> aStarManagerHere = new();
}
