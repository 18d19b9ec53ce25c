using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnClient.Kingdoms;
using ZarnCore;

namespace ZarnClient;

/// <summary>
/// The player's free view of the kingdom map: dragged with a finger, zoomed with two or the wheel, gliding on after a flick. It begins over
/// his own fortress.
/// </summary>
public sealed class KingdomCameraBehaviour : Component, ICameraBehavior
{
    const float FarthestTouch = 10000, WeakestPinch = 0.2f, SpringBackShare = 0.1f;

    /// <summary>A finger that rested for longer before it was lifted has stopped the map.</summary>
    const int FramesOfAFlick = 5;

    static readonly Plane Ground = new(Vector3.UnitY, 0);

    Bounds levelBounds;
    Vector3 velocity;
    float currentZoomInterpolant;
    int lastDragFrameNumber;
    bool lockCamera;

    public string Id { get; set; } = "";
    public bool Orthographic { get; init; }

    /// <summary>The farthest and the nearest view, as offsets from what is looked at.</summary>
    public required CameraTransform MinZoom { get; init; }

    public required CameraTransform MaxZoom { get; init; }

    /// <summary>How far a pinch may go beyond the ends before the view springs back.</summary>
    public float MinZoomSlack { get; init; }

    public float MaxZoomSlack { get; init; }
    public float PinchZoomMultiplier { get; init; } = 1;
    public float PinchZoomLimits { get; init; } = 0.1f;

    /// <summary>The zoom that every visit begins with.</summary>
    public float InitialZoomInterpolant { get; init; } = 1;

    public bool Inertia { get; init; }

    /// <summary>The share of a glide's speed that is left after a second.</summary>
    public float DecelerationRate { get; init; } = 0.135f;

    public float VelocityThresholdSqr { get; init; } = 7;
    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint { get; private set; }
    public CameraTransform CameraTransform { get; } = new();

    static CameraControllerComponent Controller => CameraControllerComponent.Instance!;

    public void Activate(ICameraBehavior? previous)
    {
        (currentZoomInterpolant, velocity) = (InitialZoomInterpolant, default);
        if (previous is not null && LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo is { } fortress)
            FocalPoint = KingdomMapHelper.GetHexWorldPos(fortress.Position);
    }

    public void OnDragStart() => velocity = default;

    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd)
    {
        if (lockCamera) return;
        lastDragFrameNumber = GameTime.Frame;
        var way = OnGround(dragScreenPositionStart) - OnGround(dragScreenPositionEnd);
        Translate(way);
        velocity = CameraUtilities.GetVelocityFromTranslation(way, VelocityThresholdSqr, CameraUtilities.DeltaTime);
    }

    public void OnDragStop()
    {
        if (GameTime.Frame > lastDragFrameNumber + FramesOfAFlick) velocity = default;
    }

    public void OnPinch(float amount)
    {
        if (amount <= WeakestPinch) return;
        var multiplier = PinchZoomMultiplier * (currentZoomInterpolant switch
        {
            < 0 => 1 - Math.Clamp(-currentZoomInterpolant / MinZoomSlack, 0, 1),
            > 1 => 1 - Math.Clamp((currentZoomInterpolant - 1) / MaxZoomSlack, 0, 1),
            _ => 1,
        });
        var step = Math.Clamp((amount - 1) * multiplier, -PinchZoomLimits, PinchZoomLimits);
        currentZoomInterpolant = Math.Clamp(currentZoomInterpolant + step, -MinZoomSlack, MaxZoomSlack + 1);
    }

    public void UpdateCamera()
    {
        Glide();
        if (!Controller.IsPinching && currentZoomInterpolant is < 0 or > 1)
            currentZoomInterpolant = Maths.Lerp(currentZoomInterpolant, currentZoomInterpolant < 0 ? 0 : 1, SpringBackShare);
        var zoom = CameraTransform.Temp;
        CameraTransform.Lerp(MinZoom, MaxZoom, currentZoomInterpolant, zoom);
        CameraTransform.Position = FocalPoint + zoom.Position;
        CameraTransform.Rotation = zoom.Rotation * Maths.LookRotation(-zoom.Position);
        CameraTransform.FieldOfView = zoom.FieldOfView;
        CameraTransform.FocalDistance = zoom.Position.Length();
    }

    protected override void OnWake()
    {
        CameraSetFocalPoint.AddListener(this, SetFocalPoint);
        CameraSetBounds.AddListener(this, SetBounds);
        CameraLockPosition.AddListener(this, LockPosition);
    }

    void SetFocalPoint(Vector3 point) => (FocalPoint, velocity) = (point, default);
    void SetBounds(Bounds bounds) => levelBounds = bounds;
    void LockPosition(bool locked) => lockCamera = locked;

    void Glide()
    {
        if (!Inertia || Controller.IsDragging) return;
        var seconds = CameraUtilities.DeltaTime;
        velocity *= MathF.Pow(DecelerationRate, seconds);
        if (velocity.LengthSquared() >= VelocityThresholdSqr) Translate(velocity * seconds);
    }

    /// <summary>Whoever was led to a place beyond the bounds isn't torn away from it, but gets no farther.</summary>
    void Translate(Vector3 way) => FocalPoint = Vector3.Clamp(
        FocalPoint + way, Vector3.Min(levelBounds.Min, FocalPoint), Vector3.Max(levelBounds.Max, FocalPoint));

    static Vector3 OnGround(Vector2 screenPosition) =>
        CameraUtilities.ScreenPositionToPointOnPlane(Controller.WorldCamera, screenPosition, Ground, FarthestTouch);
}
