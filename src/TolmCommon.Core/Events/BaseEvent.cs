/*
 * Lets an object offer events that pass on up to four values; the classes differ only in their
 * number. The callbacks lie in an array that ListenerList replaces as a whole, so SendMessage
 * works on the array it found: a callback added meanwhile waits for the next message, and one
 * removed meanwhile still gets this one. Callbacks with an owner are also noted in Listening,
 * whose End removes them.
 */
namespace TolmCommon.Core;

/// <summary>An event that an object has as a member. Listeners can be added and removed from any thread.</summary>
public sealed class BaseEvent
{
    /// <summary>
    /// It can't be readonly, because ListenerList swaps in the new array through a reference to
    /// this field.
    /// </summary>
    Action[] callbacks = [];

    public void AddListener(Action? callback) => ListenerList.Add(ref callbacks, callback);
    /// <summary>
    /// Unlike the overload without an owner, this one is for the main thread only, because
    /// Listening is.
    /// </summary>
    public void AddListener(object owner, Action callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public void RemoveListener(Action? callback) => ListenerList.Remove(ref callbacks, callback);
    public void SendMessage() => ListenerList.Call(callbacks, 0, static (callback, _) => callback());
}

/// <inheritdoc cref="BaseEvent"/>
public sealed class BaseEvent<T>
{
    Action<T>[] callbacks = [];

    public void AddListener(Action<T>? callback) => ListenerList.Add(ref callbacks, callback);
    public void AddListener(object owner, Action<T> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public void RemoveListener(Action<T>? callback) => ListenerList.Remove(ref callbacks, callback);
    /// <summary>
    /// If a callback throws, the rest still run. Then the first exception reaches the sender,
    /// unless Listening.FailsAlone is set on this thread, which has them only logged.
    /// </summary>
    public void SendMessage(T first) => ListenerList.Call(callbacks, first, static (callback, sent) => callback(sent));
}

/// <inheritdoc cref="BaseEvent"/>
public sealed class BaseEvent<T, U>
{
    Action<T, U>[] callbacks = [];

    public void AddListener(Action<T, U>? callback) => ListenerList.Add(ref callbacks, callback);
    public void AddListener(object owner, Action<T, U> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public void RemoveListener(Action<T, U>? callback) => ListenerList.Remove(ref callbacks, callback);
    /// <summary>
    /// The values travel as one tuple, so that the static lambda needs to capture nothing.
    /// </summary>
    public void SendMessage(T first, U second) =>
        ListenerList.Call(callbacks, (first, second), static (callback, sent) => callback(sent.first, sent.second));
}

/// <inheritdoc cref="BaseEvent"/>
public sealed class BaseEvent<T, U, V>
{
    Action<T, U, V>[] callbacks = [];

    public void AddListener(Action<T, U, V>? callback) => ListenerList.Add(ref callbacks, callback);
    public void AddListener(object owner, Action<T, U, V> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    public void RemoveListener(Action<T, U, V>? callback) => ListenerList.Remove(ref callbacks, callback);
    public void SendMessage(T first, U second, V third) =>
        ListenerList.Call(callbacks, (first, second, third), static (callback, sent) => callback(sent.first, sent.second, sent.third));
}

/// <inheritdoc cref="BaseEvent"/>
[Offered]
public sealed class BaseEvent<T, U, V, W>
{
    Action<T, U, V, W>[] callbacks = [];

    public void AddListener(Action<T, U, V, W>? callback) => ListenerList.Add(ref callbacks, callback);
    public void AddListener(object owner, Action<T, U, V, W> callback) => Listening.Join(owner, callback, AddListener, RemoveListener);
    /// <summary>
    /// Takes out only the latest equal callback, so one that was added twice is still called once
    /// per message. Null or an unknown callback changes nothing.
    /// </summary>
    public void RemoveListener(Action<T, U, V, W>? callback) => ListenerList.Remove(ref callbacks, callback);
    public void SendMessage(T first, U second, V third, W fourth) =>
        ListenerList.Call(callbacks, (first, second, third, fourth),
            static (callback, sent) => callback(sent.first, sent.second, sent.third, sent.fourth));
}
