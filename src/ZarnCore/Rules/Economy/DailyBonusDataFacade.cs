using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The reward for each day of the login sequences. The days are in the order of the rows.</summary>
public sealed class DailyBonusDataFacade : RulesDataFacade<DailyBonusDataFacade, DailyBonusDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, (int, int)> byDay = new(row => (row.bonusSequenceId, row.bonusSequenceIndex));

    protected override JsonNames KeyNames => JsonNames.FirstLetterEitherWay;

    public Reward[]? GetRewards(int sequenceId, int dayIndex) =>
        Find(byDay, (sequenceId, dayIndex)) is >= 0 and var index ? Rows[index].rewards : null;

    public List<Reward[]> GetRewardSequence(int sequenceId) =>
        [.. from row in Rows where row.bonusSequenceId == sequenceId select GetRewards(sequenceId, row.bonusSequenceIndex)];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int bonusSequenceId;
        [Slot(1), RowKey] public int bonusSequenceIndex;
        [Slot(2)] public Reward[] rewards = [];
    }
}
