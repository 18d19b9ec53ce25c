namespace ZarnClient;

/// <summary>Who drives the simulation that is shown, and who shows it.</summary>
public static class Accessors
{
    public static BaseSimMode? BaseSimMode { get; set; }

    /// <summary>None outside battles.</summary>
    public static CombatGameMode? CombatGameMode { get; set; }

    public static CombatRenderer? CombatRenderer { get; set; }
}
