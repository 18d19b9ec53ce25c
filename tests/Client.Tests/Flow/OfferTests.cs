using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class OfferTests : GameTest
{
    protected override string FirstHold => "level5";

    [Fact]
    public void AHeroStandsBesideHisOfferAndIsGoneWithTheNext()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        PlayUntil(() => ZarnClient.StoreManagerComponent.Instance!.TryGetProducts(SpecialOfferDialog.Crowns, out _), "The store");
        var cards = LocalPlayer.LocalProfile.PlayerCards;
        var (hero, other) = (cards.Find(card => card.CardType == CardType.Hero)!, cards.Find(card => card.CardType != CardType.Hero)!);
        var dialog = GameMenu.Instance!.GetLayout<SpecialOfferDialog>();

        Assert.True(SpecialOfferDialog.Open(SpecialOfferDialog.Crowns, Offer(other, hero)));
        var stage = dialog.offer.stage!;
        Assert.True(stage.hero.IsRunning);
        Assert.Equal("marda-quill", stage.hero.RenderTemplate?.Name);
        dialog.Close();

        Assert.True(SpecialOfferDialog.Open(SpecialOfferDialog.Crowns, Offer(other)));
        Assert.False(stage.hero.IsRunning);
        Assert.True(stage.card.IsRunning);
    }

    [Fact]
    public void WhoComesTooLateIsToldSoAndCanGoOn()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var (player, bought) = (LocalPlayer.LocalProfile, false);
        ZarnClient.ProductPurchased.AddListener(this, (_, _) => bought = true);
        player.Crowns = 50;

        PurchaseConfirmationDialog.Ask(Offer(player.PlayerCards[0]));
        GameMenu.Instance!.GetLayout<PurchaseConfirmationDialog>().confirmButton.Clicked.Send();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The refusal");

        Assert.False(bought);
        Assert.Null(Menu.Dialog);
    }

    static Product Offer(params Card[] cards) => new()
    {
        ProductId = "offer", Name = "Offer", ProductType = ProductType.Soft, Cost = new() { Type = RewardType.Crowns, Count = 50 },
        Rewards = [.. cards.Select(card => new ProductReward { Type = RewardType.Card, TypeId = card.CardId, Count = 1 })],
    };
}
