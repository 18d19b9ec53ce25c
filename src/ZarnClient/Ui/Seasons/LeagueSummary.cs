using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A player's league and his way to the next one. A press tells about all leagues.</summary>
public sealed class LeagueSummary : Component
{
    public required FluidText leagueName, medals, highest;
    public required FluidImage badge, nextLeagueBadge, medalProgress;

    /// <summary>Hidden in the highest league.</summary>
    public required SceneObject way;

    public required FluidButton leagueButton;

    int leagueLevel;

    public void SetSummaryData(PlayerProfile profile)
    {
        var texts = StringTableComponent.Instance!;
        leagueLevel = profile.LeagueLevel;
        badge.Sprite = LeaguesHelperComponent.GetLeagueBadge(leagueLevel);
        leagueName.Text = $"$LEAGUE_FULL_{leagueLevel}";
        var next = Tables.Leagues.Find(leagueLevel + 1);
        way.SetActive(next is not null);
        highest.Text = next is not null ? "" : "$TEXT_MAXLEAGUE";
        if (next is null) return;
        var needed = next.StartingMedals;
        medals.Text = texts.LocalizeFormat("$TEXT_RATIO", profile.Medals, needed);
        medalProgress.FillAmount = Math.Clamp((float)profile.Medals / needed, 0, 1);
        nextLeagueBadge.Sprite = LeaguesHelperComponent.GetLeagueBadge(leagueLevel + 1);
    }

    protected override void OnWake() => leagueButton.Clicked.Add(() =>
    {
        TelemetryUIInteraction.SendMessage("Tap", "Profile", "LeagueInfo", "Modal");
        LeagueInfoModalWindow.Open(leagueLevel);
    });
}
