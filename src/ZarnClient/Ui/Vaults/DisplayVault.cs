using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// A vault or an empty slot for one. It shows the time until the vault is unlocked. A press opens the vault or shows its contents.
/// </summary>
public sealed class DisplayVault : Component
{
    public const string Ready = "Ready", Waiting = "Waiting";

    public required FluidButton button;
    public required ButtonLook look;
    public required FluidImage vaultImage;
    public required FluidText caption;

    /// <summary>The number of free vaults that can be opened.</summary>
    public required FluidText vaultCountText;

    /// <summary>Shown if the slot has no vault.</summary>
    public required SceneObject emptyPlace;

    /// <summary>Plays <see cref="Ready"/> and <see cref="Waiting"/>.</summary>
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
        animator.Play(ready ? Ready : Waiting, 0, Math.Clamp(phase, 0, 1));
        ShowTexts();
    }

    public void OpenVault()
    {
        if (Vault is not null) VaultRewardsScreen.BeginOpenVault(Vault, onVaultOpen);
    }

    protected override void OnEnable() => button.Clicked.Add(this, OnClicked);

    protected override void OnUpdate()
    {
        if (Vault is null) return;
        ShowTexts();
        if (Vault.State != (int)VaultState.Unlocking || VaultLooks.CalcRemainingLockTime(Vault) > TimeSpan.Zero) return;
        Vault.State = (int)VaultState.Unlocked;
        if (OnUnlockTimerComplete is { } complete) complete();
        else SetData(Vault, 0, onVaultOpen);
    }

    bool IsAwaitingStart => Vault is { Type: (int)VaultType.Guild, State: (int)VaultState.Locked };

    void OnClicked()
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
        var ready = VaultLooks.IsReady(Vault!);
        caption.Text = ready
            ? "$VAULT_STATE_UNLOCKED"
            : Utility.FormatTimerText(VaultLooks.CalcRemainingLockTime(Vault!), Vault!.State == (int)VaultState.Unlocking);
        var count = ready && Vault!.Type == (int)VaultType.Free ? LocalPlayer.LocalProfile.UnlockedOrOpenFreeVaults.Count : 0;
        vaultCountText.Transform.Parent!.SceneObject.SetActive(count > 0);
        vaultCountText.Text = $"{count}/2";
    }
}
