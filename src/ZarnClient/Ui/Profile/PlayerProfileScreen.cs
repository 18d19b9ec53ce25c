using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The player's profile window. Each of its tabs opens a page as a screen of its own over the window.</summary>
public sealed class PlayerProfileScreen : GameScreen
{
    public enum ProfileTab { None = -1, Log, Profile, Options }

    static readonly string[] Pages = [nameof(LogSubScreen), nameof(PlayerProfileContentScreen), nameof(OptionsScreen)];

    /// <summary>In the order of <see cref="ProfileTab"/>.</summary>
    public required FluidToggle[] tabButtons;

    public required FluidButton exitButton;

    ProfileTab tabToShowOnNextReveal = ProfileTab.None;
    bool isPageMissing;

    public static void Open(ProfileTab tab) => Menu.Open<PlayerProfileScreen>(screen => screen.SetScreenToShowOnNextReveal(tab));

    /// <summary>Closes the open page together with the window.</summary>
    public static void CloseWithPage()
    {
        if (Menu.Screen is not PlayerProfileScreen) Menu.Screen?.Close();
        Menu.Close<PlayerProfileScreen>();
    }

    public void SetScreenToShowOnNextReveal(ProfileTab tab) => tabToShowOnNextReveal = tab;

    protected override void InitViews()
    {
        exitButton.Clicked.Add(CloseWithPage);
        for (var i = 0; i < tabButtons.Length; i++)
        {
            var page = Pages[i];
            tabButtons[i].Changed.Add(on => ShowTab(page, on));
        }
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        isPageMissing = true;
    }

    /// <summary>The blurred background is captured while the window is on top, so its page opens one frame later.</summary>
    protected override void OnUpdate()
    {
        if (!isPageMissing || LayoutStack is null) return;
        isPageMissing = false;
        // when the player returns from another player's profile, the page is still open
        if (tabToShowOnNextReveal == ProfileTab.None && Menu.Screen != this) return;
        var tab = tabButtons[(int)(tabToShowOnNextReveal == ProfileTab.None ? ProfileTab.Profile : tabToShowOnNextReveal)];
        tabToShowOnNextReveal = ProfileTab.None;
        if (tab.IsOn) ShowTab(Pages[Array.IndexOf(tabButtons, tab)], true);
        else tab.IsOn = true;
    }

    protected override bool OnBackButtonPressed()
    {
        CloseWithPage();
        return true;
    }

    static void ShowTab(string page, bool show)
    {
        var layout = GameMenu.Instance!.GetLayoutByName(page);
        if (show) GameMenu.Instance.Open(layout);
        else layout.Close();
    }
}
