/*
 * Polls the shared sign-in state and acts on the first result it finds, once, guarded by
 * handledAuthCompletion. An accepted player goes on to GameModeDeserializeFortressSave, or the app
 * is reset if the manifest has newer content. A server error or an unusable account is sent out as
 * ClientAuthenticationFailed, and the mode isn't left.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.GameModes;

/// <summary>Waits for the result of the sign-in. If it was refused, the game stays in this mode and shows the reason.</summary>
public sealed class GameModePlayerAuthenticationCompletion : StartUpStep
{
    /// <summary>
    /// The count is stored under this exact text, so another spelling would lose it.
    /// </summary>
    const string FailsInARow = "PlayePrefKeyConsecutiveAuthenticationFails";

    bool handledAuthCompletion;

    protected override void Update(float seconds)
    {
        if (handledAuthCompletion) return;
        var signIn = PlayerAuthenticationState.Instance;
        // Acceptance is tested first, so it wins even if an error is stored as well.
        if (signIn.Authenticated)
        {
            // On the first start the chosen way to sign in has to be stored, too.
            if (AppState.Instance.InstallLaunch && !signIn.Complete) return;
            handledAuthCompletion = true;
            Preferences.SetInt(FailsInARow, 0);
            // Cleared on each accepted sign-in. StartWithNewerContent sets it to 1 again when a
            // reset is needed for newer content.
            Preferences.DeleteKey(AssetBundleDependenciesManifest.KeyHasNewer);
            if (AssetBundleLoader.Instance.Manifest.HasNewer) StartWithNewerContent();
            else AuthenticationPassed();
        }
        else if (AuthenticationState.Instance.GameSparksServerError is { } error)
        {
            handledAuthCompletion = true;
            HandleGameSparksServerError(error);
        }
        else if (AuthenticationState.Instance.RequireAppExitErrorHandling is { } noAccount)
        {
            handledAuthCompletion = true;
            EventManager.Instance.SendEvent(new ClientAuthenticationFailed(noAccount));
        }
    }

    static void StartWithNewerContent()
    {
        Breadcrumbs.Add("de6f934f29694b48aab20d1a493b3e7f: newer meta manifest found, trigger app reset");
        Preferences.SetInt(AssetBundleDependenciesManifest.KeyHasNewer, 1);
        // Resets are otherwise unblocked in GameModeStartupCompleted, which this path doesn't
        // reach, so it has to be done here before the reset is flagged.
        AppResetStateController.UnBlock(0);
        AppResetStateController.FlagReset();
    }

    static void AuthenticationPassed()
    {
        BackendManager.Instance!.ErrorHandler!.Enable();
        SystemInfoReporter.SubmitOnce();
        if (LocalPlayer.Instance?.Profile is { } profile)
        {
            profile.FixupRaidPartyCards();
            LevelUpWidget.Begin();
        }
        else Log.Error("AuthenticationPassed: null LocalPlayer.Instance.Profile");
        EventManager.Instance.SendEvent(new PlayerAuthenticationSuccess());
        GoTo<ZarnCore.GameModes.GameModeDeserializeFortressSave>();
    }

    static void HandleGameSparksServerError(ErrorContainer error)
    {
        // The count is kept in the preferences, so it runs on over several starts until a sign-in
        // is accepted. The first failure stores 1 and logs no count, the next stores 2 and logs
        // it.
        var fails = Preferences.GetInt(FailsInARow) + 1;
        Preferences.SetInt(FailsInARow, fails);
        if (fails > 1) Log.Error($"Consecutive authentication fail count. {fails}");

        var line = $"Msg:{error.Message}, Code:{error.Code}, GSProcessDuration:{error.EventDuration}";
        // A system error leaves only a breadcrumb, while a refusal or any other code is logged as
        // an error.
        if (error.ErrorCode == ErrorCode.AuthFailed) Log.Error($"LogFailedGameSparksAuthRequestCodeAuthFailed: {line}");
        else if (error.ErrorCode == ErrorCode.SystemError)
            Breadcrumbs.Add($"LogFailedGameSparksAuthRequestCodeSystemError: {line}", alwaysLog: true);
        else Log.Error($"LogFailedGameSparksAuthRequestDefault: {line}");

        EventManager.Instance.SendEvent(new ClientAuthenticationFailed(error));
        // The event already carries the error, so it can be cleared here. Otherwise a later
        // sign-in would find the old refusal.
        AuthenticationState.Instance.GameSparksServerError = null;
    }
}
