/*
 * Defines what a StationaryObject does in each of its states. Its queue calls Enter, Update and
 * Exit, and the result of Update tells whether the state is finished. The classes have no fields,
 * because one instance of each serves all objects; progress is stored in the object that is passed
 * in.
 */
using Engine.Animation;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>Turns to the target. It ends when the object points there or has no target.</summary>
class StationaryRotateState : BaseState<StationaryObject>
{
    public override bool Update(StationaryObject thing, float deltaTime)
    {
        // If the target is gone, turning ends at once and doesn't hold up an attack that waits in
        // the queue.
        if (thing.TargetId == INVALIDTARGETID || Accessors.CombatRenderer?.GetSpawnedObject(thing.TargetId) is not { } target) return true;
        return thing.RenderObject.UpdateRotation(target.RenderObject.MyTargetPoint.Position, deltaTime);
    }
}

/// <summary>Follows the target, or returns to the rest position, until the next state.</summary>
sealed class StationaryIdleState : StationaryRotateState
{
    public override bool Update(StationaryObject thing, float deltaTime)
    {
        if (thing.RenderObject.RotationSpeed == 0) return true;
        // The result is ignored: following a target is no condition for leaving Idle.
        if (thing.TargetId != INVALIDTARGETID) base.Update(thing, deltaTime);
        else thing.RenderObject.UpdateIdleRotation(deltaTime);
        // Idle is finished at any time, so a queued state can begin even while the bones are
        // moving.
        return true;
    }
}

sealed class StationaryAttackState : BaseState<StationaryObject>
{
    public override void Enter(StationaryObject thing)
    {
        var look = Tables.AbilityLooks.At(thing.AttackAbilityIndex);
        if (look.Animation is { Length: > 0 } animation)
            thing.RenderObject.Render?.Animated?.SetAnimationState(NameHasher.Of(animation));
        thing.RotateDuringAttack = look.Has(AbilityRenderingOptions.RotateDuringAbility);
        // StartAttack counts in turns, Update in seconds.
        thing.AttackTimeRemaining = thing.AttackDuration * SecondsPerTurn;
    }

    public override bool Update(StationaryObject thing, float deltaTime)
    {
        thing.AttackTimeRemaining -= deltaTime;
        if (thing.RotateDuringAttack
            && thing.TargetId != INVALIDTARGETID
            && Accessors.CombatRenderer?.GetSpawnedObject(thing.TargetId) is { } target)
        {
            // Aims at the target's root, while the Rotate state aims at its target point. Whether
            // the aim is reached doesn't matter here, as time or death ends the attack.
            thing.RenderObject.UpdateRotation(target.RenderObject.Root.Transform.Position, deltaTime);
        }
        // A dead object doesn't play the rest of its attack.
        return thing.AttackTimeRemaining <= 0 || thing.IsDead;
    }

    public override void Exit(StationaryObject thing)
    {
        thing.AttackEnded();
        // Hidden until CooldownTriggered starts the next countdown.
        thing.RenderObject.HealthBar?.SpawnTimer?.SceneObject.SetActive(false);
    }
}

/// <summary>The renderer removes the object, unless its wreck remains visible.</summary>
sealed class StationaryDeadState : BaseState<StationaryObject>
{
    public override void Enter(StationaryObject thing)
    {
        var effect = thing.RenderObject.Look.DeathEffect;
        if (effect.Length > 0)
            CombatVFXManager.Instance.CreateFiniteVFX(effect, thing.RenderObject.Root.Transform, default, thing, VFX.VFXType.Death);
        // A wreck that stays visible goes back to the idle animation instead of keeping the one of
        // its attack.
        if (thing.Options.HasFlag(StationaryRenderingOptions.KeepRendererOnDeath))
            thing.RenderObject.Render?.Animated?.SetAnimationState(ANIMATIONSTATEIDLE);
    }
}
