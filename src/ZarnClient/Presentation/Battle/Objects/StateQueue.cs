namespace ZarnClient;

/// <summary>
/// Something that a presentation object can do. One instance is used for all objects of a kind, so all data is stored in these.
/// </summary>
public abstract class BaseState<T>
{
    public virtual void Enter(T thing) { }

    /// <summary>Returns true at the end of the state.</summary>
    public virtual bool Update(T thing, float deltaTime) => false;

    /// <summary>Also called for states that weren't entered.</summary>
    public virtual void Exit(T thing) { }
}

/// <summary>
/// The current state of an object and the following ones. Without a following state it is idle, which is the first value of the
/// enumeration. The state changes at most once in a frame.
/// </summary>
public sealed class StateQueue<T, TState>(T owner, IReadOnlyDictionary<TState, BaseState<T>> states) where TState : struct, Enum
{
    readonly Queue<TState> statesToProcess = new([default]);

    public TState Current => statesToProcess.Peek();
    public int Count => statesToProcess.Count;

    BaseState<T> State => states[Current];

    public bool Contains(TState state) => statesToProcess.Contains(state);
    public void Enqueue(TState state) => statesToProcess.Enqueue(state);

    /// <summary>Removes all states and becomes idle.</summary>
    public void Reset()
    {
        statesToProcess.Clear();
        statesToProcess.Enqueue(default);
        EnterNextState();
    }

    public void Update(float deltaTime)
    {
        if (State.Update(owner, deltaTime)) GoOn();
    }

    /// <summary>Ends the current state, finished or not.</summary>
    public void GoOn()
    {
        ExitCurrentState();
        EnterNextState();
    }

    public void ExitCurrentState()
    {
        State.Exit(owner);
        statesToProcess.Dequeue();
        if (statesToProcess.Count == 0) statesToProcess.Enqueue(default);
    }

    public void EnterNextState() => State.Enter(owner);
}
