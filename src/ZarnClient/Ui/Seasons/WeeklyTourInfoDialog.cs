/*
 * Fills a window from two sources: the topic is the current tour season's description for the
 * bracket leaderboard and a fixed string key for other boards, and the list gets one pooled item
 * for each row of the titles table. Opening runs a setup callback that calls Init with the
 * player's own title, which is compared with each row so that the matching item can show its
 * marker.
 */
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
        dialog.Init(SeasonsScreen.Own);
        dialog.topic.Text = board == LeaderboardType.Bracket
            ? SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour)?.Description ?? ""
            : "$INFO_SEASON_WORLD";
    });

    public void Init(TitleRow current)
    {
        // Returns the items of an earlier filling first, or the titles would be listed twice.
        rankItemPool.ReleaseAll();
        foreach (var title in Tables.Titles.Rows) rankItemPool.Acquire(rankItems).Init(title, title == current);
    }

    protected override void InitViews() => exitButton.Clicked.Add(Close);
}

public sealed class WeeklyTourRankItem : Component
{
    public required FluidText titleText, bonusText;
    public required FluidImage icon;
    public required SceneObject current;

    public void Init(TitleRow title, bool isCurrent)
    {
        titleText.Text = title.Name;
        bonusText.Text = SeasonsScreen.BonusOf(title);
        bonusText.SceneObject.SetActive(bonusText.Text != "");
        icon.Sprite = Sprites.Find("icons/" + title.Image);
        current.SetActive(isCurrent);
    }
}
