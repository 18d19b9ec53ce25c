namespace ZarnClient;

/// <summary>Something that a presentation object can be doing. One instance serves all of its kind: what it remembers, the object remembers.</summary>
public abstract class BaseState<T>
{
    public virtual void Enter(T thing) { }

    /// <summary>True when it is done.</summary>
    public virtual bool Update(T thing, float deltaTime) => false;

    /// <summary>Also called for a state that was never entered.</summary>
    public virtual void Exit(T thing) { }
}

/// <summary>
/// What an object is doing, and what it does next. When nothing is left it idles, which is the first value of its states. It changes its state at
/// most once a frame.
/// </summary>
public sealed class StateQueue<T, TState>(T owner, IReadOnlyDictionary<TState, BaseState<T>> states) where TState : struct, Enum
{
    readonly Queue<TState> statesToProcess = new([default]);

    public TState Current => statesToProcess.Peek();
    public int Count => statesToProcess.Count;

    BaseState<T> State => states[Current];

    public bool Contains(TState state) => statesToProcess.Contains(state);
    public void Enqueue(TState state) => statesToProcess.Enqueue(state);

    /// <summary>Forgets everything and idles.</summary>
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

    /// <summary>Leaves what is done now, whether or not it is finished.</summary>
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
