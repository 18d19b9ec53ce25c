using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Numbers of the kingdom map.</summary>
public sealed record KingdomTuning
{
    public int MapWidth { get; init; }
    public int MapHeight { get; init; }
    public int HexGroupWidth { get; init; }
    public int HexGroupHeight { get; init; }

    // raid parties and their heroes
    public int RaidPartyCount { get; init; }
    [Key("healthRegenHPPerSecond")] public int HealthPerSecond { get; init; }
    [Key("healthRegenKOedHPPerSecond")] public int HealthPerSecondWhenKOed { get; init; }
    public int SecondsOfHealPerCrown { get; init; }
    public int HeroHealFreeUntilLevel { get; init; }
    [Key("cardHealthPercentMinimumOrDisabled")] public int HealthPercentToRaid { get; init; }
    [Key("arriveNowCrownsCostPerMinute")] public int CrownsPerMinuteToArriveNow { get; init; }

    /// <summary>When a party has no longer to fly than this, it can't be hurried any more.</summary>
    [Key("speedUpRaidPartyTimerBufferSeconds")] public int LastSecondsToArriveNow { get; init; }

    // the fortress: what is left of its health in percent when it looks damaged, more, and most
    public int FortressDestructionFirstThreshold { get; init; }
    public int FortressDestructionSecondThreshold { get; init; }
    public int FortressDestructionThirdThreshold { get; init; }
    [Key("repairFortressCostStonePer1Health")] public int StonePerHealth { get; init; }
    public int FortressMoveCooldownMinutes { get; init; }
    public int MoveFortressStoneCostBiome1 { get; init; }
    public int MoveFortressStoneCostBiome2 { get; init; }
    public int MoveFortressStoneCostBiome3 { get; init; }
    public int MoveFortressStoneCostBiome4 { get; init; }

    // what stands around it
    public int KingdomCardDestroyedDurationMinutes { get; init; }
    public int OutpostRefreshSeconds { get; init; }
    [Key("outpostBurnAfterDestroyedTimeInSeconds")] public int OutpostBurnSeconds { get; init; }

    /// <summary>How long the map trusts what it knows before it asks again.</summary>
    public int SecondsCachedDataValid { get; init; }

    /// <summary>When a building that raiders broke stands again by itself.</summary>
    public long StandsAgainTs(long defeatedTs) => defeatedTs + KingdomCardDestroyedDurationMinutes * 60_000L;

    /// <summary>What it costs to have it at once. The price falls while the player waits.</summary>
    public static int StoneToRebuild(TimeSpan left) => (int)(left.TotalMinutes * 25 / 36);

    public int StoneToMoveInto(int biome) => biome switch
    {
        1 => MoveFortressStoneCostBiome1,
        2 => MoveFortressStoneCostBiome2,
        3 => MoveFortressStoneCostBiome3,
        4 => MoveFortressStoneCostBiome4,
        _ => -1,
    };
}
