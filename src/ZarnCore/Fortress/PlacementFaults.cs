using XnaGeometry;
using Rules = ZarnCore.FortressMap.RoomPlacementRulesValidatorStrategy;

namespace ZarnCore.FortressMap;

/// <summary>Why something may not stand somewhere, the plainest reason first.</summary>
public enum PlacementFault { None, Beyond, Stairwell, OnlyAbove, OnlyBelow, Floating, NoStairs, BareRoof, Blocked, OnlyOnStairs, NoFloor, Taken }

/// <summary>Tells builders what is wrong with a place. Whether it is wrong, the rules of placement decide.</summary>
public static class PlacementFaults
{
    /// <param name="centreCell">The cell that the item's middle is over.</param>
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

    /// <summary>A large room fits over the cell in several ways. The one that is most nearly right tells what is missing.</summary>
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
        for (var x = place.GridPos.x; x < place.GridPos.x + place.GridSize.x; x++)
            if (Grid.Instance.Cell(x, place.GridPos.y).HasProperty(GridCell.PropertiesMasks.Stairwell)) return PlacementFault.Stairwell;
        if (!Rules.MakePlacementRegionCheck(place)) return place.Placement switch
        {
            RoomRulesDataFacade.Placement.AboveGround => PlacementFault.OnlyAbove,
            RoomRulesDataFacade.Placement.BelowGround => PlacementFault.OnlyBelow,
            _ => PlacementFault.Beyond,
        };
        return !Rules.HasPlatform(place, false) ? PlacementFault.Floating
            : !Rules.IsAdjacentToStairwell(place) ? PlacementFault.NoStairs
            : !Rules.MakePlacementOverhangCheck(place) ? PlacementFault.BareRoof
            : PlacementFault.Blocked;
    }
}
