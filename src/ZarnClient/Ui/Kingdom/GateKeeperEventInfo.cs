using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>What is different between the fights against the two gatekeepers.</summary>
/// <param name="Suffix">What his texts have behind the common part of their names.</param>
public sealed record GateKeeperEventInfo(EventType EventType, VaultType MilestoneVaultType, int MilestoneVaultTier, string Suffix)
{
    static readonly GateKeeperEventInfo[] Events =
    [
        new(EventType.GateKeeper1, VaultType.GateKeeperDamageMilestone, 15, ""),
        new(EventType.GateKeeper2, VaultType.GateKeeper2DamageMilestone, 16, "2"),
    ];

    public string NameKey => $"$TEXT_GATEKEEPER{Suffix}";
    public string TitleKey => $"$TEXT_BOSS_GK{Suffix}_INFO_TITLE";
    public string DescriptionKey => $"$TEXT_BOSS_GK{Suffix}_INFO_BODY";
    public GateKeeperTuning Rules => Tuning.GateKeepers.Of(EventType);

    public static GateKeeperEventInfo GetEventInfo(EventType type) => Array.Find(Events, info => info.EventType == type) ?? Events[0];

    /// <summary>What the player's guild has done to him, as far as is known.</summary>
    public int DamageOf(Guild? guild) => (EventType == EventType.GateKeeper1 ? guild?.GateKeeper1 : guild?.GateKeeper2)?.Damage ?? 0;

    /// <summary>The share of his health that a guild has left him.</summary>
    public float HealthLeftBy(Guild? guild) => Math.Max(0, 1 - (float)DamageOf(guild) / Rules.Health);
}
