namespace ZarnClient;

/// <summary>The mode that runs the simulation, and the renderer that shows it.</summary>
public static class Accessors
{
    public static BaseSimMode? BaseSimMode { get; set; }

    /// <summary>Null outside battles.</summary>
    public static CombatGameMode? CombatGameMode { get; set; }

    public static CombatRenderer? CombatRenderer { get; set; }
}
