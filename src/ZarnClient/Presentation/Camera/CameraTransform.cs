using System.Numerics;
using Engine;

namespace ZarnClient;

/// <summary>Where a camera stands, how it is turned, and what it sees. Poses are handed about by reference and copied on purpose.</summary>
public sealed class CameraTransform
{
    public CameraTransform() { }

    /// <summary>Takes over all but the focal distance.</summary>
    public CameraTransform(CameraTransform other) =>
        (Position, Rotation, FieldOfView) = (other.Position, other.Rotation, other.FieldOfView);

    /// <summary>One scratch pose for all; between frames it is the pose that the world was last seen from.</summary>
    public static CameraTransform Temp { get; } = new();

    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 5;

    /// <summary>How far ahead lies what it looks at.</summary>
    public float FocalDistance { get; set; }

    public void CopyTo(CameraTransform other) =>
        (other.Position, other.Rotation, other.FieldOfView, other.FocalDistance) = (Position, Rotation, FieldOfView, FocalDistance);

    /// <summary>Beyond 0 and 1 only the position goes on.</summary>
    public static void Lerp(CameraTransform a, CameraTransform b, float t, CameraTransform result)
    {
        var share = Math.Clamp(t, 0, 1);
        result.Position = a.Position + (b.Position - a.Position) * t;
        result.Rotation = Quaternion.Lerp(a.Rotation, b.Rotation, share);
        result.FieldOfView = Maths.Lerp(a.FieldOfView, b.FieldOfView, share);
        result.FocalDistance = Maths.Lerp(a.FocalDistance, b.FocalDistance, share);
    }
}
