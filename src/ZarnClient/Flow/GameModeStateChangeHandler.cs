using TolmCommon.Core;
using ZarnCore;
using static TolmCommon.Core.FSMOnStateChangingEvent;

namespace ZarnClient.GameModes;

/// <summary>
/// Makes the component that does the work of each mode (<see cref="Modes"/>). It sends events before and after, so that components shared
/// by several modes exist while the mode's own one does.
/// </summary>
public sealed class GameModeStateChangeHandler : IGameComponent
{
    public void Create() => EventManager.Instance.AddListener<FSMOnStateChangingEvent>(this, HandleFSMOnStateChanging);

    static void HandleFSMOnStateChanging(FSMOnStateChangingEvent change)
    {
        var (mode, name) = (change.StateType!, change.CurrentStateName);
        if (change.StateChangingType == StateChangeType.PostEntered)
        {
            EventManager.Instance.SendEvent(new OnGameModeStateComponentCreated(mode, name));
            if (Modes.Find(mode).Work is { } work) GameComponentFactory.Instance.CreateComponent(work);
            EventManager.Instance.SendEvent(new GameModeStateEnteredEvent(mode, name));
        }
        else
        {
            if (Modes.Find(mode).Work is { } work) GameComponentFactory.Instance.DestroyComponent(work);
            EventManager.Instance.SendEvent(new OnGameModeStateComponentDestroyed(mode, name, change.NextStateType));
            EventManager.Instance.SendEvent(new GameModeStateExitedEvent(mode, name, change.NextStateType));
        }
    }
}
