using System.Numerics;
using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

public static class ScrollRectExtensions
{
    /// <summary>Scrolls at once, only as far as needed to show the whole element.</summary>
    public static void EnsureRectTransformInViewport(this ScrollRect scroll, RectTransform element)
    {
        if (scroll.Content is not { } content) return;
        var (window, seen) = (scroll.Viewport.ScreenRect, element.ScreenRect);
        var step = Vector2.Max(window.Min - seen.Min, Vector2.Zero) + Vector2.Min(window.Max - seen.Max, Vector2.Zero);
        var scale = content.LossyScale;
        content.AnchoredPosition += new Vector2(scroll.Horizontal ? step.X / scale.X : 0, scroll.Vertical ? step.Y / scale.Y : 0);
    }
}
