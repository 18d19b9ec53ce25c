using System.Text.Json.Nodes;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Signs the player in by the device, as soon as the game service can be reached.</summary>
public sealed class DeviceAuthentication : IGameComponent
{
    const string Stopwatch = "DeviceAuthentication";

    bool hasAsked;
    Action? onComplete;
    Action<ErrorContainer>? onFailed;

    public static DeviceAuthentication Instance { get; private set; } = null!;

    static bool ServiceIsThere => BackendManager.Mode != BackendMode.GAMESPARKS || GameSparksHostObject.Instance.Available;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    public void AuthenticateAsync(Action completed, Action<ErrorContainer> failed)
    {
        Breadcrumbs.Add("DeviceAuthentication", false, true);
        (onComplete, onFailed) = (completed, failed);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
    }

    void OnUpdate(object? sender, GameLoopEventArgs frame)
    {
        if (!ServiceIsThere)
        {
            Breadcrumbs.AddNoRepeat("AuthBase:OnUpdate...", false, true);
            return;
        }
        if (!hasAsked) Ask();
        if (!PlayerAuthenticationState.Instance.Authenticated) return;

        EventManager.Instance.SendEvent(new EndTimingEvent(Stopwatch));
        AppState.GameSparksServerConnected = true;
        Listening.End(this);
        onComplete?.Invoke();
    }

    void Ask()
    {
        Breadcrumbs.Add("AuthBase:MakeAuthenticationRequest", false, true);
        hasAsked = true;
        EventManager.Instance.SendEvent(new StartTimingEvent(Stopwatch));
        BackendManager.Instance!.Communicator!.DeviceAuthenticate(BuildRequestConfig(), [], OnAnswer);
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
        };
    }
}
