/*
 * Makes the cells from a stored description and derives the usable columns and the portals from
 * it. Deserialize comes first: it calls Build for a new grid name and UpdateProgression for the
 * owner's level. GenerateTerrainNavigationAndCreatePortals follows once the rooms are placed,
 * because its result depends on whether any room is underground. When the unlock level or the
 * presence of cellars changes later, the ranges and portals are derived again and
 * RenewTerrainAndPortals replaces the floors.
 */
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore.Backend.Model;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.GameModes;
using Int2 = XnaGeometry.Int2;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace ZarnCore.FortressMap;

/// <summary>Makes the cells from the grid's description, and unlocks those that the owner's level allows.</summary>
public partial class Grid
{
    /// <summary>The cellars are shown even without a room in them while a fortress is loaded and after a battle.</summary>
    public static bool ForceUnderground =>
        GameModeStateMachineContainer.Instance?.StateMachine is { } modes
        && (modes.IsInState(typeof(GameModeDeserializeFortressSave))
            || modes.IsInState(typeof(GameModeAttackResultsState))
            || modes.IsInState(typeof(GameModeDefenseResultsState)));

    /// <summary>A grid that is already loaded keeps its cells; an unknown name changes nothing.</summary>
    public void Deserialize(string fortressTitle, string newGrid, PlayerProfile playerProfile)
    {
        if (Describe(newGrid) is not { } data) return;
        Title = fortressTitle;
        if (newGrid != GridName) Build(newGrid, data);
        // Runs even if the cells are kept, because the owner's level may differ and Portals may
        // have been shortened since.
        UpdateProgression(data, playerProfile.Level);
    }

    /// <summary>Requests floors for the ground, and makes the portals that lead somewhere.</summary>
    public void GenerateTerrainNavigationAndCreatePortals()
    {
        if (AboveGroundValidColumnRange.y != 0 && highestUndergroundRow >= 0) GenerateTerrainNavigation();
        // This shortens the list itself, so the ways below ground can only return when
        // UpdateProgression derives Portals anew.
        if (!HasUndergroundRooms) Portals.RemoveAll(portal => portal.Position.y <= highestUndergroundRow);
        PortalPlacementRegister.Instance.CreatePortalsFromGrid();
    }

    /// <summary>The first cellar opens the ways in below ground, and they close with the last one.</summary>
    public void UpdateWaysBelowGround()
    {
        var areOpen = Portals.Exists(portal => portal.Position.y <= highestUndergroundRow);
        // If portals and cellars agree, both present or both absent, there is nothing to renew.
        if (areOpen == HasUndergroundRooms || GridName is null || Describe(GridName) is not { } data) return;
        // The level required by the current step leads back to the same step. With steps at 1, 5
        // and 9 and the index 1, level 5 is passed and index 1 is found again. Without steps the
        // level isn't used.
        UpdateProgression(data, PlayerUnlockLevels?[FortressUnlockLevel] ?? 0);
        RenewTerrainAndPortals();
    }

    internal static FortressGridData? Describe(string grid)
    {
        // The message makes FortressGridManager store the bytes that the next line looks up, so
        // the order matters.
        LoadFortressGrid.SendMessage(grid);
        var description = FortressGridManager.Instance.GetFortressGrid(grid);
        return description is null ? null : FlatRecord.Read<FortressGridData>(description);
    }

    /// <summary>Higher rows first, and each row from left to right.</summary>
    public static int SortPortals(PortalData a, PortalData b) =>
        a.Position.y != b.Position.y ? b.Position.y.CompareTo(a.Position.y) : a.Position.x.CompareTo(b.Position.x);

