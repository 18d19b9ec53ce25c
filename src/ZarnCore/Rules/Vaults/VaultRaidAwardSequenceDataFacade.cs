using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// The tiers of the vaults that raids bring one after another, by league. League -1 is for those without a sequence of their own.
/// </summary>
public sealed class VaultRaidAwardSequenceDataFacade()
    : RulesDataFacade<VaultRaidAwardSequenceDataFacade, int, RaidVaultsRow>(new(row => row.League))
{
    public override bool Sim => true;

    public override RaidVaultsRow? Find(int league) => base.Find(league) ?? base.Find(-1);
}

public sealed record RaidVaultsRow : RulesRow
{
    [Slot(0), RowKey] public int League { get; init; }
    [Slot(1)] public int Weight { get; init; }
    [Slot(2), Key("tierSequence"), Refers<VaultSimDataFacade>] public int[] Tiers { get; init; } = [];
}
