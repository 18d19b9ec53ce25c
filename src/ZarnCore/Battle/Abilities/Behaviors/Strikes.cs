/*
 * Strikes without a projectile: at a point, around the caster, along a held beam, or at spells in
 * range. Apart from the beam, DoAction does its work in the single tick of the trigger time, first
 * the hits, then special combat and spawning, and leaves it to the base class whether the ability
 * goes on. The beam checks its target and hits again in each tick from the trigger time on.
 * GetTargets reports targets to a callback instead of resolving hits.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>Hits the target, or everything around the targeted point.</summary>
public sealed class Targeted : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.Targeted;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            // Uses the same conversion as GetTargets, so that the reported area and the one that
            // is hit are worked out alike.
            var location = GetAbilityLocation(combatant, combatant.AbilityLocation, tuning);
            // Any AoERange other than 0 hits around the location and ignores the current target;
            // with 0 only that target is hit, and only while it is in hit range.
            if (tuning.AoERange != 0) CombatantAI.GetAoETargets(combatant, location, tuning, null, Hit);
            else if (CombatResolution.InHitRange(combatant, combatant.TargetCombatant, tuning))
                CombatResolution.ResolveCombatHit(combatant, combatant.TargetCombatant, tuning);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
            CombatResolution.ResolveSpawningAtTarget(combatant, tuning, combatant.Position, location, 0);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        if (tuning.AoERange != 0) CombatantAI.GetAoETargets(caster, GetAbilityLocation(caster, location, tuning), tuning, null, report);
        else if (caster.TargetCombatant is { } target) report(caster, target, tuning);
    }

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationInRoom(combatant, location, tuning);
}

/// <summary>Hits enemies around the caster, or only those on the side that he faces.</summary>
public sealed class Aura : CombatAbilityBehaviorBase
{
    static readonly AdditionValidation ValidDirection = (caster, target, tuning) =>
    {
        // Both vectors start at the caster, so the signs of their parts tell the sides.
        var (aim, way) = (caster.AbilityLocation - caster.Position, target.Position - caster.Position);
        // The vertical split goes by aim.x, then by aim.z if that is 0, and by positive x if both
        // are. With aim.x = -3, a target at way.x = -5 passes and one at 2 doesn't. The horizontal
        // split takes a level aim as upwards. IsOnSide needs a side other than 0, since 0 would
        // count as negative, and these cases never pass one.
        return (AuraDirection)tuning.BehaviorDirection switch
        {
            AuraDirection.HalfVerticalAxis => aim.x != 0 ? IsOnSide(way.x, aim.x) : aim.z != 0 ? IsOnSide(way.z, aim.z) : way.x >= 0,
            AuraDirection.HalfHorizontalAxis => IsOnSide(way.y, aim.y < 0 ? -1 : 1),
            _ => true,
        };
    };

    public override AbilityBehaviorID Id => AbilityBehaviorID.Aura;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            var position = combatant.Position;
            if (tuning.AoERange > 0) CombatantAI.GetAoETargets(combatant, position, tuning, ValidDirection, Hit);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
            CombatResolution.ResolveSpawning(combatant, tuning, position, InRoom);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report, ValidDirection);

    /// <summary>
    /// Ignores the given location, because an aura spawns where the caster stands.
    /// </summary>
    public override Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) => combatant.Position;

    /// <summary>Targets directly above or below the caster count as being on both sides.</summary>
    static bool IsOnSide(int way, int side) => way == 0 || way > 0 == side > 0;
}

/// <summary>A beam that stays on one target until it is interrupted.</summary>
public sealed class Channeled : CombatAbilityBehaviorBase
{
    /// <summary>
    /// Limits only horizontal beams. With the caster at x 10 and the aim at 14, a target at 6 is
    /// refused, while one at 10 passes whatever the aim is.
    /// </summary>
    static readonly AdditionValidation DirectionValidation = (caster, target, tuning) =>
        (ChanneledDirection)tuning.BehaviorDirection != ChanneledDirection.Horizontal
        || target.Position.x == caster.Position.x
        || Math.Sign(target.Position.x - caster.Position.x) == Math.Sign(caster.AbilityLocation.x - caster.Position.x);

    public override AbilityBehaviorID Id => AbilityBehaviorID.Channeled;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // Chosen before the trigger time, and tried once more at that time if the target is
        // missing by then.
        if (tick == 0) GetChanneledTarget(combatant, tuning);
        var held = tick - combatant.AbilityTriggerTime;
        if (held >= 0)
        {
            if (held == 0)
            {
                // Comes before the target check, so the caster pays even if the beam then finds no
                // one.
                CombatResolution.ApplySelfDamage(combatant, tuning);
                if (combatant.TargetCombatant is null) GetChanneledTarget(combatant, tuning);
            }
            // Checked again in each tick, before the hit, so a target that has left the range or
            // hidden isn't hit once more.
            if (combatant.TargetCombatant is not { } target || !ContinueChannel(combatant, target, tuning)) return false;
            CombatResolution.ResolveChanneledHit(combatant, target, tuning, held);
        }
        // With a trigger time of 10 and a duration of 30, an unbroken beam hits in ticks 10 to 29
        // with held going from 0 to 19, and the last of them returns false.
        return tick < combatant.AbilityDuration - 1;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        var aim = caster.AbilityLocation;
        // DirectionValidation reads the aim from the caster and not from a parameter, so the
        // location is lent to him for the search and the report. Without restoring it afterwards,
        // a mere query would change where he aims.
        caster.AbilityLocation = location;
        if (CombatantAI.GetClosestCombatant(caster, caster.Position, tuning, DirectionValidation) is { } closest)
            report(caster, closest, tuning);
        caster.AbilityLocation = aim;
    }

    static void GetChanneledTarget(Combatant combatant, AbilityTuningData tuning)
    {
        // A basic attack keeps the target it already has.
        if (combatant.IsBasic(combatant.CurrentAbility)) return;
        if (CombatantAI.GetClosestCombatant(combatant, combatant.Position, tuning, DirectionValidation) is { } closest)
            combatant.SetTarget(closest, false, false);
        else combatant.ResetTarget(true);
    }

    static bool ContinueChannel(Combatant combatant, Combatant target, AbilityTuningData tuning)
    {
        if (!tuning.IsValidDamageTarget(combatant.TeamId, target) || !CombatResolution.InHitRange(combatant, target, tuning))
            return false;
        // Stealth breaks the beam only for targets of another team; allies can still be channeled
        // at.
        if (target.TeamId != combatant.TeamId && target.CombatStats.Status.StatusAmount(BodyStatus.Stealth) >= 1) return false;
        return tuning.HasOption(AbilityOptions.IgnoreLoS) || CombatantAI.InLineOfSight(
            combatant, target, combatant.IsBasic(combatant.CurrentAbility) ? combatant.PrimaryTargeting : TargetingBehaviors.None);
    }
}

/// <summary>Disables all spells in range and damages other targets there.</summary>
public sealed class DisableTraps : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.DisableTraps;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            var combatants = Accessors.Sim!.State.Combatants;
            // Reads Count anew at each step, so a combatant appended by a hit during the loop
            // would be visited too.
            for (var i = 0; i < combatants.Count; i++)
                if (CombatantAI.InAbilityRange(combatant, combatants[i], tuning)) Disable(combatant, combatants[i], tuning);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
            CombatResolution.ResolveSpawning(combatant, tuning, combatant.Position, InRoom);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report);

    static void Disable(Combatant caster, Combatant target, AbilityTuningData tuning)
    {
        // Spells are switched off without the IsValidTarget test that the others must pass. The
        // caster can be a spell himself and must not switch himself off.
        if (target.Type == CombatantType.Spell)
        {
            if (target == caster) return;
            CombatEventsNonDamageHit.SendMessage(target, tuning.Rules.Index, false);
            target.IsActive = false;
        }
        else if (tuning.IsValidTarget(caster, target)) CombatResolution.ResolveCombatHit(caster, target, tuning);
    }
}
