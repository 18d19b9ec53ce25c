using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>
/// The button that opens build mode. Players whose fortress has just lost its place on the kingdom map are sent there too.
/// </summary>
public sealed class FortressHUDWidget : Component
{
    public required FluidButton button;

    protected override void OnEnable()
    {
        button.Clicked.Add(this, GameMenu.TransitionToBuildMode);
        EventManager.Instance.AddListener<KingdomMapKick>(this, HandleMapKick);
    }

    static async void HandleMapKick()
    {
        await Menu.Tell("$KINGDOM_MAPMOVE_TITLE", "$KINGDOM_MAPMOVE_DESC");
        GameMenu.TransitionToBuildMode();
    }
}
