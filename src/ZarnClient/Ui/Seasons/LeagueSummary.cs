using Engine;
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
        var (name, next) = (texts.Localize($"$LEAGUE_FULL_{leagueLevel}"), Tables.Leagues.Find(leagueLevel + 1));
        // above the highest league there is no way whose bar could tell the medals
        var count = profile.Medals.ToString("N0", StringTableComponent.CultureInfo);
        leagueName.Text = next is null ? $"{name}  <size=24><sprite=3>{count}</size>" : name;
        highest.Text = next is null ? "$TEXT_MAXLEAGUE" : "";
        way.SetActive(next is not null);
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
