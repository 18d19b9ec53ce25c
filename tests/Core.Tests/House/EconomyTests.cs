/*
 * Checks what the player can earn, open and buy, and that the service refuses what isn't due.
 * Tests often change House.Profile, the service's truth, directly and then send requests;
 * LocalPlayer.LocalProfile is the game's copy, which follows through the answers. Where a price is
 * worked out from that copy, SyncCompleteProfile has to run first. Time moves only through
 * PassTime, and Restart followed by SignIn shows what outlives a session.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class EconomyTests : HouseTest
{
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    [Fact]
    public void AVaultShowsTheSameUntilItIsHandedOver()
    {
        SignIn();
        var free = Profile.Vaults.First(vault => vault.State == VaultState.Unlocked);
        var shown = Ask(Backend.StartOpenVault(free.Id)).Rewards;
        Assert.NotEmpty(shown);
        Restart();
        SignIn();
        var again = Ask(Backend.StartOpenVault(free.Id)).Rewards;
        // The contents are settled by the first opening, so starting again can't be used to draw
        // something better.
        Assert.Equal(shown.Select(Describe), again.Select(Describe));

        var gold = Profile.Gold;
        Ask(Backend.CompleteOpenVault(free.Id, false, []));
        // Showing the rewards pays nothing; the gold is added on completion, and only once. A
        // second completion answers with no rewards.
        Assert.Equal(gold + shown.Where(reward => reward.Type == RewardType.Gold).Sum(reward => reward.Count), Profile.Gold);
        AssertInStep();
        Assert.Empty(Ask(Backend.CompleteOpenVault(free.Id, false, [])).Rewards);
        AssertInStep();

        // Turns a reward into a tuple, which is compared by value, so two answers can be equal
        // although their objects differ.
        static (RewardType, int, int) Describe(Reward reward) => (reward.Type, reward.TypeId, reward.Count);
    }

    [Fact]
    public void ALessonOpensOneLockedVaultForNothing()
    {
        SignIn();
        var crowns = Profile.Crowns;
        // Both vaults are put straight into the service's profile, alike but for their ids, so
        // only the earlier gift can explain why the second one is refused.
        foreach (var id in (string[])["first", "second"])
            House.Profile!.Vaults.Add(new() { Id = id, Type = VaultType.Raid, Tier = 2, State = VaultState.Locked, UnlockDuration = 3600 });
        Assert.False(Ask(Backend.EarlyUnlockVault("first", isGift: true)).BaseResponse.HasErrors);
        Assert.True(Ask(Backend.EarlyUnlockVault("second", isGift: true)).BaseResponse.HasErrors);
        Assert.Equal(crowns, Profile.Crowns);
        Assert.NotEmpty(Ask(Backend.StartOpenVault("first")).Rewards);
    }

    [Fact]
    public void ReportsOfEditsAreTaken()
    {
        SignIn();
        Assert.False(Ask(Backend.FortressBuildEvent("""{"id":"move"}""", "")).BaseResponse.HasErrors);
    }

    [Fact]
    public void CrownsPayForTheCrystalsThatAreMissingForMoreCards()
    {
        SignIn();
        (House.Profile!.Crystals, House.Profile.Crowns) = (4, 20);
        // Brings the new balances to the game's copy, from which the price below is worked out.
        Ask(Backend.SyncCompleteProfile("test"));
        var free = Profile.Vaults.First(vault => vault.State == VaultState.Unlocked);
        var shown = Ask(Backend.StartOpenVault(free.Id)).Rewards;
        // The price is 60 crystals and the player has 4. Those are spent, and 2 crowns cover the
        // missing 56, which leaves 0 crystals and 20 - 2 = 18 crowns.
        var price = Profile.CalculateExpectedCosts(RewardType.Crystals, 60);
        var given = Ask(Backend.CompleteOpenVault(free.Id, true, price)).Rewards;
        // The paid opening hands over the cards already shown and two more.
        Assert.Equal(Cards(shown) + 2, Cards(given));
        Assert.Equal((0, 18), (Profile.Crystals, Profile.Crowns));
        AssertInStep();

        static int Cards(List<Reward> rewards) => rewards.Where(reward => reward.Type == RewardType.Card).Sum(reward => reward.Count);
    }

    [Fact]
    public void AWinchFillsByTheClockAndOnlyWhatFitsIsTaken()
    {
        SignIn();
        var winch = Profile.Harvesters.Single().RoomId;
        PassTime(TimeSpan.FromHours(2));
        var gold = Profile.Gold;
        Ask(Backend.CollectFromHarvester(winch));
        // A range, because the yield depends on the clock, which need not stand at exactly two
        // hours.
        Assert.InRange(Profile.Gold - gold, 50, 70);
        AssertInStep();

        gold = Profile.Gold;
        Ask(Backend.CollectFromHarvester(winch));
        // No time has passed since the last collection, so there is nothing to take.
        Assert.Equal(gold, Profile.Gold);
    }

    [Fact]
    public void AnUpgradedCellarHoldsMoreAtOnce()
    {
        SignIn();
        House.Profile!.Gold = 1000;
        var before = CoreUtilities.CalculateFortressCapacity(House.Profile, CurrencyType.Gold);
        // Finds a card whose room stores gold by asking the storage table, so the test doesn't
        // depend on a certain card.
        var cellar = House.Profile.FortressDeck!.First(card =>
            Tables.Storages.Find(card.TargetId, card.Level, CurrencyType.Gold) is not null);
        House.Profile.GetPlayerCard(cellar.CardId)!.Count = 50;
        // Gold and copies were changed on the service only, and the expected cost is worked out
        // from the game's copy, so that has to catch up first.
        Ask(Backend.SyncCompleteProfile("test"));
        Ask(Backend.UpgradeCard(
            cellar.CardId, Profile.CalculateExpectedCosts(RewardType.Gold, CardUtilities.GetUpgradeCost(cellar)!.Value.Amount)));
        var capacity = CoreUtilities.CalculateFortressCapacity(House.Profile, CurrencyType.Gold);
        Assert.True(capacity > before);
        // The game must reach the same capacity by itself from its own copy of the deck.
        Assert.Equal(CoreUtilities.CalculateFortressCapacity(Profile, CurrencyType.Gold), capacity);
    }

    [Fact]
    public void AVaultPassHalvesLocksUntilTheDaysOfAllPassesAreOver()
    {
        SignIn();
        House.Profile!.Crowns = 1000;
        for (var pass = 0; pass < 2; pass++)
            Ask(Backend.PurchaseWithSoftCurrency("a-weeks-pass"));
        AssertInStep();
        var held = Profile.PlayerSubscriptions[SubscriptionType.VaultSpeedUp];
        // A second pass adds its seven days to the end of the first instead of starting beside it.
        Assert.Equal(TimeSpan.FromDays(14), TimeSpan.FromMilliseconds(held.ExpirationTs - held.SubscribedTs));
        Assert.Equal(1800, LockOf("first"));

        PassTime(TimeSpan.FromDays(15));
        // The pass object taken before is asked again: it goes by the clock and needs no new
        // request to run out.
        Assert.False(held.Active);
        Assert.Equal(3600, LockOf("second"));

        // Replaces the raid vaults with a fresh one of 3600 seconds and returns what
        // StartUnlockingVault makes of it: 1800 while a pass runs, 3600 without.
        int LockOf(string id)
        {
            House.Profile!.Vaults.RemoveAll(vault => vault.Type == VaultType.Raid);
            House.Profile.Vaults.Add(
                new() { Id = id, Type = VaultType.Raid, Tier = 2, State = VaultState.Locked, UnlockDuration = 3600 });
            Ask(Backend.StartUnlockingVault(id));
            return House.Profile.Vaults.Single(vault => vault.Id == id).UnlockDuration;
        }
    }

    [Fact]
    public void ThePresentsOfTheFirstWeeksComeOnlyOnce()
    {
        SignIn();
        var weeks = new List<int>();
        for (var day = 0; day < 7 * 8; day++)
        {
            PassTime(TimeSpan.FromDays(1));
            // Read before the day's bonus is taken, on days 0, 7 and so on up to 49, which gives
            // eight entries. Sequences 0 to 3 come once, after which 4 and 5 take turns.
            if (day % 7 == 0) weeks.Add(Profile.LoginBonus!.SequenceId);
            Assert.NotEmpty(Ask(Backend.GetDailyBonus()).Rewards);
        }
        Assert.Equal([0, 1, 2, 3, 4, 5, 4, 5], weeks);
        AssertInStep();
    }

    [Fact]
    public void AnOfferIsBoughtOnceAndComesAgainWithItsNextSale()
    {
        SignIn();
        House.Profile!.Crowns = 1000;
        var offer = Offers().First();
        Assert.True(offer.ExpirationTs > BackendManager.UtcNowServerAdjustedTs);
        Assert.NotEmpty(Buy());
        Assert.Equal(1000 - offer.Cost!.Count, Profile.Crowns);
        AssertInStep();
        Assert.DoesNotContain(Offers(), other => other.ProductId == offer.ProductId);
        // Buying again while the offer is used up gives nothing and, as the next line shows, costs
        // nothing.
        Assert.Empty(Buy());
        Assert.Equal(1000 - offer.Cost.Count, Profile.Crowns);

        // Eight weeks later the offer is on sale again, and the earlier purchase no longer stands
        // in the way.
        PassTime(TimeSpan.FromDays(7 * 8));
        Assert.Contains(Offers(), other => other.ProductId == offer.ProductId);
        Assert.NotEmpty(Buy());

        List<Product> Offers() =>
            Ask(Backend.GetProductList(null, true)).SoftCurrencyProducts
                .FindAll(product => product.Category == "Special");
        // Uses the offer found at the start, so all three purchases are of the same product.
        List<Reward> Buy() =>
            Ask(Backend.PurchaseWithSoftCurrency(offer.ProductId!)).Rewards;
    }

    /// <summary>Each request asks for something that isn't due, isn't the player's, or for a wrong price.</summary>
    public static TheoryData<string, string> Cheats => new()
    {
        { "UpgradeCard", """{"data":{"cardId":"71009","expectedCurrencyCosts":[{"type":3,"count":50}]}}""" },
        { "UpgradeCard", """{"data":{"cardId":"71001","expectedCurrencyCosts":[{"type":3,"count":50}]}}""" },
        { "StartOpenVault", """{"id":"v-2"}""" },
        { "StartUnlockingVault", """{"id":"v-2"}""" },
        { "CompleteOpenVault", """{"data":{"id":"v-1","juiced":true}}""" },
        { "CollectFromHarvester", """{"roomId":"104"}""" },
        { "BuyFortressLayout", "{}" },
        { "ActivateFortressLayout", """{"layoutKey":"fort_2"}""" },
        { "BuyPlayBoost", """{"data":{"boostId":1}}""" },
        { "PurchaseWithSoftCurrency", """{"data":{"tolmProductId":"a-wagon-of-gold"}}""" },
        { "UpdateAvatar", """{"data":{"avatarName":"little-queen"}}""" },
        { "UpdateRaidParty", """{"raidDeck":{"deckIndex":0,"active":true,"cards":[71009]}}""" },
        { "UpdateRaidParty", """{"raidDeck":{"deckIndex":0,"active":true,"cards":[71001,71001]}}""" },
        { "UpdateRaidParty", """{"raidDeck":{"deckIndex":-1,"active":true}}""" },
        { "KingdomUpdateRaidParty", """{"raidDeck":{"deckIndex":2,"active":true,"cards":[71001]}}""" },
        { "UpdatePlayBoostSlots", """{"data":{"slots":[{"boostId":1}]}}""" },
        { "UpdatePlayBoostSlots", """{"data":{"slots":7}}""" },
        { "FindCampaignOpponent", """{"data":{"chapterId":2,"levelId":1}}""" },
        { "CollectFromMissionPlus", """{"data":{"missionInternalId":1}}""" },
        { "DefensiveCombatComplete", """{"data":{"portalIndex":0,"battleType":1}}""" },
        { "DefensiveCombatComplete", """{"data":{"battleType":0,"chapterId":1,"levelId":1,"attackerStars":0,"defenderStars":3}}""" },
        { "CombatComplete", """{"battleResults":{"battleId":"b-99","attackerStars":3}}""" },
        { "SaveFortress", """{"description":"","data":"{\"Rooms\":[],\"Items\":[]}"}""" },
        { "SaveFortress", """{"description":"","data":"{\"Rooms\":[{\"typeHashId\":9,\"x\":-5,\"y\":900}],\"Items\":[]}"}""" },
        { "SaveFortress", """{"description":"","data":{"Rooms":7}}""" },
    };

    [Theory]
    [MemberData(nameof(Cheats))]
    public void CheatingIsAnErrorThatChangesNothingAndBringsTheTruth(string eventKey, string attributes)
    {
        SignIn();
        var before = Truth();
        // The request goes to the house as raw text, since some of these cases don't even have the
        // right shape. Cutting off the first brace joins the attributes to the envelope:
        // {"id":"v-2"} becomes {"eventKey":"StartOpenVault","id":"v-2"}.
        var answer = new ServiceAnswer(House.Answer(new(
            ServiceRequest.EventKind, eventKey, $"{{\"eventKey\":\"{eventKey}\",{attributes[1..]}")));
        Assert.Equal(before, Truth());
        // The refusal must be a considered one; an answer that speaks of an internal failure
        // doesn't count.
        Assert.DoesNotContain("internal", answer.Text);
        Assert.True(answer.HasErrors);
        // The true profile comes with the error, so the game can drop whatever it had assumed.
        Assert.NotNull(answer.ScriptData?.Member("playerProfile"));

        string Truth()
        {
            // Works on a copy made through JSON, so that clearing ServerTime leaves the service's
            // profile alone. That field is cleared because it may move between the two snapshots
            // without anything having been changed.
            var profile = ModelJson.Read<PlayerProfile>(ModelJson.Write(House.Profile!));
            profile.ServerTime = 0;
            return ModelJson.Write(profile);
        }
    }
}
