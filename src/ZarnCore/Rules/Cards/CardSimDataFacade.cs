using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What cards stand for, their rarity and how they are given to players.</summary>
public sealed class CardSimDataFacade : RulesDataFacade<CardSimDataFacade, CardSimDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.cardid);
    readonly RowIndex<MappedRows, (int, CardType)> byTarget = new(row => (row.targetid, row.targettype));

    public override bool Sim => true;

    public int GetIndex(int cardId) => Find(byId, cardId);

    /// <summary>The card for a character, spell, ability, room or kingdom building.</summary>
    public int GetIndex(int targetId, CardType cardType) => Find(byTarget, (targetId, cardType));

    public int GetCardID(int index) => Rows[index].cardid;
    public int GetTargetID(int index) => Rows[index].targetid;
    public CardType GetCardType(int index) => Rows[index].targettype;
    public CardStatus GetStatus(int index) => Rows[index].status;
    public CardRarity GetRarity(int index) => Rows[index].rarity;
    public int GetLeagueLevel(int index) => Rows[index].leaguelevel;
    public int GetRestrictFromRandomUnlock(int index) => Rows[index].restrictFromRandomUnlock;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int cardid;
        [Slot(1)] public int targetid;
        [Slot(2)] public CardType targettype;
        [Slot(3)] public CardStatus status;
        [Slot(4)] public CardRarity rarity;
        [Slot(5)] public int leaguelevel;
        [Slot(6)] public int restrictFromRandomUnlock;
    }
}
