using Engine;
using Engine.Animation;

namespace ZarnClient.UI;

/// <summary>The hand that points at things. Without a rotation it points down.</summary>
public sealed class TutorialPointer : Component
{
    public enum AnimState { Hidden, ShownSword, Bounce, Click, Swipe, ShownHand, PinchOpen, PinchClose }

    public const string State = "State", Rotation = "Rotation";

    public required Animator animator;

    public AnimState Shown => (AnimState)animator.GetInteger(State);

    public void SetAnimState(AnimState state) => animator.SetInteger(State, (int)state);

    /// <summary>The parameter is 1 while it points down and 0 while it points up.</summary>
    public void UpdateAnimRotation()
    {
        var half = (Transform.LocalEulerAngles.Z % 360 + 360) % 360 / 180;
        animator.SetFloat(Rotation, half <= 1 ? 1 - half : half - 1);
    }
}

/// <summary>The frame around a highlighted element.</summary>
public sealed class TutorialDottedArea : Component
{
    public enum AnimState { Hidden, Idle, Bounce }

    public required Animator animator;

    public AnimState Shown => (AnimState)animator.GetInteger(TutorialPointer.State);

    public void SetAnimState(AnimState state) => animator.SetInteger(TutorialPointer.State, (int)state);
}
