using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>Storages belong to a room of the fortress or to a building on the kingdom map.</summary>
static class StoresWithoutBuilding
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from store in tables.Rows<StorageProgressionDataFacade, StorageRow>()
        where !tables.Of<RoomRulesDataFacade>().Ids.Contains(store.row.RoomId)
            && !tables.Of<KingdomCardSimDataFacade>().Ids.Contains(store.row.RoomId)
        select store.table.Wrong(store.row, "roomId", $"no room and no building around the fortress is {store.row.RoomId}");
}
