using System.Numerics;
using Engine;
using Engine.Animation;

namespace ZarnClient;

public static class CameraTransitionID
{
    public const string Default = "Default";
}

/// <summary>Moves the view from one position to another.</summary>
public interface ICameraTransition
{
    string Id { get; }
    CameraTransform OriginTransform { set; }
    CameraTransform TargetTransform { set; }

    /// <summary>The current position.</summary>
    CameraTransform CameraTransform { get; }

    void SetTransitionProgress(float time);
}

/// <summary>Sets out and arrives slowly.</summary>
public class EasingCameraTransition : Component, ICameraTransition
{
    static readonly Curve Level = Curve.EaseInOut(0, 0, 1, 1);

    public string Id { get; set; } = "";
    public CameraTransform OriginTransform { get; set; } = new();
    public CameraTransform TargetTransform { get; set; } = new();
    public CameraTransform CameraTransform { get; } = new();

    public virtual void SetTransitionProgress(float time)
    {
        var share = Level.Evaluate(Math.Clamp(time, 0, 1));
        var (from, to, at) = (OriginTransform, TargetTransform, CameraTransform);
        at.Position = Vector3.Lerp(from.Position, to.Position, share);
        at.Rotation = Quaternion.Lerp(from.Rotation, to.Rotation, share);
        at.FieldOfView = Maths.Lerp(from.FieldOfView, to.FieldOfView, share);
        at.FocalDistance = Maths.Lerp(from.FocalDistance, to.FocalDistance, share);
    }
}

/// <summary>The path has a curve, whose size is set when it starts.</summary>
public sealed class OffsetEasingCameraTransition : EasingCameraTransition
{
    static readonly Curve None = Curve.EaseInOut(0, 0, 1, 0);

    public Curve EasingPositionOffset { get; init; } = None;
    public Curve EasingRotationOffset { get; init; } = None;
    public Curve EasingFovOffset { get; init; } = None;
    public Vector3 PositionOffset { get; set; }

    /// <summary>In degrees, about the camera's own axes.</summary>
    public Vector3 RotationOffset { get; set; }

    public float FovOffset { get; set; }

    public override void SetTransitionProgress(float time)
    {
        base.SetTransitionProgress(time);
        var t = Math.Clamp(time, 0, 1);
        var aside = EasingPositionOffset.Evaluate(t) * PositionOffset;
        CameraTransform.Position += aside;
        CameraTransform.Rotation *= Maths.Euler(EasingRotationOffset.Evaluate(t) * RotationOffset);
        CameraTransform.FieldOfView += EasingFovOffset.Evaluate(t) * FovOffset;
        CameraTransform.FocalDistance += aside.Length();
    }
}
