/*
 * Lets a combatant shoot and then steers the shot. On the shooter's side DoLauncherAction waits
 * for the trigger tick, GetProjectileLocation works out the goal and Launch queues the new
 * combatant. The projectile then runs through the same DoAction, where DoProjectileAction moves it
 * to its goal and DoProjectileActionInDirection deals the hits. Both sides read the direction from
 * the tuning data. Derived classes can replace the launch, the created info and the hits.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>
/// Used by both the shooter, who creates a projectile, and the projectile itself. The projectile's position is its goal from the first tick
/// on, and it hits in its last tick. Projectiles that fly straight hit everything on their way, tick by tick.
/// </summary>
public class Projectile : CombatAbilityBehaviorBase
{
    /// <summary>How far behind its current position a straight projectile still hits.</summary>
    const int LinearOverlap = 2 * AStarInterface.NodeDistance;

    public override AbilityBehaviorID Id => AbilityBehaviorID.Projectile;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // The type of the combatant tells which side is acting. A shooter that finds no target
        // stops here with false; a projectile goes on to the base class in any case.
        if (combatant.Type == CombatantType.Projectile) DoProjectileAction(combatant, tuning, tick);
        else if (!DoLauncherAction(combatant, tuning, tick)) return false;
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        var (from, width) = (caster.Position, tuning.AoERange * AStarInterface.NodeDistance);
        // The goal comes from the same method as in a real launch, so the reported area follows
        // the direction and range of the shot.
        var aim = GetProjectileLocation(caster, location, tuning, out _);
        switch (Direction(tuning))
        {
            case ProjectileDirection.Target:
                CombatantAI.GetAoETargets(caster, aim, tuning, null, report);
                break;
            case ProjectileDirection.Seek:
                if (CombatantAI.GetClosestCombatant(caster, from, tuning) is { } closest) report(caster, closest, tuning);
                break;
            case ProjectileDirection.Down or ProjectileDirection.Up:
                // A vertical shot has its width along x and its way along y; the default case
                // below has them the other way round.
                CombatantAI.GetNonCentralizedAoETargets(caster, (from.x - width, from.x + width), Between(from.y, aim.y), tuning, report);
                break;
            // Covers Horizontal, Left and Right.
            default:
                CombatantAI.GetNonCentralizedAoETargets(caster, Between(from.x, aim.x), (from.y - width, from.y + width), tuning, report);
                break;
        }
    }

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        Direction(tuning) == ProjectileDirection.Target
            ? GetAbilityLocationInRoom(combatant, location, tuning)
            : GetAbilityLocationOnNavRectangular(combatant, location, tuning);

    protected static ProjectileDirection Direction(AbilityTuningData tuning) => (ProjectileDirection)tuning.BehaviorDirection;

    protected virtual bool DoLauncherAction(Combatant launcher, AbilityTuningData tuning, int tick)
    {
        // A basic attack that seeks needs a living target. This is checked in each tick, also
        // before the launch, so a target lost while aiming is replaced, or the attack ends with
        // false.
        if (Direction(tuning) == ProjectileDirection.Seek
            && launcher.IsBasic(launcher.CurrentAbility)
            && launcher.TargetCombatant is not { IsActive: true })
        {
            CombatantAI.UpdateTarget(launcher, launcher.PrimaryTargeting, tuning, false);
            if (launcher.TargetCombatant is not { IsActive: true }) return false;
        }
        // The comparison is for equality, so the ability launches in one tick and merely lets time
        // pass in the others.
        if (tick != launcher.AbilityTriggerTime) return true;
        var aim = GetProjectileLocation(launcher, launcher.AbilityLocation, tuning, out var targetId);
        Launch(launcher, tuning, aim, targetId);
        return true;
    }

    protected Int3 GetProjectileLocation(Combatant caster, Int3 location, AbilityTuningData tuning, out int targetId)
    {
        // Stays 0 for directions without a particular target; Seek sets it below.
        targetId = 0;
        var from = caster.Position;
        var range = tuning.Range * AStarInterface.NodeDistance;
        // Horizontal picks its side from the aimed location, and to the right if x is equal. It
        // can be stopped by an obstacle, whereas Down, Up, Left and Right go the full range from
        // the caster.
        return Direction(tuning) switch
        {
            ProjectileDirection.Seek => SoughtLocation(caster, location, tuning, out targetId),
            ProjectileDirection.Horizontal => EndOfShot(from, new(from.x + (location.x < from.x ? -range : range), from.y, from.z), tuning),
            ProjectileDirection.Down => new(from.x, from.y - range, from.z),
            ProjectileDirection.Up => new(from.x, from.y + range, from.z),
            ProjectileDirection.Left => new(from.x - range, from.y, from.z),
            ProjectileDirection.Right => new(from.x + range, from.y, from.z),
            _ => GetAbilityLocation(caster, location, tuning),
        };
    }

    protected void Launch(Combatant launcher, AbilityTuningData tuning, Int3 aim, int targetId)
    {
        // The id is given out with the info, so the shooter's stats can refer to the projectile
        // while it is still waiting to be created.
        var info = CreateProjectileInfo(launcher, tuning, aim, targetId);
        Accessors.Sim!.AddToPendingCreation(info, false);
        launcher.CombatStats.ProjectileScheduledForCreation(launcher, info.Id, launcher.IsBasic(tuning.Rules));
        CombatResolution.ResolveSpecialCombat(launcher, tuning);
    }

    /// <summary>
    /// The tuning data must name a projectile, since Rules is taken from it without a check.
    /// TargetPosition starts as the goal; the projectile's first tick exchanges it for the starting
    /// point.
    /// </summary>
    protected virtual CombatantInfo CreateProjectileInfo(Combatant launcher, AbilityTuningData tuning, Int3 aim, int targetId) => new()
    {
        Id = Accessors.Sim!.CombatantFactory.NewId(),
        Level = tuning.Level,
        OwnerId = launcher.Id,
        OwningBuildItem = launcher.OwningBuildItem,
        TeamId = launcher.TeamId,
        Rules = tuning.Projectile!,
        Node = launcher.Node,
        TargetId = targetId,
        TargetPosition = aim,
        SpawnedFromSpell = launcher.FromSpell,
    };

    /// <summary>After the first tick, the target position of a projectile is its starting point.</summary>
    protected virtual void DoProjectileActionInDirection(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        // Ticks count from 0, so with a timing of 10 the projectile lands in tick 9.
        var lands = tick >= tuning.ProjectileTiming - 1;
        switch (Direction(tuning))
        {
            case ProjectileDirection.Target:
                if (lands) CombatantAI.GetAoETargets(projectile, projectile.Position, tuning, null, Hit);
                break;
            case ProjectileDirection.Seek:
                if (!lands) break;
                // The reference is used just as long as its id still matches the stored one;
                // otherwise the shot has lost its target.
                var target = projectile.TargetCombatant is { } sought && sought.Id == projectile.TargetCombatantId ? sought : null;
                // Without an area the hit goes to the target alone, which may be null here. With
                // an area it is centred on the target's present position, or on the projectile if
                // the target is lost.
                if (tuning.AoERange == 0) CombatResolution.ResolveCombatHit(projectile, target, tuning);
                else CombatantAI.GetAoETargets(projectile, target?.Position ?? projectile.Position, tuning, null, Hit);
                break;
            case ProjectileDirection.Down or ProjectileDirection.Up:
                // Straight shots act in every tick and not just on landing, because they hit along
                // the way.
                ProjectileVerticalAction(projectile, tuning, tick);
                break;
            case ProjectileDirection.Horizontal or ProjectileDirection.Left or ProjectileDirection.Right:
                ProjectileHorizontalAction(projectile, tuning, tick);
                break;
        }
    }

    void DoProjectileAction(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        // Must come before the hits, which take Position as the goal and TargetPosition as the
        // start.
        if (tick == 0)
        {
            // Saved first because Move overwrites the position.
            var launchPosition = projectile.Position;
            CombatEvents.Move(
                projectile, AStarInterface.GetClosestNavigableNode(projectile.TargetPosition)!, SpecialMovementType.None, true);
            projectile.TargetPosition = launchPosition;
        }
        DoProjectileActionInDirection(projectile, tuning, tick);
        // What follows belongs to the landing: special effects and spawning happen once the flight
        // is over, after the last hits.
        if (tick < tuning.ProjectileTiming - 1) return;
        CombatResolution.ResolveSpecialCombat(projectile, tuning);
        // The shooter may be gone by the time of landing; then the projectile itself counts as the
        // creator.
        var creator = CombatUtilities.GetCombatantFromId(projectile.OwnerId) ?? projectile;
        CombatResolution.ResolveSpawningAtTarget(
            creator, tuning, projectile.TargetPosition, projectile.Position, projectile.TargetCombatantId);
    }

    static Int3 SoughtLocation(Combatant caster, Int3 location, AbilityTuningData tuning, out int targetId)
    {
        targetId = 0;
        // A basic attack keeps the target it has already chosen, while other abilities look for
        // the closest one at this moment.
        if (caster.IsBasic(caster.CurrentAbility))
        {
            // Out of range the shot flies to the given location with target id 0, so it pursues
            // nobody.
            if (!CombatResolution.InHitRange(caster, caster.TargetCombatant, tuning)) return location;
            targetId = caster.TargetCombatantId;
            return caster.TargetPosition;
        }
        // With nobody in reach the shot ends where the caster stands.
        if (CombatantAI.GetClosestCombatant(caster, caster.Position, tuning) is not { } closest) return caster.Position;
        targetId = closest.Id;
        return closest.Position;
    }

    /// <summary>
    /// With IgnoreLoS the shot keeps its full range; otherwise it ends where the way is blocked.
    /// </summary>
    static Int3 EndOfShot(Int3 from, Int3 to, AbilityTuningData tuning) =>
        tuning.HasOption(AbilityOptions.IgnoreLoS) ? to : CombatUtilities.GetUnblockedPositionInDirection(from, to);

    static void ProjectileVerticalAction(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        // The column is centred on the starting point, which TargetPosition holds since the first
        // tick.
        var (start, width) = (projectile.TargetPosition, tuning.AoERange * AStarInterface.NodeDistance);
        var (from, to) = StretchOf(projectile, tuning, tick);
        CombatantAI.GetNonCentralizedAoETargets(projectile, (start.x - width, start.x + width), Between(from.y, to.y), tuning, Hit);
    }

    static void ProjectileHorizontalAction(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        var (start, width) = (projectile.TargetPosition, tuning.AoERange * AStarInterface.NodeDistance);
        var (from, to) = StretchOf(projectile, tuning, tick);
        var (low, high) = Between(from.x, to.x);
        // The stretch is lengthened backwards, but not beyond the starting point. Flying right
        // from node 0, a stretch from node 4 to 5 hits from node 2 on, and one from 1 to 2 hits
        // from node 0 on. To the left the upper end is lengthened instead.
        if (projectile.Position.x > start.x) low = Math.Max(low - LinearOverlap, start.x);
        else high = Math.Min(high + LinearOverlap, start.x);
        CombatantAI.GetNonCentralizedAoETargets(projectile, (low, high), (start.y - width, start.y + width), tuning, Hit);
    }

    /// <summary>The part of the way that the projectile covers in this tick.</summary>
    static (Int3 From, Int3 To) StretchOf(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        // Relies on the exchange of positions in tick 0. The way is split evenly: with a timing of
        // 10, tick 3 covers it from 30 to 40 percent, and tick 9 ends at the goal.
        var start = projectile.TargetPosition;
        var way = projectile.Position - start;
        return (start + way * (float)tick / tuning.ProjectileTiming, start + way * (float)(tick + 1) / tuning.ProjectileTiming);
    }

    /// <summary>
    /// Puts the ends in ascending order, since a shot to the left or down runs from the higher
    /// number to the lower.
    /// </summary>
    static (int Low, int High) Between(int a, int b) => (Math.Min(a, b), Math.Max(a, b));
}
