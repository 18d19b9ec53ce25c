using System.Numerics;
using Engine;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>
/// The pool of all presentation objects of one kind: the visible ones in the order in which they were taken, and the free ones.
/// </summary>
public sealed class Container<T> where T : BaseObject, new()
{
    public Container(int reservedSize, string name)
    {
        ContainerObject = new(name);
        Pool = new(reservedSize, () =>
        {
            var made = new T();
            made.RenderObject.Init(ContainerObject.Transform);
            return made;
        });
    }

    public SceneObject ContainerObject { get; }
    public Pool<T> Pool { get; }
    public List<T> Visible { get; } = [];

    /// <summary>Takes an object out of the pool and shows it; null if all are in use.</summary>
    public T? Take()
    {
        if (Pool.GetObject() is not { } taken) return null;
        Visible.Add(taken);
        return taken;
    }

    public T? GetObject(int id)
    {
        foreach (var thing in Visible)
            if (thing.RenderObject.Id == id) return thing;
        return null;
    }

    /// <summary>At peace it stood in a room that may be torn down, so that it has to come back from there.</summary>
    public void Release(T thing)
    {
        thing.RenderObject.Hide();
        thing.DeInit();
        thing.RenderObject.Root.Transform.SetParent(ContainerObject.Transform);
        thing.RenderObject.Root.Transform.LocalScale = Vector3.One;
        Visible.Remove(thing);
        Pool.ReleaseObject(thing);
    }

    public void DeInit()
    {
        foreach (var thing in Visible)
        {
            thing.RenderObject.Deinit();
            thing.DeInit();
        }
        Visible.Clear();
        Pool.Clear(thing => thing.RenderObject.Deinit());
        Scene.Destroy(ContainerObject);
    }
}
