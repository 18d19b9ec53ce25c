using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the outside of a fortress changes with its owner's level. The first row is the first level.</summary>
public sealed class FortressRenderingProgressionDataFacade
    : RulesDataFacade<FortressRenderingProgressionDataFacade, FortressRenderingProgressionDataFacade.MappedRows>
{
    public enum FortressShapeType { BottomWallShapes, MiddleWallShapes, TopWallShapes, StaircaseShapes, WallRoofs, NumShapeTypes }

    readonly RowIndex<MappedRows, int> byLevel = new(row => row.level);

    public int GetIndex(int level) => Find(byLevel, level);
    public int GetLevel(int index) => Rows[index].level;

    public int GetFortressShapeLevel(int playerLevel, FortressShapeType fortressShapeType) => fortressShapeType switch
    {
        FortressShapeType.BottomWallShapes => Rows[playerLevel - 1].fortressBottomWallShapes,
        FortressShapeType.MiddleWallShapes => Rows[playerLevel - 1].fortressMiddleWallShapes,
        FortressShapeType.TopWallShapes => Rows[playerLevel - 1].fortressTopWallShapes,
        FortressShapeType.StaircaseShapes => Rows[playerLevel - 1].fortressStaircaseShapes,
        FortressShapeType.WallRoofs => Rows[playerLevel - 1].fortressWallRoofs,
        _ => 0,
    };

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int level;
        [Slot(1)] public int fortressBottomWallShapes;
        [Slot(2)] public int fortressMiddleWallShapes;
        [Slot(3)] public int fortressTopWallShapes;
        [Slot(4)] public int fortressStaircaseShapes;
        [Slot(5)] public int fortressWallRoofs;
        [Slot(6)] public int hillsideTrees;
        [Slot(7)] public int hillsideVillageBuildings;
        [Slot(8)] public int workers;
    }
}
