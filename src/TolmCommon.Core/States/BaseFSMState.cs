using TolmCommon.Core;

namespace FSMHelper;

public enum FSMStateType
{
    /// <summary>One child is active at a time, at first the one that was declared first.</summary>
    Type_OR,

    /// <summary>All children are active, and none can be replaced.</summary>
    Type_AND,
}

/// <summary>A state. It is made when it is entered and dropped when it is left.</summary>
public abstract class BaseFSMState
{
    public FSMStateMachineLogic m_OwnerLogic = null!;

    /// <summary>Declares the children of the state.</summary>
    public virtual void SetupDefinition(ref FSMStateType stateType, ref List<Type> children) { }

    public virtual void Enter() { }
    public virtual void Update(float deltaTime) { }

    /// <summary>Draws what makers want to see over the picture.</summary>
    public virtual void OnDrawGizmos() { }

    public virtual void Exit() { }
    public virtual string Name() => "";

    /// <summary>Another active state has told something to all of them.</summary>
    public virtual void ReceiveMessage(string message) { }

    /// <summary>A state that accepts the request calls <see cref="DoTransition"/>.</summary>
    public virtual void SetNextState(Type nextState) { }

    public bool DoTransition(Type nextState) => m_OwnerLogic.DoTransition(nextState);

    [Offered]
    public void BroadcastMessage(string message) => GetStateMachine()?.BroadcastMessage(message);

    [Offered]
    public BaseFSMState? GetParentState() => m_OwnerLogic.m_Parent?.m_State;

    /// <summary>Null once the state was left.</summary>
    public FSMStateMachine? GetStateMachine() => m_OwnerLogic.m_OwnerSM;
}
