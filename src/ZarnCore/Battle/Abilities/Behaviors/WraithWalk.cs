/*
 * A walk in which the caster leaves its navigation node, can't be touched and strikes those along
 * its path. SetUp gives the statuses and the target at tick 0, the walker leaves its node at the
 * begin tick, and MoveThroughPath then advances it at each tick until it arrives, the path ends or
 * the time is up. CleanUp, also used for interrupts, takes the statuses back and finds the walker
 * a place where it can stand.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>Walks through everything, can't be hit, and damages those on the way.</summary>
public sealed class WraithWalk : CombatAbilityBehaviorBase
{
    /// <summary>
    /// Added to the normal cost of 1, so a step that counts as climbing costs 5.
    /// </summary>
    const int AdditionalVerticalCost = 4;

    static readonly BodyStatus[] Untouchable = [BodyStatus.MindShield, BodyStatus.Shield, BodyStatus.Stealth];

    /// <summary>
    /// A hit that resolves also calls ApplyCreatorDamage on the walker itself. One that fails costs
    /// nothing and returns 0.
    /// </summary>
    static readonly DoActionOnTarget WraithWalkHit = (walker, target, tuning) =>
    {
        if (!CombatResolution.ResolveCombatHit(walker!, target, tuning)) return 0;
        CombatResolution.ApplyCreatorDamage(walker!, tuning, walker!);
        return 1;
    };

    public override AbilityBehaviorID Id => AbilityBehaviorID.WraithWalk;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (combatant is not CombatCharacter walker) return false;
        var begin = Math.Max(1, walker.AbilityTriggerTime);
        var last = tick >= walker.AbilityDuration - 1;
        if (tick == 0) SetUp(walker, tuning);
        if (tick == begin)
        {
            CombatEventSetRendererActive.SendMessage(walker, true);
            walker.SetNodeOccupation(false);
            if (tuning.CanDamage(TargetValidations.Self)) CombatResolution.ApplySelfDamage(walker, tuning);
        }
        if (tick < begin)
        {
            // If the ability ends before the walk could begin, the statuses from SetUp still have
            // to be taken back.
            if (last) CleanUp(walker);
            return true;
        }
        // The order matters: the path is followed at the last tick too, and only then does the end
        // of the time lead to CleanUp.
        if (walker.Position != walker.TargetPosition && MoveThroughPath(walker, tuning) && !last) return true;
        CleanUp(walker);
        return false;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) { }

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationInRoom(combatant, location, tuning);

    public override void OnInterrupt(Combatant combatant) => CleanUp((CombatCharacter)combatant);

    void SetUp(CombatCharacter walker, AbilityTuningData tuning)
    {
        Walks.Begin(walker);
        walker.SkipRepath = false;
        walker.SetTarget(GetAbilityLocation(walker, walker.AbilityLocation, tuning));
        walker.CombatStats.Status.ApplyBehavior(BehaviorStatus.Rallied);
        Apply(walker, 1);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
        CombatEventEnableAlternateRun.SendMessage(walker, true);
        CombatEventEnableAlternateIdle.SendMessage(walker, true);
    }

    static void CleanUp(CombatCharacter walker)
    {
        Walks.End(walker);
        walker.CombatStats.Status.RemoveBehavior(BehaviorStatus.Rallied);
        Apply(walker, -1);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
        // The walk may end on a node where the walker can't stand, so it is moved to a free one.
        // That must happen before it occupies a node again below, so that it takes the final one.
        if (!walker.OccupiesNavigationNode && !CombatUtilities.CanOccupyLocation(walker, walker.Node))
            CombatEvents.Move(walker, FreeNodeFor(walker, walker.Position), SpecialMovementType.Teleport, true);
        CombatEventSetRendererActive.SendMessage(walker, false);
        CombatEventEnableAlternateRun.SendMessage(walker, false);
        CombatEventEnableAlternateIdle.SendMessage(walker, false);
        walker.SetNodeOccupation(true);
    }

    /// <summary>
    /// SetUp passes 1 and CleanUp passes -1, so the statuses in the list rise and fall together.
    /// </summary>
    static void Apply(CombatCharacter walker, int delta)
    {
        foreach (var status in Untouchable) walker.CombatStats.Status.ApplyBody(status, delta);
    }

    /// <summary>
    /// Moves as far as this tick allows, where climbing costs more, and hits along each straight part. Returns false at the end of the way.
    /// </summary>
    static bool MoveThroughPath(CombatCharacter walker, AbilityTuningData tuning)
    {
        if (walker.Path is not { } path) return false;
        var nodes = path.Path;
        var (at, from) = (walker.Node, walker.Position);
        var i = walker.CurrentPathIndex;
        // The path may still point at the node on which the walker stands; skipping it saves a
        // step of the budget.
        if (i < nodes.Count && nodes[i] == at) i++;
        var (level, arrived) = (false, false);
        // ProjectileTiming is the budget of steps for one tick. The extra cost of climbing is
        // added after a step has begun, so with a budget of 6 and 5 used, a climb is still
        // completed.
        for (var used = 0; used < tuning.ProjectileTiming && !arrived; used++, i++)
        {
            if (i >= nodes.Count) break;
            var next = nodes[i].Position;
            // A straight part ends where the height changes. The part so far is struck before the
            // direction turns, because a single line from start to end would cut the corner and
            // miss those on the way.
            if (!level || next.y != from.y)
            {
                if (next.y != from.y)
                {
                    if (level) HitAlong(at.Position);
                    used += AdditionalVerticalCost;
                }
                level = next.x != from.x;
                if (level) HitAlong(at.Position);
            }
            at = nodes[i];
            arrived = next == walker.TargetPosition;
        }
        // Strikes the last part, which no turn has closed. The walker itself is moved once, after
        // all the strikes.
        HitAlong(at.Position);
        if (walker.Node != at) CombatEvents.Move(walker, at, SpecialMovementType.None, true);
        // The index points to the first node not yet visited, where the next tick goes on.
        walker.CurrentPathIndex = i;
        return !arrived && i < nodes.Count;

        void HitAlong(Int3 to)
        {
            CombatantAI.TargetsInPath(walker, tuning, from, to, WraithWalkHit);
            // The next part begins where this one ended, so the parts join without a gap.
            from = to;
        }
    }
}
