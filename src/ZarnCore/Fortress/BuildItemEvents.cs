using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>An item was added to the fortress or is about to be removed.</summary>
public abstract class InstantiationEvent : GameEvent
{
    public enum Type { Create, Destroy }

    public Type EventType { get; private protected set; }
}

/// <summary>
/// All events for one kind of item share an object. So listeners must not keep it, and must not create, destroy, move or change other items
/// of this kind during the event.
/// </summary>
public abstract class InstantiationEvent<TEvent, TItem> : InstantiationEvent
    where TEvent : InstantiationEvent<TEvent, TItem>, new()
    where TItem : class
{
    static readonly PerWorld<TEvent> SharedHere = new(static () => new());

    internal TItem Item { get; private set; } = null!;

    internal static void Send(TItem item, Type eventType)
    {
        var shared = SharedHere.Value;
        shared.Item = item;
        shared.EventType = eventType;
        try
        {
            EventManager.Instance.SendEvent(shared);
        }
        finally
        {
            shared.Item = null!;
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

/// <summary>A room or hatch has moved. Like <see cref="InstantiationEvent"/>, all events of a kind share an object.</summary>
public sealed class RoomPositionChangedEvent : GameEvent
{
    public IRoom? Room { get; internal set; }
    public IHatch? Hatch { get; internal set; }
    public bool SkipRenderUpdate { get; internal set; }
    public bool Interpolate { get; internal set; }
    public int PreviousPosX { get; internal set; }
    public int PreviousPosY { get; internal set; }
}

/// <summary>A room was picked up, or put down where it had been.</summary>
public sealed class RoomPlacingStateChangedEvent : GameEvent
{
    public IRoom? Room { get; internal set; }
    public int PreviousPosX { get; internal set; }
    public int PreviousPosY { get; internal set; }
}

// Something of the kind was added to the fortress or taken away.
[Offered] public sealed class RoomPlacementCountChanged : StaticBaseEvent<RoomPlacementCountChanged>;
[Offered] public sealed class HatchPlacementCountChanged : StaticBaseEvent<HatchPlacementCountChanged>;
[Offered] public sealed class SpellPlacementCountChanged : StaticBaseEvent<SpellPlacementCountChanged>;

/// <summary>The room is about to lose all its spells.</summary>
public sealed class RemovingAllChildrenFromRoom : StaticBaseEvent<RemovingAllChildrenFromRoom, IRoom>;

/// <summary>The model should move to the item's position on the grid.</summary>
public sealed class BuildItemRenderSetGridPosition : StaticBaseEvent<BuildItemRenderSetGridPosition, IBuildItem>;

/// <summary>Sent for every selection; the argument is null when the selection is cleared.</summary>
public sealed class PortalSelectedEvent : StaticBaseEvent<PortalSelectedEvent, IPortal?>;
