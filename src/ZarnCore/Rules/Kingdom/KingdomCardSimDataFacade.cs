using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Buildings that players place around their fortress on the kingdom map.</summary>
public sealed class KingdomCardSimDataFacade : RulesDataFacade<KingdomCardSimDataFacade, KingdomCardSimDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.targetId);

    public override bool Sim => true;

    public int IndexFromID(int id) => byId.Find(Rows, id);
    public int GetPlacementCost(int id) => Row(id)?.placementCost ?? -1;
    public string GetTemplate(int id) => Row(id)?.template ?? "";
    public int GetHeroHealthRegenRate(int id) => Row(id)?.heroHealtRegenRatePercentIncrease ?? 0;

    public int IdFromIndex(int index) => Rows[index].targetId;
    public int GetAdditionalCostPerDuplicate(int index) => Rows[index].additionalCostPerDuplicate;
    public int GetHealthRegenRate(int index) => Rows[index].heroHealtRegenRatePercentIncrease;
    public int GetTurretDamage(int index) => Rows[index].turretHeroHealthDeduction;
    public CurrencyType GetHarvesterCurrencyType(int index) => Rows[index].harvestCurrency;
    public int GetBuffPerLevel(int index) => Rows[index].percentBuffPerLevel;
    public bool IsHarvester(int index) => Rows[index].harvestRate > 0;

    /// <summary>The rate is the number of seconds for one amount.</summary>
    public void GetHarvestData(int index, out CurrencyType currency, out int capacity, out int rate, out float amount) =>
        (currency, capacity, rate, amount) =
        (Rows[index].harvestCurrency, Rows[index].harvestCapacity, Rows[index].harvestRate, Rows[index].harvestAmount);

    MappedRows? Row(int id) => Rows.ElementAtOrDefault(IndexFromID(id));

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int targetId;
        [Slot(1)] public int placementCost;
        [Slot(2)] public string template = "";
        [Slot(3)] public int additionalCostPerDuplicate;
        [Slot(4)] public int heroHealtRegenRatePercentIncrease;
        [Slot(5)] public int turretHeroHealthDeduction;
        [Slot(6)] public CurrencyType harvestCurrency;
        [Slot(7)] public int harvestCapacity;
        [Slot(8)] public int harvestRate;
        [Slot(9)] public int harvestAmount;
        [Slot(10)] public int percentBuffPerLevel;
    }
}
