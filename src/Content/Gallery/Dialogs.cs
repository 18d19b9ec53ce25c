using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Gallery;

static class Dialogs
{
    const string LongWords = "Donaudampfschifffahrtsgesellschaftskapitän";

    const string LongSentence =
        "Möchten Sie die Verteidigungsanlagen der Festung wirklich vollständig zurücksetzen? Alle Räume, Fallen und Wachmannschaften werden " +
        "in die Vorratskammer zurückgebracht, und die bisherige Anordnung kann anschließend nicht wiederhergestellt werden.";

    [Template] public static SceneObject GalleryDialogQuestion(Ui ui) => Ask(ui, dialog =>
        dialog.SetData("$TEXT_SURRENDER_HEADER", "$TEXT_SURRENDER_CONFIRMATION", "$BTN_CANCEL", null, "$BTN_SURRENDER", null, () => { }));

    [Template] public static SceneObject GalleryDialogError(Ui ui) => Ask(ui, dialog =>
        dialog.SetData("$ERROR_DLG_TITLE", "$ERROR_MSG_SERVER_TIMEOUT", "$ERROR_BTN_CLOSE", null));

    [Template] public static SceneObject GalleryDialogLong(Ui ui) => Ask(ui, dialog =>
        dialog.SetData(LongWords, LongSentence, LongWords, null, "$BTN_CANCEL", null));

    [Template] public static SceneObject GalleryDialogWait(Ui ui) => Ask(ui, dialog => dialog.SetData("$DLG_WAIT_TITLE", "$DLG_WAIT_MSG_SERVER_CALL"));

    [Template] public static SceneObject GalleryDialogClosable(Ui ui) => Ask(ui, dialog => dialog.SetData("$TEXT_INFO", "$LOADING_HINT_7", () => { }));

    [Template] public static SceneObject GalleryDialogInput(Ui ui) => ui.Group(ui.Cover("#5F8AA0"), Screens.Dialogs.TextInputOptionDialog(ui).With(
        new Shown<TextInputOptionDialog>(dialog => dialog.SetData("$TEXT_FORTRESS_RENAME_HEADER", "Winter", "$BTN_CANCEL", null, "$BTN_ACCEPT", null))));

    static SceneObject Ask(Ui ui, Action<MultiOptionDialog> question) =>
        ui.Group(ui.Cover("#5F8AA0"), Screens.Dialogs.MultiOptionDialog(ui).With(new Shown<MultiOptionDialog>(question)));
}
