using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;

namespace ZarnClient.UI;

/// <summary>
/// A window with details about an object on the screen. Everything else is darkened, and a press there closes the window. It also closes
/// when the object disappears.
/// </summary>
public abstract class SpotlightWindow : FluidLayout
{
    public required RectTransform window;
    public required FluidButton exitButton;

    public bool IsWindowShowing => TransitionState is ViewState.Showing or ViewState.Shown;

    protected RectTransform? Target { get; private set; }

    public virtual void ShowWindow(RectTransform about)
    {
        Target = about;
        var menu = GameMenu.Instance!;
        var highlighter = menu.OpenHighlighterWidget();
        highlighter.Button.Clicked.Remove(OnPressedBeside);
        highlighter.Button.Clicked.Add(OnPressedBeside);
        menu.GetGroup(GameMenuLayoutCollectionID.Misc).AddLayoutToGroup(this);
        Place(about);
    }

    public void HideWindow()
    {
        if (!IsWindowShowing) return;
        var menu = GameMenu.Instance!;
        menu.CloseHighlighterWidget().Button.Clicked.Remove(OnPressedBeside);
        menu.GetGroup(GameMenuLayoutCollectionID.Misc).RemoveLayoutFromGroup(this);
        Target = null;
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
        if (Target is null) return;
        if (Target.SceneObject.ActiveInHierarchy) Place(Target);
        else HideWindow();
    }

    protected virtual void OnPressedBeside() => HideWindow();

    /// <summary>Puts the window near the object, and light on the object.</summary>
    protected abstract void Place(RectTransform target);
}
