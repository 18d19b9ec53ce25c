using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The player is at home, and a vault waits there.</summary>
public sealed class FTUETriggerInFortressViewWithVault : FTUEPollingTrigger
{
    public int Tier { get; set; }

    /// <summary>None for any. One that is unlocked and one that has been opened before count alike.</summary>
    public VaultState State { get; set; }

    public bool NoVaultsUnlocking { get; set; }

    public override bool IsTriggered() =>
        FTUEUtilities.IsInMode(typeof(GameModeYourFortressState)) && LocalPlayer.Instance?.Profile is { } player
        && player.Vaults.Exists(vault => vault.Tier == Tier && IsMatchingSearchedVault((VaultState)vault.State))
        && !(NoVaultsUnlocking && player.Vaults.Exists(vault => vault is { Type: (int)VaultType.Raid, State: (int)VaultState.Unlocking }));

    bool IsMatchingSearchedVault(VaultState state) => State switch
    {
        VaultState.None => true,
        VaultState.Unlocked or VaultState.Opened => state is VaultState.Unlocked or VaultState.Opened,
        _ => state == State,
    };
}

/// <summary>What comes out of a vault could become more.</summary>
public sealed class FTUETriggerWhenVaultJuicable : FTUEPollingTrigger
{
    public override bool IsTriggered() => GameMenu.Instance?.GetStack(GameMenuLayoutCollectionID.Screen).TopLayout is VaultRewardsScreen { CanJuice: true };
}
