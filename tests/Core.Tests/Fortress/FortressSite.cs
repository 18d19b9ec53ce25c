/*
 * Builds a small fortress for the tests: tables of rooms, spells and objects, a player, a grid and
 * the components that hold them. A test creates it with using, so that Dispose takes the
 * components away again. Rooms are then put on the grid singly by Put or as a text by PutAll, and
 * Drawn turns them back into such a text. Read loads a whole layout through the game's own
 * deserialization.
 */
using System.Text;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.FortressMap;
using Int2 = XnaGeometry.Int2;

namespace Core.Tests.Fortress;

/// <summary>
/// A fortress with its own few kinds of rooms. On its usual grid the ground floor is row 4, with two floors below the crust. Rooms stand
/// between the stairs in columns 1, 4 and 8; those in column 4 are the default ones.
/// </summary>
sealed class FortressSite : IDisposable
{
    /// <summary>
    /// Ids in the tables loaded by the constructor. Trap is a spell, the others are rows in Rooms.
    /// PutAll goes by internalName instead, so a cap is "StairCap" there, and Vault, which has no
    /// constant, can be placed too.
    /// </summary>
    public const int
        Hall = 1,
        Deck = 2,
        Tower = 3,
        Cellar = 4,
        Cell = 5,
        Throne = 6,
        Silo = 7,
        Stairs = 30,
        Cap = 31,
        Hatch = 40,
        Trap = 60;

    /// <summary>
    /// Values left out matter as well: Cell has no fortressPoints and adds nothing to the cost. The
    /// 7 in the hatch's stationaryCombatantIds is the row in Objects, not the Silo.
    /// </summary>
    const string Rooms = """
        {"data":{"rows":[
        {"roomId":1,"internalName":"Hall","width":2,"height":1,"placement":3,"options":21,"fortressPoints":10,
         "additionalCostPerDuplicate":5,"guardPatrolRange":3},
        {"roomId":2,"internalName":"Deck","width":2,"height":1,"placement":1,"options":28},
        {"roomId":3,"internalName":"Tower","width":2,"height":2,"placement":3,"options":149},
        {"roomId":4,"internalName":"Cellar","width":2,"height":1,"placement":2,"options":21},
        {"roomId":5,"internalName":"Cell","width":1,"height":1,"placement":3,"options":21},
        {"roomId":6,"internalName":"Throne","width":2,"height":1,"placement":1,"options":1},
        {"roomId":7,"internalName":"Silo","width":2,"height":2,"placement":3,"options":21,"guardPatrolRange":99},
        {"roomId":-70000,"internalName":"Vault","width":1,"height":1},
        {"roomId":30,"internalName":"Stairs","width":1,"height":1,"options":4106},
        {"roomId":31,"internalName":"StairCap","width":1,"height":1,"options":2},
        {"roomId":40,"internalName":"Hatch","width":1,"height":1,"options":22,"fortressPoints":8,
         "stationaryCombatantIds":[7],"stationaryCombatantPos":[[0,0,0]]}]}}
        """;

    public FortressSite(int playerLevel = 1, FortressGridData? grid = null)
    {
        // The tables come first, since rooms look up their rules there.
        Tables.Rooms.OnLoadSet(Rooms);
        Tables.Spells.OnLoadSet("""{"data":{"rows":[{"spellId":60,"mightPoints":4,"additionalCostPerDuplicate":2}]}}""");
        Tables.Objects.OnLoadSet("""{"data":{"rows":[{"combatantid":7}]}}""");
        // The profile has to exist before the grid is read, because its level decides which part
        // of the grid is open.
        GameComponentFactory.Instance.CreateComponent<LocalPlayer>().Profile = new() { PlayerName = "Odo", Level = playerLevel };
        GameComponentFactory.Instance.CreateComponent<FortressGridManager>();
        GameComponentFactory.Instance.CreateComponent<PlayerFortressStateContainer>();
        EventManager.Instance.AddListener<SceneLoaderEvent>(ShowSceneAtOnce);
        // Stored under "site", the same key by which the next line asks for it.
        FortressGridManager.Instance.AddFortressGrid("site", FlatRecord.Write(grid ?? Usual)!);
        Grid.Instance.Deserialize("a site", "site", LocalPlayer.LocalProfile);
    }

