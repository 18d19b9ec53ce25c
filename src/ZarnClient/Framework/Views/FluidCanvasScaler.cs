using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Scales a canvas by the screen's size in pixels and, if limited, also by its size in inches.</summary>
public sealed class FluidCanvasScaler : CanvasScaler
{
    /// <summary>The screen sizes in inches at which the curve begins and ends.</summary>
    public float minPhysicalSize = 4, maxPhysicalSize = 12.9f;

    public Curve scaleInterpolationCurve = Curve.Constant(1);
    public bool isCapped;

    /// <summary>For screens whose resolution is unknown.</summary>
    public float fallbackScreenDpi = 96;

    public float GetPhysicalScaleFactor() => GetScreenPhysicalSizeScaleFactor(Screen.Size);

    public float GetScreenPhysicalSizeScaleFactor(Vector2 screen)
    {
        var inches = screen.Length() / (Screen.Dpi > 0 ? Screen.Dpi : fallbackScreenDpi);
        return scaleInterpolationCurve.Evaluate(Maths.InverseLerp(minPhysicalSize, maxPhysicalSize, inches));
    }

    /// <summary>Sets up a camera so that one unit of the interface is one pixel.</summary>
    [Offered]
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
