namespace TolmCommon.Core;

public enum UpdateEvent { Update, LateStep, OnDrawGizmos }

public enum EAction { Enable, Disable, Toggle }

/// <summary>Switches one step of all frames on or off, to see what the game does without it.</summary>
[Offered]
public sealed class GameLoopEventInvokerController(UpdateEvent eventType, EAction action) : GameEvent
{
    public UpdateEvent EventType => eventType;
    public EAction Action => action;
}

/// <summary>Asks whether a step is on.</summary>
[Offered]
public sealed class GameLoopEventCheckerController(UpdateEvent eventType, Action<bool> isEnabled) : GameEvent
{
    public UpdateEvent EventType => eventType;
    public Action<bool> IsEnabled => isEnabled;
}

/// <summary>Offers the steps of each frame as events. Listeners get the seconds that the frame took, or nothing.</summary>
public sealed class GameLoopEventInvoker : WorldService<GameLoopEventInvoker>
{
    readonly Delegate[][] listeners = [[], [], []];
    readonly bool[] isOff = new bool[3];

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

    public event Action<float>? OnDrawGizmosEvent
    {
        add => Add(UpdateEvent.OnDrawGizmos, value);
        remove => Remove(UpdateEvent.OnDrawGizmos, value);
    }

    /// <summary>Calls the listener at this step of each frame until the owner ends.</summary>
    public void AddListener(object owner, UpdateEvent step, Action<float> listener) => Join(owner, step, listener);

    /// <inheritdoc cref="AddListener(object, UpdateEvent, Action{float})"/>
    public void AddListener(object owner, UpdateEvent step, Action listener) => Join(owner, step, listener);

    [Offered]
    public bool OnUpdateEventRegistered(Action<float> listener) => Array.IndexOf(listeners[(int)UpdateEvent.Update], listener) >= 0;

    public void InvokeEvent(UpdateEvent step, float seconds)
    {
        if (!isOff[(int)step]) ListenerList.Call(listeners[(int)step], seconds);
    }

    public void Init()
    {
        EventManager.Instance.AddListener<GameLoopEventInvokerController>(Switch);
        EventManager.Instance.AddListener<GameLoopEventCheckerController>(Tell);
    }

    public void Deinit()
    {
        EventManager.Instance.RemoveListener<GameLoopEventInvokerController>(Switch);
        EventManager.Instance.RemoveListener<GameLoopEventCheckerController>(Tell);
        ListenerList.WarnOf(listeners.SelectMany(step => step), "the game loop");
        Array.Fill(listeners, []);
    }

    void Switch(GameLoopEventInvokerController request)
    {
        ref var off = ref isOff[(int)request.EventType];
        off = request.Action == EAction.Toggle ? !off : request.Action == EAction.Disable;
    }

    void Tell(GameLoopEventCheckerController question) => question.IsEnabled(!isOff[(int)question.EventType]);

    void Join(object owner, UpdateEvent step, Delegate listener) =>
        Listening.Join(owner, listener, added => Add(step, added), removed => Remove(step, removed));

    void Add(UpdateEvent step, Delegate? listener) => ListenerList.Add(ref listeners[(int)step], listener);
    void Remove(UpdateEvent step, Delegate? listener) => ListenerList.Remove(ref listeners[(int)step], listener);
}
