using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <remarks>Without a player, the local one is meant.</remarks>
public static partial class CardUtilities
{
    /// <summary>Abilities need a higher level of their hero, all other cards need copies.</summary>
    public static bool CheckCanUpgrade(Card card, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        if (card.CardType != CardType.Ability) return card.NextLevel is { } next && card.Count >= next.Copies;
        var heroId = GetHeroIDFromTriggeredAbility(card.TargetId);
        return player.PEPUnlocked
            && card.Level > 0
            && player.PlayerCards.Find(other => other.CardType == CardType.Hero && other.TargetId == heroId) is { } hero
            && card.Level < hero.Level;
    }

    /// <summary>Whether the player has the currency that the next level costs.</summary>
    public static bool CheckCanAfford(Card card, PlayerProfile? player = null) =>
        GetUpgradeCost(card) is var (currency, amount) && (player ?? LocalPlayer.LocalProfile).GetCurrencyAmount(currency) >= amount;

    /// <summary>Abilities cost spirit, all other cards gold; null at the highest level.</summary>
    public static (CurrencyType Currency, int Amount)? GetUpgradeCost(Card card)
    {
        if (card.NextLevel is not { } next) return null;
        return card.CardType == CardType.Ability ? (CurrencyType.PEP, next.Spirits) : (CurrencyType.Gold, next.Gold);
    }

    /// <summary>The cards that the player's missions ask for, by rising id.</summary>
    [Offered]
    public static List<int> GetMissionCardIdsList() =>
        [.. LocalPlayer.LocalProfile.Missions.Select(mission => mission.UsingCardId).Order()];

    /// <summary>0 for an ability that no hero has.</summary>
    public static int GetHeroIDFromTriggeredAbility(int abilityId) =>
        Array.Find(Tables.Characters.Rows, character => character.IsHero && character.AbilityIds.Contains(abilityId))?.Id ?? 0;
}
