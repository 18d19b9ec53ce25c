/*
 * Begins one sign-in, by device or by Google Play account, and records how it ended in
 * PlayerAuthenticationState, which the start-up modes poll. Start picks the way and passes the
 * matching handlers to DeviceAuthentication or GooglePlayAuthentication. The success handlers
 * store the way that worked. Each handler ends by setting Complete, so Complete only means that
 * the attempt is over, not that the player was accepted.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Chooses how to sign in: by the device, unless the player has chosen his account.</summary>
public static class AuthenticationSelector
{
    static PlayerAuthenticationState State => PlayerAuthenticationState.Instance;

    public static void Start()
    {
        // Has to come before the request: with an empty account code the invalid-code handler runs
        // inside AuthenticateAsync, and a later reset would wipe out its Complete.
        State.Complete = false;
        if (State is { HasGooglePlayAuthenticated: true, HasDeviceAuthenticationPreference: true })
            Log.Error("Both HasGooglePlayAuthenticated and HasDeviceAuthenticationPreference");
        // An install launch goes by device whatever is stored. After Bind has cleared the
        // preference, the next ordinary start falls through to the account.
        if (AppState.Instance.InstallLaunch || State.HasDeviceAuthenticationPreference)
        {
            Breadcrumbs.Add("HasDeviceAuthenticationPreference", alwaysLog: true);
            DeviceAuthentication.Instance.AuthenticateAsync(HandleDeviceAuth_Success, HandleDeviceAuth_Failed);
            return;
        }
        Breadcrumbs.Add("!HasDeviceAuthenticationPreference", alwaysLog: true);
        GooglePlayAuthentication.Instance.AuthenticateAsync(
            HandleGooglePlayAuth_Success, HandleGooglePlayAuth_ConnectRequestFailed, HandleGooglePlayAuth_InvalidServerAuthCode);
    }

    static void HandleDeviceAuth_Success()
    {
        Breadcrumbs.Add("HandleDeviceAuth_Success", alwaysLog: true);
        // Written before Complete, because on an install launch the completion mode waits for
        // Complete to be sure that this choice is stored.
        State.HasDeviceAuthenticationPreference = true;
        State.Complete = true;
    }

    static void HandleDeviceAuth_Failed(ErrorContainer error) => Fail("DeviceAuthenticationRequest", error);

    static void HandleGooglePlayAuth_Success()
    {
        Breadcrumbs.Add("HandleGooglePlayAuth_Success", alwaysLog: true);
        State.HasGooglePlayAuthenticated = true;
        State.Complete = true;
    }

    static void HandleGooglePlayAuth_ConnectRequestFailed(ErrorContainer error) => Fail("GooglePlayConnectRequest", error);

    static void HandleGooglePlayAuth_InvalidServerAuthCode()
    {
        Breadcrumbs.Add("HandleGooglePlayAuth_InvalidServerAuthCode", alwaysLog: true);
        // GameModePlayerAuthenticationCompletion polls this and passes it on as
        // ClientAuthenticationFailed.
        AuthenticationState.Instance.RequireAppExitErrorHandling = new() { Message = "InvalidServerAuthCode", Code = "AUTH_FAILED" };
        State.Complete = true;
    }

    /// <summary>
    /// Both stored flags stay as they were, so a failed request doesn't change the way to sign in.
    /// </summary>
    static void Fail(string request, ErrorContainer error)
    {
        Breadcrumbs.Add(
            $"GS event {request} failed: Msg:{error.Message}, Code:{error.Code}, GSProcessDuration:{error.EventDuration}", alwaysLog: true);
        State.Complete = true;
    }
}
