using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// A vault or an empty slot for one. It shows the time until the vault is unlocked. A press opens the vault or shows its contents.
/// </summary>
public sealed class DisplayVault : Component
{
    public const string Ready = "Ready", Waiting = "Waiting", Unlocking = "Unlocking";

    public required FluidButton button;
    public required ButtonLook look;
    public required FluidImage vaultImage;

    /// <summary>The state or the time left, and above it what can be done about it.</summary>
    public required FluidText caption, infoText;

    /// <summary>The number of free vaults that can be opened.</summary>
    public required FluidText vaultCountText;

    /// <summary>Shown if the slot has no vault.</summary>
    public required SceneObject emptyPlace;

    /// <summary>Shown if a play can open the vault sooner.</summary>
    public required SceneObject playMark;

    /// <summary>Plays the states above.</summary>
    public required Animator animator;

    Action? onVaultOpen;

    public Vault? Vault { get; private set; }

    /// <summary>Called when the vault's remaining time has run out.</summary>
    public Action? OnUnlockTimerComplete { get; set; }

    public bool Interactable { get => button.Interactable; set => button.Interactable = value; }

    /// <param name="phase">The starting point of the animation from 0 to 1, so that vaults next to each other don't hop at the same
    /// time.</param>
    /// <param name="onVaultOpen">Called when the player has seen the contents.</param>
    public void SetData(Vault? vaultData, float phase = 0, Action? onVaultOpen = null)
    {
        (Vault, this.onVaultOpen) = (vaultData, onVaultOpen);
        button.SceneObject.SetActive(vaultData is not null);
        emptyPlace.SetActive(vaultData is null);
        if (vaultData is null) return;
        button.Interactable = true;
        vaultImage.Sprite = VaultLooks.PictureOf(vaultData.Tier);
        vaultImage.Material = IsAwaitingStart ? Ui.Greyed : null;
        var ready = VaultLooks.IsReady(vaultData);
        look.Faces = Ui.Faces(ready ? "blue" : "night");
        animator.Play(ready ? Ready : vaultData.State == VaultState.Unlocking ? Unlocking : Waiting, 0, Math.Clamp(phase, 0, 1));
        ShowTexts();
    }

    public void OpenVault()
    {
        if (Vault is not null) VaultRewardsScreen.BeginOpenVault(Vault, onVaultOpen);
    }

    protected override void OnEnable() => button.Clicked.Add(this, Press);

    protected override void OnUpdate()
    {
        if (Vault is null) return;
        ShowTexts();
        if (Vault.State != VaultState.Unlocking || VaultLooks.CalcRemainingLockTime(Vault) > TimeSpan.Zero) return;
        Vault.State = VaultState.Unlocked;
        if (OnUnlockTimerComplete is { } complete) complete();
        else SetData(Vault, 0, onVaultOpen);
    }

    bool IsAwaitingStart => Vault is { Type: VaultType.Guild, State: VaultState.Locked };

    public void Press()
    {
        if (VaultLooks.IsReady(Vault!)) OpenVault();
        else if (IsAwaitingStart) GameMenu.Instance!.ToolTip(vaultImage.Transform.Position, "$GUILD_VAULT_CLOSE_QUERY");
        else
        {
            var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
            query.SetData(this);
            query.ShowWindow(RectTransform);
        }
    }

    void ShowTexts()
    {
        var (vault, remaining) = (Vault!, VaultLooks.CalcRemainingLockTime(Vault!));
        var ready = VaultLooks.IsReady(vault);
        var (info, main) = ready ? ("", "$VAULT_STATE_UNLOCKED")
            : IsAwaitingStart ? ($"$VAULT_NAME_{vault.Tier}", TimeOf(remaining))
            : vault.State == VaultState.Unlocking ? (vault.Type == VaultType.Raid ? PriceOf(remaining) : "", TimeOf(remaining))
            : VaultLooks.HasUnlockingRaidVault() ? ("$VAULT_STATE_LOCKED_CROWNS", PriceOf(remaining))
            : ("$VAULT_STATE_LOCKED_TIME", TimeOf(remaining));
        (infoText.Text, caption.Text) = (info, main);
        infoText.Transform.Parent!.SceneObject.SetActive(info != "");
        var count = ready && vault.Type == VaultType.Free ? LocalPlayer.LocalProfile.UnlockedOrOpenFreeVaults.Count : 0;
        vaultCountText.Transform.Parent!.SceneObject.SetActive(count > 0);
        vaultCountText.Text = $"{count}/2";
        playMark.SetActive(
            vault.State == VaultState.Unlocking && !ready && AdProviderHelper.IsRewardedAdAvailable
            && LocalPlayer.LocalProfile.PlaysFor(AdActions.vaultSpeedUp)?.IsLeft(BackendManager.UtcNowServerAdjustedTs) == true);
    }

    string TimeOf(TimeSpan remaining) => Utility.FormatTimerText(remaining, Vault!.State == VaultState.Unlocking);

    /// <summary>What it costs to open the vault now.</summary>
    static string PriceOf(TimeSpan remaining) => StringTableComponent.Instance!.LocalizeFormat(
        "$CROWNS_PREFIX", Tables.UnlockPrices.GetCrownCosts((int)Math.Max(0, remaining.TotalSeconds)));
}
