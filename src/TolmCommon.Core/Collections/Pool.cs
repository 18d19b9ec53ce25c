namespace TolmCommon.Core;

/// <summary>A fixed number of reusable objects. The one that was returned last is handed out first; an empty pool returns null.</summary>
public sealed class Pool<T> where T : class
{
    readonly int size;
    readonly List<T> objects;

    public Pool(int size, Func<T>? objectGenerator = null)
    {
        this.size = Math.Max(size, 0);
        objectGenerator ??= Activator.CreateInstance<T>;
        objects = new(this.size);
        for (var i = 0; i < size; i++) objects.Add(objectGenerator());
    }

    /// <summary>Whether all objects have been returned.</summary>
    public bool IsWhole => objects.Count == size;

    public T? GetObject()
    {
        if (objects.Count == 0) return null;
        var last = objects[^1];
        objects.RemoveAt(objects.Count - 1);
        return last;
    }

    public void ReleaseObject(T returned) => objects.Add(returned);

    public void Clear(Action<T>? objectDisposer = null)
    {
        if (objectDisposer is not null) objects.ForEach(objectDisposer);
        objects.Clear();
    }
}
