namespace TolmCommon.Core;

public static class CoreUtility
{
    /// <summary>Calls what waits in the variable and empties it first, so that the callback may put the next one there.</summary>
    public static void SafeCallAndClear(ref Action? callback)
    {
        var called = callback;
        callback = null;
        called?.Invoke();
    }

    /// <inheritdoc cref="SafeCallAndClear(ref Action)"/>
    public static void SafeCallAndClear<T>(ref Action<T>? callback, T first)
    {
        var called = callback;
        callback = null;
        called?.Invoke(first);
    }

    /// <inheritdoc cref="SafeCallAndClear(ref Action)"/>
    public static void SafeCallAndClear<T, U>(ref Action<T, U>? callback, T first, U second)
    {
        var called = callback;
        callback = null;
        called?.Invoke(first, second);
    }
}
