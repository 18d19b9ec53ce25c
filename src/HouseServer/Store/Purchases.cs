/*
 * Answers the store's requests: lists what a player can buy now and exchanges it for currency.
 * Listing and buying both go through OnSale, so a product can be bought only while it would also
 * be listed. OnSale writes the sale's times and the player's count into the shop's own product
 * objects before handing them out, and Purchase notes the new count from these values.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Sells products for the game's currencies. Nothing costs real money.</summary>
static class Purchases
{
    [Answers("GetProductList")]
    public static void GetProductList(Visit visit, Fields request)
    {
        visit.Answer["categories"] = Shop.Instance.Shelves;
        visit.Answer["softProducts"] = OnSale(visit);
        visit.Answer["hardProducts"] = Array.Empty<Product>();
        visit.Answer["specialOffers"] = Array.Empty<Product>();
    }

    [Answers("ProductPresented")]
    public static void ProductPresented(Visit visit, Fields request)
    {
        var asked = request.Texts("productIds");
        visit.Answer["products"] = OnSale(visit).Where(product => asked.Contains(product.ProductId!));
    }

    [Answers("PurchaseWithSoftCurrency", ProfileShape.Core)]
    public static void Purchase(Visit visit, Fields request)
    {
        var id = request.Text("tolmProductId");
        var product = OnSale(visit).FirstOrDefault(product => product.ProductId == id) ?? throw Refusal.TooLate($"{id} is not for sale");
        visit.Pay((CurrencyType)product.Cost!.Type, product.Cost.Count, $"product {id}");
        // AvailableTs holds the begin that OnSale has just set, so the count belongs to this sale
        // alone. Products without a limit leave no note.
        if (product.PurchasesAllowed > 0) visit.Notes.Purchases[id] = new(product.AvailableTs, product.PurchaseCount + 1);
        foreach (var reward in product.Rewards!)
        {
            // Here Count is a number of vaults and TypeId their tier.
            if (reward.Type != RewardType.UnlockedVault) visit.Grant(reward, $"product {id}");
            else for (var i = 0; i < reward.Count; i++) visit.AddVault(VaultType.Store, reward.TypeId, VaultState.Unlocked);
        }
        visit.Answer["rewards"] = product.Rewards;
    }

    /// <summary>
    /// The products that the player can buy now, and whose currencies he knows. Those that he has bought as often as allowed come back
    /// with their next sale.
    /// </summary>
    public static IEnumerable<Product> OnSale(Visit visit)
    {
        foreach (var ware in Shop.Instance.Wares)
        {
            var (product, (begin, end)) = (ware.Product, SaleOf(visit, ware));
            // The cost is checked along with the rewards, so a price in a currency still locked
            // hides the product too.
            if (visit.Now >= end || !product.Rewards!.Prepend(product.Cost!).All(part => IsKnown(visit.Profile, part))) continue;
            (product.AvailableTs, product.ExpirationTs) = (begin, end);
            product.PurchaseCount = visit.Notes.Purchases.TryGetValue(product.ProductId!, out var bought) && bought.Sale == begin
                ? bought.Count
                : 0;
            if (product.PurchasesAllowed == 0 || product.PurchaseCount < product.PurchasesAllowed) yield return product;
        }
    }

    static bool IsKnown(PlayerProfile player, Reward part) => part.Type switch
    {
        RewardType.Crystals => player.CrystalsUnlocked,
        RewardType.Stone => player.StoneUnlocked,
        RewardType.PEP => player.PEPUnlocked,
        _ => true,
    };

    /// <summary>
    /// An offer never made to this player gets (0, 0), which has already ended, so OnSale skips it.
    /// One made on day 10 with Days = 3 ends on day 13.
    /// </summary>
    static (long Begin, long End) SaleOf(Visit visit, Ware ware) =>
        ware.When is null ? ware.TimeAt(visit.Now)
        : visit.Notes.Offers.TryGetValue(ware.Product.ProductId!, out var made) ? (made, made + ware.Days * Recurring.Day)
        : (0, 0);
}
