using XnaGeometry;
using Rules = ZarnCore.FortressMap.RoomPlacementRulesValidatorStrategy;

namespace ZarnCore.FortressMap;

/// <summary>Why something can't be placed, with the simplest reason first.</summary>
public enum PlacementFault
{
    None, Beyond, Stairwell, OnlyAbove, OnlyBelow, Floating, NoStairs, BareRoof, Blocked, OnlyOnStairs, NoFloor, Taken,
}

/// <summary>Explains to the player why a place is invalid. Whether it is invalid is decided by the rules of placement.</summary>
public static class PlacementFaults
{
    /// <summary>The key of the sentence that tells it.</summary>
    public static string Tell(IBuildItem item, Int2 centreCell) =>
        $"$PLACEMENT_{Find(item, centreCell).ToString().ToUpperInvariant()}";

    /// <param name="centreCell">The cell below the middle of the item.</param>
    public static PlacementFault Find(IBuildItem item, Int2 centreCell)
    {
        var cell = Grid.Instance.CellVerifiedAtCurrentProgression(centreCell);
        if (item is IRoom) return FindForRoom(item, centreCell);
        if (cell is null || cell.HasProperty(GridCell.PropertiesMasks.NoRoomPlacement)) return PlacementFault.Beyond;
        var isTaken = item is IHatch
            ? HatchPlacementRegister.Instance.Exists(other => other != item && other.GridPos == centreCell)
            : SpellPlacementRegister.Instance.Exists(other => other != item && other.GridPos == centreCell);
        return isTaken ? PlacementFault.Taken : item is IHatch ? PlacementFault.OnlyOnStairs : PlacementFault.NoFloor;
    }

    /// <summary>A large room can cover the cell in several ways. The reason is taken from the one that breaks the fewest rules.</summary>
    static PlacementFault FindForRoom(IBuildItem room, Int2 centreCell)
    {
        var place = new RoomPlacementPreviewParams();
        place.Set(room);
        (place.ApplyRaisedRooms, place.BuildItemToIgnore) = (false, room);
        var found = PlacementFault.None;
        for (var dx = 0; dx < room.GridSize.x; dx++)
            for (var dy = 0; dy < room.GridSize.y; dy++)
            {
                place.GridPos = centreCell - new Int2(dx, dy);
                if (Find(place) is var fault && fault > found) found = fault;
            }
        return found;
    }

    static PlacementFault Find(in RoomPlacementPreviewParams place)
    {
        if (!Grid.BoundsCheck(place.GridPos, place.GridSize) || !Rules.MakePlacementCellCheck(place)) return PlacementFault.Beyond;
        // between the ground floor and the cellars there is no room for anything, stairs or not
        var isCrust = Grid.Instance.Cell(place.GridPos).HasProperty(GridCell.PropertiesMasks.Crust);
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x && !isCrust; x++)
            if (Grid.Instance.Cell(x, place.GridPos.y).HasProperty(GridCell.PropertiesMasks.Stairwell)) return PlacementFault.Stairwell;
        if (isCrust || !Rules.MakePlacementRegionCheck(place)) return place.Placement switch
        {
            RoomRulesDataFacade.Placement.AboveGround => PlacementFault.OnlyAbove,
            RoomRulesDataFacade.Placement.BelowGround => PlacementFault.OnlyBelow,
            _ => isCrust ? PlacementFault.None : PlacementFault.Beyond,
        };
        return !Rules.HasPlatform(place, false) ? PlacementFault.Floating
            : !Rules.IsAdjacentToStairwell(place) ? PlacementFault.NoStairs
            : !Rules.MakePlacementOverhangCheck(place) ? PlacementFault.BareRoof
            : PlacementFault.Blocked;
    }
}
