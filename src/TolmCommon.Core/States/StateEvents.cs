namespace TolmCommon.Core;

/// <summary>Sent after a state was entered and before it is left; the next state is none on entry and when the machine stops.</summary>
public sealed class FSMOnStateChangingEvent(
    Type? stateType, Type? nextStateType, string? currentStateName, FSMOnStateChangingEvent.StateChangeType stateChangingType) : GameEvent
{
    public enum StateChangeType { PostEntered, PreExited }

    public FSMOnStateChangingEvent() : this(null, null, null, default) { }

    public Type? StateType => stateType;
    public Type? NextStateType => nextStateType;
    public string? CurrentStateName => currentStateName;
    public StateChangeType StateChangingType => stateChangingType;
}

/// <summary>Asks for a mode, even for the active one, which is then left and entered anew.</summary>
public sealed class FSMRequestStateChangeEvent(Type newStateType) : GameEvent
{
    public Type NewStateType { get; set; } = newStateType;
}

/// <summary>Sent while the game's state machine is built; whoever defines modes adds them to the list.</summary>
public sealed class GameModeSetupDefinition(List<Type> definitions) : GameEvent
{
    public List<Type> Definitions { get; set; } = definitions;
}
