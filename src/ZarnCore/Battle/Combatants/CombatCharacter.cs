/*
 * Holds the state of a walking or flying combatant and decides when it needs a new path.
 * RequestPathfinding runs once a turn: it updates the target, drops the path if the character
 * should stand still, and otherwise sends a request whose answer comes back through
 * onPathComplete. The movement phase then follows Path from CurrentPathIndex. The flag
 * requestPathfinding links both sides, as blocked steps, resets and new targets set it and a
 * request clears it.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>A combatant that walks or flies. It requests a path to its target and follows it step by step.</summary>
public sealed partial class CombatCharacter : Combatant
{
    /// <summary>
    /// Both limits are compared with a squared distance: a leader 2 away (4) is too near, one 3
    /// away (9) is followed, and 16 (256) is the furthest allowed.
    /// </summary>
    const int NearestLeader = 5;
    const int FurthestLeader = 256;
    const int TargetHeight = 2 * AStarInterface.NodeDistance;

    readonly Action<ABPath> onPathComplete;
    bool requestPathfinding;
    /// <summary>
    /// Where the path leads. It can differ from TargetPosition, for instance when the character
    /// steps aside or goes behind a hatch.
    /// </summary>
    Int3 navigationTargetPosition;
    /// <summary>
    /// Kept until a step is made or movement is skipped, because PathPenalties and IsNewObstruction
    /// both depend on the last blocker.
    /// </summary>
    int blockingCharacter;

    public CombatCharacter() => onPathComplete = path => AStarInterface.ProcessReturnedPath(this, path);

    public ABPath? Path { get; set; }

    /// <summary>The index of the last node of the path that was reached.</summary>
    public int CurrentPathIndex { get; set; }

    /// <summary>The id of the character that blocked the last step, or 0.</summary>
    public int BlockingCharacter => blockingCharacter;

    /// <summary>The id of the hatch that blocked the last step, or 0.</summary>
    public int BlockingHatch { get; set; }

    /// <summary>Set by abilities that move the character, so that it keeps its path.</summary>
    public bool AllowPathDuringAbility { get; set; }

    /// <summary>
    /// Null without a path and also on its last node, so callers can't tell the two apart by this
    /// alone.
    /// </summary>
    public GraphNode? NextPathNode => Path is { } path && CurrentPathIndex + 1 < path.Path.Count ? path.Path[CurrentPathIndex + 1] : null;

    bool IsAttacker => TeamId == Constants.AttackerTeamID;

    public new CharacterRow Rules => (CharacterRow)base.Rules;
    public override short LoSEyeHeight => (short)(Rules.EyeHeight * AStarInterface.NodeDistance);
    public override short LoSTargetHeight => TargetHeight;

    /// <summary>
    /// While passing through others only basic abilities are allowed. The rest after a climb
    /// prevents acting too, but doesn't interrupt an ability that has begun.
    /// </summary>
    public override bool CanAct =>
        !(PassingThrough && !IsBasic(CurrentAbility)) && (verticalMovementCounter == 0 || IsExecutingAbility) && base.CanAct;

    /// <summary>
    /// An ability in progress doesn't prevent another one unless it has the option CannotChain.
    /// </summary>
    public override bool CanActivateAbility =>
        CanDoTurn && CombatStats.CanAct && TriggeredAbility is null && !IsWaitingToStart
        && !(IsExecutingAbility && CurrentAbility.HasOption(AbilityOptions.CannotChain));

    /// <summary>Abilities from cards aren't basic ones.</summary>
    public override bool IsBasic(AbilityRow ability) => !ability.IsCast;

    /// <summary>
    /// Clears the movement state so that nothing is carried over from an earlier use of the object.
    /// The passing state is cleared in Deinit instead.
    /// </summary>
    public override void Init(in CombatantInfo info)
    {
        speedCounter = movesRemainingThisTurn = outOfCombatCounter = verticalMovementCounter = blockedMovementCounter = 0;
        CurrentPathIndex = blockingCharacter = BlockingHatch = 0;
        AllowPathDuringAbility = false;
        base.Init(info);
    }

    public override void Deinit()
    {
        PassingThrough = clearPassingThroughOnMove = false;
        base.Deinit();
        AStarInterface.ReleasePath(this);
    }

    /// <summary>
    /// Drops the path and asks for a new one. The blocker is kept, so that the next request can
    /// still take it into account.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        AStarInterface.ReleasePath(this);
        blockedMovementCounter = 0;
        requestPathfinding = true;
    }

    public override void DoAbilityPhase()
    {
        base.DoAbilityPhase();
        // A character stands still during an ability, unless the ability itself moves it along the
        // path.
        if (IsExecutingAbility && !AllowPathDuringAbility) AStarInterface.ReleasePath(this);
    }

    public override int ProcessDamageAmount(Combatant? source, int amount, int abilityId, int abilityType)
    {
        var result = base.ProcessDamageAmount(source, amount, abilityId, abilityType);
        // Judged by the processed result, so a hit that comes out as 0 doesn't interrupt the time
        // out of combat.
        if (result > 0) outOfCombatCounter = 0;
        return result;
    }

    public override void ResetTarget(bool interrupt)
    {
        base.ResetTarget(interrupt);
        Reset();
        navigationTargetPosition = TargetPosition;
    }

    public override void SetTarget(Int3 point)
    {
        base.SetTarget(point);
        navigationTargetPosition = point;
    }

    /// <summary>
    /// Also accepts a hero that is being followed; otherwise the target set by Follow would not
    /// count as valid for an objective.
    /// </summary>
    public override bool ValidObjectiveTarget(Combatant target) => base.ValidObjectiveTarget(target) || ValidLeadingHero(target, false);

    /// <summary>Does nothing while the character passes through others.</summary>
    public override bool UpdateTarget()
    {
        if (PassingThrough) return TargetUpdated;
        var before = navigationTargetPosition;
        var changed = base.UpdateTarget();
        // Compared with the navigation target, so a leader who has moved on causes a new path, but
        // one at the same place doesn't.
        if (TargetType == TargetType.Objective && PathObjectiveSeekingHero()) changed |= TargetPosition != before;
        if (!IsExecutingAbility && !CombatStats.SkipTargeting && CurrentAbility == PrimaryBasic && !PriorityTargeting
            && IsHero && TargetType != TargetType.Engaged && IsAttacker)
            CombatantAI.UpdateTargetFromHeroAllies(this, PrimaryTargeting, PrimaryBasic.TuningData);
        requestPathfinding |= changed;
        // Without a change the navigation target is left alone, so a detour chosen after a blocked
        // step survives this call.
        if (changed) navigationTargetPosition = TargetPosition;
        return changed;
    }

    /// <summary>Called once a turn: looks for a target and requests a path to it. Returns true if an answer will follow.</summary>
    public bool RequestPathfinding()
    {
        UpdateTarget();
        // During an ability the path stays only if the ability moves the character. Otherwise a
        // ready ability means that the target can be dealt with from here and no walking is
        // needed.
        if (IsExecutingAbility ? !AllowPathDuringAbility : CurrentAbility.IsReady(this, true))
        {
            requestPathfinding = false;
            AStarInterface.ReleasePath(this);
        }
        if (!SkipRepath && requestPathfinding) return RequestPathToTarget();
        // Reached with the flag still set when SkipRepath holds the request back. With a path the
        // wish is dropped and the old path goes on; without one it is kept for the next turn.
        requestPathfinding &= Path is null;
        return false;
    }

    public bool RequestPathToTarget()
    {
        AStarInterface.ReleasePath(this);
        CurrentPathIndex = 0;
        requestPathfinding = false;
        // Already there: the path stays released and no answer will come.
        if (navigationTargetPosition == Position) return false;
        AStarInterface.RequestPath(this, navigationTargetPosition, onPathComplete, PathPenalties());
        return true;
    }

    ObstaclePenaltyType PathPenalties()
    {
        if (!IsAttacker)
            return TargetType == TargetType.Patrol ? ObstaclePenaltyType.NoneWithCharacters : ObstaclePenaltyType.AttackerAndDefender;
        // Applies only as long as nobody is in the way. After a block the behaviour decides, so
        // that the new path can differ from the one that failed.
        if (blockingCharacter == 0 && TargetCombatant is { IsObjective: true }) return ObstaclePenaltyType.AttackerNoCharacters;
        return BehaviorStatus switch
        {
            BehaviorStatus.Rallied => ObstaclePenaltyType.None,
            BehaviorStatus.Taunted when !PriorityTargeting && blockingCharacter != 0 => ObstaclePenaltyType.NoneWithCharacters,
            BehaviorStatus.Taunted => ObstaclePenaltyType.None,
            _ => ObstaclePenaltyType.AttackerOnly,
        };
    }

    /// <summary>Heroes on the way to an objective follow the leading hero.</summary>
    bool PathObjectiveSeekingHero()
    {
        // The hero being followed has moved since the target was set, so the target is set again
        // at its new place.
        if (TargetCombatant is { } current && ValidLeadingHero(current, false) && current.Position != TargetPosition)
        {
            Follow(current);
            return true;
        }
        if (!IsHero || !IsAttacker) return false;
        // A leader must be heading for an objective itself.
        if (Accessors.Sim!.TargetingManager.GetLeadingCombatant(this) is not { TargetType: TargetType.Objective } leader) return false;
        Follow(leader);
        return true;
    }

    void Follow(Combatant leader)
    {
        SetTarget(leader, false, true);
        // UpdateTarget looks for a leader only with this target type, so without it the hero would
        // stop following after one turn.
        TargetType = TargetType.Objective;
    }

    /// <summary>
    /// Whether a hero can be followed: neither too near nor too far, and if needed on the same floor or in the same stairwell.
    /// </summary>
    public bool ValidLeadingHero(Combatant? leader, bool lineOfSightCheck)
    {
        if (leader is not { IsActive: true, IsHero: true } || leader == this || leader.TeamId != TeamId || !IsHero) return false;
        var (own, other) = (Position, leader.Position);
        if (AStarInterface.SquareDistance(own, other) is < NearestLeader or > FurthestLeader) return false;
        if (!lineOfSightCheck || own.y == other.y) return true;
        var (ownCell, otherCell) = (GridSpaceConvertor.FromWorldSpace(own), GridSpaceConvertor.FromWorldSpace(other));
        // On different heights the hero has to be in a stairwell, with the leader in the same
        // column and at most one floor away.
        return Grid.Instance.Cell(ownCell).HasProperty(GridCell.PropertiesMasks.Stairwell)
            && ownCell.x == otherCell.x && Math.Abs(ownCell.y - otherCell.y) <= 1;
    }

    public void SetNodeOccupation(bool occupies)
    {
        // Prevents the penalty from being added or removed twice. It belongs to the present Node,
        // so it has to be released while the character still stands on the node it took.
        if (occupies == OccupiesNavigationNode) return;
        OccupiesNavigationNode = occupies;
        AStarInterface.SetCharacterPenalty(Node, occupies, IsFlying);
    }
}
