using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <remarks>Without a player, the local one is meant.</remarks>
public static partial class CardUtilities
{
    /// <summary>The row with the requirements for this level of the card.</summary>
    public static int GetProgressionIndex(Card card, int level) => CardProgressionDataFacade.Instance.GetIndex(card.Rarity, level);

    public static bool CheckCardProgressionIndex(Card card) => GetProgressionIndex(card, card.Level) >= 0;

    /// <summary>Abilities need a higher level of their hero, all other cards need copies.</summary>
    public static bool CheckCanUpgrade(Card card, PlayerProfile? player = null)
    {
        player ??= LocalPlayer.LocalProfile;
        if (card.CardType != CardType.Ability)
        {
            return GetProgressionIndex(card, card.Level + 1) is >= 0 and var row
                && card.Count >= CardProgressionDataFacade.Instance.GetCardsToThisLevel(row);
        }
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
        var rules = CardProgressionDataFacade.Instance;
        if (GetProgressionIndex(card, card.Level + 1) is not (>= 0 and var row)) return null;
        return card.CardType == CardType.Ability
            ? (CurrencyType.PEP, rules.GetUpgradeCostPEP(row))
            : (CurrencyType.Gold, rules.GetUpgradeCostGold(row));
    }

    /// <summary>0 for an ability that no hero has.</summary>
    public static int GetHeroIDFromTriggeredAbility(int abilityId) =>
        Array.Find(Tables.Characters.Rows, character => character.IsHero && character.AbilityIds.Contains(abilityId))?.Id ?? 0;

    /// <summary>The cards that the player's missions ask for, by rising id.</summary>
    public static List<int> GetMissionCardIdsList() =>
        [.. LocalPlayer.LocalProfile.Missions.Select(mission => mission.UsingCardId).Order()];
}