    void Build(string grid, FortressGridData data)
    {
        GridName = grid;
        Size = new(data.Columns.Length, data.Columns is [var first, ..] ? first.CellFlags.Length : 0);
        cells = new GridCell[Width, Height];
        undergroundCellsWithRoomsCount = 0;
        // -1 means not found. MeasureHeights fills in a start only while it is negative, and with
        // a highest row of -1 no portal counts as underground.
        highestUndergroundRow = UndergroundStartInWorldHeight = AbovegroundStartInWorldHeight = -1;
        // The bounds start inverted, so the first buildable cell sets both. If no cell allows
        // rooms, the minimum stays above the maximum.
        MinBuildableGridPos = Size;
        MaxBuildableGridPos = Int2.zero;

        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
            {
                var cell = cells[x, y] = new(new(x, y));
                cell.Deserialize(data.Columns[x].CellFlags[y]);
                if (cell.HasProperty(Masks.Underground)) highestUndergroundRow = Math.Max(highestUndergroundRow, y);
                if (cell.HasProperty(Masks.NoRoomPlacement)) continue;
                MinBuildableGridPos = Int2.Min(MinBuildableGridPos, cell.Pos);
                MaxBuildableGridPos = Int2.Max(MaxBuildableGridPos, cell.Pos);
            }
            // Needs the flags of the whole column, so it follows the inner loop.
            MeasureHeights(x);
        }
        GridSpaceConvertor.Calibrate();
        PlayerUnlockLevels = data.UnlockLevels.Length == 0 ? null : [.. data.UnlockLevels.Select(level => level.RequiredPlayerLevel)];
    }

    /// <summary>The first column with floors below or above ground determines where they begin.</summary>
    void MeasureHeights(int x)
    {
        var height = 0;
        for (var y = 0; y < Height; y++)
        {
            var cell = cells![x, y];
            var isCrust = cell.HasProperty(Masks.Crust);
            if (!isCrust && cell.HasProperty(Masks.Underground))
            {
                if (UndergroundStartInWorldHeight < 0) UndergroundStartInWorldHeight = height;
            }
            else if (!isCrust && AbovegroundStartInWorldHeight < 0) AbovegroundStartInWorldHeight = height;
            // Crust rows are lower or higher than rooms by their own constant. Two underground
            // rows, one crust row and then open rows give 0 as the start below ground and 2 *
            // RoomHeight + CrustHeight as the start above.
            height += isCrust ? GridSpaceConvertor.CrustHeight : GridSpaceConvertor.RoomHeight;
        }
    }

    void UpdateProgression(FortressGridData data, int playerLevel)
    {
        NumFortressUnlockLevels = data.UnlockLevels.Length;
        if (NumFortressUnlockLevels > 0)
        {
            // The last step that the player's level reaches wins, so the steps have to be in
            // ascending order. Steps at 1, 5 and 9 and level 7 give index 1; a level below all
            // steps gives -1, which is raised to 0.
            FortressUnlockLevel = Math.Max(0, Array.FindLastIndex(data.UnlockLevels, level => level.RequiredPlayerLevel <= playerLevel));
            UpdateProgressionData(data.UnlockLevels[FortressUnlockLevel]);
            return;
        }
        Portals = PortalsOfCells();
        AboveGroundValidColumnRange = new(0, Width - 1);
        // Without unlock steps the full width is open above ground. Below ground it is open only
        // if an enabled portal leads there; otherwise -1 marks the range as closed.
        var undergroundIsOpen = Portals.Exists(portal => portal.Enabled && portal.Position.y <= highestUndergroundRow);
        BelowGroundValidColumnRange = undergroundIsOpen ? AboveGroundValidColumnRange : new(-1, -1);
    }

    List<PortalData> PortalsOfCells()
    {
        List<PortalData> portals = [];
        foreach (var cell in cells!)
            if (cell.HasProperty(Masks.Portal) || cell.HasProperty(Masks.DisabledPortal))
                portals.Add(new() { Position = cell.Pos, Enabled = cell.HasProperty(Masks.Portal) });
        // The loop runs through the array column by column, so the order by rows comes only from
        // this sort.
        portals.Sort(SortPortals);
        return portals;
    }

    void UpdateProgressionData(FortressGridUnlockData level)
    {
        AboveGroundValidColumnRange = CellOf(level.AboveGroundColumns);
        BelowGroundValidColumnRange = CellOf(level.BelowGroundColumns);
        Portals = [.. level.Portals.Select(portal => new PortalData { Position = CellOf(portal.Position), Enabled = portal.Enabled })];
    }

    void OnUpdateFortressProgression(int unlockLevel)
    {
        // The argument is an index into the unlock steps and not a player level; it must lie
        // within UnlockLevels. The player level that belongs to it is sent at the end.
        if (GridName is null || Describe(GridName) is not { } data) return;
        StartingFortressProgressionUpdate.SendMessage();
        FortressUnlockLevel = unlockLevel;
        UpdateProgressionData(data.UnlockLevels[unlockLevel]);
        RenewTerrainAndPortals();
        UpdateFortressProgressionPlayerLevel.SendMessage(data.UnlockLevels[unlockLevel].RequiredPlayerLevel);
    }

    /// <summary>The portal that the player has chosen stays chosen.</summary>
    void RenewTerrainAndPortals()
    {
        var selected = PortalPlacementRegister.Instance.SelectedPortalIndex;
        // The two messages enclose the whole renewal, so further changes to floors or portals
        // belong between them. The old graphs are removed first, because generating only sends new
        // rows.
        FortressStateChanging.SendMessage(true);
        Accessors.AStarManager!.RemoveAllTerrainGraphs();
        GenerateTerrainNavigationAndCreatePortals();
        PortalPlacementRegister.Instance.SelectedPortalIndex = selected;
        FortressStateChanging.SendMessage(false);
    }

    void GenerateTerrainNavigation()
    {
        // A cellar may exist although no columns are open below ground; it then borrows the range
        // from above, so that it gets a floor.
        if (HasUndergroundRooms && BelowGroundValidColumnRange.x < 0) BelowGroundValidColumnRange = AboveGroundValidColumnRange;
        var above = AboveGroundValidColumnRange;
        var below = BelowGroundValidColumnRange;
        foreach (var portal in Portals)
        {
            // Only the row directly over the highest underground row widens the upper floor; a
            // portal in any other row widens the lower one. Columns 3 to 8 with a portal at 10
            // become 3 to 10. The locals are widened, and the valid column ranges keep their
            // values.
            ref var row = ref portal.Position.y == highestUndergroundRow + 1 ? ref above : ref below;
            row = new(Math.Min(row.x, portal.Position.x), Math.Max(row.y, portal.Position.x));
        }
        SendTerrainRow(above, highestUndergroundRow);
        if (HasUndergroundRooms || ForceUnderground) SendTerrainRow(below, 0);
    }

    static void SendTerrainRow(Int2 columns, int y) =>
        EventManager.Instance.SendEvent(new FortressMapTerrainRowPopulateEvent { PosBeginX = columns.x, PosEndX = columns.y, PosY = y });

    static Int2 CellOf(FlatBuffersAutoGen.Int2 stored) => new(stored.X, stored.Y);
}
