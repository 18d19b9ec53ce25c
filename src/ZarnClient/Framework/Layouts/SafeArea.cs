using Engine;

namespace TolmCommon.Client;

/// <summary>The area for the interface on very wide screens: in the middle, and at most 1.85 times as wide as high.</summary>
public sealed class SafeArea : Component
{
    const float WidestShape = 1.85f;

    /// <summary>The share of the window's width that stays free on each side.</summary>
    public static float Margin => (1 - Math.Min(1, WidestShape * Screen.Height / Screen.Width)) / 2;

    protected override void OnEnable()
    {
        Screen.Resized.Add(this, Fit);
        Fit();
    }

    void Fit()
    {
        (RectTransform.AnchorMin, RectTransform.AnchorMax) = (new(Margin, 0), new(1 - Margin, 1));
        foreach (var child in Transform.Children) child.SceneObject.Get<FluidLayout>()?.FitToScreen();
    }
}
