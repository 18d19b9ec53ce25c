/*
 * Answers questions about the battlefield for the rest of the battle code: who stands where,
 * whether a node can be stepped on, how far a row is free and on which node a spell lands. The
 * lookups read the running simulation through State and the obstacle cache, so they need a
 * simulation to exist; only HeroSimPositions tolerates its absence. The step check builds on the
 * node lookup, and the row check works directly on the cache. The growth and damage bonus methods
 * at the end are plain arithmetic and touch no battle state.
 */
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

public static partial class CombatUtilities
{
    /// <summary>
    /// Clear is a place to stop at, Occupied can be passed but not stopped at, and End finishes the
    /// walk along the row.
    /// </summary>
    enum PostitionCheckResult { Clear, Occupied, End }

    /// <summary>The lane in which spells are cast.</summary>
    const int CastingDepth = 8;

    static BaseSimState State => Accessors.Sim!.State;

    public static Combatant? GetCombatantFromId(int id) => State.FromId(id);

    /// <summary>
    /// Rows are compared by reference, so only an attacker that holds the very same row object
    /// matches. With several, the first in the list wins.
    /// </summary>
    public static Combatant? GetAttackingPartyMember(ICombatantRow? rules) => State.Attackers.Find(attacker => attacker.Rules == rules);

    public static Combatant? GetFirstCombatant(ICombatantRow? rules) => State.Combatants.Find(combatant => combatant.Rules == rules);

    /// <summary>The first creature that this owner has summoned.</summary>
    public static Combatant? TeammateWithOwner(Combatant owner) =>
        (owner.TeamId == Constants.AttackerTeamID ? State.Attackers : State.Defenders).Find(combatant => combatant.OwnerId == owner.Id);

    /// <summary>
    /// Stationary combatants are found whether or not the caller flies; characters only count if
    /// they move in the same way, so a walker and a flyer can share a node.
    /// </summary>
    public static Combatant? GetCombatantFromNode(GraphNode node, bool flying)
    {
        if (Accessors.Sim!.ObstacleCache.GetStationaryCombatant(node.Position) is { } thing) return thing;
        // The penalty already tells whether anybody occupies the node at this level, which saves
        // the walk through all combatants for an empty one.
        if (node.OccupationPenalty(flying) == 0) return null;
        foreach (var combatant in State.Combatants)
            if (combatant.OccupiesNavigationNode && combatant.IsFlying == flying && combatant.Node == node) return combatant;
        return null;
    }

    /// <summary>
    /// Unlike GetCombatantFromNode, this compares exact positions and ignores flying and node
    /// occupation.
    /// </summary>
    public static bool IsOccupiedLocation(Int3 position)
    {
        foreach (var combatant in State.Combatants)
            if (combatant.Position == position) return true;
        return false;
    }

    /// <summary>
    /// Whether the combatant may step on the node. If another combatant blocks it, that one is returned; for a wall it is null.
    /// </summary>
    public static bool CanOccupyLocation(Combatant combatant, GraphNode node, out Combatant? blocking)
    {
        blocking = GetCombatantFromNode(node, combatant.IsFlying);
        // An obstacle decides for itself who may enter. It is not reported as blocking, so callers
        // can tell it from a combatant that could be walked around.
        if (blocking is StationaryCombatant { IsObstacle: true } obstacle)
        {
            blocking = null;
            return obstacle.CanOccupyNode(combatant, node);
        }
        if (blocking is not null) return false;
        // Defenders who stay on their height are done here, and so are all attackers. A defender
        // who changes height also has to get past a hatch, which is looked up one lane nearer to z
        // = 0 than the node.
        if (combatant.TeamId != Constants.DefenderTeamID || node.Position.y == combatant.Position.y) return true;
        var inFront = node.Position - new Int3(0, 0, AStarInterface.NodeDistance);
        return Accessors.Sim!.ObstacleCache.GetStationaryCombatant(inFront) is not { IsObstacle: true } hatch || hatch.CanPass(combatant);
    }

