using TolmCommon.Core;

namespace ZarnCore;

/// <summary>A mode was entered; what it shares with other modes is made now, before its own component.</summary>
public sealed class OnGameModeStateComponentCreated(Type stateType, string? stateName) : GameEvent
{
    public Type StateType => stateType;
    public string? StateName => stateName;
}

/// <summary>A mode's component is gone; what it shared goes now, unless the next mode shares it too.</summary>
public sealed class OnGameModeStateComponentDestroyed(Type stateType, string? stateName, Type? nextStateType) : GameEvent
{
    public Type StateType => stateType;
    public string? StateName => stateName;
    public Type? NextStateType => nextStateType;
}

/// <summary>A mode is up and running.</summary>
public sealed class GameModeStateEnteredEvent(Type stateType, string? stateName) : GameEvent
{
    public Type StateType => stateType;
    public string? StateName => stateName;
}

/// <summary>A mode was left; without a next one when the game ends.</summary>
public sealed class GameModeStateExitedEvent(Type stateType, string? stateName, Type? nextStateType) : GameEvent
{
    public Type StateType => stateType;
    public string? StateName => stateName;
    public Type? NextStateType => nextStateType;
}
