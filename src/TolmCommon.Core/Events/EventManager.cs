namespace TolmCommon.Core;

/// <summary>The base of events that are sent through <see cref="EventManager"/>. Its properties are the event's data.</summary>
public abstract class GameEvent;

/// <summary>
/// The event bus of the process: listeners register for an event class, and a sender passes an object of it. A listener that doesn't need
/// the object takes nothing.
/// </summary>
public sealed class EventManager : WorldService<EventManager>
{
    readonly Dictionary<Type, Delegate[]> eventTypeToHandlerMap = [];

    public bool IsActive { get; private set; }

    public void Init()
    {
        eventTypeToHandlerMap.Clear();
        IsActive = true;
    }

    public void Deinit()
    {
        IsActive = false;
        foreach (var (eventClass, listeners) in eventTypeToHandlerMap) ListenerList.WarnOf(listeners, eventClass.Name);
        eventTypeToHandlerMap.Clear();
    }

    public void AddListener<T>(Action<T> listener) where T : GameEvent => Add(typeof(T), listener);
    public void AddListener<T>(Action listener) where T : GameEvent => Add(typeof(T), listener);

    /// <summary>Listens until the owner ends.</summary>
    public void AddListener<T>(object owner, Action<T> listener) where T : GameEvent =>
        Listening.Join(owner, listener, AddListener<T>, RemoveListener<T>);

    /// <inheritdoc cref="AddListener{T}(object, Action{T})"/>
    public void AddListener<T>(object owner, Action listener) where T : GameEvent =>
        Listening.Join(owner, listener, AddListener<T>, RemoveListener<T>);

    public void RemoveListener<T>(Action<T> listener) where T : GameEvent => Remove(typeof(T), listener);
    public void RemoveListener<T>(Action listener) where T : GameEvent => Remove(typeof(T), listener);

    [Offered]
    public bool HasListener<T>(Delegate listener) where T : GameEvent => ListenersOf(typeof(T)).Contains(listener);

    public void SendEvent<T>(T gameEvent) where T : GameEvent => ListenerList.Call(ListenersOf(typeof(T)), gameEvent);

    void Add(Type eventClass, Delegate listener) =>
        eventTypeToHandlerMap[eventClass] = ListenerList.With(ListenersOf(eventClass), listener);

    void Remove(Type eventClass, Delegate listener)
    {
        var left = ListenerList.Without(ListenersOf(eventClass), listener);
        if (left.Length == 0) eventTypeToHandlerMap.Remove(eventClass);
        else eventTypeToHandlerMap[eventClass] = left;
    }

    Delegate[] ListenersOf(Type eventClass) => eventTypeToHandlerMap.GetValueOrDefault(eventClass, []);
}
