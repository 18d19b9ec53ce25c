/*
 * Finds the row that says how a store product is shown. Find first looks for a row made for the
 * product, and then for a general row without a product that has the same content. The table's own
 * key, the display id, plays no part in this search.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How products of the store are shown: some by the end of their id, the others by their content.</summary>
public sealed class ProductDisplayFacade() : RulesDataFacade<ProductDisplayFacade, int, ProductLookRow>(new(look => look.Id))
{
    public static bool IsSameProduct(string shortId, string longId) => longId.EndsWith(shortId, StringComparison.Ordinal);

    public ProductLookRow? Find(string product, RewardType content)
    {
        Table.RequireRows(product);
        // The first match counts, so row order decides between ids with the same ending. General
        // rows are left out, as they would match any product.
        var own = Array.Find(Rows, look =>
            look.Product != ""
            && IsSameProduct(look.Product, product)
            && (content == RewardType.None || look.Content == content));
        // Without a content there is nothing to choose a general row by, so the result can be
        // null.
        return own is null && content != RewardType.None ? Array.Find(Rows, look => look.Product == "" && look.Content == content) : own;
    }
}

public sealed record ProductLookRow : RulesRow
{
    [Slot(0), Key("productDisplayId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("productKey")] public string Product { get; init; } = "";
    [Slot(2)] public string Template { get; init; } = "";
    [Slot(3)] public string Icon { get; init; } = "";
    [Slot(4), Key("localizationKey"), Localize] public string Name { get; init; } = "";
    [Slot(5), Key("rewardType")] public RewardType Content { get; init; }
}
