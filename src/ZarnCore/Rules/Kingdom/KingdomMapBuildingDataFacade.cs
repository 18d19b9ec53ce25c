using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How each kind of place on the kingdom map looks, and how airships fly around it.</summary>
public sealed class KingdomMapBuildingDataFacade()
    : RulesDataFacade<KingdomMapBuildingDataFacade, string, MapPlaceRow>(new(place => place.Kind))
{
    public override bool Sim => true;
}

public sealed record MapPlaceRow : RulesRow
{
    [Slot(0), Key("encounterType"), RowKey] public string Kind { get; init; } = "";
    [Slot(2), Key("locString"), Localize] public string Name { get; init; } = "";
    [Slot(3), Key("buildingTemplate")] public string Template { get; init; } = "";
    [Slot(4, Whole = true)] public float Radius { get; init; }
    [Slot(5, Whole = true)] public float Elevation { get; init; }
}
