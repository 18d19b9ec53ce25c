/*
 * Reports prices that are higher than the last row of the currency conversion table. Prices
 * gathers the costs of card levels, walls and boosts into one shape, and Find compares each with
 * the last row's amount for the same currency.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

/// <summary>
/// Players pay crowns for a currency that they lack. An amount above the last step of the price curve would cost only one crown.
/// </summary>
static class PricesBeyondTheCurve
{
    /// <summary>
    /// The last row is taken as the end of the curve, so the table has to be in ascending order.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        // For an empty table LastOrDefault gives a tuple whose row is null; without a curve there
        // is nothing to compare with.
        if (tables.Rows<CurrencyConversionDataFacade, PriceRow>().LastOrDefault().row is not { } last)
            return [];
        // If the curve ends at 1000 gold, a price of 1000 passes and 1001 is reported. Currencies
        // outside the switch get int.MaxValue, which no amount exceeds.
        return
            from price in Prices(tables)
            let most = price.currency switch
            {
                CurrencyType.Gold => last.Gold,
                CurrencyType.Stone => last.Stone,
                CurrencyType.Crystals => last.Crystals,
                CurrencyType.PEP => last.PEP,
                _ => int.MaxValue,
            }
            where price.amount > most
            select price.table.Wrong(price.row, price.key, $"{price.amount} {price.currency} cost 1 crown: the curve ends at {most}");
    }

    /// <summary>
    /// The texts are the column names that the finding shows. A card level gives two entries, one
    /// for each currency it costs.
    /// </summary>
    static IEnumerable<(Table table, object row, string key, CurrencyType currency, int amount)> Prices(AllTables tables) =>
    [
        .. from card in tables.Rows<CardProgressionDataFacade, CardLevelRow>()
           select (card.table, card.row, "upgradeCostGold", CurrencyType.Gold, card.row.Gold),
        .. from card in tables.Rows<CardProgressionDataFacade, CardLevelRow>()
           select (card.table, card.row, "upgradeCostPEP", CurrencyType.PEP, card.row.Spirits),
        .. from hold in tables.Rows<KingdomMapFortressHealthDataFacade, WallsRow>()
           select (hold.table, hold.row, "cost", CurrencyType.Stone, hold.row.Cost),
        .. from boost in tables.Rows<PlayBoostsDataFacade, BoostRow>()
           select (boost.table, boost.row, "currencyCost", boost.row.Currency, boost.row.Price),
    ];
}
