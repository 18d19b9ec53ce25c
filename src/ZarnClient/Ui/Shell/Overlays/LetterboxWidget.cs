using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Dark bars above and below a scene that is only to be watched.</summary>
public sealed class LetterboxWidget : FluidLayout
{
    public override bool ShouldShowImmediate(FluidLayoutRevealType reveal, FluidLayout? transitioningFrom) => true;
}

/// <summary>Lends its room to lists that unfold over everything else.</summary>
public sealed class OverlayWidget : FluidLayout
{
    public required RectTransform content;

    public RectTransform Content => content;

    protected override bool OnBackButtonPressed() => FluidPopupList.HideAny();
}
