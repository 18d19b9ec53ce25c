using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The deck for the kingdom map, where heroes can be injured or away.</summary>
public sealed partial class RaidDeckConfigComponent
{
    const int KingdomHeroCount = 3;
    const int KingdomSpellCount = 3;

    RaidPartyData kingdomsRaidPartyData = RaidPartyData.Of([], KingdomHeroCount, KingdomSpellCount);

    static int MaxDecks => Tuning.Kingdom.RaidPartyCount;

    /// <summary>Only heroes on the kingdom map need enough health.</summary>
    public static bool HasEnoughHealth(Card card, bool pvePartyOverride) =>
        !KingdomsStateContainer.IsInKingdoms
        || pvePartyOverride
        || card.CardType != CardType.Hero
        || KingdomsCoreHelper.GetHeroHealth(card, out _) >= Tuning.Kingdom.HealthPercentToRaid / 100f;

    /// <summary>Whether the card is away with a party.</summary>
    public static bool IsBeingUsedInRaid(Card card) =>
        Profile.KingdomMap?.RaidParties?.Exists(party => party.Cards.Contains(card.CardId)) == true;

    public static bool CanDeckBeUsed(RaidParty deck) => !deck.Cards.OfType<Card>().Any(IsBeingUsedInRaid);

    /// <summary>All cards of a type that can be collected, the common ones first.</summary>
    public static List<Card> GetSortedCards(CardType type)
    {
        OrganizedPlayerCards.Instance!.Sort(type, CardSortingType.ByRarity, out var cards);
        return cards ?? [];
    }

    /// <summary>The same, but only cards that the player has.</summary>
    public static List<Card> GetSortedAvailableCards(CardType type) =>
        [.. GetSortedCards(type).Select(card => Profile.GetPlayerCard(card.CardId)).OfType<Card>()];

    /// <summary>
    /// Selects the first deck whose cards are all at home and healthy. If there is none, makes a new one while there is room, else selects
    /// one with injured heroes. If all cards are away, a new deck replaces the last one.
    /// </summary>
    public void SelectOrCreateDeck()
    {
        var decks = Profile.KingdomRaidParty;
        var atHome = decks.FindIndex(CanDeckBeUsed);
        var index = decks.FindIndex(deck =>
            CanDeckBeUsed(deck) && deck.Cards.OfType<Card>().All(card => HasEnoughHealth(card, pvePartyOverride)));
        if (index < 0 && (decks.Count == 0 || decks.Count < MaxDecks))
        {
            index = decks.Count;
            decks.Add(CreateRaidPartyFromAvailableCards());
        }
        else if (index < 0) index = atHome;

        Profile.ActiveKingdomRaidPartyIndex = index >= 0 ? index : decks.Count - 1;
        SetCurrentParty(index >= 0 ? decks[index] : CreateRaidPartyFromAvailableCards());
        UpdateStoredRaidDeck();
    }

    /// <summary>Takes heroes and spells that are at home, healthy heroes first. Outside the kingdom map it is empty.</summary>
    public RaidParty CreateRaidPartyFromAvailableCards()
    {
        if (!KingdomsStateContainer.IsInKingdoms || pvePartyOverride) return new();
        var heroes = GetSortedAvailableCards(CardType.Hero);
        if (heroes.Count < KingdomHeroCount) heroes = GetSortedCards(CardType.Hero);
        var chosen = heroes.Where(hero => !IsBeingUsedInRaid(hero))
            .OrderByDescending(hero => HasEnoughHealth(hero, pvePartyOverride)).Take(KingdomHeroCount).ToList();
        var spells = GetSortedAvailableCards(CardType.Spell).Where(spell => !IsBeingUsedInRaid(spell)).Take(KingdomSpellCount).ToList();
        return new()
        {
            Cards = [.. Enumerable.Range(0, KingdomHeroCount).SelectMany(i => chosen.Skip(i).Take(1).Concat(spells.Skip(i).Take(1)))],
        };
    }

    public void SetCurrentParty(RaidParty deck) =>
        kingdomsRaidPartyData = RaidPartyData.Of(deck.Cards, KingdomHeroCount, KingdomSpellCount);

    /// <summary>Selects the stored deck of which the edited one is a copy.</summary>
    [Offered]
    public void SetActiveIndex()
    {
        if (Profile.KingdomRaidParty.FindIndex(deck => deck.Cards.OfType<Card>().All(kingdomsRaidPartyData.Contains)) is >= 0 and var index)
            Profile.ActiveKingdomRaidPartyIndex = index;
    }

    /// <summary>A deck with empty places isn't stored.</summary>
    public void UpdateStoredRaidDeck()
    {
        var (decks, index) = (Profile.KingdomRaidParty, Profile.ActiveKingdomRaidPartyIndex);
        if (!kingdomsRaidPartyData.IsComplete || (uint)index >= (uint)decks.Count) return;
        decks[index].Cards = [.. kingdomsRaidPartyData.Cards];
        TakeBackIfRefused(Backend.UpdateKingdomRaidParty(index, decks[index], true));
    }
}
