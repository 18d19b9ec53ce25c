/*
 * Manages the player's raid parties on the kingdom map and the decks they are made from.
 * KingdomMap.RaidParties holds the parties under way, while KingdomRaidParty holds the decks, with
 * ActiveKingdomRaidPartyIndex pointing at the selected one. UpdateKingdomRaidParty keeps the first
 * list current, and the checks for available cards rely on it. SetActiveKingdomRaidParty changes
 * the decks and reports the choice to the service.
 */
namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    const int CardsOfAKindForRaid = 3;

    /// <summary>The party in this state that left last.</summary>
    public KingdomRaidParty? MostRecentKingdomRaidPartyInState(RaidPartyStatus status) =>
        KingdomMap?.RaidParties?.Where(party => party.Status == status).MaxBy(party => party.DepartTs);

    public KingdomRaidParty? GetKingdomRaidParty(string? raidPartyId) => KingdomMap?.RaidParties?.Find(party => party.Id == raidPartyId);

    /// <summary>Replaces the party with the same id, or removes it if it has come home.</summary>
    public void UpdateKingdomRaidParty(KingdomRaidParty party)
    {
        if (KingdomMap is null) return;
        // The old entry is removed before the new one is added, so an updated party moves to the
        // end of the list.
        if (KingdomMap.RaidParties?.FindIndex(known => known.Id == party.Id) is >= 0 and var known) KingdomMap.RaidParties.RemoveAt(known);
        if (party.Status != RaidPartyStatus.home) (KingdomMap.RaidParties ??= []).Add(party);
    }

    /// <summary>
    /// A party without a destination compares as (null, null) and never matches. Without a map the
    /// result is false.
    /// </summary>
    public bool IsRaidPartyGoingToAttackLocation(int x, int y) =>
        KingdomMap?.RaidParties?.Exists(party =>
            party.Status == RaidPartyStatus.attacking && (party.Destination?.X, party.Destination?.Y) == (x, y)) == true;

    /// <summary>
    /// Any party not returning or home counts here, not only those with the status attacking.
    /// </summary>
    public bool IsRaidPartyAtttackingSpecialOutpost(OutpostEncounter encounter)
    {
        if (KingdomMap?.RaidParties is not { } parties) return false;
        return parties.Exists(party => party.Status is not (RaidPartyStatus.returning or RaidPartyStatus.home)
            && party.Destination is { } target
            && Array.Exists(Tables.SpecialOutposts.Of(encounter), outpost => (outpost.X, outpost.Y) == (target.X, target.Y)));
    }

    /// <summary>Whether enough healthy heroes and enough spells are at home.</summary>
    public bool HaveEnoughCardsForRaid
    {
        get
        {
            // Health is compared as a fraction, so a setting of 50 would require 0.5. The float
            // divisor avoids integer division.
            var healthNeeded = Tuning.Kingdom.HealthPercentToRaid / 100f;
            return HaveEnoughAtHome(hero => KingdomsCoreHelper.GetHeroHealth(hero, this).CurrentHealthPercentage >= healthNeeded);
        }
    }

    /// <summary>The same with heroes who have to be healed before they can leave.</summary>
    public bool HaveEnoughCardsAtHome => HaveEnoughAtHome(_ => true);

    bool HaveEnoughAtHome(Func<Card, bool> isFit)
    {
        // Cards of every listed party count as away, whatever its status. This works because
        // UpdateKingdomRaidParty drops parties that have come home.
        var away = (KingdomMap?.RaidParties ?? []).SelectMany(party => party.Cards).ToHashSet();
        var atHome = PlayerCards.FindAll(card => !away.Contains(card.CardId));
        return atHome.Count(card => card.CardType == CardType.Spell) >= CardsOfAKindForRaid
            && atHome.Count(card => card.CardType == CardType.Hero && isFit(card)) >= CardsOfAKindForRaid;
    }

    /// <summary>Selects the deck with these cards. If there is none, they replace the last deck.</summary>
    public void SetActiveKingdomRaidParty(IReadOnlyCollection<int> cardIds)
    {
        // The order of the cards doesn't matter, and empty slots are passed over.
        var known = KingdomRaidParty.FindIndex(deck => deck.Cards.TrueForAll(card => card is null || cardIds.Contains(card.CardId)));
        // With no decks, Count - 1 would be -1, so the first deck goes to index 0.
        if (KingdomRaidParty.Count == 0) Put(0, PlayerCards.Where(card => cardIds.Contains(card.CardId)));
        else if (known >= 0) ActiveKingdomRaidPartyIndex = known;
        else Put(KingdomRaidParty.Count - 1, cardIds.Select(GetPlayerCard).OfType<Card>());
        // This comes last, because only now does the index point at the chosen deck. It needs a
        // BackendManager with a communicator.
        BackendManager.Instance!.Communicator!.UpdateKingdomRaidParty(
            ActiveKingdomRaidPartyIndex, KingdomRaidParty[ActiveKingdomRaidPartyIndex], true);

        // An index equal to the count appends; a lower one replaces the deck there. Either way the
        // new deck becomes the active one.
        void Put(int index, IEnumerable<Card> cards)
        {
            var deck = new RaidParty { Cards = [.. cards] };
            if (index == KingdomRaidParty.Count) KingdomRaidParty.Add(deck);
            else KingdomRaidParty[index] = deck;
            ActiveKingdomRaidPartyIndex = index;
        }
    }
}
