using System.Numerics;
using Engine;

namespace ZarnClient.UI;

/// <summary>Stands to the left or right of its object and points at it.</summary>
public abstract class QueryWindow : SpotlightWindow
{
    const float Gap = 36, Margin = 24;

    public required RectTransform pointer;

    public override void ShowWindow(RectTransform about)
    {
        if (GameMenu.Instance!.TryGetLayout<ProgressionToastWidget>(out var news) && news.IsPlaying) news.CloseToast();
        base.ShowWindow(about);
    }

    /// <summary>Places the window on the side with more room, at the object's height but completely inside the screen.</summary>
    protected override void Place(RectTransform target)
    {
        var (thing, scale) = (target.ScreenRect, window.LossyScale.X);
        var (half, isRight) = (window.Size * scale / 2, thing.Center.X > Screen.Width / 2f);
        var x = isRight ? thing.X - Gap * scale - half.X : thing.X + thing.Width + Gap * scale + half.X;
        var lowest = half.Y + Margin * scale;
        window.Position = new Vector3(x, Math.Clamp(thing.Center.Y, lowest, Math.Max(lowest, Screen.Height - lowest)), 0);
        pointer.Position = new Vector3(x + (isRight ? half.X : -half.X), thing.Center.Y, 0);
        GameMenu.Instance!.GetLayout<RectTransformHighlighterWidget>().HighlightRectTransform(target, 6);
    }
}
