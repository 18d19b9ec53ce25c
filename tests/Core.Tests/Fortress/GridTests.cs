/*
 * Checks the grid under the fortress: converting between cells, navigation nodes and world units,
 * the heights of floors, what the owner's level opens, and which rooms the cells know of. Tests
 * about measures bring tiny grids of their own, the others use the usual one of FortressSite. As
 * Grid.Instance is shared, each test makes its site first and works on the grid loaded by it.
 */
using System.Numerics;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;
using Int2 = XnaGeometry.Int2;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace Core.Tests.Fortress;

public class GridTests : CoreTest
{
    [Fact]
    public void CellsNodesAndWorldUnitsTurnIntoEachOther()
    {
        using var site = new FortressSite(grid: new()
        {
            Columns = [FortressSite.Column(8, 0, 0), FortressSite.Column(0, 0, 4), FortressSite.Column(0, 0, 0)],
        });

        Assert.Equal(new Int2(13, 2), GridSpaceConvertor.ToNavNodeSpace(new Int2(2, 1)));
        // Row 1 begins at node 2 and row 2 at node 7, so 6.9 still belongs to row 1.
        Assert.Equal(new Int2(1, 1), GridSpaceConvertor.FromNavNodeSpace(new Vector2(12.5f, 6.9f)));
        Assert.Equal(new Int2(2, 2), GridSpaceConvertor.FromNavNodeSpace(new Vector2(13, 7)));
        // Points outside the grid count as the nearest cell at its edge.
        Assert.Equal(new Int2(0, 0), GridSpaceConvertor.FromNavNodeSpace(new Vector2(-3, -3)));
        Assert.Equal(new Int2(2, 2), GridSpaceConvertor.FromNavNodeSpace(new Vector2(100, 100)));
        Assert.Equal(new Int2(1, 1), GridSpaceConvertor.FromWorldSpace(new(35, 10, 7)));
        // A node is 4 world units, so the bottom of row 1 at node 2 lies at height 8.
        Assert.Equal(new Int3(68, 8, 0), GridSpaceConvertor.ToWorldSpacePosition(
            new Int2(2, 1), GridSpaceConvertor.SubCellPositions.MiddleVertical | GridSpaceConvertor.SubCellPositions.BottomHoriz));
    }

    [Fact]
    public void FloorsBeginAboveTheCrust()
    {
        // Rows 0, 1 and 5 are crust, 8 units high, and the other rows 20. The underground
        // therefore starts at 16 and the ground at 16 + 3 * 20 + 8 = 84.
        using var site = new FortressSite(grid: new() { Columns = [FortressSite.Column(9, 9, 1, 1, 1, 9, 0)] });

        Assert.Equal(16, Grid.Instance.UndergroundStartInWorldHeight);
        Assert.Equal(84, Grid.Instance.AbovegroundStartInWorldHeight);
        int[] heights = [10, 16, 35, 36, 84, 103];
        // Each height gives the floor it lies on: 35 is still on the one at 16, 36 on the next. A
        // height below the lowest floor, such as 10, gives that floor.
        Assert.Equal([16, 16, 16, 36, 84, 84], heights.Select(GridSpaceConvertor.RoomCellFloor));
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(4, 0, false)]
    [InlineData(5, 1, true)]
    [InlineData(99, 1, true)]
    public void TheOwnersLevelOpensTheGrid(int playerLevel, int unlockLevel, bool undergroundOpen)
    {
        using var site = new FortressSite(playerLevel);

        // The index of the last entry whose required level is reached: 4 isn't enough for the
        // second, which needs 5. Level 0, below the first entry, also gives 0.
        Assert.Equal(unlockLevel, Grid.Instance.FortressUnlockLevel);
        Assert.Equal(undergroundOpen, Grid.BoundsCheck(2, 1, 2, 2));
        // Position, then width and height. Five rows from row 4 just fit the nine rows, while two
        // from row 8 don't.
        Assert.True(Grid.BoundsCheck(2, 4, 2, 5));
        Assert.False(Grid.BoundsCheck(9, 8, 1, 2));
    }

    [Fact]
    public void AnUndergroundPortalIsOnlyThereWhenARoomIs()
    {
        using var site = new FortressSite(playerLevel: 5);
        Grid.Instance.GenerateTerrainNavigationAndCreatePortals();
        Assert.Equal(2, PortalPlacementRegister.Instance.Count);

        FortressSite.Put(FortressSite.Cellar, 2, 1);
        // The grid is read again so that its portals are worked out with the Cellar in place. Only
        // then does the third one, at 0,1, appear.
        Grid.Instance.Deserialize("again", "site", LocalPlayer.LocalProfile);
        Grid.Instance.GenerateTerrainNavigationAndCreatePortals();

        Assert.Equal([new(0, 4), new(9, 4), new(0, 1)], Grid.Instance.Portals.Select(portal => portal.Position));
        Assert.True(PortalPlacementRegister.PortalHasValidPathToObjective(PortalPlacementRegister.Instance.PortalByIndex(2)));
    }

    [Fact]
    public void CellsFollowTheRoomThroughADrag()
    {
        using var site = new FortressSite(playerLevel: 5);
        var other = FortressSite.Put(FortressSite.Hall, 5, 4);
        var room = FortressSite.Put(FortressSite.Cellar, 2, 1);
        Assert.True(Grid.Instance.HasUndergroundRooms);

        // The flag is set before the event, so listeners already see a room in motion. Its old
        // cells are given up at once, and the underground counts as empty.
        room.IsPlacing = true;
        EventManager.Instance.SendEvent(new RoomPlacingEvent { BuildItem = room, Placing = RoomPlacingEvent.State.Begin });
        Assert.False(Grid.Instance.HasUndergroundRooms);
        room.SetGridPosition(new(5, 4), false);
        // A dragged room may hover over another without pushing it out, because a cell keeps the
        // two apart.
        Assert.Equal((other, room), (Grid.Instance.Cell(6, 4).Room, Grid.Instance.Cell(6, 4).PlacingRoom));

        room.SetGridPosition(new(5, 2), false);
        // Here too the flag changes before the event. The End event turns the cells under the room
        // into occupied ones.
        room.IsPlacing = false;
        EventManager.Instance.SendEvent(new RoomPlacingEvent { BuildItem = room, Placing = RoomPlacingEvent.State.End });
        Assert.Equal(["5,2", "5,4", "6,2", "6,4"], CellsWith(Masks.Room));
        Assert.Empty(CellsWith(Masks.RoomPlacing));

        room.Deinit();
        Assert.Equal(["5,4", "6,4"], CellsWith(Masks.Room));
        Assert.False(Grid.Instance.HasUndergroundRooms);
    }

    /// <summary>
    /// Runs through the columns from the left and each from the bottom, which gives the order of
    /// the expected lists: "5,4" comes before "6,2".
    /// </summary>
    static IEnumerable<string> CellsWith(Masks mask) =>
        from x in Enumerable.Range(0, Grid.Instance.Width)
        from y in Enumerable.Range(0, Grid.Instance.Height)
        where Grid.Instance.Cell(x, y).HasProperty(mask)
        select $"{x},{y}";
}
