/*
 * Signs in with a device request: AuthenticateAsync hands the callbacks to the inherited Begin,
 * and Send supplies the backend call and passes its answer to onAnswer.
 */
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Signs the player in by the device.</summary>
public sealed class DeviceAuthentication : AuthenticationBase, IGameComponent
{
    public static DeviceAuthentication Instance { get; private set; } = null!;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    public void AuthenticateAsync(Action completed, Action<ErrorContainer> failed)
    {
        Breadcrumbs.Add("DeviceAuthentication", alwaysLog: true);
        Begin(completed, failed);
    }

    /// <summary>
    /// The second argument stays empty, where the account's version passes a name and a code.
    /// </summary>
    protected override async void Send(IBackendCommunicator backend, JsonObject request, Action<BackendResponse.AuthResponse> onAnswer) =>
        onAnswer(await backend.DeviceAuthenticate(request, []));
}
