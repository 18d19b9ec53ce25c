using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>A player who takes part in a battle.</summary>
public interface IPlayer
{
    PlayerProfile? Profile { get; set; }
}

/// <summary>The player at this device. His profile is null until he has signed in.</summary>
public sealed class LocalPlayer : IGameComponent, IPlayer
{
    public static LocalPlayer? Instance { get; private set; }

    /// <summary>Only for code that runs after the sign-in.</summary>
    public static PlayerProfile LocalProfile => Instance!.Profile!;

    public PlayerProfile? Profile { get; set; }

    public void Create()
    {
        Instance = this;
        AttackingPlayer.SetInstance(this);
    }

    public void Destroy() => Instance = null;
}

/// <summary>The attacker of the current or next battle.</summary>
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

    /// <summary>The service's id of the battle against this opponent.</summary>
    public string? BattleId { get; set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;
}

/// <summary>What happened while the player was away, until it was shown to him.</summary>
public sealed class RecentActivityComponent : IGameComponent
{
    public List<BattleSummary> RecentAttacks { get; set; } = [];
    public List<WYWASummary> WYWAEvents { get; set; } = [];

    /// <summary>The component; it is made when it is first needed.</summary>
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
