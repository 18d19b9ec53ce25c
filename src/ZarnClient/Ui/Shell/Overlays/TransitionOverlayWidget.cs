using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The cover over the whole screen starts to disappear.</summary>
[Offered]
public sealed class CloudTransitionComplete : StaticBaseEvent<CloudTransitionComplete>;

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
    public bool StartTransition(ScreenTransitionType transition, Texture? texture = null)
    {
        if (CurrentTransition != ScreenTransitionType.None) return false;
        if (texture is not null) SetAsOverlayImage(texture);
        CurrentTransition = transition;
        ShowStateAnimID = (int)transition;
        return true;
    }

    /// <returns>False if none of these transitions is running.</returns>
    public bool CloseTransition(ScreenTransitionType transitions, Texture? texture = null)
    {
        if ((transitions & CurrentTransition) == 0) return false;
        if (texture is not null) SetAsOverlayImage(texture);
        HideStateAnimID = (int)CurrentTransition;
        CurrentTransition = ScreenTransitionType.None;
        CloudTransitionComplete.SendMessage();
        return true;
    }

    public void SetAsOverlayImage(Texture texture) => image.Texture = texture;

    protected override void OnShowBegin()
    {
        tied = Hands.Tie();
        Animator?.SetInteger("ShowState", ShowStateAnimID);
    }

    protected override void OnHideBegin() => Animator?.SetInteger("HideState", HideStateAnimID);
    protected override void OnHideEnd() => tied?.Dispose();
}
