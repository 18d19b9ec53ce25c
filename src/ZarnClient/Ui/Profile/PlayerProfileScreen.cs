using TolmCommon.Client;
using Engine;

namespace ZarnClient.UI;

/// <summary>The player's own window: its pages lie over it, one for each tab. A tab whose page isn't there doesn't show.</summary>
public sealed class PlayerProfileScreen : GameScreen
{
    public enum ProfileTab { None = -1, Log, Profile, Options, Guild, Count }

    static readonly string[] Pages = ["LogSubScreen", "PlayerProfileContentScreen", "OptionsScreen"];

    /// <summary>In the order of <see cref="ProfileTab"/>.</summary>
    public required FluidToggle[] tabButtons;

    public required FluidButton exitButton;

    ProfileTab tabToShowOnNextReveal = ProfileTab.None;

    static FluidLayoutStack Screens => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);

    public static void Open(ProfileTab tab)
    {
        var screen = GameMenu.Instance!.GetLayout<PlayerProfileScreen>();
        screen.SetScreenToShowOnNextReveal(tab);
        Screens.PushLayout(screen);
    }

    public void SetScreenToShowOnNextReveal(ProfileTab tab) => tabToShowOnNextReveal = tab;

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        for (var i = 0; i < tabButtons.Length; i++)
        {
            var page = Pages[i];
            tabButtons[i].SceneObject.SetActive(Templates.Find(page) is not null);
            tabButtons[i].Changed.Add(on => ShowTab(page, on));
        }
    }

    protected override void DeinitViews()
    {
        exitButton.Clicked.Remove(Close);
        foreach (var tab in tabButtons) tab.Changed.Clear();
    }

    protected override void OnShowEnd()
    {
        var wanted = tabToShowOnNextReveal == ProfileTab.None ? (int)ProfileTab.Profile : (int)tabToShowOnNextReveal;
        tabToShowOnNextReveal = ProfileTab.None;
        var tab = tabButtons[wanted].SceneObject.ActiveSelf ? tabButtons[wanted] : tabButtons.First(one => one.SceneObject.ActiveSelf);
        if (tab.IsOn) ShowTab(Pages[Array.IndexOf(tabButtons, tab)], true);
        else tab.IsOn = true;
    }

    protected override bool OnBackButtonPressed()
    {
        Close();
        return true;
    }

    /// <summary>The open page goes with its window.</summary>
    void Close()
    {
        if (Screens.TopLayout != this) Screens.PopLayout(callShow: false);
        Screens.PopLayout();
    }

    static void ShowTab(string page, bool show)
    {
        var layout = GameMenu.Instance!.GetLayoutByName(page);
        if (show && !Screens.IsLayoutOnStack(layout)) Screens.PushLayout(layout, callHide: false);
        else if (!show && Screens.TopLayout == layout) Screens.PopLayout(callShow: false);
    }
}
