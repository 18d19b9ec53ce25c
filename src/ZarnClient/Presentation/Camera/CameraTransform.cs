using System.Numerics;
using Engine;

namespace ZarnClient;

/// <summary>
/// The position, rotation and field of view of a camera. The objects are passed by reference, so they have to be copied if they are kept.
/// </summary>
public sealed class CameraTransform
{
    public CameraTransform() { }

    /// <summary>A shared object for computations. Between frames it is the last position of the world's camera.</summary>
    public static CameraTransform Temp { get; } = new();

    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>The vertical angle in degrees.</summary>
    public float FieldOfView { get; set; } = 5;

    /// <summary>The distance of the point that the camera looks at.</summary>
    public float FocalDistance { get; set; }

    public void CopyTo(CameraTransform other) =>
        (other.Position, other.Rotation, other.FieldOfView, other.FocalDistance) = (Position, Rotation, FieldOfView, FocalDistance);

    /// <summary>Outside of 0 to 1, only the position is extrapolated.</summary>
    public static void Lerp(CameraTransform a, CameraTransform b, float t, CameraTransform result)
    {
        var share = Math.Clamp(t, 0, 1);
        result.Position = a.Position + (b.Position - a.Position) * t;
        result.Rotation = Quaternion.Lerp(a.Rotation, b.Rotation, share);
        result.FieldOfView = Maths.Lerp(a.FieldOfView, b.FieldOfView, share);
        result.FocalDistance = Maths.Lerp(a.FocalDistance, b.FocalDistance, share);
    }
}
