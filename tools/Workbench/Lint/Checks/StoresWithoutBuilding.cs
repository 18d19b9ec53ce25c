using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Storages belong to a room of the fortress or to a building on the kingdom map.</summary>
static class StoresWithoutBuilding
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from store in tables.Rows<StorageProgressionDataFacade, StorageProgressionDataFacade.MappedRows>()
        where !tables.Of<RoomRulesDataFacade>().Ids.Contains(store.row.roomId)
            && !tables.Of<KingdomCardSimDataFacade>().Ids.Contains(store.row.roomId)
        select store.table.Wrong(store.row, "roomId", $"no room and no building around the fortress is {store.row.roomId}");
}
