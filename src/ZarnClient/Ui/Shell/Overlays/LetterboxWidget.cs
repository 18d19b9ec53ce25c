using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Dark bars above and below a scene in which the player can't do anything.</summary>
public sealed class LetterboxWidget : FluidLayout
{
    public override bool ShouldShowImmediate(FluidLayoutRevealType reveal, FluidLayout? transitioningFrom) => true;
}

/// <summary>The parent of drop-down lists, which must be drawn over everything else.</summary>
public sealed class OverlayWidget : FluidLayout
{
    public required RectTransform content;

    public RectTransform Content => content;

    protected override bool OnBackButtonPressed() => FluidPopupList.HideAny();
}
