using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The reward for each day of the login sequences. The days are in the order of the rows.</summary>
public sealed class DailyBonusDataFacade()
    : RulesDataFacade<DailyBonusDataFacade, (int, int), DailyGiftRow>(new(gift => (gift.Sequence, gift.Day)))
{
    protected override JsonNames KeyNames => JsonNames.FirstLetterEitherWay;

    public DailyGiftRow? Find(int sequence, int day) => Find((sequence, day));
    public DailyGiftRow[] Sequence(int sequence) => Array.FindAll(Rows, gift => gift.Sequence == sequence);
}

public sealed record DailyGiftRow : RulesRow
{
    [Slot(0), Key("bonusSequenceId"), RowKey] public int Sequence { get; init; }
    [Slot(1), Key("bonusSequenceIndex"), RowKey] public int Day { get; init; }
    [Slot(2)] public Reward[] Rewards { get; init; } = [];
}
