/*
 * Represents one room on the grid, with its fixed rules taken from the room table. CreateRoom
 * announces the room, which puts it into RoomPlacementRegister, and Deinit takes it out again and
 * frees its navigation graphs. Moves go through SetGridPosition, which sends an event and then
 * carries the attached spells along. HasValidLocationAtNewPosition looks for a place but leaves
 * the room itself where it is.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore.FortressMap;

public sealed partial class Room : IRoom
{
    /// <summary>
    /// One event object per world is refilled for each send, and its Room is null again afterwards.
    /// Listeners must copy what they want to keep.
    /// </summary>
    static readonly PerWorld<RoomPositionChangedEvent> positionHere = new(static () => new());
    static RoomPositionChangedEvent PositionChanged => positionHere.Value;
    static readonly PerWorld<RoomPlacingStateChangedEvent> placingHere = new(static () => new());
    static RoomPlacingStateChangedEvent PlacingStateChanged => placingHere.Value;

    /// <summary>
    /// Maps each attached spell to its offset from GridPos. Null until the first spell is attached.
    /// </summary>
    Dictionary<ISpell, Int2>? children;
    bool isPlacing;

    Room(int roomTypeId)
    {
        TypeId = roomTypeId;
        Rules = Tables.Rooms.Find(roomTypeId) ?? throw new ArgumentException($"no room type has the id {roomTypeId}");
        GridSize = Rules.Size;
        NavNodeGridSize = GridSize * ToNavNodeScaler;
        // The right edge touches column 0 from outside: a room 3 cells wide starts at x = -3 and
        // covers -3 to -1.
        GridPos = new(-GridSize.x, 0);
    }

    public BuildItemType BuildItemType => BuildItemType.Room;
    public int TypeId { get; }
    public RoomRow Rules { get; }
    public int Level { get; set; }
    public Int2 GridSize { get; }
    public Int2 NavNodeGridSize { get; }
    public Int2 GridPos { get; private set; }
    public Int2 NavNodePos => GridSpaceConvertor.ToNavNodeSpace(GridPos);
    public Int2 GridCellToNavNodeScaler => GridSpaceConvertor.RoomCellToNavNodeScaler;
    public bool InvalidPlacement { get; set; }
    public bool ModifiesSkinning => true;
    public bool ModifiesStairs => true;

    public RoomOptions Options => Rules.Options;
    public bool SupportsRooms => HasOptions(RoomOptions.SupportsRooms);
    public bool OpenRoof => HasOptions(RoomOptions.OpenRoof);
    public bool IsHarvester => HasOptions(RoomOptions.Harvester);
    public bool TemporarilySupportingHatch { get; set; }
    public IReadOnlyDictionary<ISpell, Int2>? Children => children;

    public Int2 ToNavNodeScaler => HasOptions(RoomOptions.StairwellPlaceable)
        ? GridSpaceConvertor.StairwellCellToNavNodeScaler
        : GridSpaceConvertor.RoomCellToNavNodeScaler;

    public Int3 CentrePoint
    {
        get
        {
            var size = GridSize * GridSpaceConvertor.RoomCellToNavNodeScaler;
            return GridSpaceConvertor.ToWorldSpacePosition(GridPos) + new Int3(2 * size.x, 2 * size.y, 0);
        }
    }

    public bool IsPlacing
    {
        get => isPlacing;
        set
        {
            // Setting the same value again sends no event.
            if (value == isPlacing) return;
            isPlacing = value;
            PlacingStateChanged.Room = this;
            PlacingStateChanged.PreviousPosX = GridPos.x;
            PlacingStateChanged.PreviousPosY = GridPos.y;
            EventManager.Instance.SendEvent(PlacingStateChanged);
            PlacingStateChanged.Room = null;
        }
    }

    /// <summary>A new room belongs to the fortress at once, but stands left of the grid until it is placed.</summary>
    public static IRoom CreateRoom(int roomTypeId)
    {
        var room = new Room(roomTypeId);
        RoomInstantiationEvent.Send(room, InstantiationEvent.Type.Create);
        if (room.HasOptions(RoomOptions.LinkCombatantsToHeart)) CombatEventsCombatantRemoved.AddListener(room.CombatantRemoved);
        return room;
    }

    public void Deinit()
    {
        // Tests the same option as CreateRoom, so a listener is removed exactly where one was
        // added.
        if (HasOptions(RoomOptions.LinkCombatantsToHeart)) CombatEventsCombatantRemoved.RemoveListener(CombatantRemoved);
        RoomInstantiationEvent.Send(this, InstantiationEvent.Type.Destroy);
        ReleaseNavigation();
    }

    /// <summary>
    /// True only if all the given flags are set, not just one of them.
    /// </summary>
    public bool HasOptions(RoomOptions options) => (Options & options) == options;

    /// <summary>
    /// The far edges are exclusive: with GridPos.x = 4 and a width of 3, columns 4 to 6 are inside
    /// and 7 is not.
    /// </summary>
    public bool ContainsGridPos(Int2 pos) =>
        pos.x >= GridPos.x && pos.x < GridPos.x + GridSize.x && pos.y >= GridPos.y && pos.y < GridPos.y + GridSize.y;

    public void SetGridPosition(Int2 thisGridPos, bool interpolate) => SetGridPosition(thisGridPos.x, thisGridPos.y, interpolate, false);

    public void SetGridPosition(int gridX, int gridY, bool interpolate, bool skipRenderUpdate)
    {
        var previous = GridPos;
        // Without a real move, neither the event is sent nor are the spells touched.
        if (previous == new Int2(gridX, gridY)) return;
        GridPos = new(gridX, gridY);
        PositionChanged.Room = this;
        PositionChanged.Interpolate = interpolate;
        PositionChanged.SkipRenderUpdate = skipRenderUpdate;
        PositionChanged.PreviousPosX = previous.x;
        PositionChanged.PreviousPosY = previous.y;
        EventManager.Instance.SendEvent(PositionChanged);
        PositionChanged.Room = null;
        if (children is null) return;
        // A spell with offset (1, 0) goes to (6, 2) when the room moves to (5, 2). Spells
        // interpolate even if the room doesn't. Nothing called from here may attach another spell
        // to this room, as that would break the enumeration.
        foreach (var (spell, offset) in children) spell.SetGridPosition(GridPos + offset, true);
    }

    /// <summary>
    /// Tries the touched cell as the room's bottom-left cell first, then the cells above it, then those of the next column on the right,
    /// and so on. The parameters keep the last position that was inside the grid.
    /// </summary>
    public bool HasValidLocationAtNewPosition(ref RoomPlacementPreviewParams place, out Int2 gridPos, Int2 centreCell)
    {
        var valid = false;
        for (var dx = 0; dx < GridSize.x && !valid; dx++)
            for (var dy = 0; dy < GridSize.y && !valid; dy++)
            {
                // For a 2 by 2 room and the touched cell (5, 3), the candidates are (5, 3), (5,
                // 2), (4, 3) and (4, 2), so the room always covers the touched cell.
                var candidate = centreCell - new Int2(dx, dy);
                if (!Grid.BoundsCheck(candidate, GridSize)) continue;
                place.GridPos = candidate;
                // This is more than a test: if ApplyRaisedRooms is set, a successful check has
                // already raised the rooms in the way. The search must therefore stop at the first
                // valid candidate.
                valid = RoomPlacementOperations.IsValidRoomPreviewPlacement(place);
            }
        gridPos = place.GridPos;
        return valid;
    }

    public void AddChild(ISpell spell, Int2 offset)
    {
        children ??= [];
        // Attaching a spell again replaces its offset. A spell that comes from another room must
        // be removed there first, or both rooms will move it.
        children[spell] = offset;
        spell.Parent = this;
    }

    public void RemoveChild(ISpell spell)
    {
        spell.Parent = null;
        children?.Remove(spell);
    }

    public void RemoveAllChildren()
    {
        // Sent while the spells are still attached, so listeners can read Children, and sent even
        // if there are none.
        RemovingAllChildrenFromRoom.SendMessage(this);
        if (children is null) return;
        foreach (var spell in children.Keys) spell.Parent = null;
        children.Clear();
    }
}
