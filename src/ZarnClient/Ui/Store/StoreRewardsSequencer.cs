using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player has seen everything that he has bought.</summary>
[Offered]
public sealed class StoreRewardsSequenceComplete : StaticBaseEvent<StoreRewardsSequenceComplete>;

/// <summary>Presents the contents of a purchase: currencies fly into the purse, then come new heroes, and then each vault.</summary>
public static class StoreRewardsSequencer
{
    const float TimeToShowCurrency = 0.45f;

    /// <summary>The menu in which somebody looks at what he has bought. When the game starts anew, there is another one.</summary>
    static GameMenu? presentedIn;

    /// <summary>Whether the player buys something or still sees what he has bought. No other window should open by itself then.</summary>
    [Offered]
    public static bool IsCurrentlyHandlingRewards =>
        presentedIn is not null && presentedIn == GameMenu.Instance
        || GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeStoreState)) == true
        || Menu.IsOpen<SpecialOfferDialog>();

    /// <param name="from">The position of the product on the screen.</param>
    /// <param name="flown">Called when the purse isn't needed any more.</param>
    public static async void ShowRewards(List<Reward> rewards, TopLevelCurrencyWidget purse, Vector3 from, Action? flown = null)
    {
        presentedIn = GameMenu.Instance;
        foreach (var reward in rewards)
            if (reward.Type == RewardType.Card && LocalPlayer.LocalProfile.GetPlayerCard(reward.TypeId) is { Level: <= 1 } card
                && card.Count == reward.Count)
            {
                CardUnlocked.SendMessage(card);
            }
        var currencies = rewards.FindAll(IsCurrency);
        foreach (var currency in currencies) purse.Receive(currency.Type, from);
        if (currencies.Count > 0)
            using (Hands.Tie()) await Wait.RealSeconds(TimeToShowCurrency * currencies.Count);
        flown?.Invoke();
        ShowHeroes(rewards);
    }

    /// <summary>Whether the reward contains the hero's first copies.</summary>
    public static bool ShowInHeroUnlockScreen(Card card, Reward reward) =>
        card is { CardType: CardType.Hero, Level: <= 1 } && card.Count == reward.Count;

    static bool IsCurrency(Reward reward) =>
        reward.Type is RewardType.Crowns or RewardType.Gold or RewardType.Crystals or RewardType.Stone or RewardType.PEP;

    static void ShowHeroes(List<Reward> rewards)
    {
        int[] heroes = [.. rewards.Where(reward =>
                reward.Type == RewardType.Card
                && LocalPlayer.LocalProfile.GetPlayerCard(reward.TypeId) is { } card
                && ShowInHeroUnlockScreen(card, reward))
            .Select(reward => reward.TypeId)];
        if (heroes.Length == 0)
        {
            OpenVaults();
            return;
        }
        Menu.Open<PostVaultHeroUnlockScreen>(screen => screen.SetData(heroes, OpenVaults));
    }

    static void OpenVaults() => OpenNext(new(LocalPlayer.LocalProfile.Vaults.Where(vault => vault.Type == VaultType.Store)));

    /// <summary>One that the service refuses to open stays for later.</summary>
    static void OpenNext(Queue<Vault> vaults)
    {
        if (vaults.TryDequeue(out var vault) && VaultRewardsScreen.BeginOpenVault(vault, () => OpenNext(vaults))) return;
        presentedIn = null;
        StoreRewardsSequenceComplete.SendMessage();
    }
}
