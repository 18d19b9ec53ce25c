/*
 * Keeps a registry from a component's exact type to its live instance, one registry for each
 * GameWorld. Creation by type argument or by Type object ends in Register, destruction in
 * Unregister. Lookups compare exact types, so asking for a base class or an interface finds
 * nothing.
 */
namespace TolmCommon.Core;

/// <summary>Makes, finds and destroys components by type. Only one instance of each type is registered.</summary>
public sealed class GameComponentFactory : WorldService<GameComponentFactory>
{
    Dictionary<Type, IGameComponent> gameComponentsTypeMap = [];

    public T CreateComponent<T>() where T : class, IGameComponent, new() => (T)Register(typeof(T), new T());

    public IGameComponent CreateComponent(Type type) => Register(type, (IGameComponent)Activator.CreateInstance(type)!);

    public bool ContainsComponent<T>() => HasComponent(typeof(T));
    public bool HasComponent(Type type) => gameComponentsTypeMap.ContainsKey(type);

    public bool TryGetComponent<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? component) where T : class, IGameComponent
    {
        component = gameComponentsTypeMap.GetValueOrDefault(typeof(T)) as T;
        return component is not null;
    }

    /// <summary>
    /// Throws KeyNotFoundException if the type isn't registered; TryGetComponent suits components
    /// that may be absent.
    /// </summary>
    public T GetComponent<T>() where T : class, IGameComponent => (T)gameComponentsTypeMap[typeof(T)];

    public void DestroyComponent<T>() where T : class, IGameComponent => DestroyComponent(typeof(T));

    public void DestroyComponent(Type type)
    {
        if (gameComponentsTypeMap.TryGetValue(type, out var component)) Unregister(type, component);
    }

    public void DestroyComponent(IGameComponent component) => Unregister(component.GetType(), component);

    /// <summary>Destroys the remaining components, oldest first. Components that are made meanwhile are dropped without a call.</summary>
    public void DeInit()
    {
        // Iterates over a copy of the keys, since each destruction removes an entry. A component
        // that an earlier one's Destroy already removed is skipped.
        foreach (var type in gameComponentsTypeMap.Keys.ToArray()) DestroyComponent(type);
        gameComponentsTypeMap = [];
    }

    IGameComponent Register(Type type, IGameComponent component)
    {
        // Registered before Create runs, so that code called from there can already find the
        // component.
        gameComponentsTypeMap[type] = component;
        component.Create();
        return component;
    }

    void Unregister(Type type, IGameComponent component)
    {
        Listening.End(component);
        component.Destroy();
        // Comes after Destroy, during which the component can still be looked up.
        gameComponentsTypeMap.Remove(type);
    }
}
