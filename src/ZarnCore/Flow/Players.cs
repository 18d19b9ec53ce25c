using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>A player who takes part in a battle.</summary>
public interface IPlayer
{
    PlayerProfile? Profile { get; set; }
}

/// <summary>The player at this device. His profile is null until he has signed in.</summary>
public sealed class LocalPlayer : WorldComponent<LocalPlayer>, IPlayer
{
    /// <summary>Only for code that runs after the sign-in.</summary>
    public static PlayerProfile LocalProfile => Instance!.Profile!;

    public PlayerProfile? Profile { get; set; }

    /// <summary>
    /// Whether something waits for a player who comes back: a vault that has opened, a harvester that is at least half full, new missions,
    /// or a guild's invitation.
    /// </summary>
    public bool HasNonCombatEventNotifications =>
        Profile is { } profile
        && (profile.HasNewMissions || profile.GuildInvites is { Count: > 0 } || profile.ReadyRaidVaults.Any()
            || CoreUtilities.FilledHarvesters(profile).Any());

    public override void Create()
    {
        base.Create();
        AttackingPlayer.SetInstance(this);
    }
}

/// <summary>The attacker of the current or next battle.</summary>
public sealed class AttackingPlayer : IGameComponent
{
    public static IPlayer? Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<IPlayer?> own = new();

    public static void SetInstance(IPlayer? attacker) => Instance = attacker;

    public void Create() => Instance = null;
    public void Destroy() => Instance = null;
}

public sealed class DefendingPlayer : WorldComponent<DefendingPlayer>, IPlayer
{
    public PlayerProfile? Profile { get; set; }

    /// <summary>The service's id of the battle against this opponent.</summary>
    public string? BattleId { get; set; }
}
