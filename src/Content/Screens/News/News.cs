/*
 * Builds the news dialog from the top down and gives its changing pieces to NewsDialog. The
 * heights depend on one another: the picture ends at 92 + 5 + 400 = 497, the text runs from 510 to
 * 660 and the button from 676 to 770, so a taller picture needs a taller window.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>News come on a page with a large picture.</summary>
static class News
{
    [Template]
    public static SceneObject NewsDialog(Ui ui)
    {
        const float width = 980, height = 800, band = 92, picture = 400;
        var title = ui.Title("");
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var view = ui.Landscape("parts/chapter-mills");
        var frame = Ui.New("view").At(8, band + 5, width - 16, picture).With(new Mask()).Add(view);
        var text = ui.Sentence("", 32).At(60, band + picture + 18, width - 120, 150);
        var go = ui.Button("amber", " ", size: 40).Named("go").At(260, height - 124, width - 520, 94);
        return Dialogs.Modal(ui, ui.Window(width, height, title, frame, text, go, close), new NewsDialog
        {
            titleText = title.Text,
            newsText = text.Text,
            picture = view.Image,
            actionButton = go.Button,
            exitButton = close.Button,
        });
    }
}
