using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The price for opening a vault at once, by the remaining seconds.</summary>
public sealed class VaultEarlyUnlockProgressionDataFacade
    : RulesDataFacade<VaultEarlyUnlockProgressionDataFacade, VaultEarlyUnlockProgressionDataFacade.MappedRows>
{
    public override bool Sim => true;

    public int GetCrownCosts(int remainingSeconds)
    {
        if (Count == 0) return 1;
        var upper = Array.FindIndex(Rows, 1, row => row.secondsRemaining >= remainingSeconds);
        if (upper < 0) return Rows[^1].crownsCost;
        var (low, high) = (Rows[upper - 1], Rows[upper]);
        var part = InverseLerp(low.secondsRemaining, high.secondsRemaining, remainingSeconds);
        return (int)(low.crownsCost + ((float)high.crownsCost - low.crownsCost) * part + 0.5f);
    }

    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Math.Clamp((value - a) / (b - a), 0, 1);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int secondsRemaining;
        [Slot(1)] public int crownsCost;
    }
}
