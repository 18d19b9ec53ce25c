/*
 * Sends game messages such as purchases and upgrades, then reads back the event book and checks
 * which lines they caused. Book finishes the book and parses its file, one JSON object a line;
 * Name and Figure pick the event name and a parameter out of such a line. The tests first wait for
 * the fortress, then send, and read the book last.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class TelemetryTests : GameTest
{
    protected override string FirstHold => "level5";

    [Fact]
    public void TheBookTellsWhatWasPaidAndReceived()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var card = LocalPlayer.LocalProfile.PlayerCards[0];
        Sell("GoldPurchase", new ProductReward { Type = RewardType.Gold, Count = 500 });
        // Set after the gold sale and before two equal card sales. The first of these must be told
        // as "deeplink" and the second as "shop", so the mark has to wear off after one purchase.
        StoreManagerComponent.Instance!.AccessedFromDeepLink = true;
        Sell("card", new ProductReward { Type = RewardType.Card, TypeId = card.CardId, Count = 2 });
        Sell("card", new ProductReward { Type = RewardType.Card, TypeId = card.CardId, Count = 2 });

        var told = Book();
        // Gold is told as an event of its own. It must not appear as a transaction too, since the
        // check below expects exactly two of those, from the card sales.
        Assert.Equal(500, Assert.Single(told, line => Name(line) == "goldPurchased").Figure("goldCollected").GetInt32());
        var purchases = told.Where(line => Name(line) == "transaction").ToList();
        Assert.Equal(["deeplink", "shop"], purchases.Select(line => line.Figure("source").GetString()));
        var spent = purchases[0].Figure("productsSpent").GetProperty("virtualCurrencies")[0];
        Assert.Equal(("Crowns", "PREMIUM", 50),
            (spent.GetProperty("name").GetString(), spent.GetProperty("type").GetString(), spent.GetProperty("amount").GetInt32()));

        static void Sell(string id, ProductReward reward) => TelemetrySendStorePurchase.SendMessage(
            new()
            {
                ProductId = id, ProductType = ProductType.Soft, Rewards = [reward],
                Cost = new() { Type = RewardType.Crowns, Count = 50 },
            }, [reward]);
    }

    [Fact]
    public void ANewHeroIsToldWithHisAbilitiesAndAFailureReachesNobody()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CardUnlocked.SendMessage(LocalPlayer.LocalProfile.PlayerCards.Find(card => card.CardType == CardType.Hero)!);
        // Announced before the message with a null argument, whose failure is expected to be
        // reported as this error and not to reach the sender.
        ExpectError("An event could not be recorded");
        TelemetryPlayBoostUsed.SendMessage(null!, "", 1);

        var upgrades = Book().Where(line => Name(line) == "cardUpgraded").ToList();
        Assert.Equal("Hero", upgrades[0].Figure("cardType").GetString());
        // The hero's own line comes first, and the lines after it belong to his abilities, which
        // name him as their champion.
        Assert.All(upgrades[1..], line => Assert.Equal("Ability", line.Figure("cardType").GetString()));
        var hero = upgrades[0].Figure("cardName").GetString();
        Assert.All(upgrades[1..], line => Assert.Equal(hero, line.Figure("championName").GetString()));
        // Assert.All passes on an empty list, so without this a hero told without abilities would
        // go unnoticed.
        Assert.True(upgrades.Count > 1);
        Assert.All(upgrades, line => Assert.Equal(0, line.Figure("goldSpent").GetInt32()));
    }

    [Fact]
    public void TheBookTellsWhatUpgradedStoragesHold()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        const int seat = 741606294, goldCellar = 1214619520;
        // The order matters: the seat's line is upgrades[0] and the cellar's is upgrades[1] in the
        // checks below.
        foreach (var card in (int[])[seat, goldCellar]) CardUpgraded.SendMessage(new() { CardId = card, Level = 2 }, 50, 0, 5);

        var upgrades = Book().Where(line => Name(line) == "cardUpgraded").Select(line => line.GetProperty("parameters")).ToList();
        // The first upgrade must tell all three storages, in this order and with no other figure
        // whose name ends in "Storage".
        Assert.Equal(
            ["goldStorage", "pepStorage", "crystalStorage"],
            upgrades[0].EnumerateObject().Select(figure => figure.Name).Where(name => name.EndsWith("Storage")));
        // The expected figure is looked up in the tables at level 2, the level sent above, so a
        // change of the rules doesn't break the test.
        Assert.Equal(
            Tables.Storages.Find(Tables.Cards[goldCellar].TargetId, 2, CurrencyType.Gold)!.Capacity,
            upgrades[1].GetProperty("goldStorage").GetInt32());
    }

    [Fact]
    public void TheBookTellsWhatStoneWasBoughtFor()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // Each button text must be turned into the source at the same place in the list below.
        foreach (var button in (string[])["$BTN_REPAIR", "$TEXT_KINGDOMS_MOVE_FORTRESS", "$BTN_UPGRADE"])
            TelemetryDeepLinkPurchase.SendMessage([new() { Type = RewardType.Stone, Count = 5 }], button);
        Assert.Equal(
            ["kingdomRepair", "kingdomMove", "kingdomUpgrade"],
            Book().Where(line => Name(line) == "deepLinkPurchase").Select(line => line.Figure("source").GetString()));
    }

    static string Name(JsonElement line) => line.GetProperty("event").GetString()!;

    static List<JsonElement> Book()
    {
        // The upload and the end come before the read, so the events have to be sent by then.
        // Tests call this once, as their last step before the checks.
        EventBook.Upload();
        EventBook.End();
        return [.. File.ReadLines(EventBook.FilePath).Select(line => JsonElement.Parse(line))];
    }
}

static class BookLines
{
    public static JsonElement Figure(this JsonElement line, string name) => line.GetProperty("parameters").GetProperty(name);
}
