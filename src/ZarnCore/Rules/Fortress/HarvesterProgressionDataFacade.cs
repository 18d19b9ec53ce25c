/*
 * Looks up currency, capacity and filling time of a harvester by room and level. A second index by
 * room alone tells whether a room is a harvester at all.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What a harvester room produces at each of its levels.</summary>
public sealed class HarvesterProgressionDataFacade()
    : RulesDataFacade<HarvesterProgressionDataFacade, (int, int), HarvesterRow>(new(row => (row.RoomId, row.Level)))
{
    /// <summary>
    /// The main key needs a level too, so it can't answer for a room alone.
    /// </summary>
    readonly RowIndex<HarvesterRow, int> byRoom = new(row => row.RoomId);

    public override bool Sim => true;

    public HarvesterRow? Find(int roomId, int level) => Find((roomId, level));
    public bool IsHarvesterRoom(int roomId) => Table.Find(byRoom, roomId) is not null;
}

public sealed record HarvesterRow : RulesRow
{
    [Slot(0), RowKey, Refers<RoomRulesDataFacade>] public int RoomId { get; init; }
    [Slot(1), RowKey] public int Level { get; init; }
    [Slot(2)] public CurrencyType Currency { get; init; }
    [Slot(3)] public int Capacity { get; init; }
    /// <summary>
    /// The divisor of Rate: 3600 units in 7200 seconds are 0.5 per second.
    /// </summary>
    [Slot(4), Key("fillTime")] public int SecondsToFill { get; init; }

    /// <summary>Units per second.</summary>
    public float Rate => (float)Capacity / SecondsToFill;
}
