using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

public sealed class FTUECommandHideVaultQueryWidget : FTUEImmediateCommand
{
    protected override void Do()
    {
        if (GameMenu.Instance!.TryGetLayout<VaultQueryWidget>(out var query) && query.IsRunning) query.HideWindow();
    }
}

/// <summary>Lets the player open a vault at once for free, with or without a question.</summary>
public sealed class FTUECommandTriggerVaultOpenWithSpeedup : FTUEImmediateCommand
{
    public string VaultId { get; set; } = "";

    /// <summary>The seconds that the question shows; below 0 there is no question.</summary>
    public int VaultUnlockTime { get; set; }

    public int VaultSpeedUpCost { get; set; }

    Vault? Vault => LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Id == VaultId);

    protected override void Do() => Open();

    async void Open()
    {
        if (VaultUnlockTime >= 0 && VaultSpeedUpCost >= 0)
        {
            var left = TimeSpan.FromSeconds(VaultUnlockTime);
            await Menu.Tell(
                "SPEED UP VAULT",
                $"You have {left.Hours:00}:{left.Minutes:00}:{left.Seconds:00} left to unlock this vault. Open it now for FREE!",
                "OK!");
        }
        await House.WhileHandsAreTied(service => service.EarlyUnlockVault(VaultId, isGift: true));
        if (Vault is { } vault && VaultLooks.IsReady(vault)) VaultRewardsScreen.BeginOpenVault(vault);
    }
}
