namespace TolmCommon.Core;

public static class CoreUtility
{
    /// <summary>Calls the callback after setting the variable to null, so that the callback can store a new one.</summary>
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