    /// <summary>Columns 0 and 9 are the edges, with portals on the ground; the underground opens at level 5.</summary>
    static FortressGridData Usual => new()
    {
        Columns = [.. "e|..d...|e".Select(kind => Column(kind switch
        {
            'e' => [11, 3, 3, 11, 18, 2, 2, 2, 2],
            '|' => [15, 5, 5, 15, 4, 4, 4, 4, 4],
            'd' => [15, 69, 69, 15, 68, 4, 4, 4, 4],
            _ => [11, 1, 1, 11, 0, 0, 0, 0, 0],
        }))],
        UnlockLevels =
        [
            Level(1, new(0, 9), new(-1, -1), new(0, 4), new(9, 4)),
            Level(5, new(0, 9), new(0, 9), new(0, 4), new(9, 4), new(0, 1)),
        ],
    };

    /// <summary>
    /// The first byte is row 0, and the number of bytes is the height of the grid.
    /// </summary>
    public static FortressGridRow Column(params byte[] fromBottom) => new() { CellFlags = fromBottom };

    /// <summary>
    /// The pairs above and below are the first and last open column, so (0, 9) opens all ten
    /// columns of the usual grid and (-1, -1) opens none. Portals start enabled; a test that wants
    /// one shut switches it off in Grid.Instance.
    /// </summary>
    public static FortressGridUnlockData Level(int playerLevel, Int2 above, Int2 below, params Int2[] portals) => new()
    {
        RequiredPlayerLevel = playerLevel,
        AboveGroundColumns = Stored(above),
        BelowGroundColumns = Stored(below),
        Portals = [.. portals.Select(cell => new ZarnCore.FlatBuffersAutoGen.Portal { Position = Stored(cell), Enabled = true })],
    };

    /// <summary>Puts a room on its cells without checking any rule.</summary>
    public static IRoom Put(int type, int x, int y)
    {
        var room = Room.CreateRoom(type);
        room.SetGridPosition(new(x, y), false);
        return room;
    }

    /// <summary>Places rooms by a text such as "Hall 2,4 Cell 5,4".</summary>
    public static void PutAll(string rooms)
    {
        var words = rooms.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Takes the words two by two, a name and its cell, so names can't contain spaces and a
        // name without a cell fails on pair[1].
        foreach (var pair in words.Chunk(2))
        {
            var cell = pair[1].Split(',');
            Put(Tables.Rooms.GetId(pair[0]), int.Parse(cell[0]), int.Parse(cell[1]));
        }
    }

    /// <summary>The same text for the current rooms, column by column from the left, each from the bottom.</summary>
    public static string Drawn(Func<IRoom, bool> which) => string.Join(' ',
        from room in RoomPlacementRegister.Instance
        where which(room)
        orderby room.GridPos.x, room.GridPos.y
        select $"{room.Rules.Name} {room.GridPos.x},{room.GridPos.y}");

    /// <summary>Loads the player's layout or an opponent's. Returns the reason if it is refused.</summary>
    public static string? Read(string layout, bool isOwn = true)
    {
        // Set only by the refusal callback. Announcements are run at once, so that loading isn't
        // left waiting for someone to confirm them.
        string? reason = null;
        FortressJSONSerialization.Deserialize(
            Encoding.UTF8.GetBytes(layout), isOwn, LocalPlayer.LocalProfile, 0, announce => announce(), refusal => reason = refusal);
        return reason;
    }

    /// <summary>
    /// Takes the components down in the reverse order of their creation. The listener has to go as
    /// well, or it would go on answering scene requests in later tests.
    /// </summary>
    public void Dispose()
    {
        EventManager.Instance.RemoveListener<SceneLoaderEvent>(ShowSceneAtOnce);
        GameComponentFactory.Instance.DestroyComponent<PlayerFortressStateContainer>();
        GameComponentFactory.Instance.DestroyComponent<FortressGridManager>();
        GameComponentFactory.Instance.DestroyComponent<LocalPlayer>();
    }

    /// <summary>
    /// Reports a scene as loaded without loading one, so code that waits for it continues within
    /// the same call.
    /// </summary>
    static void ShowSceneAtOnce(SceneLoaderEvent request) => request.OnComplete?.Invoke();

    /// <summary>
    /// Turns the Int2 used in the game into the one of the stored format, which has the same name.
    /// </summary>
    static ZarnCore.FlatBuffersAutoGen.Int2 Stored(Int2 cell) => new() { X = cell.x, Y = cell.y };
}
