using TolmCommon.Core;
using XnaGeometry;
using Rules = ZarnCore.FortressMap.RoomPlacementRulesValidatorStrategy;

namespace ZarnCore.FortressMap;

/// <summary>
/// Checks whether a room can be placed somewhere, raises the rooms in its way and lowers those that have lost their support.
/// </summary>
public static class RoomPlacementOperations
{
    static readonly PerWorld<List<IRoom>> overlappingHere = new(static () => []);
    static List<IRoom> RaiseOverlappingRoomsList => overlappingHere.Value;

    /// <summary>If a tutorial has set this cell, rooms can be placed only there.</summary>
    public static GridCell? TargetCell { get => targetCellHere.Value; set => targetCellHere.Value = value; }
    static readonly PerWorld<GridCell?> targetCellHere = new();

    public static bool IsValidRoomPreviewPlacement(in RoomPlacementPreviewParams place) =>
        Grid.Instance.CellVerified(place.GridPos) is { } cell
        && (TargetCell is null || TargetCell == cell)
        && Rules.MakePlacementCellCheck(place)
        && Rules.MakePlacementRegionCheck(place)
        && Rules.MakePlacementOverhangCheck(place)
        && Rules.MakeRoomCheck(place);

    /// <summary>
    /// Raises every room in the way, with everything on it, by the height of the placed room. Raises either all of them or none.
    /// </summary>
    public static bool LiftOverlappingRooms(in RoomPlacementPreviewParams place)
    {
        var raise = place.GridSize.y;
        RaiseOverlappingRoomsList.Clear();
        if (!Grid.BoundsCheck(place.GridPos, place.GridSize) || Rules.DoesValidationRegionContainUnraisableRoomTypes(place)) return false;
        for (var y = place.GridPos.y; y < place.GridPos.y + place.GridSize.y; y++)
            for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
                if (!LiftOverlappingRoomsCellCheck(x, y, raise, RaiseOverlappingRoomsList)) return false;

        if (!place.ApplyRaisedRooms) return true;
        foreach (var room in RaiseOverlappingRoomsList.OrderByDescending(room => room.GridPos.y))
            room.SetGridPosition(room.GridPos + new Int2(0, raise), true);
        return true;
    }

    /// <summary>Adds the room in the cell and those above it to the list, and returns whether all of them can be raised.</summary>
    public static bool LiftOverlappingRoomsCellCheck(int cellX, int cellY, int raiseByAmount, List<IRoom> raisedRooms)
    {
        if (Grid.Instance.CellVerified(cellX, cellY) is not { } cell) return false;
        if (cell.Room is not { } room || raisedRooms.Contains(room)) return true;
        return room.HasOptions(RoomOptions.Selectable)
            && Rules.IsRoomInstanceRaisable(room, raiseByAmount)
            && GenerateRaisedRoomListRecursive(room, raiseByAmount, raisedRooms);
    }

    public static bool GenerateRaisedRoomListRecursive(IRoom raiseRoom, int raiseByAmount, List<IRoom> raisedRooms)
    {
        raisedRooms.Add(raiseRoom);
        var start = raiseRoom.GridPos + new Int2(0, 1);
        for (var x = start.x; x < start.x + raiseRoom.GridSize.x; x++)
            for (var y = start.y; y < start.y + raiseRoom.GridSize.y + raiseByAmount - 1; y++)
                if (!LiftOverlappingRoomsCellCheck(x, y, raiseByAmount, raisedRooms)) return false;
        return true;
    }

    /// <summary>Lowers rooms without support until they have some. Returns whether any room was moved.</summary>
    public static bool DropUnsupported(bool includePlacingRoomAsASupport)
    {
        var anyMoved = false;
        while (DropOnce(includePlacingRoomAsASupport)) anyMoved = true;
        return anyMoved;
    }

    static bool DropOnce(bool includePlacingRoomAsASupport)
    {
        var moved = false;
        foreach (var room in RoomPlacementRegister.Instance)
        {
            if (room.IsPlacing || !room.HasOptions(RoomOptions.Selectable)) continue;
            var place = new RoomPlacementPreviewParams();
            place.PreviewOperationDropUnsupported(room);
            while (Grid.Instance.CellVerified(place.GridPos) is not null && !Rules.HasPlatform(place, includePlacingRoomAsASupport))
                place.GridPos -= new Int2(0, 1);
            if (place.GridPos == room.GridPos || Grid.Instance.CellVerified(place.GridPos) is null) continue;
            room.SetGridPosition(place.GridPos, true);
            moved = true;
        }
        return moved;
    }
}
