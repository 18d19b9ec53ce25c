/*
 * Checks the lookups and formulas that rule tables add to their rows. A test loads a few rows as
 * JSON through OnLoadSet, which replaces what a table held, and then calls the table or a row.
 * Expected positions are row indexes in that small table. Further tests cover rows built by hand,
 * tables without data and tuning values that are missing.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.Rules;

/// <summary>Tests tables whose methods do more than return a value of a row.</summary>
public class FacadeTests : CoreTest
{
    static string Rows(string rows) => $$$"""{"data":{"rows":[{{{rows}}}]}}""";

    /// <summary>
    /// Growth compounds from level 2 on: 100, 110, 121. From 5 health the result is 7 although 5 ×
    /// 1.21 is 6.05, so a fraction isn't just cut off at the end. Level 0 counts like level 1.
    /// Options 1 and 16 select the hero's 20 percent, and with option 4 added health stays at 100
    /// whatever the level.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 3, 121)]
    [InlineData(0, 5, 3, 7)]
    [InlineData(0, 100, 0, 100)]
    [InlineData(1, 100, 2, 120)]
    [InlineData(16, 100, 2, 120)]
    [InlineData(17 | 4, 100, 9, 100)]
    public void HealthGrowsByLevel(int options, int health, int level, int expected)
    {
        GameTuningDataFacade.Instance.LoadWith(("healthIncreasePercent", 10), ("heroHealthIncreasePercent", 20));
        Tables.Characters.OnLoadSet(Rows($$"""{"maxhealth":{{health}},"options":{{options}}}"""));
        Assert.Equal(expected, Tables.Characters.Rows[0].MaxHealth(level));
    }

    [Fact]
    public void AHeroIsFoundByHisFirstTwoCardAbilitiesToo()
    {
        Tables.Characters.OnLoadSet(Rows(
            """{"characterid":1},{"characterid":2,"triggeredAbilities":[11,12,13]},{"characterid":12},{"characterid":2}"""));
        // The first row to claim an id keeps it. Id 2 gives row 1, not the later duplicate, and 12
        // also gives row 1, where it is the second ability, although row 2 has it as its own id.
        // The third ability, 13, is not searched.
        Assert.Equal([0, 1, 1, 1, null], new[] { 1, 2, 11, 12, 13 }.Select(id => Tables.Characters.Find(id)?.Index));
    }

    [Fact]
    public void ModelsKeepTheLastStepTheirLevelReached()
    {
        var look = new CharacterLookRow { UpgradeLevels = [1, 5, 10] };
        // The result is an index into UpgradeLevels: level 9 has passed 5 but not 10 and gives 1.
        // A level below the first step still gives 0, and without steps the answer is -1.
        Assert.Equal([0, 0, 1, 2, 2], new[] { 0, 1, 9, 10, 99 }.Select(look.UpgradeAt));
        Assert.Equal(-1, new CharacterLookRow().UpgradeAt(5));
    }

    [Fact]
    public void AbilitiesUnpackTheirWords()
    {
        var ability = new AbilityRow
        {
            Behaviors = 168833588, Ranges = 50266368, Timing = uint.MaxValue, Spawning = 3221225472, Cost = 4294901760, Types = 258,
        };
        Assert.Equal(AbilityBehaviorID.Projectile, ability.BehaviorType);
        Assert.Equal((50, 16, 10), (ability.BehaviorDirection, ability.ProjectileTiming, ability.TargetLimit));
        Assert.Equal((2, 255, 1, 0), (ability.MinRange, ability.Range, ability.AoERange, ability.AoEHeight));
        // With the whole Timing word set, each of the three values reads 1023, the largest number
        // of ten bits, and none turns negative.
        Assert.Equal((1023, 1023, 1023), (ability.TriggerTime, ability.Cooldown, ability.Duration));
        Assert.Equal((AbilitySpawnType.Character, DamageType.Magical), (ability.SpawningType, ability.DamageType));
        Assert.Equal((0, -1), (ability.ActionPoints, ability.SpawnTuning3));
    }

    /// <summary>
    /// Inside the curve 250 gold cost 2.5 crowns, rounded up to 3, and 3 crowns buy 300 gold.
    /// Amounts outside it, such as 1001 gold, 11 crowns or -50 gold, give 1, and so do 0 crowns.
    /// </summary>
    [Theory]
    [InlineData(250, 3, 3, 300)]
    [InlineData(1000, 10, 10, 1000)]
    [InlineData(1001, 1, 11, 1)]
    [InlineData(-50, 1, 0, 1)]
    public void CurrenciesAndCrownsBuyEachOther(int gold, int price, int crowns, int bought)
    {
        var curve = Tables.Prices;
        curve.OnLoadSet(Rows("""{"Gold":0,"crownsCost":0},{"Gold":1000,"crownsCost":10}"""));
        Assert.Equal(
            (price, bought), (curve.GetCrownsValue(RewardType.Gold, gold), curve.GetCrownsConversionValue(RewardType.Gold, crowns)));
        // The rows have no prices for medals, which also gives 1.
        Assert.Equal(1, curve.GetCrownsValue(RewardType.Medals, gold));
    }

    [Fact]
    public void LevelsFollowFromExperience()
    {
        var levels = Tables.PlayerLevels;
        levels.OnLoadSet(Rows("""{"level":1,"xpToNextLevel":100},{"level":2,"xpToNextLevel":200},{"level":3,"xpToNextLevel":400}"""));
        // A level begins exactly at its sum: 99 is still level 1, 100 is level 2, and 100 + 200 =
        // 300 is level 3. Experience beyond the table stays at the last level.
        Assert.Equal([1, 1, 2, 2, 3, 3], new[] { 0, 99, 100, 299, 300, 10000 }.Select(levels.GetLevelForXp));
        // Sums the steps before the level. For level 9, which the table lacks, that is the whole
        // table: 100 + 200 + 400 = 700.
        Assert.Equal([0, 100, 300, 700], new[] { 1, 2, 3, 9 }.Select(levels.XpToReachLevel));
    }

    [Fact]
    public void VaultsCostByTheTimeThatIsLeftAndPromiseTheirPoorestContent()
    {
        var prices = Tables.UnlockPrices;
        prices.OnLoadSet(Rows("""{"secondsRemaining":0,"crownsCost":0},{"secondsRemaining":3600,"crownsCost":10}"""));
        // Prices lie on a line between the rows and are rounded to the nearest crown: 60 seconds
        // cost 0.17 and give 0, 900 cost 2.5 and give 3. Times past the last row keep its price.
        Assert.Equal([0, 3, 5, 10, 10], new[] { 60, 900, 1800, 3600, 7200 }.Select(prices.GetCrownCosts));
        // With a single row there is no line to follow, so its price holds on both sides.
        prices.OnLoadSet(Rows("""{"secondsRemaining":60,"crownsCost":8}"""));
        Assert.Equal([8, 8], new[] { 0, 99 }.Select(prices.GetCrownCosts));

        var rewards = Tables.VaultContents;
        rewards.OnLoadSet(Rows(
            """{"tier":1,"commonCardCount":3,"rareCardCount":1},{"tier":1,"commonCardCount":2,"rareCardCount":2},{"tier":2},{"tier":1}"""));
        // Both filled rows of tier 1 hold 4 cards, the first number. After it come the lowest
        // counts per rarity, 2 common and 1 rare, taken from different rows. The empty fourth row
        // is left out, or it would pull these to 0. A tier without rows gives the default.
        Assert.Equal(new GuaranteedCards(4, 2, 1, 0, 0), rewards.GetGuaranteedCardCounts(1, 0));
        Assert.Equal(default, rewards.GetGuaranteedCardCounts(3, 0));
    }

    [Fact]
    public void ProductsAreShownByTheirOwnRowOrThatOfTheirReward()
    {
        Tables.ProductLooks.OnLoadSet(Rows("""{"productKey":"gold"},{"productKey":"gold.large","rewardType":3},{"rewardType":3}"""));
        // A row whose key fits the product goes before the row that has just the reward type. For
        // Crowns the fitting key belongs to another reward, so there is no match. Row 0 has no
        // reward type and is not used as a fallback for None.
        Assert.Equal([1, 2, null, null],
        [
            Tables.ProductLooks.Find("pack.gold.large", RewardType.Gold)?.Index,
            Tables.ProductLooks.Find("pack.silver", RewardType.Gold)?.Index,
            Tables.ProductLooks.Find("pack.gold.large", RewardType.Crowns)?.Index,
            Tables.ProductLooks.Find("pack.silver", RewardType.None)?.Index,
        ]);
    }

    /// <summary>
    /// The rows are offsets added to the given hex, chosen by whether its column is even or odd.
    /// For column 10 at level 2 the even rows up to that level apply in table order: 10 + 1, 10 + 0
    /// and 10 + 2. Column 11 takes the one odd row, and level 0 has no land.
    /// </summary>
    [Theory]
    [InlineData(2, 10, "11 0, 10 1, 12 0")]
    [InlineData(5, 11, "12 1")]
    [InlineData(0, 10, "")]
    public void LandGrowsByLevel(int level, int column, string hexes)
    {
        Tables.Land.OnLoadSet(Rows("""
            {"playerLevel":1,"x":1},{"playerLevel":1,"y":1},{"playerLevel":2,"x":2},{"playerLevel":3,"x":3},
            {"columnParity":1,"playerLevel":1,"x":1,"y":1}
            """));
        Assert.Equal(hexes, string.Join(", ", Tables.Land.Of(new(column, 0), level).Select(hex => $"{hex.x} {hex.y}")));
    }

    [Fact]
    public void OutpostsPayByTheLastRowOfTheirLevel()
    {
        Tables.OutpostLoot.OnLoadSet(Rows(
            """
            {"encounterType":"camp","level":3,"gold":100},
            {"encounterType":"camp","level":3,"gold":150},
            {"encounterType":"camp","level":4}
            """));
        // Of two rows with the same type and level the later one wins, unlike the search for
        // characters, where the first does.
        Assert.Equal(150, Tables.OutpostLoot.Find(OutpostEncounter.camp, 3)?.Gold);
        Assert.Null(Tables.OutpostLoot.Find(OutpostEncounter.crystalCave, 3));
    }

    [Fact]
    public void DailyBonusesTakeTheKeysOfTheGameService()
    {
        // Keys are accepted as "Type" or "type", and "$count" fills Count; values left out read as
        // 0. Both rows belong to sequence 0 and keep their table order, even though the first has
        // index 1 and the second has none.
        Tables.DailyGifts.OnLoadSet(Rows(
            """{"bonusSequenceIndex":1,"rewards":[{"Type":3,"$count":50}]},{"rewards":[{"type":4,"typeId":7}]}"""));
        var days = Tables.DailyGifts.Sequence(0);
        Assert.Equal(
            [(RewardType.Gold, 50, 0), (RewardType.Crystals, 0, 7)],
            days.Select(day => (day.Rewards[0].Type, day.Rewards[0].Count, day.Rewards[0].TypeId)));
    }

    [Fact]
    public void ATableThatWasNeverBoundSaysSoInsteadOfAnswering()
    {
        // The errors are announced up front because they are logged during the lookups below.
        ExpectError("AvatarDataFacade:Find null 4");
        ExpectError("CardProgressionDataFacade:Find null Rare, 4");
        ExpectError("BasicTuningData:Read null KingdomTuning");
        // An empty document loads without an exception but leaves no rows, so the lookup itself
        // has to log and throw instead of returning null as for an unknown id.
        Tables.Avatars.OnLoadSet("{}");
        Assert.Throws<ArgumentException>(() => Tables.Avatars.Find(4));
        Tables.CardLevels.OnLoadSet("{}");
        Assert.Throws<ArgumentException>(() => Tables.CardLevels.Find(CardRarity.Rare, 4));
        KingdomMapTuningDataFacade.Instance.BasicTuningData.OnLoadSet("{}");
        Assert.Throws<ArgumentException>(() => Tuning.Kingdom);
    }

    [Fact]
    public void ATuningValueThatTheTableLacksIsNamedInTheLog()
    {
        ExpectError("no match for: gateKeeper2Health");
        var facade = KingdomGateKeeperTuningDataFacade.Instance;
        facade.LoadWith(("gateKeeper1Health", 7), ("gateKeeper2Health", 8));
        Assert.Equal((7, 8), (Tuning.GateKeepers.First.Health, Tuning.GateKeepers.Second.Health));
        // Removes one key after it was read as 8. The next read gives -1, so the tuning values
        // follow the current rows and no old value is kept.
        facade.BasicTuningData.Replace([.. facade.BasicTuningData.Rows.Where(row => row.key != "gateKeeper2Health")]);
        Assert.Equal((7, -1), (Tuning.GateKeepers.First.Health, Tuning.GateKeepers.Second.Health));
        Assert.Empty(Tuning.GateKeepers.Second.Milestones);
    }
}
