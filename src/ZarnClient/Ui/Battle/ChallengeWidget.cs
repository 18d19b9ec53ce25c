/*
 * Looks at the profile about once a second and shows either the challenge button or the vault that
 * replaces it. When the current challenge has run out, it asks the server for the next one and
 * looks again after the answer. Clicking stores the challenge's refresh time as seen, which ends
 * its call for attention, and then sends the message that starts the defence.
 */
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The button for the daily challenge, which can be won once at each portal. A vault that challenges have filled takes its place until it
/// is opened.
/// </summary>
public sealed class ChallengeWidget : FluidLayout
{
    const float FailedRetryDelay = 30;

    static readonly CTAKey Key = new(CTACategory.ChallengeRootButton);

    public required FluidButton button;
    public required EventTimerView sign;
    public required DisplayVault displayVault;

    float untilNextLook;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static int UnlockLevel => Tuning.Unlocks.Challenge;

    /// <summary>
    /// Uses the server's time, so a wrong device clock doesn't shift the countdown. Zero or
    /// negative means that the challenge has run out.
    /// </summary>
    static TimeSpan Left => BackendManager.ServerTimestampToDateTime(Profile.ChallengeRefreshTs) - BackendManager.UtcNowServerAdjusted;

    protected override void InitViews() => button.Clicked.Add(OnClick);
    protected override void OnEnable() => untilNextLook = 0;

    protected override void OnUpdate()
    {
        if ((untilNextLook -= Engine.GameTime.RealDelta) > 0) return;
        untilNextLook = 1;
        Refresh();
        if (Profile.Level < UnlockLevel || Left > TimeSpan.Zero) return;
        // Set before the request, so that the looks of the next 30 seconds don't send another
        // while this one is pending.
        untilNextLook = FailedRetryDelay;
        AskForNext();
    }

    async void AskForNext()
    {
        await House.Service.GetChallengeStatus();
        // Success shows on the next frame. Otherwise the full delay starts again from the answer,
        // not from the request.
        untilNextLook = Left > TimeSpan.Zero ? 0 : FailedRetryDelay;
    }

    void Refresh()
    {
        var vault = BonusVault.GetVault(BonusVault.BonusVaultTier.Goddess);
        button.SceneObject.SetActive(vault is null);
        // Hands over the vault only when it is another one, not on each look. Opening it calls
        // Refresh at once, so the button needn't wait for the next look.
        if (displayVault.Vault?.Id != vault?.Id) displayVault.SetData(vault, onVaultOpen: Refresh);
        displayVault.SceneObject.SetActive(vault is not null);
        var isLocked = Profile.Level < UnlockLevel;
        // The first obstacle wins: level, then a missing or expired challenge, then no open
        // portal. An empty text means that the button can be pressed.
        var reason = isLocked ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_CHALLENGE_UNLOCK_TIP", UnlockLevel)
            : Profile.ActiveChallenge == 0 || Left <= TimeSpan.Zero ? "$CHALLENGE_WAITING_FOR_SYNC"
            : ChallengePortalSelectionScreen.OpenPortals.Any() ? ""
            : "$CHALLENGE_NO_PORTAL_BODY";
        button.SetInteractable(reason.Length == 0, reason);
        var calls = CTAComponent.Instance;
        // The refresh time identifies the challenge: a new one has another time and is news again
        // until clicked.
        var isNews = reason.Length == 0
            && calls?.GetCustomUserData(CTACustomUserDataKey.LastSeenVisitors) != Profile.ChallengeRefreshTs;
        calls?.Toggle(Key, (int)CTATypeChallenge.ChallengeAvailable, isNews, sessionOnly: false);
        calls?.Toggle(Key, (int)CTATypeChallenge.UnopenedChallengeVault, vault is not null, sessionOnly: false);
        // The countdown stays hidden while the challenge is news. A locked button shows its unlock
        // level here instead.
        sign.SceneObject.SetActive(isLocked || Left > TimeSpan.Zero && !isNews);
        if (isLocked) sign.SetUnlockLevel(UnlockLevel);
        else sign.SetTimer(Left, isRunning: reason.Length == 0);
    }

    static void OnClick()
    {
        // each day's visitors leave at another time
        CTAComponent.Instance?.SetCustomUserData(CTACustomUserDataKey.LastSeenVisitors, Profile.ChallengeRefreshTs);
        CombatEntryEventStartDefensiveBattle.SendMessage(Tables.Challenges[Profile.ActiveChallenge], -1);
    }
}
