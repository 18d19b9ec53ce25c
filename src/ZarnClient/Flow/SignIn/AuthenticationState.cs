using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>The sign-in has failed. The start screens show the reason to the player.</summary>
public sealed class ClientAuthenticationFailed(ErrorContainer error) : GameEvent
{
    public ErrorContainer Error => error;
}

/// <summary>Stores the service's refusal until the start has handled it, and who has played last.</summary>
public sealed class AuthenticationState : IGameComponent
{
    public static AuthenticationState Instance { get; private set; } = null!;

    public ErrorContainer? GameSparksServerError { get; set; }

    /// <summary>The player's account can't be used, so the game has to be started again.</summary>
    public ErrorContainer? RequireAppExitErrorHandling { get; set; }

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        Instance = this;
    }

    public void Destroy() => Instance = null!;

    static void OnPlayerProfileUpdated(PlayerProfileUpdated update)
    {
        var current = update.Current;
        if (current.PlayerId != LocalPlayer.Instance?.Profile?.PlayerId) return;
        if (!string.IsNullOrEmpty(current.PlayerId)) Preferences.SetString(PreferenceKeys.LastPlayerId, current.PlayerId);
        if (!string.IsNullOrEmpty(current.PlayerName)) Preferences.SetString(PreferenceKeys.LastPlayerName, current.PlayerName);
    }
}
