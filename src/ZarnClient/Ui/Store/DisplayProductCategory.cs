using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A category of the store with its name and its products in columns.</summary>
public sealed class DisplayProductCategory : Component
{
    /// <summary>The width for which the numbers of columns are meant; in narrower windows there are fewer.</summary>
    const float FullWidth = 1768;

    public required FluidText title;
    public required FluidImage banner;
    public required GridLayoutGroup productsParentGrid;
    public required FluidViewPool<DisplayProduct> products;

    int wantedColumns = 1;
    float arrangedFor;

    public string? CategoryId { get; private set; }

    /// <summary>The distance from the top of the first category to the top of this one.</summary>
    public float Top => -RectTransform.AnchoredPosition.Y - RectTransform.Size.Y * (1 - RectTransform.Pivot.Y);

    public void SetData(ProductCategory category, IReadOnlyList<Product> goods)
    {
        CategoryId = category.CategoryId;
        title.Text = category.Name ?? "";
        banner.Color = Utility.ToColor(category.Color ?? "");
        (wantedColumns, arrangedFor) = (Math.Max(1, category.ColumnCount), 0);
        Arrange();
        products.ReleaseAll();
        foreach (var product in goods) products.Acquire(productsParentGrid.Transform, view => view.SetData(product, banner.Color));
    }

    protected override void OnUpdate() => Arrange();

    void Arrange()
    {
        var width = Math.Min(FullWidth, SceneObject.GetAbove<ScrollRect>()?.RectTransform.Size.X ?? FullWidth);
        if (width == arrangedFor || width <= 0) return;
        arrangedFor = width;
        var (grid, gap) = (productsParentGrid, productsParentGrid.Spacing.X);
        var columns = Math.Clamp((int)((width + gap) * wantedColumns / (FullWidth + gap)), 1, wantedColumns);
        grid.ConstraintCount = columns;
        grid.CellSize = grid.CellSize with { X = (width - (columns - 1) * gap) / columns };
    }
}
