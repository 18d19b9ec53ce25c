using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shown for features that aren't available yet.</summary>
public sealed class ComingSoonScreen : FluidLayout
{
    public required SceneObject windowContainer, gateKeeperContainer, gateKeeper2Container, guildContainer;
    public required FluidButton exitButton;

    public void DisplayGateKeeper(EventType eventType) =>
        SetState(eventType == EventType.GateKeeper1, false, eventType != EventType.GateKeeper1);
    public void DisplayGuilds() => SetState(false, true, false);
    public void Hide() => SetState(false, false, false);

    protected override void InitViews()
    {
        exitButton.Clicked.Add(PopThisLayout);
        DisplayGateKeeper(EventType.GateKeeper1);
    }

    protected override void DeinitViews() => Hide();

    protected override bool OnBackButtonPressed()
    {
        PopThisLayout();
        return true;
    }

    void SetState(bool gateKeeper, bool guilds, bool gateKeeper2)
    {
        gateKeeperContainer.SetActive(gateKeeper);
        guildContainer.SetActive(guilds);
        gateKeeper2Container.SetActive(gateKeeper2);
        windowContainer.SetActive(gateKeeper || guilds || gateKeeper2);
    }
}
