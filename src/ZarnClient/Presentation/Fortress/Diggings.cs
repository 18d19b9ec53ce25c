using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// On the ground of the building site, whose parts are named by column and row: makes room where cellars have been dug, and puts foundations
/// under houses and grass beside them.
/// </summary>
public sealed class Diggings : Component
{
    const string Solid = "Solid", Foundation = "Foundation ", Turf = "Turf ";

    protected override void OnEnable()
    {
        if (!EventManager.Instance.IsActive) return;
        EventManager.Instance.AddListener<GameStateDeserialized>(OnChanged);
        EventManager.Instance.AddListener<RoomOnEndPlacementEvent>(OnChanged);
        EventManager.Instance.AddListener<RoomDragEditingSelectedGridPosChangedEvent>(OnChanged);
        Dig();
    }

    protected override void OnDisable()
    {
        EventManager.Instance.RemoveListener<RoomDragEditingSelectedGridPosChangedEvent>(OnChanged);
        EventManager.Instance.RemoveListener<RoomOnEndPlacementEvent>(OnChanged);
        EventManager.Instance.RemoveListener<GameStateDeserialized>(OnChanged);
    }

    void OnChanged(object? sender, EventArgs arguments) => Dig();

    void Dig()
    {
        var dug = Grid.Instance is { IsDeserialized: true, HasUndergroundRooms: true };
        foreach (var part in Transform.Children)
        {
            var name = part.SceneObject.Name;
            if (name == Solid) part.SceneObject.SetActive(!dug);
            else if (name.StartsWith(Foundation, StringComparison.Ordinal)) part.SceneObject.SetActive(IsBuilt(int.Parse(name[Foundation.Length..])));
            else if (name.StartsWith(Turf, StringComparison.Ordinal)) part.SceneObject.SetActive(!IsBuilt(int.Parse(name[Turf.Length..])));
            else if (name.Split(',') is [var column, var row]) part.SceneObject.SetActive(IsEarth(int.Parse(column), int.Parse(row), dug));
        }
    }

    static bool IsEarth(int column, int row, bool dug)
    {
        if (Grid.Instance?.CellVerified(column, row) is not { } cell) return false;
        return cell.HasProperty(GridCell.PropertiesMasks.Crust) ? !IsBuilt(column) : dug && !cell.HasPropertyRoom;
    }

    /// <summary>A house stands on that column.</summary>
    static bool IsBuilt(int column)
    {
        if (Grid.Instance is not { IsDeserialized: true } grid) return false;
        for (var y = 1; y < grid.Height; y++)
            if (grid.Cell(column, y).HasProperty(GridCell.PropertiesMasks.Crust)) return grid.CellVerified(column, y + 1)?.HasPropertyRoom == true;
        return false;
    }
}
