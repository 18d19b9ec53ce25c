/*
 * Finds the icon of a currency by its reward type.
 */
using Engine.Graphics;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The picture of everything that is counted.</summary>
public static class CurrencyLooks
{
    static readonly Dictionary<RewardType, string> Icons = new()
    {
        [RewardType.Crowns] = "crowns", [RewardType.Gold] = "gold", [RewardType.Crystals] = "crystals", [RewardType.Xp] = "laurel", [RewardType.Stone] = "stone",
        [RewardType.PEP] = "spirit", [RewardType.Medals] = "medals",
    };

    /// <summary>
    /// A type without an entry gets the back of a card instead of null: Gold gives "icons/gold",
    /// VictoryPoints gives "parts/card-back".
    /// </summary>
    public static Sprite? IconOf(RewardType type) => Sprites.Find(Icons.TryGetValue(type, out var icon) ? "icons/" + icon : "parts/card-back");
}
