/*
 * Checks the store's special cases: the figure beside an offer, a purchase that is refused, and a
 * vault that doesn't open. Offer builds a product of the given cards for 50 crowns. Service keeps
 * hold of the server the game talks to, so that a test can change the profile there and have it
 * synchronised to the client.
 */
using HouseServer;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class OfferTests : GameTest
{
    HouseService service = null!;

    protected override string FirstHold => "level5";

    protected override IGameService Service(IGameService house) => service = (HouseService)house;

    [Fact]
    public void AHeroStandsBesideHisOfferAndIsGoneWithTheNext()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        PlayUntil(() => ZarnClient.StoreManagerComponent.Instance!.TryGetProducts(SpecialOfferDialog.Crowns, out _), "The store");
        var cards = LocalPlayer.LocalProfile.PlayerCards;
        var (hero, other) = (cards.Find(card => card.CardType == CardType.Hero)!, cards.Find(card => card.CardType != CardType.Hero)!);
        var dialog = GameMenu.Instance!.GetLayout<SpecialOfferDialog>();

        // The hero comes second among the rewards and still has to be the one on the stage.
        Assert.True(SpecialOfferDialog.Open(SpecialOfferDialog.Crowns, Offer(other, hero)));
        var stage = dialog.offer.stage!;
        Assert.True(stage.hero.IsRunning);
        Assert.Equal("marda-quill", stage.hero.RenderTemplate?.Name);
        dialog.Close();

        // The same stage serves the next offer, so the hero from before has to be stopped when
        // only a card is shown.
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
        // Exactly the price, so the client has no lack of crowns to object to and the refusal
        // comes only after confirming.
        player.Crowns = 50;

        PurchaseConfirmationDialog.Ask(Offer(player.PlayerCards[0]));
        GameMenu.Instance!.GetLayout<PurchaseConfirmationDialog>().confirmButton.Clicked.Send();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The refusal");

        Assert.False(bought);
        Assert.Null(Menu.Dialog);
    }

    [Fact]
    public void ABoughtVaultThatStaysShutIsTriedOnce()
    {
        // The change to the store waits until the fortress has finished its own screens.
        PlayUntil(() => ZarnClient.YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeStoreState));
        PlayUntil(() => Menu.Screen is StoreScreen { IsInShownState: true }, "The store");
        // The vault is added to the server's profile, not the client's, and reaches the player
        // with the sync.
        service.House.Profile!.Vaults.Add(new() { Id = "shut", Type = VaultType.Store, Tier = 14, State = VaultState.Locked });
        ZarnClient.House.Service.SyncCompleteProfile("");
        PlayUntil(() => LocalPlayer.LocalProfile.Vaults.Exists(vault => vault.Id == "shut"), "The vault");
        var isOver = false;
        StoreRewardsSequenceComplete.AddListener(this, () => isOver = true);
        // There are no rewards to show, only the locked vault. If the sequencer tried it again and
        // again, the completion message wouldn't come and the wait would fail.
        StoreRewardsSequencer.ShowRewards([], null!, default);
        PlayUntil(() => isOver, "The end");
    }

    static Product Offer(params Card[] cards) => new()
    {
        ProductId = "offer", Name = "Offer", ProductType = ProductType.Soft, Cost = new() { Type = RewardType.Crowns, Count = 50 },
        Rewards = [.. cards.Select(card => new ProductReward { Type = RewardType.Card, TypeId = card.CardId, Count = 1 })],
    };
}
