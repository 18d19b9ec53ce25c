/*
 * Expands one written amount into a row for each level. AmountOf splits the field into currency
 * and number; Storage grows the amount by half with each level, while Harvest multiplies it by the
 * level.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>What rooms and buildings store and produce at each level: "stores Gold+Stone 500", "yields Gold 120".</summary>
static class StoreRows
{
    const int Levels = 12;
    /// <summary>
    /// Four hours in seconds, the same at each level, so a higher level fills faster as its
    /// capacity is larger.
    /// </summary>
    const int SecondsToFill = 4 * 3600;

    public static IEnumerable<StorageRow> Storage(Entry place) =>
        AmountOf(place, "stores") is not var (currencies, amount) ? [] :
        from currency in currencies.Split('+')
        from level in Enumerable.Range(1, Levels)
        select new StorageRow
        {
            // The capacity is cut down to a multiple of 10: 500 gives 500, 750 and then 1120, from
            // 1125.
            RoomId = place.NeededId,
            Level = level,
            Currency = place.Member<CurrencyType>("stores", currency),
            Capacity = (int)(amount * Math.Pow(1.5, level - 1)) / 10 * 10,
        };

    public static IEnumerable<HarvesterRow> Harvest(Entry room) =>
        AmountOf(room, "yields") is not var (currency, amount) ? [] :
        from level in Enumerable.Range(1, Levels)
        select new HarvesterRow
        {
            // Only one currency fits here, as "+" is not split. An amount of 120 gives 120 at
            // level 1 and 1440 at level 12.
            RoomId = room.NeededId,
            Level = level,
            Currency = room.Member<CurrencyType>("yields", currency),
            Capacity = amount * level,
            SecondsToFill = SecondsToFill,
        };

    /// <summary>
    /// A missing field gives null and so no rows, while a field that is there but malformed is a
    /// mistake.
    /// </summary>
    static (string Currencies, int Amount)? AmountOf(Entry entry, string field) =>
        entry.Words(field) is not { } words ? null
        : words.Split(' ') is [var currencies, var amount] && int.TryParse(amount, out var number) ? (currencies, number)
        : throw entry.Mistake($"{field} takes a currency and an amount, not \"{words}\"");
}
