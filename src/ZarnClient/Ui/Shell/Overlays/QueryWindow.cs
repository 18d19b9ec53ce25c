using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;

namespace ZarnClient.UI;

/// <summary>
/// A window with details beside an object on the screen. Everything else is darkened, and a press there closes the window. It also closes
/// when the object disappears.
/// </summary>
public abstract class QueryWindow : FluidLayout
{
    const float Gap = 36, Margin = 24;

    public required RectTransform window, pointer;
    public required FluidButton exitButton;

    RectTransform? target;

    public bool IsWindowShowing => TransitionState is ViewState.Showing or ViewState.Shown;

    public void ShowWindow(RectTransform beside)
    {
        target = beside;
        var menu = GameMenu.Instance!;
        if (menu.TryGetLayout<ProgressionToastWidget>(out var news) && news.IsPlaying) news.CloseToast();
        var highlighter = menu.OpenHighlighterWidget();
        highlighter.Button.Clicked.Remove(HideWindow);
        highlighter.Button.Clicked.Add(HideWindow);
        menu.GetGroup(GameMenuLayoutCollectionID.Misc).AddLayoutToGroup(this);
        Place();
    }

    public void HideWindow()
    {
        if (!IsWindowShowing) return;
        var menu = GameMenu.Instance!;
        menu.CloseHighlighterWidget().Button.Clicked.Remove(HideWindow);
        menu.GetGroup(GameMenuLayoutCollectionID.Misc).RemoveLayoutFromGroup(this);
        target = null;
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(HideWindow);
        FTUETutorialStarted.AddListener(this, HideWindow);
    }

    protected override bool OnBackButtonPressed()
    {
        HideWindow();
        return true;
    }

    protected override void OnUpdate()
    {
        if (target is null) return;
        if (target.SceneObject.ActiveInHierarchy) Place();
        else HideWindow();
    }

    /// <summary>Places the window on the side with more room, at the object's height but completely inside the screen.</summary>
    void Place()
    {
        var (thing, scale) = (target!.ScreenRect, window.LossyScale.X);
        var (half, isRight) = (window.Size * scale / 2, thing.Center.X > Screen.Width / 2f);
        var x = isRight ? thing.X - Gap * scale - half.X : thing.X + thing.Width + Gap * scale + half.X;
        var lowest = half.Y + Margin * scale;
        window.Position = new Vector3(x, Math.Clamp(thing.Center.Y, lowest, Math.Max(lowest, Screen.Height - lowest)), 0);
        pointer.Position = new Vector3(x + (isRight ? half.X : -half.X), thing.Center.Y, 0);
        GameMenu.Instance!.GetLayout<RectTransformHighlighterWidget>().HighlightRectTransform(target, 6);
    }
}
