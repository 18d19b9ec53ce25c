using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Asks players who have never been in a tour whether they want to take part.</summary>
public sealed class SeasonsOptInScreen : Window
{
    public required FluidButton backgroundButton, exitButton, optInButton;

    protected override void InitViews()
    {
        backgroundButton.Clicked.Add(Close);
        exitButton.Clicked.Add(Close);
        optInButton.Clicked.Add(OnEnterSeasonsButtonClicked);
    }

    void OnEnterSeasonsButtonClicked()
    {
        SeasonsHUDWidget.SetOptedIn();
        House.Service.ChangeFeatureStatus("seasons", true);
        Close();
        Menu.Open<SeasonsScreen>();
    }
}
