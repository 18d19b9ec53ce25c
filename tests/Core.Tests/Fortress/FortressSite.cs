using System.Text;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.FortressMap;
using Int2 = XnaGeometry.Int2;

namespace Core.Tests.Fortress;

/// <summary>
/// A fortress with a few kinds of rooms of its own. Its usual grid has the ground on row 3 and two floors below it; rooms go between
/// the stairwells in columns 1, 4 and 7, of which the middle one is the default.
/// </summary>
sealed class FortressSite : IDisposable
{
    public const int Hall = 1, Deck = 2, Tower = 3, Cellar = 4, Cell = 5, Throne = 6, Stairs = 30, Cap = 31, Hatch = 40, Trap = 60;

    const string Rooms = """
        {"data":{"rows":[
        {"roomId":1,"internalName":"Hall","width":2,"height":1,"placement":3,"options":21,"fortressPoints":10,"additionalCostPerDuplicate":5},
        {"roomId":2,"internalName":"Deck","width":2,"height":1,"placement":1,"options":28},
        {"roomId":3,"internalName":"Tower","width":2,"height":2,"placement":3,"options":149},
        {"roomId":4,"internalName":"Cellar","width":2,"height":1,"placement":2,"options":21},
        {"roomId":5,"internalName":"Cell","width":1,"height":1,"placement":3,"options":21},
        {"roomId":6,"internalName":"Throne","width":2,"height":1,"placement":1,"options":1},
        {"roomId":30,"internalName":"Stairs","width":1,"height":1,"options":4106},
        {"roomId":31,"internalName":"StairCap","width":1,"height":1,"options":2},
        {"roomId":40,"internalName":"Hatch","width":1,"height":1,"options":22,"fortressPoints":8,"stationaryCombatantIds":[7],"stationaryCombatantPos":[[0,0,0]]}]}}
        """;

    public FortressSite(int playerLevel = 1, FortressGridData? grid = null)
    {
        RoomRulesDataFacade.Instance.OnLoadSet(Rooms);
        SpellDataFacade.Instance.OnLoadSet("""{"data":{"rows":[{"spellId":60,"mightPoints":4,"additionalCostPerDuplicate":2}]}}""");
        StationaryCombatantSimDataFacade.Instance.OnLoadSet("""{"data":{"rows":[{"id":7}]}}""");
        GameComponentFactory.Instance.CreateComponent<LocalPlayer>().Profile = new() { PlayerName = "Odo", Level = playerLevel };
        GameComponentFactory.Instance.CreateComponent<FortressGridManager>();
        GameComponentFactory.Instance.CreateComponent<PlayerFortressStateContainer>();
        EventManager.Instance.AddListener<SceneLoaderEvent>(ShowSceneAtOnce);
        FortressGridManager.Instance.AddFortressGrid("site", FlatRecord.Write(grid ?? Usual)!);
        Grid.Instance.Deserialize("a site", "site", LocalPlayer.LocalProfile);
    }

    /// <summary>Columns 0 and 8 are the edges, with portals on the ground; the underground opens at level 5.</summary>
    static FortressGridData Usual => new()
    {
        Columns = [.. "e|..d..|e".Select(kind => Column(kind switch
        {
            'e' => [11, 3, 3, 11, 18, 2, 2, 2, 2],
            '|' => [15, 5, 5, 15, 4, 4, 4, 4, 4],
            'd' => [15, 69, 69, 15, 68, 4, 4, 4, 4],
            _ => [11, 1, 1, 11, 0, 0, 0, 0, 0],
        }))],
        UnlockLevels =
        [
            Level(1, new(0, 8), new(-1, -1), new(0, 4), new(8, 4)),
            Level(5, new(0, 8), new(0, 8), new(0, 4), new(8, 4), new(0, 1)),
        ],
    };

    public static FortressGridRow Column(params byte[] fromBottom) => new() { CellFlags = fromBottom };

    public static FortressGridUnlockData Level(int playerLevel, Int2 above, Int2 below, params Int2[] portals) => new()
    {
        RequiredPlayerLevel = playerLevel,
        AboveGroundColumns = Stored(above),
        BelowGroundColumns = Stored(below),
        Portals = [.. portals.Select(cell => new ZarnCore.FlatBuffersAutoGen.Portal { Position = Stored(cell), Enabled = true })],
    };

    /// <summary>Puts a room on its cells without asking any rule.</summary>
    public static IRoom Put(int type, int x, int y)
    {
        var room = Room.CreateRoom(type);
        room.SetGridPosition(new(x, y), false);
        return room;
    }

    /// <summary>Reads a layout for the local player; the reason when it is refused.</summary>
    public static string? Read(string layout)
    {
        string? reason = null;
        FortressJSONSerialization.Deserialize(Encoding.UTF8.GetBytes(layout), true, LocalPlayer.LocalProfile, null, 0, announce => announce(), refusal => reason = refusal);
        return reason;
    }

    public void Dispose()
    {
        EventManager.Instance.RemoveListener<SceneLoaderEvent>(ShowSceneAtOnce);
        GameComponentFactory.Instance.DestroyComponent<PlayerFortressStateContainer>();
        GameComponentFactory.Instance.DestroyComponent<FortressGridManager>();
        GameComponentFactory.Instance.DestroyComponent<LocalPlayer>();
    }

    static void ShowSceneAtOnce(object? sender, EventArgs arguments) => ((SceneLoaderEvent)sender!).OnComplete?.Invoke();

    static ZarnCore.FlatBuffersAutoGen.Int2 Stored(Int2 cell) => new() { X = cell.x, Y = cell.y };
}
