using System.Runtime.CompilerServices;

namespace TolmCommon.Core;

/// <summary>
/// All that belongs to one fortress and its battle: components, listeners, and what static properties such as <c>Instance</c> refer to. The
/// game has one world. Whoever wants to fight a battle beside it does so in a world of his own, and leaves no trace in the other.
/// </summary>
public sealed class GameWorld
{
    static readonly GameWorld Main = new();
    static int places;

    /// <summary>Null stands for the game's own world, so that every thread sees that one at first.</summary>
    [ThreadStatic] static GameWorld? entered;

    object?[] values = new object?[256];

    static GameWorld Current => entered ?? Main;

    /// <summary>Acts in this world; the one that was there before stands still meanwhile.</summary>
    public T Run<T>(Func<T> act)
    {
        var before = entered;
        entered = this;
        try
        {
            return act();
        }
        finally
        {
            entered = before;
        }
    }

    internal static int NewPlace() => Interlocked.Increment(ref places) - 1;

    internal static object? At(int place) => Current.values is var values && (uint)place < (uint)values.Length ? values[place] : null;

    internal static void Put(int place, object value)
    {
        var world = Current;
        if (place >= world.values.Length) Array.Resize(ref world.values, Math.Max(places, 2 * world.values.Length));
        world.values[place] = value;
    }
}

/// <summary>A static value of which each world has its own. It begins as the function says, or with the type's default.</summary>
public sealed class PerWorld<T>(Func<T>? begin = null)
{
    readonly int place = GameWorld.NewPlace();

    public T Value
    {
        get => Here.Value;
        set => Here.Value = value;
    }

    Holder Here => GameWorld.At(place) is { } holder ? Unsafe.As<Holder>(holder) : Begin();

    Holder Begin()
    {
        var holder = new Holder(begin is null ? default! : begin());
        GameWorld.Put(place, holder);
        return holder;
    }

    sealed class Holder(T value)
    {
        public T Value = value;
    }
}

/// <summary>A service that is made when first used, one for each world.</summary>
public abstract class WorldService<T> where T : WorldService<T>, new()
{
    static readonly PerWorld<T> Own = new(static () => new T());

    public static T Instance => Own.Value;
}
