namespace Engine;

/// <summary>An object in the scene: a name, a place in the tree, and components for its look and behaviour.</summary>
public sealed class SceneObject
{
    readonly List<Component> components = [];

    /// <summary>Makes an object at the top of the scene. With a <see cref="RectTransform"/> it can be part of the interface.</summary>
    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Bind(this);
        Scene.Join(this);
    }

    public string Name { get; set; }
    public int Layer { get; set; }
    public Transform Transform { get; }
    public RectTransform RectTransform => (RectTransform)Transform;
    public Listed<Component> Components => new(components);

    /// <summary>Whether this object is switched on; <see cref="ActiveInHierarchy"/> also includes those above it.</summary>
    public bool ActiveSelf { get; private set; } = true;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>False inside templates, which can be read and measured but never wake.</summary>
    public bool InScene { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The template that this object was copied from.</summary>
    public SceneObject? Template { get; internal set; }

    /// <summary>Builds the next copy of a template.</summary>
    internal Func<SceneObject>? Builder { get; set; }

    internal bool Dormant { get; set; }
    internal bool Dooming { get; set; }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed) return;
        ActiveSelf = active;
        Transform.Parent?.SceneObject.ChildrenChanged();
        Settle();
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        components.Add(component);
        component.Attach(this);
        return component;
    }

    /// <summary>Adds components in order and returns the object, so that calls can be chained.</summary>
    public SceneObject With(params ReadOnlySpan<Component> added)
    {
        foreach (var component in added) Add(component);
        return this;
    }

    public SceneObject Add(params ReadOnlySpan<SceneObject> children)
    {
        foreach (var child in children) child.Transform.SetParent(Transform);
        return this;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted) return wanted;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of that type on this object or below it, depth first.</summary>
    public T? GetBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Transform.Children.Count; i++)
            if (Transform.Children[i].SceneObject.GetBelow<T>(inactiveToo) is { } found) return found;
        return null;
    }

    /// <summary>All components of that type on this object and below it, depth first.</summary>
    public List<T> GetAllBelow<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, inactiveToo);
        return found;
    }

    public void GetAllBelow<T>(List<T> found, bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !ActiveInHierarchy) return;
        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        for (var i = 0; i < Transform.Children.Count; i++) Transform.Children[i].SceneObject.GetAllBelow(found, inactiveToo);
    }

    /// <summary>The component of that type on this object or on the nearest one above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.SceneObject.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>This object or the first one of that name below it, depth first, including hidden ones.</summary>
    public SceneObject? Find(string name)
    {
        if (Name == name) return this;
        foreach (var child in Transform.Children)
            if (child.SceneObject.Find(name) is { } found) return found;
        return null;
    }

    public void SetLayerBelow(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.SceneObject.SetLayerBelow(layer);
    }

    public override string ToString() => Transform.Parent is { } parent ? $"{parent.SceneObject}/{Name}" : Name;

    internal void Remove(Component component) => components.Remove(component);

    internal void ChildrenChanged()
    {
        foreach (var component in components) component.NotifyChildrenChanged();
    }

    /// <summary>
    /// Applies the switches of the objects above to this object and everything below it. All objects get their new state before the first
    /// callback runs, because callbacks may change anything.
    /// </summary>
    internal void Settle(bool moved = false)
    {
        var above = Transform.Parent?.SceneObject;
        // an object that was moved during such a walk isn't reached by it any more, so it is updated here
        if (Throw(above?.ActiveInHierarchy ?? true, above?.InScene ?? !Dormant) || moved && InScene) TellComponents();
    }

    bool Throw(bool activeAbove, bool inScene)
    {
        var active = activeAbove && ActiveSelf;
        if (active == ActiveInHierarchy && inScene == InScene) return false;
        (ActiveInHierarchy, InScene) = (active, inScene);
        foreach (var child in Transform.Children) child.SceneObject.Throw(active, inScene);
        return true;
    }

    void TellComponents()
    {
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            component.Settle();
            if (i < components.Count && components[i] != component) i = -1;
        }
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i];
            child.SceneObject.TellComponents();
            if (i < Transform.Children.Count && Transform.Children[i] != child) i = -1;
        }
    }

    internal void Destroy()
    {
        if (IsDestroyed) return;
        if (ActiveSelf) SetActive(false);
        Transform.SetParent(null);
        Scene.Leave(this);
        DestroyBelow();
    }

    void DestroyBelow()
    {
        IsDestroyed = true;
        for (var i = components.Count - 1; i >= 0; i--) components[i].NotifyDestroyed();
        foreach (var child in Transform.Children) child.SceneObject.DestroyBelow();
    }
}
