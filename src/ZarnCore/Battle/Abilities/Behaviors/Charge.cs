/*
 * Moves a combatant quickly to the left or right and hits what it passes. SetUp fixes the end
 * point in tick 0, the wait lasts until AbilityTriggerTime, and then Dash covers a stretch per
 * tick. CleanUp undoes the shield and the running animation on arrival, in the last tick or on an
 * interruption. GetTargets reports who is in reach without moving anyone.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>A dash along the floor that hits all enemies in its way.</summary>
public sealed class Charge : CombatAbilityBehaviorBase
{
    /// <summary>The speed of the dash is stored in thousandths of a node per tick.</summary>
    const int Precision = 1000;

    public override AbilityBehaviorID Id => AbilityBehaviorID.Charge;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // Negative during the wait before the dash, 0 in its first tick.
        var dashed = tick - combatant.AbilityTriggerTime;
        // The end point must be known before the first Dash, even if the trigger time is 0.
        if (tick == 0) SetUp(combatant, tuning);
        if (dashed == 0)
        {
            CombatEventEnableAlternateRun.SendMessage(combatant, true);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
        }
        if (dashed >= 0)
        {
            // An early arrival, for instance in front of a wall, ends the ability before its
            // duration is over.
            if (combatant.Position == combatant.TargetPosition)
            {
                CleanUp(combatant);
                return false;
            }
            Dash(combatant, tuning, dashed);
        }
        if (tick >= combatant.AbilityDuration - 1) CleanUp(combatant);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        var (from, height) = (caster.Position, tuning.AoERange * AStarInterface.NodeDistance);
        var end = from.x + tuning.Range * AStarInterface.NodeDistance * (location.x < from.x ? -1 : 1);
        // Obstacles are passed over and count as 0 hits.
        CombatantAI.GetNonCentralizedAoETargets(
            caster, (Math.Min(from.x, end), Math.Max(from.x, end)), (from.y - height, from.y + height), tuning,
            (by, target, used) => target.IsObstacle ? 0 : report(by, target, used));
    }

    public override void OnInterrupt(Combatant combatant) => CleanUp(combatant);

    static bool IsMovingRight(Combatant combatant) => combatant.AbilityLocation.x >= combatant.Position.x;

    static void SetUp(Combatant combatant, AbilityTuningData tuning)
    {
        // The shield is counted up here and down in CleanUp, so the two calls must stay paired.
        combatant.CombatStats.Status.ApplyBody(BodyStatus.MindShield, 1);
        var (start, aim) = (combatant.Position, combatant.AbilityLocation);
        var range = tuning.Range * AStarInterface.NodeDistance;
        // The aim is pushed out to the full range on the same side, so IsMovingRight keeps its
        // answer during the dash.
        combatant.AbilityLocation = new(start.x + (IsMovingRight(combatant) ? range : -range), aim.y, aim.z);
        combatant.TargetPosition = CombatUtilities.GetUnblockedPositionInDirection(start, combatant.AbilityLocation);
    }

    static void CleanUp(Combatant combatant)
    {
        CombatEventEnableAlternateRun.SendMessage(combatant, false);
        combatant.CombatStats.Status.ApplyBody(BodyStatus.MindShield, -1);
    }

    static void Dash(Combatant combatant, AbilityTuningData tuning, int dashed)
    {
        // Range 10 over 20 ticks gives 500, half a node per tick. The duration must exceed the
        // trigger time, or this divides by zero.
        var speed = tuning.Range * Precision / (combatant.AbilityDuration - combatant.AbilityTriggerTime);
        var before = CalculateXDistance(speed, dashed);
        // Taking the difference of two rounded totals keeps rounding errors from adding up over
        // the dash.
        var step = CalculateXDistance(speed, dashed + 1) - before;
        if (step == 0) return;
        var position = combatant.Position;
        var left = combatant.TargetPosition.x - position.x;
        // The last step is cut to the way that is left; to the left both numbers are negative,
        // hence Max.
        var end = position.x + (IsMovingRight(combatant) ? Math.Min(step, left) : Math.Max(-step, left));
        // Targets at the end of the last step have already been hit by it.
        var begin = before == 0 ? position.x : position.x + Math.Sign(end - position.x);
        CombatantAI.GetNonCentralizedAoETargets(
            combatant, (Math.Min(begin, end), Math.Max(begin, end)), (position.y, position.y), tuning, Hit);
        CombatEvents.Move(
            combatant, AStarInterface.GetClosestNavigableNode(new(end, position.y, position.z))!, SpecialMovementType.None, true);
    }

    /// <summary>The distance in world units after that many ticks, in whole nodes.</summary>
    static int CalculateXDistance(int speed, int ticks)
    {
        var way = speed * ticks;
        // Adding the remainder once more rounds to the nearest node: 1500 becomes 2000 and gives
        // 2, 1400 becomes 1800 and gives 1.
        return (way + way % Precision) / Precision * AStarInterface.NodeDistance;
    }
}
