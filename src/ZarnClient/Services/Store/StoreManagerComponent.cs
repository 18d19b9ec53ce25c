/*
 * Keeps the store's categories and products, sorts what is on sale into a map by category, and
 * buys products for the game's currencies. When the startup mode is left, OnModeExited calls
 * Refresh and starts OnUpdate, which refreshes again after the next sale has ended. Refresh and
 * AddProducts both change the shared lists through Merge, and then Rebuild renews the map and
 * sends StoreRefreshed.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>The products that can be bought, by category.</summary>
public sealed class StoreManagerComponent : IGameComponent
{
    const long Never = long.MaxValue;

    static readonly Dictionary<ErrorCode, string> Explained = new() { [ErrorCode.ActionHasNoEffect] = "$ERROR_MSG_OFFER_OVER" };

    static readonly Dictionary<RewardType, string> Prices = new()
    {
        [RewardType.Crowns] = "$CROWNS_PREFIX_STORE",
        [RewardType.Gold] = "$GOLD_PREFIX_STORE",
        [RewardType.Crystals] = "$CRYSTALS_PREFIX_STORE",
    };

    readonly Dictionary<string, List<Product>> categoryProductMap = [];
    readonly List<Product> products = [];
    List<ProductCategory>? categories;
    long nextRefreshTs = Never;
    /// <summary>
    /// A count and not a flag, since Refresh and AddProducts can overlap: the first answer must not
    /// end RefreshInProgress while another is awaited.
    /// </summary>
    int requests;

    public static StoreManagerComponent? Instance { get; private set; }

    /// <summary>In the order in which they are shown; null before the first answer.</summary>
    public IReadOnlyList<ProductCategory>? Categories => categories;

    public bool RefreshInProgress => requests > 0;

    /// <summary>Whether the player was sent here because he couldn't afford something.</summary>
    public bool AccessedFromDeepLink { get; set; }

    public static bool IsFreeGift(Product product) => product.ProductType == ProductType.Free || product.Cost is { Count: 0 };
    /// <summary>
    /// The order matters: a product of type Free is settled before its Cost is read, so that may be
    /// null.
    /// </summary>
    public static bool CanPay(Product product) => IsFreeGift(product) || AdditionalCurrencyNeededToPurchase(product.Cost!) == 0;
    public static bool DoesProductExpire(Product product) => product.ExpirationTs > 0;

    public static string GetSoftCurrencyDisplayPrice(Product product)
    {
        var texts = StringTableComponent.Instance!;
        return IsFreeGift(product)
            ? texts.SafeLocalize("$FREE_PURCHASE")
            : texts.LocalizeFormat(Prices.GetValueOrDefault(product.Cost!.Type, "{0:n0}"), product.Cost.Count);
    }

    /// <summary>
    /// Returns how much the player lacks: a cost of 500 with a balance of 320 gives 180, a cost of
    /// 200 gives 0. Other types of reward give 1, so CanPay refuses them unless the product is
    /// free.
    /// </summary>
    public static int AdditionalCurrencyNeededToPurchase(Reward cost)
    {
        var player = LocalPlayer.LocalProfile;
        return cost.Type switch
        {
            RewardType.Crowns => Missing(player.Crowns),
            RewardType.Gold => Missing(player.Gold),
            RewardType.Crystals => Missing(player.Crystals),
            _ => 1,
        };

        int Missing(int balance) => Math.Max(0, cost.Count - balance);
    }

    public void Create()
    {
        Instance = this;
        EventManager.Instance.AddListener<GameModeStateExitedEvent>(this, OnModeExited);
    }

    public void Destroy()
    {
        // Sent while Instance is still set, so listeners can reach the store one last time.
        StoreShuttingDown.SendMessage();
        Instance = null;
    }

    public async void Refresh()
    {
        requests++;
        var answer = await House.Service.GetProductList(null, getSubscriptions: true);
        requests--;
        // After an error the former lists stay in use, and no StoreRefreshed is sent.
        if (answer.BaseResponse.HasErrors) return;
        categories = [.. answer.ProductCategories];
        products.Clear();
        products.AddRange(answer.SoftCurrencyProducts.Concat(answer.HardCurrencyProducts).Where(product => !product.Hide));
        Merge(answer.SpecialOffers);
        Rebuild();
    }

    /// <summary>Adds offers that only some players get.</summary>
    public async void AddProducts(IEnumerable<string> productIds, Action<List<Product>> onAnswer)
    {
        requests++;
        var answer = await House.Service.ProductPresented(productIds);
        requests--;
        if (answer.BaseResponse.HasErrors) return;
        // Must come before Rebuild: SpecialOfferBase adds its listener for StoreRefreshed in this
        // callback, and would otherwise miss the refresh that brings its products.
        onAnswer(answer.Products);
        // Offers can arrive before the first product list, and Merge needs a list to add
        // categories to.
        categories ??= [];
        Merge(answer.Products);
        Rebuild();
    }

    public bool TryGetProducts(string categoryId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out List<Product>? found) =>
        categoryProductMap.TryGetValue(categoryId, out found);

    public async void Purchase(Product product)
    {
        // only products for the game's currencies can be bought
        if (product.ProductType != ProductType.Soft) return;
        var answer = await House.WhileHandsAreTied(service => service.PurchaseWithSoftCurrency(product.ProductId!));
        // Comes before the answer is judged, so the list is also renewed after a refusal, for
        // example when the offer is over.
        Refresh();
        if (!House.Agrees(answer, Explained)) return;
        TelemetrySendStorePurchase.SendMessage(product, answer.Rewards);
        ProductPurchased.SendMessage(product, answer.Rewards);
    }

    void OnModeExited(GameModeStateExitedEvent exited)
    {
        if (exited.StateType != typeof(GameModeStartupCompleted)) return;
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        Refresh();
    }

    void OnUpdate()
    {
        if (BackendManager.UtcNowServerAdjustedTs <= nextRefreshTs) return;
        // Reset before the request, or each frame until the answer would send another. Rebuild
        // sets the next time.
        nextRefreshTs = Never;
        Refresh();
    }

    /// <summary>If a product is already listed, only the end of its sale is updated.</summary>
    void Merge(List<Product> offers)
    {
        foreach (var offer in offers)
        {
            // An offer may name a category that isn't listed. It gets a plain entry, so that
            // Categories covers the offer's products too.
            if (!categories!.Exists(category => category.CategoryId == offer.Category))
                categories.Add(new() { CategoryId = offer.Category, Color = "000000", ColumnCount = 1, VisibleRowCount = 1 });
            // Free offers aren't added to the products, but their category has been entered by
            // now.
            if (offer.ProductType == ProductType.Free) continue;
            if (products.Find(listed => listed.ProductId == offer.ProductId) is { } known) known.ExpirationTs = offer.ExpirationTs;
            else products.Add(offer);
        }
    }

    void Rebuild()
    {
        // An answer can arrive after Destroy; it must not announce a store that is gone.
        if (Instance is null || categories is null) return;
        var now = BackendManager.UtcNowServerAdjustedTs;
        // The start of a sale is included and its end is not: at 1,000 a product available from
        // 1,000 is listed, one that expires at 1,000 isn't.
        var onSale = products.Where(product =>
                product.AvailableTs <= now && product.ExpirationTs > now && !string.IsNullOrEmpty(product.Category))
            .ToList();
        categories = [.. categories.OrderBy(category => category.DisplayWeight)];
        // The earliest end decides: 5,000 and 8,000 give 5,000. With nothing on sale the result is
        // Never, and OnUpdate stays quiet.
        nextRefreshTs = onSale.Select(product => product.ExpirationTs).DefaultIfEmpty(Never).Min();
        categoryProductMap.Clear();
        // Higher priorities come first, and equal ones keep their order. A category with nothing
        // on sale gets no entry, so TryGetProducts returns false for it.
        foreach (var shelf in onSale.GroupBy(product => product.Category!))
            categoryProductMap[shelf.Key] = [.. shelf.OrderByDescending(product => product.Priority)];
        StoreRefreshed.SendMessage();
    }
}
