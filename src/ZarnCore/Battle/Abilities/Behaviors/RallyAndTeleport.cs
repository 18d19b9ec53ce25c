/*
 * Gathers allies around a caster and sends them on to the nearest enemy, over many ticks. From the
 * trigger time on, DoAction looks up the goal anew, lets CheckRallied handle those who were called
 * before, and then calls more while the limit allows. The state lives in the caster's tracking
 * data, where the sign of an id tells whether the ally is coming or was sent. Whoever is still
 * coming when the ability ends must lose the TeleportRally status, which ClearRallied sees to.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>
/// Calls allies to the caster and teleports each of them to the nearest enemy as soon as he arrives. The caster's tracking data has the ids
/// of those who are coming, and the negative ids of those who were sent on.
/// </summary>
public sealed class RallyAndTeleport : CombatAbilityBehaviorBase
{
    /// <summary>
    /// The count includes allies already sent, so the limit holds for the whole ability and not for
    /// those on their way at one time. The negative id keeps an ally from being called twice.
    /// </summary>
    static readonly AdditionValidation IsValidRallyTarget = (caster, target, tuning) =>
        caster.AbilityTrackingData.Count < tuning.TargetLimit
        && tuning.IsValidStatusTarget(caster, target)
        && target.TargetType != TargetType.Engaged
        && !caster.AbilityTrackingData.Contains(-target.Id)
        && !target.CombatStats.HasStatus(StatusBehaviorID.TeleportRally);

    /// <summary>
    /// The order matters: an id is added only after the status effect was resolved successfully, so
    /// no one is waited for who wasn't called. Add returns false for an id already listed, which
    /// then doesn't count as a hit.
    /// </summary>
    static readonly DoActionOnTarget RallyAction = (caster, target, tuning) =>
        tuning.IsValidStatusTarget(caster!, target)
            && CombatResolution.ResolveStatusEffect(caster!, target, tuning)
            && caster!.AbilityTrackingData.Add(target.Id)
            ? 1
            : 0;

    readonly List<(int Id, bool WasSent)> removalList = [];

    public override AbilityBehaviorID Id => AbilityBehaviorID.RallyAndTeleport;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == 0) combatant.AbilityTrackingData.Clear();
        if (tick >= combatant.AbilityTriggerTime)
        {
            var goal = TeleportPosition(combatant);
            // TeleportPosition gives back the caster's own position when there is no enemy, and
            // then the ability ends early.
            if (goal == combatant.Position) return End(combatant);
            // Runs before new allies are called, so one called in this tick is first checked in
            // the next.
            if (CheckRallied(combatant, tuning, goal))
            {
                combatant.AbilityTrackingData.Clear();
                return false;
            }
            if (combatant.AbilityTrackingData.Count < tuning.TargetLimit)
                CombatantAI.GetAoETargets(combatant, combatant.Position, tuning, IsValidRallyTarget, RallyAction);
        }
        if (tick >= combatant.AbilityDuration - 1) ClearRallied(combatant);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is not null) CombatantAI.GetAoETargets(caster, location, tuning, null, report);
    }

    public override void OnInterrupt(Combatant combatant) => ClearRallied(combatant);

    static bool End(Combatant combatant)
    {
        ClearRallied(combatant);
        return false;
    }

    /// <summary>The position of the nearest enemy, or that of the caster if there is none.</summary>
    static Int3 TeleportPosition(Combatant combatant)
    {
        var (position, nearest) = (combatant.Position, int.MaxValue);
        var goal = position;
        var enemies = CombatantAI.GetTargetingTargets(combatant, TargetingBehaviors.Enemy);
        // Only a strictly smaller distance replaces the goal, so of two equally near enemies the
        // first in the list is kept.
        for (var i = 0; i < enemies.Count; i++)
            if (AStarInterface.SquareDistance(position, enemies[i].Position) is var distance && distance < nearest)
                (goal, nearest) = (enemies[i].Position, distance);
        return goal;
    }

    /// <summary>
    /// Teleports allies who are close enough. Returns true when the ability's limit is reached and no one is coming any more.
    /// </summary>
    bool CheckRallied(Combatant caster, AbilityTuningData tuning, Int3 goal)
    {
        // SpawnTuning1 is the arrival radius, squared to match SquareDistance: a value of 3 is
        // compared as 9.
        var (radius, onTheirWay, sent) = (tuning.SpawnTuning1 * tuning.SpawnTuning1, false, false);
        removalList.Clear();
        foreach (var id in caster.AbilityTrackingData)
        {
            if (id < 1) continue;
            // An ally who is gone or inactive is dropped without a negative id, which frees his
            // place. With a limit of 3 and ids 5 and 7, where 5 has arrived and 7 is inactive,
            // only -5 remains and two more can be called.
            if (CombatUtilities.GetCombatantFromId(id) is not { IsActive: true } rallied) removalList.Add((id, false));
            else if (AStarInterface.SquareDistance(caster.Position, rallied.Position) > radius) onTheirWay = true;
            else
            {
                TeleportRallied(rallied, goal);
                removalList.Add((id, true));
            }
        }
        // Applied after the loop above, so that the tracking data isn't changed while it is being
        // enumerated.
        foreach (var (id, wasSent) in removalList)
        {
            caster.AbilityTrackingData.Remove(id);
            if (wasSent) sent |= caster.AbilityTrackingData.Add(-id);
        }
        // One message per tick, however many allies were sent.
        if (sent) CombatEventsNonDamageHit.SendMessage(caster, caster.CurrentAbility.Rules.Index, false);
        return !onTheirWay && caster.AbilityTrackingData.Count >= tuning.TargetLimit;
    }

    static void TeleportRallied(Combatant rallied, Int3 goal)
    {
        Teleport.TeleportCombatant(rallied, FreeNodeFor(rallied, goal), true);
        rallied.CombatStats.EffectFromID(StatusBehaviorID.TeleportRally)?.RemainingDuration = StatusEffects.TeleportRally.ToDeactivate;
    }

    static void ClearRallied(Combatant caster)
    {
        // Negative ids are passed over, since those allies were already sent on. The list itself
        // stays filled; DoAction clears it at tick 0.
        foreach (var id in caster.AbilityTrackingData)
            if (id > 0 && CombatUtilities.GetCombatantFromId(id) is { IsActive: true } rallied)
                CombatEvents.RemoveStatusEffect(rallied, StatusBehaviorID.TeleportRally);
    }
}
