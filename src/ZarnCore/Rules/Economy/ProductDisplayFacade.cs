using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How products of the store are shown: some by the end of their id, the others by their content.</summary>
public sealed class ProductDisplayFacade : RulesDataFacade<ProductDisplayFacade, ProductDisplayFacade.MappedRows>
{
    static readonly MappedRows Nothing = new();

    readonly RowIndex<MappedRows, int> byId = new(row => row.productDisplayId);

    public static bool IsSameProduct(string shortId, string longId) => longId.EndsWith(shortId, StringComparison.Ordinal);

    public int GetProductIndexFromProductKey(string productKey, RewardType rewardType)
    {
        Table.RequireRows(productKey);
        var own = Array.FindIndex(Rows, row =>
            row.productKey != ""
            && IsSameProduct(row.productKey, productKey)
            && (rewardType == RewardType.None || row.rewardType == rewardType));
        return own >= 0 || rewardType == RewardType.None
            ? own
            : Array.FindIndex(Rows, row => row.productKey == "" && row.rewardType == rewardType);
    }

    public string GetTemplateName(string productKey) => GetTemplateName(GetProductIndexFromProductKey(productKey, RewardType.None));
    public string GetTemplateName(int index) => Row(index).template;
    public string GetIcon(string productKey, RewardType rewardType) => GetIcon(GetProductIndexFromProductKey(productKey, rewardType));
    public string GetIcon(int index) => Row(index).icon;
    public string GetLocalizationKey(int index) => Row(index).localizationKey;
    public string GetProductKeyFromIndex(int index) => index < 0 ? "" : Rows[index].productKey;
    public int IDFromIndex(int index) => Rows[index].productDisplayId;
    public int IndexFromID(int productDisplayId) => Find(byId, productDisplayId);

    MappedRows Row(int index) => Rows.ElementAtOrDefault(index) ?? Nothing;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int productDisplayId;
        [Slot(1)] public string productKey = "";
        [Slot(2)] public string template = "";
        [Slot(3)] public string icon = "";
        [Slot(4), Localize] public string localizationKey = "";
        [Slot(5)] public RewardType rewardType;
    }
}
