/*
 * Runs a tree in which each node creates, enters and leaves its own state and the nodes below it.
 * Enter builds downwards, the state before its children; Exit, updates and messages reach the
 * children first. A state asks for its own replacement through DoTransition, which goes up to the
 * parent, since the parent holds the list of siblings. States and event listeners may request
 * changes in the middle of these calls, so the code has to cope with nodes that are replaced while
 * it runs.
 */
using TolmCommon.Core;

namespace FSMHelper;

/// <summary>
/// A node of the tree and its state; the root has none. Updates and requests go to the children first, in order. A node that was left isn't
/// used again: each change makes a new one.
/// </summary>
public sealed class FSMStateMachineLogic
{
    public BaseFSMState? m_State;
    public FSMStateMachine? m_OwnerSM;
    public FSMStateMachineLogic? m_Parent;
    public readonly List<FSMStateMachineLogic> m_ChildSMs = [];
    public readonly Type? m_StateClass;
    public FSMStateType m_StateType;
    public List<Type> m_ChildrenTypes;

    public FSMStateMachineLogic(FSMStateType stateType, List<Type> children, FSMStateMachine machine)
    {
        m_StateType = stateType;
        m_ChildrenTypes = children;
        m_OwnerSM = machine;
    }

    public FSMStateMachineLogic(Type stateClass, FSMStateMachine? machine, FSMStateMachineLogic parent)
    {
        m_StateClass = stateClass;
        m_ChildrenTypes = [];
        m_OwnerSM = machine;
        m_Parent = parent;
    }

    /// <param name="args">Passed to the constructor of the state, but not to those below it.</param>
    public void Enter(object?[]? args = null)
    {
        if (m_StateClass is not null)
        {
            m_State = (BaseFSMState)Activator.CreateInstance(m_StateClass, args)!;
            // Set before SetupDefinition and Enter run, because DoTransition and GetParentState go
            // through it.
            m_State.m_OwnerLogic = this;
            m_State.SetupDefinition(ref m_StateType, ref m_ChildrenTypes);
            m_State.Enter();
            Announce(null, FSMOnStateChangingEvent.StateChangeType.PostEntered);
            // The state or a listener may already have replaced this node. Exit has then cleared
            // m_State, and children made now would belong to a node outside the tree.
            if (m_State is null) return;
        }

        foreach (var childType in m_ChildrenTypes)
        {
            var child = new FSMStateMachineLogic(childType, m_OwnerSM, this);
            m_ChildSMs.Add(child);
            child.Enter();
            if (m_StateType == FSMStateType.Type_OR) break;
        }
    }

    public void Exit(Type? nextState)
    {
        for (var i = 0; i < m_ChildSMs.Count; i++) m_ChildSMs[i].Exit(nextState);
        if (m_State is not null)
        {
            Announce(nextState, FSMOnStateChangingEvent.StateChangeType.PreExited);
            m_State?.Exit();
        }
        m_State = null;
        m_OwnerSM = null;
        // Without a parent, a late DoTransition from the old state returns false.
        m_Parent = null;
        m_ChildSMs.Clear();
    }

    public void Update(float deltaTime)
    {
        // By index, because a transition during the call writes to the list, which would make a
        // foreach throw.
        for (var i = 0; i < m_ChildSMs.Count; i++) m_ChildSMs[i].Update(deltaTime);
        m_State?.Update(deltaTime);
    }

    public void OnDrawGizmos()
    {
        for (var i = 0; i < m_ChildSMs.Count; i++) m_ChildSMs[i].OnDrawGizmos();
        m_State?.OnDrawGizmos();
    }

    public void ReceiveMessage(string message)
    {
        for (var i = 0; i < m_ChildSMs.Count; i++) m_ChildSMs[i].ReceiveMessage(message);
        m_State?.ReceiveMessage(message);
    }

    public void SetNextState(Type nextState)
    {
        for (var i = 0; i < m_ChildSMs.Count; i++) m_ChildSMs[i].SetNextState(nextState);
        // Also reached after a child has accepted the request; RequestChildTransition then refuses
        // it unless the type is declared at this level too.
        m_State?.SetNextState(nextState);
    }

    public bool IsInState(Type? state)
    {
        // Compares exact types, not base classes. The root has no class, so asking for null is
        // true there.
        if (m_StateClass == state) return true;
        foreach (var child in m_ChildSMs)
            if (child.IsInState(state)) return true;
        return false;
    }

    public bool DoTransition(Type nextState, object?[]? args = null) =>
        m_Parent is not null && m_Parent.RequestChildTransition(this, nextState, args);

    public bool RequestChildTransition(FSMStateMachineLogic child, Type nextState, object?[]? args = null)
    {
        if (m_StateType == FSMStateType.Type_AND) return false;
        var place = m_ChildSMs.IndexOf(child);
        // Refused if the child was already left or the type isn't declared here. The child's own
        // type passes, so a state can be restarted.
        if (place < 0 || !m_ChildrenTypes.Contains(nextState)) return false;

        child.Exit(nextState);
        // It is put into the tree before it is entered, so that requests made meanwhile reach it.
        var next = new FSMStateMachineLogic(nextState, m_OwnerSM, this);
        m_ChildSMs[place] = next;
        next.Enter(args);
        return true;
    }

    void Announce(Type? nextState, FSMOnStateChangingEvent.StateChangeType change) =>
        EventManager.Instance.SendEvent(new FSMOnStateChangingEvent(m_StateClass, nextState, m_State?.Name() ?? "", change));
}
