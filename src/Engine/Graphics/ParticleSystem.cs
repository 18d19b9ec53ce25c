using System.Numerics;
using Engine.Animation;
using TolmCommon.Core;

namespace Engine.Graphics;

/// <summary>One particle of a system.</summary>
public struct Particle
{
    public Vector3 Position, Velocity;
    public float Age, Lifetime, Size;

    /// <summary>In degrees, and degrees per second.</summary>
    public float Angle, Spin;

    public readonly float Remaining => Lifetime - Age;
}

/// <summary>A range from which a random value is chosen for each particle.</summary>
public readonly record struct Between(float Least, float Most)
{
    public static implicit operator Between(float always) => new(always, always);
    public static implicit operator Between((float Least, float Most) ends) => new(ends.Least, ends.Most);

    internal float Draw() => Least + (Most - Least) * Luck.Dice.NextSingle();
}

/// <summary>
/// Many small pictures that appear, fly and fade. They fly up from the object within a cone; the object's size and mirroring apply to them.
/// On an interface element they are drawn among the widgets, else in the world.
/// </summary>
public sealed class ParticleSystem : Component
{
    static readonly Gradient White = Color.White;

    Particle[] particles = [];
    float time, owed;
    bool burst;

    /// <summary>The seconds in which new particles appear.</summary>
    public float Duration { get; init; } = 1;

    public bool Loops { get; init; }
    public bool PlaysAtOnce { get; init; } = true;

    /// <summary>How many particles appear each second, and how many at the beginning.</summary>
    public float Rate { get; init; }

    public int Burst { get; init; }
    public int MaxCount { get; set; } = 100;

    public Between Lifetime { get; init; } = 1;
    public Between Speed { get; init; } = 1;
    public Between Size { get; init; } = 1;
    public Between Angle { get; init; }
    public Between Spin { get; init; }

    /// <summary>The largest angle between a particle's direction and straight up, in degrees.</summary>
    public float Spread { get; init; } = 25;

    /// <summary>The size of the box in which particles appear.</summary>
    public Vector3 Area { get; init; }

    /// <summary>The downward acceleration, and the share of its speed that a particle keeps each second.</summary>
    public float Gravity { get; set; }

    public float Keeps { get; init; } = 1;

    /// <summary>A factor over a particle's life, from 0 to 1.</summary>
    public Curve? SizeOverLife { get; init; }

    public Gradient ColorOverLife { get; init; } = White;
    public Sprite? Sprite { get; init; }

    /// <summary>Adds the particles' light to the background instead of covering it.</summary>
    public bool Glows { get; init; }

    /// <summary>How much brighter than their picture the particles are in the world.</summary>
    public float Brilliance { get; init; }

    /// <summary>Existing particles stay where they are when the object moves.</summary>
    public bool InWorldSpace { get; init; }

    public bool IsEmitting { get; private set; }
    public int Count { get; private set; }
    public bool IsAlive => IsEmitting || Count > 0;

    /// <summary>
    /// The current particles, which may be changed in place. When one ends, the next new one takes its index, so an index stays valid while
    /// as many appear as end.
    /// </summary>
    public Span<Particle> Particles => particles.AsSpan(0, Count);

    /// <summary>Starts from the beginning. Existing particles fly on.</summary>
    public void Play(bool withChildren = true)
    {
        (time, owed, burst, IsEmitting) = (0, 0, false, true);
        if (withChildren) Below(static system => system.Play(false));
    }

    /// <summary>Makes no more particles.</summary>
    public void Stop(bool withChildren = true)
    {
        IsEmitting = false;
        if (withChildren) Below(static system => system.Stop(false));
    }

    public void Clear(bool withChildren = true)
    {
        Count = 0;
        if (withChildren) Below(static system => system.Clear(false));
    }

    public void Emit(int count)
    {
        if (particles.Length < MaxCount) Array.Resize(ref particles, MaxCount);
        for (; count > 0 && Count < MaxCount; count--) particles[Count++] = Born();
    }

    /// <summary>Lets time pass for the system, even if the game is paused.</summary>
    public void Advance(float seconds, bool withChildren = false)
    {
        var births = Births(seconds);
        var kept = MathF.Pow(Keeps, seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Remaining <= 0)
            {
                if (births > 0)
                {
                    births--;
                    particle = Born();
                }
                else particles[i--] = particles[--Count];
                continue;
            }
            particle.Velocity.Y -= Gravity * seconds;
            particle.Velocity *= kept;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
        }
        Emit(births);
        if (!withChildren) return;
        foreach (var child in Transform.Children)
            if (child.SceneObject.ActiveSelf) child.SceneObject.Get<ParticleSystem>()?.Advance(seconds, true);
    }

    /// <summary>The look of a particle at its age: its middle in the world, half its size, and its colour.</summary>
    public (Vector3 At, float Half, Color Color) Look(in Particle particle)
    {
        var share = particle.Age / particle.Lifetime;
        var size = particle.Size * (SizeOverLife?.Evaluate(share) ?? 1) * MathF.Abs(Transform.LossyScale.X);
        return (InWorldSpace ? particle.Position : Transform.PointToWorld(particle.Position), size / 2, ColorOverLife.Evaluate(share));
    }

    protected override void OnEnable()
    {
        if (Transform is not global::Engine.RectTransform) World.Stage.Particles.Add(this);
        if (PlaysAtOnce) Play(withChildren: false);
    }

    protected override void OnDisable()
    {
        World.Stage.Particles.Remove(this);
        (IsEmitting, Count) = (false, 0);
    }

    internal override void Animate()
    {
        if (IsAlive) Advance(GameTime.Delta);
    }

    int Births(float seconds)
    {
        if (!IsEmitting) return 0;
        var births = burst ? 0 : Burst;
        burst = true;
        owed += Rate * Math.Min(seconds, Loops ? seconds : Math.Max(0, Duration - time));
        time += seconds;
        births += (int)owed;
        owed -= (int)owed;
        if (time < Duration) return births;
        if (Loops) (time, burst) = (time % Math.Max(Duration, 0.001f), Burst == 0);
        else IsEmitting = false;
        return births;
    }

    Particle Born()
    {
        var (around, away) = (Luck.Dice.NextSingle() * MathF.Tau, Spread * MathF.PI / 180 * MathF.Sqrt(Luck.Dice.NextSingle()));
        var direction = new Vector3(MathF.Sin(away) * MathF.Cos(around), MathF.Cos(away), MathF.Sin(away) * MathF.Sin(around));
        var anywhere = new Between(-0.5f, 0.5f);
        var at = Area * new Vector3(anywhere.Draw(), anywhere.Draw(), anywhere.Draw());
        var velocity = direction * Speed.Draw();
        return new()
        {
            Position = InWorldSpace ? Transform.PointToWorld(at) : at,
            Velocity = InWorldSpace ? Transform.VectorToWorld(velocity) : velocity,
            Lifetime = Lifetime.Draw(), Size = Size.Draw(), Angle = Angle.Draw(), Spin = Spin.Draw(),
        };
    }

    void Below(Action<ParticleSystem> act)
    {
        foreach (var child in Transform.Children) Tell(child.SceneObject, act);
    }

    static void Tell(SceneObject target, Action<ParticleSystem> act)
    {
        if (!target.ActiveInHierarchy) return;
        foreach (var component in target.Components)
            if (component is ParticleSystem system) act(system);
        foreach (var child in target.Transform.Children) Tell(child.SceneObject, act);
    }
}
