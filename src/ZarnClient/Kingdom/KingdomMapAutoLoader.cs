/*
 * Keeps one wish for what the player is to be shown on the kingdom map. Whoever leads him there
 * sets Location, and LoadLocation later opens what belongs to it, directly or by a message.
 */
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>
/// None stands first and is therefore the value that Location starts with.
/// </summary>
public enum KingdomLocation
{
    None, PlayerFortress, Inventory, KingdomGamesLeaderboard, Gatekeeper, Gatekeeper2, NextOpponent, Outpost,
}

/// <summary>What somebody who leads the player to the kingdom map wants him to find there.</summary>
public static class KingdomMapAutoLoader
{
    /// <summary>Waits until the map is there.</summary>
    public static KingdomLocation Location { get; set; }

    public static bool HasLocation => Location != KingdomLocation.None;

    public static void LoadLocation()
    {
        var wanted = Location;
        // Cleared before anything opens, so that a wish is met once and a new one set along the
        // way is kept.
        Location = KingdomLocation.None;
        switch (wanted)
        {
            case KingdomLocation.PlayerFortress: KingdomObjectQuery.OpenForSelfRepair(); break;
            case KingdomLocation.Inventory: GameMenuEventShowKingdomMapInventoryScreen.SendMessage(true); break;
            case KingdomLocation.KingdomGamesLeaderboard: GameMenuEventShowKingdomMapLeaderboardScreen.SendMessage(true); break;
            // The search is not awaited.
            case KingdomLocation.NextOpponent: _ = FindKingdomOpponentWidget.SearchAndView(); break;
            case KingdomLocation.Outpost: FindKingdomOpponentWidget.ViewNearestOutpost(); break;
            case KingdomLocation.Gatekeeper: GameMenuEventShowBossQueryScreen.SendMessage(true, EventType.GateKeeper1); break;
            case KingdomLocation.Gatekeeper2: GameMenuEventShowBossQueryScreen.SendMessage(true, EventType.GateKeeper2); break;
        }
    }
}
