using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The experience that each player level needs, what it unlocks and its reward. The first row is the first level.</summary>
public sealed class PlayerLevelProgressionDataFacade
    : RulesDataFacade<PlayerLevelProgressionDataFacade, PlayerLevelProgressionDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byLevel = new(row => row.level);

    public override bool Sim => true;

    /// <summary>The position of the last row.</summary>
    public int MaxPlayerLevel => Count - 1;

    /// <summary>The context is logged if the table isn't loaded.</summary>
    public int GetIndex(int level, string context)
    {
        Table.RequireRows((level, context));
        return byLevel.Find(Rows, level);
    }

    public int GetLevel(int index) => Rows[index].level;
    public int GetXpToNextLevel(int index) => Rows[index].xpToNextLevel;
    public int GetMaxFortressPoints(int index) => Rows[index].maxFortressPoints;
    public int GetMaxMightPoints(int index) => Rows[index].maxMightPoints;
    public int GetMaxHeroes(int index) => Rows[index].maxHeroes;
    public int GetMaxBattleCrystalsPerDay(int index) => Rows[index].maxBattleCrystalsPerDay;
    public int GetMaxBattleGoldPerDay(int index) => Rows[index].maxBattleGoldPerDay;
    public int GetMaxGuildVaultPointsPerDonationWindow(int index) => Rows[index].maxGuildVaultPointsPerDonationWindow;
    public int GetMaxBattleStonePerDay(int index) => Rows[index].maxBattleStonePerDay;
    public int GetMaxKingdomCardPoints(int index) => Rows[index].maxKingdomCardPoints;
    public int GetMaxLevelDiffForRewards(int index) => Rows[index].maxLevelDiffForRewards;
    public int GetMaxBattlePEPPerDay(int index) => Rows[index].maxBattlePEPPerDay;
    public Reward[] GetRewards(int index) => Rows[index].rewards;

    public int XpToReachLevel(int level) => Rows.TakeWhile(row => row.level != level).Sum(row => row.xpToNextLevel);

    public int GetLevelForXp(int xp)
    {
        var level = 1;
        for (long needed = Rows[0].xpToNextLevel; level < Count && xp >= needed; level++) needed += Rows[level].xpToNextLevel;
        return level;
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int level;
        [Slot(1)] public int xpToNextLevel;
        [Slot(2)] public int maxFortressPoints;
        [Slot(3)] public int maxMightPoints;
        [Slot(4)] public int maxHeroes;
        [Slot(5)] public int maxBattleCrystalsPerDay;
        [Slot(6)] public int maxBattleGoldPerDay;
        [Slot(7)] public int maxGuildVaultPointsPerDonationWindow;
        [Slot(8)] public int maxBattleStonePerDay;
        [Slot(10)] public int maxKingdomCardPoints;
        [Slot(11)] public int maxLevelDiffForRewards;
        [Slot(9)] public int maxBattlePEPPerDay;
        [Slot(12)] public Reward[] rewards = [];
    }
}
