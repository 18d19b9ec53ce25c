using TolmCommon.Client;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>Asks players who have never been in a tour whether they want to take part.</summary>
public sealed class SeasonsOptInScreen : FluidLayout
{
    public required FluidButton backgroundButton, exitButton, optInButton;

    protected override void InitViews()
    {
        backgroundButton.Clicked.Add(PopThisLayout);
        exitButton.Clicked.Add(PopThisLayout);
        optInButton.Clicked.Add(OnEnterSeasonsButtonClicked);
    }

    protected override bool OnBackButtonPressed()
    {
        PopThisLayout();
        return true;
    }

    void OnEnterSeasonsButtonClicked()
    {
        SeasonsHUDWidget.SetOptedIn();
        BackendManager.Instance!.Communicator!.ChangeFeatureStatus("seasons", true, _ => { });
        var screens = LayoutStack!;
        PopThisLayout();
        screens.PushLayout(GameMenu.Instance!.GetLayout<SeasonsScreen>());
    }
}
