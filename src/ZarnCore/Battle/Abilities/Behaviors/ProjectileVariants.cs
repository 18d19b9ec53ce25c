/*
 * Varies how a projectile ability shoots: with a second shot later in the attack, with a shot that
 * goes on from target to target, or with a volley at random targets. For the first and last,
 * DoLauncherAction picks targets at set ticks and passes their position and id to Launch. The
 * ricochet works during the flight instead: the projectile that has hit something becomes the
 * launcher of the next one, and the tracking data moves along that chain.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>Shoots twice. A basic attack finds another target for its second shot if there is one.</summary>
public sealed class DoubleProjectile : Projectile
{
    static readonly AdditionValidation CheckDifferent = (caster, target, _) => target != caster.TargetCombatant;

    public override AbilityBehaviorID Id => AbilityBehaviorID.DoubleProjectile;

    protected override bool DoLauncherAction(Combatant launcher, AbilityTuningData tuning, int tick)
    {
        if (!base.DoLauncherAction(launcher, tuning, tick)) return false;
        // The first shot is left to the base class. With a trigger time of 5 the second one is due
        // at tick 10, so it is lost if the ability ends before that.
        if (tick != 2 * launcher.AbilityTriggerTime) return true;
        // CheckDifferent leaves out the current target, so null here means that no other was found
        // and the same one is shot at again. Without a current target nothing is launched, but the
        // ability goes on.
        var target = CombatantAI.GetClosestCombatant(launcher, launcher.Position, tuning, CheckDifferent) ?? launcher.TargetCombatant;
        if (target is not null) Launch(launcher, tuning, target.Position, target.Id);
        return true;
    }
}

/// <summary>Flies from each hit target to the next one. All parts of a shot share the list of those that were hit.</summary>
public sealed class RicochetProjectile : Projectile
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.RicochetProjectile;

    protected override CombatantInfo CreateProjectileInfo(Combatant launcher, AbilityTuningData tuning, Int3 aim, int targetId)
    {
        var info = base.CreateProjectileInfo(launcher, tuning, aim, targetId);
        // Only a shot launched by another projectile takes over its owner and tracking data; the
        // first shot of a chain keeps what the base class made.
        if (launcher.Type != CombatantType.Projectile) return info;
        info.OwnerId = launcher.OwnerId;
        info.SpawnerId = launcher.Id;
        info.AbilityTracking = launcher.HandOverTrackingData();
        return info;
    }

    protected override void DoProjectileActionInDirection(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        if (tick < tuning.ProjectileTiming - 1) return;
        CombatResolution.ResolveStatusEffect(projectile, projectile, tuning);
        var hits = CombatantAI.GetAoETargets(projectile, projectile.Position, tuning, null, Hit);
        if (hits == 0 || tuning.SpawningType != AbilitySpawnType.StatusEffect || tuning.SpawnID != (int)StatusBehaviorID.Ricochet) return;
        // SpawnTuning2 caps the tracked entries: with a value of 3, no further shot follows once
        // three are listed.
        if (projectile.AbilityTrackingData.Count >= tuning.SpawnTuning2) return;
        if (CombatantAI.GetClosestCombatant(projectile, projectile.Position, tuning) is { } next)
            Launch(projectile, tuning, next.Position, next.Id);
    }
}

/// <summary>
/// Shoots as many projectiles as the ability has at random targets. If there are fewer targets, the rest fly in all directions.
/// </summary>
public sealed class AoEProjectile : Projectile
{
    /// <summary>
    /// Filled through collect and emptied again within one DoLauncherAction call. Entries left over
    /// when the limit is reached would otherwise be shot at by the next volley.
    /// </summary>
    readonly List<Combatant> targets = [];
    readonly DoActionOnTarget collect;

    public AoEProjectile() => collect = (_, target, _) =>
    {
        targets.Add(target);
        return 1;
    };

    public override AbilityBehaviorID Id => AbilityBehaviorID.AoEProjectile;

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null) CombatantAI.GetUnsortedTargets(caster, tuning, report);
    }

    protected override bool DoLauncherAction(Combatant launcher, AbilityTuningData tuning, int tick)
    {
        if (tick != launcher.AbilityTriggerTime) return true;
        CombatantAI.GetUnsortedTargets(launcher, tuning, collect);
        var shots = 0;
        for (; shots < tuning.TargetLimit && targets.Count > 0; shots++)
        {
            // Draws without putting back, so no entry is used for two shots.
            var drawn = Accessors.Sim!.Random.Next(0, targets.Count);
            var target = targets[drawn];
            targets.RemoveAt(drawn);
            Launch(launcher, tuning, target.Position, target.Id);
        }
        targets.Clear();

        var from = launcher.Position;
        for (var spare = 0; spare < tuning.TargetLimit - shots; spare++)
        {
            // Gives 0, 4, -4, 8, -8 for spare 0 to 4. With a limit of 5 and two targets, the three
            // spare shots use 0, 4 and -4. The z value below always differs from the launcher's,
            // so even offset 0 doesn't aim at his own position.
            var aside = spare % 2 == 1 ? (spare + 1) * 2 : -spare * 2;
            Launch(launcher, tuning, new(from.x + aside, from.y, from.z == 0 ? 1 : 0), 0);
        }
        return true;
    }
}
