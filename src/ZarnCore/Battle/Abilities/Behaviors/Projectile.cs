using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>
/// Serves the launcher, who sends a projectile on its way, and the projectile, which stands at its goal from its first tick and hits on
/// its last.
/// </summary>
public class Projectile : CombatAbilityBehaviorBase
{
    protected const int Leeway = 1;

    protected static readonly DoActionOnTarget Hit = (caster, target, tuning) => CombatResolution.ResolveCombatHit(caster!, target, tuning) ? 1 : 0;

    public override AbilityBehaviorID Id => AbilityBehaviorID.Projectile;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (combatant.Type == CombatantType.Projectile) DoProjectileAction(combatant, tuning, tick);
        else if (!DoLauncherAction(combatant, tuning, tick)) return false;
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null && CombatantAI.GetClosestCombatant(caster, caster.Position, tuning) is { } closest) report(caster, closest, tuning);
    }

    protected virtual bool DoLauncherAction(Combatant launcher, AbilityTuningData tuning, int tick)
    {
        if ((ProjectileDirection)tuning.BehaviorDirection == ProjectileDirection.Seek && launcher.IsBasic(launcher.CurrentAbility)
            && launcher.TargetCombatant is not { IsActive: true })
        {
            CombatantAI.UpdateTarget(launcher, launcher.PrimaryTargeting, tuning, false);
            if (launcher.TargetCombatant is not { IsActive: true }) return false;
        }
        if (tick != launcher.AbilityTriggerTime) return true;
        var aim = GetProjectileLocation(launcher, launcher.AbilityLocation, tuning, out var targetId);
        Launch(launcher, tuning, aim, targetId);
        return true;
    }

    protected Int3 GetProjectileLocation(Combatant caster, Int3 location, AbilityTuningData tuning, out int targetId)
    {
        targetId = 0;
        if ((ProjectileDirection)tuning.BehaviorDirection != ProjectileDirection.Seek) return GetAbilityLocation(caster, location, tuning);
        var target = caster.IsBasic(caster.CurrentAbility)
            ? CombatResolution.InHitRange(caster, caster.TargetCombatant, tuning, Leeway) ? caster.TargetCombatant : null
            : CombatantAI.GetClosestCombatant(caster, caster.Position, tuning);
        if (target is null) return location;
        targetId = target.Id;
        return target.Position;
    }

    protected void Launch(Combatant launcher, AbilityTuningData tuning, Int3 aim, int targetId)
    {
        var info = CreateProjectileInfo(launcher, tuning, aim, targetId);
        Accessors.Sim!.AddToPendingCreation(info, false);
        launcher.CombatStats.ProjectileScheduledForCreation(launcher, info.Id, launcher.IsBasic(tuning.DataSetIndex));
        CombatResolution.ResolveSpecialCombat(launcher, tuning);
    }

    protected virtual CombatantInfo CreateProjectileInfo(Combatant launcher, AbilityTuningData tuning, Int3 aim, int targetId) => new()
    {
        Type = CombatantType.Projectile,
        Id = Accessors.Sim!.CombatantFactory.NewId(),
        Level = tuning.Level,
        OwnerId = launcher.Id,
        OwningBuildItem = launcher.OwningBuildItem,
        TeamId = launcher.TeamId,
        DataSetIndex = tuning.ProjectileIndex,
        Node = launcher.Node,
        TargetId = targetId,
        TargetPosition = aim,
        SpawnedFromSpell = launcher.FromSpell,
    };

    void DoProjectileAction(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        if (tick == 0)
        {
            var launchPosition = projectile.Position;
            CombatEvents.Move(projectile, AStarInterface.GetClosestNavigableNode(projectile.TargetPosition)!, SpecialMovementType.None, true);
            projectile.TargetPosition = launchPosition;
        }
        DoProjectileActionInDirection(projectile, tuning, tick);
        if (tick >= tuning.ProjectileTiming - 1) CombatResolution.ResolveSpecialCombat(projectile, tuning);
    }

    protected virtual void DoProjectileActionInDirection(Combatant projectile, AbilityTuningData tuning, int tick)
    {
        if (tick < tuning.ProjectileTiming - 1) return;
        var target = projectile.TargetCombatant is { } aimedAt && aimedAt.Id == projectile.TargetCombatantId ? aimedAt : null;
        if ((ProjectileDirection)tuning.BehaviorDirection != ProjectileDirection.Seek || tuning.AoERange != 0)
            CombatantAI.GetAoETargets(projectile, target?.Position ?? projectile.Position, tuning, null, Hit);
        else CombatResolution.ResolveCombatHit(projectile, target, tuning);
    }
}
