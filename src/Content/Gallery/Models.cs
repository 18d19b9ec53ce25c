/*
 * Shows three models in a window among ordinary widgets, with a bent line across them to check
 * that lines and models keep their order.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>Models shown among widgets, and lines drawn over them.</summary>
static class Models
{
    [Template]
    public static SceneObject GalleryModels(Ui ui)
    {
        // The line thins from 14 to 4.2 and fades into transparent white at its end.
        var line = new FluidLineRenderer
        {
            Color = "#FFE3A0",
            WidthMultiplier = 14,
            WidthCurve = Curve.Linear(0, 1, 1, 0.3f),
            Colors = new((0, "#FFB454"), (1, new(1, 1, 1, 0))),
        };
        line.SetPositions(new(300, 120), new(700, 200), new(1000, 110), new(1500, 260));
        // Added last to the group, so that the line comes after the window.
        var over = ui.Group().With(line);
        over.RectTransform.Pivot = default;
        return ui.Group(
            ui.Cover("#2C4068"),
            ui.Window(
                1700, 860,
                ui.Title("Models"),
                ui.Model("marda-quill").At(60, 130, 480, 680),
                ui.Model("gate-pikeman").At(600, 130, 480, 680),
                ui.Model("room-guardroom", 0).At(1140, 130, 480, 680)),
            over);
    }
}
