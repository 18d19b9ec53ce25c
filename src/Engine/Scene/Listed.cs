using System.Collections;

namespace Engine;

/// <summary>A list that can only be read. Unlike behind an interface, going through it leaves nothing to the garbage collector.</summary>
public readonly struct Listed<T>(List<T> list) : IReadOnlyList<T>
{
    public int Count => list.Count;
    public T this[int index] => list[index];
    public List<T>.Enumerator GetEnumerator() => list.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => list.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => list.GetEnumerator();
}
