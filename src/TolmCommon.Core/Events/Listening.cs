using System.Runtime.CompilerServices;

namespace TolmCommon.Core;

/// <summary>
/// Knows the listeners of each owner, and removes them when the owner ends. Listeners that were added in a callback such as
/// <c>OnEnable</c> are removed when its counterpart is called, here <c>OnDisable</c>. Only the main thread may use it.
/// </summary>
public static class Listening
{
    static readonly ConditionalWeakTable<object, List<(string? Part, Action Leave)>> Joined = new();
    static readonly PerWorld<Stack<(object Owner, string Part)>> BeginningsHere = new(static () => []);
    static Stack<(object Owner, string Part)> Beginnings => BeginningsHere.Value;

    /// <summary>For events: adds the listener now, and removes it when the owner ends.</summary>
    public static void Join<T>(object owner, T listener, Action<T> add, Action<T> remove)
    {
        add(listener);
        Joined.GetOrCreateValue(owner).Add((PartThatBegins(owner), () => remove(listener)));
    }

    /// <summary>For base classes: until the result is disposed of, a part of the owner's life begins.</summary>
    public static Beginning Begin(object owner, string part)
    {
        Beginnings.Push((owner, part));
        return default;
    }

    public readonly struct Beginning : IDisposable
    {
        public void Dispose() => Beginnings.Pop();
    }

    /// <summary>Removes the owner's listeners, the latest first: those of one part of its life, or all.</summary>
    public static void End(object owner, string? part = null)
    {
        if (!Joined.TryGetValue(owner, out var joined)) return;
        for (var i = joined.Count - 1; i >= 0; i--)
        {
            if (part is not null && joined[i].Part != part) continue;
            joined[i].Leave();
            joined.RemoveAt(i);
        }
    }

    /// <summary>
    /// Whether a listener's failure is only logged, because the sender must finish what he has begun. Otherwise the sender gets it.
    /// </summary>
    [ThreadStatic] internal static bool FailsAlone;

    /// <summary>Does something that must come to its end even if somebody fails who only listens to it.</summary>
    public static void FinishAnyway(Action act)
    {
        var before = FailsAlone;
        FailsAlone = true;
        try
        {
            act();
        }
        finally
        {
            FailsAlone = before;
        }
    }

    static string? PartThatBegins(object owner)
    {
        foreach (var (beginning, part) in Beginnings)
            if (beginning == owner) return part;
        return null;
    }
}
