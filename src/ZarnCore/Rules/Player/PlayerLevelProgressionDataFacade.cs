using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The experience that each player level needs, what it unlocks and its reward. The first row is the first level.</summary>
public sealed class PlayerLevelProgressionDataFacade()
    : RulesDataFacade<PlayerLevelProgressionDataFacade, int, PlayerLevelRow>(new(row => row.Level))
{
    public override bool Sim => true;

    public PlayerLevelRow Highest => Rows[^1];

    /// <summary>The experience from the first level to this one.</summary>
    [Offered] public int XpToReachLevel(int level) => Rows.TakeWhile(row => row.Level != level).Sum(row => row.XpToNextLevel);

    /// <summary>The level that somebody with so much experience has reached.</summary>
    [Offered]
    public int GetLevelForXp(int xp)
    {
        var reached = 0;
        for (long needed = 0; reached < Count && xp >= needed; reached++) needed += Rows[reached].XpToNextLevel;
        return Math.Max(1, reached);
    }
}

public sealed record PlayerLevelRow : RulesRow
{
    [Slot(0), RowKey] public int Level { get; init; }
    [Slot(1)] public int XpToNextLevel { get; init; }
    [Slot(2)] public int MaxFortressPoints { get; init; }
    [Slot(3)] public int MaxMightPoints { get; init; }
    [Slot(4)] public int MaxHeroes { get; init; }
    [Slot(5)] public int MaxBattleCrystalsPerDay { get; init; }
    [Slot(6)] public int MaxBattleGoldPerDay { get; init; }

    /// <summary>How many points of cards can be given to a guild's vault between two of its openings.</summary>
    [Slot(7), Key("maxGuildVaultPointsPerDonationWindow")] public int MaxDonation { get; init; }

    [Slot(8)] public int MaxBattleStonePerDay { get; init; }
    [Slot(10)] public int MaxKingdomCardPoints { get; init; }

    /// <summary>How many levels below the attacker a defender can be for the battle to bring in something.</summary>
    [Slot(11), Key("maxLevelDiffForRewards")] public int MaxLevelDifference { get; init; }

    [Slot(9)] public int MaxBattlePEPPerDay { get; init; }
    [Slot(12)] public Reward[] Rewards { get; init; } = [];
}
