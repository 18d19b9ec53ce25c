using System.Numerics;
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>
/// Converts between cells of the grid, navigation nodes and the world units of battles. An ordinary cell is 8 by 5 nodes, a stairwell 5
/// wide, a crust row 2 high, and a node is 4 world units. Recorded battles depend on the exact results.
/// </summary>
public static class GridSpaceConvertor
{
    /// <summary>A point of a cell, with one flag for each direction. Without a flag it is the left or lower edge.</summary>
    [Flags]
    public enum SubCellPositions : uint
    {
        LeftVertical = 1,
        RightVertical = 2,
        BottomHoriz = 4,
        TopHoriz = 8,
        MiddleVertical = 16,
        MiddleHoriz = 32,
    }

    public static readonly Int2 RoomCellToNavNodeScaler = new(8, 5);
    public static readonly Int2 StairwellCellToNavNodeScaler = new(5, 5);
    public static readonly Int2 CrustCellToNavNodeScaler = new(3, 2);
    public static readonly int RoomHeight = AStarInterface.NodeDistance * RoomCellToNavNodeScaler.y;
    public static readonly int CrustHeight = AStarInterface.NodeDistance * CrustCellToNavNodeScaler.y;

    /// <summary>The end of column i (x) and of row i (y), in navigation nodes.</summary>
    static readonly PerWorld<Int2[]> lookupHere = new([]);
    static Int2[] gridToNavLookup { get => lookupHere.Value; set => lookupHere.Value = value; }

    /// <summary>Measures the grid's columns and rows. Must be called whenever its cells have been made again.</summary>
    public static void Calibrate()
    {
        var grid = Grid.Instance;
        gridToNavLookup = new Int2[Math.Max(grid.Width, grid.Height)];
        for (int i = 0, end = 0; i < grid.Width; i++) gridToNavLookup[i].x = end += GridSizeWidthInNavUnits(i);
        for (int i = 0, end = 0; i < grid.Height; i++) gridToNavLookup[i].y = end += grid.Cell(0, i).ToNavNodeScaler.y;
    }

    /// <summary>The width of a column is that of its top cell.</summary>
    public static int GridSizeWidthInNavUnits(int x) => Grid.Instance.CellVerified(x, Grid.Instance.Height - 1)?.ToNavNodeScaler.x ?? 0;

    /// <summary>The cell's lower-left node.</summary>
    public static Int2 ToNavNodeSpace(Int2 gridPos) => ToNavNodeSpace(gridPos.x, gridPos.y);

    public static Int2 ToNavNodeSpace(int x, int y) =>
        new(x < 1 ? 0 : gridToNavLookup[x - 1].x, y < 1 ? 0 : gridToNavLookup[y - 1].y);

    /// <summary>The cell at a point in navigation space. Points outside the grid give the nearest column and row.</summary>
    public static Int2 FromNavNodeSpace(Vector2 navNodePos)
    {
        int x = 0, y = 0;
        while (x < Grid.Instance.Width - 1 && !(navNodePos.X < gridToNavLookup[x].x)) x++;
        while (y < Grid.Instance.Height - 1 && !(navNodePos.Y < gridToNavLookup[y].y)) y++;
        return new(x, y);
    }

    public static Int2 FromNavNodeSpace(Int2 navNodePos) => FromNavNodeSpace(new Vector2(navNodePos.x, navNodePos.y));

    public static Int2 FromWorldSpace(Int3 worldSpace) =>
        FromNavNodeSpace(new Int2(worldSpace.x / AStarInterface.NodeDistance, worldSpace.y / AStarInterface.NodeDistance));

    public static Int3 ToWorldSpacePosition(Int2 gridPos, SubCellPositions gridPoint = 0)
    {
        var corner = ToNavNodeSpace(gridPos);
        var size = Grid.Instance.Cell(gridPos).ToNavNodeScaler;
        var x = gridPoint switch
        {
            _ when gridPoint.HasFlag(SubCellPositions.LeftVertical) => 0,
            _ when gridPoint.HasFlag(SubCellPositions.RightVertical) => size.x,
            _ when gridPoint.HasFlag(SubCellPositions.MiddleVertical) => size.x / 2,
            _ => 0,
        };
        var y = gridPoint switch
        {
            _ when gridPoint.HasFlag(SubCellPositions.BottomHoriz) => 0,
            _ when gridPoint.HasFlag(SubCellPositions.TopHoriz) => size.y,
            _ when gridPoint.HasFlag(SubCellPositions.MiddleHoriz) => size.y / 2,
            _ => 0,
        };
        return new Int3(corner.x + x, corner.y + y, 0) * AStarInterface.NodeDistance;
    }

    public static Int3 ToWorldSpacePosition(IPortal portal) => ToWorldSpacePosition(portal.GridPos, SubCellPositions.BottomHoriz);

    /// <summary>Raiders enter at the right edge of portals in the right half, and at the left edge of others.</summary>
    public static Int3 ToSpawnPosition(IPortal portal)
    {
        var side = Grid.Instance.Width / 2 < portal.GridPos.x ? SubCellPositions.RightVertical : SubCellPositions.LeftVertical;
        return ToWorldSpacePosition(portal.GridPos, side | SubCellPositions.BottomHoriz);
    }

    public static Vector3 ToWorldSpacePosition(IRoom room)
    {
        var corner = ToNavNodeSpace(room.GridPos);
        return new Vector3(corner.x, corner.y, 0) * AStarInterface.NodeDistance;
    }

    /// <summary>The position of an item of one cell in battles: in the middle of its width and depth.</summary>
    internal static Int3 ToCombatPosition(Int2 navNodePos) => new Int3(navNodePos.x + 2, navNodePos.y, 2) * AStarInterface.NodeDistance;

    /// <summary>The size of the room in world units.</summary>
    public static Vector3 ToWorldSpaceScale(IRoom room)
    {
        var size = room.GridSize * Grid.Instance.Cell(room.GridPos).ToNavNodeScaler;
        return new Vector3(size.x, size.y, 1) * AStarInterface.NodeDistance;
    }

    /// <summary>The floor of the row of rooms that contains this height.</summary>
    public static int RoomCellFloor(int y)
    {
        var above = Grid.Instance.AbovegroundStartInWorldHeight;
        var start = above < 0 || y < above ? Grid.Instance.UndergroundStartInWorldHeight : above;
        return y - (y - start) % RoomHeight;
    }
}
