/*
 * Works out which cells need stairs and brings the rooms there into line. UpdateStairPlacements
 * takes three steps over one shared set of positions: it collects them, in build mode removes
 * stairs outside the set, and then puts plain stairs or a cap in each cell. The set must be
 * complete before the last step, since a cap depends on whether the cell above is in it. Rooms are
 * collected before hatches, so that cells a room asked for don't count as temporary.
 */
using XnaGeometry;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace ZarnCore.FortressMap;

/// <summary>
/// Stairs are rooms that the game places itself, wherever a room, a hatch or the default stairwell needs a way up or down. An update finds
/// the cells that need stairs, removes the others while the player is building, and adds or changes the rest.
/// </summary>
public sealed class StairPlacementOperations
{
    readonly HashSet<Int2> cachedStairPositions = [];
    bool buildMode;
    bool maintainingTemporaryStairsForHatches;
    /// <summary>
    /// Set by an underground flight of a room or a hatch; the default stairwell is then not added.
    /// </summary>
    bool undergroundRoomGeneratingStairs;
    bool nonDefaultUndergroundStairwellExists;

    public static int StairsRoomTypeHashId => Tables.Rooms.GetId(RoomRulesDataFacade.RoomTypeStairsKeyName);
    public static int StairCapRoomTypeHashId => Tables.Rooms.GetId(RoomRulesDataFacade.RoomTypeStairCapKeyName);

    public static bool IsStairs(int roomTypeId) => roomTypeId == StairsRoomTypeHashId || roomTypeId == StairCapRoomTypeHashId;

    /// <summary>Only adds stairs, for a fortress that was just loaded or changed.</summary>
    public static void GenerateStairsOutsideOfBuildMode() => new StairPlacementOperations().UpdateStairPlacements();

    /// <summary>
    /// Without this call an update ignores hatches and keeps stairs that nothing needs, but still
    /// swaps caps and plain stairs.
    /// </summary>
    public void Init() => buildMode = true;

    public void Deinit() => cachedStairPositions.Clear();

    /// <summary>Returns whether some stairs are there only because of a hatch.</summary>
    public bool UpdateStairPlacements()
    {
        CacheStairPositions();
        if (buildMode) RemoveOldStairs();
        foreach (var position in cachedStairPositions) PlaceStairs(position);

        var maintaining = maintainingTemporaryStairsForHatches;
        cachedStairPositions.Clear();
        nonDefaultUndergroundStairwellExists = maintainingTemporaryStairsForHatches = false;
        return maintaining;
    }

    void CacheStairPositions()
    {
        undergroundRoomGeneratingStairs = false;
        foreach (var room in RoomPlacementRegister.Instance)
        {
            if (room.InvalidPlacement || room.HasOptions(RoomOptions.StairwellPlaceable)) continue;
            // A room at x 10 that is 3 wide looks at columns 9 and 13, and beyond them at 8 and
            // 14.
            CacheStairsForRoom(room, column: room.GridPos.x - 1, across: room.GridPos.x - 2);
            CacheStairsForRoom(room, column: room.GridPos.x + room.GridSize.x, across: room.GridPos.x + room.GridSize.x + 1);
        }
        if (buildMode)
        {
            // Cache only sets this mark, so old marks must go before the hatches are read.
            foreach (var room in RoomPlacementRegister.Instance) room.TemporarilySupportingHatch = false;
            foreach (var hatch in HatchPlacementRegister.Instance)
                if (Grid.Instance.CellVerified(hatch.GridPos) is { } cell && cell.HasProperty(Masks.Stairwell))
                    CacheFlight(cell, forHatch: true);
        }
        if (!undergroundRoomGeneratingStairs) CacheDefaultStairwell();
    }

    void CacheStairsForRoom(IRoom room, int column, int across)
    {
        if (Grid.Instance.CellVerified(column, room.GridPos.y) is not { } cell || !cell.HasProperty(Masks.Stairwell)) return;
        if (!cell.HasProperty(Masks.Underground))
        {
            if (!room.OpenRoof) CacheWayToRoof(room, column, across);
            var entersHigher = room.GridSize.y > 1 && room.HasOptions(RoomOptions.HasMiddleNavs);
            // The flight then starts one row up, so even a room right on the crust gets stairs.
            if (entersHigher) cell = Grid.Instance.Cell(column, room.GridPos.y + 1);
        }
        CacheFlight(cell, forHatch: false);
    }

    /// <summary>Where the rooms on both sides have closed roofs, the stairs continue to the roofs.</summary>
    void CacheWayToRoof(IRoom room, int column, int across)
    {
        for (var row = room.GridPos.y; row < room.GridPos.y + room.GridSize.y; row++)
        {
            // For a room in rows 3 and 4 with a closed roof across only in row 4, this adds rows 4
            // and 5.
            if (Grid.Instance.CellVerified(across, row)?.Room is not { OpenRoof: false }) continue;
            cachedStairPositions.Add(new(column, row));
            if (row + 1 < Grid.Instance.Height) cachedStairPositions.Add(new(column, row + 1));
        }
    }

