/*
 * Finds what a card level costs and yields by rarity and level together. The lookup with two
 * arguments packs them into the tuple that the inherited one takes, and its result can be null.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The requirements for each level of a card, by rarity.</summary>
public sealed class CardProgressionDataFacade()
    : RulesDataFacade<CardProgressionDataFacade, (CardRarity, int), CardLevelRow>(new(row => (row.Rarity, row.Level)))
{
    public CardLevelRow? Find(CardRarity rarity, int level) => Find((rarity, level));
}

public sealed record CardLevelRow : RulesRow
{
    /// <summary>
    /// Forms the key together with Level, as each rarity has its own series of levels.
    /// </summary>
    [Slot(0), RowKey] public CardRarity Rarity { get; init; }
    [Slot(1), RowKey] public int Level { get; init; }
    [Slot(2), Key("cardsToThisLevel")] public int Copies { get; init; }
    [Slot(3), Key("upgradeCostGold")] public int Gold { get; init; }
    [Slot(4), Key("upgradeXpGain")] public int Experience { get; init; }
    [Slot(5), Key("upgradeCostPEP")] public int Spirits { get; init; }
}
