using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    /// <summary>The cards of what stands in the fortress.</summary>
    public List<Card>? FortressDeck => Fortress?.FortressCards(PlayerCards);

    /// <summary>The attack deck in use; an empty one is filled here.</summary>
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
        var tuning = GameTuningDataFacade.Instance;
        return new() { Cards = [.. heroes.Take(tuning.GetIntValue("raidPartyHeroCount")), .. spells.Take(tuning.GetIntValue("raidPartySpellCount"))] };
    }

    public List<RaidParty> GetRaidParties() => RaidParties;

    public Card? GetPlayerCard(int cardId) => PlayerCards.Find(card => card.CardId == cardId);

    /// <summary>Decks from the service hold cards of their own; this points them at the collection, so that they show its levels.</summary>
    public void FixupRaidPartyCards()
    {
        foreach (var deck in RaidParties.Concat(KingdomRaidParty))
            for (var i = 0; i < deck.Cards.Count; i++)
                if (deck.Cards[i] is { } card) deck.Cards[i] = GetPlayerCard(card.CardId);
    }

    /// <summary>1 for a room that the fortress doesn't hold.</summary>
    public int RoomLevel(int roomTypeHashId) => FortressDeck?.Find(card => card.TargetId == roomTypeHashId)?.Level ?? 1;
}
