/*
 * Fills one long list with a shelf for each category that has products, and a row with a tab for
 * each shelf. Pressing a tab only stores a request through ScrollToCategory. OnUpdate carries it
 * out once the list is taller than its viewport, and marks the tab of the shelf in view whenever
 * the list is at rest. ShowGoods rebuilds shelves and tabs together, when the screen opens and
 * after either refresh message.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The store. Its categories are in one long list, and each tab scrolls to one of them.</summary>
public sealed class StoreScreen : FluidLayout
{
    const float GlideSeconds = 0.35f, Nearly = 40;

    public required FluidScrollRect contentScrollRect;
    public required FluidViewPool<DisplayProductCategory> categoryPool;
    public required FluidViewPool<StoreTab> tabPool;
    public required Transform tabs;
    public required FluidButton exitButton;
    public required CurrencyResourcesDisplay purse;

    string? scrollToCategoryId, chosen;

    public static bool IsOpen => Menu.Screen is StoreScreen;

    static StoreManagerComponent Store => StoreManagerComponent.Instance!;

    float Range => contentScrollRect.Content!.Size.Y - contentScrollRect.Viewport.Size.Y;

    public static void ExitStore() => GameMenu.ExitToFortOrKingdoms();

    /// <summary>Scrolls to the category as soon as it has been loaded.</summary>
    public void ScrollToCategory(string categoryId) => scrollToCategoryId = categoryId;

    protected override void InitViews() => exitButton.Clicked.Add(ExitStore);

    protected override void OnShowBegin()
    {
        // The listeners are added before Store.Refresh, so a message sent during that call isn't
        // missed.
        StoreRefreshed.AddListener(this, ShowGoods);
        ProductPurchased.AddListener(this, OnPurchased);
        ManualStoreRefresh.AddListener(this, ShowGoods);
        purse.TurnOffAllCurrencyDisplay();
        foreach (var currency in (RewardType[])[RewardType.Gold, RewardType.Crystals, RewardType.Crowns])
            purse.SetCurrencyVisibility(currency, true);
        ShowGoods();
        Store.Refresh();
    }

    protected override bool OnBackButtonPressed()
    {
        ExitStore();
        return true;
    }

    protected override void OnUpdate()
    {
        // Until the goods are laid out, or if they all fit into the viewport, there is nothing to
        // scroll and Range can't be a divisor. A request waits here meanwhile.
        if (Range <= 0) return;
        if (scrollToCategoryId is { } wanted)
        {
            (scrollToCategoryId, chosen) = (null, wanted);
            if (categoryPool.Allocated.FirstOrDefault(shelf => shelf.CategoryId == wanted) is { } goal)
            {
                // The normalized position is 1 at the top and 0 at the bottom. With a Range of
                // 1000, a shelf at 300 gives 0.7. One at 1200 can't reach the top edge, so it is
                // clamped to 0.
                contentScrollRect.ScrollToPosition(
                    FluidScrollRect.ScrollDirection.Vertical, Math.Clamp(1 - goal.Top / Range, 0, 1), GlideSeconds);
            }
        }
        // During the glide the chosen shelf isn't reached yet, and a look at the position would
        // make MarkShelfInView forget the choice.
        if (!contentScrollRect.Scrolling) MarkShelfInView();
    }

    /// <summary>The last shelves are in view together, so there the player's choice counts until he scrolls on.</summary>
    void MarkShelfInView()
    {
        var scrolled = (1 - contentScrollRect.VerticalNormalizedPosition) * Range;
        var shelves = categoryPool.Allocated;
        // Min gives the place where the glide to a shelf ends. With a Range of 1000, a chosen
        // shelf at 1200 keeps its mark while the list stands within 2 of 1000.
        var inView = shelves.FirstOrDefault(shelf => shelf.CategoryId == chosen && Math.Abs(Math.Min(shelf.Top, Range) - scrolled) < 2);
        if (inView is null) chosen = null;
        inView ??= scrolled >= Range - 1 ? shelves[^1] : shelves.LastOrDefault(shelf => shelf.Top <= scrolled + Nearly);
        // A press asks for a scroll through the toggle's Changed, so marking a tab has to go
        // through SetQuietly.
        foreach (var tab in tabPool.Allocated) tab.toggle.SetQuietly(tab.CategoryId == inView?.CategoryId);
    }

    void OnPurchased(Product product, List<Reward> rewards)
    {
        var cell = categoryPool.Allocated.SelectMany(shelf => shelf.Cells)
            .FirstOrDefault(cell => cell.Product?.ProductId == product.ProductId);
        var from = (cell?.contents.RectTransform ?? RectTransform).ScreenRect.Center;
        StoreRewardsSequencer.ShowRewards(rewards, purse.SceneObject.Get<TopLevelCurrencyWidget>()!, new(from, 0));
    }

    void ShowGoods()
    {
        categoryPool.ReleaseAll();
        tabPool.ReleaseAll();
        foreach (var category in Store.Categories ?? [])
        {
            // A category without products gets neither shelf nor tab, which keeps the two pools in
            // step.
            if (!Store.TryGetProducts(category.CategoryId!, out var goods)) continue;
            if (category.CategoryId == FreeVaults.CategoryId) goods = [FreeVaults.ToProduct(), .. goods];
            categoryPool.Acquire(contentScrollRect.Content!, shelf => shelf.SetData(category, goods));
            tabPool.Acquire(tabs, tab => tab.SetData(this, category));
        }
        StoreScreenRefreshed.SendMessage();
    }
}

public sealed class StoreTab : Component
{
    static readonly Dictionary<string, string> Signs = new()
    {
        [SpecialOffers.CategoryId] = "gift", ["Vaults"] = "vault", ["Crowns"] = "crowns", ["Gold"] = "gold", ["Crystals"] = "crystals",
        ["Boosts"] = "spell", ["Subscription"] = "key",
    };

    public required FluidToggle toggle;
    public required FluidText title;
    public required FluidImage sign;

    StoreScreen? screen;

    public string? CategoryId { get; private set; }

    public void SetData(StoreScreen owner, ProductCategory category)
    {
        (screen, CategoryId, title.Text) = (owner, category.CategoryId, category.Name ?? "");
        SceneObject.Name = "tab-" + CategoryId;
        var icon = Signs.GetValueOrDefault(CategoryId ?? "");
        sign.SceneObject.SetActive(icon is not null);
        if (icon is not null) sign.Sprite = Sprites.Find("icons/" + icon);
    }

    /// <summary>
    /// The handler reads CategoryId when the toggle changes, so a tab that the pool hands out again
    /// asks for its new category. Switching off asks for nothing.
    /// </summary>
    protected override void OnWake() => toggle.Changed.Add(on =>
    {
        if (on) screen?.ScrollToCategory(CategoryId!);
    });
}
