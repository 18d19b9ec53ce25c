using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>What the game does in a mode, there exactly as long as the mode. It ends itself by asking for the next one.</summary>
public abstract class ModeComponent : IGameComponent
{
    bool left;

    public virtual void Create() => GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);

    public virtual void Destroy() => left = true;

    protected virtual void Update(float seconds) { }

    /// <summary>Leaves for that mode, even when it is the active one.</summary>
    protected static void GoTo<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(TMode));

    protected static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(TMode));

    void OnUpdate(object? sender, GameLoopEventArgs frame)
    {
        // Whoever left during a frame's update is still called by it.
        if (!left) Update(frame.DeltaTimeMS);
    }
}
