/*
 * Moves a character along its path, one node per call of DoMovementPhase. The first call of a turn
 * counts down the pause after a climb, looks for obstacles and works out how many steps the turn
 * allows; later calls use up the rest. A step either succeeds in StepTo or ends in HandleBlock,
 * which picks a detour, starts passing through others or lets the character wait. Blocked steps
 * usually set requestPathfinding, so that the next path request starts from the new navigation
 * target.
 */
using XnaGeometry;

namespace ZarnCore;

public sealed partial class CombatCharacter
{
    const int Step = AStarInterface.NodeDistance;
    const int PauseAfterClimb = 4;
    /// <summary>
    /// The counter is compared before it is raised, so the haste comes on the sixteenth idle turn
    /// in a row.
    /// </summary>
    const int IdleTurnsBeforeHaste = 15;
    const int BlockedTurnsBeforeNotice = 4;

    /// <summary>How many nodes ahead a rallied character checks its path for hatches.</summary>
    const int HatchLookAhead = 6;

    /// <summary>The lanes that hatches lie in.</summary>
    const int DeepestHatchLane = 8;

    const int WidestSearch = 400;

    /// <summary>
    /// Passed by reference to the speed calculation every turn, so it carries over from one turn to
    /// the next.
    /// </summary>
    int speedCounter;
    int movesRemainingThisTurn;
    int outOfCombatCounter;
    /// <summary>
    /// Turns left to rest after a climb. While it isn't 0 no step is made, and CanAct is false
    /// unless an ability is being executed.
    /// </summary>
    int verticalMovementCounter;
    /// <summary>
    /// Counts failed attempts since the last step. Reset also sets it back to 0.
    /// </summary>
    int blockedMovementCounter;

    public bool HasMovesRemainingThisTurn => movesRemainingThisTurn > 0;

    /// <summary>
    /// Raiders with other target types leave obstacles alone. StepTo turns Engaged into Enemy, so
    /// the check applies again after a step.
    /// </summary>
    bool CheckForObstacleTargetType => TargetType is TargetType.Objective or TargetType.Enemy or TargetType.Rally or TargetType.Assist;

    /// <summary>
    /// Makes at most one step. Returns true if the character has moved and has steps left. Abilities that move the character force the
    /// step.
    /// </summary>
    public bool DoMovementPhase(bool initialIteration, bool forceMovement)
    {
        // Counted down before the exits below, so the rest after a climb also runs out while the
        // character can't move. Set to 4 by a climb, it reaches 0 in the fourth turn after it, and
        // only then is the next step possible.
        if (initialIteration) verticalMovementCounter = Math.Max(0, verticalMovementCounter - 1);
        if (!CombatStats.CanMove || SkipRepath)
        {
            // SkipRepath costs one movement phase and is used up here. Forgetting the blocker
            // makes the next encounter count as a first one.
            blockingCharacter = 0;
            SkipRepath = false;
            return false;
        }
        if (initialIteration)
        {
            UpdateOutOfCombatCounter();
            CheckForObstacles();
        }
        // A forced move skips the checks in WantsToMove, but UpdateMovement still stops it when no
        // path or no steps are left.
        if ((forceMovement || WantsToMove(initialIteration)) && UpdateMovement(initialIteration)) return true;
        NoBehaviorOnFirstTurn = false;
        movesRemainingThisTurn = 0;
        return false;
    }

    /// <summary>
    /// A character whose ability is ready stands still and gives up its path. One that passes
    /// through others keeps walking, since it may share a node at that moment.
    /// </summary>
    bool WantsToMove(bool initialIteration)
    {
        if ((!initialIteration && !HasMovesRemainingThisTurn) || !CanDoTurn || Dead || IsExecutingAbility) return false;
        if (PassingThrough || !CurrentAbility.IsReady(this, true)) return true;
        AStarInterface.ReleasePath(this);
        return false;
    }

