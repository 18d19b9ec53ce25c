using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>All objects, and the components that are called each frame.</summary>
public static class Scene
{
    static readonly List<SceneObject> TopObjects = [];
    static readonly CallList Starting = new(Hooks.Start), Updating = new(Hooks.Update);
    static readonly CallList Animating = new(Hooks.Animate), LateUpdating = new(Hooks.Late);
    static readonly List<SceneObject> Doomed = [];
    static readonly List<Component> DoomedComponents = [];
    static int building;

    public static IReadOnlyList<SceneObject> Roots => TopObjects;

    /// <summary>The first object of that name, depth first, including hidden ones.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var root in TopObjects)
            if (root.Find(name) is { } found) return found;
        return null;
    }

    /// <summary>False for null and for destroyed objects.</summary>
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    /// <inheritdoc cref="IsAlive(SceneObject)"/>
    public static bool IsAlive([NotNullWhen(true)] this Component? thing) => thing is { IsDestroyed: false };

    /// <summary>
    /// Switches an object off and destroys it at the end of the frame. What it has changed is as before at once, so another one can take
    /// its place in the same frame.
    /// </summary>
    public static void Destroy(SceneObject? thing)
    {
        if (!thing.IsAlive() || thing.Dooming) return;
        thing.Dooming = true;
        thing.SetActive(false);
        Doomed.Add(thing);
    }

    public static void DestroyNow(SceneObject? thing)
    {
        if (thing.IsAlive()) thing.Destroy();
    }

    public static void DestroyNow(Component? component)
    {
        if (!component.IsAlive()) return;
        component.NotifyDestroyed();
        component.SceneObject.Remove(component);
    }

    /// <summary>Runs a builder without waking the new objects, so that it can add parts and references in any order.</summary>
    internal static SceneObject Build(Func<SceneObject> builder)
    {
        building++;
        try
        {
            return builder();
        }
        finally
        {
            building--;
        }
    }

    /// <summary>Wakes a built object, unless it is part of another one that is still being built.</summary>
    internal static void BringToLife(SceneObject built)
    {
        if (building > 0) return;
        if (built.Dormant)
        {
            built.Dormant = false;
            TopObjects.Add(built);
        }
        built.Settle();
    }

    internal static void Join(SceneObject made)
    {
        made.Dormant = building > 0;
        if (!made.Dormant) TopObjects.Add(made);
        made.Settle();
    }

    /// <summary>Called when an object has got a parent or lost it.</summary>
    internal static void Moved(SceneObject thing, bool hadParent, bool hasParent)
    {
        if (hadParent == hasParent) return;
        if (hasParent)
        {
            if (!thing.Dormant) TopObjects.RemoveAt(TopObjects.LastIndexOf(thing));
            thing.Dormant = false;
        }
        else if (thing.InScene) TopObjects.Add(thing);
        else thing.Dormant = true;
    }

    internal static void Leave(SceneObject thing) => TopObjects.Remove(thing);

    internal static void Schedule(Component component)
    {
        Starting.Add(component);
        Updating.Add(component);
        Animating.Add(component);
        LateUpdating.Add(component);
    }

    internal static void Unschedule(Component component)
    {
        Starting.Remove(component);
        Updating.Remove(component);
        Animating.Remove(component);
        LateUpdating.Remove(component);
    }

    internal static void Update()
    {
        Starting.CallAndForget();
        Updating.Call();
    }

    internal static void Animate() => Animating.Call();

    internal static void LateUpdate() => LateUpdating.Call();

    /// <summary>Removes the objects that were marked to be destroyed, including those marked meanwhile.</summary>
    internal static void Bury()
    {
        for (var i = 0; i < DoomedComponents.Count; i++) DestroyNow(DoomedComponents[i]);
        DoomedComponents.Clear();
        for (var i = 0; i < Doomed.Count; i++) DestroyNow(Doomed[i]);
        Doomed.Clear();
    }

    /// <summary>Destroys everything at once, at the end of the program or a test.</summary>
    public static void Clear()
    {
        while (TopObjects.Count > 0) TopObjects[^1].Destroy();
        Bury();
    }
}
