namespace TolmCommon.Core;

public enum UpdateEvent { Update, LateStep, OnDrawGizmos }

/// <summary>Offers the steps of each frame as events. Listeners get the seconds that the frame took, or nothing.</summary>
public sealed class GameLoopEventInvoker : WorldService<GameLoopEventInvoker>
{
    readonly Delegate[][] listeners = [[], [], []];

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

    public void InvokeEvent(UpdateEvent step, float seconds) => ListenerList.Call(listeners[(int)step], seconds);

    public void Deinit()
    {
        ListenerList.WarnOf(listeners.SelectMany(step => step), "the game loop");
        Array.Fill(listeners, []);
    }

    void Join(object owner, UpdateEvent step, Delegate listener) =>
        Listening.Join(owner, listener, added => Add(step, added), removed => Remove(step, removed));

    void Add(UpdateEvent step, Delegate? listener) => ListenerList.Add(ref listeners[(int)step], listener);
    void Remove(UpdateEvent step, Delegate? listener) => ListenerList.Remove(ref listeners[(int)step], listener);
}
