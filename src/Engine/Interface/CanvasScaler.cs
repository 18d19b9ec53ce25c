using System.Numerics;

namespace Engine.Interface;

public enum ScreenMatch
{
    /// <summary>Mixes the ratios of width and height by <see cref="CanvasScaler.MatchWidthOrHeight"/>.</summary>
    WidthOrHeight,

    /// <summary>The whole layout stays visible.</summary>
    Expand,

    Shrink,
}

/// <summary>Scales the canvas on the same object, so that an interface for one size fits every screen.</summary>
public class CanvasScaler : Component
{
    /// <summary>The smallest screen for which the interface is laid out. Wider and higher ones give it more room, never less.</summary>
    public Vector2 ReferenceResolution { get; set; } = new(1440, 1080);

    public ScreenMatch Match { get; set; } = ScreenMatch.Expand;

    /// <summary>0 scales by the screen's width, 1 by its height.</summary>
    public float MatchWidthOrHeight { get; set; } = 1;

    /// <summary>When false, one unit is one pixel.</summary>
    public bool ScalesWithScreen { get; set; } = true;

    protected Canvas? Canvas => SceneObject.Get<Canvas>();

    public float GetScaleWithScreenSizeScaleFactor(Vector2 screen)
    {
        var ratio = screen / ReferenceResolution;
        return Match switch
        {
            ScreenMatch.WidthOrHeight => MathF.Pow(2, Maths.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), MatchWidthOrHeight)),
            ScreenMatch.Expand => Math.Min(ratio.X, ratio.Y),
            ScreenMatch.Shrink => Math.Max(ratio.X, ratio.Y),
            _ => 0,
        };
    }

    /// <summary>Computes the canvas's scale when it is shown and when the screen's size changes.</summary>
    protected virtual void Handle()
    {
        if (Canvas is { IsRoot: true } canvas) canvas.ScaleFactor = ScalesWithScreen ? GetScaleWithScreenSizeScaleFactor(Screen.Size) : 1;
    }

    internal override void Joined()
    {
        Screen.Resized.Add(Handle);
        Handle();
    }

    internal override void Left() => Screen.Resized.Remove(Handle);
}
