/*
 * Declares the sign-in requests by device, Google Play and Game Center, which take the script data
 * and the authentication data as JSON objects and have no default body here.
 */
using System.Text.Json.Nodes;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<AuthResponse> DeviceAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication);
    Task<AuthResponse> GooglePlayAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication);
    Task<AuthResponse> GameCenterAuthenticate(JsonObject requestScriptData, JsonObject serverAuthentication);
}
