using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

static class KingdomRows
{
    /// <summary>The level from which a fortress owns each ring of hexes. It always owns the first ring.</summary>
    static readonly (int ring, int level)[] Growth = [(2, 5), (3, 10), (4, 15)];

    public static MapBuildingRow Building(Entry building)
    {
        var place = building.Numbers("place");
        var yields = building.Words("yields")?.Split(' ');
        return new()
        {
            Id = building.NeededId,
            PlacementCost = place[0],
            AdditionalCostPerDuplicate = place[1],
            Template = "map-" + building.Slug,
            HealingPercent = building.Number("heals"),
            TurretDamage = building.Number("stings"),
            HarvestCurrency = yields is null ? CurrencyType.Invalid : building.Member<CurrencyType>("yields", yields[0]),
            HarvestAmount = yields is null ? 0 : int.Parse(yields[1]),
            HarvestCapacity = yields is null ? 0 : int.Parse(yields[2]),
            HarvestSeconds = building.Number("every"),
            PercentPerLevel = building.Number("grows"),
        };
    }

    /// <summary>Odd columns stand half a hex higher, so odd and even columns have different offsets.</summary>
    public static IEnumerable<LandRow> BorderGrowth() =>
        from parity in new[] { 0, 1 }
        from step in Growth
        from x in Enumerable.Range(-step.ring, 2 * step.ring + 1)
        from y in Enumerable.Range(-step.ring, 2 * step.ring + 1)
        where HexGrid.Distance(new(parity, 0), new(parity + x, y)) == step.ring
        select new LandRow { ColumnParity = parity, PlayerLevel = step.level, X = x, Y = y };
}
