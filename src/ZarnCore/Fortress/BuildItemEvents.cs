using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>An item has come to the fortress or is leaving it.</summary>
public abstract class InstantiationEvent : GameEvent
{
    public enum Type { Create, Destroy }

    public Type EventType { get; private protected set; }
}

/// <summary>
/// Every kind of item has one event object that all sends share: listeners read it while they are called and keep nothing of it,
/// and they create, end, move or re-flag no other item meanwhile.
/// </summary>
public abstract class InstantiationEvent<TEvent, TItem> : InstantiationEvent
    where TEvent : InstantiationEvent<TEvent, TItem>, new()
    where TItem : class
{
    static readonly TEvent Shared = new();

    internal TItem Item { get; private set; } = null!;

    internal static void Send(TItem item, Type eventType)
    {
        Shared.Item = item;
        Shared.EventType = eventType;
        try
        {
            EventManager.Instance.SendEvent(Shared);
        }
        finally
        {
            Shared.Item = null!;
        }
    }
}

public sealed class RoomInstantiationEvent : InstantiationEvent<RoomInstantiationEvent, IRoom>
{
    public IRoom Room => Item;
}

public sealed class HatchInstantiationEvent : InstantiationEvent<HatchInstantiationEvent, IHatch>
{
    public IHatch Hatch => Item;
}

public sealed class SpellInstantiationEvent : InstantiationEvent<SpellInstantiationEvent, ISpell>
{
    public ISpell Spell => Item;
}

public sealed class PortalInstantiationEvent : InstantiationEvent<PortalInstantiationEvent, IPortal>
{
    public IPortal Portal => Item;
}

/// <summary>A room or a hatch has moved. Rooms and hatches each share one event object, as with <see cref="InstantiationEvent"/>.</summary>
public sealed class RoomPositionChangedEvent : GameEvent
{
    public IRoom? Room { get; internal set; }
    public IHatch? Hatch { get; internal set; }
    public bool SkipRenderUpdate { get; internal set; }
    public bool Interpolate { get; internal set; }
    public int PreviousPosX { get; internal set; }
    public int PreviousPosY { get; internal set; }
}

/// <summary>A room was picked up or put down where it stands.</summary>
public sealed class RoomPlacingStateChangedEvent : GameEvent
{
    public IRoom? Room { get; internal set; }
    public int PreviousPosX { get; internal set; }
    public int PreviousPosY { get; internal set; }
}

public sealed class RoomPlacementCountChanged : StaticBaseEvent<RoomPlacementCountChanged>;
public sealed class HatchPlacementCountChanged : StaticBaseEvent<HatchPlacementCountChanged>;
public sealed class SpellPlacementCountChanged : StaticBaseEvent<SpellPlacementCountChanged>;

/// <summary>The room is about to let go of all its spells.</summary>
public sealed class RemovingAllChildrenFromRoom : StaticBaseEvent<RemovingAllChildrenFromRoom, IRoom>;

/// <summary>The item's model belongs at the item's grid position.</summary>
public sealed class BuildItemRenderSetGridPosition : StaticBaseEvent<BuildItemRenderSetGridPosition, IBuildItem>;

/// <summary>Sent at every selection, with none when the selection is cleared.</summary>
public sealed class PortalSelectedEvent : StaticBaseEvent<PortalSelectedEvent, IPortal?>;
