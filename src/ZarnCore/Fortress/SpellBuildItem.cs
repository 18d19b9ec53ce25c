/*
 * Models one spell in a single grid cell and decides where a spell may lie. CreateSpell builds it
 * and announces it with an event, SetGridPosition moves it and messages the renderer, and Deinit
 * announces its end. The placement checks all end in IsFree, which asks the spell register, the
 * grid and the tutorial's room, and leaves the question of a floor to HasFloor. Moving doesn't
 * validate, so InvalidPlacement stays as it was until Revalidate runs or a caller sets it.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

public sealed class SpellBuildItem : ISpell
{
    /// <summary>The distance between the left edge of the cell and the spell, in nodes.</summary>
    const int NodeOffset = 2;

    IRoom? parent;

    SpellBuildItem(int spellTypeId)
    {
        TypeId = spellTypeId;
        Rules = Tables.Spells.Find(spellTypeId) ?? throw new ArgumentException($"no spell has the id {spellTypeId}");
    }

    /// <summary>If a tutorial has set this room, spells can be placed only there.</summary>
    public static IRoom? StaticFTUERoom { get => staticFTUERoomHere.Value; set => staticFTUERoomHere.Value = value; }
    static readonly PerWorld<IRoom?> staticFTUERoomHere = new();

    public BuildItemType BuildItemType => BuildItemType.Spell;
    public int TypeId { get; }
    public SpellRow Rules { get; }
    public int Level { get; set; }
    public Int2 GridSize => new(1, 1);
    public Int2 NavNodeGridSize => new(4, 5);
    public Int2 GridCellToNavNodeScaler => GridSpaceConvertor.StairwellCellToNavNodeScaler;
    public Int2 GridPos { get; private set; }
    public Int3 CombatPos => GridSpaceConvertor.ToCombatPosition(NavNodePos);
    public Int2 OffsetFromParent { get; private set; }
    public bool IsPlacing { get; set; }
    public bool InvalidPlacement { get; set; }
    public bool ModifiesSkinning => false;
    public bool ModifiesStairs => false;

    public Int2 NavNodePos
    {
        get
        {
            // A cell that isn't found counts as outside a stairwell, so x is shifted by 2 nodes
            // there too.
            var inStairwell = Grid.Instance.CellVerified(GridPos)?.HasProperty(GridCell.PropertiesMasks.Stairwell) ?? false;
            return GridSpaceConvertor.ToNavNodeSpace(GridPos) + new Int2(inStairwell ? 0 : NodeOffset, 0);
        }
    }

    public IRoom? Parent
    {
        get => parent;
        set
        {
            parent = value;
            // The offset is taken from the position at this moment, so set the grid position
            // before the parent. Setting null keeps the last offset.
            if (parent is not null) OffsetFromParent = NavNodePos - parent.NavNodePos;
        }
    }

    public static ISpell CreateSpell(int spellTypeId, int level = 0)
    {
        var spell = new SpellBuildItem(spellTypeId) { Level = level };
        // Listeners get the spell with its level, but before any call of SetGridPosition.
        SpellInstantiationEvent.Send(spell, InstantiationEvent.Type.Create);
        return spell;
    }

    public void Deinit() => SpellInstantiationEvent.Send(this, InstantiationEvent.Type.Destroy);

    public void SetGridPosition(Int2 thisGridPos, bool interpolate) => SetGridPosition(thisGridPos.x, thisGridPos.y, false, false);

    public void SetGridPosition(int gridX, int gridY, bool interpolate, bool skipRenderUpdate)
    {
        GridPos = new(gridX, gridY);
        BuildItemRenderSetGridPosition.SendMessage(this);
    }

    public bool HasValidLocationAtNewPosition(ref RoomPlacementPreviewParams place, out Int2 gridPos, Int2 centreCell)
    {
        gridPos = centreCell;
        return ValidPosition(centreCell);
    }

    public void Revalidate() => InvalidPlacement = !ValidPosition(GridPos);

    public bool ValidPosition(Int2 position) => IsFree(position, this);

    /// <summary>Whether a spell may lie there.</summary>
    /// <param name="itself">Doesn't stand in its own way.</param>
    public static bool IsFree(Int2 position, ISpell? itself = null)
    {
        // Without the exclusion, a placed spell would fail Revalidate on its own cell.
        if (SpellPlacementRegister.Instance.Exists(other => other != itself && other.GridPos == position)) return false;
        if (Grid.Instance.CellVerifiedAtCurrentProgression(position) is not { } cell) return false;
        if (cell.HasProperty(GridCell.PropertiesMasks.NoRoomPlacement)) return false;
        if (StaticFTUERoom is not null && cell.Room != StaticFTUERoom) return false;
        return HasFloor(cell);
    }

    /// <summary>
    /// Whether there is a floor for the spell: the ground, the floor or middle floor of a room, or the roof of the room below if it can be
    /// reached.
    /// </summary>
    static bool HasFloor(GridCell cell)
    {
        if (Grid.Instance.CellVerified(cell.Pos.x, cell.Pos.y - 1) is not { } below) return false;
        if (below.HasProperty(GridCell.PropertiesMasks.Crust)) return true;
        // If the cell below belongs to another room or to none, this is the lowest row of the
        // room, whose floor carries the spell. In a room two rows high, the upper row passes only
        // with HasMiddleNavs.
        if (cell.Room is { } room && (room != below.Room || room.HasOptions(RoomOptions.HasMiddleNavs))) return true;
        // Empty cells get here, and so do upper rows without a middle floor.
        return below.Room is not null && Accessors.AStarManager!.RoofNavLayerExists(cell);
    }
}
