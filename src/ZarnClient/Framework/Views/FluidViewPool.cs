using Engine;

namespace TolmCommon.Client;

/// <summary>The repeated pieces of a list. Unused ones are hidden; the one that was returned last is used first.</summary>
public class FluidViewPool<T>(T? template = null) where T : Component
{
    readonly List<T> free = [], allocated = [];

    public T? Template => template;
    public int NumAllocated => allocated.Count;
    public IReadOnlyList<T> Allocated => allocated;

    /// <summary>Adds a view after the parent's other children.</summary>
    public T Acquire(Transform parent, Action<T>? configure = null)
    {
        T view;
        if (free.Count > 0)
        {
            view = free[^1];
            free.RemoveAt(free.Count - 1);
            view.SceneObject.SetActive(true);
        }
        else view = Templates.Copy(template ?? throw new InvalidOperationException($"The pool of {typeof(T).Name} has no template"));
        view.Transform.SetParent(parent);
        view.Transform.SetAsLastSibling();
        configure?.Invoke(view);
        allocated.Add(view);
        return view;
    }

    public bool Release(T view, Action<T>? configure = null)
    {
        if (!allocated.Remove(view)) return false;
        Free(view, configure);
        return true;
    }

    public int ReleaseAll(Action<T>? configure = null)
    {
        // some views release themselves when they are hidden
        T[] released = [.. allocated];
        allocated.Clear();
        foreach (var view in released) Free(view, configure);
        return released.Length;
    }

    /// <summary>Destroys all views, including those in use.</summary>
    public void Reset(Action<T>? configure = null)
    {
        foreach (var view in (IEnumerable<T>)[.. allocated, .. free])
        {
            configure?.Invoke(view);
            Scene.Destroy(view.SceneObject);
        }
        allocated.Clear();
        free.Clear();
    }

    /// <summary>Adds the views that a template already contains.</summary>
    public void GatherExistingElements(Transform container)
    {
        free.Clear();
        foreach (var child in container.Children)
            if (child.SceneObject.Get<T>() is { } view && !allocated.Contains(view)) free.Add(view);
    }

    void Free(T view, Action<T>? configure)
    {
        configure?.Invoke(view);
        view.SceneObject.SetActive(false);
        free.Add(view);
    }
}