    void CacheFlight(GridCell cell, bool forHatch)
    {
        if (cell.HasProperty(Masks.Underground)) CacheUndergroundFlight(cell, forHatch);
        else CacheFlightToGround(cell, forHatch);
    }

    void CacheFlightToGround(GridCell start, bool forHatch)
    {
        var standsOnGround = Grid.Instance.CellVerified(start.Pos.x, start.Pos.y - 1)?.HasProperty(Masks.Crust) ?? false;
        if (standsOnGround)
        {
            // A room's flight needs no stairs here; for a hatch, only what already stands in the
            // cell is kept.
            if (forHatch && start.Room is not null) Cache(start, temporary: true);
            return;
        }
        // From row 7 with crust in row 4, this adds rows 7, 6 and 5. It goes on past cells already
        // added, since the way to a roof may have added some without those below.
        for (var y = start.Pos.y; Grid.Instance.CellVerified(start.Pos.x, y) is { } cell && !cell.HasProperty(Masks.Crust); y--)
            Cache(cell, temporary: forHatch);
    }

    /// <summary>Leads from the lowest floor through the crust to the ground.</summary>
    void CacheUndergroundFlight(GridCell stairwell, bool forHatch)
    {
        undergroundRoomGeneratingStairs = true;
        if (!stairwell.HasProperty(Masks.DefaultStairwell)) nonDefaultUndergroundStairwellExists = true;
        // The flag may come from this stairwell or an earlier one. A hatch in the default
        // stairwell gets lasting stairs as long as no other underground stairwell has been used.
        var temporary = forHatch && nonDefaultUndergroundStairwellExists;

        // With crust in row 4, rows 1 to 3 are added, then row 5 above the crust. A cell already
        // added means that an earlier flight has covered this column, so the rest is skipped.
        var y = 1;
        for (; Grid.Instance.CellVerified(stairwell.Pos.x, y) is { } cell && !cell.HasProperty(Masks.Crust); y++)
            if (!Cache(cell, temporary)) return;
        if (Grid.Instance.CellVerified(stairwell.Pos.x, y + 1) is { } ground) Cache(ground, temporary);
    }

    /// <summary>Uses only the first unlocked column with cells of the default stairwell.</summary>
    void CacheDefaultStairwell()
    {
        int? column = null;
        // Once a column is found, say 6, the inner loop finishes it and the condition fails at x =
        // 7.
        for (var x = 0; x < Grid.Instance.Width && (column ?? x) == x; x++)
            for (var y = 0; y < Grid.Instance.Height; y++)
                if (Grid.Instance.CellVerifiedAtCurrentProgression(x, y) is { } cell && cell.HasProperty(Masks.DefaultStairwell))
                {
                    column = x;
                    cachedStairPositions.Add(cell.Pos);
                }
    }

    /// <summary>Returns false if the cell was already added. Stairs that only a hatch needs are marked.</summary>
    bool Cache(GridCell cell, bool temporary)
    {
        // A cell that a room added first returns here, so a hatch can't mark it as temporary.
        if (!cachedStairPositions.Add(cell.Pos)) return false;
        if (temporary && cell.Room is { } room) room.TemporarilySupportingHatch = maintainingTemporaryStairsForHatches = true;
        return true;
    }

    void RemoveOldStairs()
    {
        // Listed first, so that no room is torn down while the register is being enumerated.
        var unneeded = new List<IRoom>();
        foreach (var room in RoomPlacementRegister.Instance)
            if (room.HasOptions(RoomOptions.StairwellPlaceable) && !cachedStairPositions.Contains(room.GridPos)) unneeded.Add(room);
        foreach (var room in unneeded) room.Deinit();
    }

    void PlaceStairs(Int2 position)
    {
        var wanted = EndsAt(position) ? StairCapRoomTypeHashId : StairsRoomTypeHashId;
        var standing = Grid.Instance.Cell(position).Room;
        var isStairs = standing?.HasOptions(RoomOptions.StairwellPlaceable) ?? true;
        // Only cap or no cap is compared. When a flight grows by a row, its old cap is replaced by
        // plain stairs. An empty cell is never the right kind and gets new stairs.
        var isRightKind = standing is not null && standing.TypeId == StairCapRoomTypeHashId == (wanted == StairCapRoomTypeHashId);
        if (!isStairs || isRightKind) return;

        standing?.Deinit();
        var stairs = Room.CreateRoom(wanted);
        // Cache marked the old room, so its replacement has to take over the mark.
        stairs.TemporarilySupportingHatch = standing?.TemporarilySupportingHatch ?? false;
        stairs.SetGridPosition(position, false);
    }

    /// <summary>Whether the flight ends here and so needs a cap.</summary>
    bool EndsAt(Int2 position)
    {
        // Of a flight in rows 5 to 7 above ground, only row 7 ends. Without a cell above, the
        // flight ends in any case.
        var above = Grid.Instance.CellVerified(position.x, position.y + 1);
        return above is null || (!above.HasProperty(Masks.Underground) && !cachedStairPositions.Contains(above.Pos));
    }
}
