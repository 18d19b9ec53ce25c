namespace TolmCommon.Core;

/// <summary>Sent after a state was entered and before it is left. The next state is null on entry and when the machine stops.</summary>
public sealed class FSMOnStateChangingEvent(
    Type? stateType, Type? nextStateType, FSMOnStateChangingEvent.StateChangeType stateChangingType) : GameEvent
{
    public enum StateChangeType { PostEntered, PreExited }

    public Type? StateType => stateType;
    public Type? NextStateType => nextStateType;
    public StateChangeType StateChangingType => stateChangingType;
}
