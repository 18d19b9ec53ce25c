namespace ZarnCore;

/// <summary>Switches for makers. A released game has them all off.</summary>
public static class BuildConfigurator
{
    /// <summary>Build mode tells the game service of every room that is moved.</summary>
    public static bool BuildModeSimOnServer { get; set; }

    /// <summary>The list of all cards holds those that players can't get yet.</summary>
    public static bool UseNonDistributedCards { get; set; }

    public static bool OverridesEnabled { get; set; }
}