    public static bool CanOccupyLocation(Combatant combatant, GraphNode node) => CanOccupyLocation(combatant, node, out _);

    /// <summary>How far a combatant can get along its row towards the end. It may pass others but not stop where they stand.</summary>
    /// <param name="bypassHatch">Whether he goes along the lanes that hatches leave free.</param>
    public static Int3 GetUnblockedPositionInDirection(Int3 start, Int3 end, bool bypassHatch = true)
    {
        // Moves the walk to lane 1 at most; a start in lane 0 stays there. This also applies to
        // the result when no step is made.
        if (bypassHatch) start.z = Math.Min(start.z, (short)AStarInterface.NodeDistance);
        var result = start;
        var direction = Math.Sign(end.x - start.x);
        if (direction == 0) return result;
        var lastColumn = Grid.Instance.Width - 1;
        // The right edge of the grid is the left edge of the last column plus that column's own
        // width.
        var width = (GridSpaceConvertor.ToNavNodeSpace(lastColumn, 0).x + GridSpaceConvertor.GridSizeWidthInNavUnits(lastColumn))
            * AStarInterface.NodeDistance;
        for (var place = start; Math.Sign(end.x - place.x) == direction;)
        {
            place.x += (short)(direction * AStarInterface.NodeDistance);
            var check = CheckPosition(place, width);
            if (check == PostitionCheckResult.End) break;
            // Only clear places are remembered. If the next three places are clear, occupied and
            // blocked by an obstacle, the result is the first of them; if the second were followed
            // by a clear one, it would be that one.
            if (check == PostitionCheckResult.Clear) result = place;
        }
        return result;
    }

    /// <summary>
    /// An obstacle, a missing node and the edge of the grid all end the walk, while another
    /// stationary combatant only forbids stopping there.
    /// </summary>
    static PostitionCheckResult CheckPosition(Int3 position, int worldWidth)
    {
        if (position.x < 0 || position.x > worldWidth || AStarInterface.NodeAt(position) is null) return PostitionCheckResult.End;
        return Accessors.Sim!.ObstacleCache.GetStationaryCombatant(position) switch
        {
            null => PostitionCheckResult.Clear,
            { IsObstacle: true } => PostitionCheckResult.End,
            _ => PostitionCheckResult.Occupied,
        };
    }

    /// <summary>
    /// The factor 0.25 turns a position into node units before the grid cell is looked up. Without
    /// a cell, the closest navigable node is used.
    /// </summary>
    public static GraphNode? SpellCastingNodeFromWorldPosition(Int3 position) =>
        SpellCastingNodeFromWorldPositionAndGridCell(position, Grid.Instance.CellVerified(
            GridSpaceConvertor.FromNavNodeSpace(new System.Numerics.Vector2(position.x * 0.25f, position.y * 0.25f))));

    /// <summary>Spells can be cast on every second node of a room and every third of a stairwell, but not at the edge of a room.</summary>
    public static GraphNode? SpellCastingNodeFromWorldPositionAndGridCell(Int3 position, GridCell? cell)
    {
        if (cell is null) return AStarInterface.GetClosestNavigableNode(position);
        var inStairwell = cell.HasProperty(GridCell.PropertiesMasks.Stairwell);
        // With the corner at node 10 and the position at node 12.6, a room gives 2.6 / 2, rounded
        // to 1 step, and so column 12; a stairwell gives 1.6 / 3, also rounded to 1, and so column
        // 10 + 1 + 3 = 14.
        var (step, offset) = inStairwell ? (3, 1) : (2, 0);
        var corner = GridSpaceConvertor.ToNavNodeSpace(cell.Pos);
        // These limits leave the column open for stairwells and for cells without a room.
        var (first, last) = (int.MinValue, int.MaxValue);
        if (!inStairwell && cell.Room is { } room)
        {
            // Columns are counted from the corner of the whole room, not of the cell, so that the
            // pattern runs on across the cells of a wide room. The limits keep two nodes free at
            // either side.
            corner = FloorOf(room, position);
            (first, last) = (2, room.GridSize.x * GridSpaceConvertor.RoomCellToNavNodeScaler.x - 2);
        }
        var steps = (int)MathF.Round((position.x * 0.25f - corner.x - offset) / step, MidpointRounding.ToEven);
        var column = corner.x + Math.Clamp(offset + step * steps, first, last);
        return AStarInterface.GetClosestNavigableNode(new(
            column * AStarInterface.NodeDistance, corner.y * AStarInterface.NodeDistance, CastingDepth));
    }

