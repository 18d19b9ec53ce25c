using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Spells that a player buys one by one and uses in battles in addition to his deck.</summary>
public sealed class PlayBoostsDataFacade() : RulesDataFacade<PlayBoostsDataFacade, int, BoostRow>(new(boost => boost.Id))
{
    /// <summary>Replaces all rows of the table; each text is one row.</summary>
    public void DataOverride(IEnumerable<string> rows) => Table.Replace([.. rows.Select(row => JsonRecord.Read<BoostRow>(row))]);
}

public sealed record BoostRow : RulesRow
{
    [Slot(0), Key("boostId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("displayName"), Localize] public string Name { get; init; } = "";
    [Slot(2)] public string Icon { get; init; } = "";
    [Slot(3), Refers<CardSimDataFacade>] public int CardId { get; init; }
    [Slot(4), Key("currencyType")] public CurrencyType Currency { get; init; }
    [Slot(5), Key("currencyCost")] public int Price { get; init; }
}
