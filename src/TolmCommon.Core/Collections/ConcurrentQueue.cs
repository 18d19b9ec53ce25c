namespace TolmCommon.Core;

/// <summary>A queue whose operations can be called from any thread. Reading from an empty one fails, so check the count first.</summary>
public class ConcurrentQueue<T>
{
    readonly Lock queueLock = new();
    readonly Queue<T> queue = new();

    public int Count { get { lock (queueLock) return queue.Count; } }

    public T Peek() { lock (queueLock) return queue.Peek(); }
    public virtual void Enqueue(T added) { lock (queueLock) queue.Enqueue(added); }
    public T Dequeue() { lock (queueLock) return queue.Dequeue(); }
    public void Clear() { lock (queueLock) queue.Clear(); }
}

/// <summary>Keeps only its newest <see cref="Size"/> elements.</summary>
public sealed class FixedSizedQueue<T>(int size) : ConcurrentQueue<T>
{
    readonly Lock syncObject = new();

    public int Size { get; set; } = size;

    public override void Enqueue(T added)
    {
        base.Enqueue(added);
        lock (syncObject)
            while (Count > Size) Dequeue();
    }
}
