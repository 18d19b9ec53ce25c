using Engine;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The banner above the cards of a league. A press shows details of the league.</summary>
public sealed class CollectionsHeader : Component
{
    public required FluidText title, medalCount;
    public required FluidImage leagueIcon;
    public required SceneObject medalIcon;
    public required FluidButton leagueButton;

    int leagueLevel;

    public void SetData(int leagueLevel)
    {
        this.leagueLevel = leagueLevel;
        var medals = Tables.Leagues.Find(leagueLevel)?.StartingMedals ?? -1;
        title.Text = LeaguesHelperComponent.GetLocalizedLeagueName(leagueLevel);
        medalCount.Text = medals >= 0 ? medals.ToString("N0", StringTableComponent.CultureInfo) : "";
        medalIcon.SetActive(medals >= 0);
        leagueIcon.Sprite = LeaguesHelperComponent.GetLeagueBadge(leagueLevel);
        // cards that are available from the beginning have no league to show
        leagueButton.Interactable = medals >= 0;
    }

    protected override void OnEnable() => leagueButton.Clicked.Add(this, ShowLeague);

    void ShowLeague()
    {
        LeagueInfoModalWindow.Open(leagueLevel);
        TelemetryUIInteraction.SendMessage("Tap", "Collection", "LeagueInfo", "Modal");
    }
}
