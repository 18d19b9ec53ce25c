/*
 * Computes the view on the way between two camera positions. The user sets the origin and the
 * target, calls SetTransitionProgress and then reads CameraTransform, one object that is rewritten
 * by each call. The offset version first lets its base class compute the plain path, then adds its
 * curves.
 */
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

    /// <summary>
    /// The argument is the share of the way, not seconds; both classes below clamp it to 0 to 1.
    /// </summary>
    void SetTransitionProgress(float time);
}

/// <summary>Each axis has its own curve.</summary>
public class EasingCameraTransition : Component, ICameraTransition
{
    static readonly Curve Level = Curve.EaseInOut(0, 0, 1, 1);

    public string Id { get; set; } = "";
    public Curve EasingPositionX { get; init; } = Level;
    public Curve EasingPositionY { get; init; } = Level;
    public Curve EasingPositionZ { get; init; } = Level;
    public Curve EasingRotation { get; init; } = Level;
    public Curve EasingFov { get; init; } = Level;
    /// <summary>
    /// Kept without a copy, so changing the assigned object later also changes the path.
    /// </summary>
    public CameraTransform OriginTransform { get; set; } = new();
    public CameraTransform TargetTransform { get; set; } = new();
    public CameraTransform CameraTransform { get; } = new();

    public virtual void SetTransitionProgress(float time)
    {
        var t = Math.Clamp(time, 0, 1);
        var (from, to, at) = (OriginTransform, TargetTransform, CameraTransform);
        at.Position = new(
            Maths.Lerp(from.Position.X, to.Position.X, EasingPositionX.Evaluate(t)),
            Maths.Lerp(from.Position.Y, to.Position.Y, EasingPositionY.Evaluate(t)),
            Maths.Lerp(from.Position.Z, to.Position.Z, EasingPositionZ.Evaluate(t)));
        // A curve can leave 0 to 1, so the share is clamped before the rotations are blended.
        at.Rotation = Quaternion.Lerp(from.Rotation, to.Rotation, Math.Clamp(EasingRotation.Evaluate(t), 0, 1));
        at.FieldOfView = Maths.Lerp(from.FieldOfView, to.FieldOfView, EasingFov.Evaluate(t));
        // Shares the curve of the field of view, so both change in step.
        at.FocalDistance = Maths.Lerp(from.FocalDistance, to.FocalDistance, EasingFov.Evaluate(t));
    }
}

/// <summary>The path has a curve, whose size is set when it starts.</summary>
public sealed class OffsetEasingCameraTransition : EasingCameraTransition
{
    /// <summary>
    /// Zero at both ends, so an offset shows only with another curve. One that doesn't end at 0
    /// leaves the view beside its target.
    /// </summary>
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
        // Has to come first: it assigns fresh values, without which the offsets below would add up
        // from call to call.
        base.SetTransitionProgress(time);
        var t = Math.Clamp(time, 0, 1);
        var aside = EasingPositionOffset.Evaluate(t) * PositionOffset;
        CameraTransform.Position += aside;
        CameraTransform.Rotation *= Maths.Euler(EasingRotationOffset.Evaluate(t) * RotationOffset);
        CameraTransform.FieldOfView += EasingFovOffset.Evaluate(t) * FovOffset;
        // Grows by the length of the detour, whatever its direction: half of (6, 0, 8) is (3, 0,
        // 4), which adds 5.
        CameraTransform.FocalDistance += aside.Length();
    }
}
