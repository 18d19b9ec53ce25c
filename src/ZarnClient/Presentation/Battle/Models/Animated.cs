using Engine;
using Engine.Animation;

namespace ZarnClient;

/// <summary>The animator of a model. Calls are ignored while the model's owner is hidden.</summary>
public sealed class Animated(SceneObject owner, Animator animator)
{
    bool IsShown => owner.ActiveInHierarchy;

    public void SetOwner(SceneObject newOwner) => owner = newOwner;
    public void Reset() => animator.Rebind();

    public void SetAnimationState(int state)
    {
        if (IsShown) animator.Play(state);
    }

    public void SetBoolAnimationParameter(int parameter, bool value)
    {
        if (IsShown) animator.SetBool(parameter, value);
    }

    public void SetFloatAnimationParameter(int parameter, float value)
    {
        if (IsShown) animator.SetFloat(parameter, value);
    }

    /// <summary>The hash of the current state's tag, -1 while hidden.</summary>
    public int CurrentAnimationState => IsShown ? animator.CurrentTag : -1;

    public bool IsInAnimationState(int tag) => IsShown && animator.CurrentTag == tag;
}
