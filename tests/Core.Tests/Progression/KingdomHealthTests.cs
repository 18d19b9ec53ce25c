/*
 * Checks how a wounded hero's health, healing time and price in crowns follow from one stored
 * health record and the clock. Start sets the healing rates and gives the player a hero with 1300
 * of 1900 health, stamped with the current time. The tests then move the clock or change the
 * player, and read the state through KingdomsCoreHelper.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class KingdomHealthTests : ProgressionTest
{
    readonly CardHealth record = new();
    /// <summary>
    /// Filled in Start, because CardOf needs the card table that the base class loads there.
    /// </summary>
    Card hero = null!;

    protected override void Start()
    {
        base.Start();
        Tune(KingdomMapTuningDataFacade.Instance, "healthRegenHPPerSecond", 2);
        Tune(KingdomMapTuningDataFacade.Instance, "healthRegenKOedHPPerSecond", 1);
        Tune(KingdomMapTuningDataFacade.Instance, "secondsOfHealPerCrown", 60);
        hero = CardOf(CardType.Hero, 1001);
        Player.PlayerCards = [hero];
        Player.KingdomMap = new() { CardHealth = [record] };
        (record.CardId, record.Health, record.LastUpdateTs) = (hero.CardId, 1900 - 600, BackendManager.ToServerTimestamp(Clock.UtcNow));
    }

    /// <summary>
    /// At 2 points a second 600 missing points take 300 seconds, which is 5 crowns at 60 seconds
    /// each. After 150 seconds the rest is worth 2.5 crowns and is rounded up to 3. A clock set
    /// back by a day neither adds nor removes health.
    /// </summary>
    [Theory]
    [InlineData(0, 1300, 5)]
    [InlineData(150, 1600, 3)]
    [InlineData(300, 1900, 0)]
    [InlineData(-86_400, 1300, 5)]
    public void AHeroMendsByTheClock(int seconds, int health, int crowns)
    {
        PassTime(TimeSpan.FromSeconds(seconds));
        var state = KingdomsCoreHelper.GetHeroHealth(hero);
        Assert.Equal((health, 1900 - health, crowns), (state.CurrentHealth, state.HealthPointsUntilFull, state.CrownsForFullHeal));
        Assert.InRange(state.TimeUntilFull.TotalSeconds, 0, 300);
    }

    /// <summary>
    /// The plain time is 600 / 2 = 300 seconds. Knocked out heroes mend at 1 point a second, and a
    /// rate of -1 falls back to the same pace. The subscription halves the time. The bath houses
    /// take 32 percent off the time, 300 × 0.68 = 204, and don't raise the rate by 32 percent,
    /// which would give about 227.
    /// </summary>
    [Theory]
    [InlineData("knocked out", 600)]
    [InlineData("subscribed", 150)]
    [InlineData("two bath houses", 204)]
    [InlineData("without tuning", 600)]
    public void SomeMendFasterThanOthers(string why, int seconds)
    {
        record.WasKOed = why == "knocked out";
        if (why == "without tuning") Tune(KingdomMapTuningDataFacade.Instance, "healthRegenHPPerSecond", -1);
        if (why == "subscribed") Player.PlayerSubscriptions[SubscriptionType.VaultSpeedUp] = new() { ExpirationTs = long.MaxValue };
        if (why == "two bath houses")
        {
            // At the second level 16.2 percent each, 32 in all.
            var house = CardOf(CardType.Kingdom, 9004, level: 2);
            Player.PlayerCards.Add(house);
            Player.KingdomMap!.FortressInfo = new()
            {
                KingdomCardsPlaced = [new() { CardId = house.CardId }, new() { CardId = house.CardId }, new() { CardId = 9005 }],
            };
            // Card 9005 is placed but not owned, so it is logged and adds no bonus.
            ExpectError("kingdom card not in localPlayer.PlayerCards: 9005");
        }
        var state = KingdomsCoreHelper.GetHeroHealth(hero);
        Assert.Equal(seconds, (state.EndTime - state.StartTime).TotalSeconds, 0.01);
    }
}
