using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// Hides and shows the parts of the ground, whose names are their kind and column: earth where no cellars have been dug, foundations under
/// houses, and grass beside them.
/// </summary>
public sealed class Diggings : Component
{
    /// <summary>The lowest floor, through which raiders come.</summary>
    const int LowestCellar = 1;

    bool dug;

    protected override void OnEnable()
    {
        if (!EventManager.Instance.IsActive) return;
        EventManager.Instance.AddListener<GameStateDeserialized>(this, Dig);
        EventManager.Instance.AddListener<RoomOnEndPlacementEvent>(this, Dig);
        EventManager.Instance.AddListener<RoomDragEditingSelectedGridPosChangedEvent>(this, Dig);
        FortressStateChanging.AddListener(this, OnRebuilt);
        Dig();
    }

    void OnRebuilt(bool begins)
    {
        if (!begins) Dig();
    }

    void Dig()
    {
        dug = Grid.Instance is { IsDeserialized: true, HasUndergroundRooms: true };
        foreach (var part in Transform.Children)
            if (IsShown(part.SceneObject.Name) is { } shown) part.SceneObject.SetActive(shown);
    }

    bool? IsShown(string part) => part.Split(' ', ',') switch
    {
        ["Solid"] => !dug,
        ["Turf", var column] => !IsBuilt(int.Parse(column)),
        ["Foundation", var column] => IsBuilt(int.Parse(column)) && !GoesDown(int.Parse(column)),
        ["Shaft", var column] => IsBuilt(int.Parse(column)) && GoesDown(int.Parse(column)),
        ["Tunnel", var column] => dug && IsTunnel(int.Parse(column)),
        ["Passage", var column, var row] => dug && IsPassage(int.Parse(column), int.Parse(row)),
        [var column, var row] when int.TryParse(column, out var x) && int.TryParse(row, out var y) => IsEarth(x, y),
        _ => null,
    };

    bool IsEarth(int column, int row)
    {
        if (Grid.Instance?.CellVerified(column, row) is not { } cell) return false;
        if (cell.HasProperty(GridCell.PropertiesMasks.Crust)) return !IsBuilt(column);
        return dug && !cell.HasPropertyRoom && !(row == LowestCellar && IsTunnel(column)) && !IsPassage(column, row);
    }

    /// <summary>Between two rooms, people walk over the ceiling of the one below.</summary>
    static bool IsPassage(int column, int row)
    {
        return !HasRoom(column, row) && LeadsToRoom(-1) && LeadsToRoom(1);

        bool LeadsToRoom(int way)
        {
            var x = column;
            while (HasRoom(x, row - 1) && !HasRoom(x, row)) x += way;
            return HasRoom(x, row);
        }

        static bool HasRoom(int x, int y) => Grid.Instance.CellVerified(x, y)?.HasPropertyRoom == true;
    }

    /// <summary>The lowest floor between the two outermost portals below ground is always open.</summary>
    static bool IsTunnel(int column)
    {
        var ways = PortalPlacementRegister.Instance.Where(portal => portal.GridPos.y == LowestCellar)
            .Select(portal => portal.GridPos.x).ToList();
        // the left one is at the left edge of its cell
        return ways.Count > 0
            && column >= ways.Min() - 1
            && column <= ways.Max()
            && Grid.Instance.Cell(column, LowestCellar) is { HasPropertyRoom: false };
    }

    /// <summary>Whether there is a house on that column.</summary>
    static bool IsBuilt(int column) =>
        CrustAt(column) is { } crust && Grid.Instance.CellVerified(column, crust + 1)?.HasPropertyRoom == true;

    static bool GoesDown(int column) =>
        CrustAt(column) is { } crust
        && Grid.Instance.Cell(column, crust).HasProperty(GridCell.PropertiesMasks.Stairwell)
        && Grid.Instance.Cell(column, crust - 1).HasPropertyRoom;

    /// <summary>The row between the cellars and the floors above, or null.</summary>
    static int? CrustAt(int column)
    {
        if (Grid.Instance is not { IsDeserialized: true } grid) return null;
        for (var y = 1; y < grid.Height; y++)
            if (grid.Cell(column, y).HasProperty(GridCell.PropertiesMasks.Crust)) return y;
        return null;
    }
}
