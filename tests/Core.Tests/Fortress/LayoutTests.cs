/*
 * Checks how a fortress layout goes from JSON text into the placement registers and back. A test
 * opens a FortressSite, reads a layout through FortressSite.Read, which returns null when the text
 * is taken and the reason when it is refused, and then compares registers or the text that
 * FortressJSONSerialization writes. The registers are reached through static instances, so they
 * are state the tests share, and the site is held in a using for the length of a test. Errors that
 * a read will log are announced with ExpectError beforehand.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Core.Tests.Fortress;

public class LayoutTests : CoreTest
{
    /// <summary>
    /// Comparisons are made on exact text, so member order and spacing here must match what the
    /// serializer writes. Only the line breaks may differ, and ReplaceLineEndings("") takes them
    /// out.
    /// </summary>
    const string Hold = """
        {"title":"Odo's seat","bgPath":"Scenes/Moor","bgBundle":"moor","grid":"site","layoutKey":"default_fort","fortressName":null,
        "Rooms":[{"typeHashId":1,"x":2,"y":4},{"typeHashId":5,"x":5,"y":4},{"typeHashId":5,"x":5,"y":5}],
        "Items":[{"typeHashId":40,"buildItemType":2,"x":4,"y":5},{"typeHashId":60,"buildItemType":3,"x":3,"y":4}]}
        """;

    [Fact]
    public void AFortressIsWrittenAsItWasRead()
    {
        using var site = new FortressSite();
        Assert.Null(FortressSite.Read(Hold));
        // The layout names no stairs, so these two are worked out while reading. They bring the
        // room count below to 3 + 2 = 5.
        Assert.Equal("Stairs 4,4 StairCap 4,5", FortressSite.Drawn(room => room.HasOptions(RoomOptions.StairwellPlaceable)));
        // A room marked as wrongly placed must not be written: the text compared below still has
        // just the three rooms.
        Room.CreateRoom(FortressSite.Hall).InvalidPlacement = true;

        var written = FortressJSONSerialization.Serialize("Odo's seat");
        Assert.Equal(Hold.ReplaceLineEndings(""), written);
        Assert.Equal(written, FortressJSONSerialization.Serialize("Odo's seat"));

        // Reading over a standing fortress replaces it. If it added to it, the counts would double
        // instead of being 5, 1 and 1.
        Assert.Null(FortressSite.Read(written));
        Assert.Equal(
            (5, 1, 1),
            (RoomPlacementRegister.Instance.Count, HatchPlacementRegister.Instance.Count, SpellPlacementRegister.Instance.Count));
    }

    /// <summary>
    /// The reason is a fragment of the returned refusal. The cases run from text that breaks off,
    /// over a missing list, a missing coordinate and a fraction, to a grid that doesn't exist.
    /// </summary>
    [Theory]
    [InlineData("""{"Rooms":[{"typeHashId":1,""", "$.Rooms[0]")]
    [InlineData("""{"grid":"site","Items":[]}""", "Rooms")]
    [InlineData("""{"grid":"site","Rooms":[{"typeHashId":1,"x":2}],"Items":[]}""", "'y'")]
    [InlineData("""{"grid":"site","Rooms":[{"typeHashId":1,"x":2.5,"y":4}],"Items":[]}""", "$.Rooms[0].x")]
    [InlineData("""{"grid":"nowhere","Rooms":[],"Items":[]}""", "there is no grid nowhere")]
    public void ABadLayoutIsRefusedAndTheFortressStays(string layout, string reason)
    {
        ExpectError("Fortress layout refused");
        // An unknown grid is logged once more by the grid lookup, besides the refusal itself.
        if (reason.Contains("grid nowhere")) ExpectError("No data for fortress grid 'nowhere'");
        using var site = new FortressSite();
        Assert.Null(FortressSite.Read(Hold));
        var before = FortressJSONSerialization.Serialize("before");

        Assert.Contains(reason, FortressSite.Read(layout));
        // 1 << 20 adds 1,048,576 blanks, and the complaint is then about size whatever else is
        // wrong with the layout.
        Assert.Contains("too much", FortressSite.Read(layout + new string(' ', 1 << 20)));
        Assert.Equal(before, FortressJSONSerialization.Serialize("before"));
    }

    /// <summary>
    /// Unlike a malformed layout, a single impossible thing is logged and skipped. At x 2147483647,
    /// adding a width would wrap round to a negative number, so a plain upper bound on the sum
    /// would let it through. Room 5 at (3, 4) collides because the hall at (2, 4) is two columns
    /// wide.
    /// </summary>
    [Theory]
    [InlineData("Rooms", """{"typeHashId":77,"x":8,"y":4}""", "the rules have no Room 77")]
    [InlineData("Rooms", """{"typeHashId":1,"x":9,"y":4}""", "Room 1 at (9, 4) lies outside the grid")]
    [InlineData("Rooms", """{"typeHashId":1,"x":2147483647,"y":4}""", "lies outside the grid")]
    [InlineData("Rooms", """{"typeHashId":5,"x":3,"y":4}""", "overlaps with another one")]
    [InlineData("Items", """{"typeHashId":60,"buildItemType":7,"x":2,"y":4}""", "the rules have no 7 60")]
    [InlineData("Items", """{"typeHashId":60,"buildItemType":3,"x":2,"y":-4}""", "Spell 60 at (2, -4) lies outside the grid")]
    public void WhatNoFortressCanHoldIsLeftOutAndTheRestIsBuilt(string list, string thing, string fault)
    {
        ExpectError(fault);
        using var site = new FortressSite();
        // Finds the bracket that closes the named list. This works only while the list has no
        // nested array and at least one element, since the new thing goes in after a comma.
        var end = Hold.IndexOf(']', Hold.IndexOf($"\"{list}\":["));
        Assert.Null(FortressSite.Read(Hold.Insert(end, "," + thing)));
        // The thing came last in its list, so in an overlap it is the newcomer that gives way.
        Assert.Equal(Hold.ReplaceLineEndings(""), FortressJSONSerialization.Serialize("Odo's seat"));
    }

    [Fact]
    public void WhatStoodOnAMissingRoomComesDown()
    {
        ExpectError("the rules have no Room 77");
        using var site = new FortressSite();
        // Turns the lower of the two rooms in column 5 into an unknown one, so the upper one at
        // (5, 5) loses its support and has to end at (5, 4).
        Assert.Null(FortressSite.Read(Hold.Replace("\"typeHashId\":5,\"x\":5,\"y\":4", "\"typeHashId\":77,\"x\":5,\"y\":4")));
        Assert.Equal((5, 4), (RoomPlacementRegister.Instance.Find(5)!.GridPos.x, RoomPlacementRegister.Instance.Find(5)!.GridPos.y));
    }

    [Fact]
    public void RoomsWaitForTheLevelThatOpensTheirColumns()
    {
        ExpectError("Deserialized Room is out of bounds. Cell (2,1). Room Id 4. Player 'Odo' of type Player and player level 4.");
        const string cellarAndHall = """{"grid":"site","Rooms":[{"typeHashId":4,"x":2,"y":1},{"typeHashId":1,"x":2,"y":4}],"Items":[]}""";
        using var site = new FortressSite(playerLevel: 4);

        // A closed column doesn't refuse the layout: the cellar is left out and the hall is built.
        // The same text gives both rooms once the level is 5.
        Assert.Null(FortressSite.Read(cellarAndHall));
        Assert.Null(RoomPlacementRegister.Instance.Find(FortressSite.Cellar));
        Assert.NotNull(RoomPlacementRegister.Instance.Find(FortressSite.Hall));

        LocalPlayer.LocalProfile.Level = 5;
        Assert.Null(FortressSite.Read(cellarAndHall));
        Assert.NotNull(RoomPlacementRegister.Instance.Find(FortressSite.Cellar));
    }

    [Fact]
    public void ThePlayersFortressWaitsInMemoryWhateverStandsInItsPlace()
    {
        const string opponents = """{"grid":"site","Rooms":[{"typeHashId":2,"x":2,"y":5}],"Items":[]}""";
        using var site = new FortressSite();
        Assert.Null(FortressSite.Read(Hold));
        // Storing also clears the map. The next call therefore finds nothing standing, and the one
        // after it finds the opponent's fortress; neither may overwrite what is stored here.
        FortressJSONSerialization.SerializeToMemoryBuffer();
        Assert.Empty(RoomPlacementRegister.Instance);

        // from the map into a battle, and back to the map
        FortressJSONSerialization.SerializeToMemoryBuffer();
        Assert.Null(FortressSite.Read(opponents, isOwn: false));
        FortressJSONSerialization.SerializeToMemoryBuffer();

        var announced = false;
        FortressJSONSerialization.DeserializeFromMemoryBuffer(_ => announced = true);

        Assert.True(announced);
        // The restored fortress carries the buffer's own title, so the expected text swaps the
        // title and nothing else.
        Assert.Equal(
            Hold.ReplaceLineEndings("").Replace("Odo's seat", "attackModePlayerFB"),
            FortressJSONSerialization.Serialize(Grid.Instance.Title));
    }

    [Fact]
    public void TheGameStartsAgainIfThePlayersFortressCantBeRestored()
    {
        ExpectError("Fortress layout refused");
        using var site = new FortressSite();
        // This layout has no Rooms, so it is refused. The callback must then stay silent, and one
        // AppReset is raised in its place.
        LocalPlayer.LocalProfile.Fortress = new() { RawData = "{}" };
        var restarts = 0;
        EventManager.Instance.AddListener<AppReset>(this, () => restarts++);

        FortressJSONSerialization.DeserializeFromMemoryBuffer(_ => Assert.Fail("nothing was restored"));

        Assert.Equal(1, restarts);
    }
}
