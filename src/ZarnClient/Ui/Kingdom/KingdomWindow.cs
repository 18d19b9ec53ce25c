using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A window over the kingdom map that a press on its button or the back key closes.</summary>
public abstract class KingdomWindow : FluidLayout
{
    public required FluidButton exitButton;

    protected static FluidLayoutStack Screens => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);

    protected override void InitViews() => exitButton.Clicked.Add(Close);
    protected override void DeinitViews() => exitButton.Clicked.Remove(Close);

    /// <summary>Opens a window over whatever is shown, unless it is open already.</summary>
    protected static T Push<T>() where T : KingdomWindow
    {
        var window = GameMenu.Instance!.GetLayout<T>();
        if (window.LayoutStack is null) Screens.PushLayout(window);
        return window;
    }
}
