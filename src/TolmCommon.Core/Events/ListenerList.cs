using System.Runtime.ExceptionServices;

namespace TolmCommon.Core;

/// <summary>
/// Listeners in the order in which they were added. The array is replaced instead of changed, so an event that is being sent isn't affected
/// by changes.
/// </summary>
static class ListenerList
{
    public static T[] With<T>(T[] listeners, T? added) where T : Delegate =>
        added is null ? listeners : [.. listeners, added];

    public static T[] Without<T>(T[] listeners, T? removed) where T : Delegate
    {
        var index = removed is null ? -1 : Array.LastIndexOf(listeners, removed);
        return index < 0 ? listeners : [.. listeners[..index], .. listeners[(index + 1)..]];
    }

    public static void Add<T>(ref T[] listeners, T? added) where T : Delegate
    {
        for (var seen = listeners; ;)
        {
            var stored = Interlocked.CompareExchange(ref listeners, With(seen, added), seen);
            if (stored == seen) return;
            seen = stored;
        }
    }

    public static void Remove<T>(ref T[] listeners, T? removed) where T : Delegate
    {
        for (var seen = listeners; ;)
        {
            var stored = Interlocked.CompareExchange(ref listeners, Without(seen, removed), seen);
            if (stored == seen) return;
            seen = stored;
        }
    }

    /// <summary>Calls every listener, even if one fails. The first exception is then thrown to the caller, others are logged.</summary>
    public static void Call<T, TArguments>(T[] listeners, TArguments arguments, Action<T, TArguments> call) where T : Delegate
    {
        ExceptionDispatchInfo? first = null;
        foreach (var listener in listeners)
        {
            try
            {
                call(listener, arguments);
            }
            catch (Exception failure)
            {
                if (first is null && !Listening.FailsAlone) first = ExceptionDispatchInfo.Capture(failure);
                else Log.Exception(failure, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
            }
        }
        first?.Throw();
    }

    /// <summary>The same for listeners of which some take what is sent, and some nothing.</summary>
    public static void Call<T>(Delegate[] listeners, T sent) => Call(listeners, sent, static (listener, sent) =>
    {
        if (listener is Action<T> hear) hear(sent);
        else ((Action)listener)();
    });

    /// <summary>Logs listeners that should have been removed by now.</summary>
    public static void WarnOf(IEnumerable<Delegate> listeners, string source)
    {
        foreach (var listener in listeners)
            Log.Warning($"{listener.Method.DeclaringType}.{listener.Method.Name} still listens to {source}");
    }
}
