using FSMHelper;
using ZarnCore;

namespace TolmCommon.Core;

/// <summary>Owns the state machine whose active state is the current mode of the game, and updates it every frame.</summary>
public sealed class GameModeStateMachineContainer : IGameComponent
{
    sealed class GameModeStateMachine : FSMStateMachine
    {
        public override void SetupDefinition(ref FSMStateType stateType, ref List<Type> children) =>
            children.AddRange(GameModeDefinitionsRegister.States);
    }

    /// <summary>Null while the first mode is being entered, and after the end of the game.</summary>
    public static GameModeStateMachineContainer Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<GameModeStateMachineContainer> own = new();

    public FSMStateMachine StateMachine { get; private set; } = null!;

    /// <summary>Requests a mode, unless it is the current one. The machine itself would leave and enter that again.</summary>
    public static void SetNextState(Type state)
    {
        if (!Instance.StateMachine.IsInState(state)) Instance.StateMachine.SetNextState(state);
    }

    public void Create()
    {
        StateMachine = new GameModeStateMachine();
        StateMachine.StartSM();

        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, StateMachine.UpdateSM);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.OnDrawGizmos, StateMachine.OnDrawGizmos);
        EventManager.Instance.AddListener<FSMRequestStateChangeEvent>(this, request => StateMachine.SetNextState(request.NewStateType));
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        StateMachine.StopSM();
        StateMachine = null!;
    }
}
