/*
 * Passes the game's requests to GSProxy, signs the player in and publishes itself as Instance
 * between Create and Destroy. Connect only sends an event, which GameSparksZarnClient answers by
 * opening the connection. The sign-in methods differ in their attributes and timeouts and meet in
 * Authenticate, which waits in the same queue as the other queued requests.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>Sends the operations to the game service, one after another, and handles its messages.</summary>
public sealed partial class GameSparksCommunicator : IGameComponent, IBackendCommunicator
{
    readonly GSProxy gsProxy = new();

    /// <summary>Null while the device answers the requests itself.</summary>
    public static IBackendCommunicator? Instance { get; private set; }

    public long ServerTimeDiff { get; set; }
    /// <summary>
    /// A request stays in the queue while it is being sent, so it still counts here. Requests from
    /// SendDirectly don't count.
    /// </summary>
    public bool RequestsPending => gsProxy.PendingRequestCount > 0;

    public void Create()
    {
        GameSparksHostObject.Instance.ScriptMessage.AddListener(this, GameSparksServerScriptMessage);
        GameSparksHostObject.Instance.TeamChatMessage.AddListener(this, TeamChatMessageListener);
        gsProxy.Create();
        Instance = this;
    }

    public void Destroy()
    {
        // GSProxy ignores answers while Instance is null, so late ones change nothing after this.
        Instance = null;
        gsProxy.Destroy();
    }

    public void Connect()
    {
        // Registered before the connection is opened, so that its first change of availability is
        // passed on. Repeated calls have no effect.
        GameSparksAvailability.Instance.Register();
        EventManager.Instance.SendEvent(new GameSparksCommunicatorConnectionOpenRequest());
    }

    public void SetDeviceId(string id) => EventManager.Instance.SendEvent(new GameSparksSetDeviceIdRequest(id));
    public void EnableEventFloodReporting(bool state) => gsProxy.EnableEventFloodReporting = state;

    public Task<AuthResponse> DeviceAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication) =>
        Authenticate(
            "AuthenticationRequest",
            new { scriptData = requestScriptData, deviceId = GameSparksHostObject.Instance.GetDeviceId() },
            RequestTimeout.Short);

    public Task<AuthResponse> GooglePlayAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication) =>
        Authenticate("GooglePlayConnectRequest", new
        {
            displayName = serverAuthentication["DisplayName"],
            scriptData = requestScriptData,
            redirectUri = ConfigIniDataFacade.Instance.GetStringValue("GameSparksRedirectURI"),
            code = serverAuthentication["AuthCode"],
        }, RequestTimeout.Short);

    public Task<AuthResponse> GameCenterAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication)
    {
        Breadcrumbs.Add("GameCenterAuthenticate:", alwaysLog: true);
        string[] names = ["Key", "Sign", "Salt", "Timestamp", "LocalUserId", "DisplayName"];
        // Missing values are only logged by name; the request is sent nevertheless.
        if (Array.Exists(names, name => serverAuthentication[name] is null))
        {
            var presence = names.Select(name => $"{name}:{serverAuthentication[name] is not null}");
            Log.Message($"Request with missing param(s): {string.Join(", ", presence)}");
        }

        var written = serverAuthentication["Timestamp"]?.ToString();
        var timeout = RequestTimeout.Medium;
        // A missing or unreadable timestamp, such as "12.5", leaves 0 in the variable, and the
        // request goes out with that 0. Each attempt then waits only 500 milliseconds. The copy
        // made by "with" leaves the shared Medium timeout as it is.
        if (!long.TryParse(written, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var timestamp))
        {
            Breadcrumbs.Add($"Convert.ToInt64 not a number:{written}", alwaysLog: true);
            timeout = timeout with { Milliseconds = 500 };
        }
        return Authenticate("GameCenterConnectRequest", new
        {
            scriptData = requestScriptData,
            displayName = serverAuthentication["DisplayName"],
            externalPlayerId = serverAuthentication["LocalUserId"],
            publicKeyUrl = serverAuthentication["Key"],
            signature = serverAuthentication["Sign"],
            salt = serverAuthentication["Salt"],
            timestamp,
        }, timeout);
    }

    Task<(ServiceAnswer Answer, BaseResponseData State)> IBackendCommunicator.Queue(ServiceRequest request, RequestTimeout timeout) =>
        gsProxy.QueueRequest(request, timeout);

    /// <summary>
    /// Goes past the queue, so it can overtake waiting requests. It isn't repeated after a timeout,
    /// and the empty callback discards the answer together with any profile in it.
    /// </summary>
    void IBackendCommunicator.SendDirectly(ServiceRequest request) =>
        GameSparksHostObject.Instance.Send(request, RequestTimeout.Default, _ => { });

    async Task<AuthResponse> Authenticate(string kind, object attributes, RequestTimeout timeout)
    {
        var (answer, state) = await gsProxy.QueueRequest(new(kind, kind, ModelJson.Write(attributes)), timeout);
        if (BackendManager.Instance!.AbandonAccountOnDeviceAuth)
        {
            AppState.ApplicationQuit();
            // This task never completes, so the caller's sign-in doesn't go on with the abandoned
            // account while the application quits.
            return await new TaskCompletionSource<AuthResponse>().Task;
        }
        if (!state.HasErrors) SignInNews.TakeIn(answer);
        // The caller gets the same state object that GSProxy checks for unhandled errors, so
        // ErrorsHandled must be set on it and not on a copy. The user id is empty after an error.
        return new() { BaseResponse = state, UserId = state.HasErrors ? "" : answer.UserId ?? "" };
    }
}
