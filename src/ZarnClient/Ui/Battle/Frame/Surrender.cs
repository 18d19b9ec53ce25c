using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Asks for confirmation before the player surrenders.</summary>
public static class Surrender
{
    public static void Ask(Action confirmed, Action? cancelled = null)
    {
        var dialog = GameMenu.Instance!.GetLayout<MultiOptionDialog>();
        dialog.SetData("$TEXT_SURRENDER_HEADER", "$TEXT_SURRENDER_CONFIRMATION", "$BTN_CANCEL", Cancel, "$BTN_SURRENDER", Confirm, Cancel);
        Dialogs.PushLayout(dialog);

        void Cancel()
        {
            Dialogs.PopLayout();
            cancelled?.Invoke();
        }

        void Confirm()
        {
            Dialogs.PopLayout();
            confirmed();
        }
    }

    /// <summary>For a battle that hasn't started. It ends without a result.</summary>
    public static void AskBeforeBattle() => Ask(() =>
    {
        SurrenderRaid.SendMessage(true);
        CombatExitEventAbortBattle.SendMessage(false);
    });

    public static TolmCommon.Client.FluidLayoutStack Dialogs => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);
}
