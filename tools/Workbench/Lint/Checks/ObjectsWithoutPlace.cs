using ZarnCore;

namespace Workbench.Lint.Checks;

static class ObjectsWithoutPlace
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from room in tables.Rows<RoomRulesDataFacade, RoomRulesDataFacade.MappedRows>()
        let places = room.row.stationaryCombatantPos
        where places.Length != room.row.stationaryCombatantIds.Length || places.Any(place => place.Length != 3)
        select room.table.Wrong(room.row, "stationaryCombatantPos", "every object of a room takes a place of three numbers");
}
