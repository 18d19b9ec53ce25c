/*
 * Keeps a fixed view: on activation it takes over the previous behaviour's projection, focal point
 * and pose, or without one stands 100 units before the first objective. CameraControllerComponent
 * falls back on it as its default and parks it at the target in TransitionTo.
 */
using System.Numerics;
using Engine;

namespace ZarnClient;

/// <summary>A camera that doesn't move.</summary>
public sealed class BasicCameraBehavior : Component, ICameraBehavior
{
    public string Id { get; set; } = "";
    public bool Orthographic { get; set; }
    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint { get; set; }
    public CameraTransform CameraTransform { get; } = new() { Position = new(0, 0, -100), FieldOfView = 60 };

    public void Activate(ICameraBehavior? previous)
    {
        if (previous is null)
        {
            CameraTransform.Position = CameraUtilities.GetFirstObjectivePosition() + new Vector3(0, 0, -100);
            return;
        }
        (Orthographic, FocalPoint) = (previous.Orthographic, previous.FocalPoint);
        previous.CameraTransform.CopyTo(CameraTransform);
    }
}
