using System.Diagnostics.CodeAnalysis;

namespace ZarnCore.FortressMap;

/// <summary>
/// The rules for placing a room. The dragged room itself doesn't count as being in the way. A position with missing cells is invalid.
/// </summary>
public static class RoomPlacementRulesValidatorStrategy
{
    /// <summary>A room's bottom row may not be the top row of the grid.</summary>
    public static bool MakePlacementCellCheck(in RoomPlacementPreviewParams place) => place.GridPos.y < Grid.Instance.Height - 1;

    /// <summary>Checks the kind of ground: stairwells are only for stairs, and some rooms belong above or below ground.</summary>
    public static bool MakePlacementRegionCheck(in RoomPlacementPreviewParams place)
    {
        foreach (var cell in CellsOf(place))
        {
            if (cell is null || cell.HasProperty(GridCell.PropertiesMasks.NoRoomPlacement)) return false;
            var underground = cell.HasProperty(GridCell.PropertiesMasks.Underground);
            var fits = place switch
            {
                { StairwellPlaceable: true } => cell.HasProperty(GridCell.PropertiesMasks.Stairwell),
                { Placement: RoomRulesDataFacade.Placement.BelowGround } => underground,
                { Placement: RoomRulesDataFacade.Placement.AboveGround } => !underground,
                _ => true,
            };
            if (!fits) return false;
        }
        return true;
    }

    /// <summary>No room may be anywhere above one that can't carry others.</summary>
    public static bool MakePlacementOverhangCheck(in RoomPlacementPreviewParams place)
    {
        if (place.PlacementPlatform) return true;
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
            for (var y = place.GridPos.y; IsOpen(x, y, out var cell); y++)
                if (cell.Room is not null) return false;
        return true;
    }

    /// <summary>A room needs support and a stairwell beside it, and all rooms in its way must be able to be raised.</summary>
    public static bool MakeRoomCheck(in RoomPlacementPreviewParams place)
    {
        if (IsFree(place)) return HasPlatform(place, false) && (place.StairwellPlaceable || IsAdjacentToStairwell(place));
        return place is { PlacementPlatform: true, StairwellPlaceable: false }
            && IsAdjacentToStairwell(place) && HasPlatform(place, false) && RoomPlacementOperations.LiftOverlappingRooms(place);
    }

    public static bool HasPlatform(in RoomPlacementPreviewParams place, bool includePlacingRoomAsSupport) =>
        HasGroundSupport(place) || (!IsOverhangingUnsupportingRoom(place) && HasRoomSupport(place, includePlacingRoomAsSupport));

    public static bool HasGroundSupport(in RoomPlacementPreviewParams place)
    {
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
            if (Has(x, place.GridPos.y - 1, GridCell.PropertiesMasks.NoRoomPlacement)) return true;
        return false;
    }

    /// <summary>Whether below any column the next room, at any depth, is one that can't carry others.</summary>
    public static bool IsOverhangingUnsupportingRoom(in RoomPlacementPreviewParams place)
    {
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
            for (var y = place.GridPos.y - 1; IsOpen(x, y, out var cell) && cell.Room is not { SupportsRooms: true }; y--)
                if (cell.Room is not null) return true;
        return false;
    }

    /// <summary>At least one column must stand on a room that carries others, and none on anything else.</summary>
    public static bool HasRoomSupport(in RoomPlacementPreviewParams place, bool includePlacingRoomAsSupport)
    {
        var supported = false;
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
        {
            var below = Grid.Instance.CellVerified(x, place.GridPos.y - 1);
            if ((below?.Room ?? (includePlacingRoomAsSupport ? below?.PlacingRoom : null)) is not { } room) continue;
            if (!room.SupportsRooms || room.GridPos.y + room.GridSize.y != place.GridPos.y) return false;
            supported = true;
        }
        return supported;
    }

    /// <summary>Checks only the room's bottom row.</summary>
    public static bool IsAdjacentToStairwell(in RoomPlacementPreviewParams place) =>
        Has(place.GridPos.x - 1, place.GridPos.y, GridCell.PropertiesMasks.Stairwell)
        || Has(place.GridPos.x + place.GridSize.x, place.GridPos.y, GridCell.PropertiesMasks.Stairwell);

    public static bool DoesValidationRegionContainUnraisableRoomTypes(in RoomPlacementPreviewParams place)
    {
        foreach (var cell in CellsOf(place))
        {
            if (cell?.Room is not { } room) continue;
            var raisable = place.StairwellPlaceable
                ? cell.HasProperty(GridCell.PropertiesMasks.Stairwell)
                : room.Rules.IsSelectable;
            if (!raisable) return true;
        }
        return false;
    }

    /// <summary>Whether the room can be raised without reaching the crust or the top. Rooms above it are raised, too.</summary>
    public static bool IsRoomInstanceRaisable(IRoom room, int raiseByAmount)
    {
        var bottom = room.GridPos.y + raiseByAmount;
        var top = bottom + room.GridSize.y - 1;
        if (top >= Grid.Instance.Height || bottom >= Grid.Instance.Height - 1) return false;
        for (var x = room.GridPos.x; x < room.GridPos.x + room.GridSize.x; x++)
            for (var y = room.GridPos.y + 1; y <= top; y++)
                if (!IsOpen(x, y, out _)) return false;
        return true;
    }

    static bool IsFree(in RoomPlacementPreviewParams place)
    {
        foreach (var cell in CellsOf(place))
            if (cell is null || cell.Room is not null) return false;
        return true;
    }

    static bool Has(int x, int y, GridCell.PropertiesMasks mask) => Grid.Instance.CellVerified(x, y)?.HasProperty(mask) ?? false;

    static bool IsOpen(int x, int y, [NotNullWhen(true)] out GridCell? cell)
    {
        cell = Grid.Instance.CellVerified(x, y);
        return cell is not null && !cell.HasProperty(GridCell.PropertiesMasks.NoRoomPlacement);
    }

    static IEnumerable<GridCell?> CellsOf(RoomPlacementPreviewParams place)
    {
        for (var y = place.GridPos.y; y < place.GridPos.y + place.GridSize.y; y++)
            for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++) yield return Grid.Instance.CellVerified(x, y);
    }
}
