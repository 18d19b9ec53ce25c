using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The stored battle that is being watched. It takes the attacker's role.</summary>
public sealed class ReplayStateComponent : IGameComponent, IPlayer
{
    public static ReplayStateComponent? Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<ReplayStateComponent?> own = new();

    public Battle? Battle { get; private set; }
    public Replay? Replay { get; private set; }
    public PlayerProfile? Profile { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;

    public void Populate(Battle battle, Replay? replay, PlayerProfile attacker) => (Battle, Replay, Profile) = (battle, replay, attacker);
}
