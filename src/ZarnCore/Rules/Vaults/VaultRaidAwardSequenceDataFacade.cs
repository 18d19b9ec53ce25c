using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// The tiers of the vaults that raids bring one after another, by league. League -1 is for those without a sequence of their own.
/// </summary>
public sealed class VaultRaidAwardSequenceDataFacade
    : RulesDataFacade<VaultRaidAwardSequenceDataFacade, VaultRaidAwardSequenceDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byLeague = new(row => row.league);

    public override bool Sim => true;

    public int GetIndex(int league) => Find(byLeague, league) is >= 0 and var own ? own : Find(byLeague, -1);
    public int SequenceCount(int index) => Rows[index].tierSequence.Length;
    public int VaultTier(int index, int sequenceIndex) => Rows[index].tierSequence[sequenceIndex];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int league;
        [Slot(1)] public int weight;
        [Slot(2), Refers<VaultSimDataFacade>] public int[] tierSequence = [];
    }
}
