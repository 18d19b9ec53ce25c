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
        Instance = null;
        gsProxy.Destroy();
    }

    public void Connect()
    {
        GameSparksAvailability.Instance.Register();
        EventManager.Instance.SendEvent(new GameSparksCommunicatorConnectionOpenRequest());
    }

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

    Task<(ServiceAnswer Answer, BaseResponseData State)> IBackendCommunicator.Queue(ServiceRequest request, RequestTimeout timeout) =>
        gsProxy.QueueRequest(request, timeout);

    async Task<AuthResponse> Authenticate(string kind, object attributes, RequestTimeout timeout)
    {
        var (answer, state) = await gsProxy.QueueRequest(new(kind, kind, ModelJson.Write(attributes)), timeout);
        if (!state.HasErrors) SignInNews.TakeIn(answer);
        return new() { BaseResponse = state, UserId = state.HasErrors ? "" : answer.UserId ?? "" };
    }
}
