/*
 * Keeps the costs and effects of kingdom map buildings, one row for each id. All kinds of
 * buildings share the same columns, and a row's harvest time tells whether it is a harvester.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Buildings that players place around their fortress on the kingdom map.</summary>
public sealed class KingdomCardSimDataFacade() : RulesDataFacade<KingdomCardSimDataFacade, int, MapBuildingRow>(new(row => row.Id))
{
    public override bool Sim => true;
}

public sealed record MapBuildingRow : RulesRow
{
    [Slot(0), Key("targetId"), RowKey] public int Id { get; init; }
    [Slot(1)] public int PlacementCost { get; init; }
    [Slot(2)] public string Template { get; init; } = "";
    [Slot(3)] public int AdditionalCostPerDuplicate { get; init; }
    [Slot(4), Key("heroHealtRegenRatePercentIncrease")] public int HealingPercent { get; init; }
    [Slot(5), Key("turretHeroHealthDeduction")] public int TurretDamage { get; init; }
    [Slot(6)] public CurrencyType HarvestCurrency { get; init; }
    [Slot(7)] public int HarvestCapacity { get; init; }

    /// <summary>How long one amount takes.</summary>
    [Slot(8), Key("harvestRate")] public int HarvestSeconds { get; init; }

    /// <summary>
    /// Belongs to HarvestSeconds: an amount of 50 with 10 seconds means 50 units every 10 seconds.
    /// </summary>
    [Slot(9)] public int HarvestAmount { get; init; }
    [Slot(10), Key("percentBuffPerLevel")] public int PercentPerLevel { get; init; }

    /// <summary>
    /// Decided by the time alone; currency, capacity and amount aren't checked.
    /// </summary>
    public bool IsHarvester => HarvestSeconds > 0;
}
