/*
 * Switches between the entry screen for players without a guild and the tabs for those with one.
 * Refresh makes that choice on showing and when GuildUpdated arrives, and ShowTab hides the other
 * contents before it shows the chosen one. The three contents are set up in InitViews, and
 * DeinitViews shuts down myGuild and search. firstShowing, set by OnPush, decides whether the wall
 * starts at the newest messages and whether the invitations open by themselves.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.UI;

public enum GuildTab { MyGuild, MemberList, Friends, Search, Count }

/// <summary>Shows the player's guild. A player without one can create or join a guild from here.</summary>
public sealed class GuildScreen : GameScreen
{
    public required SceneObject mainGuildScreen, noGuildScreen;
    public required FluidText goldRequirement;
    public required SceneObject creationRequirementMet;
    public required FluidButton createGuildButton, joinGuildButton, exitButton;

    /// <summary>The buttons by their tab. There is none for friends.</summary>
    public required IReadOnlyDictionary<GuildTab, FluidToggle> tabButtons;

    public required GuildMyGuildContentScreen myGuild;
    public required GuildMemberListContentScreen members;
    public required GuildSearchContentScreen search;

    /// <summary>
    /// True from OnPush until the screen has come to rest, or until the player chooses or leaves
    /// before that.
    /// </summary>
    bool firstShowing;

    public GuildTab TargetScreen { get; private set; }

    public static void ShowCreateGuildModal() => Menu.Open<GuildModalWindow>(window => window.ShowCreateScreen());
    public static void ShowSearchGuildModal() => Menu.Open<GuildModalWindow>(window => window.ShowSearchScreen());
    public static void ShowEditGuildModal() => Menu.Open<GuildModalWindow>(window => window.ShowEditScreen());

    /// <summary>Shows the guild as it is now.</summary>
    public void Refresh()
    {
        // Of the two screens just one is active afterwards. OnProfileUpdated relies on this to
        // know which is in use.
        var hasGuild = GuildUtilities.LocalPlayerGuild is not null;
        mainGuildScreen.SetActive(hasGuild);
        noGuildScreen.SetActive(!hasGuild);
        if (!hasGuild) ShowGuildEntryScreen();
        // the search stays open when the player's guild changes
        else if (TargetScreen != GuildTab.Search || !search.SceneObject.ActiveSelf) ShowTab(TargetScreen);
    }

    public void ShowTab(GuildTab tab)
    {
        // Set before the buttons change, so that the handlers in InitViews would find the new tab
        // already current and not open it again.
        TargetScreen = tab;
        foreach (var (of, button) in tabButtons) button.SetQuietly(of == tab);
        if (tab != GuildTab.MyGuild) myGuild.Hide();
        if (tab != GuildTab.MemberList) members.Hide();
        if (tab != GuildTab.Search) search.Hide();
        // Once firstShowing is false, the wall keeps its page when the tab is shown again, for
        // example by Refresh.
        if (tab == GuildTab.MyGuild) myGuild.Show(reset: firstShowing);
        else if (tab == GuildTab.MemberList) members.Show();
        else search.Show();
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Leave);
        createGuildButton.Clicked.Add(() => Choose(ShowCreateGuildModal));
        joinGuildButton.Clicked.Add(() => Choose(ShowSearchGuildModal));
        foreach (var (tab, button) in tabButtons)
            button.Changed.Add(on =>
            {
                // Nothing happens for a button that goes off, or for that of the current tab.
                if (on && TargetScreen != tab) ShowTab(tab);
            });
        myGuild.Init();
        members.Init();
        search.Init();
    }

    protected override void DeinitViews()
    {
        myGuild.Deinit();
        search.Deinit();
    }

    protected override void OnPush()
    {
        firstShowing = true;
        base.OnPush();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        EventManager.Instance.AddListener<GuildUpdated>(this, Refresh);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        Refresh();
    }

    protected override void OnShowEnd()
    {
        // Has to read firstShowing before it is cleared below. Clearing it keeps the invitations
        // from opening again until the next OnPush.
        if (firstShowing && Menu.Screen == this && LocalPlayer.LocalProfile.GuildInvites is { Count: > 0 })
            ShowSearchGuildModal();
        firstShowing = false;
    }

    protected override bool OnBackButtonPressed()
    {
        // A press first closes an open list or the search options. The screen is left when there
        // was nothing to close.
        if (!search.OnBackButtonPressed()) Leave();
        return true;
    }

    /// <summary>Whoever chooses before the screen has come to rest isn't shown his invitations.</summary>
    void Choose(Action show)
    {
        firstShowing = false;
        show();
    }

    /// <summary>Whoever leaves before the screen is shown doesn't want to see his invitations.</summary>
    void Leave()
    {
        firstShowing = false;
        GameMenu.ExitToFortOrKingdoms();
    }

    void OnProfileUpdated()
    {
        // Gold or level may have changed, and they decide what the entry screen shows.
        if (noGuildScreen.ActiveSelf) ShowGuildEntryScreen();
    }

    void ShowGuildEntryScreen()
    {
        var (player, cost) = (LocalPlayer.LocalProfile, Tuning.Game.GuildCreateCost);
        var level = Tuning.Unlocks.GuildCreation;
        // The level goes first. Suppose 1000 gold and level 5 are needed: at level 4 the text
        // names the level, whatever the gold, and at level 5 with 400 gold it names the cost. With
        // both met, the text gives way to creationRequirementMet.
        var (canPay, isOldEnough) = (player.Gold >= cost, player.Level >= level);
        goldRequirement.Text = isOldEnough
            ? StringTableComponent.Instance!.LocalizeFormat("$GUILD_MSG_GOLDREQUIREMENT", GuildUIUtilities.Number(cost))
            : StringTableComponent.Instance!.LocalizeFormat("$GUILD_MSG_LEVELREQUIREMENT", level);
        goldRequirement.SceneObject.SetActive(!canPay || !isOldEnough);
        creationRequirementMet.SetActive(canPay && isOldEnough);
        // Depends on the level alone, so the create window can be opened without enough gold.
        createGuildButton.Interactable = isOldEnough;
    }
}
