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
public sealed class GameLoopEventInvoker : WorldService<GameLoopEventInvoker>
{
    readonly GameLoopEventArgs gameLoopEventArgs = new();
    readonly bool[] eventInvokerEnabler = [.. Enumerable.Repeat(true, (int)UpdateEvent.Count)];

    readonly EventHandler<GameLoopEventArgs>[][] handlers =
        [.. Enumerable.Repeat<EventHandler<GameLoopEventArgs>[]>([], (int)UpdateEvent.Count)];

    /// <summary>What makers want to see over the picture.</summary>
    public uint DrawGizmoFlags
    {
        get => gameLoopEventArgs.DrawGizmoFlags;
        set => gameLoopEventArgs.DrawGizmoFlags = value;
    }

    public event EventHandler<GameLoopEventArgs>? OnUpdateEvent
    {
        add => Add(UpdateEvent.Update, value);
        remove => Remove(UpdateEvent.Update, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnLateUpdateEvent
    {
        add => Add(UpdateEvent.LateStep, value);
        remove => Remove(UpdateEvent.LateStep, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnGUIEvent
    {
        add => Add(UpdateEvent.OnGUI, value);
        remove => Remove(UpdateEvent.OnGUI, value);
    }

    public event EventHandler<GameLoopEventArgs>? OnDrawGizmosEvent
    {
        add => Add(UpdateEvent.OnDrawGizmos, value);
        remove => Remove(UpdateEvent.OnDrawGizmos, value);
    }

    /// <summary>Calls the handler at this step of each frame until the owner ends.</summary>
    public void AddListener(object owner, UpdateEvent step, EventHandler<GameLoopEventArgs> handler) =>
        Listening.Join(owner, handler, added => Add(step, added), removed => Remove(step, removed));

    public void RegisterEventHandlers()
    {
        EventManager.Instance.AddListener<GameLoopEventInvokerController>(HandleController);
        EventManager.Instance.AddListener<GameLoopEventCheckerController>(CheckController);
    }

    public void UnregisterEventHandlers()
    {
        EventManager.Instance.RemoveListener<GameLoopEventCheckerController>(CheckController);
        EventManager.Instance.RemoveListener<GameLoopEventInvokerController>(HandleController);
        ListenerList.WarnOf(handlers.SelectMany(step => step), "the game loop");
        Array.Fill(handlers, []);
    }

    public void InvokeEvent(int eventKind, float frameTime)
    {
        if (!eventInvokerEnabler[eventKind]) return;
        gameLoopEventArgs.DeltaTimeMS = frameTime;
        ListenerList.Call(handlers[eventKind], this, static (handler, invoker) => handler(invoker, invoker.gameLoopEventArgs));
    }

    public bool OnUpdateEventRegistered(EventHandler<GameLoopEventArgs> handler) => handlers[(int)UpdateEvent.Update].Contains(handler);
    public bool OnGUIEventRegistered(EventHandler<GameLoopEventArgs> handler) => handlers[(int)UpdateEvent.OnGUI].Contains(handler);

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

    void Add(UpdateEvent step, EventHandler<GameLoopEventArgs>? handler) => ListenerList.Add(ref handlers[(int)step], handler);
    void Remove(UpdateEvent step, EventHandler<GameLoopEventArgs>? handler) => ListenerList.Remove(ref handlers[(int)step], handler);
}
