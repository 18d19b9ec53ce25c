using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// The base of all commands. Their public properties are set from the script. Their listeners are removed when they are completed or
/// stopped.
/// </summary>
public abstract class FTUECommand : IFTUETutorialElementCommand
{
    public abstract void Run();
    public virtual void Abort() => Listening.End(this);

    /// <summary>Must be called last, because the next command may already run during this call.</summary>
    protected void Complete()
    {
        Listening.End(this);
        FTUETutorialCommandComplete.SendMessage(this);
    }
}

/// <summary>A command that ends at once.</summary>
public abstract class FTUEImmediateCommand : FTUECommand
{
    public sealed override void Run()
    {
        Do();
        Complete();
    }

    protected abstract void Do();
}

/// <summary>A command that is updated every frame until it ends.</summary>
public abstract class FTUELastingCommand : FTUECommand
{
    protected void StartUpdating() => GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Update);

    protected abstract void Update();

    /// <summary>Cleans up and reports the end.</summary>
    protected void Finish()
    {
        Abort();
        Complete();
    }
}

/// <summary>Waits for something in a battle, but not after the battle's end, when it can't come any more.</summary>
public abstract class FTUEBattleWait : FTUELastingCommand
{
    public sealed override void Run()
    {
        if (IsFighting && Begin()) StartUpdating();
        else Complete();
    }

    /// <summary>Adds the listeners. Returns false if there is nothing to wait for.</summary>
    protected abstract bool Begin();

    protected override void Update()
    {
        if (!IsFighting) Finish();
    }

    static bool IsFighting => ZarnCore.Accessors.CombatSim is { HasEnded: false };
}
