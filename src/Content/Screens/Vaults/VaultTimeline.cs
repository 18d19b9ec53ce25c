/*
 * Builds the dialog that shows coming vaults in a row. The dialog component gets the row as parent
 * and a pool whose template is made by Coming, and fills the one from the other.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The vaults that the next victories bring.</summary>
static class VaultTimeline
{
    [Template]
    public static SceneObject BattleRewardTimelineDialog(Ui ui)
    {
        const float width = 1380, height = 480;
        var about = ui.Sentence("$VAULT_TIMELINE_TIP", 28).At(60, 108, width - 120, 44);
        // The row is 1380 - 60 = 1320 wide. Eight vaults of 150 with gaps of 14 take 1298, so a
        // ninth would not fit.
        var vaults = ui.Row(14).At(30, 172, width - 60, 260);
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var window = ui.Window(width, height, ui.Title("$VAULT_TIMELINE"), about, vaults, close);
        return Dialogs.Modal(ui, window, new BattleRewardTimelineDialog
        {
            pool = new(Templates.Make("coming-vault", () => Coming(ui)).Part<TimelineVault>()),
            itemParent = vaults.Transform,
            close = close.Button,
        });
    }

    static SceneObject Coming(Ui ui)
    {
        const float width = 150, height = 216;
        var picture = ui.Picture("vaults/wooden-closed").At(14, 20, width - 28, 116);
        picture.Image.KeepsShape = true;
        var when = ui.Word("", 38).At(8, 146, width - 16, 56);
        // Made beforehand, because both the block and the component need the same button.
        var button = new FluidButton();
        // The minimum repeats the size, so that the row cannot squeeze a vault when it shares out
        // its width.
        return ui.Block("night", ui.Group(picture, when), button).Sized(width, height)
            .With(new LayoutElement { Minimum = new(width, height) }, new TimelineVault
            {
                text = when.Text,
                image = picture.Image,
                button = button,
            });
    }
}
