using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Somebody who takes part in a battle.</summary>
public interface IPlayer
{
    PlayerProfile? Profile { get; set; }
}

/// <summary>Whoever sits before the screen. He has no profile until he has signed in.</summary>
public sealed class LocalPlayer : IGameComponent, IPlayer
{
    public static LocalPlayer? Instance { get; private set; }

    /// <summary>For code that only runs after sign-in.</summary>
    public static PlayerProfile LocalProfile => Instance!.Profile!;

    public PlayerProfile? Profile { get; set; }

    public void Create()
    {
        Instance = this;
        AttackingPlayer.SetInstance(this);
    }

    public void Destroy() => Instance = null;
}

/// <summary>Knows who attacks in the current or next battle.</summary>
public sealed class AttackingPlayer : IGameComponent
{
    public static IPlayer? Instance { get; private set; }

    public static void SetInstance(IPlayer? attacker) => Instance = attacker;

    public void Create() => Instance = null;
    public void Destroy() => Instance = null;
}

public sealed class DefendingPlayer : IGameComponent, IPlayer
{
    public static DefendingPlayer? Instance { get; private set; }

    public PlayerProfile? Profile { get; set; }

    /// <summary>The service's name for the battle against this opponent.</summary>
    public string? BattleId { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;
}

/// <summary>What happened while the player was away, until he has seen it.</summary>
public sealed class RecentActivityComponent : IGameComponent
{
    public List<BattleSummary> RecentAttacks { get; set; } = [];
    public List<WYWASummary> WYWAEvents { get; set; } = [];

    /// <summary>Made when there is first something to tell.</summary>
    public static RecentActivityComponent Existing() =>
        GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var existing)
            ? existing
            : GameComponentFactory.Instance.CreateComponent<RecentActivityComponent>();

    public void AddAttack(BattleSummary attack) => RecentAttacks.Add(attack);

    public void Create() { }

    public void Destroy()
    {
        RecentAttacks = [];
        WYWAEvents = [];
    }
}
