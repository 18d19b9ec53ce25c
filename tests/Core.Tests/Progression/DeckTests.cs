/*
 * Checks how raid decks are filled, edited and sent to the service, and which deck is chosen in
 * the kingdom. Start creates the card collection and authenticates the player. A test then hands
 * out cards with Own, builds decks from them and calls Edit last, so that the deck component finds
 * them when it is created. Results are read from the Player's decks and from the requests that
 * Sent collects.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class DeckTests : ProgressionTest
{
    RaidDeckConfigComponent decks = null!;

    protected override void Start()
    {
        base.Start();
        GameComponentFactory.Instance.CreateComponent<OrganizedPlayerCards>();
        EventManager.Instance.SendEvent(new PlayerAuthenticationSuccess());
    }

    protected override void End()
    {
        // Removed in the reverse order of creation, the deck component before the card collection.
        GameComponentFactory.Instance.DestroyComponent<RaidDeckConfigComponent>();
        GameComponentFactory.Instance.DestroyComponent<OrganizedPlayerCards>();
        // The flag is static and would otherwise carry over into the next test.
        KingdomsStateContainer.IsInKingdoms = false;
        base.End();
    }

    [Fact]
    public void TheFirstDeckThatIsCompleteBeginsTheOthers()
    {
        Own(heroes: 4, spells: 3);
        // Each deck starts with a single, different hero, so all three are partial.
        Player.RaidParties = [Deck(0), Deck(1), Deck(2)];
        Edit();
        Assert.True(RaidDeckConfigComponent.HasPartialRaidParties);
        decks.AutoFillPartialRaidParties(false);
        Assert.True(decks.AutoFillTriggered);
        Assert.False(RaidDeckConfigComponent.HasPartialRaidParties);
        Assert.Equal([0, 1, 2], Sent("UpdateRaidParty").Select(deck => deck.GetProperty("deckIndex").GetInt32()));
        // The decks began with different heroes, yet all end up with the cards of the first one.
        Assert.All(Player.RaidParties, deck => Assert.Equal(Player.RaidParties[0].Cards, deck.Cards));

        // From here on the decks are independent.
        decks.SelectedRaidPartyDataIndex = 7;
        decks.CardSelectedForEdit = Player.PlayerCards[0];
        decks.Replace(Player.PlayerCards[0], Player.PlayerCards[3]);
        decks.CommitChanges(false);
        // Index 7 lies beyond the three decks and ends at the last one, 2. Only that deck has the
        // new hero; the first keeps its own.
        Assert.Equal((2, Player.PlayerCards[3]), (Player.ActiveRaidPartyIndex, Player.RaidParties[2].Cards[0]));
        Assert.Equal(Player.PlayerCards[0], Player.RaidParties[0].Cards[0]);
        // The first three requests came from the filling, so the fourth is the one that
        // CommitChanges sent.
        Assert.Equal(2, Sent("UpdateRaidParty")[3].GetProperty("deckIndex").GetInt32());
    }

    [Fact]
    public void ADeckStaysPartialWhenCardsAreLacking()
    {
        Own(heroes: 2, spells: 0);
        Player.RaidParties = [Deck(1)];
        Edit();
        decks.AutoFillPartialRaidParties(false);
        // Sorted by their place in PlayerCards, because the order inside the deck doesn't matter
        // here. Both owned heroes are in it, and the third place stays empty.
        Assert.Equal(Player.PlayerCards[..2], Player.RaidParties[0].Cards.OrderBy(card => Player.PlayerCards.IndexOf(card!)));
        Assert.Null(decks.SelectedRaidPartyData.GetHeroSummary(null)!.Hero);

        // Reset to show that a second filling, which has nothing to add, neither sets it again nor
        // sends another request.
        decks.AutoFillTriggered = false;
        decks.AutoFillPartialRaidParties(false);
        Assert.False(decks.AutoFillTriggered);
        Assert.Single(Sent("UpdateRaidParty"));
    }

    /// <summary>Both decks have the same second and third hero; the fifth hero is in neither.</summary>
    [Theory]
    [InlineData("", "", 0, "0 1 2")]
    [InlineData("0", "", 1, "3 1 2")]
    [InlineData("0 3", "", 0, "0 1 2")]
    [InlineData("0", "3", 0, "0 1 2")]
    [InlineData("", "0 3", 1, "1 2 4")]
    public void TheKingdomDeckIsOneThatCanGo(string hurt, string away, int chosen, string heroes)
    {
        Own(heroes: 5, spells: 3);
        Tune(KingdomMapTuningDataFacade.Instance, "raidPartyCount", 2);
        KingdomsStateContainer.IsInKingdoms = true;
        Player.RaidParties = [Deck(0)];
        // With five heroes and three spells, numbers 0 to 4 are heroes and 5 to 7 spells.
        Player.KingdomRaidParty = [Deck(0, 1, 2, 5, 6, 7), Deck(3, 1, 2, 5, 6, 7)];
        var now = BackendManager.ToServerTimestamp(Clock.UtcNow);
        Player.KingdomMap = new()
        {
            CardHealth = [.. Cards(hurt).Select(card => new CardHealth { CardId = card.CardId, Health = 1, LastUpdateTs = now })],
            RaidParties = [new() { Cards = [.. Cards(away).Select(card => card.CardId)] }],
        };
        Edit();
        decks.SelectOrCreateDeck();
        // With hero 0 hurt, the second deck goes. With 0 and 3 both hurt, or 0 hurt and 3 away, it
        // is the first deck again, hurt hero included. With 0 and 3 both away, the second deck
        // goes and hero 4 takes the place of 3: being hurt can be put up with, being away can't.
        Assert.Equal(chosen, Player.ActiveKingdomRaidPartyIndex);
        var stored = Assert.Single(Sent("KingdomUpdateRaidParty")).GetProperty("cards").EnumerateArray()
            .Select(card => card.GetInt32()).ToList();
        Assert.Equal(6, stored.Count);
        // The first three of the six cards sent are the heroes; both sides are sorted, so their
        // order among themselves is left open.
        Assert.Equal(Cards(heroes).Select(card => card.CardId).Order(), stored[..3].Order());
    }

    IEnumerable<Card> Cards(string numbers) =>
        numbers.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => Player.PlayerCards[int.Parse(number)]);

    void Own(int heroes, int spells)
    {
        // Heroes come before spells, which is what the card numbers in Deck and Cards rely on.
        Player.PlayerCards = [.. First(CardType.Hero, heroes), .. First(CardType.Spell, spells)];

        static IEnumerable<Card> First(CardType type, int count) => Tables.Cards.Rows
            .Where(card => card.Type == type && card.Status == CardStatus.Normal)
            .Take(count).Select(card => new Card { CardId = card.Id, Level = 1 });
    }

    RaidParty Deck(params int[] cards) => new() { Cards = [.. cards.Select(card => Player.PlayerCards[card])] };

    void Edit() => decks = GameComponentFactory.Instance.CreateComponent<RaidDeckConfigComponent>();

    List<JsonElement> Sent(string eventKey)
    {
        // Lets some frames run first, so that requests still under way have reached the service.
        Frames(20);
        return [.. from sent in TheService.Received
                   where sent.Request.Name == eventKey + "Request"
                   select JsonElement.Parse(sent.Request.Text).GetProperty("raidDeck")];
    }
}
