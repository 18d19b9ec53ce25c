using XnaGeometry;

namespace ZarnCore.FortressMap;

public enum BuildItemType { Invalid, Room, Hatch, Spell }

/// <summary>Something on the fortress grid. Rows are counted upwards; <see cref="GridPos"/> is the bottom-left cell.</summary>
public interface IBuildItem
{
    BuildItemType BuildItemType { get; }

    /// <summary>The room type's id for rooms and hatches, the spell's id for spells.</summary>
    int TypeId { get; }

    int Level { get; set; }
    Int2 GridSize { get; }
    Int2 NavNodeGridSize { get; }
    Int2 GridPos { get; }
    Int2 NavNodePos { get; }
    Int2 GridCellToNavNodeScaler { get; }

    /// <summary>The item is being dragged.</summary>
    bool IsPlacing { get; set; }

    /// <summary>Whether a rule of placement forbids the current position.</summary>
    bool InvalidPlacement { get; set; }

    bool ModifiesSkinning { get; }
    bool ModifiesStairs { get; }

    void Deinit();

    /// <summary>Looks for a valid position that covers <paramref name="centreCell"/>.</summary>
    bool HasValidLocationAtNewPosition(ref RoomPlacementPreviewParams place, out Int2 gridPos, Int2 centreCell);

    void SetGridPosition(int gridX, int gridY, bool interpolate, bool skipRenderUpdate);
    void SetGridPosition(Int2 thisGridPos, bool interpolate);
}

public interface IHatch : IBuildItem
{
    RoomRow Rules { get; }

    /// <summary>What stands there in battles.</summary>
    ObjectRow Object { get; }

    Int3 CombatPos { get; }
}

/// <summary>A spell or trap in the fortress.</summary>
public interface ISpell : IBuildItem
{
    SpellRow Rules { get; }
    Int3 CombatPos { get; }

    /// <summary>The room that contains the spell. It moves with the room.</summary>
    IRoom? Parent { get; set; }

    /// <summary>In navigation nodes.</summary>
    Int2 OffsetFromParent { get; }

    void Revalidate();
}
