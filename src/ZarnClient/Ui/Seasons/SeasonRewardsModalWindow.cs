/*
 * Builds a table of prizes for each title of the current tour whenever the window begins to show.
 * The window acquires one RewardTableItem per title, and each item fills its own pool with a row
 * per group of ranks.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Lists what all ranks win, grouped by title.</summary>
public sealed class SeasonRewardsModalWindow : Window
{
    public required FluidViewPool<RewardTableItem> tables;
    public required FluidScrollRect scrollRect;
    public required FluidButton exitButton;

    protected override void InitViews() => exitButton.Clicked.Add(Close);

    protected override void OnShowBegin()
    {
        tables.ReleaseAll();
        // The old tables are already released here, so without a current tour the window stays
        // empty instead of showing the prizes of a past one.
        if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour) is not { } season) return;
        foreach (var title in Tables.Titles.Rows)
            tables.Acquire(scrollRect.Content!).SetWeeklyTourData(season, title);
        scrollRect.VerticalNormalizedPosition = 1;
    }
}

/// <summary>A title with the rewards of its ranks.</summary>
public sealed class RewardTableItem : Component
{
    public required FluidText titleText, titleBonusText;
    public required FluidImage badge;
    public required SceneObject own;
    public required Transform ranks;
    public required FluidViewPool<SeasonRewardItem> rewards;

    public void SetWeeklyTourData(Season season, TitleRow title)
    {
        titleText.Text = title.Name;
        titleBonusText.Text = SeasonsScreen.BonusOf(title);
        badge.Sprite = Sprites.Find("icons/" + title.Image);
        // Own falls back to the first title if the player's isn't in the table, so that one is
        // then marked.
        own.SetActive(title == SeasonsScreen.Own);
        // The item comes from a pool itself and may still hold the rows of another title.
        rewards.ReleaseAll();
        // The season is passed along so that rows within its face limit can show the face.
        foreach (var prize in TourRules.PrizesOf(season, title.Tier)) rewards.Acquire(ranks, place => place.SetData(prize, season));
    }
}
