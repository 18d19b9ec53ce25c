/*
 * Links things that happen in the interface to lists of FluidEvent actions. When the controller is
 * enabled, it adds the Execute method of the events to their trigger's message, then lets the
 * trigger hook itself to its source: a button, a toggle or the game loop. Disabling walks the same
 * list and undoes both.
 */
using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Reports that something has happened.</summary>
public class FluidEventTrigger : Component
{
    public BaseEvent Trigger { get; } = new();
    public SceneObject? TargetObject { get; set; }

    /// <summary>Whether the controller may disable this component.</summary>
    public bool CanDisable { get; set; } = true;

    public virtual void AttachEvent() { }
    public virtual void DeattachEvent() { }

    /// <summary>The control on an object, or on the piece that was loaded into it.</summary>
    internal static T? ControlOf<T>(SceneObject? target) where T : Component =>
        target?.Get<T>() ?? target?.Get<FluidViewLoader>()?.GetChildView<T>(loadIfMissing: false);
}

public sealed class FluidButtonEventTrigger : FluidEventTrigger
{
    /// <summary>
    /// The same method group is passed to Add and Remove; such delegates compare equal, so no
    /// reference has to be kept. Without a button, nothing is attached.
    /// </summary>
    public override void AttachEvent() => ControlOf<FluidButton>(TargetObject)?.Clicked.Add(Trigger.SendMessage);
    public override void DeattachEvent() => ControlOf<FluidButton>(TargetObject)?.Clicked.Remove(Trigger.SendMessage);
}

public sealed class FluidToggleEventTrigger : FluidEventTrigger
{
    public enum ButtonState { On, Off, Toggle }

    public ButtonState DesiredState { get; set; }

    public override void AttachEvent() => ControlOf<FluidToggle>(TargetObject)?.Changed.Add(OnChanged);
    public override void DeattachEvent() => ControlOf<FluidToggle>(TargetObject)?.Changed.Remove(OnChanged);

    void OnChanged(bool on)
    {
        // With Off wanted, the bracket is false, so on == false sends the message; with On wanted,
        // on must be true. Toggle reports both directions.
        if (DesiredState == ButtonState.Toggle || on == (DesiredState == ButtonState.On)) Trigger.SendMessage();
    }
}

/// <summary>Reports that an object has become visible or hidden.</summary>
public sealed class FluidObjectEventTrigger : FluidEventTrigger
{
    public enum ObjectState { On, Off, Toggle }

    bool previousState;

    /// <summary>
    /// Exempts this trigger from being switched off in the controller's OnWake.
    /// </summary>
    public FluidObjectEventTrigger() => CanDisable = false;

    public ObjectState DesiredState { get; set; }

    public override void AttachEvent()
    {
        // Read before watching starts, so the state at attaching isn't reported as a change. A
        // missing target counts as hidden.
        previousState = TargetObject is { ActiveInHierarchy: true };
        GameLoopEventInvoker.Instance.OnUpdateEvent += Watch;
    }

    public override void DeattachEvent() => GameLoopEventInvoker.Instance.OnUpdateEvent -= Watch;

    void Watch(float seconds)
    {
        var active = TargetObject is { ActiveInHierarchy: true };
        if (active == previousState) return;
        // Stored even if the change isn't the wanted one; otherwise the next change back would go
        // unnoticed.
        previousState = active;
        if (DesiredState == ObjectState.Toggle || active == (DesiredState == ObjectState.On)) Trigger.SendMessage();
    }
}

/// <summary>The events that follow a trigger, in their order.</summary>
public sealed record FluidEventTriggerPair(FluidEventTrigger? EventTrigger, params IReadOnlyList<FluidEvent> FluidEvents);

/// <summary>Connects the triggers and events of a template while it is active.</summary>
public sealed class FluidEventController : Component
{
    /// <summary>
    /// Must stay the same while the controller is enabled: DeattachEvents finds what to undo by
    /// walking this list again.
    /// </summary>
    public IReadOnlyList<FluidEventTriggerPair> EventList { get; set; } = [];

    public void AttachEvents()
    {
        foreach (var (trigger, events) in EventList)
        {
            if (trigger is null || events.Count == 0) continue;
            foreach (var one in events) trigger.Trigger.AddListener(one.Execute);
            trigger.AttachEvent();
        }
    }

    public void DeattachEvents()
    {
        foreach (var (trigger, events) in EventList)
        {
            // The same condition as in AttachEvents, so that skipped pairs are skipped on both
            // sides.
            if (trigger is null || events.Count == 0) continue;
            foreach (var one in events) trigger.Trigger.RemoveListener(one.Execute);
            trigger.DeattachEvent();
        }
    }

    protected override void OnWake()
    {
        foreach (var (trigger, events) in EventList)
        {
            // Disabled events still work, because the trigger calls Execute directly and Execute
            // doesn't look at Enabled.
            if (trigger is { CanDisable: true }) trigger.Enabled = false;
            foreach (var one in events) one.Enabled = false;
        }
    }

    protected override void OnEnable() => AttachEvents();
    protected override void OnDisable() => DeattachEvents();
}
