namespace ZarnCore;

/// <summary>The simulation that is running, and the navigation of the fortress it runs in.</summary>
public static class Accessors
{
    public static AStarManager? AStarManager { get; set; }
}
