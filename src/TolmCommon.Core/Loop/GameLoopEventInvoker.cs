namespace TolmCommon.Core;

public enum UpdateEvent { Update, FixedStep, LateStep, OnGUI, OnDrawGizmos, Count }

public enum EAction { Enable, Disable, Toggle }

/// <summary>The arguments of the loop's events. All events share one object, so its values change with every frame.</summary>
public sealed class GameLoopEventArgs : EventArgs
{
    /// <summary>The frame time in seconds; the name is wrong but known to handlers.</summary>
    public float DeltaTimeMS { get; set; }

    public uint DrawGizmoFlags { get; set; }
}

public sealed class GameLoopEventInvokerController(UpdateEvent eventType, EAction action) : GameEvent
{
    public UpdateEvent EventType => eventType;
    public EAction Action => action;
}

public sealed class GameLoopEventCheckerController : GameEvent
{
    public UpdateEvent EventType { get; set; }
    public Action<bool>? IsEnabled { get; set; }
}

/// <summary>Offers the steps of each frame as events.</summary>
public sealed class GameLoopEventInvoker : Singleton<GameLoopEventInvoker>
{
    readonly GameLoopEventArgs gameLoopEventArgs = new();
    readonly bool[] eventInvokerEnabler = [.. Enumerable.Repeat(true, (int)UpdateEvent.Count)];

    EventHandler<GameLoopEventArgs>[] onUpdate = [];
    EventHandler<GameLoopEventArgs>[] onLateUpdate = [];
    EventHandler<GameLoopEventArgs>[] onGui = [];
    EventHandler<GameLoopEventArgs>[] onDrawGizmos = [];

    public event EventHandler<GameLoopEventArgs>? OnUpdateEvent
    {
        add => ListenerList.Add(ref onUpdate, value);
        remove => ListenerList.Remove(ref onUpdate, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnLateUpdateEvent
    {
        add => ListenerList.Add(ref onLateUpdate, value);
        remove => ListenerList.Remove(ref onLateUpdate, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnGUIEvent
    {
        add => ListenerList.Add(ref onGui, value);
        remove => ListenerList.Remove(ref onGui, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnDrawGizmosEvent
    {
        add => ListenerList.Add(ref onDrawGizmos, value);
        remove => ListenerList.Remove(ref onDrawGizmos, value);
    }

    /// <summary>Calls the handler in every frame until the owner ends.</summary>
    public void AddUpdateListener(object owner, EventHandler<GameLoopEventArgs> handler) =>
        Listening.Join(owner, handler, added => OnUpdateEvent += added, removed => OnUpdateEvent -= removed);

    /// <inheritdoc cref="AddUpdateListener"/>
    public void AddLateUpdateListener(object owner, EventHandler<GameLoopEventArgs> handler) =>
        Listening.Join(owner, handler, added => OnLateUpdateEvent += added, removed => OnLateUpdateEvent -= removed);

    public void RegisterEventHandlers()
    {
        EventManager.Instance.AddListener<GameLoopEventInvokerController>(HandleController);
        EventManager.Instance.AddListener<GameLoopEventCheckerController>(CheckController);
    }

    public void UnregisterEventHandlers()
    {
        EventManager.Instance.RemoveListener<GameLoopEventCheckerController>(CheckController);
        EventManager.Instance.RemoveListener<GameLoopEventInvokerController>(HandleController);
        ListenerList.WarnOf([.. onUpdate, .. onLateUpdate, .. onGui, .. onDrawGizmos], "the game loop");
        onUpdate = onLateUpdate = onGui = onDrawGizmos = [];
    }

    public void InvokeEvent(int eventKind, float frameTime)
    {
        if (!eventInvokerEnabler[eventKind]) return;
        var handlers = (UpdateEvent)eventKind switch
        {
            UpdateEvent.Update => onUpdate,
            UpdateEvent.LateStep => onLateUpdate,
            UpdateEvent.OnGUI => onGui,
            UpdateEvent.OnDrawGizmos => onDrawGizmos,
            _ => [],
        };
        if (handlers.Length == 0) return;
        gameLoopEventArgs.DeltaTimeMS = frameTime;
        ListenerList.Call(handlers, this, static (handler, invoker) => handler(invoker, invoker.gameLoopEventArgs));
    }

    public bool OnUpdateEventRegistered(EventHandler<GameLoopEventArgs> handler) => onUpdate.Contains(handler);
    public bool OnGUIEventRegistered(EventHandler<GameLoopEventArgs> handler) => onGui.Contains(handler);

    public void HandleController(object? sender, EventArgs arguments)
    {
        var control = (GameLoopEventInvokerController)sender!;
        ref var enabled = ref eventInvokerEnabler[(int)control.EventType];
        enabled = control.Action switch
        {
            EAction.Enable => true,
            EAction.Disable => false,
            EAction.Toggle => !enabled,
            _ => enabled,
        };
    }

    public void CheckController(object? sender, EventArgs arguments)
    {
        var check = (GameLoopEventCheckerController)sender!;
        check.IsEnabled?.Invoke(eventInvokerEnabler[(int)check.EventType]);
    }
}
