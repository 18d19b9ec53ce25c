using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace ZarnCore.FortressMap;

/// <summary>Updates the navigation when rooms change, and makes roofs walkable that can be reached from a stairwell.</summary>
public static class NavCreationOperations
{
    public static void UpdateNavPlacement()
    {
        foreach (var room in RoomPlacementRegister.Instance)
            if (!room.InvalidPlacement) room.UpdateNavPosition();
        Accessors.AStarManager!.RemoveAllRoofNavs();
        UpdateRoofNavigation();
    }

    public static void UpdateRoofNavigation()
    {
        foreach (var room in RoomPlacementRegister.Instance)
        {
            if (!(Grid.Instance.CellVerified(room.GridPos)?.HasProperty(Masks.Stairwell | Masks.Room) ?? false)) continue;
            CheckAdjacentCellsForRoofNavigation(room.GridPos.x, room.GridPos.y, 1);
            CheckAdjacentCellsForRoofNavigation(room.GridPos.x, room.GridPos.y, -1);
        }
    }

    /// <summary>Goes sideways from a stairwell, through the rooms of the floor and over the closed roofs of the floor below.</summary>
    public static void CheckAdjacentCellsForRoofNavigation(int x, int y, int direction)
    {
        while (Grid.Instance.CellVerified(x += direction, y) is { } cell && !cell.HasProperty(Masks.Stairwell))
        {
            if (cell.Room is { } room)
            {
                if (room.GridPos.y != y && !room.HasOptions(RoomOptions.HasMiddleNavs)) return;
                continue;
            }
            if (Grid.Instance.CellVerified(x, y - 1)?.Room is not { OpenRoof: false }) return;
            Accessors.AStarManager!.AddRoofNavLayer(cell);
        }
    }
}
