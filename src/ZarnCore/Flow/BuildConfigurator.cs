using ZarnCore.Backend;

namespace ZarnCore;

/// <summary>Switches for makers: on in a program that was built with <c>-p:Makers=true</c>, off in every other.</summary>
public static class BuildConfigurator
{
    public static bool OverridesEnabled { get; set; } = AppContext.TryGetSwitch("Halvane.Makers", out var isForMakers) && isForMakers;

    /// <summary>Which service makers' builds ask: the usual one, or with <c>-p:Backend=NONE</c> none at all.</summary>
    public static BackendMode SelectedBackendMode { get; set; } =
        Enum.TryParse(AppContext.GetData("Halvane.Backend") as string, out BackendMode mode) ? mode : BackendMode.GAMESPARKS;

    /// <summary>Whether build mode reports every edit to the game service.</summary>
    public static bool BuildModeSimOnServer { get; set; } = OverridesEnabled;

    /// <summary>Whether the list of all cards includes those that players can't get yet.</summary>
    public static bool UseNonDistributedCards { get; set; } = OverridesEnabled;
}
