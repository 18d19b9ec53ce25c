/*
 * Recomputes from the registers what the fortress also stores elsewhere, such as the room of a
 * cell, the offset of a trap or the points in use, and words each mismatch as a fault. Disorder
 * joins these checks with those of HoldRules and returns the first fault, or null if there is
 * none. The checks expect that no drag is under way. Rows count upwards, so the ground lies below
 * a room and above a cellar.
 */
using ZarnCore;
using ZarnCore.FortressMap;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace Workbench.Holds;

/// <summary>Checks what must be true of every fortress after every edit.</summary>
static class HoldOrder
{
    /// <summary>
    /// The order of the array decides which fault is reported. The iterators here run only as far
    /// as the first fault, but HoldRules.Broken does its work at the call, so its lifting and
    /// putting back of rooms is over before Cells looks for drag marks.
    /// </summary>
    public static string? Disorder() =>
        new[] { Cells(), Stairs(), Traps(), Budget(), HoldRules.Broken() }.SelectMany(faults => faults).FirstOrDefault();

    static IEnumerable<string> Cells()
    {
        var underground = false;
        for (var x = 0; x < Grid.Instance.Width; x++)
            for (var y = 0; y < Grid.Instance.Height; y++)
            {
                var cell = Grid.Instance.Cell(x, y);
                IRoom[] standing = [.. RoomPlacementRegister.Instance.Where(room => room.ContainsGridPos(cell.Pos))];
                if (standing.Length > 1) yield return $"{standing.Length} rooms stand on {x}, {y}";
                // Without a room on the cell, the right side is null, so the cell must know none
                // either.
                if (cell.Room != standing.FirstOrDefault()) yield return $"the cell {x}, {y} knows another room than stands on it";
                // `is not` binds tighter than `!=`, so this compares the mark with whether there
                // is a room.
                if (cell.HasProperty(Masks.Room) != cell.Room is not null) yield return $"the cell {x}, {y} is marked wrong";
                var isDragMarked = cell.PlacingRoom is not null || cell.HasProperty(Masks.RoomPlacing);
                if (isDragMarked) yield return $"the cell {x}, {y} is still marked for a drag";
                underground |= cell.Room is not null && cell.HasProperty(Masks.Underground);
            }
        if (underground != Grid.Instance.HasUndergroundRooms) yield return "the grid has miscounted its underground rooms";
    }

    static IEnumerable<string> Stairs()
    {
        foreach (var room in RoomPlacementRegister.Instance)
        {
            var (x, y) = (room.GridPos.x, room.GridPos.y);
            if (!StairPlacementOperations.IsStairs(room.TypeId))
            {
                // Stairs count in the columns directly beside the room, at its lowest row. For a
                // room at x 4 that is 2 wide, these are columns 3 and 6.
                var isReached = IsOnGround(x, y) || HasFlight(x - 1, y) || HasFlight(x + room.GridSize.x, y);
                if (!isReached) yield return $"no stairs lead to the room at {x}, {y}";
                continue;
            }
            // Only the upper end above ground must be a cap and must be wanted. Stairs below it
            // are there to carry it, and underground stairs are never a top.
            var isTop = !IsUnderground(x, y) && !IsStairs(x, y + 1);
            var isCap = room.TypeId == StairPlacementOperations.StairCapRoomTypeHashId;
            if (!HasFlight(x, y)) yield return $"the stairs at {x}, {y} end in the air";
            if (isTop != isCap) yield return $"the stairs at {x}, {y} are of the wrong kind";
            if (isTop && !IsWanted(x, y)) yield return $"nobody needs the stairs at {x}, {y}";
        }
    }

    /// <summary>
    /// A trap stores its place relative to its room, so the two must still agree after the room has
    /// moved.
    /// </summary>
    static IEnumerable<string> Traps() =>
        from spell in SpellPlacementRegister.Instance
        where spell.Parent is { } room && room.Children![spell] != spell.GridPos - room.GridPos
        select $"the trap at {spell.GridPos.x}, {spell.GridPos.y} was left behind by its room";

    static IEnumerable<string> Budget()
    {
        var counted = PlayerGamePointsCounter.FortressPoints;
        var inUse = 0;
        var items = RoomPlacementRegister.Instance.Concat<IBuildItem>(HatchPlacementRegister.Instance);
        foreach (var kind in items.CountBy(item => item.TypeId))
        {
            // The surcharge is due for each pair of the same type. Three items of 100 points with
            // a surcharge of 10 make 3 pairs, so 300 + 30 = 330.
            var pairs = kind.Value * (kind.Value - 1) / 2;
            var rules = Tables.Rooms[kind.Key];
            inUse += kind.Value * rules.FortressPoints + pairs * rules.AdditionalCostPerDuplicate;
        }
        if (inUse != counted) yield return $"{counted} fortress points are counted, {inUse} are in use";
    }

    /// <summary>Whether stairs lead from the cell to the ground.</summary>
    static bool HasFlight(int x, int y)
    {
        // Walks towards the surface, up from a cellar and down from above, until the stairs end.
        // From stairs in rows 5, 4 and 3, it stops at row 2, which must be crust.
        var step = IsUnderground(x, y) ? 1 : -1;
        while (IsStairs(x, y)) y += step;
        // Coming from below, the crust alone isn't enough: the stairs must go on above it.
        return Grid.Instance.Cell(x, y).HasProperty(Masks.Crust) && (step < 0 || IsStairs(x, y + 1));
    }

    /// <summary>Whether stairs are needed here: by a room, roof or hatch beside them, by the cellars, or as the default stairs.</summary>
    static bool IsWanted(int x, int y) =>
        Grid.Instance.Cell(x, y).HasProperty(Masks.DefaultStairwell)
        || (IsOnGround(x, y) && IsStairs(x, y - 2))
        || HatchPlacementRegister.Instance.Exists(hatch => hatch.GridPos == new XnaGeometry.Int2(x, y))
        || RoomPlacementRegister.Instance.Exists(room => !StairPlacementOperations.IsStairs(room.TypeId)
            && (room.GridPos.x + room.GridSize.x == x || room.GridPos.x == x + 1)
            && room.GridPos.y <= y && room.GridPos.y + room.GridSize.y >= y);

    static bool IsUnderground(int x, int y) => Grid.Instance.Cell(x, y).HasProperty(Masks.Underground);

    /// <summary>
    /// With crust in row 2, only row 3 is on the ground. IsWanted therefore looks for cellar stairs
    /// two rows down, in row 1.
    /// </summary>
    static bool IsOnGround(int x, int y) => !IsUnderground(x, y) && Grid.Instance.Cell(x, y - 1).HasProperty(Masks.Crust);

    /// <summary>
    /// A cell that CellVerified doesn't return counts as having no stairs, which also ends the walk
    /// in HasFlight.
    /// </summary>
    static bool IsStairs(int x, int y) =>
        Grid.Instance.CellVerified(x, y)?.Room is { } room && StairPlacementOperations.IsStairs(room.TypeId);
}
