/*
 * Begin stores the two callbacks and hooks OnUpdate to the game loop, which waits until the
 * service is available and then sends one request through the derived class's Send. OnAnswer sorts
 * the reply: success sets the shared Authenticated flag, on which OnUpdate finishes, a redirect
 * asks for a new connection, and other errors go to the failure callback.
 */
using System.Text.Json.Nodes;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Asks the game service to let the player in, as soon as it can be reached.</summary>
public abstract class AuthenticationBase
{
    const string Stopwatch = "DeviceAuthentication";

    /// <summary>
    /// Keeps OnUpdate from sending a request each frame. Only a redirect clears it, so no other
    /// error is followed by a new request from here.
    /// </summary>
    bool hasAsked;
    Action? onComplete;
    Action<ErrorContainer>? onFailed;

    protected void Begin(Action completed, Action<ErrorContainer> failed)
    {
        (onComplete, onFailed) = (completed, failed);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
    }

    protected abstract void Send(IBackendCommunicator backend, JsonObject request, Action<BackendResponse.AuthResponse> onAnswer);

    void OnUpdate()
    {
        if (!GameSparksHostObject.Instance.Available)
        {
            Breadcrumbs.AddNoRepeat("AuthBase:OnUpdate...", true);
            return;
        }
        if (!hasAsked) Ask();
        if (!PlayerAuthenticationState.Instance.Authenticated) return;

        EventManager.Instance.SendEvent(new EndTimingEvent(Stopwatch));
        AppState.GameSparksServerConnected = true;
        // Comes before the callback and stops the updates; otherwise the flag, still set, would
        // lead to onComplete again in the next frame.
        Listening.End(this);
        onComplete?.Invoke();
    }

    void Ask()
    {
        Breadcrumbs.Add("AuthBase:MakeAuthenticationRequest", alwaysLog: true);
        // Set before Send, so that a redirect answered at once can clear it and isn't overwritten.
        hasAsked = true;
        EventManager.Instance.SendEvent(new StartTimingEvent(Stopwatch));
        Send(House.Service, BuildRequestConfig(), OnAnswer);
    }

    void OnAnswer(BackendResponse.AuthResponse answer)
    {
        var state = answer.BaseResponse;
        var error = state.ErrorContainer;
        state.ErrorsHandled = true;
        EventManager.Instance.SendEvent(new AuthenticationCompleted(answer.UserId, !state.HasErrors));
        if (!state.HasErrors) PlayerAuthenticationState.Instance.Authenticated = true;
        else if (error is { ErrorCode: ErrorCode.Redirect, Data: { } elsewhere })
        {
            // Lets OnUpdate ask again once the service is available. A redirect without data
            // doesn't come here but counts as a failure.
            hasAsked = false;
            EventManager.Instance.SendEvent(new GameSparksCommunicatorRecreateConnectionRequest(
                elsewhere.GetProperty("gameApiKey").GetString(), elsewhere.GetProperty("gameApiSecret").GetString()));
        }
        else
        {
            TelemetryDeviceAuthError.SendMessage(error.ErrorCode.ToString());
            AuthenticationState.Instance.GameSparksServerError = error;
            onFailed?.Invoke(error);
        }
    }

    static JsonObject BuildRequestConfig()
    {
        var build = Versioning.Instance.BuildManifest;
        // The UTC offset is sent in whole hours only: 5 for UTC+5:30 and -3 for UTC-3:30.
        return new()
        {
            ["fortressVersion"] = 1,
            ["replayVersion"] = 1,
            ["utcOffset"] = TimeZoneInfo.Local.GetUtcOffset(Clock.UtcNow).Hours,
            ["buildConfig"] = "Release",
            ["buildVersion"] = build.buildNumber,
            ["scmCommitId"] = build.scmCommitId,
            ["buildStartTime"] = build.buildStartTime,
            ["branchline"] = "RL",
            ["lcid"] = LanguageSelection.Instance.ISOCode,
            ["platform"] = "Android",
            ["deviceId"] = GameSparksHostObject.Instance.GetDeviceId(),
            ["accountCode"] = Machine.Current.Account.Code,
        };
    }
}
