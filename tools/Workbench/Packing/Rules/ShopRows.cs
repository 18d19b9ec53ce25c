/*
 * Builds the shop from its shelves: each shelf becomes a category, and each of its children a ware
 * that points back to it by CategoryId. The order in the sources is kept as numbers, in
 * DisplayWeight for shelves and in Priority for wares.
 */
using HouseServer;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Turns the categories and products of the store into its file.</summary>
static class ShopRows
{
    public static Shop Stock(IEnumerable<Entry> shelves, CardIds cards)
    {
        var shop = new Shop();
        foreach (var shelf in shelves)
        {
            // DisplayWeight is the number of shelves added so far, so it must be read before this
            // one is added: the first gets 0, the second 1.
            var category = new ProductCategory
            {
                CategoryId = shelf.Words("as") ?? shelf.Name,
                Name = TextKeys.Name(shelf),
                Color = shelf.Colour("colour"),
                ColumnCount = shelf.Number("columns"),
                VisibleRowCount = 1,
                DisplayWeight = shop.Shelves.Count,
            };
            shop.Shelves.Add(category);
            // Negative places make the priority fall in the order written: 0, -1, -2.
            shop.Wares.AddRange(shelf.Children.Select((ware, place) => Ware(ware, category, -place, cards)));
        }
        return shop;
    }

    static Ware Ware(Entry ware, ProductCategory shelf, int priority, CardIds cards)
    {
        // A ware costs exactly one thing, as Single throws on none or several. "once" wins over
        // "times".
        var found = new Ware
        {
            Product = new()
            {
                Category = shelf.CategoryId,
                ProductId = ware.Slug,
                Name = TextKeys.Name(ware),
                Description = ware.Texts.Count > 0 ? TextKeys.Description(ware) : null,
                Tip = SayingOf(ware, "tip"),
                BannerText = SayingOf(ware, "banner"),
                Label = SayingOf(ware, "label"),
                Priority = priority,
                Value = ware.Number("more"),
                Cost = cards.Rewards(ware, "costs").Single(),
                Rewards = [.. cards.Rewards(ware, "gives").Select(reward =>
                    new ProductReward { Type = reward.Type, Count = reward.Count, TypeId = reward.TypeId })],
                ProductType = ProductType.Soft,
                PurchasesAllowed = ware.Has("once") ? 1 : ware.Number("times"),
            },
        };
        Occasions.SetTimes(found, ware);
        return found;
    }

    /// <summary>
    /// Null stands for a text the ware doesn't have, so that no key is given out for it.
    /// </summary>
    static string? SayingOf(Entry ware, string word) => ware.Says(word) ? TextKeys.Saying(ware, word) : null;
}
