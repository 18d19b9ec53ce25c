using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>How far the sign-in of this start has come.</summary>
public sealed class PlayerAuthenticationState : IGameComponent
{
    public static PlayerAuthenticationState Instance { get; private set; } = null!;

    /// <summary>The game service has taken the player in.</summary>
    public bool Authenticated { get; set; }

    /// <summary>Nothing more will be tried.</summary>
    public bool Complete { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;
}
