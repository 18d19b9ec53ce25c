namespace TolmCommon.Core;

/// <summary>Calls that are made in the next frame, unless their owner ends before.</summary>
public sealed class LaterCalls
{
    readonly Queue<Action> waiting = [];

    public void Begin() => GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;

    public void End()
    {
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        waiting.Clear();
    }

    public void Add(Action call) => waiting.Enqueue(call);

    void OnUpdate(float seconds)
    {
        for (var due = waiting.Count; due > 0 && waiting.TryDequeue(out var call); due--) call();
    }
}
