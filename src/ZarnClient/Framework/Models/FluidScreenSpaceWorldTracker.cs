using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Keeps an object in the world behind an element of the interface.</summary>
[Offered]
public sealed class FluidScreenSpaceWorldTracker : Component
{
    public required SceneObject targetTemplate;

    /// <summary>In pixels from the element's position; z is the distance from the camera.</summary>
    public Vector3 offset;

    SceneObject? target;

    protected override void OnWake() => target = Templates.Copy(targetTemplate);
    protected override void OnEnable() => target?.SetActive(true);
    protected override void OnDisable() => target?.SetActive(false);
    protected override void OnDestroy() => Scene.Destroy(target);

    protected override void OnLateUpdate()
    {
        if (!target.IsAlive() || World.Camera is not { } camera) return;
        var onScreen = Transform.Position + offset;
        var (from, along) = camera.RayThrough(new(onScreen.X, onScreen.Y));
        target.Transform.Position = from + along * (onScreen.Z / Vector3.Dot(along, camera.Transform.Forward));
    }
}
