namespace TolmCommon.Core;

public enum UpdateEvent { Update, FixedStep, LateStep, OnGUI, OnDrawGizmos, Count }

public enum EAction { Enable, Disable, Toggle }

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

/// <summary>Offers the steps of each frame as events. Listeners get the seconds that the frame took, or nothing.</summary>
public sealed class GameLoopEventInvoker : WorldService<GameLoopEventInvoker>
{
    readonly bool[] eventInvokerEnabler = [.. Enumerable.Repeat(true, (int)UpdateEvent.Count)];
    readonly Delegate[][] listeners = [.. Enumerable.Repeat<Delegate[]>([], (int)UpdateEvent.Count)];

    /// <summary>What makers want to see over the picture.</summary>
    public uint DrawGizmoFlags { get; set; }

    public event Action<float>? OnUpdateEvent
    {
        add => Add(UpdateEvent.Update, value);
        remove => Remove(UpdateEvent.Update, value);
    }

    public event Action<float>? OnLateUpdateEvent
    {
        add => Add(UpdateEvent.LateStep, value);
        remove => Remove(UpdateEvent.LateStep, value);
    }

    public event Action<float>? OnGUIEvent
    {
        add => Add(UpdateEvent.OnGUI, value);
        remove => Remove(UpdateEvent.OnGUI, value);
    }

    public event Action<float>? OnDrawGizmosEvent
    {
        add => Add(UpdateEvent.OnDrawGizmos, value);
        remove => Remove(UpdateEvent.OnDrawGizmos, value);
    }

    /// <summary>Calls the listener at this step of each frame until the owner ends.</summary>
    public void AddListener(object owner, UpdateEvent step, Action<float> listener) => Join(owner, step, listener);

    /// <inheritdoc cref="AddListener(object, UpdateEvent, Action{float})"/>
    public void AddListener(object owner, UpdateEvent step, Action listener) => Join(owner, step, listener);

    public void RegisterEventHandlers()
    {
        EventManager.Instance.AddListener<GameLoopEventInvokerController>(HandleController);
        EventManager.Instance.AddListener<GameLoopEventCheckerController>(CheckController);
    }

    public void UnregisterEventHandlers()
    {
        EventManager.Instance.RemoveListener<GameLoopEventCheckerController>(CheckController);
        EventManager.Instance.RemoveListener<GameLoopEventInvokerController>(HandleController);
        ListenerList.WarnOf(listeners.SelectMany(step => step), "the game loop");
        Array.Fill(listeners, []);
    }

    public void InvokeEvent(int eventKind, float frameTime)
    {
        if (eventInvokerEnabler[eventKind]) ListenerList.Call(listeners[eventKind], frameTime);
    }

    public bool OnUpdateEventRegistered(Action<float> listener) => listeners[(int)UpdateEvent.Update].Contains(listener);
    public bool OnGUIEventRegistered(Action<float> listener) => listeners[(int)UpdateEvent.OnGUI].Contains(listener);

    public void HandleController(GameLoopEventInvokerController control)
    {
        ref var enabled = ref eventInvokerEnabler[(int)control.EventType];
        enabled = control.Action switch
        {
            EAction.Enable => true,
            EAction.Disable => false,
            EAction.Toggle => !enabled,
            _ => enabled,
        };
    }

    public void CheckController(GameLoopEventCheckerController check) => check.IsEnabled?.Invoke(eventInvokerEnabler[(int)check.EventType]);

    void Join(object owner, UpdateEvent step, Delegate listener) =>
        Listening.Join(owner, listener, added => Add(step, added), removed => Remove(step, removed));

    void Add(UpdateEvent step, Delegate? listener) => ListenerList.Add(ref listeners[(int)step], listener);
    void Remove(UpdateEvent step, Delegate? listener) => ListenerList.Remove(ref listeners[(int)step], listener);
}
