/*
 * Represents one hatch from creation to removal. CreateHatch builds it and announces it with a
 * Create event, SetGridPosition then moves it and reports each change of cell, and Deinit sends
 * the matching Destroy event. HasValidLocationAtNewPosition only tests a cell and moves nothing,
 * while SetGridPosition doesn't repeat that test, so callers have to ask first.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>A cover on a flight of stairs. It takes one cell, which must have a stair room.</summary>
public sealed class Hatch : IHatch
{
    /// <summary>
    /// One event object per world, filled again for every move, so listeners must copy what they
    /// need from it.
    /// </summary>
    static readonly PerWorld<RoomPositionChangedEvent> positionHere = new(static () => new());
    static RoomPositionChangedEvent PositionChanged => positionHere.Value;

    Hatch(int hatchTypeId, int level)
    {
        Level = level;
        TypeId = hatchTypeId;
        // An unknown id throws here, before CreateHatch has announced anything. Object below
        // depends on these rules.
        Rules = Tables.Rooms.Find(hatchTypeId) ?? throw new ArgumentException($"no hatch type has the id {hatchTypeId}");
        Object = Tables.Objects[Rules.ObjectIds[0]];
    }

    public BuildItemType BuildItemType => BuildItemType.Hatch;
    public int TypeId { get; }
    public RoomRow Rules { get; }
    public ObjectRow Object { get; }
    public int Level { get; set; }
    public Int2 GridSize => new(1, 1);
    public Int2 NavNodeGridSize => GridSpaceConvertor.StairwellCellToNavNodeScaler;
    public Int2 GridCellToNavNodeScaler => GridSpaceConvertor.StairwellCellToNavNodeScaler;
    public Int2 GridPos { get; private set; }
    public Int2 NavNodePos => GridSpaceConvertor.ToNavNodeSpace(GridPos);
    public Int3 CombatPos => GridSpaceConvertor.ToCombatPosition(NavNodePos);
    public bool IsPlacing { get; set; }
    public bool InvalidPlacement { get; set; }
    public bool ModifiesSkinning => false;
    public bool ModifiesStairs => false;

    public static IHatch CreateHatch(int hatchTypeId, int level)
    {
        var hatch = new Hatch(hatchTypeId, level);
        HatchInstantiationEvent.Send(hatch, InstantiationEvent.Type.Create);
        return hatch;
    }

    public void Deinit() => HatchInstantiationEvent.Send(this, InstantiationEvent.Type.Destroy);

    public void SetGridPosition(Int2 thisGridPos, bool interpolate) => SetGridPosition(thisGridPos.x, thisGridPos.y, interpolate, false);

    public void SetGridPosition(int gridX, int gridY, bool interpolate, bool skipRenderUpdate)
    {
        var previous = GridPos;
        // GridPos starts at (0, 0), so placing a new hatch there also sends no event.
        if (previous == new Int2(gridX, gridY)) return;
        GridPos = new(gridX, gridY);
        PositionChanged.Hatch = this;
        PositionChanged.Interpolate = interpolate;
        PositionChanged.SkipRenderUpdate = skipRenderUpdate;
        PositionChanged.PreviousPosX = previous.x;
        PositionChanged.PreviousPosY = previous.y;
        EventManager.Instance.SendEvent(PositionChanged);
        // Drops the reference so that the reused event doesn't keep a removed hatch alive.
        PositionChanged.Hatch = null;
    }

    public bool HasValidLocationAtNewPosition(ref RoomPlacementPreviewParams place, out Int2 gridPos, Int2 centreCell)
    {
        gridPos = centreCell;
        // Fails for a cell outside the grid, one without a placed room, and stairs that exist only
        // because of a hatch.
        if (Grid.Instance.CellVerified(centreCell)?.Room is not { TemporarilySupportingHatch: false } stairs) return false;
        if (!stairs.HasOptions(RoomOptions.StairwellPlaceable)) return false;
        var ignored = place.BuildItemToIgnore;
        // The ignored item, such as the hatch being moved, doesn't block its own cell.
        return !HatchPlacementRegister.Instance.Exists(hatch => hatch != ignored && hatch.GridPos == centreCell);
    }
}
