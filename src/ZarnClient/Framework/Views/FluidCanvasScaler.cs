using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>Scales a canvas by the screen's pixels and, where it is capped, also by how large the screen is in inches.</summary>
public sealed class FluidCanvasScaler : CanvasScaler
{
    /// <summary>Inches across the screen at which the curve begins and ends.</summary>
    public float minPhysicalSize = 4, maxPhysicalSize = 12.9f;

    public Curve scaleInterpolationCurve = Curve.Constant(1);
    public bool isCapped;

    /// <summary>For screens that don't tell how fine they are.</summary>
    public float fallbackScreenDpi = 96;

    public float GetPhysicalScaleFactor() => GetScreenPhysicalSizeScaleFactor(Screen.Size);

    public float GetScreenPhysicalSizeScaleFactor(Vector2 screen)
    {
        var inches = screen.Length() / (Screen.Dpi > 0 ? Screen.Dpi : fallbackScreenDpi);
        return scaleInterpolationCurve.Evaluate(Maths.InverseLerp(minPhysicalSize, maxPhysicalSize, inches));
    }

    /// <summary>Makes a camera see the interface, one unit a pixel.</summary>
    public void ConfigureOrthographicSize(Camera camera)
    {
        camera.OrthographicSize = GetScaleWithScreenSizeScaleFactor(Screen.Size) * ReferenceResolution.Y / 2;
        camera.Transform.Position = new(camera.OrthographicSize * camera.Aspect, camera.OrthographicSize, -(Canvas?.PlaneDistance ?? 0));
    }

    protected override void Handle()
    {
        if (isCapped && ScalesWithScreen && Canvas is { IsRoot: true } canvas)
            canvas.ScaleFactor = GetScaleWithScreenSizeScaleFactor(Screen.Size) * GetPhysicalScaleFactor();
        else base.Handle();
    }
}
