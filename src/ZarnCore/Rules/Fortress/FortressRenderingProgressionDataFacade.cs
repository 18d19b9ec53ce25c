/*
 * Keeps one row for each level with the numbers that describe the outside of a fortress and its
 * hillside.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the outside of a fortress changes with its owner's level.</summary>
public sealed class FortressRenderingProgressionDataFacade()
    : RulesDataFacade<FortressRenderingProgressionDataFacade, int, HoldLookRow>(new(row => row.Level));

public sealed record HoldLookRow : RulesRow
{
    [Slot(0), RowKey] public int Level { get; init; }
    [Slot(1), Key("fortressBottomWallShapes")] public int BottomWalls { get; init; }
    [Slot(2), Key("fortressMiddleWallShapes")] public int MiddleWalls { get; init; }
    [Slot(3), Key("fortressTopWallShapes")] public int TopWalls { get; init; }
    [Slot(4), Key("fortressStaircaseShapes")] public int Staircases { get; init; }
    [Slot(5), Key("fortressWallRoofs")] public int Roofs { get; init; }
    [Slot(6), Key("hillsideTrees")] public int Trees { get; init; }
    [Slot(7), Key("hillsideVillageBuildings")] public int VillageBuildings { get; init; }
    [Slot(8)] public int Workers { get; init; }

    /// <summary>
    /// Callers get a new array each time and have to rely on its order: walls from bottom to top,
    /// then staircases, then roofs. Trees, village buildings and workers aren't part of it.
    /// </summary>
    public int[] Shapes => [BottomWalls, MiddleWalls, TopWalls, Staircases, Roofs];
}
