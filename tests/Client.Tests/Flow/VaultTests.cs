/*
 * Opens vaults from the fortress and follows the rewards screen until the player is home again.
 * Open does the common start: it waits for a quiet fortress, opens an unlocked vault and returns
 * the screen with a function that tells whether the closing callback has run. The tests then press
 * buttons by sending their Clicked events and compare the profile before and after. Two tests need
 * no open vault: one watches the colour of a price, the other checks the places that Arrange
 * computes for cards.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Client.Tests.Flow;

public class VaultTests : GameTest
{
    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    [Fact]
    public void EveryPressBringsOutOneThingAndInTheEndThePlayerHasThemAll()
    {
        var (screen, opened) = Open();
        // Read while the vault is already open, so the sums below come out right only if the
        // profile is credited after this point.
        var (gold, cards) = (Profile.Gold, Profile.PlayerCards.Sum(card => card.Count));
        // Each round waits for the newest reward, checks that it is number shown and presses. If
        // the press brings out another, the pool grows and the loop goes on; if the count stays
        // the same, that was the last one.
        for (var shown = 1; ; shown++)
        {
            PlayUntil(() => screen.vaultRewardPool.Allocated is [.., { AnimationFinished: true }], "A reward");
            Assert.Equal(shown, screen.vaultRewardPool.NumAllocated);
            screen.nextButton.Clicked.Send();
            if (screen.vaultRewardPool.NumAllocated == shown) break;
        }
        PlayUntil(() => screen.nextButton.SceneObject.ActiveSelf, "All cards");
        var rewards = screen.vaultRewardPool.Allocated.Select(shown => shown.Reward).ToList();
        Assert.Contains(rewards, reward => reward.Type == RewardType.Card);
        Assert.Equal(gold + Sum(RewardType.Gold), Profile.Gold);
        Assert.Equal(cards + Sum(RewardType.Card), Profile.PlayerCards.Sum(card => card.Count));

        screen.nextButton.Clicked.Send();
        // A vault with a new hero leads through one or more hero screens first, so each of them is
        // closed before the callback is checked.
        PlayUntil(() => Menu.Screen is YourFortressScreen or PostVaultHeroUnlockScreen, "The way back");
        while (Menu.Screen is PostVaultHeroUnlockScreen hero) hero.closeScreenButton.Clicked.Send();
        Assert.True(opened());

        int Sum(RewardType type) => rewards.Where(reward => reward.Type == type).Sum(reward => reward.Count);
    }

    [Fact]
    public void WhoCannotPayForMoreCardsAfterAllStillGetsThoseThatWereThere()
    {
        var (screen, opened) = Open();
        (Profile.Level, Profile.Crystals) = (20, 1000); // the service knows better
        // Presses through the rewards, one at a time, until the offer for more cards appears.
        while (!screen.juicingOffer.ActiveSelf)
        {
            PlayUntil(() => screen.vaultRewardPool.Allocated is [.., { AnimationFinished: true }], "A reward");
            screen.anywhere.Clicked.Send();
        }
        Assert.False(screen.CanJuice); // the next press could still be meant for the last reward
        PlayUntil(() => screen.CanJuice, "The offer");
        // Counted before the refused payment, so the rise checked at the end shows that the
        // vault's own cards arrive in spite of the refusal.
        var cards = Profile.PlayerCards.Sum(card => card.Count);
        screen.juiceItButton.Clicked.Send();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The refusal");
        GameMenu.Instance!.GetLayout<MultiOptionDialog>().SceneObject.GetAllBelow<FluidButton>()
            .First(button => button.SceneObject.ActiveInHierarchy).Clicked.Send();
        // The refusal must leave the offer usable, since the player goes on from it by skipping.
        PlayUntil(() => screen.CanJuice, "The offer, once more");

        screen.skipButton.Clicked.Send();
        PlayUntil(opened, "The end");
        Assert.True(Profile.PlayerCards.Sum(card => card.Count) > cards);
    }

    [Fact]
    public void APriceInCrownsTellsAtAnyTimeWhetherThePlayerCanPay()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        query.SetData(new Vault { Type = VaultType.Raid, Tier = 2 }, TimeSpan.FromHours(1), hideButtons: false);
        query.ShowWindow(Menu.Screen!.RectTransform);
        var button = query.crownsUnlockButton;
        // Going down to 0 and up again tests both changes of colour on a window that stays open.
        // The one frame after each change is all the time the button gets.
        foreach (var crowns in (int[])[1000, 0, 1000])
        {
            Profile.Crowns = crowns;
            Host.Frame(1 / 30f);
            Assert.Equal(Ui.PriceColor(canPay: crowns > 0), button.goldCost.Color);
        }
    }

    [Fact]
    public void TheWorldIsThereAgainAfterAVaultThatWasOpenedWhileTheLastOneStillClosed()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        // Camera and air are what the vault replaces; both are compared with these values at the
        // end.
        var before = (World.Camera, World.Stage.Air);
        var vault = Profile.Vaults.First(vault => vault.State == VaultState.Unlocked);
        // The second round starts right after Close, without a wait, so the first screen may still
        // be closing when the second one opens.
        for (var opened = 0; opened < 2; opened++)
        {
            Assert.True(VaultRewardsScreen.BeginOpenVault(vault));
            PlayUntil(() => Menu.Screen is VaultRewardsScreen { vaultRewardPool.NumAllocated: > 0 }, "The first reward");
            Assert.NotEqual(before.Camera, World.Camera);
            Menu.Screen!.Close();
        }
        // Being back on the fortress screen isn't enough: a rewards screen that is still closing
        // would keep its layout active.
        PlayUntil(() => Menu.Screen is YourFortressScreen && !GameMenu.Instance!.HasActiveLayout<VaultRewardsScreen>(), "The end");
        Host.Frame(1 / 30f);
        Assert.Equal(before, (World.Camera, World.Stage.Air));
    }

    [Theory]
    [InlineData(1, 1), InlineData(4, 1), InlineData(9, 2), InlineData(30, 3)]
    public void CardsLieSideBySideAndNoneSticksOut(int count, int rows)
    {
        var room = new Vector2(1800, 590);
        var (places, scale) = VaultRewardsScreen.Arrange(count, room);
        // Rows are counted by distinct heights, so 9 cards must share exactly two values of Y.
        Assert.Equal(rows, places.Select(place => place.Y).Distinct().Count());
        Assert.Equal(count, places.Distinct().Count());
        // Places are centres measured from the middle of the room, and 134 by 188 is half a card
        // at full scale. At scale 1 a centre may lie at most 900 - 134 = 766 to the side and 295 -
        // 188 = 107 up or down.
        Assert.All(places, place =>
            Assert.True(Math.Abs(place.X) + 134 * scale <= room.X / 2 && Math.Abs(place.Y) + 188 * scale <= room.Y / 2));
    }

    /// <summary>Opens the vault that every new player has.</summary>
    (VaultRewardsScreen Screen, Func<bool> Opened) Open()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        var done = false;
        Assert.True(VaultRewardsScreen.BeginOpenVault(Profile.Vaults.First(vault => vault.State == VaultState.Unlocked), () =>
            done = true));
        var screen = (VaultRewardsScreen)Menu.Screen!;
        PlayUntil(() => screen.vaultRewardPool.NumAllocated > 0, "The first reward");
        // The function reads done anew at each call, so callers see the callback even though it
        // runs long after Open has returned.
        return (screen, () => done);
    }
}
