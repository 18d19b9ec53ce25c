using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Turns its object about its own axes, by degrees a second.</summary>
public sealed class RotateThisVFX : Component
{
    public float rotationSpeedX = 90, rotationSpeedY, rotationSpeedZ;

    protected override void OnUpdate() =>
        Transform.LocalRotation *= Maths.Euler(new Vector3(rotationSpeedX, rotationSpeedY, rotationSpeedZ) * GameTime.Delta);
}

/// <summary>Turns its object at a speed of its own, so that several of a kind don't turn in step.</summary>
public sealed class RotateSystems : Component
{
    public float min, max = 30;
    public bool x = true, y = true, z = true;

    float amount;

    protected override void OnStart() => amount = min + (max - min) * Luck.Dice.NextSingle();

    protected override void OnUpdate()
    {
        var step = amount * GameTime.Delta;
        Transform.LocalRotation *= Maths.Euler(x ? step : 0, y ? step : 0, z ? step : 0);
    }
}

/// <summary>Keeps looking at something.</summary>
public sealed class PointAtVFX : Component
{
    public required Transform target;

    protected override void OnUpdate() => Transform.Rotation = Maths.LookRotation(target.Position - Transform.Position);
}

/// <summary>Stays upright however its parents turn.</summary>
public sealed class NegateRotate : Component
{
    protected override void OnLateUpdate() => Transform.Rotation = Quaternion.Identity;
}

/// <summary>Its particles fly on while the game is slowed or stopped.</summary>
public sealed class PlayParticlesWhilePaused : Component
{
    List<ParticleSystem> particles = [];

    protected override void OnStart() => particles = SceneObject.GetAllBelow<ParticleSystem>(inactiveToo: true);

    protected override void OnUpdate()
    {
        var missed = GameTime.RealDelta - GameTime.Delta;
        if (missed <= 0) return;
        foreach (var system in particles)
            if (system.IsRunning) system.Advance(missed);
    }
}

/// <summary>Plays each of its clips a little faster or slower than others of its kind.</summary>
public sealed class RandomAnimationSpeed : Component
{
    public float minRange = 0.8f, maxRange = 1.2f;
    public required ClipPlayer anim;

    protected override void OnStart()
    {
        foreach (var clip in anim.Names) anim.SetSpeed(clip, minRange + (maxRange - minRange) * Luck.Dice.NextSingle());
    }
}

/// <summary>Shows something on one in so many of its kind.</summary>
public sealed class RandomVFXEnable : Component
{
    public required int maxExclusive;
    public required SceneObject vfxObject;

    protected override void OnStart()
    {
        if (Luck.Dice.Next(maxExclusive) == 0) vfxObject.SetActive(true);
    }
}

/// <summary>Shows an effect for as long as its object is active.</summary>
[Offered]
public sealed class VfxInstantiateWrapper : Component
{
    VFX? vfxHandle;

    public required SceneObject VfxObject { get; set; }

    public void Play(bool withChildren = true) => vfxHandle?.SceneObject.Get<ParticleSystem>()?.Play(withChildren);
    public void Stop(bool withChildren = true) => vfxHandle?.SceneObject.Get<ParticleSystem>()?.Stop(withChildren);

    protected override void OnEnable() => vfxHandle = VFXManager.Instance?.CreateEffect(VfxObject, Transform);

    protected override void OnDisable()
    {
        if (vfxHandle is not null) VFXManager.DestroyEffect(vfxHandle);
        vfxHandle = null;
    }
}
