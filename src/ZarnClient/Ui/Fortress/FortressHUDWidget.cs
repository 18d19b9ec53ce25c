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

    static void HandleMapKick()
    {
        var dialogs = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);
        var dialog = GameMenu.Instance.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        dialog.SetData("$KINGDOM_MAPMOVE_TITLE", "$KINGDOM_MAPMOVE_DESC", "$BTN_OK", () =>
        {
            dialogs.PopLayout();
            GameMenu.TransitionToBuildMode();
        });
        dialogs.PushLayout(dialog);
    }
}
