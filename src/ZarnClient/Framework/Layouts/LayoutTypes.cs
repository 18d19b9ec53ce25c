namespace TolmCommon.Client;

/// <summary>How a layout's transitions end.</summary>
public enum FluidLayoutTransitionType
{
    /// <summary>At once.</summary>
    None,

    /// <summary>When the animation that a trigger starts says so.</summary>
    Animation,

    /// <summary>When the layout's own code says so.</summary>
    Code,
}

/// <summary>Why a layout is shown or hidden.</summary>
public enum FluidLayoutRevealType { None, Push, Pop }

public enum FluidLayoutBackgroundType
{
    None, Vignette, SolidBlue, DarkBlue, SolidBrown, Vault, WorldBlur, WorldBlurLight, WorldAndUiBlur, WorldAndUiBlurLight,
}

/// <summary>What a background does to the world behind it.</summary>
public enum FluidLayoutOverlayType { Transparent, HideWorld, HideWorldWithWorldBlur, HideWorldWithWorldAndUiBlur }

[Flags]
public enum FluidLayoutLoadCategory { Core = 1, Kingdoms = 2, Any = -1 }

public enum FluidLayoutLoadPriority { UnloadNever, UnloadInLowMemory, UnloadAlways }

/// <summary>Another trigger when one comes from, or goes to, a certain layout.</summary>
public sealed record FluidLayoutAnimTransitionOverride(FluidLayout Layout, string PushTriggerKey = "", string PopTriggerKey = "", bool Immediate = false);

/// <summary>Which trigger starts a transition.</summary>
public sealed class FluidLayoutAnimTransition(string key)
{
    public string noneTriggerKey = key;
    public string pushTriggerKey = key;
    public string popTriggerKey = key;

    /// <summary>Starts without waiting for the layout that goes.</summary>
    public bool immediate;

    public FluidLayoutAnimTransitionOverride[] triggerKeyOverrides = [];

    public FluidLayoutAnimTransitionOverride? OverrideFor(FluidLayout? other) =>
        Array.Find(triggerKeyOverrides, entry => other is not null && entry.Layout.SceneObject == other.SceneObject.Template);

    public string GetTriggerKey(FluidLayout? other, FluidLayoutRevealType reveal)
    {
        var special = reveal switch
        {
            FluidLayoutRevealType.Push => OverrideFor(other)?.PushTriggerKey,
            FluidLayoutRevealType.Pop => OverrideFor(other)?.PopTriggerKey,
            _ => null,
        };
        if (!string.IsNullOrEmpty(special)) return special;
        return reveal switch
        {
            FluidLayoutRevealType.Push => pushTriggerKey,
            FluidLayoutRevealType.Pop => popTriggerKey,
            _ => noneTriggerKey,
        };
    }
}
