using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How each kind of place on the kingdom map looks, and how airships fly around it.</summary>
public sealed class KingdomMapBuildingDataFacade : RulesDataFacade<KingdomMapBuildingDataFacade, KingdomMapBuildingDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, string> byType = new(row => row.encounterType);
    readonly RowIndex<MappedRows, string> flightByType = new(row => row.encounterType, lastCounts: true);

    public override bool Sim => true;

    public string GetHeaderImage(string encounterType) => Row(encounterType)?.headerImage ?? "";
    public string GetLocString(string encounterType) => Row(encounterType)?.locString ?? "";
    public string GetBuildingTemplate(string encounterType) => Row(encounterType)?.buildingTemplate ?? "";

    /// <summary>Uses the last row of the kind. Without one the values aren't changed.</summary>
    public void GetFlightInfo(string encounterType, ref float radius, ref float elevation)
    {
        if (flightByType.Find(Rows, encounterType) is >= 0 and var index) (radius, elevation) = (Rows[index].radius, Rows[index].elevation);
    }

    MappedRows? Row(string encounterType) => Rows.ElementAtOrDefault(byType.Find(Rows, encounterType));

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public string encounterType = "";
        [Slot(1)] public string headerImage = "";
        [Slot(2), Localize] public string locString = "";
        [Slot(3)] public string buildingTemplate = "";
        [Slot(4, Whole = true)] public float radius;
        [Slot(5, Whole = true)] public float elevation;
    }
}
