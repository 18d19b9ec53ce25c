using System.Numerics;
using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

public static class ScrollRectExtensions
{
    /// <summary>
    /// Scrolls at once, only as far as needed to show the whole element. Of one that is larger than the window, the upper or right end is
    /// shown.
    /// </summary>
    public static void EnsureRectTransformInViewport(this ScrollRect scroll, RectTransform element)
    {
        if (scroll.Content is not { } content) return;
        Layout.Update();
        var (window, seen) = (scroll.Viewport.ScreenRect, element.ScreenRect);
        var scale = content.LossyScale;
        content.AnchoredPosition += new Vector2(
            scroll.Horizontal ? Step(window.Min.X - seen.Min.X, window.Max.X - seen.Max.X) / scale.X : 0,
            scroll.Vertical ? Step(window.Min.Y - seen.Min.Y, window.Max.Y - seen.Max.Y) / scale.Y : 0);

        static float Step(float before, float beyond) => beyond < 0 ? beyond : MathF.Max(before, 0);
    }
}
