/*
 * Checks what cards cost to upgrade and to place, when an ability may grow, and how the sorted
 * collection follows the profile. The rules in CardUtilities look at the level, money and cards of
 * the shared Player, so these have to be set before a question is asked. The last test creates the
 * OrganizedPlayerCards component, drives it by events and destroys it again.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class CardTests : ProgressionTest
{
    [Fact]
    public void EveryCardGrowsToTheTopAndNoFurther()
    {
        (Player.Level, Player.Gold, Player.PEP) = (20, int.MaxValue, int.MaxValue);
        foreach (var row in Tables.Cards.Rows)
        {
            var card = new Card { CardId = row.Id, Level = 1, Count = int.MaxValue };
            // Abilities are left out because gold doesn't pay for them; the next test covers them.
            if (card.CardStatus != CardStatus.Normal || card.CardType == CardType.Ability) continue;
            // The comparison with zero binds first, so this demands a combat cost for spells and
            // none for other cards.
            Assert.True(CardUtilities.GetCombatCost(card) > 0 == (card.CardType == CardType.Spell));
            // Starting at 0 makes the first price positive as well, and each later one has to be
            // higher than the last.
            var before = 0;
            for (; CardUtilities.CheckCanUpgrade(card); card.Level++)
            {
                var (currency, price) = CardUtilities.GetUpgradeCost(card)!.Value;
                Assert.Equal(CurrencyType.Gold, currency);
                Assert.True(CardUtilities.CheckCanAfford(card) && price > before);
                before = price;
            }
            // Gold, PEP and copies are at their largest value, so the loop can only end at the top
            // level.
            Assert.Equal(12, card.Level);
            Assert.False(CardUtilities.CheckCanAfford(card));
        }
        Assert.False(CardUtilities.CheckCanUpgrade(CardOf(CardType.Room, 101, level: 0, count: 0)));
    }

    [Theory]
    [InlineData(5, 1, 2, true)]
    [InlineData(5, 2, 2, false)]
    [InlineData(5, 0, 2, false)]
    [InlineData(5, 1, 0, false)]
    [InlineData(4, 1, 2, false)]
    public void AnAbilityGrowsBehindItsHero(int playerLevel, int level, int heroLevel, bool can)
    {
        var ability = CardOf(CardType.Ability, 3012, level);
        Player.Level = playerLevel;
        // Hero 1003 at level 9 stands first to show that the ability follows its own hero, 1001.
        // It must be below that hero's level: 1 behind 2 may grow, 2 behind 2 may not. Player
        // level 4 is too low as well.
        Player.PlayerCards = heroLevel == 0 ? [ability] : [CardOf(CardType.Hero, 1003, 9), CardOf(CardType.Hero, 1001, heroLevel), ability];
        Assert.Equal(can, CardUtilities.CheckCanUpgrade(ability));

        Player.Gold = int.MaxValue;
        // Gold alone doesn't pay for an ability; PEP does, but not while the ability is still at
        // level 0.
        Assert.False(CardUtilities.CheckCanAfford(ability));
        Player.PEP = 1000;
        Assert.Equal(level > 0, CardUtilities.CheckCanAfford(ability));
    }

    [Fact]
    public void ThePlacedCopiesMakeTheNextOneDearer()
    {
        var passage = CardOf(CardType.Room, 105);
        Player.PlayerCards = [passage];
        Player.Fortress = new() { RawData = """{"Rooms":[{"typeHashId":105},{"typeHashId":9},{"typeHashId":105}],"Items":[]}""" };
        Assert.Equal(2, CardUtilities.Count(passage));
        // The base of 6 rises by 2 for each of the two placed copies, giving 10; the room of type
        // 9 doesn't count.
        Assert.Equal(6 + 2 * 2, CardUtilities.GetDynamicBuildModeCost(passage));

        var well = CardOf(CardType.Kingdom, 9002);
        Player.KingdomMap = new() { FortressInfo = new() { KingdomCardsPlaced = [new() { CardId = well.CardId }, new() { CardId = 1 }] } };
        Assert.Equal(12 + 6, CardUtilities.GetDynamicBuildModeCost(well));
    }

    [Fact]
    public void TheCollectionFollowsTheProfileAndStaysInOrder()
    {
        GameComponentFactory.Instance.CreateComponent<OrganizedPlayerCards>();
        var collection = OrganizedPlayerCards.Instance!;
        var organized = 0;
        CardsOrganized.AddListener(Count);
        Update([CardOf(CardType.Hero, 1001)]);
        // Profile updates are ignored until the player is authenticated.
        Assert.Equal(0, organized);

        EventManager.Instance.SendEvent(new PlayerAuthenticationSuccess());
        var marda = collection.GetCard(Player.PlayerCards[0].CardId)!;
        Assert.Equal((1, 1), (organized, marda.Level));
        // The collection keeps a card object of its own, so a later profile must be copied into
        // it; that is how marda shows level 9 below.
        Assert.NotSame(Player.PlayerCards[0], marda);

        Assert.True(collection.Sort(CardType.Hero, CardSortingType.ByLevel, out var heroes));
        // False means that the order already stands and nothing was sorted.
        Assert.False(collection.Sort(CardType.Hero, CardSortingType.ByLevel, out _));
        Assert.Equal(heroes!.Select(hero => hero.DisplayLevel).Order(), heroes!.Select(hero => hero.DisplayLevel));
        collection.Sort(CardType.Spell, CardSortingType.ByRarity, out _);

        // The ability and the unknown id 12345 must neither disturb the update nor be counted
        // among the heroes.
        Update([CardOf(CardType.Hero, 1001, level: 9, count: 30), CardOf(CardType.Ability, 3011), new() { CardId = 12345 }]);
        Assert.Equal((9, 30), (marda.Level, marda.Count));
        collection.GetOwnedCounts(CardType.Hero, out var owned, out var total);
        Assert.Equal((1, heroes!.Count), (owned, total));
        // The hero's new level has made the old order invalid, so sorting happens again. No spell
        // has changed, so the spells sorted earlier stay as they are.
        Assert.True(collection.Sort(CardType.Hero, CardSortingType.ByLevel, out _));
        Assert.Same(marda, heroes[^1]);
        Assert.False(collection.Sort(CardType.Spell, CardSortingType.ByRarity, out _));

        Assert.Null(collection.GetCards(CardType.Ability));
        GameComponentFactory.Instance.DestroyComponent<OrganizedPlayerCards>();

        void Count() => organized++;

        void Update(List<Card> cards)
        {
            Player.PlayerCards = cards;
            EventManager.Instance.SendEvent(new PlayerProfileUpdated(null, Player));
        }
    }
}
