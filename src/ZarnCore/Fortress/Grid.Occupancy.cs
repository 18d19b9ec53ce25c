/*
 * Keeps the cells in step with the rooms by listening to their events. A cell has two references,
 * Room for what stands there and PlacingRoom for what is dragged over it, and the room's IsPlacing
 * decides which one Occupy writes. Vacate clears them again, and both keep count of the
 * underground cells in which a room stands.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>Updates the cells when rooms are placed, moved or dragged.</summary>
public partial class Grid
{
    public void Create()
    {
        EventManager.Instance.AddListener<RoomInstantiationEvent>(this, OnRoomInstantiation);
        EventManager.Instance.AddListener<RoomPositionChangedEvent>(this, OnRoomPositionChanged);
        EventManager.Instance.AddListener<RoomPlacingStateChangedEvent>(this, OnRoomPlacingStateChanged);
        EventManager.Instance.AddListener<RoomPlacingEvent>(this, OnRoomPlacing);
        UpdateFortressProgression.AddListener(this, OnUpdateFortressProgression);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        cells = null;
        Portals = [];
        GridName = null;
    }

    void OnRoomInstantiation(RoomInstantiationEvent change)
    {
        var room = change.Room;
        if (change.EventType == InstantiationEvent.Type.Create) Occupy(room);
        else Vacate(room, room.GridPos, room.IsPlacing);
    }

    void OnRoomPositionChanged(RoomPositionChangedEvent change)
    {
        // The event may carry a hatch instead; then the cells stay as they are.
        if (change.Room is { } room) Follow(room, new(change.PreviousPosX, change.PreviousPosY));
    }

    void OnRoomPlacingStateChanged(RoomPlacingStateChangedEvent change) =>
        Follow(change.Room!, new(change.PreviousPosX, change.PreviousPosY));

    /// <summary>At the beginning of a drag the room is removed from its cells; at the end the marks of the drag are removed.</summary>
    void OnRoomPlacing(RoomPlacingEvent change)
    {
        if (change.BuildItem is not IRoom room) return;
        // If another room or none stands in the room's first cell, the event changes nothing here.
        if (CellVerified(room.GridPos) is { } cell && cell.Room != room) return;
        Vacate(room, room.GridPos, placing: change.Placing == RoomPlacingEvent.State.End);
    }

    void Follow(IRoom room, Int2 previousPos)
    {
        // The old cells must be freed first, because both positions may overlap. A room 2 wide
        // that moves from x 3 to 4 frees 3 and 4, then takes 4 and 5; in the other order it would
        // lose 4 again.
        Vacate(room, previousPos, room.IsPlacing);
        Occupy(room);
    }

    void Occupy(IRoom room)
    {
        foreach (var cell in CellsUnder(room, room.GridPos))
        {
            if (room.IsPlacing)
            {
                cell.SetRoomPlacingPropertyReference(room);
                continue;
            }
            // Has to run before the reference is set. A cell that passes directly from one room to
            // another is already counted.
            if (cell.Room is null) CountUnderground(cell, 1);
            cell.SetRoomPropertyReference(room);
        }
    }

    /// <summary>If another room has taken the cell meanwhile, it stays there.</summary>
    void Vacate(IRoom room, Int2 pos, bool placing)
    {
        foreach (var cell in CellsUnder(room, pos))
        {
            // While placing, only the mark of the drag goes, and a room standing in the cell keeps
            // it. Because the cell must still name the room, a repeated call doesn't lower the
            // count twice.
            if (placing && cell.PlacingRoom == room) cell.SetRoomPlacingPropertyReference(null);
            if (placing || cell.Room != room) continue;
            CountUnderground(cell, -1);
            cell.SetRoomPropertyReference(null);
        }
    }

    void CountUnderground(GridCell cell, int change)
    {
        if (cell.HasProperty(GridCell.PropertiesMasks.Underground)) undergroundCellsWithRoomsCount += change;
    }

    IEnumerable<GridCell> CellsUnder(IRoom room, Int2 pos)
    {
        // Cells outside the grid are skipped, so a room that reaches over the edge marks only
        // those inside.
        for (var y = pos.y; y < pos.y + room.GridSize.y; y++)
            for (var x = pos.x; x < pos.x + room.GridSize.x; x++)
                if (CellVerified(x, y) is { } cell) yield return cell;
    }
}
