namespace FSMHelper;

/// <summary>
/// A tree of states. A request for a state is offered to all active states, the deepest first; the one that accepts it is replaced by the
/// requested sibling. Each change is announced by <see cref="TolmCommon.Core.FSMOnStateChangingEvent"/>.
/// </summary>
public class FSMStateMachine
{
    FSMStateMachineLogic? m_Logic;

    FSMStateMachineLogic Running => m_Logic ?? throw new InvalidOperationException("The state machine isn't running");

    /// <summary>Declares the states at the top of the tree.</summary>
    public virtual void SetupDefinition(ref FSMStateType stateType, ref List<Type> children) { }

    public virtual void StartSM()
    {
        var stateType = FSMStateType.Type_OR;
        List<Type> children = [];
        SetupDefinition(ref stateType, ref children);
        m_Logic = new(stateType, children, this);
        m_Logic.Enter();
    }

    public virtual void UpdateSM(float deltaTime) => m_Logic?.Update(deltaTime);
    public virtual void OnDrawGizmos() => m_Logic?.OnDrawGizmos();

    public virtual void StopSM()
    {
        m_Logic?.Exit(null);
        m_Logic = null;
    }

    public void SetNextState(Type nextState) => Running.SetNextState(nextState);
    public bool IsInState(Type? state) => Running.IsInState(state);

    /// <summary>Tells something to all active states.</summary>
    public void BroadcastMessage(string message) => Running.ReceiveMessage(message);
}
