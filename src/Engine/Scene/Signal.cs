using TolmCommon.Core;

namespace Engine;

/// <summary>
/// Listeners in the order they joined. A call reaches those who were there when it began; one that fails is logged and stops
/// nobody else.
/// </summary>
public sealed class Signal
{
    Action[] listeners = [];

    public int Count => listeners.Length;

    public void Add(Action listener) => listeners = [.. listeners, listener];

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

    public int Count => listeners.Length;

    public void Add(Action<T> listener) => listeners = [.. listeners, listener];

    public void Remove(Action<T> listener)
    {
        if (Array.LastIndexOf(listeners, listener) is >= 0 and var at) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void Clear() => listeners = [];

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
