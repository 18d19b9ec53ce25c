using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Sparks that swarm around a vault, and fly to the cards that the player has bought on top.</summary>
public sealed class VaultJuicingVFX : Component
{
    const int NoTarget = -1;
    const float DefaultSpringValue = 1000;

    /// <summary>How fast a spark circles in radians a second, how far and how often it sways on its way, and how wide it circles.</summary>
    public Between rate, amplitude, oscillation, radius;

    /// <summary>How deep the widest circle lies.</summary>
    public float depth;

    public float springStiffness, springDamping;
    public required SceneObject juicingVfx;

    readonly DampedSpring spring = new();
    readonly List<Vector3> targets = [];
    int[] targetingIndexes = [];
    float[] randomNumbers = [];
    VFX? juicingVfxHandle;
    ParticleSystem? sparks;
    float time;

    public void CreateEffect()
    {
        DestroyEffect();
        juicingVfxHandle = VFXManager.Instance?.CreateEffect(juicingVfx, Transform);
        sparks = juicingVfxHandle?.SceneObject.GetBelow<ParticleSystem>();
        if (sparks is null) return;
        targets.Clear();
        targetingIndexes = new int[sparks.MaxCount];
        Array.Fill(targetingIndexes, NoTarget);
        randomNumbers = [.. targetingIndexes.Select(static _ => Luck.Dice.NextSingle())];
        spring.SetSpringConstant(springStiffness > 0 ? springStiffness : DefaultSpringValue, false);
        spring.SetDampingConstant(springDamping > 0 ? springDamping : DefaultSpringValue, false);
    }

    /// <summary>That share of all sparks flies to a point of the world, taken from those that still circle.</summary>
    public void AddTarget(Vector3 point, float share)
    {
        targets.Add(Transform.PointToLocal(point));
        var wanted = (int)MathF.Ceiling(Math.Clamp(share, 0, 1) * targetingIndexes.Length);
        for (var i = 0; i < targetingIndexes.Length && wanted > 0; i++)
        {
            if (targetingIndexes[i] != NoTarget) continue;
            targetingIndexes[i] = targets.Count - 1;
            wanted--;
        }
    }

    public void DestroyEffect()
    {
        if (juicingVfxHandle is not null) VFXManager.DestroyEffect(juicingVfxHandle);
        (juicingVfxHandle, sparks) = (null, null);
    }

    protected override void OnLateUpdate()
    {
        if (sparks is null) return;
        time += GameTime.Delta;
        var particles = sparks.Particles;
        for (var i = 0; i < particles.Length; i++)
        {
            var goal = targetingIndexes[i] is not NoTarget and var target ? targets[target] : Around(i);
            if (particles[i].Remaining <= GameTime.Delta) targetingIndexes[i] = NoTarget;
            (spring.Position, spring.Velocity) = (particles[i].Position, particles[i].Velocity);
            spring.Update(goal, GameTime.Delta);
            (particles[i].Position, particles[i].Velocity) = (spring.Position, spring.Velocity);
        }
    }

    protected override void OnDestroy() => DestroyEffect();

    Vector3 Around(int spark)
    {
        var angle = Random(0) * MathF.Tau + time * Of(rate, 1);
        var wide = Of(radius, 3);
        var sway = wide * (Of(amplitude, 4) * MathF.Sin(angle * Of(oscillation, 2)) + 1);
        return new(sway * MathF.Cos(angle), sway * MathF.Sin(angle), wide * depth / radius.Most);

        float Random(int which) => randomNumbers[(spark + which) % randomNumbers.Length];
        float Of(Between range, int which) => Maths.Lerp(range.Least, range.Most, Random(which));
    }
}
