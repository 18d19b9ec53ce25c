/*
 * Converts between amounts of a currency and crowns by straight lines between neighbouring rows of
 * a price table. AmountOf picks the column of the currency, and Convert does the work in both
 * directions, with the two columns swapped. GetCrownsConversionAsList uses both directions, first
 * for the price and then for what that price buys.
 */
using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The price curve: amounts of a currency and their value in crowns. Amounts outside the curve cost 1.</summary>
public sealed class CurrencyConversionDataFacade()
    : RulesDataFacade<CurrencyConversionDataFacade, int, PriceRow>(new(price => price.Crowns))
{
    public int GetCrownsValue(RewardType currency, int amount)
    {
        amount = Math.Max(0, amount);
        if (Count == 0) Log.Error($"CurrencyConversionDataFacade:GetCrownsValue null {currency}, {amount}");
        return AmountOf(currency) is { } amountOf ? Convert(amount, amountOf, row => row.Crowns) : 1;
    }

    /// <summary>
    /// Rows that hold none of the currency can't be the upper end of the line.
    /// </summary>
    public int GetCrownsConversionValue(RewardType currency, int crowns) =>
        AmountOf(currency) is { } amountOf ? Convert(Math.Max(0, crowns), row => row.Crowns, amountOf, row => amountOf(row) >= 1) : 1;

    /// <summary>The missing amount and its price in crowns, as a list of rewards.</summary>
    public List<Reward> GetCrownsConversionAsList(RewardType currency, int amount)
    {
        // Crowns need no conversion, so the full amount is returned without looking at the
        // balance.
        if (currency == RewardType.Crowns) return [new() { Type = currency, Count = amount }];
        var player = LocalPlayer.LocalProfile;
        var balance = currency switch
        {
            RewardType.Gold => player.Gold,
            RewardType.Crystals => player.Crystals,
            RewardType.Stone => player.Stone,
            RewardType.PEP => player.PEP,
            _ => 0,
        };
        var price = GetCrownsValue(currency, amount - balance);
        // The price was rounded up, so it is converted back and the player gets all that it pays
        // for, which can be more than was missing.
        var bought = GetCrownsConversionValue(currency, price);
        return [new() { Type = currency, Count = bought }, new() { Type = RewardType.Crowns, Count = price }];
    }

    public static double Lerp(double a, double b, double t) => b * t + (1 - t) * a;
    public static double UnLerp(double a, double b, double value) => (value - a) / (b - a);

    static Func<PriceRow, int>? AmountOf(RewardType currency) => currency switch
    {
        RewardType.Gold => row => row.Gold,
        RewardType.Stone => row => row.Stone,
        RewardType.Crystals => row => row.Crystals,
        RewardType.PEP => row => row.PEP,
        _ => null,
    };

    /// <summary>
    /// Needs rows in ascending order, as the first one that reaches the value is the upper end.
    /// With 100 gold for 10 crowns and 200 for 14, 130 gold give 11.2, rounded up to 12 crowns; 12
    /// crowns give 150 gold.
    /// </summary>
    int Convert(int value, Func<PriceRow, int> from, Func<PriceRow, int> to, Func<PriceRow, bool>? counts = null)
    {
        var upper = Array.FindIndex(Rows, row => from(row) >= value && counts?.Invoke(row) != false);
        // Without a lower neighbour there is no line, and two equal ends would make UnLerp divide
        // by zero.
        if (upper <= 0 || from(Rows[upper - 1]) == from(Rows[upper])) return 1;
        var (low, high) = (Rows[upper - 1], Rows[upper]);
        return Math.Max(1, (int)Math.Ceiling(Lerp(to(low), to(high), UnLerp(from(low), from(high), value))));
    }
}

public sealed record PriceRow : RulesRow
{
    [Slot(0), Key("Gold")] public int Gold { get; init; }
    [Slot(1), Key("Stone")] public int Stone { get; init; }
    [Slot(2), Key("Crystals")] public int Crystals { get; init; }
    [Slot(3), Key("PEP")] public int PEP { get; init; }
    [Slot(4), Key("crownsCost")] public int Crowns { get; init; }
}
