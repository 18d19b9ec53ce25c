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

    /// <summary>Until the stay ends, everything happens in this world; the one that was there before stands still meanwhile.</summary>
    public Stay Enter()
    {
        var stay = new Stay(entered);
        entered = this;
        return stay;
    }

    public readonly ref struct Stay
    {
        readonly GameWorld? before;

        internal Stay(GameWorld? before) => this.before = before;

        public void Dispose() => entered = before;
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

/// <summary>A static value of which each world has its own. It begins as given here, or as it is made when somebody first asks.</summary>
public sealed class PerWorld<T>
{
    readonly int place = GameWorld.NewPlace();
    readonly T first = default!;
    readonly Func<T>? make;

    public PerWorld() { }
    public PerWorld(T first) => this.first = first;
    public PerWorld(Func<T> make) => this.make = make;

    public T Value
    {
        get => Here is { } holder ? holder.Value : make is null ? first : Begin(make());
        set
        {
            if (Here is { } holder) holder.Value = value;
            else Begin(value);
        }
    }

    Holder? Here => GameWorld.At(place) is { } holder ? Unsafe.As<Holder>(holder) : null;

    T Begin(T value)
    {
        GameWorld.Put(place, new Holder(value));
        return value;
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

/// <summary>A component that everybody finds while it exists, one in each world.</summary>
public abstract class WorldComponent<T> : IGameComponent where T : WorldComponent<T>
{
    static readonly PerWorld<T?> Own = new();

    public static T? Instance { get => Own.Value; private set => Own.Value = value; }

    public virtual void Create() => Instance = (T)this;
    public virtual void Destroy() => Instance = null;
}
