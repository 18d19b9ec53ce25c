using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How many cards a vault holds at least, in all and of each rarity.</summary>
public readonly record struct GuaranteedCards(int Total, int Commons, int Rares, int Epics, int Legendaries);

/// <summary>
/// The possible contents of vaults, by tier and league. The rows of the same tier and league are alternatives and follow each other.
/// </summary>
public sealed class VaultRewardProgressionDataFacade()
    : RulesDataFacade<VaultRewardProgressionDataFacade, (int, int), VaultContentRow>(new(row => (row.Tier, row.League)))
{
    public override bool Sim => true;

    public VaultContentRow? Find(int tier, int league) => Find((tier, league));

    public IEnumerable<VaultContentRow> Alternatives(int tier, int league) => Find(tier, league) is { } first
        ? Rows.Skip(first.Index).TakeWhile(row => row.Tier == tier && row.League == league)
        : [];

    public GuaranteedCards GetGuaranteedCardCounts(int tier, int league) =>
        Alternatives(tier, league).ToList() is { Count: > 0 } rows
            ? new(
                rows.Min(row => row.CommonCardCount + row.RareCardCount + row.EpicCardCount + row.LegendaryCardCount),
                rows.Min(row => row.CommonCardCount),
                rows.Min(row => row.RareCardCount),
                rows.Min(row => row.EpicCardCount),
                rows.Min(row => row.LegendaryCardCount))
            : default;
}

public sealed record VaultContentRow : RulesRow
{
    [Slot(0), Refers<VaultSimDataFacade>] public int Tier { get; init; }
    [Slot(1)] public int League { get; init; }
    [Slot(2)] public int Weight { get; init; }

    /// <summary>The price in crystals for <see cref="JuicedCards"/> more cards.</summary>
    [Slot(3)] public int JuiceCost { get; init; }

    [Slot(4), Key("juicedCardAmt")] public int JuicedCards { get; init; }
    [Slot(5)] public int Gold { get; init; }
    [Slot(6)] public int Crowns { get; init; }
    public int Stone { get; init; }

    /// <summary>The cards, and how many different ones they are.</summary>
    [Slot(7)] public int CommonCardCount { get; init; }

    [Slot(8)] public int CommonCardSpread { get; init; }
    [Slot(9)] public int RareCardCount { get; init; }
    [Slot(10)] public int RareCardSpread { get; init; }
    [Slot(11)] public int EpicCardCount { get; init; }
    [Slot(12)] public int EpicCardSpread { get; init; }
    [Slot(13)] public int LegendaryCardCount { get; init; }
    [Slot(14)] public int LegendaryCardSpread { get; init; }
}
