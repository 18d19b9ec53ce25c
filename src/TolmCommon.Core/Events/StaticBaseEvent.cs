namespace TolmCommon.Core;

/// <summary>
/// An event class with its own listeners: <c>class FloorBroke : StaticBaseEvent&lt;FloorBroke, int&gt;;</c> is sent by
/// <c>FloorBroke.SendMessage(3)</c>. The list exists as long as the process. A listener with an owner is removed when the owner ends,
/// others must be removed by the code that added them.
/// </summary>
public abstract class StaticBaseEvent<TDerived>
{
    static Action[] callbacks = [];

    public static void AddListener(Action? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage() => ListenerList.Call(callbacks, 0, static (callback, _) => callback());
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T>
{
    static Action<T>[] callbacks = [];

    public static void AddListener(Action<T>? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action<T> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T>? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage(T first) => ListenerList.Call(callbacks, first, static (callback, sent) => callback(sent));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U>
{
    static Action<T, U>[] callbacks = [];

    public static void AddListener(Action<T, U>? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action<T, U> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U>? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage(T first, U second) =>
        ListenerList.Call(callbacks, (first, second), static (callback, sent) => callback(sent.first, sent.second));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V>
{
    static Action<T, U, V>[] callbacks = [];

    public static void AddListener(Action<T, U, V>? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action<T, U, V> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U, V>? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage(T first, U second, V third) =>
        ListenerList.Call(callbacks, (first, second, third), static (callback, sent) => callback(sent.first, sent.second, sent.third));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V, W>
{
    static Action<T, U, V, W>[] callbacks = [];

    public static void AddListener(Action<T, U, V, W>? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action<T, U, V, W> callback) =>
        Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U, V, W>? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage(T first, U second, V third, W fourth) =>
        ListenerList.Call(callbacks, (first, second, third, fourth),
            static (callback, sent) => callback(sent.first, sent.second, sent.third, sent.fourth));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V, W, X>
{
    static Action<T, U, V, W, X>[] callbacks = [];

    public static void AddListener(Action<T, U, V, W, X>? callback) => callbacks = ListenerList.With(callbacks, callback);
    public static void AddListener(object owner, Action<T, U, V, W, X> callback) =>
        Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U, V, W, X>? callback) => callbacks = ListenerList.Without(callbacks, callback);
    public static void SendMessage(T first, U second, V third, W fourth, X fifth) =>
        ListenerList.Call(callbacks, (first, second, third, fourth, fifth),
            static (callback, sent) => callback(sent.first, sent.second, sent.third, sent.fourth, sent.fifth));
}
