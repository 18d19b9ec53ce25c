using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The regions that guilds can choose, in the order in which they are listed.</summary>
public sealed class RegionsDataFacade() : RulesDataFacade<RegionsDataFacade, int, RegionRow>(new(region => region.Id))
{
    public override bool Sim => true;
}

public sealed record RegionRow : RulesRow
{
    [Slot(0), Key("regionId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("regionName"), Localize] public string Name { get; init; } = "";
}