    /// <summary>
    /// Rooms with a middle floor have two heights to cast on, and the nearer one is taken. At equal
    /// distance the lower floor wins.
    /// </summary>
    static Int2 FloorOf(IRoom room, Int3 position)
    {
        var floor = GridSpaceConvertor.ToNavNodeSpace(room.GridPos);
        if (room.GridSize.y < 2 || !room.HasOptions(RoomOptions.HasMiddleNavs)) return floor;
        var middle = GridSpaceConvertor.ToNavNodeSpace(room.GridPos + new Int2(0, 1));
        var height = position.y / AStarInterface.NodeDistance;
        return Math.Abs(height - middle.y) < Math.Abs(height - floor.y) ? middle : floor;
    }

    /// <summary>Increases a value by a percentage for each level above the first, but at least by 1.</summary>
    public static int GetPercentageGrowth(int baseValue, int percentage, int level)
    {
        var value = baseValue;
        if (percentage == 0) return value;
        // Growth compounds: 100 with 10 percent at level 3 becomes 110, then 121. A base of 5
        // would gain 0 by whole-number division and so gains 1. A negative base moves away from
        // zero, and a base of 0 stays 0.
        for (var step = 1; step < level; step++) value += Math.Sign(baseValue) * Math.Max(percentage * Math.Abs(value) / 100, 1);
        return value;
    }

    /// <summary>
    /// The same compounding without the minimum step: 2 with 50 percent at level 3 becomes 3, then
    /// 4.5.
    /// </summary>
    public static float GetPercentageGrowth(float baseValue, float percentage, int level)
    {
        var value = baseValue;
        if (percentage == 0) return value;
        for (var step = 1; step < level; step++) value += MathF.Abs(value) * percentage / 100 * MathF.Sign(baseValue);
        return value;
    }

    /// <summary>Physical damage is stronger against magical targets, and the other way round.</summary>
    public static int DamageTypeBonus(int damageDelta, DamageType source, DamageType target) =>
        UseDamageTypeBonus(damageDelta, source, target)
            ? GetPercentageGrowth(damageDelta, Tuning.Game.DamageTypeBonusPercent, 2)
            : damageDelta;

    /// <summary>
    /// A delta above zero gets no bonus. DamageTypeBonus applies the percentage once, since level 2
    /// is one growth step: -40 with 25 percent would become -50.
    /// </summary>
    public static bool UseDamageTypeBonus(int damageDelta, DamageType source, DamageType target) =>
        damageDelta <= 0 && UseDamageTypeBonus(source, target);

    public static bool UseDamageTypeBonus(DamageType source, DamageType target) =>
        source != DamageType.None && target != DamageType.None && source != target;

    /// <summary>The positions of the attacking heroes.</summary>
    public static void HeroSimPositions(List<Int3> positions)
    {
        // Without a battle the list is left as it is. Otherwise positions are appended, so the
        // caller has to clear a list it uses again.
        if (Accessors.CombatSim is null) return;
        foreach (var attacker in State.Attackers)
            if (attacker is { IsActive: true, IsHero: true }) positions.Add(attacker.Position);
    }
}
