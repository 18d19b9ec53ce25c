using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows once what happened while the player was away.</summary>
public sealed class OfflineActivityWidget : FluidLayout
{
    public required FluidViewPool<AwayNewsItem> items;
    public required FluidScrollRect list;
    public required FluidText totals, shieldTimerText;
    public required SceneObject totalsPanel, shield;
    public required FluidButton exitButton;
    public required TopLevelCurrencyWidget currencyTray;

    int cachedTimerSeconds = -1;

    protected override void InitViews()
    {
        exitButton.Clicked.Add(PopThisLayout);
        FTUETutorialStarted.AddListener(this, () =>
        {
            if (IsInShownState && !FTUEComponent.Instance!.ActiveTutorialHasFlags((int)FTUEMetadataFlags.DoNotDisableOfflineActivityWidget))
                PopThisLayout();
        });
    }

    protected override void OnPush()
    {
        var activity = RecentActivityComponent.Existing();
        AwayNews[] worthShowing = [.. activity.RecentAttacks.Select(AwayNews.Attack), .. AwayNews.Harvests(), .. AwayNews.Invitations()];
        items.ReleaseAll();
        foreach (var news in worthShowing.Concat(activity.WYWAEvents.Select(AwayNews.Change).OfType<AwayNews>()))
            items.Acquire(list.Content!, item => item.SetData(news));
        totals.Text = AwayNews.LootOf(activity.RecentAttacks);
        totalsPanel.SetActive(totals.Text.Length > 0);
        GameComponentFactory.Instance.DestroyComponent<RecentActivityComponent>();

        currencyTray.CurrencyResources.TurnOffAllCurrencyDisplay();
        foreach (var news in worthShowing)
            if (news.Harvested is { } currency) currencyTray.CurrencyResources.SetCurrencyVisibility(currency, true);
        if (worthShowing.Length == 0) FrameTasks.After(null, Wait.FrameEnd, PopThisLayout);
    }

    protected override void OnUpdate()
    {
        var left = PlayerCorners.CalcRemainingShieldTime();
        shield.SetActive(left > TimeSpan.Zero);
        if ((int)left.TotalSeconds == cachedTimerSeconds) return;
        cachedTimerSeconds = (int)left.TotalSeconds;
        shieldTimerText.Text = Utility.FormatTimerText(left, animating: true);
    }

    protected override bool OnBackButtonPressed()
    {
        if (!currencyTray.HideQueryWidget()) PopThisLayout();
        return true;
    }
}
