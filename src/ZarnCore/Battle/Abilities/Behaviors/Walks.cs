/*
 * Behaviours in which the caster walks while its ability runs, and the helper they share.
 * SimpleMovement goes on in one direction leg by leg and strikes at intervals;
 * AbilityChainMovement runs to a place with its next ability already set. Both call Walks.Begin at
 * tick 0, then Walks.DoMovement at later ticks, and Walks.End when they clean up or are
 * interrupted. Begin and End change the walker's statuses by plus and minus one, so a new way out
 * of an ability has to keep them in balance.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>Walks along the floor and hits everything around at regular intervals.</summary>
public sealed class SimpleMovement : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.SimpleMovement;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (combatant is not CombatCharacter walker) return false;
        if (tick == 0) SetUp(walker, tuning);
        else
        {
            // Math.Max keeps the divisor from being 0. With a trigger time of 10 the strikes fall
            // on ticks 10, 20 and 30; with 0, on every tick from 1 on.
            if (tick % Math.Max(1, walker.AbilityTriggerTime) == 0) DoAuraAttack(walker, tuning, tick);
            // A tick without movement means that the leg is finished or blocked, so the next leg
            // is tried. If there is none, the walker is switched off.
            if (!Walks.DoMovement(walker) && !SetupTargetPosition(walker, tuning))
            {
                walker.IsActive = false;
                return false;
            }
        }
        if (!tuning.HasOption(AbilityOptions.ConstantDuration) && tick >= tuning.Duration - 1) CleanUp(walker);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) { }

    public override Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationInRoom(combatant, location, tuning);

    /// <summary>
    /// DoAction refuses combatants that aren't CombatCharacters, so the cast holds for those that
    /// have begun to walk.
    /// </summary>
    public override void OnInterrupt(Combatant combatant) => CleanUp((CombatCharacter)combatant);

    static void SetUp(CombatCharacter walker, AbilityTuningData tuning)
    {
        Walks.Begin(walker);
        SetupTargetPosition(walker, tuning);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
    }

    static void CleanUp(CombatCharacter walker)
    {
        Walks.End(walker);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
    }

    /// <summary>Returns false if there is no way to go on.</summary>
    static bool SetupTargetPosition(CombatCharacter walker, AbilityTuningData tuning)
    {
        // A taunted walker keeps the target it has. Returning true lets the ability go on although
        // no new leg was set.
        if (walker.BehaviorStatus == BehaviorStatus.Taunted) return true;
        var position = walker.Position;
        // The sign gives the direction: a Range of 5 to the left makes a leg of minus 5 node
        // distances along x. Any direction other than Left counts as right.
        var leg = tuning.Range * AStarInterface.NodeDistance * (tuning.BehaviorDirection == (int)MovementDirection.Left ? -1 : 1);
        var end = CombatUtilities.GetUnblockedPositionInDirection(position, new(position.x + leg, position.y, position.z));
        if (end == position) return false;
        walker.SetTarget(end);
        return true;
    }

    static void DoAuraAttack(CombatCharacter walker, AbilityTuningData tuning, int tick)
    {
        // The first strike, where tick equals the trigger time, sends no event. With a trigger
        // time of 10 the events begin at tick 20.
        if (walker.AbilityTriggerTime < tick) CombatEvents.AbilityTriggerTime(walker, 0, tuning.Rules.Index, tuning.Duration);
        var position = walker.Position;
        if (tuning.AoERange > 0) CombatantAI.GetAoETargets(walker, position, tuning, null, Hit);
        CombatResolution.ResolveSpecialCombat(walker, tuning);
        CombatResolution.ResolveSpawning(walker, tuning, position, InRoom);
    }
}

/// <summary>Runs to a place and starts another ability there.</summary>
public sealed class AbilityChainMovement : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.AbilityChainMovement;

    /// <summary>The run begins in its second tick, and only its end lets the runner act again.</summary>
    public override int MinimumDuration => 2;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (combatant is not CombatCharacter walker) return false;
        // Tick 0 is kept for Prepare, so the run starts at tick 1 at the earliest, even with a
        // trigger time of 0.
        var begin = Math.Max(1, walker.AbilityTriggerTime);
        if (tick == 0) Prepare(walker, tuning);
        if (tick == begin && tuning.CanDamage(TargetValidations.Self)) CombatResolution.ApplySelfDamage(walker, tuning);
        if (tick < begin) return true;

        // Squared, because DoMovement compares squared distances: an AoERange of 2 lets the runner
        // stop at a squared distance of 4 or less.
        var radius = tuning.AoERange * tuning.AoERange;
        var arrived = Walks.DoMovement(walker, radius);
        // The run ends on arrival or at the last tick, whichever comes first. The result is false
        // on arrival and true if the time ran out on the way.
        if (!arrived && tick < walker.AbilityDuration - 1) return true;
        CleanUp(walker);
        // Takes back the shield that Prepare gave. Both depend on the same option, so the plus and
        // minus cancel out.
        if (tuning.HasOption(AbilityOptions.CannotInterupt)) walker.CombatStats.Status.ApplyBody(BodyStatus.MindShield, -1);
        return !arrived;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (Tables.Abilities.Find(tuning.SpawnID) is not { } next) return;
        // The next ability's behaviour chooses the targets, but it works with this ability's
        // tuning. An unknown SpawnID reports nothing.
        Accessors.Sim!.AbilityManager.GetAbilityBehaviorByID(next.BehaviorType)?.GetTargets(caster, location, tuning, report);
    }

    /// <summary>
    /// An ability that can't be interrupted keeps its shield to the end, so it isn't removed here. The following ability starts anyway.
    /// </summary>
    public override void OnInterrupt(Combatant combatant) => CleanUp((CombatCharacter)combatant);

    void Prepare(CombatCharacter walker, AbilityTuningData tuning)
    {
        // Begin resets the walker, so the target and the rally state are set after it.
        Walks.Begin(walker);
        walker.SetTarget(GetAbilityLocation(walker, walker.AbilityLocation, tuning));
        walker.TargetType = TargetType.Rally;
        walker.CombatStats.Status.ApplyBehavior(BehaviorStatus.Rallied);
        if (tuning.HasOption(AbilityOptions.CannotInterupt)) walker.CombatStats.Status.ApplyBody(BodyStatus.MindShield, 1);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
        // The next ability is set before the run, not on arrival, which is why it follows even if
        // the run is interrupted.
        if (Tables.Abilities.Find(tuning.SpawnID) is { } next)
            walker.SetAbility(CombatAbilityManager.AbilityKey(next, tuning.Level), walker.Position);
    }

    static void CleanUp(CombatCharacter walker)
    {
        Walks.End(walker);
        walker.CombatStats.Status.RemoveBehavior(BehaviorStatus.Rallied);
        CombatEventsAbilityStatusChanged.SendMessage(walker);
    }
}

/// <summary>Shared by abilities that make the caster walk.</summary>
static class Walks
{
    /// <summary>
    /// A squared distance is at least 0, so it can't come down to this radius, and the walk ends
    /// when there are no more steps.
    /// </summary>
    const int Nowhere = -1;

    public static void Begin(CombatCharacter walker)
    {
        walker.AbilityTrackingData.Clear();
        walker.Reset();
        walker.AllowPathDuringAbility = true;
        walker.CombatStats.Status.ApplyBody(BodyStatus.MovementSpeed, 1);
    }

    public static void End(CombatCharacter walker)
    {
        walker.Reset();
        walker.AllowPathDuringAbility = false;
        walker.CombatStats.Status.ApplyBody(BodyStatus.MovementSpeed, -1);
    }

    /// <summary>Makes all steps of this tick. Returns whether the character has moved.</summary>
    public static bool DoMovement(CombatCharacter walker)
    {
        // Only the two positions are compared, so a walker that ends the tick where it began
        // counts as not having moved.
        var start = walker.Position;
        DoMovement(walker, Nowhere);
        return walker.Position != start;
    }

    /// <summary>Makes the steps of this tick, but stops when the character is close enough to the target.</summary>
    public static bool DoMovement(CombatCharacter walker, int squareRadius)
    {
        for (var first = true; ; first = false)
        {
            var moves = walker.DoMovementPhase(first, true);
            // The distance is checked before the result of the phase, so a last step that brings
            // the walker close enough still counts as arrival.
            if (AStarInterface.SquareDistance(walker.Position, walker.TargetPosition) <= squareRadius) return true;
            if (!moves) return false;
        }
    }
}
