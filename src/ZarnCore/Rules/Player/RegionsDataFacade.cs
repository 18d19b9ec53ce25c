using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The regions that guilds can choose, in the order in which they are listed.</summary>
public sealed class RegionsDataFacade : RulesDataFacade<RegionsDataFacade, RegionsDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.regionId);

    public override bool Sim => true;

    public int GetIndex(int regionId) => Find(byId, regionId);
    public int GetRegionId(int index) => Rows[index].regionId;
    public string GetName(int index) => Rows[index].regionName;
    public string GetLocKeyFromId(int regionId) => GetName(GetIndex(regionId));

    public int GetRegionNamesList(out List<string> names)
    {
        names = [.. Rows.Select(row => row.regionName)];
        return names.Count;
    }

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int regionId;
        [Slot(1), Localize] public string regionName = "";
    }
}
