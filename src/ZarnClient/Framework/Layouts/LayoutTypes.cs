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
