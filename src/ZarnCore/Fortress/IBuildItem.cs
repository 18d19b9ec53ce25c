using XnaGeometry;

namespace ZarnCore.FortressMap;

public enum BuildItemType { Invalid, Room, Hatch, Spell }

/// <summary>Something that stands on the fortress grid. Rows grow upwards; <see cref="GridPos"/> is the bottom-left cell.</summary>
public interface IBuildItem
{
    BuildItemType BuildItemType { get; }

    /// <summary>The room type's id for rooms and hatches, the spell's id for spells.</summary>
    int TypeId { get; }

    /// <summary>The row of the type in its rules table.</summary>
    int DataSetTableIndex { get; }

    int Level { get; set; }
    Int2 GridSize { get; }
    Int2 NavNodeGridSize { get; }
    Int2 GridPos { get; }
    Int2 NavNodePos { get; }
    Int2 GridCellToNavNodeScaler { get; }

    /// <summary>The item is being dragged.</summary>
    bool IsPlacing { get; set; }

    /// <summary>The item stands where a placement rule forbids it.</summary>
    bool InvalidPlacement { get; set; }

    bool ModifiesSkinning { get; }
    bool ModifiesStairs { get; }

    void Deinit();

    /// <summary>Looks for a position that covers <paramref name="centreCell"/> and keeps every placement rule.</summary>
    bool HasValidLocationAtNewPosition(ref RoomPlacementPreviewParams place, out Int2 gridPos, Int2 centreCell);

    void SetGridPosition(int gridX, int gridY, bool interpolate, bool skipRenderUpdate);
    void SetGridPosition(Int2 thisGridPos, bool interpolate);
}

public interface IHatch : IBuildItem
{
    bool HasValidLocation { get; }
    int StationaryCombatantDataSetTableIndex { get; }
    Int3 CombatPos { get; }
}

/// <summary>A spell or trap that the owner has set into the fortress.</summary>
public interface ISpell : IBuildItem
{
    int StationaryCombatantDataSetTableIndex { get; }
    Int3 CombatPos { get; }

    /// <summary>The room that the spell stands in and moves with.</summary>
    IRoom? Parent { get; set; }

    /// <summary>In navigation nodes.</summary>
    Int2 OffsetFromParent { get; }

    void Revalidate();
}
