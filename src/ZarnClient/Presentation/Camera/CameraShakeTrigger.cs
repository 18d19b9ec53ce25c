/*
 * Sends shake messages for the object it belongs to. OnEnable restarts both timers and shakes at
 * once if there is no delay, OnUpdate advances the timers, and OnDisable shakes a last time. All
 * of them end in SendShakeMessage, which drops triggers that aren't chosen.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

[Flags]
public enum CameraShakeTriggerTypes { OnEnable = 1, OnDisable = 2, OnUpdate = 4 }

/// <summary>
/// Shakes the view when its object appears or disappears, or repeatedly while it exists. The shake is weaker if the object isn't visible.
/// </summary>
public sealed class CameraShakeTrigger : Component
{
    float enableDelayTimer, updateDelayTimer;

    public CameraShakeTriggerTypes Triggers { get; init; } = CameraShakeTriggerTypes.OnEnable;
    public required string Id { get; init; }
    public Vector3 Multipliers { get; init; } = Vector3.One;
    public float Rate { get; init; } = 1;
    public float Time { get; init; } = 1;

    /// <summary>The seconds before the first shake, and those between two shakes.</summary>
    public float EnableDelay { get; init; }

    public float UpdateDelay { get; init; }
    public float OffscreenScaler { get; init; } = 1;

    protected override void OnEnable()
    {
        enableDelayTimer = updateDelayTimer = 0;
        if (EnableDelay <= 0) SendShakeMessage(CameraShakeTriggerTypes.OnEnable);
    }

    protected override void OnDisable() => SendShakeMessage(CameraShakeTriggerTypes.OnDisable);

    protected override void OnUpdate()
    {
        // This timer isn't wound back, so the delayed shake comes once per enabling.
        UpdateShakeTimer(CameraShakeTriggerTypes.OnEnable, EnableDelay, ref enableDelayTimer);
        UpdateShakeTimer(CameraShakeTriggerTypes.OnUpdate, UpdateDelay, ref updateDelayTimer);
        // Keeps the excess so that the rhythm doesn't drift: with a delay of 0.5, a timer of 0.52
        // goes on from 0.02.
        if (UpdateDelay > 0 && updateDelayTimer >= UpdateDelay) updateDelayTimer %= UpdateDelay;
    }

    void UpdateShakeTimer(CameraShakeTriggerTypes type, float delay, ref float delayTimer)
    {
        // Without a delay nothing is counted: OnEnable has already sent its shake, and repeated
        // shakes are off.
        if (delay <= 0 || delayTimer >= delay || !Triggers.HasFlag(type)) return;
        delayTimer += GameTime.Delta;
        if (delayTimer >= delay) SendShakeMessage(type);
    }

    void SendShakeMessage(CameraShakeTriggerTypes type)
    {
        if (!Triggers.HasFlag(type) || World.Camera is not { } camera) return;
        // Only the object's position counts, not its size.
        var at = camera.ToPicture(Transform.Position);
        var isSeen = at.X is >= 0 and <= 1 && at.Y is >= 0 and <= 1;
        CameraEventShake.SendMessage(Id, isSeen ? Multipliers : Multipliers * OffscreenScaler, Rate, Time);
    }
}
