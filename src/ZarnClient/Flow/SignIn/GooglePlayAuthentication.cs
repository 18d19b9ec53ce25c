using System.Text.Json.Nodes;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Signs the player in by his account, which on a desktop is that of the computer's user.</summary>
public sealed class GooglePlayAuthentication : AuthenticationBase, IGameComponent
{
    public static GooglePlayAuthentication Instance { get; private set; } = null!;

    /// <summary>Whether this start has used the account.</summary>
    public bool Passed { get; private set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    public void AuthenticateAsync(Action completed, Action<ErrorContainer> failed, Action onInvalidCode)
    {
        if (Machine.Current.Account.Code == "")
        {
            Breadcrumbs.Add("GPA:!IsAuthCodeValid", alwaysLog: true);
            onInvalidCode();
            return;
        }
        Passed = true;
        Begin(completed, failed);
    }

    /// <summary>From the next start on the account is used. The game starts anew.</summary>
    public static void Bind()
    {
        var choice = PlayerAuthenticationState.Instance;
        if (choice.HasDeviceAuthenticationPreference) choice.HasDeviceAuthenticationPreference = false;
        else
            Log.Error("08158eb7f03c43dba7b2e8057170ab81: Attempting to bind to google play without current device auth preference.");
        EventManager.Instance.SendEvent(new AppReset());
    }

    protected override async void Send(IBackendCommunicator backend, JsonObject request, Action<BackendResponse.AuthResponse> onAnswer)
    {
        var account = Machine.Current.Account;
        onAnswer(await backend.GooglePlayAuthenticate(request, new() { ["DisplayName"] = account.Name, ["AuthCode"] = account.Code }));
    }
}