    bool UpdateMovement(bool initialIteration)
    {
        var delay = 0;
        if (initialIteration)
        {
            if (BehaviorStatus == BehaviorStatus.Rallied) JoinPathOfRallyLeader();
            // Only the first call of a turn gets a delay; further steps in the same turn have a
            // delay of 0.
            movesRemainingThisTurn = CombatSpeed.CalculateSimSpeed(CombatStats.SpeedGear, ref speedCounter, out delay);
        }
        if (Path is null || movesRemainingThisTurn == 0)
        {
            if (PassingThrough && Path is null) SettleAfterPassingThrough();
            return false;
        }

        var next = NextPathNode;
        // A path may begin with the node the character already stands on, which would otherwise
        // cost a step.
        if (next == Node)
        {
            CurrentPathIndex++;
            next = NextPathNode;
        }
        if (next is not null)
        {
            var free = CombatUtilities.CanOccupyLocation(this, next, out var blocker);
            // An occupied node is entered only while passing through, and no node at all during
            // the rest after a climb, even a free one.
            if ((free || (PassingThrough && CanOccupyWithPassThrough(next))) && verticalMovementCounter == 0)
            {
                StepTo(next, free, delay);
                return HasMovesRemainingThisTurn;
            }
            HandleBlock(next, blocker);
        }
        ActionDelay = 0;
        // A rallied character that is blocked keeps its path and tries again, unless it has
        // reached the end. Everyone else asks for a new one.
        requestPathfinding |= BehaviorStatus != BehaviorStatus.Rallied || NextPathNode is null;
        blockedMovementCounter++;
        return false;
    }

    void StepTo(GraphNode node, bool free, int delay)
    {
        // Has to be worked out before the move event, while Position is still compared as the node
        // being left.
        var climbs = node.Position.y != Position.y;
        blockedMovementCounter = 0;
        CurrentPathIndex++;
        // Passing through ends on the first free node after an occupied one, or with a climb to a
        // free node. Free nodes before the first occupied one don't end it, or the character would
        // stop short of the crowd.
        if (!free) clearPassingThroughOnMove = true;
        else if (clearPassingThroughOnMove || climbs) PassingThrough = clearPassingThroughOnMove = false;
        BlockingHatch = blockingCharacter = 0;
        CombatEvents.Move(this, node, SpecialMovementType.None, IsExecutingAbility);
        if (climbs) verticalMovementCounter = PauseAfterClimb;
        ActionDelay = delay;
        if (TargetType == TargetType.Engaged) TargetType = TargetType.Enemy;
        movesRemainingThisTurn--;
    }

    void HandleBlock(GraphNode node, Combatant? blocker)
    {
        // Either an obstacle is in the way or the character is resting after a climb. Nobody can
        // be walked around, so only a hatch is noted.
        if (blocker is null || verticalMovementCounter != 0)
        {
            if (ObstacleAt(node.Position) is { IsHatch: true } hatch) BlockingHatch = hatch.Id;
            blockingCharacter = 0;
            return;
        }
        if (blocker == TargetCombatant)
        {
            NavigateToNearestNodeInRange(node.Position);
            return;
        }
        if (!IsNewObstruction(blocker)) return;
        blockingCharacter = blocker.Id;
        // Two characters block each other: this one waits for a turn, so that they don't both step
        // aside at once.
        if (blocker is CombatCharacter other && other.blockingCharacter == Id) SkipRepath = true;
        UpdateNavigationTargetPosition(node.Position);
    }

    /// <summary>The first time a combatant is in the way, the character walks around it; the second time it tries to pass.</summary>
    bool IsNewObstruction(Combatant blocker)
    {
        // On the way to an objective, only a stationary combatant of the own team can lead to
        // passing through; for anything else the character looks for a way around.
        if (TargetType == TargetType.Objective && (blocker.Type != CombatantType.Stationary || blocker.TeamId != TeamId)) return true;
        // StepTo clears blockingCharacter, so the same id here means that no step was made since
        // the last encounter.
        if (blockingCharacter != blocker.Id || BlockingObstacleInPath(out _)) return true;
        if (!FindValidPassThroughTarget(TargetPosition, CurrentAbility.TuningData.Range)) return true;
        PassingThrough = true;
        return false;
    }

    void JoinPathOfRallyLeader()
    {
        // Once the paths are joined TargetCombatant is null, so this returns early until a new
        // target is set.
        if (Path is null || TargetCombatant is not CombatCharacter { Path: { } leadersPath } leader || leader.TeamId != TeamId) return;
        if (!AStarInterface.CombinePaths(Path, leadersPath)) return;
        TargetCombatant = null;
        TargetPosition = navigationTargetPosition = leader.TargetPosition;
    }

