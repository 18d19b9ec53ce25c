/*
 * Lists what happened while the player was away: raids on his hold, news with their actions, the
 * total loot and the time left on his shield. OnPush takes the data from RecentActivityComponent,
 * fills the list and makes the component forget it, so that it is told once. OnUpdate keeps the
 * shield's timer current. The start of a tutorial closes the window unless that tutorial allows it
 * to stay.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows once what happened while the player was away.</summary>
public sealed class OfflineActivityWidget : Window
{
    public required FluidViewPool<AwayNewsItem> items;
    public required FluidViewPool<ActivityLogItem> raids;
    public required FluidScrollRect list;
    public required FluidText totals, shieldTimerText;
    public required SceneObject totalsPanel, shield;
    public required FluidButton exitButton;
    public required TopLevelCurrencyWidget currencyTray;

    /// <summary>
    /// The second that the timer shows now. It starts at -1 so that the first frame writes the text
    /// even if no time is left.
    /// </summary>
    int cachedTimerSeconds = -1;

    protected override void InitViews() => exitButton.Clicked.Add(Close);

    protected override void OnPush()
    {
        var activity = RecentActivityComponent.Existing();
        // The rows of the last time must go back to the pools, or they would stand above the new
        // ones.
        items.ReleaseAll();
        raids.ReleaseAll();
        // Kept in locals because TellAgain needs them after the component has forgotten them.
        var (attacks, changes, wasAway) = (activity.RecentAttacks, activity.WYWAEvents, activity.WasAway);
        var columns = ActivityLogItem.OffersOf(attacks);
        foreach (var battle in attacks) raids.Acquire(list.Content!, row => row.SetData(battle, columns, TellAgain));
        // What he can act on comes first, then the changes. OfType drops the nulls of changes
        // without a text.
        foreach (var news in AwayNews.Waiting(attacks).Concat(changes.Select(AwayNews.Change).OfType<AwayNews>()))
            items.Acquire(list.Content!, item => item.SetData(news));
        totals.Text = AwayNews.LootOf(attacks);
        totalsPanel.SetActive(totals.Text.Length > 0);
        activity.Forget();
        CTAComponent.Instance?.ClearAll(new(CTACategory.PlayerProfileWidgetButton));

        var (purse, player) = (currencyTray.CurrencyResources, LocalPlayer.LocalProfile);
        purse.TurnOffAllCurrencyDisplay();
        purse.SetCurrencyVisibility(CurrencyType.Gold, true);
        purse.SetCurrencyVisibility(CurrencyType.PEP, player.PEPUnlocked);
        purse.SetCurrencyVisibility(CurrencyType.Crystals, player.CrystalsUnlocked);

        // Gives the component its data back before leaving, so that the window can tell the same
        // again after a row has led the player away.
        void TellAgain()
        {
            RecentActivityComponent.Existing().Add(attacks, changes, wasAway);
            GameMenu.ExitToFortOrKingdoms();
        }
    }

    protected override void OnShowBegin() => FTUETutorialStarted.AddListener(this, OnLessonStarted);

    protected override void OnUpdate()
    {
        var left = PlayerCorners.CalcRemainingShieldTime();
        shield.SetActive(left > TimeSpan.Zero);
        // The text is written when the whole second changes, not in every frame.
        if ((int)left.TotalSeconds == cachedTimerSeconds) return;
        cachedTimerSeconds = (int)left.TotalSeconds;
        shieldTimerText.Text = Utility.FormatTimerText(left, animating: true);
    }

    void OnLessonStarted()
    {
        const int stays = (int)FTUEMetadataFlags.DoNotDisableOfflineActivityWidget;
        // Without a tutorial component the comparison is with null, and the window closes as well.
        if (FTUEComponent.Instance?.ActiveTutorialHasFlags(stays) != true) Close();
    }

    protected override bool OnBackButtonPressed()
    {
        // The back key first hides an open query of the tray. The window closes if there was none.
        if (!currencyTray.HideQueryWidget()) Close();
        return true;
    }
}
