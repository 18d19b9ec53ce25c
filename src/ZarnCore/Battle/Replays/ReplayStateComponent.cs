using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The stored battle that is being watched. It takes the attacker's role.</summary>
public sealed class ReplayStateComponent : WorldComponent<ReplayStateComponent>, IPlayer
{
    public Battle? Battle { get; private set; }
    public Replay? Replay { get; private set; }
    public PlayerProfile? Profile { get; set; }

    public void Populate(Battle battle, Replay? replay, PlayerProfile attacker) => (Battle, Replay, Profile) = (battle, replay, attacker);
}
