namespace ZarnCore;

/// <summary>Switches for makers: on in a program that was built with <c>-p:Makers=true</c>, off in every other.</summary>
public static class BuildConfigurator
{
    public static bool OverridesEnabled { get; set; } = AppContext.TryGetSwitch("Halvane.Makers", out var isForMakers) && isForMakers;

    /// <summary>Whether the list of all cards includes those that players can't get yet.</summary>
    public static bool UseNonDistributedCards { get; set; } = OverridesEnabled;
}
