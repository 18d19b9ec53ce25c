using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A category of the store with its name and its products in columns.</summary>
public sealed class DisplayProductCategory : Component
{
    const float Width = 1768;

    public required FluidText title;
    public required FluidImage banner;
    public required GridLayoutGroup productsParentGrid;
    public required FluidViewPool<DisplayProduct> products;

    public string? CategoryId { get; private set; }

    /// <summary>The distance from the top of the first category to the top of this one.</summary>
    public float Top => -RectTransform.AnchoredPosition.Y - RectTransform.Size.Y * (1 - RectTransform.Pivot.Y);

    public void SetData(ProductCategory category, IReadOnlyList<Product> goods)
    {
        CategoryId = category.CategoryId;
        title.Text = category.Name ?? "";
        banner.Color = Utility.ToColor(category.Color ?? "");
        var columns = Math.Max(1, category.ColumnCount);
        productsParentGrid.ConstraintCount = columns;
        productsParentGrid.CellSize = productsParentGrid.CellSize with
        {
            X = (Width - (columns - 1) * productsParentGrid.Spacing.X) / columns,
        };
        products.ReleaseAll();
        foreach (var product in goods) products.Acquire(productsParentGrid.Transform, view => view.SetData(product, banner.Color));
    }
}
