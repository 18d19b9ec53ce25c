namespace TolmCommon.Core;

/// <summary>Sent after a state was entered and before it is left. The next state is null on entry and when the machine stops.</summary>
public sealed class FSMOnStateChangingEvent(
    Type? stateType, Type? nextStateType, string currentStateName, FSMOnStateChangingEvent.StateChangeType stateChangingType) : GameEvent
{
    public enum StateChangeType { PostEntered, PreExited }

    public Type? StateType => stateType;
    public Type? NextStateType => nextStateType;

    /// <summary>What the state calls itself.</summary>
    public string CurrentStateName => currentStateName;

    public StateChangeType StateChangingType => stateChangingType;
}

/// <summary>Requests a mode of the game. The current one can also be requested: it is then left and entered again.</summary>
[Offered]
public sealed class FSMRequestStateChangeEvent(Type newStateType) : GameEvent
{
    public Type NewStateType => newStateType;
}
