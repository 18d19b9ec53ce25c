using TolmCommon.Core;
using ZarnCore;
using static TolmCommon.Core.FSMOnStateChangingEvent;

namespace ZarnClient.GameModes;

/// <summary>
/// Makes the component of each mode, a class of the same name in this project. It sends events before and after, so that components shared
/// by several modes exist while the mode's own one does.
/// </summary>
public sealed class GameModeStateChangeHandler : IGameComponent
{
    public static GameModeStateChangeHandler Instance { get; private set; } = null!;

    public void Create()
    {
        EventManager.Instance.AddListener<FSMOnStateChangingEvent>(this, HandleFSMOnStateChanging);
        Instance = this;
    }

    public void Destroy() => Instance = null!;

    static void HandleFSMOnStateChanging(FSMOnStateChangingEvent change)
    {
        var (mode, name) = (change.StateType!, change.CurrentStateName);
        if (change.StateChangingType == StateChangeType.PostEntered)
        {
            EventManager.Instance.SendEvent(new OnGameModeStateComponentCreated(mode, name));
            if (ComponentOf(mode) is { } component) GameComponentFactory.Instance.CreateComponent(component);
            else if (!UI.GameMenu.HasScreenOf(mode) && !mode.IsAssignableTo(typeof(ZarnCore.GameModes.PassingMode)))
                Log.Error($"{mode.Name} has neither a component nor a screen: nothing will happen in it");
            EventManager.Instance.SendEvent(new GameModeStateEnteredEvent(mode, name));
        }
        else
        {
            if (ComponentOf(mode) is { } component) GameComponentFactory.Instance.DestroyComponent(component);
            EventManager.Instance.SendEvent(new OnGameModeStateComponentDestroyed(mode, name, change.NextStateType));
            EventManager.Instance.SendEvent(new GameModeStateExitedEvent(mode, name, change.NextStateType));
        }
    }

    static Type? ComponentOf(Type mode) => ProgramTypes.Find($"{typeof(GameModeStateChangeHandler).Namespace}.{mode.Name}");
}
