/*
 * Builds the templates for a bare 3D canvas and for the loading screen, whose layout gets the fill
 * of the placed bar as its progress.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

static class Shell
{
    [Template] public static SceneObject Screen3DCanvas() =>
        new SceneObject("canvas", new RectTransform()).With(new Canvas(), new CanvasScaler());

    [Template] public static SceneObject LoadingScreen(Ui ui)
    {
        // Kept in a local because it is placed and its fill is read.
        var bar = ui.Bar("amber", 0.1f, "");
        return ui.Group(
            ui.Cover("#141C36"),
            ui.Picture("parts/logo").At(Hang.T, 560, 150, 800, 260),
            bar.At(Hang.B, 560, 932, 800, 36)).With(new LoadingScreen { depth = Depths.Loading, ignoreSafeArea = true, progress = Ui.FillOf(bar) });
    }
}
