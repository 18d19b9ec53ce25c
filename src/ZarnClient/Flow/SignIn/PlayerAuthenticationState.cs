using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The progress of the current sign-in.</summary>
public sealed class PlayerAuthenticationState : IGameComponent
{
    public static PlayerAuthenticationState Instance { get; private set; } = null!;

    /// <summary>The game service has accepted the player.</summary>
    public bool Authenticated { get; set; }

    /// <summary>The sign-in has ended, successfully or not.</summary>
    public bool Complete { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;
}
