using System.Runtime.ExceptionServices;

namespace TolmCommon.Core;

/// <summary>
/// Ordered listeners in an array that is never changed, only replaced: a send in progress keeps walking the array it read.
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

    /// <summary>Calls every listener, whatever the others do; the first failure then goes to the caller.</summary>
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
                first ??= ExceptionDispatchInfo.Capture(failure);
            }
        }
        first?.Throw();
    }

    /// <summary>Names those who should have left by now.</summary>
    public static void WarnOf(IEnumerable<Delegate> listeners, string source)
    {
        foreach (var listener in listeners)
            Log.Warning($"{listener.Method.DeclaringType}.{listener.Method.Name} still listens to {source}");
    }
}
