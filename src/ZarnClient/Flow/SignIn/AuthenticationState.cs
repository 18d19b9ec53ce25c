using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>The sign-in failed; whoever shows the start screens tells the player why.</summary>
public sealed class ClientAuthenticationFailed(ErrorContainer error) : GameEvent
{
    public ErrorContainer Error => error;
}

/// <summary>Keeps a refusal of the game service until the start has dealt with it, and remembers who played last.</summary>
public sealed class AuthenticationState : IGameComponent
{
    public static AuthenticationState Instance { get; private set; } = null!;

    public ErrorContainer? GameSparksServerError { get; set; }

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        Instance = this;
    }

    public void Destroy() => Instance = null!;

    static void OnPlayerProfileUpdated(object? sender, EventArgs arguments)
    {
        var current = ((PlayerProfileUpdated)sender!).Current;
        if (current.PlayerId != LocalPlayer.Instance?.Profile?.PlayerId) return;
        if (!string.IsNullOrEmpty(current.PlayerId)) Preferences.SetString(KVPStore.KeyPlayerProfileLastPlayerId, current.PlayerId);
        if (!string.IsNullOrEmpty(current.PlayerName)) Preferences.SetString(KVPStore.KeyPlayerProfileLastPlayerName, current.PlayerName);
    }
}
