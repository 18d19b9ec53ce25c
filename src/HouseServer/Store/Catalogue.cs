/*
 * Holds the store's fixed range of products and answers the requests to list, look up and buy
 * them. The tables are built once, when the class is first used, and are shared by all visits, so
 * handlers must not change them. A purchase finds the product by its id, takes the price and then
 * hands out the rewards.
 */
using HouseServer.Players;
using HouseServer.Requests;
using HouseServer.Vaults;
using ZarnCore.Backend.Model;

namespace HouseServer.Store;

/// <summary>What the store sells, all of it for currencies of the game.</summary>
static class Catalogue
{
    const long Always = 253_402_300_799_000;

    /// <summary>
    /// Must stay above Products: static fields are initialised in the order of the text, and Sell
    /// looks up names here. In the other order this would still be null and the class would fail to
    /// load.
    /// </summary>
    static readonly ProductCategory[] Categories =
    [
        new() { CategoryId = "Vaults", Name = "$STORE_VAULT", Color = "B8804AFF", ColumnCount = 3, VisibleRowCount = 1, DisplayWeight = 10 },
        new() { CategoryId = "Gold", Name = "$STORE_GOLD", Color = "D9A441FF", ColumnCount = 3, VisibleRowCount = 1, DisplayWeight = 20 },
        new() { CategoryId = "Crystals", Name = "$STORE_CRYSTALS", Color = "5FA8C8FF", ColumnCount = 3, VisibleRowCount = 1, DisplayWeight = 30 },
    ];

    /// <summary>
    /// Larger packs give more for a crown: gold 60, 70 and 80, crystals 30, 35 and 40.
    /// </summary>
    static readonly Product[] Products =
    [
        Sell("Vaults", "trunk", 40, new() { Type = (int)RewardType.Vault, Count = 1, TypeId = 14 }),
        Sell("Gold", "gold-1", 10, new() { Type = (int)RewardType.Gold, Count = 600 }),
        Sell("Gold", "gold-2", 40, new() { Type = (int)RewardType.Gold, Count = 2_800 }),
        Sell("Gold", "gold-3", 150, new() { Type = (int)RewardType.Gold, Count = 12_000 }),
        Sell("Crystals", "crystals-1", 10, new() { Type = (int)RewardType.Crystals, Count = 300 }),
        Sell("Crystals", "crystals-2", 40, new() { Type = (int)RewardType.Crystals, Count = 1_400 }),
        Sell("Crystals", "crystals-3", 150, new() { Type = (int)RewardType.Crystals, Count = 6_000 }),
    ];

    [Answers("GetProductList")]
    public static void GetProductList(Visit visit, Fields request)
    {
        visit.Answer["categories"] = Categories;
        visit.Answer["softProducts"] = Products;
        visit.Answer["hardProducts"] = Array.Empty<Product>();
        visit.Answer["specialOffers"] = Array.Empty<Product>();
    }

    /// <summary>
    /// Ids that aren't in the catalogue are left out without an error.
    /// </summary>
    [Answers("ProductPresented")]
    public static void ProductPresented(Visit visit, Fields request) =>
        visit.Answer["products"] = Array.FindAll(Products, product => request.Texts("productIds").Contains(product.ProductId!));

    /// <summary>
    /// The request supplies just the id; price and rewards come from the table. Payment comes
    /// first, so if Pay throws, nothing is handed out.
    /// </summary>
    [Answers("PurchaseWithSoftCurrency", ProfileShape.Core)]
    public static void Purchase(Visit visit, Fields request)
    {
        var id = request.Text("tolmProductId");
        var product = Array.Find(Products, product => product.ProductId == id) ?? throw Refusal.BadData($"no product {id}");
        visit.Pay((CurrencyType)product.Cost!.Type, product.Cost.Count, $"product {id}");
        foreach (var reward in product.Rewards!)
        {
            // A vault is added by its TypeId, one for each entry, whatever its Count says.
            if (reward.Type == (int)RewardType.Vault) visit.AddVault(VaultType.Store, reward.TypeId, VaultState.Unlocked);
            else visit.Grant(reward, $"product {id}");
        }
        visit.Answer["rewards"] = product.Rewards;
    }

    /// <summary>
    /// The category must exist in Categories, whose name the product takes over. The price also
    /// serves as the priority.
    /// </summary>
    static Product Sell(string category, string id, int crowns, ProductReward reward) => new()
    {
        Category = category,
        ProductId = id,
        Name = Array.Find(Categories, known => known.CategoryId == category)!.Name,
        Description = "",
        Rewards = [reward],
        ExpirationTs = Always,
        Cost = new() { Type = (int)RewardType.Crowns, Count = crowns },
        ProductType = ProductType.Soft,
        Priority = crowns,
    };
}
