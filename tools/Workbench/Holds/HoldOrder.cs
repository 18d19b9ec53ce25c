using ZarnCore;
using ZarnCore.FortressMap;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace Workbench.Holds;

/// <summary>What must hold of every fortress, whatever has been done to it.</summary>
static class HoldOrder
{
    public static string? Disorder() => Cells().Concat(Stairs()).Concat(Traps()).Concat(Budgets()).Concat(HoldRules.Broken()).FirstOrDefault();

    static IEnumerable<string> Cells()
    {
        var underground = false;
        for (var x = 0; x < Grid.Instance.Width; x++)
            for (var y = 0; y < Grid.Instance.Height; y++)
            {
                var cell = Grid.Instance.Cell(x, y);
                IRoom[] covering = [.. RoomPlacementRegister.Instance.Where(room => room.ContainsGridPos(cell.Pos))];
                if (covering.Length > 1) yield return $"{covering.Length} rooms stand on {x}, {y}";
                if (cell.Room != covering.FirstOrDefault()) yield return $"the cell {x}, {y} knows another room than stands on it";
                if (cell.HasProperty(Masks.Room) != cell.Room is not null) yield return $"the cell {x}, {y} has a room without its mark or a mark without a room";
                if (cell.PlacingRoom is not null || cell.HasProperty(Masks.RoomPlacing)) yield return $"the cell {x}, {y} keeps the mark of a drag";
                underground |= cell.Room is not null && cell.HasProperty(Masks.Underground);
            }
        if (underground != Grid.Instance.HasUndergroundRooms) yield return "the grid has miscounted its underground rooms";
    }

    static IEnumerable<string> Stairs()
    {
        foreach (var room in RoomPlacementRegister.Instance)
        {
            var (x, y) = (room.GridPos.x, room.GridPos.y);
            var isUnderground = Grid.Instance.Cell(x, y).HasProperty(Masks.Underground);
            if (!StairPlacementOperations.IsStairs(room.TypeId))
            {
                if (!IsOnGround(x, y) && !HasFlight(x - 1, y) && !HasFlight(x + room.GridSize.x, y)) yield return $"no stairs lead to the room at {x}, {y}";
                continue;
            }
            if (!HasFlight(x, y)) yield return $"the stairs at {x}, {y} end in the air";
            var isTop = !isUnderground && !IsStairs(x, y + 1);
            if (isTop != (room.TypeId == StairPlacementOperations.StairCapRoomTypeHashId)) yield return $"the stairs at {x}, {y} are of the wrong kind";
            if (isTop && !IsWanted(x, y)) yield return $"nobody needs the stairs at {x}, {y}";
        }
    }

    /// <summary>From the cell to the ground: down to it, or up to it through the crust.</summary>
    static bool HasFlight(int x, int y)
    {
        var step = Grid.Instance.Cell(x, y).HasProperty(Masks.Underground) ? 1 : -1;
        while (IsStairs(x, y)) y += step;
        return Grid.Instance.Cell(x, y).HasProperty(Masks.Crust) && (step < 0 || IsStairs(x, y + 1));
    }

    /// <summary>A room or hatch close by, a roof, the underground or the default stairwell.</summary>
    static bool IsWanted(int x, int y) =>
        Grid.Instance.Cell(x, y).HasProperty(Masks.DefaultStairwell)
        || (IsOnGround(x, y) && Grid.Instance.Cell(x, y - 2).Room is not null)
        || HatchPlacementRegister.Instance.Exists(hatch => hatch.GridPos.x == x && hatch.GridPos.y == y)
        || RoomPlacementRegister.Instance.Exists(room => !StairPlacementOperations.IsStairs(room.TypeId)
            && (room.GridPos.x + room.GridSize.x == x || room.GridPos.x == x + 1)
            && room.GridPos.y <= y && room.GridPos.y + room.GridSize.y >= y);

    static bool IsOnGround(int x, int y) => Grid.Instance.Cell(x, y - 1) is var below && below.HasProperty(Masks.Crust) && !Grid.Instance.Cell(x, y).HasProperty(Masks.Underground);

    static bool IsStairs(int x, int y) => Grid.Instance.CellVerified(x, y)?.Room is { } room && StairPlacementOperations.IsStairs(room.TypeId);

    static IEnumerable<string> Traps() =>
        from spell in SpellPlacementRegister.Instance
        where spell.Parent is { } room && (!room.ContainsGridPos(spell.GridPos) || room.Children![spell] != spell.GridPos - room.GridPos)
        select $"the trap at {spell.GridPos.x}, {spell.GridPos.y} was left behind by its room";

    static IEnumerable<string> Budgets()
    {
        var rules = RoomRulesDataFacade.Instance;
        var expected = RoomPlacementRegister.Instance.Concat<IBuildItem>(HatchPlacementRegister.Instance).GroupBy(item => item.DataSetTableIndex)
            .Sum(kind => kind.Count() * rules.GetFortressPoints(kind.Key) + kind.Count() * (kind.Count() - 1) / 2 * rules.GetAdditionalCostPerDuplicate(kind.Key));
        if (expected != PlayerGamePointsCounter.FortressPoints) yield return $"{PlayerGamePointsCounter.FortressPoints} fortress points are counted, {expected} are in use";
    }
}
