using System.Text.Json.Serialization;

namespace ZarnCore.Backend.Model;

public sealed partial class PlayBoostSlot
{
    /// <summary>The boost's spell at the level that the player's level gives it; none until <see cref="Init"/>, or for an unknown boost.</summary>
    [JsonIgnore]
    public Card? Card { get; private set; }

    public void Init(PlayerProfile profile)
    {
        var boosts = PlayBoostsDataFacade.Instance;
        if (boosts.GetIndex(BoostId) is not (>= 0 and var row)) return;
        var card = new Card { CardId = boosts.GetCardId(row), Count = 1 };
        var commonLevel = CombatUtilities.ConvertPlayerToCommonCardLevel(profile.Level, "playBoostCommonLevelRequirements");
        card.Level = CombatUtilities.LevelConversion(commonLevel, CardRarity.Common, card.Rarity);
        Card = card;
    }
}
