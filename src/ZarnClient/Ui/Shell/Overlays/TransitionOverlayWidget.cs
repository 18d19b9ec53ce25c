using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>A cover over the whole screen was told to lift.</summary>
public sealed class CloudTransitionComplete : StaticBaseEvent<CloudTransitionComplete>;

/// <summary>Covers the screen, one way or another, while the game changes behind it. Nothing can be pressed meanwhile.</summary>
public sealed class TransitionOverlayWidget : FluidLayout
{
    public required FluidRawImage image;
    public required FluidText kingdomsFortressSwapText;

    public FluidText KingdomsFortressSwapText => kingdomsFortressSwapText;
    public ScreenTransitionType CurrentTransition { get; private set; } = ScreenTransitionType.None;

    /// <summary>What the animator is told when the cover comes and goes.</summary>
    public int ShowStateAnimID { get; private set; }

    public int HideStateAnimID { get; private set; }

    /// <returns>False while another cover is up.</returns>
    public bool StartTransition(ScreenTransitionType transition, Texture? texture = null)
    {
        if (CurrentTransition != ScreenTransitionType.None) return false;
        if (texture is not null) SetAsOverlayImage(texture);
        CurrentTransition = transition;
        ShowStateAnimID = (int)transition;
        return true;
    }

    /// <returns>False unless the cover that is up is one of those.</returns>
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
        BlockInputCountInc.SendMessage();
        Animator?.SetInteger("ShowState", ShowStateAnimID);
    }

    protected override void OnHideBegin() => Animator?.SetInteger("HideState", HideStateAnimID);
    protected override void OnHideEnd() => BlockInputCountDec.SendMessage();
}
