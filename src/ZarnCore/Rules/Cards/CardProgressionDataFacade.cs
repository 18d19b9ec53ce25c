using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The requirements for each level of a card, by rarity.</summary>
public sealed class CardProgressionDataFacade : RulesDataFacade<CardProgressionDataFacade, CardProgressionDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, (CardRarity, int)> byLevel = new(row => (row.rarity, row.level));

    public int GetIndex(CardRarity rarity, int level) => Find(byLevel, (rarity, level));
    public CardRarity GetRarity(int index) => Rows[index].rarity;
    public int GetLevel(int index) => Rows[index].level;
    public int GetCardsToThisLevel(int index) => Rows[index].cardsToThisLevel;
    public int GetUpgradeCostGold(int index) => Rows[index].upgradeCostGold;
    public int GetUpgradeXpGain(int index) => Rows[index].upgradeXpGain;
    public int GetUpgradeCostPEP(int index) => Rows[index].upgradeCostPEP;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public CardRarity rarity;
        [Slot(1), RowKey] public int level;
        [Slot(2)] public int cardsToThisLevel;
        [Slot(3)] public int upgradeCostGold;
        [Slot(4)] public int upgradeXpGain;
        [Slot(5)] public int upgradeCostPEP;
    }
}
