/*
 * Turns the progress of an animator state into FinishShowLayout or FinishHideLayout on the layout
 * of the animator's scene object. OnEnter resets the flag and the countdown for each visit to the
 * state, OnUpdate watches the time, and OnExit clears the flag. The trigger type decides which of
 * them calls Complete.
 */
using Engine;
using Engine.Animation;

namespace TolmCommon.Client;

/// <summary>Ends a layout's transition when a state of its animator reports it, or at the latest when the state ends.</summary>
public sealed class FluidLayoutAnimationStateHandler(
    FluidLayoutAnimationStateHandler.TransitionType transitionType,
    FluidLayoutAnimationStateHandler.TriggerType triggerType = FluidLayoutAnimationStateHandler.TriggerType.OnAnimFinish,
    float timeToPass = 0) : StateHandler
{
    public enum TriggerType { OnStateEnter, OnStateExit, OnAnimFinish, OnTimePassed }

    public enum TransitionType { FinishShow, FinishHide }

    float timeTillTrigger;
    bool triggered;

    public override void OnEnter(Animator animator)
    {
        (triggered, timeTillTrigger) = (false, timeToPass);
        if (triggerType == TriggerType.OnStateEnter) Complete(animator);
    }

    public override void OnUpdate(Animator animator, float normalizedTime)
    {
        if (triggered) return;
        if (triggerType == TriggerType.OnTimePassed) timeTillTrigger -= GameTime.Delta;
        // A normalizedTime of 1 triggers whatever the type, so a countdown cannot outlast the
        // state. With timeToPass 0.5 and frames of 0.2 seconds, 0.3, 0.1 and -0.1 remain, and the
        // third update triggers.
        if (normalizedTime < 1 && (triggerType != TriggerType.OnTimePassed || timeTillTrigger > 0)) return;
        triggered = true;
        Complete(animator);
    }

    public override void OnExit(Animator animator)
    {
        triggered = false;
        if (triggerType == TriggerType.OnStateExit) Complete(animator);
    }

    void Complete(Animator animator)
    {
        if (animator.SceneObject.Get<FluidLayout>() is not { } layout) return;
        if (transitionType == TransitionType.FinishShow) layout.FinishShowLayout();
        else layout.FinishHideLayout();
    }
}
