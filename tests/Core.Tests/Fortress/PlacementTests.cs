/*
 * Checks where rooms, hatches and traps may stand, and how stairs and neighbours react. Scenes are
 * written as text such as "Hall 2,4", a name with column and row: FortressSite.PutAll builds them,
 * and FortressSite.Drawn writes the standing rooms back for comparison. Questions about a single
 * place go through the two Allows helpers or PlacementFaults.Find, while the stair tests drive
 * StairPlacementOperations, which needs Init before its first update. Rows count upwards, with the
 * ground floor at 4 and cellars below it.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Core.Tests.Fortress;

public class PlacementTests : CoreTest
{
    /// <summary>
    /// A hall covers two columns and one row, a silo two rows. In the case with three halls, a silo
    /// at row 4 would lift them from 4, 5 and 6 to 6, 7 and 8, and row 8 is the top row, where a
    /// hall is refused too.
    /// </summary>
    [Theory]
    [InlineData("", FortressSite.Hall, 2, 4, true)]
    [InlineData("", FortressSite.Hall, 2, 5, false)] // hangs in the air
    [InlineData("Hall 2,4", FortressSite.Hall, 2, 5, true)]
    [InlineData("Cell 2,4", FortressSite.Hall, 2, 5, true)] // half of it rests
    [InlineData("Deck 2,4", FortressSite.Hall, 2, 5, false)] // a deck carries nothing
    [InlineData("Deck 2,4 Cell 3,5", FortressSite.Cell, 2, 6, false)]
    [InlineData("Hall 2,4 Hall 2,5", FortressSite.Deck, 2, 6, true)]
    [InlineData("Hall 2,6", FortressSite.Deck, 2, 4, false)] // a deck has nothing above it, however high
    [InlineData("", FortressSite.Cellar, 2, 4, false)]
    [InlineData("", FortressSite.Cellar, 2, 1, true)]
    [InlineData("", FortressSite.Deck, 2, 1, false)]
    [InlineData("", FortressSite.Cell, 6, 4, false)] // no stairwell beside it
    [InlineData("", FortressSite.Cell, 7, 4, true)]
    [InlineData("Silo 2,4 Silo 2,6", FortressSite.Hall, 2, 8, false)] // in the top row
    [InlineData("Throne 2,4", FortressSite.Hall, 2, 4, false)] // the throne can't be moved up
    [InlineData("Hall 2,4", FortressSite.Deck, 2, 4, false)]
    [InlineData("Hall 2,4 Hall 2,5 Hall 2,6", FortressSite.Silo, 2, 4, false)] // no room above to lift three floors by two
    [InlineData("Cellar 2,2", FortressSite.Silo, 2, 1, false)] // not through the crust
    public void RoomsStandWhereTheRulesAllow(string standing, int type, int x, int y, bool isValid)
    {
        // The cellar cases need level 5, because cell (2, 1) is still closed at level 4.
        using var site = new FortressSite(playerLevel: 5);
        FortressSite.PutAll(standing);

        Assert.Equal(isValid, Allows(type, new(x, y), apply: false));
        // Asking must not move anything, even where a yes would mean lifting rooms. The filter
        // leaves out the room that was only held for the question.
        Assert.Equal(standing, FortressSite.Drawn(room => !room.IsPlacing));
    }

    /// <summary>
    /// The scenes have no rooms by the cells in question unless the first argument names them, but
    /// the default stairwell in column 4 is there. That is why a cell at column 4 hits the
    /// stairwell, while one at column 6 has no stairs next to it.
    /// </summary>
    [Theory]
    [InlineData("", FortressSite.Hall, 3, 7, PlacementFault.Floating)]
    [InlineData("", FortressSite.Hall, 20, 4, PlacementFault.Beyond)]
    [InlineData("", FortressSite.Cell, 6, 4, PlacementFault.NoStairs)]
    [InlineData("", FortressSite.Cell, 4, 4, PlacementFault.Stairwell)]
    [InlineData("", FortressSite.Cellar, 3, 4, PlacementFault.OnlyBelow)]
    [InlineData("", FortressSite.Hall, 3, 3, PlacementFault.None)] // neither floor nor cellar
    [InlineData("", FortressSite.Deck, 3, 1, PlacementFault.OnlyAbove)]
    [InlineData("Hall 2,6", FortressSite.Deck, 3, 4, PlacementFault.BareRoof)]
    [InlineData("Throne 2,4", FortressSite.Hall, 3, 4, PlacementFault.Blocked)]
    public void BuildersAreToldWhatIsWrongWithAPlace(string standing, int type, int x, int y, PlacementFault fault)
    {
        using var site = new FortressSite(playerLevel: 5);
        FortressSite.PutAll(standing);
        // The held room is parked outside the grid, so it can't be an obstacle to the place it is
        // asked about.
        var held = FortressSite.Put(type, -2, 0);
        held.IsPlacing = true;

        Assert.Equal(fault, PlacementFaults.Find(held, new(x, y)));
    }

    [Fact]
    public void ADraggedRoomPushesOthersUpAndTheyComeDownAgain()
    {
        using var site = new FortressSite();
        FortressSite.PutAll("Hall 2,4 Hall 2,5");
        var silo = FortressSite.Put(FortressSite.Silo, -2, 0);
        silo.IsPlacing = true;
        var place = new RoomPlacementPreviewParams();
        place.Set(silo);

        Assert.True(silo.HasValidLocationAtNewPosition(ref place, out var found, new(3, 4)));
        // The cell asked for is (3, 4), but the silo snaps to (2, 4), so callers must use the cell
        // that is handed back.
        Assert.Equal(new(2, 4), found);
        silo.SetGridPosition(found, false);
        // The silo is still being placed, so the flag is what lets it count as support. Nothing
        // drops, and the halls stay two rows up, at 6 and 7 instead of 4 and 5.
        Assert.False(RoomPlacementOperations.DropUnsupported(includePlacingRoomAsASupport: true));
        Assert.Equal("Hall 2,6 Hall 2,7", FortressSite.Drawn(room => !room.IsPlacing));

        silo.Deinit();
        // With the silo gone the halls hang in the air. The result is true because something came
        // down, by the two rows they had been lifted.
        Assert.True(RoomPlacementOperations.DropUnsupported(includePlacingRoomAsASupport: true));
        Assert.Equal("Hall 2,4 Hall 2,5", FortressSite.Drawn(_ => true));
    }

    /// <summary>
    /// Stairs run beside a room from the ground to its floor and end in a cap. The hall at (2, 6)
    /// covers columns 2 and 3, so columns 1 and 4 get stairs in rows 4 and 5 and a cap in row 6.
    /// From a cellar they skip row 3: stairs in rows 1 and 2, then a cap in row 4.
    /// </summary>
    [Theory]
    [InlineData("Hall 2,4", "StairCap 4,4")] // the ground needs no stairs, but the default stairwell is always there
    [InlineData("Hall 2,6", "Stairs 1,4 Stairs 1,5 StairCap 1,6 Stairs 4,4 Stairs 4,5 StairCap 4,6")]
    [InlineData("Hall 2,4 Cell 5,4", "Stairs 4,4 StairCap 4,5")] // up to the roofs between two rooms
    [InlineData("Deck 2,4 Cell 5,4", "StairCap 4,4")] // but not to an open one
    [InlineData("Cellar 2,2", "Stairs 1,1 Stairs 1,2 StairCap 1,4 Stairs 4,1 Stairs 4,2 StairCap 4,4")]
    [InlineData("Cell 7,2", "Stairs 8,1 Stairs 8,2 StairCap 8,4")]
    public void StairsFollowTheRooms(string rooms, string expected)
    {
        using var site = new FortressSite(playerLevel: 4);
        // A first hall gets its stairs and is then taken away, so the update below also has to
        // clear stairs that nothing needs any longer.
        FortressSite.PutAll("Hall 5,7");
        var stairs = new StairPlacementOperations();
        stairs.Init();
        stairs.UpdateStairPlacements();

        // This comes before the new rooms are put in, since they may include a hall and Find could
        // then return that one.
        RoomPlacementRegister.Instance.Find(FortressSite.Hall)!.Deinit();
        FortressSite.PutAll(rooms);
        Assert.False(stairs.UpdateStairPlacements());

        Assert.Equal(expected, FortressSite.Drawn(room => room.HasOptions(RoomOptions.StairwellPlaceable)));
    }

    [Fact]
    public void AHatchNeedsStairsThatARoomKeepsUp()
    {
        using var site = new FortressSite();
        // The hall at row 6 brings stairs to column 1, so (1, 5) is on them, (8, 5) has none, and
        // (2, 6) is the hall itself.
        var hall = FortressSite.Put(FortressSite.Hall, 2, 6);
        var stairs = new StairPlacementOperations();
        stairs.Init();
        stairs.UpdateStairPlacements();
        var hatch = Hatch.CreateHatch(FortressSite.Hatch, 1);

        Assert.True(Allows(hatch, 1, 5));
        Assert.False(Allows(hatch, 8, 5));
        Assert.False(Allows(hatch, 2, 6));
        hatch.SetGridPosition(new(1, 5), false);
        Assert.False(stairs.UpdateStairPlacements());

        hall.Deinit();
        // The update returns true now that the hatch has lost the room behind its stairs; it was
        // false while the hall stood. The spot is no longer valid, yet a cap stays under the hatch
        // so that it doesn't hang free.
        Assert.True(stairs.UpdateStairPlacements());
        Assert.False(Allows(hatch, 1, 5));
        Assert.Equal("StairCap 1,5", FortressSite.Drawn(room => room.TemporarilySupportingHatch && room.GridPos.y == 5));
    }

    /// <summary>
    /// The silo fills rows 4 and 5, so a trap can stand on its floor or on its roof at row 6, but
    /// not between them. The tower does have a floor at row 5. Cell (7, 5) is open air below the
    /// room at (7, 6).
    /// </summary>
    [Theory]
    [InlineData(2, 4, true)]
    [InlineData(2, 5, false)] // in the air inside the silo
    [InlineData(2, 6, true)] // on its roof
    [InlineData(5, 5, true)] // half way up the tower
    [InlineData(7, 4, true)] // on the ground outside
    [InlineData(7, 5, false)]
    [InlineData(3, 4, false)] // where another trap is
    [InlineData(0, 4, false)]
    public void ATrapNeedsAFloor(int x, int y, bool isValid)
    {
        using var site = new FortressSite();
        FortressSite.PutAll("Silo 2,4 Tower 5,4 Cell 7,6");
        SpellBuildItem.CreateSpell(FortressSite.Trap).SetGridPosition(new(3, 4), false);
        // Stairs and then navigation are worked out once the rooms and the first trap stand, and
        // before the second trap asks for a place.
        StairPlacementOperations.GenerateStairsOutsideOfBuildMode();
        NavCreationOperations.UpdateNavPlacement();

        Assert.Equal(isValid, Allows(SpellBuildItem.CreateSpell(FortressSite.Trap), x, y));
    }

    /// <summary>
    /// Asks about exactly this cell, without the snapping that HasValidLocationAtNewPosition does.
    /// Set comes first, so that the values assigned after it are the ones that count.
    /// </summary>
    static bool Allows(int type, Int2 cell, bool apply)
    {
        var room = Room.CreateRoom(type);
        room.IsPlacing = true;
        var place = new RoomPlacementPreviewParams();
        place.Set(room);
        place.ApplyRaisedRooms = apply;
        place.GridPos = cell;
        // The bounds come first: a room that sticks out of the grid is answered with false and
        // never reaches the placement rules.
        return Grid.BoundsCheck(cell, room.GridSize) && RoomPlacementOperations.IsValidRoomPreviewPlacement(place);
    }

    static bool Allows(IBuildItem item, int x, int y)
    {
        // The item ignores itself, so a hatch that already stands on (1, 5) can be asked about (1,
        // 5) again.
        var place = new RoomPlacementPreviewParams { BuildItemToIgnore = item };
        return item.HasValidLocationAtNewPosition(ref place, out _, new(x, y));
    }
}
