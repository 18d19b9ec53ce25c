using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Shakes the view when its object appears, more weakly if it isn't visible.</summary>
public sealed class CameraShakeTrigger : Component
{
    public required string Id { get; init; }
    public Vector3 Multipliers { get; init; } = Vector3.One;
    public float Rate { get; init; } = 1;
    public float Time { get; init; } = 1;
    public float OffscreenScaler { get; init; } = 1;

    protected override void OnEnable()
    {
        if (World.Camera is not { } camera) return;
        var at = camera.ToPicture(Transform.Position);
        var isSeen = at.X is >= 0 and <= 1 && at.Y is >= 0 and <= 1;
        CameraEventShake.SendMessage(Id, isSeen ? Multipliers : Multipliers * OffscreenScaler, Rate, Time);
    }
}
