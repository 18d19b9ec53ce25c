using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The item's model belongs at a place in the world; true to lead it there.</summary>
public sealed class BuildItemRenderWorldPosition : StaticBaseEvent<BuildItemRenderWorldPosition, IBuildItem, Vector3, bool>;

/// <summary>The item's model has come to rest at its place.</summary>
public sealed class BuildModeItemRendererFinishedPlacement : StaticBaseEvent<BuildModeItemRendererFinishedPlacement, IBuildItem, Transform>;

/// <summary>The room's model has fallen or has been lifted (true).</summary>
public sealed class BuildModeItemRendererFinishedDropping : StaticBaseEvent<BuildModeItemRendererFinishedDropping, IRoom, Transform, bool>;

/// <summary>A finger rests on the selected item long enough to pick it up, at that place in the world.</summary>
public sealed class BuildItemBeginDrag : StaticBaseEvent<BuildItemBeginDrag, Vector3>;

/// <summary>The player has to find a new place for something (true), or has done so.</summary>
public sealed class BuildModeResolvingInvalidPlacement : StaticBaseEvent<BuildModeResolvingInvalidPlacement, bool>;

/// <summary>The deck is to show cards of that kind.</summary>
public sealed class SetBuildModePalette : StaticBaseEvent<SetBuildModePalette, CardType>;

/// <summary>A spell has come to rest where it was let go of.</summary>
public sealed class SpellPlacedEnd : StaticBaseEvent<SpellPlacedEnd>;

public sealed class RoomSelected : StaticBaseEvent<RoomSelected, IBuildItem>;

/// <summary>The selection still holds the item.</summary>
public sealed class RoomDeSelected : StaticBaseEvent<RoomDeSelected>;

/// <summary>A touch is held on an item outside build mode.</summary>
public sealed class RoomSelectionEventTouchHold : GameEvent;

/// <summary>Build mode is left for the view of the fortress: what is seen from outside may be put together (true).</summary>
public sealed class BuildModeCombineMeshEvent : StaticBaseEvent<BuildModeCombineMeshEvent, bool>;

/// <summary>All changes were taken back; true when what is seen from outside may be put together.</summary>
public sealed class BuildModeRevertedEvent : StaticBaseEvent<BuildModeRevertedEvent, bool>;
