/*
 * Applies an ability floor by floor in the caster's column of the room grid. A ProjectileTiming of
 * 1 or more selects DoPeriodicAction, which reaches one floor further after each period; otherwise
 * DoImediateAction covers the whole range at the trigger time. Both use TestGridPoint to turn a
 * row into a floor position and ActAt to hit and spawn there. Rows of crust don't count towards
 * the range.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore.Abilities;

/// <summary>Affects the rooms above and below the caster: all floors at once, or one more after each period.</summary>
public sealed class RoomTargeted : CombatAbilityBehaviorBase
{
    /// <summary>
    /// Continue is a row of a room whose grid position lies in another row, as in the upper part of
    /// a tall room. NoNav means that there is no cell or no node to stand on.
    /// </summary>
    enum GridActionResult { Success, Crust, Continue, NoNav }

    const int HalfRoomWidth = 4 * AStarInterface.NodeDistance;

    public override AbilityBehaviorID Id => AbilityBehaviorID.RoomTargeted;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == 0) combatant.AbilityTrackingData.Clear();
        if (tuning.ProjectileTiming >= 1)
        {
            if (!DoPeriodicAction(combatant, tuning, tick)) return false;
        }
        else if (tick == combatant.AbilityTriggerTime) DoImediateAction(combatant, tuning);
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        if (caster is null) return;
        // The area is a column one room wide that reaches Range room heights up, down or both ways
        // from the caster.
        var (position, height) = (caster.Position, GridSpaceConvertor.RoomHeight * tuning.Range);
        var up = Reaches(tuning, RoomTargetDirection.Up) ? height : 0;
        var down = Reaches(tuning, RoomTargetDirection.Down) ? height : 0;
        CombatantAI.GetNonCentralizedAoETargets(
            caster, (position.x - HalfRoomWidth, position.x + HalfRoomWidth), (position.y - down, position.y + up), tuning, report);
    }

    /// <summary>
    /// Radial stands for both directions, so it passes the test for up as well as for down.
    /// </summary>
    static bool Reaches(AbilityTuningData tuning, RoomTargetDirection direction) =>
        (RoomTargetDirection)tuning.BehaviorDirection is var reach && (reach == direction || reach == RoomTargetDirection.Radial);

    static void DoImediateAction(Combatant combatant, AbilityTuningData tuning)
    {
        CombatResolution.ResolveSpecialCombat(combatant, tuning);
        if (TestGridPoint(combatant, combatant.RoomGridPosition.y, out var floor) == GridActionResult.Success)
            ActAt(combatant, floor, tuning);
        var (up, down) = (Reaches(tuning, RoomTargetDirection.Up), Reaches(tuning, RoomTargetDirection.Down));
        var (skippedUp, skippedDown) = (0, 0);
        for (var distance = 1; distance <= tuning.Range; distance++)
        {
            // Once a direction has returned false, the && keeps it from being tried again, while
            // the other one goes on. Each has its own count of skipped rows.
            up = up && DoImediateActionAt(combatant, tuning, 1, distance, ref skippedUp);
            down = down && DoImediateActionAt(combatant, tuning, -1, distance, ref skippedDown);
        }
    }

    /// <summary>Continues with the next floor, skipping the crust between above and below ground. Returns false at the end.</summary>
    static bool DoImediateActionAt(Combatant combatant, AbilityTuningData tuning, int direction, int distance, ref int skipped)
    {
        // Rows passed as crust shift all later distances. From row 5 downwards with crust in row
        // 4, distance 1 finds the crust and uses row 3, and distance 2 then uses row 5 - (2 + 1) =
        // 2.
        var row = combatant.RoomGridPosition.y + direction * (distance + skipped);
        var result = TestGridPoint(combatant, row, out var floor);
        if (result == GridActionResult.Crust)
        {
            skipped++;
            result = TestGridPoint(combatant, row + direction, out floor);
        }
        if (result == GridActionResult.Success) ActAt(combatant, floor, tuning);
        // A Continue row has no effect of its own but doesn't stop the search, so floors beyond a
        // tall room are still reached.
        return result != GridActionResult.NoNav;
    }

    static bool DoPeriodicAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        var passed = tick - combatant.AbilityTriggerTime;
        if (passed < 0) return true;
        if (passed == 0)
        {
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
            ActAt(combatant, combatant.Position, tuning);
        }
        // With a ProjectileTiming of 10 and a Range of 3, depths 1, 2 and 3 are handled 10, 20 and
        // 30 ticks after the trigger time. At 40 the depth is 4 and the ability ends.
        var depth = passed / tuning.ProjectileTiming;
        if (depth > tuning.Range) return false;
        if (depth == 0 || passed % tuning.ProjectileTiming != 0) return true;
        var up = Reaches(tuning, RoomTargetDirection.Up) && DoActionAtGridDepth(combatant, tuning, depth, 1);
        var down = Reaches(tuning, RoomTargetDirection.Down) && DoActionAtGridDepth(combatant, tuning, depth, -1);
        // Both directions are tried before this, so reaching the bottom ends the ability only if
        // it doesn't also go up.
        return up || down;
    }

    /// <summary>False below the lowest floor.</summary>
    static bool DoActionAtGridDepth(Combatant combatant, AbilityTuningData tuning, int depth, int direction)
    {
        // Counts anew from the caster's row at each call, so no progress is stored between
        // periods.
        var (row, result, floor) = (combatant.RoomGridPosition.y, GridActionResult.NoNav, combatant.Position);
        for (var i = 0; i < depth; i++)
        {
            do
            {
                row += direction;
                // Ends the walk below the grid, and is the only way to return false.
                if (row < 0) return false;
                result = TestGridPoint(combatant, row, out floor);
            }
            while (result == GridActionResult.Crust);
        }
        if (result != GridActionResult.NoNav) ActAt(combatant, floor, tuning);
        return true;
    }

    /// <summary>
    /// Whether there is a floor to stand on in that row of the caster's column. The floor of a tall room is in its lowest row.
    /// </summary>
    static GridActionResult TestGridPoint(Combatant combatant, int row, out Int3 floor)
    {
        floor = combatant.Position;
        var column = combatant.RoomGridPosition.x;
        if (Grid.Instance.CellVerified(column, row) is not { } cell) return GridActionResult.NoNav;
        if (cell.HasProperty(GridCell.PropertiesMasks.Crust)) return GridActionResult.Crust;
        if (cell.Room is { } room && room.GridPos.y != row) return GridActionResult.Continue;
        // Only the height changes; x and z stay those of the caster, so the point lies straight
        // above or below him.
        floor.y = (short)(GridSpaceConvertor.ToNavNodeSpace(column, row).y * AStarInterface.NodeDistance);
        // The nearest node must be exactly at this point. One that is merely close, or none at
        // all, gives NoNav.
        return AStarInterface.GetClosestNavigableNode(floor)?.Position == floor ? GridActionResult.Success : GridActionResult.NoNav;
    }

    static void ActAt(Combatant combatant, Int3 point, AbilityTuningData tuning)
    {
        // With an AoERange of 0 nothing is hit and the ability only spawns.
        if (tuning.AoERange > 0) CombatantAI.GetAoETargets(combatant, point, tuning, null, Hit);
        CombatResolution.ResolveSpawning(combatant, tuning, point, null);
    }
}
