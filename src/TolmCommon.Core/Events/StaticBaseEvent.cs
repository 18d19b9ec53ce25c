/*
 * Gives an event class static listeners and a static SendMessage for up to five values. Static
 * fields exist once per constructed generic type, so TDerived, which the bodies don't use, keeps
 * the lists of two event classes with the same value types apart. AddListener and RemoveListener
 * store another array in callbacks, and SendMessage hands the current one to ListenerList.Call.
 * For a callback with an owner, Listening also notes how to remove it, and does so when End is
 * called for that owner.
 */
namespace TolmCommon.Core;

/// <summary>
/// An event class with its own listeners: <c>class FloorBroke : StaticBaseEvent&lt;FloorBroke, int&gt;;</c> is sent by
/// <c>FloorBroke.SendMessage(3)</c>. The list exists as long as the process. A listener with an owner is removed when the owner ends,
/// others must be removed by the code that added them.
/// </summary>
public abstract class StaticBaseEvent<TDerived>
{
    /// <summary>
    /// One empty array can serve as the start value, because ListenerList builds new arrays and
    /// doesn't write into old ones.
    /// </summary>
    static readonly PerWorld<Action[]> callbacks = new([]);

    /// <summary>
    /// Reads the list and stores the longer one in two steps, without the compare-and-swap that
    /// BaseEvent uses, so changes to the same list must not overlap. Null leaves the list as it is.
    /// </summary>
    public static void AddListener(Action? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    public static void AddListener(object owner, Action callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    public static void SendMessage() => ListenerList.Call(callbacks.Value, 0, static (callback, _) => callback());
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T>
{
    static readonly PerWorld<Action<T>[]> callbacks = new([]);

    public static void AddListener(Action<T>? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    /// <summary>
    /// Join calls the overload without an owner and keeps a call of RemoveListener. That runs when
    /// the owner ends, or already with the part of its life that is beginning now, such as
    /// OnEnable.
    /// </summary>
    public static void AddListener(object owner, Action<T> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T>? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    /// <summary>
    /// A callback that adds or removes others affects only later messages, because Call goes
    /// through the array that was read here.
    /// </summary>
    public static void SendMessage(T first) => ListenerList.Call(callbacks.Value, first, static (callback, sent) => callback(sent));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U>
{
    static readonly PerWorld<Action<T, U>[]> callbacks = new([]);

    public static void AddListener(Action<T, U>? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    public static void AddListener(object owner, Action<T, U> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U>? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    /// <summary>
    /// A throwing callback doesn't keep the later ones from being called; its exception is thrown
    /// or logged after the rules of ListenerList.Call.
    /// </summary>
    public static void SendMessage(T first, U second) =>
        ListenerList.Call(callbacks.Value, (first, second), static (callback, sent) => callback(sent.first, sent.second));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V>
{
    static readonly PerWorld<Action<T, U, V>[]> callbacks = new([]);

    public static void AddListener(Action<T, U, V>? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    public static void AddListener(object owner, Action<T, U, V> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U, V>? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    /// <summary>
    /// TelemetryObjectPoolUsage is sent through this one, with a string as T and an int each as U
    /// and V.
    /// </summary>
    public static void SendMessage(T first, U second, V third) =>
        ListenerList.Call(callbacks.Value, (first, second, third),
            static (callback, sent) => callback(sent.first, sent.second, sent.third));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V, W>
{
    static readonly PerWorld<Action<T, U, V, W>[]> callbacks = new([]);

    public static void AddListener(Action<T, U, V, W>? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    public static void AddListener(object owner, Action<T, U, V, W> callback) =>
        Listening.Join(owner, callback, AddListener, RemoveListener);
    /// <summary>
    /// Needs a delegate equal to the added one, that is the same method on the same object. A
    /// lambda that is written out again doesn't count as equal, so whoever adds one must keep it to
    /// remove it.
    /// </summary>
    public static void RemoveListener(Action<T, U, V, W>? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    public static void SendMessage(T first, U second, V third, W fourth) =>
        ListenerList.Call(callbacks.Value, (first, second, third, fourth),
            static (callback, sent) => callback(sent.first, sent.second, sent.third, sent.fourth));
}

/// <inheritdoc cref="StaticBaseEvent{TDerived}"/>
public abstract class StaticBaseEvent<TDerived, T, U, V, W, X>
{
    static readonly PerWorld<Action<T, U, V, W, X>[]> callbacks = new([]);

    public static void AddListener(Action<T, U, V, W, X>? callback) => callbacks.Value = ListenerList.With(callbacks.Value, callback);
    public static void AddListener(object owner, Action<T, U, V, W, X> callback) =>
        Listening.Join(owner, callback, AddListener, RemoveListener);
    public static void RemoveListener(Action<T, U, V, W, X>? callback) => callbacks.Value = ListenerList.Without(callbacks.Value, callback);
    public static void SendMessage(T first, U second, V third, W fourth, X fifth) =>
        ListenerList.Call(callbacks.Value, (first, second, third, fourth, fifth),
            static (callback, sent) => callback(sent.first, sent.second, sent.third, sent.fourth, sent.fifth));
}
