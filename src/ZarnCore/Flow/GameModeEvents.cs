using TolmCommon.Core;

namespace ZarnCore;

/// <summary>An event that tells of a mode.</summary>
public abstract class GameModeEvent(Type stateType, string stateName) : GameEvent
{
    public Type StateType => stateType;

    /// <summary>What the mode calls itself.</summary>
    [Offered] public string StateName => stateName;
}

/// <summary>A mode was entered. The components that it shares with other modes are made now, before its own one.</summary>
public sealed class OnGameModeStateComponentCreated(Type stateType, string stateName) : GameModeEvent(stateType, stateName);

/// <summary>A mode's component was destroyed. The shared components are destroyed now, unless the next mode needs them, too.</summary>
public sealed class OnGameModeStateComponentDestroyed(Type stateType, string stateName, Type? nextStateType)
    : GameModeEvent(stateType, stateName)
{
    public Type? NextStateType => nextStateType;
}

/// <summary>A mode was entered and its components exist.</summary>
public sealed class GameModeStateEnteredEvent(Type stateType, string stateName) : GameModeEvent(stateType, stateName);

/// <summary>A mode was left. There is no next one when the game ends.</summary>
public sealed class GameModeStateExitedEvent(Type stateType, string stateName, Type? nextStateType)
    : GameModeEvent(stateType, stateName)
{
    [Offered] public Type? NextStateType => nextStateType;
}
