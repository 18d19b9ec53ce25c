using System.Text.Json.Nodes;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void DeviceAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication, Action<AuthResponse> onComplete);
    void GooglePlayAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication, Action<AuthResponse> onComplete);
    void GameCenterAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication, Action<AuthResponse> onComplete);
}
