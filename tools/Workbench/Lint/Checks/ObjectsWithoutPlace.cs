/*
 * Reports rooms whose positions don't match their objects: there must be as many positions as
 * object ids, each with exactly three numbers.
 */
using ZarnCore;

namespace Workbench.Lint.Checks;

static class ObjectsWithoutPlace
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from room in tables.Rows<RoomRulesDataFacade, RoomRow>()
        let places = room.row.ObjectPositions
        where places.Length != room.row.ObjectIds.Length || places.Any(place => place.Length != 3)
        select room.table.Wrong(room.row, "stationaryCombatantPos", "every object of a room takes a place of three numbers");
}
