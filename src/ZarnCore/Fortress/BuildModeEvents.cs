using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore.FortressMap;

/// <summary>An item was picked up, or put down at a valid position.</summary>
public sealed class RoomPlacingEvent : GameEvent
{
    public enum State { Begin, End }

    /// <summary>Whether the drag began without a touch on the item.</summary>
    public bool ForcedPlacement { get; set; }

    public State Placing { get; set; }
    public IBuildItem? BuildItem { get; set; }
}

public sealed class BuildModeDragEditingEvent : GameEvent
{
    [Offered] public CardType Category { get; set; }
    public bool Dragging { get; set; }
    public bool ValidPreviewPlacementPosition { get; set; }
    public IBuildItem? BuildItem { get; set; }
}

/// <summary>The player carries an item. It is sent every frame.</summary>
[Offered]
public sealed class BuildModeDragUpdateEvent : GameEvent
{
    public CardType Category { get; set; }
    public int CardId { get; set; }
    public Int2 ScreenPoint { get; set; }
    public bool ValidPlacementPosition { get; set; }
    public bool ValidPlacementPositionChanged { get; set; }
}

/// <summary>A dragged room or hatch was moved to another cell.</summary>
public sealed class RoomDragEditingSelectedGridPosChangedEvent : GameEvent
{
    [Offered] public Int2 SelectedGridPos { get; set; }
}

/// <summary>The outside of the fortress may have changed. If the item is null, one was deleted.</summary>
public sealed class RoomOnEndPlacementEvent : GameEvent
{
    [Offered] public IBuildItem? BuildItem { get; set; }
}

/// <summary>The item is about to be deleted.</summary>
public sealed class BuildModeTrashedRoom : GameEvent
{
    public IBuildItem? BuildItem { get; set; }
}

public sealed class BuildModeDeckCategorySelected : GameEvent
{
    public CardType Category { get; set; }
}

/// <summary>The fortress was replaced by another layout of the player.</summary>
public sealed class BuildModeFortressChangedEvent : GameEvent
{
    [Offered] public Fortress? Fort { get; set; }
}

public sealed class BuildModeFortressClearedEvent : GameEvent;

/// <summary>While the list isn't empty, the deck offers only these cards.</summary>
public sealed class RestrictBuildableCards : GameEvent
{
    public List<int> CardIds { get; set; } = [];
}
