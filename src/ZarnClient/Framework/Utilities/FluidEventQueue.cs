using TolmCommon.Core;

namespace TolmCommon.Client;

public interface IFluidQueuedEvent
{
    bool ReadyToInvoke { get; }
    void Invoke();
}

/// <summary>An action that runs as soon as a condition is true.</summary>
[Offered]
public sealed class FluidQueuedEvent : IFluidQueuedEvent
{
    public Func<bool>? ReadyToInvokeFunc { get; set; }
    public Action? InvokeAction { get; set; }
    public bool ReadyToInvoke => ReadyToInvokeFunc?.Invoke() ?? true;

    public void Invoke() => InvokeAction?.Invoke();
}

/// <summary>A queue of actions. In each frame all that are ready run, in their order.</summary>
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

    void Pass(float seconds)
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
