using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient;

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
    const float Slowest = 0.8f, Fastest = 1.2f;

    public required ClipPlayer anim;

    protected override void OnStart()
    {
        foreach (var clip in anim.Names) anim.SetSpeed(clip, Slowest + (Fastest - Slowest) * Luck.Dice.NextSingle());
    }
}
