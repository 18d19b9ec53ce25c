using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What a harvester room produces at each of its levels.</summary>
public sealed class HarvesterProgressionDataFacade
    : RulesDataFacade<HarvesterProgressionDataFacade, HarvesterProgressionDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byRoom = new(row => row.roomId);
    readonly RowIndex<MappedRows, (int, int)> byLevel = new(row => (row.roomId, row.level));

    public override bool Sim => true;

    public int GetTableIndex(int roomId, int level) => Find(byLevel, (roomId, level));
    public bool IsHarvesterRoom(int roomId) => Find(byRoom, roomId) >= 0;
    public int GetRoomId(int index) => Rows[index].roomId;
    public int GetLevel(int index) => Rows[index].level;
    public CurrencyType GetCurrency(int index) => Rows[index].currency;
    public int GetCapacity(int index) => Rows[index].capacity;

    /// <summary>Units per second.</summary>
    public float GetRate(int index) => (float)Rows[index].capacity / Rows[index].fillTime;

    public sealed record MappedRows
    {
        [Slot(0), RowKey, Refers<RoomRulesDataFacade>] public int roomId;
        [Slot(1), RowKey] public int level;
        [Slot(2)] public CurrencyType currency;
        [Slot(3)] public int capacity;
        [Slot(4)] public int fillTime;
    }
}
