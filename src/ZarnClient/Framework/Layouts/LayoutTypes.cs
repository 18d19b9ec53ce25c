using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>What ends the transitions of a layout.</summary>
public enum FluidLayoutTransitionType
{
    /// <summary>At once.</summary>
    None,

    /// <summary>When the animation reports its end. It is started by a trigger.</summary>
    Animation,

    /// <summary>When the layout's code reports the end.</summary>
    Code,
}

/// <summary>Why a layout is shown or hidden.</summary>
public enum FluidLayoutRevealType { None, Push, Pop }

public enum FluidLayoutBackgroundType
{
    None, Vignette, SolidBlue, DarkBlue, SolidBrown, Vault, WorldBlur, WorldBlurLight, WorldAndUiBlur, WorldAndUiBlurLight,
}

/// <summary>What a background does with the world behind it.</summary>
public enum FluidLayoutOverlayType { Transparent, HideWorld, HideWorldWithWorldBlur, HideWorldWithWorldAndUiBlur }

[Flags]
public enum FluidLayoutLoadCategory { Core = 1, Kingdoms = 2, Any = -1 }

public enum FluidLayoutLoadPriority { UnloadNever, UnloadInLowMemory, UnloadAlways }

/// <summary>Uses other triggers if the transition comes from or goes to this layout.</summary>
[Offered]
public sealed record FluidLayoutAnimTransitionOverride(
    FluidLayout Layout, string PushTriggerKey = "", string PopTriggerKey = "", bool Immediate = false);

/// <summary>The triggers of a transition, by what has caused it.</summary>
public sealed class FluidLayoutAnimTransition(string key)
{
    public string noneTriggerKey = key, pushTriggerKey = key, popTriggerKey = key;

    /// <summary>Whether it starts without waiting for the previous layout to disappear.</summary>
    public bool immediate;

    public FluidLayoutAnimTransitionOverride[] triggerKeyOverrides = [];

    public FluidLayoutAnimTransitionOverride? OverrideFor(FluidLayout? other) =>
        Array.Find(triggerKeyOverrides, entry => other is not null && entry.Layout.SceneObject == other.SceneObject.Template);

    public string GetTriggerKey(FluidLayout? other, FluidLayoutRevealType reveal) => (reveal, OverrideFor(other)) switch
    {
        (FluidLayoutRevealType.Push, { PushTriggerKey: { Length: > 0 } special }) => special,
        (FluidLayoutRevealType.Pop, { PopTriggerKey: { Length: > 0 } special }) => special,
        (FluidLayoutRevealType.Push, _) => pushTriggerKey,
        (FluidLayoutRevealType.Pop, _) => popTriggerKey,
        _ => noneTriggerKey,
    };
}
