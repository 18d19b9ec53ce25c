/*
 * Looks up storage capacity by room, level and currency together, so a room that stores two
 * currencies has two rows for each level.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How much of each currency a storage room can hold at each of its levels.</summary>
public sealed class StorageProgressionDataFacade()
    : RulesDataFacade<StorageProgressionDataFacade, (int, int, CurrencyType), StorageRow>(new(row => (row.RoomId, row.Level, row.Currency)))
{
    /// <summary>
    /// Lets IsStorageRoom ask by room alone; one row at some level and for some currency is enough.
    /// </summary>
    readonly RowIndex<StorageRow, int> byRoom = new(row => row.RoomId);

    public override bool Sim => true;

    public StorageRow? Find(int roomId, int level, CurrencyType currency) => Find((roomId, level, currency));
    public bool IsStorageRoom(int roomId) => Table.Find(byRoom, roomId) is not null;
}

public sealed record StorageRow : RulesRow
{
    [Slot(0), RowKey] public int RoomId { get; init; }
    [Slot(1), RowKey] public int Level { get; init; }
    [Slot(2), RowKey] public CurrencyType Currency { get; init; }
    [Slot(3)] public int Capacity { get; init; }
}
