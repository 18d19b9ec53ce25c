using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>The base of mode components. They exist exactly as long as their mode, and end it by requesting the next one.</summary>
public abstract class ModeComponent : IGameComponent
{
    bool left;

    public virtual void Create() => GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);

    public virtual void Destroy() => left = true;

    protected virtual void Update(float seconds) { }

    /// <summary>Requests that mode, even if it is the active one.</summary>
    protected static void GoTo<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(TMode));

    protected static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(TMode));

    protected virtual void OnUpdate(float seconds)
    {
        // A component that has left during the frame's updates is still called once.
        if (!left) Update(seconds);
    }
}
