using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>What is painted into the world instead of built: words, pictures and lines.</summary>
static class Painted
{
    [Template] public static SceneObject GalleryPainted(Ui ui)
    {
        var words = ui.Word("Gate 2", 60).Sized(300, 80).With(new WorldGraphic());
        var picture = ui.Icon("raid").With(new WorldGraphic());
        picture.RectTransform.AnchoredPosition = new(0, 80);
        var ring = new LineRenderer { Loop = true, CornerPoints = 4, Width = 8, Colors = new((0, "#FFE3A0"), (0.5f, "#E4572E"), (1, "#FFE3A0")) };
        ring.SetPoints(new(-180, -60, 0), new(180, -60, 0), new(180, 140, 0), new(-180, 140, 0));
        var route = new LineRenderer { Width = 14, Colors = new((0, new(1, 1, 1, 0)), (1, "#6FA8EE")), WidthCurve = Curve.Linear(0, 0.3f, 1, 1) };
        route.SetPoints(new(-160, -100, 0), new(-60, -100, 0), new(0, -140, 0), new(160, -140, 0));
        var sign = new SceneObject("sign").Add(words, picture, new SceneObject("ring").With(ring), new SceneObject("route").With(route));
        sign.Transform.LocalScale = new(0.1f, 0.1f, 0.1f);
        return new SceneObject("painted").Add(sign);
    }
}
