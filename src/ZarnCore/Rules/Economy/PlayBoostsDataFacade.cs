using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Spells that a player buys one by one and uses in battles in addition to his deck.</summary>
public sealed class PlayBoostsDataFacade : RulesDataFacade<PlayBoostsDataFacade, PlayBoostsDataFacade.MappedRow>
{
    readonly RowIndex<MappedRow, int> byId = new(row => row.boostId);

    public int GetIndex(int boostId) => Find(byId, boostId);
    public int GetBoostId(int index) => Rows[index].boostId;
    public string GetDisplayNameStringToken(int index) => Rows[index].displayName;
    public string GetIcon(int index) => Rows[index].icon;
    public int GetCardId(int index) => Rows[index].cardId;
    public CurrencyType GetCurrencyType(int index) => Rows[index].currencyType;
    public int GetCurrencyCost(int index) => Rows[index].currencyCost;

    /// <summary>Replaces all rows of the table; each text is one row.</summary>
    public void DataOverride(IEnumerable<string> rows) => Table.Replace([.. rows.Select(row => JsonRecord.Read<MappedRow>(row))]);

    public sealed record MappedRow
    {
        [Slot(0), RowKey] public int boostId;
        [Slot(1), Localize] public string displayName = "";
        [Slot(2)] public string icon = "";
        [Slot(3), Refers<CardSimDataFacade>] public int cardId;
        [Slot(4)] public CurrencyType currencyType;
        [Slot(5)] public int currencyCost;
    }
}
