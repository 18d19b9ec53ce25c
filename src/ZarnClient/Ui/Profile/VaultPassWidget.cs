/*
 * Works out on each update whether the pass is active and shows either the remaining time or the
 * button to the store, never both.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>How long the player's vault pass is still valid, or the way to the store for those who have none.</summary>
public sealed class VaultPassWidget : Component
{
    public const string Shelf = "Subscription";

    public required FluidText timeLeft;
    public required FluidButton getButton, infoButton;

    protected override void OnEnable()
    {
        getButton.Clicked.Add(this, () => GameMenu.Instance!.GoToStore(Shelf));
        infoButton.Clicked.Add(this, () =>
            InfoDialogue.DisplayInfoDialogue("$TEXT_SUBSCRIPTION_INFO_HEADER", "$TEXT_VAULT_SUBSCRIPTION_INFO"));
        // Sets the views at once, so that they don't show an old state until the first update.
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        // A missing player, profile or subscription gives null, which counts as no valid pass,
        // just like an inactive one.
        var pass = LocalPlayer.Instance?.Profile?.PlayerSubscriptions.GetValueOrDefault(SubscriptionType.VaultSpeedUp);
        var isValid = pass is { Active: true };
        getButton.SceneObject.SetActive(!isValid);
        timeLeft.SceneObject.SetActive(isValid);
        if (!isValid) return;
        // Measured against the server's clock: with expiry at 12:00 and server time 10:30, an hour
        // and a half is formatted.
        timeLeft.Text = StringTableComponent.Instance!.LocalizeFormat(
            "$TEXT_SUBSCRIPTION_EXPIRES",
            Utility.FormatTimerText(pass!.UTCExpirationDate - BackendManager.UtcNowServerAdjusted, animating: true));
    }
}
