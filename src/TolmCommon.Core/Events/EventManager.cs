namespace TolmCommon.Core;

/// <summary>The base of events that are sent through <see cref="EventManager"/>. Its properties are the event's data.</summary>
public abstract class GameEvent;

/// <summary>The event bus of the process: listeners register for an event class, and a sender passes an object of it.</summary>
public sealed class EventManager : WorldService<EventManager>
{
    const int ExpectedEventClasses = 128;

    Dictionary<Type, EventHandler[]> eventTypeToHandlerMap = new(ExpectedEventClasses);

    public bool IsActive { get; private set; }

    public void Init()
    {
        eventTypeToHandlerMap = new(ExpectedEventClasses);
        IsActive = true;
    }

    public void Deinit()
    {
        IsActive = false;
        foreach (var (eventClass, listeners) in eventTypeToHandlerMap) ListenerList.WarnOf(listeners, eventClass.Name);
        eventTypeToHandlerMap = new(ExpectedEventClasses);
    }

    public void AddListener<T>(EventHandler listener) where T : GameEvent =>
        eventTypeToHandlerMap[typeof(T)] = ListenerList.With(ListenersOf(typeof(T)), listener);

    /// <summary>Listens until the owner ends.</summary>
    public void AddListener<T>(object owner, EventHandler listener) where T : GameEvent =>
        Listening.Join(owner, listener, AddListener<T>, RemoveListener<T>);

    public void RemoveListener<T>(EventHandler listener) where T : GameEvent
    {
        var left = ListenerList.Without(ListenersOf(typeof(T)), listener);
        if (left.Length == 0) eventTypeToHandlerMap.Remove(typeof(T));
        else eventTypeToHandlerMap[typeof(T)] = left;
    }

    /// <summary>Compares owner and name of the function, so an overload of the same name counts as the same listener.</summary>
    public bool HasListener<T>(EventHandler listener) where T : GameEvent
    {
        foreach (var known in ListenersOf(typeof(T)))
            if (known.Target == listener.Target && known.Method.Name == listener.Method.Name) return true;
        return false;
    }

    public void SendEvent<T>(T? gameEvent) where T : GameEvent =>
        ListenerList.Call(ListenersOf(typeof(T)), gameEvent, static (listener, sent) => listener(sent, EventArgs.Empty));

    public void RemoveAllListeners() => eventTypeToHandlerMap.Clear();

    EventHandler[] ListenersOf(Type eventClass) => eventTypeToHandlerMap.GetValueOrDefault(eventClass, []);
}
