/*
 * Turns the seconds that a vault still needs into a price in crowns, on a straight line between
 * the two neighbouring rows. The rows must rise by seconds, because the search takes the first one
 * that reaches the time.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The price for opening a vault at once, by the remaining seconds.</summary>
public sealed class VaultEarlyUnlockProgressionDataFacade()
    : RulesDataFacade<VaultEarlyUnlockProgressionDataFacade, int, PriceByTimeRow>(new(row => row.SecondsRemaining))
{
    public override bool Sim => true;

    public int GetCrownCosts(int remainingSeconds)
    {
        if (Count == 0) return 1;
        // Starts at 1 so that a row before it exists. A time below the first row gets the first
        // price through the clamp, one beyond the last row the last price.
        var upper = Array.FindIndex(Rows, 1, row => row.SecondsRemaining >= remainingSeconds);
        if (upper < 0) return Rows[^1].CrownsCost;
        var (low, high) = (Rows[upper - 1], Rows[upper]);
        var part = InverseLerp(low.SecondsRemaining, high.SecondsRemaining, remainingSeconds);
        // The 0.5 rounds to the nearest crown: between 60 seconds for 2 and 120 for 5, 90 seconds
        // give 2 + 3 * 0.5 + 0.5 = 4.
        return (int)(low.CrownsCost + ((float)high.CrownsCost - low.CrownsCost) * part + 0.5f);
    }

    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Math.Clamp((value - a) / (b - a), 0, 1);
}

public sealed record PriceByTimeRow : RulesRow
{
    [Slot(0), RowKey] public int SecondsRemaining { get; init; }
    [Slot(1)] public int CrownsCost { get; init; }
}
