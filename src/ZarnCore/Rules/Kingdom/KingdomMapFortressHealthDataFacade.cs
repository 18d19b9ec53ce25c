using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The health of a fortress on the kingdom map at each level, and the level's price in stone.</summary>
public sealed class KingdomMapFortressHealthDataFacade()
    : RulesDataFacade<KingdomMapFortressHealthDataFacade, int, WallsRow>(new(walls => walls.Level));

public sealed record WallsRow : RulesRow
{
    [Slot(0), RowKey] public int Level { get; init; }
    [Slot(1)] public int Health { get; init; }
    [Slot(2)] public int Cost { get; init; }
}
