using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;

namespace ZarnClient;

/// <summary>An effect in the world. One-shot effects end on their own, the others when their owner ends them.</summary>
public sealed class VFX
{
    public enum VFXType { None, Status, Hit, Animation, FTUE, Spawn, Death, Cast, Targeting, Health, Trap, Impact }

    const float TimeLeftForBlink = 4, BlinkingSpeed = 8;

    readonly List<ParticleSystem> particles;
    SceneObject? blinkObject;
    float blinkTimer;

    public VFX(SceneObject sceneObject, VFXType type)
    {
        SceneObject = sceneObject;
        particles = sceneObject.GetAllBelow<ParticleSystem>();
        Sign = sceneObject.GetBelow<StatusSign>(inactiveToo: true);
        Begin(type);
    }

    public SceneObject SceneObject { get; }

    /// <summary>Only statuses have one.</summary>
    public StatusSign? Sign { get; }

    public VFXType Type { get; private set; }

    /// <summary>The object at which the effect was created. If it tracks, it follows this object.</summary>
    public Transform? Parent { get; set; }

    public Vector3 Offset { get; set; }

    /// <summary>The object to which the effect points.</summary>
    public BaseObject? SecondaryTracking { get; set; }

    public VFXOptions Options { get; set; }

    /// <summary>The number of owners of a lasting effect.</summary>
    public int ReferenceCount { get; set; }

    /// <summary>Seconds left.</summary>
    public float LifeTime { get; set; }

    public bool HasOption(VFXOptions option) => (Options & option) == option;

    /// <summary>Called for a new effect, and when a used one gets a new owner.</summary>
    public void Begin(VFXType type)
    {
        blinkObject?.SetActive(true);
        Type = type;
        ReferenceCount = 1;
        Parent = null;
        SecondaryTracking = null;
        Options = 0;
        blinkObject = null;
        blinkTimer = 0;
        Restart();
    }

    /// <summary>Plays from the beginning until its longest part has ended.</summary>
    public void Restart()
    {
        LifeTime = 0;
        foreach (var system in particles)
        {
            system.Clear(withChildren: false);
            system.Play(withChildren: false);
            LifeTime = Math.Max(LifeTime, system.Duration);
        }
    }

    /// <summary>The first mesh in the effect blinks before the time is over.</summary>
    public void BlinkAtEnd(float lifeTime)
    {
        blinkObject ??= SceneObject.GetBelow<MeshRenderer>(inactiveToo: true)?.SceneObject;
        LifeTime = lifeTime;
    }

    public void UpdateLifetime(float seconds)
    {
        LifeTime -= seconds;
        if (blinkObject is null) return;
        if (LifeTime <= TimeLeftForBlink) blinkTimer += seconds * (LifeTime <= TimeLeftForBlink / 2 ? 2 * BlinkingSpeed : BlinkingSpeed);
        blinkObject.SetActive(LifeTime > TimeLeftForBlink || Maths.PingPong(blinkTimer, 1) <= 0.5f);
    }

    public void Follow()
    {
        if (HasOption(VFXOptions.Track) && Parent is { SceneObject.IsDestroyed: false })
            SceneObject.Transform.Position = Parent.Position + Offset;
    }
}
