namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    /// <summary>The cards of everything in the fortress.</summary>
    public List<Card>? FortressDeck => Fortress?.FortressCards(PlayerCards);

    /// <summary>The current attack deck. If it is empty, it is filled here.</summary>
    public RaidParty CurrentCoreRaidParty
    {
        get
        {
            if (RaidParties[ActiveRaidPartyIndex].Cards.Count == 0) RaidParties[ActiveRaidPartyIndex] = GenerateValidRaidParty(PlayerCards);
            return RaidParties[ActiveRaidPartyIndex];
        }
    }

    /// <summary>The first heroes and the first spells of the collection.</summary>
    public static RaidParty GenerateValidRaidParty(IReadOnlyCollection<Card> cards)
    {
        var heroes = cards.Where(card => card.CardType == CardType.Hero
            && card.CardStatus is CardStatus.Normal or CardStatus.DevDistribute or CardStatus.NoDistributeVisible);
        var spells = cards.Where(card => card.CardType == CardType.Spell);
        return new()
        {
            Cards = [.. heroes.Take(Tuning.Game.HeroesPerParty), .. spells.Take(Tuning.Game.SpellsPerParty)],
        };
    }

    public Card? GetPlayerCard(int cardId) => PlayerCards.Find(card => card.CardId == cardId);

    /// <summary>
    /// The decks that the service sends have copies of cards. They are replaced by the cards of the collection, so that they have its
    /// levels.
    /// </summary>
    public void FixupRaidPartyCards()
    {
        foreach (var deck in RaidParties.Concat(KingdomRaidParty))
            for (var i = 0; i < deck.Cards.Count; i++)
                if (deck.Cards[i] is { } card) deck.Cards[i] = GetPlayerCard(card.CardId);
    }

    /// <summary>The level of a room, or 1 if the fortress doesn't have it.</summary>
    public int RoomLevel(int roomTypeHashId) => FortressDeck?.Find(card => card.TargetId == roomTypeHashId)?.Level ?? 1;
}
