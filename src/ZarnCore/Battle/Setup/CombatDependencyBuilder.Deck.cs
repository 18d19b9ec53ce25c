using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public sealed partial class CombatDependencyBuilder
{
    PlayerProfile? attacker;
    List<Card> deck = [];

    /// <summary>
    /// Gives the attacker his cards and boosts, as soon as both the battle and the cards are known. The random numbers start with the seed,
    /// so that a replay deals the same cards.
    /// </summary>
    void Deal()
    {
        if (attacker is null || Accessors.CombatSim is not { } sim) return;
        sim.ResetRandom();
        sim.CombatDeckManager.SetCardsInDeck(deck);
        sim.CombatState.PlayBoostManager.Init(attacker);
    }

    /// <summary>The party's spells and the abilities of its heroes.</summary>
    static List<Card> DeckFor(PlayerProfile profile, RaidParty raidParty)
    {
        var party = raidParty.Cards.OfType<Card>().ToLookup(card => card.CardType);
        var cards = party.Where(kind => kind.Key is not (CardType.Hero or CardType.Ability)).SelectMany(kind => kind).ToList();
        AddCardsForHeroes(profile, party[CardType.Hero].Select(hero => hero.TargetId).ToHashSet(), cards, 1);
        return cards;
    }

    /// <summary>In the order in which the hero has them.</summary>
    public static void AddAbilityCardsForHero(PlayerProfile profile, int heroId, List<Card> cards, int defaultLevel)
    {
        List<Card> own = [];
        AddCardsForHeroes(profile, [heroId], own, defaultLevel);
        foreach (var ability in Tables.Characters[heroId].AbilityIds) cards.AddRange(own.Where(card => card.TargetId == ability));
    }

    static void AddCardsForHeroes(PlayerProfile profile, HashSet<int> heroIds, List<Card> cards, int defaultLevel)
    {
        var missing = Tables.Characters.Rows.Where(hero => heroIds.Contains(hero.Id)).SelectMany(hero => hero.AbilityIds).ToHashSet();
        cards.AddRange(profile.PlayerCards.Where(card => card.CardType == CardType.Ability && missing.Remove(card.TargetId)));
        if (missing.Count > 0 && defaultLevel > 0) Log.Warning($"The profile has no cards for the abilities {string.Join(", ", missing)}");
        foreach (var ability in missing)
            if (Tables.Cards.Find(ability, CardType.Ability) is { } card)
                cards.Add(new() { CardId = card.Id, Level = defaultLevel });
    }
}
