using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// Base of all steps. What a script tells of a step fills its public properties. A step's listeners leave by themselves when it is done or
/// stopped.
/// </summary>
public abstract class FTUECommand : IFTUETutorialElementCommand
{
    public abstract void Run();
    public virtual void Abort() => Listening.End(this);

    /// <summary>The next step may already run inside of this call, so it comes last.</summary>
    protected void Complete()
    {
        Listening.End(this);
        FTUETutorialCommandComplete.SendMessage(this);
    }
}

/// <summary>A step that is over as soon as it is done.</summary>
public abstract class FTUEImmediateCommand : FTUECommand
{
    public sealed override void Run()
    {
        Do();
        Complete();
    }

    protected abstract void Do();
}

/// <summary>A step that looks after something in every frame until it is over.</summary>
public abstract class FTUELastingCommand : FTUECommand
{
    protected void StartUpdating() => GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);

    protected abstract void Update();

    /// <summary>Leaves nothing behind, then says so.</summary>
    protected void Finish()
    {
        Abort();
        Complete();
    }

    void OnUpdate(object? sender, GameLoopEventArgs frame) => Update();
}
