using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A category of the store with its name and its products in columns.</summary>
public sealed class DisplayProductCategory : Component
{
    /// <summary>The width for which the numbers of columns are meant; in narrower windows there are fewer.</summary>
    const float FullWidth = 1768;

    /// <summary>What is as wide as this can be read, however few columns were wanted.</summary>
    const float Narrow = 337;

    public required FluidText title;
    public required FluidImage banner;
    public required GridLayoutGroup productsParentGrid;
    public required Shelving boards;

    /// <summary>Special offers aren't goods on a shelf: the first is large, and the others stand around it.</summary>
    public required Showcase showcase;

    public required FluidViewPool<DisplayProduct> products, offers, largeOffers;

    int wantedColumns = 1;
    float arrangedFor;

    public string? CategoryId { get; private set; }

    public IEnumerable<DisplayProduct> Cells => [.. largeOffers.Allocated, .. offers.Allocated, .. products.Allocated];

    /// <summary>The distance from the top of the first category to the top of this one.</summary>
    public float Top => -RectTransform.AnchoredPosition.Y - RectTransform.Size.Y * (1 - RectTransform.Pivot.Y);

    public void SetData(ProductCategory category, IReadOnlyList<Product> goods)
    {
        CategoryId = category.CategoryId;
        title.Text = category.Name ?? "";
        banner.Color = boards.Color = Utility.ToColor(category.Color ?? "");
        (wantedColumns, arrangedFor) = (Math.Clamp(category.ColumnCount, 1, Math.Max(1, goods.Count)), 0);
        Arrange();
        var areOffers = category.CategoryId == SpecialOffers.CategoryId;
        showcase.SceneObject.SetActive(areOffers);
        productsParentGrid.SceneObject.SetActive(!areOffers);
        foreach (var pool in (FluidViewPool<DisplayProduct>[])[largeOffers, offers, products]) pool.ReleaseAll();
        for (var i = 0; i < goods.Count; i++)
        {
            var (product, pool) = (goods[i], !areOffers ? products : i == 0 ? largeOffers : offers);
            pool.Acquire(areOffers ? showcase.Transform : productsParentGrid.Transform, view => view.SetData(product, banner.Color));
        }
    }

    protected override void OnUpdate() => Arrange();

    void Arrange()
    {
        // a scaled canvas is sometimes a hair narrower than it should be, and that must not cost a column
        var width = Math.Min(FullWidth, MathF.Round(SceneObject.GetAbove<ScrollRect>()?.RectTransform.Size.X ?? FullWidth));
        if (width == arrangedFor || width <= 0) return;
        arrangedFor = showcase.Width = width;
        var (grid, gap) = (productsParentGrid, productsParentGrid.Spacing.X);
        var narrowest = Math.Min(Narrow, (FullWidth + gap) / wantedColumns - gap);
        var columns = Math.Clamp((int)((width + gap) / (narrowest + gap)), 1, wantedColumns);
        grid.ConstraintCount = columns;
        grid.CellSize = grid.CellSize with { X = (width - (columns - 1) * gap) / columns };
    }
}
