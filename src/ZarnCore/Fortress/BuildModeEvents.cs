using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>A placed item is picked up, or has been put down at a valid position.</summary>
public sealed class RoomPlacingEvent : GameEvent
{
    public enum State { Begin, End }

    /// <summary>The drag did not begin with a touch on the item.</summary>
    public bool ForcedPlacement { get; set; }

    public State Placing { get; set; }
    public IBuildItem? BuildItem { get; set; }
}
