using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Shows an offer, or all products of a category to a player who needs them, over whatever he was doing. What he buys flies into the purse
/// above, and then the dialog closes.
/// </summary>
public sealed class SpecialOfferDialog : Dialog
{
    /// <summary>The category for players without enough crowns.</summary>
    public const string Crowns = "Crowns";

    static readonly Color Band = "#C2394C";

    public required FluidText titleText;
    public required FluidButton exitButton;
    public required CurrencyResourcesDisplay purse;
    public required DisplayProduct offer;

    public required FluidScrollRect products;
    public required FluidViewPool<DisplayProduct> productPool;

    static StoreManagerComponent Store => StoreManagerComponent.Instance!;

    /// <param name="missing">How much the player lacks of what the category sells. The first product with enough stands out.</param>
    /// <returns>False if there is nothing to buy, or if the dialog is already open.</returns>
    public static bool Open(string categoryId, Product? product = null, int missing = 0)
    {
        if (Menu.IsOpen<SpecialOfferDialog>() || !Store.TryGetProducts(categoryId, out _)) return false;
        Menu.Open<SpecialOfferDialog>(dialog => dialog.SetData(categoryId, product, missing));
        return true;
    }

    /// <summary>Shows a player who can't pay where to get crowns.</summary>
    public static void OfferCrowns(int price)
    {
        var missing = price - LocalPlayer.LocalProfile.Crowns;
        if (Open(Crowns, missing: missing)) return;
        Menu.Tell(
            "$NOT_ENOUGH_FUNDS_TITLE_CROWNS",
            StringTableComponent.Instance!.LocalizeFormat("$NOT_ENOUGH_FUNDS_MSG_CROWNS", missing));
    }

    public void SetData(string category, Product? product, int missing = 0)
    {
        Store.TryGetProducts(category, out var onSale);
        titleText.Text = product is null ? Store.Categories!.First(shelf => shelf.CategoryId == category).Name! : "$SPECIAL_OFFER_TITLE";
        offer.SceneObject.SetActive(product is not null);
        products.SceneObject.SetActive(product is null);
        productPool.ReleaseAll();
        if (product is not null) offer.SetData(product, Band);
        else foreach (var other in onSale!) productPool.Acquire(products.Content!, view => view.SetData(other, Band));
        ShowEnough(missing);
        ShowCurrenciesOf(product is null ? onSale! : [product]);
    }

    void ShowEnough(int missing)
    {
        var goods = productPool.Allocated;
        var enough = missing > 0 ? goods.ToList().FindIndex(cell => cell.Product!.Rewards![0].Count >= missing) : -1;
        for (var i = 0; i < goods.Count; i++) goods[i].highlight?.SetActive(i == enough);
        products.VerticalNormalizedPosition = enough <= 0 ? 1 : 1 - enough / (goods.Count - 1f);
    }

    protected override void InitViews() => exitButton.Clicked.Add(Close);

    protected override void OnPush() => Store.AccessedFromDeepLink = true;

    protected override void OnShowBegin() => ProductPurchased.AddListener(this, OnPurchased);

    protected override void OnPop() => StoreManagerComponent.Instance?.AccessedFromDeepLink = false;

    void ShowCurrenciesOf(List<Product> shown)
    {
        purse.TurnOffAllCurrencyDisplay();
        foreach (var price in shown.Select(product => product.Cost!)) purse.SetCurrencyVisibility(price.Type, true);
        foreach (var reward in shown.SelectMany(product => product.Rewards!)) purse.SetCurrencyVisibility(reward.Type, true);
    }

    /// <summary>The store shows what was bought there itself.</summary>
    void OnPurchased(Product product, List<Reward> rewards)
    {
        if (StoreScreen.IsOpen)
        {
            Close();
            return;
        }
        var cell = productPool.Allocated.FirstOrDefault(cell => cell.Product?.ProductId == product.ProductId) ?? offer;
        var from = cell.contents.RectTransform.ScreenRect.Center;
        StoreRewardsSequencer.ShowRewards(rewards, purse.SceneObject.Get<TopLevelCurrencyWidget>()!, new(from, 0), Close);
    }
}
