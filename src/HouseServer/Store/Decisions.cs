namespace HouseServer;

/// <summary>Decides what is shown to the player at certain points of the game.</summary>
static class Decisions
{
    [Answers("EngagementDecision")]
    public static void Decide(Visit visit, Fields request) => visit.Answer["parameters"] = new { };
}
