using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>What rooms and buildings store and produce at each level: "stores Gold+Stone 500", "yields Gold 120".</summary>
static class StoreRows
{
    const int Levels = 12;
    const int SecondsToFill = 4 * 3600;

    public static IEnumerable<StorageRow> Storage(Entry place) =>
        place.Words("stores")?.Split(' ') is not [var currencies, var amount] ? [] :
        from currency in currencies.Split('+')
        from level in Enumerable.Range(1, Levels)
        select new StorageRow
        {
            RoomId = place.Id!.Value,
            Level = level,
            Currency = Enum.Parse<CurrencyType>(currency),
            Capacity = (int)(int.Parse(amount) * Math.Pow(1.5, level - 1)) / 10 * 10,
        };

    public static IEnumerable<HarvesterRow> Harvest(Entry room) =>
        room.Words("yields")?.Split(' ') is not [var currency, var amount] ? [] :
        from level in Enumerable.Range(1, Levels)
        select new HarvesterRow
        {
            RoomId = room.Id!.Value,
            Level = level,
            Currency = Enum.Parse<CurrencyType>(currency),
            Capacity = int.Parse(amount) * level,
            SecondsToFill = SecondsToFill,
        };
}
