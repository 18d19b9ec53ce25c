/*
 * Holds the actions that a FluidEventController runs when a trigger reports. Execute calls Act,
 * which the subclasses override to change an object, component, control or game mode, and then
 * sends the optional message to the target. The subclasses that switch something share Next to
 * work out the new state.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>An action after something was pressed, switched or shown. At the end it can also call a method of its target by name.</summary>
public class FluidEvent : Component
{
    public enum ActiveState { Enabled, Disabled, Toggle }

    public SceneObject? TargetObject { get; set; }
    public string Message { get; set; } = "";

    public void Execute()
    {
        Act();
        SendDirectedMessage();
    }

    public void SendDirectedMessage(SceneObject? target = null)
    {
        // An empty Message sends nothing. A target passed in takes precedence over TargetObject.
        if (Message.Length > 0) (target ?? TargetObject)?.Send(Message);
    }

    protected virtual void Act() { }

    /// <summary>
    /// Toggle turns true into false and back; otherwise the present state is ignored, and Enabled
    /// gives true, Disabled false.
    /// </summary>
    protected static bool Next(ActiveState wanted, bool now) => wanted == ActiveState.Toggle ? !now : wanted == ActiveState.Enabled;
}

public sealed class FluidSetObjectActiveEvent : FluidEvent
{
    public ActiveState EnableObject { get; set; }

    /// <summary>
    /// Toggle goes by visibility in the hierarchy: an object below a hidden parent counts as off
    /// and is set active.
    /// </summary>
    protected override void Act() => TargetObject?.SetActive(Next(EnableObject, TargetObject.ActiveInHierarchy));
}

[Offered]
public sealed class FluidSetComponentActiveEvent : FluidEvent
{
    public ActiveState TargetState { get; set; }
    public Component? TargetComponent { get; set; }

    /// <summary>
    /// Without a component the right side isn't evaluated either, so Next can read Enabled without
    /// a check of its own.
    /// </summary>
    protected override void Act() => TargetComponent?.Enabled = Next(TargetState, TargetComponent.Enabled);
}

public sealed class FluidActivateToggleEvent : FluidEvent
{
    public ActiveState ToggleState { get; set; }

    protected override void Act()
    {
        if (FluidEventTrigger.ControlOf<FluidToggle>(TargetObject) is { } toggle) toggle.IsOn = Next(ToggleState, toggle.IsOn);
    }
}

public sealed class FluidSetSpriteEvent : FluidEvent
{
    public Sprite? NewSprite { get; set; }

    protected override void Act() => TargetObject?.GetBelow<FluidImage>()?.Sprite = NewSprite;
}

public sealed class FluidUpdateTextEvent : FluidEvent
{
    public string NewTextString { get; set; } = "";

    protected override void Act() => TargetObject?.GetBelow<FluidText>()?.Text = NewTextString;
}

/// <summary>Changes to another mode of the game, by the full name of its class.</summary>
[Offered]
public sealed class FluidSetGameStateEvent : FluidEvent
{
    public string TargetGameStateName { get; set; } = "";

    protected override void Act()
    {
        // An unknown name is logged and the present mode stays.
        if (ProgramTypes.Find(TargetGameStateName) is { } mode) GameModeStateMachineContainer.SetNextState(mode);
        else Log.Error($"{this}: there is no mode {TargetGameStateName}");
    }
}
