using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The player sees his home, with nothing over it, and has a vault.</summary>
public sealed class FTUETriggerInFortressViewWithVault : FTUEPollingTrigger
{
    public int Tier { get; set; }

    /// <summary>None for any state. Unlocked vaults and those that were already opened count as the same.</summary>
    public VaultState State { get; set; }

    public bool NoVaultsUnlocking { get; set; }

    public override bool IsTriggered() =>
        GameMenu.Instance is { IsInView: true } menu
        && Menu.Screen is YourFortressScreen { IsInShownState: true }
        && LocalPlayer.Instance?.Profile is { } player
        && player.Vaults.Exists(vault => vault.Tier == Tier && IsSearched(vault, State))
        && !(NoVaultsUnlocking && player.Vaults.Exists(vault => vault is { Type: VaultType.Raid, State: VaultState.Unlocking }));

    public static bool IsSearched(Vault vault, VaultState state) => state switch
    {
        VaultState.None => true,
        VaultState.Unlocked or VaultState.Opened => VaultLooks.IsReady(vault),
        _ => vault.State == state,
    };
}

/// <summary>The player can get more out of a vault that he is opening.</summary>
public sealed class FTUETriggerWhenVaultJuicable : FTUEPollingTrigger
{
    public override bool IsTriggered() =>
        Menu.Screen is VaultRewardsScreen { CanJuice: true };
}
