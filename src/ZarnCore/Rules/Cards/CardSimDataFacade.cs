/*
 * Ties each card to the thing it stands for, and finds it by card id or, through a second index,
 * by that thing's id and type. Find returns null when there is no such card, while the indexer
 * throws.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What cards stand for, their rarity and how they are given to players.</summary>
public sealed class CardSimDataFacade() : RulesDataFacade<CardSimDataFacade, int, CardRow>(new(card => card.Id))
{
    /// <summary>
    /// The type belongs to the key because things of different types can have the same id.
    /// </summary>
    readonly RowIndex<CardRow, (int, CardType)> byTarget = new(card => (card.TargetId, card.Type));

    public override bool Sim => true;

    /// <summary>The card for a character, spell, ability, room or kingdom building.</summary>
    public CardRow? Find(int targetId, CardType type) => Table.Find(byTarget, (targetId, type));

    /// <summary>
    /// For callers that need the card to exist, such as the list of heroes in a challenge.
    /// </summary>
    public CardRow this[int targetId, CardType type] =>
        Find(targetId, type) ?? throw new KeyNotFoundException($"there is no card for {type} {targetId}");
}

public sealed record CardRow : RulesRow
{
    [Slot(0), Key("cardid"), RowKey] public int Id { get; init; }
    [Slot(1), Key("targetid")] public int TargetId { get; init; }
    [Slot(2), Key("targettype")] public CardType Type { get; init; }
    [Slot(3)] public CardStatus Status { get; init; }
    [Slot(4)] public CardRarity Rarity { get; init; }
    [Slot(5), Key("leaguelevel")] public int League { get; init; }
    [Slot(6)] public int RestrictFromRandomUnlock { get; init; }

    public CardLookRow Look => Tables.CardLooks.Rows[Index];
}
