using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Covers the whole screen while the game changes behind it. Input is blocked meanwhile.</summary>
public sealed class TransitionOverlayWidget : FluidLayout
{
    public required FluidRawImage image;
    public required FluidText kingdomsFortressSwapText;

    IDisposable? tied;

    public FluidText KingdomsFortressSwapText => kingdomsFortressSwapText;
    public ScreenTransitionType CurrentTransition { get; private set; } = ScreenTransitionType.None;

    /// <summary>The values that the animator gets when the cover appears and disappears.</summary>
    public int ShowStateAnimID { get; private set; }

    public int HideStateAnimID { get; private set; }

    /// <returns>False if another transition is still running.</returns>
    public bool StartTransition(ScreenTransitionType transition)
    {
        if (CurrentTransition != ScreenTransitionType.None) return false;
        CurrentTransition = transition;
        ShowStateAnimID = (int)transition;
        return true;
    }

    /// <returns>False if none of these transitions is running.</returns>
    public bool CloseTransition(ScreenTransitionType transitions)
    {
        if ((transitions & CurrentTransition) == 0) return false;
        HideStateAnimID = (int)CurrentTransition;
        CurrentTransition = ScreenTransitionType.None;
        return true;
    }

    protected override void OnShowBegin()
    {
        tied = Hands.Tie();
        Animator?.SetInteger("ShowState", ShowStateAnimID);
    }

    protected override void OnHideBegin() => Animator?.SetInteger("HideState", HideStateAnimID);
    protected override void OnHideEnd() => tied?.Dispose();
}
