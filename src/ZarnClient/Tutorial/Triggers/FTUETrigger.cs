using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The base of all triggers of tutorials. Their listeners are removed right before <see cref="Deinit"/>.</summary>
public abstract class FTUETrigger : IFTUETutorialElementTrigger
{
    Action onTriggeredCallback = static () => { };

    public virtual void Configure(Action onTriggered) => onTriggeredCallback = onTriggered;
    public abstract void Init();
    public virtual void Deinit() { }
    public virtual bool IsTriggered() => true;

    protected void Report() => onTriggeredCallback();

    protected void CheckTriggerCompletion()
    {
        if (IsTriggered()) Report();
    }
}

/// <summary>A condition without an event; it is checked a few times per second.</summary>
public abstract class FTUEPollingTrigger : FTUETrigger
{
    const float Interval = 0.2f;

    float untilNext;

    public override void Init()
    {
        untilNext = Interval;
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        CheckTriggerCompletion();
    }

    void OnUpdate()
    {
        if ((untilNext -= Engine.GameTime.RealDelta) > 0) return;
        untilNext = Interval;
        CheckTriggerCompletion();
    }
}
