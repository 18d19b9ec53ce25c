/*
 * Builds gallery scenes of the dialogs, with short, long, missing and mixed contents. Ask makes a
 * MultiOptionDialog and leaves its texts and options to a callback, while Behind sets any other
 * finished dialog on the same backdrop. Cost makes the upgrade buttons that GalleryCostButtons
 * puts side by side. Texts that begin with a dollar sign are keys, the others are given as they
 * are.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Gallery;

static class Dialogs
{
    const string LongWords = "Donaudampfschifffahrtsgesellschaftskapitän";

    /// <summary>
    /// The first two pieces end in a space, without which the joined sentences would run together.
    /// </summary>
    const string LongSentence =
        "Möchten Sie die Verteidigungsanlagen der Festung wirklich vollständig zurücksetzen? "
        + "Alle Räume, Fallen und Wachmannschaften werden in die Vorratskammer zurückgebracht, "
        + "und die bisherige Anordnung kann anschließend nicht wiederhergestellt werden.";

    [Template]
    public static SceneObject GalleryDialogQuestion(Ui ui) => Ask(ui, dialog =>
        dialog.Ask("$TEXT_SURRENDER_HEADER", "$TEXT_SURRENDER_CONFIRMATION", ["$BTN_SURRENDER"], "$BTN_CANCEL"));

    /// <summary>
    /// The empty list gives no options, so the closing button is the only answer.
    /// </summary>
    [Template]
    public static SceneObject GalleryDialogError(Ui ui) => Ask(ui, dialog =>
        dialog.Ask("$ERROR_DLG_TITLE", "$ERROR_MSG_SERVER_TIMEOUT", [], "$ERROR_BTN_CLOSE"));

    /// <summary>
    /// The same long word serves as title and as option, to try both against their widths.
    /// </summary>
    [Template]
    public static SceneObject GalleryDialogLong(Ui ui) => Ask(ui, dialog =>
        dialog.Ask(LongWords, LongSentence, [LongWords], "$BTN_CANCEL"));

    /// <summary>
    /// The null for none gives the dialog no declining answer, unlike the other questions.
    /// </summary>
    [Template]
    public static SceneObject GalleryDialogClosable(Ui ui) =>
        Ask(ui, dialog => dialog.Ask("$TEXT_INFO", "$LOADING_HINT_7", ["$BTN_OK"], none: null));

    [Template]
    public static SceneObject GalleryDialogInput(Ui ui) => ui.Group(
        ui.Cover("#5F8AA0"),
        Screens.Dialogs.TextInputOptionDialog(ui)
            .With(
                new Shown<TextInputOptionDialog>(dialog =>
                    dialog.Ask("$TEXT_FORTRESS_RENAME_HEADER", "Winter"))));

    [Template]
    public static SceneObject GalleryDialogSoon(Ui ui) =>
        Behind(ui, Screens.Dialogs.ComingSoonScreen(ui).With(new Shown<ComingSoonScreen>(soon => soon.DisplayGuilds())));
    [Template] public static SceneObject GalleryDialogRate(Ui ui) => Behind(ui, Screens.Dialogs.RateUsDialog(ui));

    [Template]
    public static SceneObject GalleryDialogFunds(Ui ui) => Behind(
        ui,
        Screens.Dialogs.DeepLinkDialog(ui).With(new Told<DeepLinkDialog>(dialog =>
        {
            dialog.purchaseText.Text = "1,200 <sprite=23>";
            dialog.spendButton.Title = "$NOT_ENOUGH_FUNDS_BTN_PURCHASE";
            dialog.spendButton.SpriteNumber = 21;
            dialog.spendButton.SetData(30, true, ZarnCore.Backend.Model.RewardType.Gold);
        })));

    /// <summary>
    /// Takes the fourth row of the card table, so the card shown depends on the table's order, and
    /// fewer than four rows would throw.
    /// </summary>
    [Template]
    public static SceneObject GalleryDialogInfo(Ui ui) => Behind(
        ui,
        Screens.Dialogs.InfoDialogue(ui)
            .With(new Shown<InfoDialogue>(info =>
                info.SetContentWithCardId(ZarnCore.Tables.Cards.Rows[3].Id))));

    /// <summary>
    /// The five buttons differ in one thing at a time: affordable, too dear, lowered from 250 to
    /// 120, lowered to 0, and not possible at all.
    /// </summary>
    [Template]
    public static SceneObject GalleryCostButtons(Ui ui) => ui.Group(
        ui.Cover("#2C4068"),
        ui.Row(
                30,
                Cost(250, true),
                Cost(250, false),
                Cost(120, true, 250),
                Cost(0, true, 250),
                Cost(250, true, possible: false))
            .Filling());

    /// <summary>
    /// A call that names no earlier price passes -1 on to SetData, which keeps it apart from a real
    /// price of 0. Title, sprite and CanUpgrade are set before SetData.
    /// </summary>
    static SceneObject Cost(int price, bool affordable, int before = -1, bool possible = true) =>
        Screens.Pieces.CostButton(new(), "amber").Sized(330, 132).With(new Told<UpgradeButton>(button =>
        {
            button.Title = "$BTN_UPGRADE";
            button.SpriteNumber = 23;
            button.CanUpgrade = possible;
            button.SetData(price, affordable, ZarnCore.Backend.Model.RewardType.Gold, before);
        }));

    [Template]
    public static SceneObject GalleryDialogHelp(Ui ui) =>
        Behind(ui, Screens.Dialogs.StoneLoopDialog(ui).With(new Shown<StoneLoopDialog>(_ => { })));

    static SceneObject Behind(Ui ui, SceneObject dialog) => ui.Group(ui.Cover("#5F8AA0"), dialog);

    static SceneObject Ask(Ui ui, Action<MultiOptionDialog> question) =>
        ui.Group(
            ui.Cover("#5F8AA0"),
            Screens.Dialogs.MultiOptionDialog(ui).With(new Shown<MultiOptionDialog>(question)));
}
