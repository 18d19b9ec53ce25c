using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Stores the player's decks and boosts. The client has already changed them.</summary>
static class UpdateRaidParty
{
    [Answers("UpdateRaidParty")]
    public static void Update(Visit visit, Fields request)
    {
        var deck = request.Object("raidDeck");
        var (index, profile) = (deck.Number("deckIndex"), visit.Profile);
        if (index < 0 || index >= profile.RaidParties.Count) throw Refusal.BadData($"no deck {index}");
        if (deck.Has("cards"))
        {
            var party = profile.RaidParties[index] = PartyOf(profile, deck);
            if (deck.Has("battleId")) FindOpponent.ChangeAttacker(visit, deck.Text("battleId"), attacker => attacker.RaidParties = [party]);
        }
        if (deck.Flag("active")) profile.ActiveRaidPartyIndex = index;
    }

    /// <summary>The parties for the kingdom map. A new one can only be added at the end.</summary>
    [Answers("KingdomUpdateRaidParty")]
    public static void UpdateKingdomRaidParty(Visit visit, Fields request)
    {
        var deck = request.Object("raidDeck");
        var (index, profile) = (deck.Number("deckIndex"), visit.Profile);
        if (index < 0
            || index > profile.KingdomRaidParty.Count
            || index >= Tuning.Kingdom.RaidPartyCount)
        {
            throw Refusal.BadData($"no kingdom deck {index}");
        }
        var party = PartyOf(profile, deck);
        if (index == profile.KingdomRaidParty.Count) profile.KingdomRaidParty.Add(party);
        else profile.KingdomRaidParty[index] = party;
        if (deck.Flag("active")) profile.ActiveKingdomRaidPartyIndex = index;
    }

    /// <summary>What the player has stands in his profile; only its places are his to choose.</summary>
    [Answers("UpdatePlayBoostSlots", ProfileShape.Core)]
    [Answers("UpdatePlayBoostInfo", ProfileShape.Core)]
    public static void UpdatePlayBoostSlots(Visit visit, Fields request)
    {
        var profile = visit.Profile;
        var slots = request.Read<List<PlayBoostSlot?>>("slots");
        var open = Tuning.Game.PlayBoostUnlockLevels;
        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i] is not { } slot) continue;
            if (i >= open.Length || profile.Level < open[i] || Tables.Boosts.Find(slot.BoostId) is null)
                throw Refusal.BadData($"boost {slot.BoostId} doesn't fit into slot {i}");
            // what was used up stays in its place until the player puts in something else
            if (profile.PlayBoostInfo.CountOf(slot.BoostId) == 0 && profile.PlayBoostInfo.GetSlot(slot.BoostId) is null)
                throw Refusal.BadData($"he has no boost {slot.BoostId}");
        }
        profile.PlayBoostInfo.Slots = slots;
        TakeIntoBattle(visit, request);
    }

    [Answers("BuyPlayBoost", ProfileShape.Core)]
    public static void BuyPlayBoost(Visit visit, Fields request)
    {
        var id = request.Number("boostId");
        if (Tables.Boosts.Find(id) is not { } boost) throw Refusal.BadData($"no boost {id}");
        if (request.Costs().Count == 0 && MayHaveGift(visit)) visit.Notes.HasHadFreeBoost = true;
        else visit.Charge(boost.Currency, boost.Price, request.Costs(), $"boost {id}");
        visit.Grant(new Reward { Type = RewardType.PlayBoost, TypeId = id, Count = 1 }, "bought");
        TakeIntoBattle(visit, request);
    }

    /// <summary>Who changes his bottles in front of the opponent's house has the new ones in the fight, and later in its replay.</summary>
    static void TakeIntoBattle(Visit visit, Fields request)
    {
        if (!request.Has("battleId")) return;
        FindOpponent.ChangeAttacker(visit, request.Text("battleId"), attacker => attacker.PlayBoostInfo = visit.Profile.PlayBoostInfo);
    }

    /// <summary>A lesson gives away the first boost.</summary>
    static bool MayHaveGift(Visit visit) =>
        visit.Profile.PlayBoostInfo.IsUnlocked
        && !visit.Notes.HasHadFreeBoost
        && !visit.Profile.CompletedTutorials.Contains(PlayBoostInfo.Lesson);

    /// <summary>Checks that the player owns all cards of the deck and that none is in it twice.</summary>
    public static RaidParty PartyOf(PlayerProfile profile, Fields deck)
    {
        var party = new RaidParty
        {
            Cards = [.. deck.Numbers("cards").Select(id => profile.GetPlayerCard(id) ?? throw Refusal.BadData($"card {id} is not his"))],
        };
        var cards = party.Cards.OfType<Card>().ToList();
        if (cards.Distinct().Count() != cards.Count
            || cards.Count(card => card.CardType == CardType.Hero) > Tuning.Game.HeroesPerParty
            || cards.Count(card => card.CardType == CardType.Spell) > Tuning.Game.SpellsPerParty
            || cards.Exists(card => card.CardType is not (CardType.Hero or CardType.Spell or CardType.Ability)))
            throw Refusal.BadData("the party has a card twice or too many of a kind");
        return party;
    }
}