    /// <summary>The target itself is in the way: walks to the nearest free node in range of it.</summary>
    void NavigateToNearestNodeInRange(Int3 centre)
    {
        for (var k = 1; k <= CurrentAbility.TuningData.Range; k++)
        {
            // Tries places at growing distance k, counted in nodes along x and z together, and
            // only in the lane of the centre or towards z = 0. For k = 2 the order is two left,
            // two right, two forward, then one forward with one left or right. If nothing is free,
            // the old navigation target stays.
            if (Try(-k, 0) || Try(k, 0) || Try(0, k)) return;
            for (var i = 1; i < k; i++)
                if (Try(i - k, i) || Try(k - i, i)) return;
        }

        bool Try(int right, int forward)
        {
            var place = centre + new Int3(right, 0, -forward) * Step;
            if (place.x < 0 || place.x > WidestSearch || place.z < 0) return false;
            if (AStarInterface.NodeAt(place) is not { } node || !CombatUtilities.CanOccupyLocation(this, node)) return false;
            navigationTargetPosition = place;
            return true;
        }
    }

    /// <summary>A hatch blocks the way down: walks to a place behind it.</summary>
    void UpdateNavigationTargetPosition(Int3 blocked)
    {
        // Only a blocked step downwards concerns hatches here.
        if (blocked.y >= Position.y) return;
        var inFront = blocked - new Int3(0, 0, Step);
        if (ObstacleAt(inFront) is { } hatch
            && AStarInterface.GetClosestNavigableNode(inFront) is { } node
            && !hatch.CanOccupyNode(this, node))
        {
            navigationTargetPosition = hatch.FindUnoccupiedLocationBehindHatch();
        }
    }

    /// <summary>Raiders attack obstacles in their way.</summary>
    void CheckForObstacles()
    {
        if (!IsAttacker || Path is null || !CheckForObstacleTargetType) return;
        if (ObstacleAt(Position - new Int3(0, 0, Step)) is { } inFront) SetTarget(inFront, false, false);
        else if (BlockingObstacleInPath(out var obstacle) && obstacle is not null) SetTarget(obstacle, false, false);
    }

    /// <summary>
    /// For defenders the result can be true with no blocker, since they only test the node. For
    /// attackers a blocker is given whenever it is true.
    /// </summary>
    bool BlockingObstacleInPath(out Combatant? blocker)
    {
        blocker = null;
        if (Path is not { Path: var nodes }) return false;
        var height = Position.y;
        // The last node is left out, as it is the goal itself.
        for (var i = CurrentPathIndex + 1; i < nodes.Count - 1; i++)
        {
            var at = nodes[i].Position;
            if (!IsAttacker)
            {
                if (nodes[i].BlocksEverybody) return true;
                continue;
            }
            // On another height the lane is limited to 8, where a hatch can still be found: a node
            // at z = 12 is looked up at z = 8.
            var lane = at.y == height ? at.z : Math.Min(at.z, (short)DeepestHatchLane);
            if (ObstacleAt(new(at.x, at.y, lane)) is not { } obstacle)
            {
                height = at.y;
                continue;
            }
            if (obstacle == TargetCombatant) return false;
            // A rallied character that merely walks across a hatch on its own floor doesn't have
            // to break it.
            if (TargetType == TargetType.Rally && obstacle.IsHatch && !ChangesHeight(nodes, i, height)) continue;
            blocker = obstacle;
            return true;
        }
        return false;
    }

    static bool ChangesHeight(List<GraphNode> nodes, int from, short height)
    {
        // Checks five nodes including the one at the hatch: from index 10, those from 10 to 14.
        for (var i = from; i < Math.Min(from + HatchLookAhead - 1, nodes.Count); i++)
            if (nodes[i].Position.y != height) return true;
        return false;
    }

    void UpdateOutOfCombatCounter()
    {
        if (!IsAttacker || !OutOfCombat)
        {
            outOfCombatCounter = 0;
            return;
        }
        if (outOfCombatCounter++ == IdleTurnsBeforeHaste)
            Accessors.Sim!.StatusEffectManager.CreateSimpleStatusEffect(Id, this, StatusBehaviorID.HasteOutOfCombat, 0, 0);
    }

    public void DoRenderingNotificationPhase()
    {
        // Tested for equality, so a counter that goes on rising doesn't report the same blockage
        // again.
        if (blockedMovementCounter == BlockedTurnsBeforeNotice) CombatEvents.MovementBlocked(this);
    }

    static StationaryCombatant? ObstacleAt(Int3 position) =>
        Accessors.Sim!.ObstacleCache.GetStationaryCombatant(position) is { IsObstacle: true } obstacle ? obstacle : null;
}
