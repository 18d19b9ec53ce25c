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
        if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour) is not { } season) return;
        for (var row = 0; row < WeeklyTourDataFacade.Instance.Count; row++)
            tables.Acquire(scrollRect.Content!).SetWeeklyTourData(season, row);
        scrollRect.VerticalNormalizedPosition = 1;
    }
}

/// <summary>A title with the rewards of its ranks.</summary>
public sealed class RewardTableItem : Component
{
    public required FluidText titleText, titleBonusText;
    public required FluidImage badge;
    public required SceneObject own;
    public required SeasonRewardItem[] rewards;

    public void SetWeeklyTourData(Season season, int row)
    {
        var titles = WeeklyTourDataFacade.Instance;
        titleText.Text = titles.GetTitleString(row);
        titleBonusText.Text = SeasonsScreen.BonusOf(row);
        badge.Sprite = Sprites.Find("icons/" + titles.GetImageName(row));
        own.SetActive(row == SeasonsScreen.GetRankIndex());
        var prizes = TourRules.PrizesOf(season, titles.GetTier(row));
        for (var i = 0; i < rewards.Length; i++)
        {
            rewards[i].SceneObject.SetActive(i < prizes.Count);
            if (i < prizes.Count) rewards[i].SetData(prizes[i]);
        }
    }
}
