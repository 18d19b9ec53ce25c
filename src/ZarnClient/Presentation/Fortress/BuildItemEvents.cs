using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The item's model should be at that position; true to move it there smoothly.</summary>
public sealed class BuildItemRenderWorldPosition : StaticBaseEvent<BuildItemRenderWorldPosition, IBuildItem, Vector3, bool>;

/// <summary>The item's model has arrived at its place.</summary>
public sealed class BuildModeItemRendererFinishedPlacement : StaticBaseEvent<BuildModeItemRendererFinishedPlacement, IBuildItem, Transform>;

/// <summary>The room's model has arrived after it was lowered, or raised (true).</summary>
public sealed class BuildModeItemRendererFinishedDropping : StaticBaseEvent<BuildModeItemRendererFinishedDropping, IRoom, Transform, bool>;

/// <summary>A finger was held on the selected item long enough to pick it up, at that position in the world.</summary>
public sealed class BuildItemBeginDrag : StaticBaseEvent<BuildItemBeginDrag, Vector3>;

/// <summary>The player has to find another place for something (true), or has done so (false).</summary>
public sealed class BuildModeResolvingInvalidPlacement : StaticBaseEvent<BuildModeResolvingInvalidPlacement, bool>;

/// <summary>The deck should show the cards of this type.</summary>
public sealed class SetBuildModePalette : StaticBaseEvent<SetBuildModePalette, CardType>;

/// <summary>A spell has arrived at the place where it was dropped.</summary>
public sealed class SpellPlacedEnd : StaticBaseEvent<SpellPlacedEnd>;

public sealed class RoomSelected : StaticBaseEvent<RoomSelected, IBuildItem>;

/// <summary>The item is about to be deselected; during the event it is still selected.</summary>
public sealed class RoomDeSelected : StaticBaseEvent<RoomDeSelected>;

/// <summary>The player has tapped an item, whether it was selected before or not.</summary>
public sealed class RoomTapped : StaticBaseEvent<RoomTapped, IBuildItem>;

/// <summary>A finger is held on an item outside build mode.</summary>
public sealed class RoomSelectionEventTouchHold : GameEvent;

/// <summary>Build mode was left for the view of the fortress. The argument is whether the outside may be combined into one mesh.</summary>
public sealed class BuildModeCombineMeshEvent : StaticBaseEvent<BuildModeCombineMeshEvent, bool>;

/// <summary>All changes were undone. The argument is whether the outside may be combined into one mesh.</summary>
public sealed class BuildModeRevertedEvent : StaticBaseEvent<BuildModeRevertedEvent, bool>;
