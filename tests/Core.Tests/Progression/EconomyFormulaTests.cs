/*
 * Pins down the numbers behind raids, storage limits, harvesters and kingdom buildings by calling
 * the static CoreUtilities methods with a small hand-made player. The inherited Player is also the
 * local player's profile, so a test first sets its level, cards and fortress and then asks for
 * amounts. Tests about elapsed time take a start stamp from Now and move the clock with PassTime
 * before asking again. The last test leaves the player almost empty and also asks the guild,
 * kingdom and campaign helpers for their answers.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class EconomyFormulaTests : ProgressionTest
{
    /// <summary>
    /// Read from the clock at each use, so a StartTime taken from it stays put when PassTime moves
    /// the clock afterwards.
    /// </summary>
    static long Now => BackendManager.ToServerTimestamp(Clock.UtcNow);

    /// <summary>
    /// The defender has level 5. His loss follows the attacker's level at 9.2 per level for 100
    /// gold, with the fraction dropped: 46 at level 5, 73 at 8, 18 at 2. The attacker's share
    /// follows another curve and reaches 0 at level 15. The 138 there exceeds the 100 gold held,
    /// because this method stops before limits are applied.
    /// </summary>
    [Theory]
    [InlineData(5, 100, 46, 46)]
    [InlineData(8, 100, 73, 51)]
    [InlineData(2, 100, 18, 23)]
    [InlineData(15, 100, 138, 0)]
    [InlineData(5, 1, 0, 0)]
    [InlineData(5, 0, 0, 0)]
    public void StrongAttackersTakeLittleFromTheWeak(int level, int gold, int lost, int taken)
    {
        Tune(GameTuningDataFacade.Instance, "raidableCurrencyPlayerLevelMultiplier", 2);
        Player.Level = level;
        CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(
            Player, new() { Level = 5, Gold = gold }, CurrencyType.Gold, out var attackerAmount, out var defenderAmount);
        Assert.Equal((lost, taken), (defenderAmount, attackerAmount));
    }

    /// <summary>
    /// In league 1 the day's limit is 1700, so after 1500 only 200 of the 500 are kept. With 1250
    /// gold in cellars for 1300 there is room for 50. Being over either limit, as with 9000, gives
    /// 0 and not a negative amount.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1700, 500)]
    [InlineData(1, 0, 1500, 200)]
    [InlineData(1, 1250, 0, 50)]
    [InlineData(1, 9000, 0, 0)]
    [InlineData(1, 0, 9000, 0)]
    public void LootStopsAtTheDaysLimitAndAtFullCellars(int league, int gold, int raidedToday, int kept)
    {
        Player.PlayerCards = [CardOf(CardType.Room, 9), CardOf(CardType.Room, 101)];
        // The fortress layout names the same two rooms as the cards; together they hold the 1300
        // asserted below.
        Player.Fortress = new() { RawData = """{"Rooms":[{"typeHashId":9},{"typeHashId":101}],"Items":[]}""" };
        (Player.LeagueLevel, Player.Gold, Player.DailyAccumulators) = (league, gold, new() { RaidGold = raidedToday });
        Assert.Equal(1300, CoreUtilities.CalculateFortressCapacity(Player, CurrencyType.Gold));
        Assert.Equal(kept, CoreUtilities.LimitRaidAmount(Player, CurrencyType.Gold, 500));
        // Fullness is capped at 1, so 9000 gold in room for 1300 doesn't read as almost 7.
        Assert.Equal(Math.Min(1, gold / 1300f), CoreUtilities.CalculateFortressFullness(Player, CurrencyType.Gold));
    }

    [Fact]
    public void HarvestersFillUpAndDontMindAClockThatWasTurnedBack()
    {
        // 100 units in 200 seconds is half a unit a second, so one unit takes 2 seconds.
        Tables.Harvesters.OnLoadSet(Rows("""{"roomId":103,"level":1,"currency":3,"capacity":100,"fillTime":200}"""));
        var rules = Tables.Harvesters[(103, 1)];
        var winch = new Harvester { RoomId = 103, LocalStorage = 10, StartTime = Now };
        // Stored gold counts first and fractions are dropped: 10 + 30.9 × 0.5 = 25.45 gives 25.
        // The last value is a huge time span, which must end at the capacity and not overflow.
        Assert.Equal([10, 25, 100, 100], new[] { 0, 30.9, 1000, TimeSpan.MaxValue.TotalSeconds / 2 }.Select(Held));
        // A fresh start waits the full 2 seconds, and 0.4 seconds don't shorten that. After 30
        // seconds, an exact multiple of 2, the wait is 0.
        Assert.Equal(
            [2, 2, 0],
            new[] { 0, 0.4, 30 }.Select(TimeSpan.FromSeconds)
                .Select(running => CoreUtilities.GetTimeUntilNextHarvest(rules, running).TotalSeconds));

        (Player.PlayerCards, Player.Harvesters) = ([CardOf(CardType.Room, 103)], [winch]);
        Player.Fortress = new() { RawData = """{"Rooms":[{"typeHashId":103}],"Items":[]}""" };
        // The start now lies 400 days in the future. Running time must count as zero then, which
        // leaves the 10 stored units and the full wait of 2 seconds.
        PassTime(TimeSpan.FromDays(-400));
        Assert.Equal(10, CoreUtilities.GetHarvesterAmount(Player, CurrencyType.Gold));
        Assert.Equal(0, CoreUtilities.GetHarvesterAmount(Player, CurrencyType.Stone));
        Assert.Equal(2, CoreUtilities.GetTimeUntilNextHarvest(rules, CoreUtilities.HarvesterRunningTime(winch)).TotalSeconds);

        int Held(double seconds) => CoreUtilities.GetCurrencyCountInHarvester(winch, rules, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>
    /// Five units per 60 seconds on top of 3 stored: 150 seconds give 3 + 12.5, cut to 15, and 600
    /// seconds stop at the capacity of 20. Exactly on a cycle's end the wait is a whole cycle of
    /// 60, unlike the 0 of a room's harvester.
    /// </summary>
    [Theory]
    [InlineData(150, 15, 30)]
    [InlineData(600, 20, 60)]
    [InlineData(0, 3, 60)]
    public void BuildingsBringInAnAmountACycle(int seconds, int held, int untilNext)
    {
        Assert.Equal(held, CoreUtilities.GetCurrencyCountInKingdomHarvester(3, 60, 5, 20, TimeSpan.FromSeconds(seconds)));
        Assert.Equal(untilNext, CoreUtilities.GetTimeUntilNextKingdomHarvest(60, TimeSpan.FromSeconds(seconds)).TotalSeconds);
    }

    [Fact]
    public void ABuildingYieldsByTheLevelOfItsOwnersCard()
    {
        var quarry = CardOf(CardType.Kingdom, 9001, level: 2);
        var harvester = new KingdomHarvester { CardId = quarry.CardId, StartTime = Now };
        Player.KingdomMap = new()
        {
            FortressInfo = new()
            {
                KingdomCardsPlaced = [new() { CardId = quarry.CardId, Harvester = harvester }, new() { CardId = 9006 }],
            },
        };
        // The building stands on the map, but its card isn't among the player's cards yet, so no
        // level is known and the yield is 0. Card 9006 has no harvester and must be passed over
        // too.
        Assert.Equal(0, CoreUtilities.GetKingdomHarvesterAmount(Player, CurrencyType.Stone));

        Player.PlayerCards = [quarry];
        var yields = CoreUtilities.GetKingdomHarvesterInfo(Player, harvester);
        Assert.Equal((CurrencyType.Stone, 600, 268), (yields.Currency, yields.Rate, yields.Capacity));
        PassTime(TimeSpan.FromDays(30));
        Assert.Equal(268, CoreUtilities.GetKingdomHarvesterAmount(Player, CurrencyType.Stone));
        // Together with the 30 days before, this puts the clock 30 days ahead of StartTime, on the
        // early side, and the yield falls back to 0.
        PassTime(TimeSpan.FromDays(-60));
        Assert.Equal(0, CoreUtilities.GetKingdomHarvesterAmount(Player, CurrencyType.Stone));
    }

    /// <summary>A player without a guild, rooms or a place on the map.</summary>
    [Fact]
    public void WhoHasNothingGetsNeutralAnswers()
    {
        foreach (var currency in CoreUtilities.RaidableCurrencies)
        {
            // A capacity of 0 must give a fullness of 0 and not the NaN of 0 / 0f.
            Assert.Equal(
                (0, 0f),
                (CoreUtilities.CalculateFortressCapacity(Player, currency), CoreUtilities.CalculateFortressFullness(Player, currency)));
            // Without cellars even the largest int is cut to 0, although the daily limit still
            // leaves room.
            Assert.Equal(0, CoreUtilities.LimitRaidAmount(Player, currency, int.MaxValue));
            Assert.True(CoreUtilities.GetAmountToDailyLimit(Player, currency) > 0);
        }
        Player.Level = 99;
        Assert.Equal(0, CoreUtilities.GetAmountToDailyLimit(Player, CurrencyType.Gold));
        Assert.Equal(
            (0, null, null),
            (GuildUtilities.PointsRemainingToDonate, GuildUtilities.LocalPlayerGuildRank, GuildUtilities.TimeUntilGuildVaultEnd));
        Assert.False(GuildUtilities.HasPendingGuildActivity);
        Assert.Equal(0, KingdomsCoreHelper.GetHeroHealCrownCost(CardOf(CardType.Hero, 1001)));
        Assert.Null(CampaignUtilities.GetCampaignVault(1));
        // The neutral answers must come without a logged complaint, so missing data counts as a
        // normal state here.
        Assert.Empty(Complaints);
    }
}
