/*
 * Shows a league between its two neighbours and lets the player step through the table. Open
 * passes the level to SetTargetLeagueLevel, which redraws everything, and Go calls the same method
 * with the level beside the current one. Go checks no limits itself: it relies on Bind having
 * disabled the arrow that has no league behind it.
 */
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows one league after another with the medals that it needs and the cards that it unlocks.</summary>
public sealed class LeagueInfoModalWindow : LeagueInfoBase
{
    public required FluidText title, prevBound, nextBound;
    public required FluidImage badge, prevBadge, nextBadge;
    public required FluidButton prevButton, nextButton, exitButton;

    /// <summary>Slides in the next league when the player presses an arrow.</summary>
    public required Engine.Animation.Animator content;

    int currentLeagueLevel;

    public static void Open(int leagueLevel) => Menu.Open<LeagueInfoModalWindow>(window => window.SetTargetLeagueLevel(leagueLevel));

    public void SetTargetLeagueLevel(int leagueLevel)
    {
        currentLeagueLevel = leagueLevel;
        title.Text = LeaguesHelperComponent.GetLocalizedLeagueName(leagueLevel);
        badge.Sprite = LeaguesHelperComponent.GetLeagueBadge(leagueLevel);
        DisplayRewardCards(leagueLevel);
        var row = Tables.Leagues[leagueLevel];
        // Each arrow carries the bound shared with its neighbour: at level 3 the left one shows
        // league 2 and the medals where 3 starts, the right one league 4 and the medals where 3
        // ends.
        Bind(prevButton, prevBadge, prevBound, leagueLevel - 1, row.StartingMedals);
        Bind(nextButton, nextBadge, nextBound, leagueLevel + 1, row.EndingMedals);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        prevButton.Clicked.Add(() => Go(-1));
        nextButton.Clicked.Add(() => Go(1));
    }

    static void Bind(FluidButton button, FluidImage badge, FluidText bound, int neighbour, int medals)
    {
        // This flag also decides about the badge and the bound, so at either end of the table all
        // three go together.
        button.Interactable = Tables.Leagues.Find(neighbour) is not null;
        badge.SceneObject.SetActive(button.Interactable);
        if (button.Interactable) badge.Sprite = LeaguesHelperComponent.GetLeagueBadge(neighbour);
        bound.Text = button.Interactable ? medals.ToString("N0", StringTableComponent.CultureInfo) + "<sprite=3>" : "";
    }

    void Go(int step)
    {
        SetTargetLeagueLevel(currentLeagueLevel + step);
        content.SetTrigger(step > 0 ? "GoNext" : "GoPrevious");
    }
}
