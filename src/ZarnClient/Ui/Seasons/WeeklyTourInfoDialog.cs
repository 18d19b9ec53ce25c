using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Explains the weekly tour, and lists all titles with the player's own one marked.</summary>
public sealed class WeeklyTourInfoDialog : Window
{
    public required FluidViewPool<WeeklyTourRankItem> rankItemPool;
    public required Transform rankItems;
    public required FluidText topic;
    public required FluidButton exitButton;

    /// <param name="board">The leaderboard that the player wants to understand.</param>
    public static void Open(LeaderboardType board) => Menu.Open<WeeklyTourInfoDialog>(dialog =>
    {
        dialog.Init(SeasonsScreen.GetRankIndex());
        dialog.topic.Text = board == LeaderboardType.Bracket
            ? SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour)?.Description ?? ""
            : "$INFO_SEASON_WORLD";
    });

    public void Init(int current)
    {
        rankItemPool.ReleaseAll();
        for (var row = 0; row < WeeklyTourDataFacade.Instance.Count; row++) rankItemPool.Acquire(rankItems).Init(row, row == current);
    }

    protected override void InitViews() => exitButton.Clicked.Add(Close);
}

public sealed class WeeklyTourRankItem : Component
{
    public required FluidText titleText, bonusText;
    public required FluidImage icon;
    public required SceneObject current;

    public void Init(int row, bool isCurrent)
    {
        var titles = WeeklyTourDataFacade.Instance;
        titleText.Text = titles.GetTitleString(row);
        bonusText.Text = SeasonsScreen.BonusOf(row);
        bonusText.SceneObject.SetActive(bonusText.Text != "");
        icon.Sprite = Sprites.Find("icons/" + titles.GetImageName(row));
        current.SetActive(isCurrent);
    }
}
