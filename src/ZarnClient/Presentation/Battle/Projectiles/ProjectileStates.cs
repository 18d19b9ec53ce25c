/*
 * Takes a projectile through holding, flight and impact, in the order in which Projectile.Init
 * queues them. Each state object serves all projectiles, so times, start and velocity are stored
 * in the projectile. Returning true from Update makes the StateQueue leave the state and enter the
 * next one in the same frame, but the new state's Update only runs in the next frame.
 */
using System.Numerics;
using ZarnCore;

namespace ZarnClient;

/// <summary>Held by the one who will shoot it.</summary>
sealed class ProjectileIdleState : BaseState<Projectile>
{
    public override void Enter(Projectile projectile)
    {
        if (projectile.RenderObject.OwnerId != 0) projectile.ReleaseTime = CombatRendererConstants.SecondsPerTurn;
    }

    public override bool Update(Projectile projectile, float deltaTime)
    {
        var model = projectile.RenderObject;
        // Release clears the transform and sets Released, so a projectile that has already been
        // let go ends this state here.
        if (model.TransformToTrack is not { } hand) return model.Released;
        var offset = model.Look.Elevation;
        model.SetPosition(hand.Position + new Vector3(0, offset / CombatRendererConstants.INTTOFLOATSCALE, 0));
        model.LookAtIgnoreY(model.TargetPosition);
        if ((projectile.ReleaseTime -= deltaTime) <= 0) model.Release();
        return model.Released;
    }
}

/// <summary>Flies in an arc to its target, also if that moves.</summary>
sealed class ProjectileMoveState : BaseState<Projectile>
{
    public override void Enter(Projectile projectile)
    {
        var model = projectile.RenderObject;
        var at = model.Root.Transform.Position;
        (projectile.StartingPosition, projectile.TimeTravelled) = (at, 0);
        if (projectile.Ability.BehaviorDirection == (int)ProjectileDirection.Horizontal)
            model.TargetPosition = model.TargetPosition with { Y = at.Y };
        // Has to come before the velocity, which is computed for the target's current point.
        // CalcTravelTime also reads StartingPosition, so that is set earlier.
        model.FollowTarget();
        projectile.Velocity = InitialVelocity(at, model.TargetPosition, projectile.CalcTravelTime(), projectile.Gravity);
        model.Render?.Transform.LocalScale = new(model.TargetPosition.X < at.X ? -1 : 1, 1, 1);
        model.LookAt(model.TargetPosition);
    }

    public override bool Update(Projectile projectile, float deltaTime)
    {
        var model = projectile.RenderObject;
        projectile.TimeTravelled += deltaTime;
        var targetMoved = model.FollowTarget();
        if (targetMoved && !Bend(projectile)) return true;
        model.SetPosition(model.Root.Transform.Position + projectile.Velocity * deltaTime);
        // In a frame with a new arc, Bend has just set the velocity, so gravity acts on it only
        // from the next frame on.
        if (!targetMoved) projectile.Velocity -= new Vector3(0, projectile.Gravity * deltaTime, 0);
        model.LookAt(model.Root.Transform.Position + projectile.Velocity);
        return projectile.TimeTravelled >= projectile.CalcTravelTime();
    }

    /// <summary>
    /// The upward part makes up for the fall: 10 along x in 2 seconds at gravity 10 gives (5, 10,
    /// 0), which is 5 high after 1 second and back at 0 after 2. A time of 0 gives no velocity
    /// instead of a division by 0.
    /// </summary>
    static Vector3 InitialVelocity(Vector3 from, Vector3 to, float time, float gravity) =>
        time <= 0 ? default : (to - from) / time + new Vector3(0, time * gravity / 2, 0);

    /// <summary>Keeps its horizontal speed. Returns false if the target is directly above or below.</summary>
    static bool Bend(Projectile projectile)
    {
        var (at, to) = (projectile.RenderObject.Root.Transform.Position, projectile.RenderObject.TargetPosition);
        var ground = (to - at) with { Y = 0 };
        var pace = (projectile.Velocity with { Y = 0 }).Length();
        if (ground == default || pace == 0) return false;
        // The remaining time follows from the kept pace: 6 units at 3 per second take 2 seconds.
        projectile.Velocity = InitialVelocity(at, to, ground.Length() / pace, projectile.Gravity);
        return true;
    }
}

/// <summary>The projectile has landed; the renderer removes it.</summary>
sealed class ProjectileDeathState : BaseState<Projectile>
{
    /// <summary>
    /// Update isn't overridden and so returns false, which means that this state doesn't end by
    /// itself.
    /// </summary>
    public override void Enter(Projectile projectile)
    {
        var effect = projectile.RenderObject.Look.ImpactEffect;
        // The effect is placed at the model, so without a model none is created.
        if (effect.Length > 0 && projectile.RenderObject.Render is { } render)
            CombatVFXManager.Instance.CreateFiniteVFX(effect, render.Transform, default, projectile, VFX.VFXType.Impact);
    }
}
