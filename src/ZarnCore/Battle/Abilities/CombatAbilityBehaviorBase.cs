/*
 * Supplies the defaults that ability behaviours share: when spells and projectiles end, where an
 * ability lands, and how targets around a place are searched. A requested location is first
 * limited by WithinRange to the caster's reach and then moved to a navigable node.
 * GetSpawnLocation follows GetAbilityLocation unless it is overridden itself. Subclasses provide
 * Id and GetTargets, and can pass Hit to a target search as the action for each target.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public abstract class CombatAbilityBehaviorBase : ICombatAbilityBehavior
{
    protected static readonly DoActionOnTarget Hit = (caster, target, tuning) =>
        CombatResolution.ResolveCombatHit(caster!, target, tuning) ? 1 : 0;
    protected static readonly StartingTargetPosition InRoom = GetAbilityLocationInRoom;

    public abstract AbilityBehaviorID Id { get; }
    public virtual int MinimumDuration => 1;

    /// <summary>Spells and projectiles are removed when their only ability ends.</summary>
    public virtual bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        // Ticks count from 0, so a spell with an AbilityDuration of 5 becomes inactive in tick 4.
        if (combatant.Type == CombatantType.Spell && combatant.AbilityDuration == tick + 1) combatant.IsActive = false;
        // With a ProjectileTiming of 3 this happens in tick 2. A timing of 0 or 1 ends the
        // projectile in tick 0.
        if (combatant.Type == CombatantType.Projectile && tick >= tuning.ProjectileTiming - 1) combatant.IsActive = false;
        // The execution isn't ended from here; an override has to return false for that.
        return true;
    }

    public abstract void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report);

    public virtual Int3 GetAbilityLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocationOnNavRectangular(combatant, location, tuning);

    public virtual Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) =>
        GetAbilityLocation(combatant, location, tuning);

    public virtual void OnInterrupt(Combatant combatant) { }

    /// <summary>The node nearest to the location within the ability's range, measured along each axis.</summary>
    public static Int3 GetAbilityLocationOnNavRectangular(Combatant combatant, Int3 location, AbilityTuningData tuning)
    {
        var within = WithinRange(combatant, location, tuning);
        // If there is no node, the limited point itself is returned.
        return AStarInterface.GetClosestNavigableNode(within)?.Position ?? within;
    }

    /// <summary>The same, on the floor of the room there.</summary>
    public static Int3 GetAbilityLocationInRoom(Combatant combatant, Int3 location, AbilityTuningData tuning)
    {
        var within = WithinRange(combatant, location, tuning);
        // The height is set to the floor before the search, so that the nearest node is sought
        // from there. Outside the grid the height stays as it was.
        if (Grid.Instance.CellVerified(GridSpaceConvertor.FromWorldSpace(within)) is { } cell) within.y = (short)FloorHeight(cell);
        // A node in reach of the caster is preferred. The range is passed squared and without
        // NodeDistance, so 3 becomes 9.
        if (AStarInterface.GetClosestNavigableNodeWithin(within, combatant.Position, tuning.Range * tuning.Range, out var node))
            return node!.Position;
        return AStarInterface.GetClosestNavigableNode(within)?.Position ?? within;
    }

    /// <summary>The targets around the caster if it aims at the location, or around the location if there is no caster yet.</summary>
    protected static void GetTargetsAround(
        Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report, AdditionValidation? validation = null)
    {
        if (caster is null)
        {
            // The validation needs a caster, so it isn't applied here.
            CombatantAI.GetAoETargetsForAttackers(location, tuning, report);
            return;
        }
        // The search receives only the caster's position, so the tried location is lent to the
        // caster during the call, and its real aim is put back afterwards.
        var aim = caster.AbilityLocation;
        caster.AbilityLocation = location;
        CombatantAI.GetAoETargets(caster, caster.Position, tuning, validation, report);
        caster.AbilityLocation = aim;
    }

    /// <summary>The nearest place without another combatant of the same kind.</summary>
    protected static GraphNode FreeNodeFor(Combatant combatant, Int3 position) =>
        AStarInterface.GetClosestUnoccipiedNode(position, combatant.IsFlying) ?? combatant.Node;

    /// <summary>
    /// Limits x and y separately, so the reach is a rectangle and its corners are farther away than
    /// the range. The z of the location is kept unchanged.
    /// </summary>
    static Int3 WithinRange(Combatant combatant, Int3 location, AbilityTuningData tuning)
    {
        var position = combatant.Position;
        var range = tuning.Range * AStarInterface.NodeDistance;
        var x = Math.Clamp(location.x, position.x - range, position.x + range);
        var y = tuning.HasOption(AbilityOptions.RestrictToSameLevel)
            ? position.y
            : Math.Clamp(location.y, position.y - range, position.y + range);
        return new(x, y, location.z);
    }

    static int FloorHeight(GridCell cell)
    {
        if (cell.Room is not { } room) return GridSpaceConvertor.ToNavNodeSpace(cell.Pos).y * AStarInterface.NodeDistance;
        // A cell in another row than the room's own position lies one cell row higher, so the
        // height of one row is added.
        var upperRow = room.GridPos.y != cell.Pos.y ? GridSpaceConvertor.RoomCellToNavNodeScaler.y : 0;
        return (room.NavNodePos.y + upperRow) * AStarInterface.NodeDistance;
    }
}
