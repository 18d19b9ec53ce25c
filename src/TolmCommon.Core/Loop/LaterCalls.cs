namespace TolmCommon.Core;

/// <summary>Calls that wait for the next frame. Those that still wait when their owner ends are never made.</summary>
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

    void OnUpdate(object? sender, GameLoopEventArgs frame)
    {
        for (var due = waiting.Count; due > 0 && waiting.TryDequeue(out var call); due--) call();
    }
}
