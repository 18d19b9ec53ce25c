using System.Numerics;
using Engine;
using ZarnClient.UI;

namespace ZarnClient;

/// <summary>Looks at the map of a chapter from a fixed distance. The player drags it within the map's bounds, and it glides on.</summary>
public sealed class CampaignMapCameraBehavior : Component, ICameraBehavior
{
    const float FarthestTouch = 10000;

    /// <summary>
    /// The share of the picture around its middle in which nothing lies behind the signs at the edges. Houses in front are seen farther
    /// out.
    /// </summary>
    const float Comfortable = 0.55f;

    WorldCampaignMap? map;
    Vector2 middle, velocity, target;
    int lastDragFrameNumber;
    float consecutiveDragTime, aspect;

    public string Id { get; set; } = "";

    /// <summary>Whether the map glides on after a drag.</summary>
    public bool Inertia { get; init; }

    /// <summary>The share of a glide's speed that is left after a second.</summary>
    public float DecelerationRate { get; init; } = 0.135f;

    public float VelocityThresholdSqr { get; init; }

    /// <summary>A drag must last this long for the map to glide on.</summary>
    public float DragTimeThreshold { get; init; }

    public bool EnableAutoPanning { get; set; }

    /// <summary>Holds the map still while a lesson points at something there.</summary>
    public bool DisablePanning { get; set; }

    public Vector3 FocalPoint => map?.FromPlane(middle) ?? default;
    public CameraTransform CameraTransform { get; } = new();

    static CameraControllerComponent Controller => CameraControllerComponent.Instance!;

    /// <summary>
    /// Begins with the middle of the map, and leaves it only as far as it must to show the level with a vault, or else the next one.
    /// </summary>
    public void SetData(WorldCampaignMap shown, IReadOnlyList<CampaignMapLevelOverlay> overlays)
    {
        (map, velocity) = (shown, default);
        (CameraTransform.FocalDistance, CameraTransform.Rotation) = (shown.Offset, shown.Facing);
        var calling = overlays.FirstOrDefault(level => level.HasVault) ?? overlays.FirstOrDefault(level => level.IsNext);
        target = calling?.MapPosition ?? default;
        ShowTarget();
        UpdateCamera();
    }

    void ShowTarget()
    {
        (aspect, middle, CameraTransform.FieldOfView) = (Controller.WorldCamera.Aspect, default, map!.Fov);
        var comfort = map.HalfView * Comfortable;
        Translate(target - Vector2.Clamp(target, -comfort, comfort));
    }

    public void Activate(ICameraBehavior? previous) { }
    public void Deactivate() => map = null;

    public void OnDragStart() => (velocity, consecutiveDragTime) = (default, 0);

    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd)
    {
        if (DisablePanning || map is null) return;
        consecutiveDragTime = GameTime.Frame == lastDragFrameNumber + 1 ? consecutiveDragTime + GameTime.Delta : 0;
        lastDragFrameNumber = GameTime.Frame;
        var way = OnPlane(dragScreenPositionStart) - OnPlane(dragScreenPositionEnd);
        Translate(way);
        var speed = CameraUtilities.GetVelocityFromTranslation(new(way, 0), VelocityThresholdSqr, CameraUtilities.DeltaTime);
        velocity = new(speed.X, speed.Y);
    }

    public void OnDragStop()
    {
        if (lastDragFrameNumber < GameTime.Frame - 1 || consecutiveDragTime < DragTimeThreshold) velocity = default;
    }

    public void UpdateCamera()
    {
        if (map is null) return;
        // a narrower window shows less of the map
        if (aspect != Controller.WorldCamera.Aspect) ShowTarget();
        if (Inertia && !Controller.IsDragging)
        {
            var seconds = CameraUtilities.DeltaTime;
            velocity *= MathF.Pow(DecelerationRate, seconds);
            if (velocity.LengthSquared() >= VelocityThresholdSqr) Translate(velocity * seconds);
        }
        CameraTransform.Position = FocalPoint - Vector3.Transform(new(0, 0, CameraTransform.FocalDistance), CameraTransform.Rotation);
    }

    void Translate(Vector2 way)
    {
        var (min, max) = map!.Bounds;
        middle = Vector2.Clamp(middle + way, min, max);
    }

    Vector2 OnPlane(Vector2 onScreen)
    {
        var normal = Vector3.Transform(-Vector3.UnitZ, map!.Facing);
        var plane = new Plane(normal, -Vector3.Dot(normal, map.Transform.Position));
        return map.ToPlane(CameraUtilities.ScreenPositionToPointOnPlane(Controller.WorldCamera, onScreen, plane, FarthestTouch));
    }
}
