using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A window over the kingdom map that a press on its button or the back key closes.</summary>
public abstract class KingdomWindow : FluidLayout
{
    public required FluidButton exitButton;

    protected override void InitViews() => exitButton.Clicked.Add(Close);
}
