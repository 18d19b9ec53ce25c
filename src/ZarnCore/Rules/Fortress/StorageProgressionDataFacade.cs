using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How much of each currency a storage room can hold at each of its levels.</summary>
public sealed class StorageProgressionDataFacade : RulesDataFacade<StorageProgressionDataFacade, StorageProgressionDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byRoom = new(row => row.roomId);
    readonly RowIndex<MappedRows, (int, int, CurrencyType)> byCurrency = new(row => (row.roomId, row.level, row.currency));

    public override bool Sim => true;

    public int GetTableIndex(int roomId, int level, CurrencyType currency) => Find(byCurrency, (roomId, level, currency));
    public bool IsStorageRoom(int roomId) => Find(byRoom, roomId) >= 0;

    /// <summary>Fills the list with the rows of all currencies.</summary>
    public void GetTableIndexes(int roomId, int level, ICollection<int> indexes)
    {
        indexes.Clear();
        for (var i = 0; i < Rows.Length; i++)
            if (Rows[i].roomId == roomId && Rows[i].level == level) indexes.Add(i);
    }

    public int GetRoomId(int index) => Rows[index].roomId;
    public int GetLevel(int index) => Rows[index].level;
    public CurrencyType GetCurrency(int index) => Rows[index].currency;
    public int GetCapacity(int index) => Rows[index].capacity;

    public void Sort() => Table.Replace([.. Rows.OrderBy(row => row.roomId).ThenBy(row => row.level).ThenBy(row => row.currency)]);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int roomId;
        [Slot(1), RowKey] public int level;
        [Slot(2), RowKey] public CurrencyType currency;
        [Slot(3)] public int capacity;
    }
}
