using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The ways from the player's own hold on the map to what he can do for it.</summary>
public sealed class PlayerFortressButtons : Component
{
    public required FluidButton buildModeButton, editFortButton, editRaidPartyButton;

    protected override void OnWake()
    {
        buildModeButton.Clicked.Add(KingdomsHUDWidget.TransitionToBuildMode);
        editFortButton.Clicked.Add(() => GameMenuEventShowKingdomMapInventoryScreen.SendMessage(true));
        editRaidPartyButton.Clicked.Add(() => Menu.Open<BattleScreenGlobal>());
    }
}
