using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The guaranteed number of cards, or of different cards, in a vault.</summary>
public readonly record struct GuaranteedCards(int Total, int Commons, int Rares, int Epics, int Legendaries);

/// <summary>
/// The possible contents of vaults, by tier and league. The rows of the same tier and league are alternatives and follow each other.
/// </summary>
public sealed class VaultRewardProgressionDataFacade
    : RulesDataFacade<VaultRewardProgressionDataFacade, VaultRewardProgressionDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, (int, int)> byLeague = new(row => (row.tier, row.league));

    public override bool Sim => true;

    public int GetIndex(int tier, int league) => Find(byLeague, (tier, league));
    public int GetTier(int index) => Rows[index].tier;
    public int GetLeague(int index) => Rows[index].league;
    public int GetWeight(int index) => Rows[index].weight;

    /// <summary>The price in crystals for <see cref="GetJuicedAdditionalCards"/> more cards.</summary>
    public int GetJuiceCost(int index) => Rows[index].juiceCost;
    public int GetJuicedAdditionalCards(int index) => Rows[index].juicedCardAmt;
    public int GetGold(int index) => Rows[index].gold;
    public int GetCrowns(int index) => Rows[index].crowns;
    public int GetStone(int index) => Rows[index].stone;

    /// <summary>Calls the action for all rows of the tier and league. Returns false if there are none.</summary>
    public bool Iterate(int tier, int league, Action<MappedRows> action)
    {
        var first = GetIndex(tier, league);
        if (first < 0) return false;
        foreach (var row in Rows.Skip(first).TakeWhile(row => row.tier == tier && row.league == league)) action(row);
        return true;
    }

    public GuaranteedCards GetGuaranteedCardCounts(int tier, int league) =>
        Smallest(tier, league, row => (row.commonCardCount, row.rareCardCount, row.epicCardCount, row.legendaryCardCount));

    public GuaranteedCards GetGuaranteedCardSpreads(int tier, int league) =>
        Smallest(tier, league, row => (row.commonCardSpread, row.rareCardSpread, row.epicCardSpread, row.legendaryCardSpread));

    public int GetGuaranteedTotalCardCount(int tier, int league) => GetGuaranteedCardCounts(tier, league).Total;
    public int GetGuaranteedTotalCardSpread(int tier, int league) => GetGuaranteedCardSpreads(tier, league).Total;

    GuaranteedCards Smallest(int tier, int league, Func<MappedRows, (int common, int rare, int epic, int legendary)> cardsOf)
    {
        var alternatives = new List<(int common, int rare, int epic, int legendary)>();
        return Iterate(tier, league, row => alternatives.Add(cardsOf(row)))
            ? new(
                alternatives.Min(cards => cards.common + cards.rare + cards.epic + cards.legendary),
                alternatives.Min(cards => cards.common),
                alternatives.Min(cards => cards.rare),
                alternatives.Min(cards => cards.epic),
                alternatives.Min(cards => cards.legendary))
            : default;
    }

    public sealed record MappedRows
    {
        [Slot(0), Refers<VaultSimDataFacade>] public int tier;
        [Slot(1)] public int league;
        [Slot(2)] public int weight;
        [Slot(3)] public int juiceCost;
        [Slot(4)] public int juicedCardAmt;
        [Slot(5)] public int gold;
        [Slot(6)] public int crowns;
        public int stone;
        [Slot(7)] public int commonCardCount;
        [Slot(8)] public int commonCardSpread;
        [Slot(9)] public int rareCardCount;
        [Slot(10)] public int rareCardSpread;
        [Slot(11)] public int epicCardCount;
        [Slot(12)] public int epicCardSpread;
        [Slot(13)] public int legendaryCardCount;
        [Slot(14)] public int legendaryCardSpread;
    }
}
