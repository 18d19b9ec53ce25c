using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Numbers of the fights against the gatekeepers.</summary>
public sealed record GateKeepersTuning
{
    /// <summary>Up to this level the player raids them without paying stone.</summary>
    [Key("gkFreeAttackMaxLevel")] public int FreeUntilLevel { get; init; }

    [Key("1")] public GateKeeperTuning First { get; init; } = new();
    [Key("2")] public GateKeeperTuning Second { get; init; } = new();

    public GateKeeperTuning Of(EventType season) => season == EventType.GateKeeper1 ? First : Second;
}

public sealed record GateKeeperTuning
{
    [Key("gateKeeper{0}Health")] public int Health { get; init; }
    [Key("gateKeeper{0}DailyRaidLimit")] public int DailyRaidLimit { get; init; }

    /// <summary>The damage at which the player wins a vault, rising.</summary>
    [Key("gateKeeper{0}DamageMileStoneRequirements")] public int[] Milestones { get; init; } = [];

    /// <summary>The cards that he brings, another one each season.</summary>
    [Key("gateKeeper{0}specialCardRotationCardId")] public int[] CardRotation { get; init; } = [];

    /// <summary>The stone that each raid of a day costs.</summary>
    [Key("gk{0}MoveCostsInStone")] public int[] RaidPrices { get; init; } = [];
}
