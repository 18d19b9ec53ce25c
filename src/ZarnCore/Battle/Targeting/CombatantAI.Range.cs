/*
 * Finds the combatants that an ability can reach, then either picks one of them or runs an action
 * on those that pass. The searches start from GetAbilityTargets, which narrows the simulation's
 * combatants by team, and then test each candidate by distance, box or room. Ranges and heights
 * are in nodes, while positions are in world units. The loops go by index and read Count anew on
 * each turn, so an action that changes a list while it is walked raises no enumerator error. Only
 * GetAoETargets sorts, and only for abilities with a target limit, using lists and a sort origin
 * kept per thread.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public static partial class CombatantAI
{
    /// <summary>For ranges and heights: no limit.</summary>
    const int Unlimited = Constants.MaxRange;

    const TargetValidations Enemies = TargetValidations.EnemyCharacter | TargetValidations.EnemyObject;
    const TargetValidations Allies =
        TargetValidations.AllyCharacter | TargetValidations.AllyObject | TargetValidations.Self | TargetValidations.Creator;

    /// <summary>Lists for sorting. Each search that is started by a hit of another one needs its own.</summary>
    [ThreadStatic] static Stack<List<Combatant>>? sortLists;
    /// <summary>
    /// Both comparisons depend on this because they are handed only the two combatants, so it must
    /// be set right before a sort. A nested search may overwrite it afterwards, since nothing reads
    /// it once the sort is done.
    /// </summary>
    [ThreadStatic] static Int3 sortFrom;

    /// <summary>
    /// The lambda reads byDistance when it is called, not when it is created, so it doesn't matter
    /// that the field below is initialised later.
    /// </summary>
    static readonly Comparison<Combatant> byHealthThenDistance = (a, b) =>
        a.CombatStats.Health != b.CombatStats.Health ? a.CombatStats.Health.CompareTo(b.CombatStats.Health) : byDistance!(a, b);
    static readonly Comparison<Combatant> byDistance = (a, b) =>
        AStarInterface.SquareDistance(a.Position, sortFrom).CompareTo(AStarInterface.SquareDistance(b.Position, sortFrom));

    /// <summary>
    /// With neither flag set TargetsOf gives null, and this falls back to the full combatant list.
    /// GetAbilityTargets passes the null on instead, so its callers have to check for it.
    /// </summary>
    public static List<Combatant> GetTargetingTargets(Combatant caster, TargetingBehaviors targeting) =>
        TargetsOf(caster.TeamId, Has(targeting, TargetingBehaviors.Enemy), Has(targeting, TargetingBehaviors.Ally))
        ?? Accessors.Sim!.State.Combatants;

    /// <summary>The combatants that the ability can affect, or null if there are none.</summary>
    public static List<Combatant>? GetAbilityTargets(int casterTeam, AbilityTuningData tuning)
    {
        var enemies = tuning.CanDamage(Enemies);
        var allies = tuning.CanDamage(Allies);
        if (tuning.SpawningType == AbilitySpawnType.StatusEffect)
        {
            enemies |= tuning.CanApplyStatus(Enemies);
            // For a status effect, enemies being true sets allies as well, so TargetsOf then
            // returns the full combatant list and not one team's.
            allies |= enemies || tuning.CanApplyStatus(Allies);
        }
        return TargetsOf(casterTeam, enemies, allies);
    }

    static List<Combatant>? TargetsOf(int team, bool enemies, bool allies)
    {
        var state = Accessors.Sim!.State;
        if (enemies && allies) return state.Combatants;
        if (!enemies && !allies) return null;
        // Reads as (team == AttackerTeamID) == allies. An attacker looking for allies gives true
        // == true and a defender looking for enemies gives false == false, so both get Attackers;
        // the two mixed cases get Defenders. This works only because the lines above leave exactly
        // one flag set.
        return team == Constants.AttackerTeamID == allies ? state.Attackers : state.Defenders;
    }

    /// <summary>The area is round if its height is unlimited, else a box; the lane doesn't matter.</summary>
    public static bool InAoERange(Int3 reference, Int3 target, int range, int height, int minimum)
    {
        // Here the minimum is a straight-line radius, while in the box below it is compared with
        // the sum of both axes.
        if (height >= Unlimited) return InRange(reference, target, range, minimum);
        // Integer division drops part nodes, so a gap of 3.9 nodes counts as 3 and is still within
        // range 3. With range 3, height 2 and minimum 4, a target 2 across and 2 up passes, but
        // one 3 across on the same level fails, as 3 + 0 is below 4.
        var x = Math.Abs((short)(target.x - reference.x)) / AStarInterface.NodeDistance;
        var y = Math.Abs((short)(target.y - reference.y)) / AStarInterface.NodeDistance;
        return x <= range && y <= height && x + y >= minimum;
    }

    /// <summary>
    /// Measures to the target's closest point and not to its Position, so a wide target can be in
    /// the area while its Position is outside.
    /// </summary>
    public static bool InAoERange(Int3 reference, Combatant target, AbilityTuningData tuning, bool ignoreMinimum) =>
        InAoERange(reference, target.GetClosestPoint(reference), tuning.AoERange, tuning.AoEHeight, ignoreMinimum ? 0 : tuning.MinRange);

    public static bool InRange(Int3 reference, Int3 target, int range, int minimum)
    {
        // An unlimited range skips the minimum too. Otherwise both bounds are squared to match the
        // squared distance and are inclusive: minimum 3 and range 5 accept 9 to 25.
        if (range == Unlimited) return true;
        var distance = AStarInterface.SquareDistance(reference, target);
        return distance >= minimum * minimum && distance <= range * range;
    }

    public static bool InAbilityRange(Combatant caster, Combatant target, AbilityTuningData tuning) =>
        InAbilityRange(caster, target.GetClosestPoint(caster.Position), tuning);

    /// <summary>
    /// A vertical teleport needs only a shared room and ignores range and minimum. In the default
    /// case Range gives the reach but the height still comes from AoEHeight, so an unlimited
    /// AoEHeight makes the reach round.
    /// </summary>
    public static bool InAbilityRange(Combatant caster, Int3 target, AbilityTuningData tuning) => tuning.BehaviorType switch
    {
        AbilityBehaviorID.VerticalRoomTeleport => InCasterRoom(caster, target),
        AbilityBehaviorID.RoomTargeted => InAbilityRangeByRoom(caster, target, tuning),
        _ => !(tuning.HasOption(AbilityOptions.RestrictToSameLevel) && target.y != caster.Position.y)
            && InAoERange(caster.Position, target, tuning.Range, tuning.AoEHeight, tuning.MinRange),
    };

    /// <summary>The area is as wide as the caster's room, and its height is the range in floors.</summary>
    public static bool InAbilityRangeByRoom(Combatant caster, Int3 target, AbilityTuningData tuning)
    {
        var position = caster.Position;
        var direction = (RoomTargetDirection)tuning.BehaviorDirection;
        // A target level with the caster passes for both directions, since only heights strictly
        // on the wrong side are refused.
        if (direction == RoomTargetDirection.Up && target.y < position.y) return false;
        if (direction == RoomTargetDirection.Down && target.y > position.y) return false;
        var cell = GridSpaceConvertor.RoomCellToNavNodeScaler;
        // A caster without a room is treated as if it stood in one a single column wide.
        var columns = Grid.Instance.CellVerified(caster.RoomGridPosition)?.Room?.GridSize.x ?? 1;
        // Half the room's width plus one node is measured to either side of the caster, not of the
        // room's centre. With 3 columns of 4 nodes that is 3 * 4 / 2 + 1 = 7. Range 0 still covers
        // one cell height, and range 1 covers two.
        return InAoERange(position, target, columns * cell.x / 2 + 1, cell.y * (tuning.Range + 1), 0);
    }

    public static bool InCasterRoom(Combatant caster, Combatant target) => InCasterRoom(caster, target.Position);

    /// <summary>
    /// Without a room for the caster the pattern fails and the result is false, so two cells that
    /// both lack a room don't count as the same room.
    /// </summary>
    public static bool InCasterRoom(Combatant caster, Int3 target) =>
        Grid.Instance.CellVerified(caster.RoomGridPosition)?.Room is { } room
        && Grid.Instance.CellVerified(GridSpaceConvertor.FromWorldSpace(target))?.Room == room;

    /// <summary>The combatant in the caster's range that is nearest to the position.</summary>
    public static Combatant? GetClosestCombatant(
        Combatant caster, Int3 position, AbilityTuningData tuning, AdditionValidation? validation = null)
    {
        Combatant? best = null;
        var bestDistance = int.MaxValue;
        if (GetAbilityTargets(caster.TeamId, tuning) is not { } candidates) return null;
        for (var i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (!tuning.IsValidTarget(caster, candidate) || !InAbilityRange(caster, candidate, tuning)) continue;
            // A missing validation yields null, which isn't equal to false, so the candidate
            // passes.
            if (validation?.Invoke(caster, candidate, tuning) == false) continue;
            // Range was tested from the caster, but nearness is measured from the given position.
            // On a tie the earlier candidate stays.
            var distance = AStarInterface.SquareDistance(candidate.Position, position);
            if (distance < bestDistance) (best, bestDistance) = (candidate, distance);
        }
        return best;
    }

    /// <summary>
    /// The enemy whose ability would do most damage to the caster; if equal, the one with more health, then the nearer one.
    /// </summary>
    /// <param name="useAoERange">Whether to look as far as the ability has an effect, or else as far as it can be used.</param>
    public static Combatant? GetMostPowerfulCombatant(Combatant caster, AbilityTuningData tuning, bool useAoERange = true)
    {
        Combatant? best = null;
        (int Power, int Health, int Closeness) bestRank = default;
        var position = caster.Position;
        if (GetAbilityTargets(caster.TeamId, tuning) is not { } candidates) return null;
        for (var i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            var at = candidate.Position;
            if (!tuning.IsValidTarget(caster, candidate)) continue;
            // InAoERange doesn't look at this option, so the level has to be compared here.
            if (tuning.HasOption(AbilityOptions.RestrictToSameLevel) && at.y != position.y) continue;
            if (!InAoERange(position, at, useAoERange ? tuning.AoERange : tuning.Range, tuning.AoEHeight, 0)) continue;
            var power = candidate.CurrentAbility.TuningData.GetPower(candidate.TeamId, caster);
            // Tuples compare item by item, and the distance is negated so that nearer ranks
            // higher: (40, 100, -9) beats (40, 100, -16).
            var rank = (power, candidate.CombatStats.Health, -AStarInterface.SquareDistance(position, at));
            // The null test lets the first candidate in whatever its rank; (0, 0, -9) would
            // otherwise lose to the default (0, 0, 0).
            if (best is null || rank.CompareTo(bestRank) > 0) (best, bestRank) = (candidate, rank);
        }
        return best;
    }

    /// <summary>
    /// Calls the action for all combatants in the area, the nearest first if the ability has a limit. Returns the number of hits.
    /// </summary>
    public static int GetAoETargets(
        Combatant caster, Int3 centre, AbilityTuningData tuning, AdditionValidation? validation, DoActionOnTarget action)
    {
        if (GetAbilityTargets(caster.TeamId, tuning) is not { } candidates) return 0;
        var hits = 0;
        // Stays null without a limit. Popping takes the list out of the stack, so a search started
        // by an action below can't get the same one. The stack is created on demand because each
        // thread starts with null.
        var found = tuning.TargetLimit < 1 ? null : (sortLists ??= []).TryPop(out var spare) ? spare : new(candidates.Capacity);
        for (var i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            if (!candidate.IsTargetable || !InAoERange(centre, candidate, tuning, caster.Type == CombatantType.Projectile)) continue;
            if (validation?.Invoke(caster, candidate, tuning) == false) continue;
            if (!tuning.HasOption(AbilityOptions.IgnoreLoS)
                && !InLineOfSight(centre, candidate.Position, caster, candidate, TargetingBehaviors.None))
            {
                continue;
            }
            // Without a limit the action runs at once, so its effects can influence the checks of
            // later candidates. With a limit all checks are finished before the first action.
            if (found is null) hits += action(caster, candidate, tuning);
            else found.Add(candidate);
        }
        if (found is null) return hits;

        // The order depends on the distance to the caster, even when the area's centre is
        // elsewhere.
        sortFrom = caster.Position;
        found.Sort(tuning.HasOption(AbilityOptions.LowestHealth) ? byHealthThenDistance : byDistance);
        // The limit is compared with the sum of what the actions return, so a target whose action
        // returns 0 doesn't use it up.
        for (var i = 0; i < found.Count && hits < tuning.TargetLimit; i++) hits += action(caster, found[i], tuning);
        // Cleared before it goes back, because the next search adds to the popped list without
        // emptying it.
        found.Clear();
        sortLists!.Push(found);
        return hits;
    }

    /// <summary>All combatants whose position is in the box. The limit counts targets, not hits.</summary>
    public static void GetNonCentralizedAoETargets(
        Combatant caster, (int Low, int High) x, (int Low, int High) y, AbilityTuningData tuning, DoActionOnTarget action)
    {
        if (GetAbilityTargets(caster.TeamId, tuning) is not { } candidates) return;
        var targets = 0;
        for (var i = 0; i < candidates.Count && (tuning.TargetLimit < 1 || targets < tuning.TargetLimit); i++)
        {
            var candidate = candidates[i];
            var at = candidate.Position;
            // Both ends of the box are inclusive and in world units. Neither line of sight nor
            // minimum range is checked here.
            if (!candidate.IsTargetable || at.x < x.Low || at.x > x.High || at.y < y.Low || at.y > y.High) continue;
            action(caster, candidate, tuning);
            targets++;
        }
    }

    /// <summary>The combatants that an attacker's ability would affect at a point, for the preview.</summary>
    public static int GetAoETargetsForAttackers(Int3 centre, AbilityTuningData tuning, DoActionOnTarget action)
    {
        if (GetAbilityTargets(Constants.AttackerTeamID, tuning) is not { } candidates) return 0;
        var hits = 0;
        for (var i = 0; i < candidates.Count && (tuning.TargetLimit < 1 || hits < tuning.TargetLimit); i++)
        {
            var candidate = candidates[i];
            if (!candidate.IsTargetable || !InAoERange(centre, candidate, tuning, false)) continue;
            if (tuning.HasOption(AbilityOptions.IgnoreLoS)
                || InLineOfSight(centre, candidate.Position, null, candidate, TargetingBehaviors.None))
            {
                // There is no caster in a preview, so the action must accept null for it. Targets
                // are taken in list order, without sorting.
                hits += action(null, candidate, tuning);
            }
        }
        return hits;
    }

    /// <summary>All combatants in the caster's range, in any order.</summary>
    public static int GetUnsortedTargets(
        Combatant caster, AbilityTuningData tuning, DoActionOnTarget action, AdditionValidation? validation = null)
    {
        if (GetAbilityTargets(caster.TeamId, tuning) is not { } candidates) return 0;
        var hits = 0;
        for (var i = 0; i < candidates.Count; i++)
        {
            var candidate = candidates[i];
            // Uses the reach of the ability from the caster and not its area of effect;
            // TargetLimit isn't applied.
            if (!candidate.IsTargetable || !InAbilityRange(caster, candidate, tuning)) continue;
            if (validation?.Invoke(caster, candidate, tuning) == false) continue;
            if (tuning.HasOption(AbilityOptions.IgnoreLoS)
                || InLineOfSight(caster.Position, candidate.Position, caster, candidate, TargetingBehaviors.None))
                hits += action(caster, candidate, tuning);
        }
        return hits;
    }

    /// <summary>The combatants on a straight way. Climbing affects the whole width of the stairwell.</summary>
    public static void TargetsInPath(Combatant caster, AbilityTuningData tuning, Int3 start, Int3 end, DoActionOnTarget action)
    {
        // Ordered because the box needs Low <= High: a way from 30 to 10 becomes (10, 30). On a
        // level way the y bounds are equal, so only combatants at exactly that height are hit.
        var x = (Math.Min(start.x, end.x), Math.Max(start.x, end.x));
        if (start.y != end.y)
        {
            // Converting to a grid cell and back snaps to the cell's own x, so the box doesn't
            // depend on where in the stairwell the climb starts.
            var left = GridSpaceConvertor.ToNavNodeSpace(GridSpaceConvertor.FromWorldSpace(start)).x * AStarInterface.NodeDistance;
            x = ((short)left, (short)(left + GridSpaceConvertor.StairwellCellToNavNodeScaler.x * AStarInterface.NodeDistance));
        }
        GetNonCentralizedAoETargets(caster, x, (Math.Min(start.y, end.y), Math.Max(start.y, end.y)), tuning, action);
    }
}
