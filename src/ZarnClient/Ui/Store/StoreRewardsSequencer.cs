using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Presents the contents of a purchase: first new heroes, then each vault.</summary>
public static class StoreRewardsSequencer
{
    public static void ShowRewards(Product product, List<Reward> rewards)
    {
        int[] heroes = [.. rewards.Where(reward =>
                reward.Type == (int)RewardType.Card
                && LocalPlayer.LocalProfile.GetPlayerCard(reward.TypeId) is { } card
                && ShowInHeroUnlockScreen(card, reward))
            .Select(reward => reward.TypeId)];
        if (heroes.Length == 0)
        {
            OpenVaults();
            return;
        }
        var screen = GameMenu.Instance!.GetLayout<PostVaultHeroUnlockScreen>();
        screen.SetData(heroes, OpenVaults);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Screen).PushLayout(screen);
    }

    /// <summary>Whether the reward contains the hero's first copies.</summary>
    public static bool ShowInHeroUnlockScreen(Card card, Reward reward) =>
        card is { CardType: CardType.Hero, Level: <= 1 } && card.Count == reward.Count;

    static void OpenVaults()
    {
        if (LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Type == (int)VaultType.Store) is { } vault)
            VaultRewardsScreen.BeginOpenVault(vault, OpenVaults);
    }
}
