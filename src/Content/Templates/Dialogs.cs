/*
 * Lays out a question with two buttons, blue to cancel and red to surrender, over a veil.
 */
using Engine;
using TolmCommon.Client;

namespace Content.Templates;

static class Dialogs
{
    /// <summary>
    /// The buttons' names are separate from their labels, so the wording can change alone.
    /// </summary>
    [Template] public static SceneObject DialogSketch(Ui ui) => ui.Group(
        ui.Cover(Ui.Veil),
        ui.Window(880, 470, ui.Title("Surrender this raid?"),
            ui.Icon("flag", 104).At(388, 112),
            ui.Sentence("You keep what you carry, but the defender gets three stars.", 30).At(70, 226, 740, 110),
            ui.Button("blue", "Cancel").At(48, 348).Named("cancel"),
            ui.Button("red", "Surrender").At(456, 348).Named("confirm")));
}
