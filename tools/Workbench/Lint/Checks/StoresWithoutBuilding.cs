using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Currencies are kept in rooms of the fortress and in buildings around it.</summary>
static class StoresWithoutBuilding
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
        from store in tables.Rows<StorageProgressionDataFacade, StorageProgressionDataFacade.MappedRows>()
        where !tables.Of<RoomRulesDataFacade>().Ids.Contains(store.row.roomId)
            && !tables.Of<KingdomCardSimDataFacade>().Ids.Contains(store.row.roomId)
        select store.table.Wrong(store.row, "roomId", $"no room and no building around the fortress is {store.row.roomId}");
}
