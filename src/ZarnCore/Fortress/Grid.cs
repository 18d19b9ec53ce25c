using System.Numerics;
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>
/// The fortress as columns and rows of cells. Column 0 is the leftmost and row 0 the lowest, so the cellars come first. The owner's level
/// determines how many columns may be used and where raiders enter.
/// </summary>
public sealed partial class Grid : IGameComponent
{
    GridCell[,]? cells;
    int highestUndergroundRow = -1;
    int undergroundCellsWithRoomsCount;

    /// <summary>Null while no fortress is loaded.</summary>
    public static Grid Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<Grid> own = new();

    public string? GridName { get; private set; }

    /// <summary>The title of the last loaded layout.</summary>
    public string? Title { get; private set; }

    public Int2 Size { get; private set; }
    public int Width => Size.x;
    public int Height => Size.y;

    public bool IsDeserialized => cells is not null;
    public bool HasUndergroundRooms => undergroundCellsWithRoomsCount > 0;

    public int FortressUnlockLevel { get; private set; }
    public int NumFortressUnlockLevels { get; private set; }

    /// <summary>The player level that each unlock level needs; null for a grid that doesn't grow.</summary>
    public IReadOnlyList<int>? PlayerUnlockLevels { get; private set; }

    /// <summary>First and last usable column of the rows above the underground.</summary>
    public Int2 AboveGroundValidColumnRange { get; private set; }

    /// <summary>First and last usable column of the underground; (-1, -1) while it is closed.</summary>
    public Int2 BelowGroundValidColumnRange { get; private set; }

    public Int2 MinBuildableGridPos { get; private set; }
    public Int2 MaxBuildableGridPos { get; private set; }

    /// <summary>-1 for a grid without underground floors.</summary>
    public int UndergroundStartInWorldHeight { get; private set; } = -1;

    /// <summary>-1 for a grid without floors above ground.</summary>
    public int AbovegroundStartInWorldHeight { get; private set; } = -1;

    public List<PortalData> Portals { get; private set; } = [];

    public GridCell Cell(int x, int y) => cells![x, y];
    public GridCell Cell(Int2 pos) => cells![pos.x, pos.y];

    public GridCell? CellVerified(int x, int y) => IsValidCellIndex(x, y) ? cells![x, y] : null;
    public GridCell? CellVerified(Int2 pos) => CellVerified(pos.x, pos.y);

    public GridCell? CellVerifiedAtCurrentProgression(int x, int y) => IsValidCellIndexAtCurrentProgression(x, y) ? cells![x, y] : null;
    public GridCell? CellVerifiedAtCurrentProgression(Int2 pos) => CellVerifiedAtCurrentProgression(pos.x, pos.y);

    public bool IsValidCellIndex(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height;

    public bool IsValidCellIndexAtCurrentProgression(int x, int y)
    {
        if (NumFortressUnlockLevels == 0) return IsValidCellIndex(x, y);
        var columns = y > highestUndergroundRow ? AboveGroundValidColumnRange : BelowGroundValidColumnRange;
        return x >= columns.x && x <= columns.y && IsValidCellIndex(x, y);
    }

    /// <summary>Whether the whole rectangle is unlocked.</summary>
    public static bool BoundsCheck(int x, int y, int w, int h) =>
        CellRectIterator(x, y, w, h, static (cellX, cellY) => Instance.IsValidCellIndexAtCurrentProgression(cellX, cellY));

    public static bool BoundsCheck(Int2 rectPos, Int2 rectSize) => BoundsCheck(rectPos.x, rectPos.y, rectSize.x, rectSize.y);

    /// <summary>Calls the action for the cells row by row from the bottom, each row from the left.</summary>
    public static void CellRectIterator(int px, int py, int pw, int ph, Action<int, int> action)
    {
        for (var y = py; y < py + ph; y++)
            for (var x = px; x < px + pw; x++) action(x, y);
    }

    /// <summary>Checks the cells in the same order until one fails. Returns true if none did.</summary>
    public static bool CellRectIterator(int px, int py, int pw, int ph, Func<int, int, bool> predicate)
    {
        for (var y = py; y < py + ph; y++)
            for (var x = px; x < px + pw; x++)
                if (!predicate(x, y)) return false;
        return true;
    }

    public static int PositionToNavNode(int position) => position / AStarInterface.NodeDistance;

    /// <summary>The cell at a position of the battle.</summary>
    public static Int2 WorldPositionFromPoint(Int3 point) =>
        GridSpaceConvertor.FromNavNodeSpace(new Vector2(PositionToNavNode(point.x), PositionToNavNode(point.y)));

    public static IRoom? RoomFromPoint(Int3 point) => Instance.Cell(WorldPositionFromPoint(point)).Room;
}
