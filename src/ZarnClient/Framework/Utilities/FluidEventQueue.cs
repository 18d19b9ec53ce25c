using TolmCommon.Core;

namespace TolmCommon.Client;

public interface IFluidQueuedEvent
{
    bool ReadyToInvoke { get; }
    void Invoke();
}

/// <summary>Something to do as soon as a condition holds.</summary>
public sealed class FluidQueuedEvent : IFluidQueuedEvent
{
    public Func<bool>? ReadyToInvokeFunc { get; set; }
    public Action? InvokeAction { get; set; }
    public bool ReadyToInvoke => ReadyToInvokeFunc?.Invoke() ?? true;

    public void Invoke() => InvokeAction?.Invoke();
}

/// <summary>Events that wait for their time. Each frame all that are ready happen, in the order they came.</summary>
public sealed class FluidEventQueue<T> where T : IFluidQueuedEvent
{
    readonly List<T> eventQueue = [];

    public void Enable() => GameLoopEventInvoker.Instance.OnUpdateEvent += Pass;

    public void Disable()
    {
        GameLoopEventInvoker.Instance.OnUpdateEvent -= Pass;
        eventQueue.Clear();
    }

    public void Enqueue(T queued) => eventQueue.Add(queued);
    public int RemoveAll(Predicate<T> unwanted) => eventQueue.RemoveAll(unwanted);

    void Pass(object? sender, GameLoopEventArgs frame)
    {
        for (var i = 0; i < eventQueue.Count;)
        {
            if (!eventQueue[i].ReadyToInvoke)
            {
                i++;
                continue;
            }
            var ready = eventQueue[i];
            eventQueue.RemoveAt(i);
            ready.Invoke();
        }
    }
}
