namespace FSMHelper;

public enum FSMStateType
{
    /// <summary>One child at a time, the first declared one first.</summary>
    Type_OR,

    /// <summary>All children together, none of which can be swapped.</summary>
    Type_AND,
}

public interface FSMStateInterface
{
    void Enter();
    void Update(float deltaTime);
    void Exit();
}

/// <summary>A state: made when it is entered, dropped when it is left.</summary>
public abstract class BaseFSMState : FSMStateInterface
{
    public FSMStateMachineLogic m_OwnerLogic = null!;

    /// <summary>Declares the state's own children.</summary>
    public virtual void SetupDefinition(ref FSMStateType stateType, ref List<Type> children) { }

    public virtual void Enter() { }
    public virtual void Update(float deltaTime) { }
    public virtual void OnGUI() { }
    public virtual void OnDrawGizmos() { }
    public virtual void Exit() { }
    public virtual string Name() => "";
    public virtual void ReceiveMessage(object[] args) { }
    public virtual void ReceiveMessage(string message) { }

    /// <summary>A state that accepts requests answers with <see cref="DoTransition"/>.</summary>
    public virtual void SetNextState(Type nextState) { }

    public bool DoTransition(Type nextState) => m_OwnerLogic.DoTransition(nextState);
    public void BroadcastMessage(string message) => GetStateMachine()?.BroadcastMessage(message);
    public BaseFSMState? GetParentState() => m_OwnerLogic.m_Parent?.m_State;
    public FSMStateMachine? GetStateMachine() => m_OwnerLogic.m_OwnerSM;
}
