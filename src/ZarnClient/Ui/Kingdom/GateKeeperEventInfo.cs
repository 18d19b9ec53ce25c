using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>What is different between the fights against the two gatekeepers.</summary>
/// <param name="Suffix">What his texts have behind the common part of their names.</param>
/// <param name="Key">How the names of his rules begin.</param>
public sealed record GateKeeperEventInfo(
    EventType EventType, VaultType MilestoneVaultType, int MilestoneVaultTier, string Suffix, string Key)
{
    static readonly GateKeeperEventInfo[] Events =
    [
        new(EventType.GateKeeper1, VaultType.GateKeeperDamageMilestone, 15, "", "gateKeeper1"),
        new(EventType.GateKeeper2, VaultType.GateKeeper2DamageMilestone, 16, "2", "gateKeeper2"),
    ];

    static KingdomGateKeeperTuningDataFacade Tuning => KingdomGateKeeperTuningDataFacade.Instance;

    public string NameKey => $"$TEXT_GATEKEEPER{Suffix}";
    public string TitleKey => $"$TEXT_BOSS_GK{Suffix}_INFO_TITLE";
    public string DescriptionKey => $"$TEXT_BOSS_GK{Suffix}_INFO_BODY";
    public int Health => Tuning.GetIntValue($"{Key}Health");
    public int DailyRaidLimit => Tuning.GetIntValue($"{Key}DailyRaidLimit");

    /// <summary>The damage at which the player wins a vault, rising.</summary>
    public int[] Milestones => Tuning.GetIntArrayValue($"{Key}DamageMileStoneRequirements") ?? [];

    /// <summary>The cards that he brings, another one each season.</summary>
    public int[] CardRotation => Tuning.GetIntArrayValue($"{Key}specialCardRotationCardId") ?? [];

    public static GateKeeperEventInfo GetEventInfo(EventType type) => Array.Find(Events, info => info.EventType == type) ?? Events[0];

    /// <summary>What the player's guild has done to him, as far as is known.</summary>
    public int DamageOf(Guild? guild) => (EventType == EventType.GateKeeper1 ? guild?.GateKeeper1 : guild?.GateKeeper2)?.Damage ?? 0;
}
