/*
 * Moves combatants as part of an ability: the caster up to a higher floor, or enemies towards the
 * caster. Both behaviors do this at the ability's trigger time and let FreeNodeFor choose the
 * landing node for CombatEvents.Move. The lift also raises the MindShield amount at the first
 * tick, and CleanUp lowers it again at the last tick or on interruption.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>Lifts the caster to the highest floor above him.</summary>
public sealed class LiftOff : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.LiftOff;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == 0) combatant.CombatStats.Status.ApplyBody(BodyStatus.MindShield, 1);
        // False from Lift means that the caster no longer executes this ability, so the duration
        // check below is skipped.
        if (tick == combatant.AbilityTriggerTime && !Lift(combatant, tuning)) return true;
        if (tick >= combatant.AbilityDuration - 1) CleanUp(combatant);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null) report(caster, caster, tuning);
    }

    public override void OnInterrupt(Combatant combatant) => CleanUp(combatant);

    static void CleanUp(Combatant combatant) => combatant.CombatStats.Status.ApplyBody(BodyStatus.MindShield, -1);

    /// <summary>After the lift the combatant looks for a new target. Returns false if that ends the ability.</summary>
    static bool Lift(Combatant combatant, AbilityTuningData tuning)
    {
        var highest = Accessors.AStarManager!.GetHighestPositionClosestTo(combatant.Position);
        // A caster who is already at that height isn't moved, but he still looks for a new target
        // and the effects below are resolved.
        if (highest.y != combatant.Position.y)
            CombatEvents.Move(combatant, FreeNodeFor(combatant, new(highest.x, highest.y, 0)), SpecialMovementType.IgnoreRotation, true);
        combatant.ResetTarget(true);
        combatant.Reset();
        CombatResolution.ResolveSpecialCombat(combatant, tuning);
        CombatResolution.ResolveSpawning(combatant, tuning, combatant.Position, null);
        return combatant.IsExecutingAbility;
    }
}

/// <summary>Hits enemies around the caster and pulls them to him.</summary>
public sealed class Whirlwind : CombatAbilityBehaviorBase
{
    static readonly DoActionOnTarget WhirlwindAction = (caster, target, tuning) =>
    {
        if (!CombatResolution.ResolveCombatHit(caster!, target, tuning)) return 0;
        // Other types count as hit but stay where they are.
        if (target.Type != CombatantType.Character) return 1;
        var centre = caster!.Position;
        var closer = FreeNodeFor(target, centre);
        // Moves the target only if the free node is strictly nearer. A target at squared distance
        // 4 stays when the node is at 4 or 9, and moves when it is at 1. Without this test a
        // crowded centre could push targets outwards.
        if (AStarInterface.SquareDistance(centre, closer.Position) < AStarInterface.SquareDistance(centre, target.Position))
            CombatEvents.Move(target, closer, SpecialMovementType.None, true);
        return 1;
    };

    public override AbilityBehaviorID Id => AbilityBehaviorID.Whirlwind;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime) CombatantAI.GetAoETargets(combatant, combatant.Position, tuning, null, WhirlwindAction);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report);
}
