using TolmCommon.Core;

namespace Engine;

/// <summary>
/// An event. Listeners are called in the order in which they were added. Those added during a call wait for the next one. If a listener
/// fails, the error is logged and the others are called.
/// </summary>
public sealed class Signal
{
    Action[] listeners = [];

    public void Add(Action listener) => listeners = [.. listeners, listener];

    /// <summary>Listens until the owner ends.</summary>
    public void Add(object owner, Action listener) => Listening.Join(owner, listener, Add, Remove);

    public void Remove(Action listener)
    {
        if (Array.LastIndexOf(listeners, listener) is >= 0 and var at) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void Clear() => listeners = [];

    public void Send()
    {
        foreach (var listener in listeners)
        {
            try
            {
                listener();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
            }
        }
    }
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    Action<T>[] listeners = [];

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];

    /// <summary>Listens until the owner ends.</summary>
    public void Add(object owner, Action<T> listener) => Listening.Join(owner, listener, Add, Remove);

    public void Remove(Action<T> listener)
    {
        if (Array.LastIndexOf(listeners, listener) is >= 0 and var at) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void Send(T sent)
    {
        foreach (var listener in listeners)
        {
            try
            {
                listener(sent);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
            }
        }
    }
}
