using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Finds the zoom at which a rectangle fits into the view.</summary>
static class ZoomFraming
{
    /// <summary>The width and height that are visible at a zoom.</summary>
    public static Vector2 CalculateBoundsExtents(CameraTransform pose, float aspect)
    {
        pose.FocalDistance = pose.Position.Length();
        var height = 2 * CameraUtilities.PerspectiveFovAndDistToOrthographicSize(pose.FieldOfView, pose.FocalDistance);
        return new(height * aspect, height);
    }

    /// <summary>The view is centred on a point of the rectangle, so the farther edges determine the zoom.</summary>
    public static float CalculateZoomInterpolant(Vector2 minExtents, Vector2 maxExtents, Bounds rectangle, Vector2 mean)
    {
        var (x, y) = (Reach(rectangle.Min.X, rectangle.Max.X, mean.X), Reach(rectangle.Min.Y, rectangle.Max.Y, mean.Y));
        return Math.Max(Maths.InverseLerp(minExtents.X, maxExtents.X, 2 * x), Maths.InverseLerp(minExtents.Y, maxExtents.Y, 2 * y));

        static float Reach(float low, float high, float at) => Math.Max(at - low, high - at);
    }

    public static float InterpolantFor(CameraTransform minZoom, CameraTransform maxZoom, float aspect, Bounds rectangle, Vector2 mean) =>
        CalculateZoomInterpolant(CalculateBoundsExtents(minZoom, aspect), CalculateBoundsExtents(maxZoom, aspect), rectangle, mean);
}
