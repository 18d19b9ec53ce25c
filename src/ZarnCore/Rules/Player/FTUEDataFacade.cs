using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The tutorials, with the name of their text asset and the key under which their completion is stored.</summary>
public sealed class FTUEDataFacade : RulesDataFacade<FTUEDataFacade, FTUEDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, string> byId = new(row => row.bundleId);

    public int GetIndex(string bundleId) => Find(byId, bundleId);
    public string GetBundleId(int index) => Rows[index].bundleId;
    public string GetCompletionKey(int index) => Rows[index].completionKey;
    public bool IsEnabled(int index) => Rows[index].enabled;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public string bundleId = "";
        [Slot(1)] public string completionKey = "";
        [Slot(2)] public bool enabled;
    }
}
